namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Makes the ball a giant, or small again, and is gone.</summary>
public sealed class GiantTransform : BaseObstacle
{
    protected override void OnContactBegin(Contact contact) => Object.Shown = false;
}
