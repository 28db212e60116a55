namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Makes the ball a giant, or small again, and is gone.</summary>
public sealed class GiantTransform : BaseObstacle
{
    // The ball learns what it reaches from the round one of its two colliders: until then this must be there.
    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other is CircleCollider)
            Object.Shown = false;
    }
}
