namespace om.driftwing.minigames.inkreachphysics.Obstacles;

/// <summary>A pin that an obstacle swings around.</summary>
public sealed class ObstacleFixedPoint : Component
{
    public Body? targetRigidbody2D;

    protected override void OnFirstFrame() => Object.Get<Hinge>()!.to = targetRigidbody2D;
}
