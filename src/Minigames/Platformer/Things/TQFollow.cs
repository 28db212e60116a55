namespace Lumenwise.Platformer.Things;

/// <summary>A camera that goes after its target, and stays within its bounds.</summary>
public sealed class TQFollow : Component
{
    public required GameObject target;
    public required BoxCollider bound;

    /// <summary>The share of the way that is left which it goes in a second.</summary>
    public float speed = 2;

    private Camera Camera => Object.Get<Camera>()!;

    protected override void OnCreated() => Object.WorldPosition = target.WorldPosition with { Z = Object.WorldPosition.Z };

    protected override void OnFrame()
    {
        var (from, to) = (Object.WorldPosition, target.WorldPosition);
        var share = Math.Clamp(speed * (float)Run.Clock.FrameTime, 0, 1);
        var at = Vector2.Lerp(from.Flat, to.Flat, share);
        var (view, room) = (Box.Around(at, Camera.WorldBounds.Size), bound.Bounds);
        at += Vector2.Max(room.Min - view.Min, Vector2.Zero) + Vector2.Min(room.Max - view.Max, Vector2.Zero);
        Object.WorldPosition = new Vector3(at, from.Z);
    }
}

/// <summary>Lets the picture shake for a moment.</summary>
public sealed class TQCameraShake : Component
{
    /// <summary>In units.</summary>
    public float range = 0.4f;

    /// <summary>In seconds.</summary>
    public double duration = 0.2;

    [Callable]
    public void Shake() => Object.Shake(new Vector2(range), duration, swings: 30);
}
