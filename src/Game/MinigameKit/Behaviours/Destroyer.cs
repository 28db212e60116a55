namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Ends its object after a while.</summary>
public sealed class Destroyer : Component
{
    /// <summary>Game seconds that are left.</summary>
    public float lifeTime = 1;

    protected override void OnFrame()
    {
        lifeTime -= (float)Run.Clock.FrameTime;
        if (lifeTime < 0)
            Object.Destroy();
    }
}
