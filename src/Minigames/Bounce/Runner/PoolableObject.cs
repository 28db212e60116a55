namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Something small that is soon over. It is free again when the ball is well past it.</summary>
public sealed class PoolableObject : Component
{
    /// <summary>In units behind the ball.</summary>
    public float recycleOffset = 10;

    public void Destroy() => Object.Shown = false;

    protected override void OnFrame()
    {
        if (Object.Position.X + recycleOffset < BaseCharacterController.distanceTraveled)
            Destroy();
    }
}
