namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Makes the ball a giant, or small again, and is gone.</summary>
public sealed class GiantTransform : BaseObstacle
{
    // The ball has two colliders, and only the round one tells it what it reaches: it must not be too late.
    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other is CircleCollider)
            Object.Shown = false;
    }
}
