namespace Lumenwise.Game.Reading.Arcade;

/// <summary>Shows the way that something thrown from here would take: down to a height, or to what it hits.</summary>
public sealed class Trajectory : Component
{
    private const float LeastSpeed = 0.1f; // across: straight up there is no way to draw

    public required Line line;

    /// <summary>In units a second.</summary>
    public Vector2 velocity;

    /// <summary>The height at which the way ends.</summary>
    public float yLimit;

    /// <summary>In how many pieces it is drawn, and searched for hits.</summary>
    public int resolution = 20;

    public int linecastResolution = 20;
    public LayerMask canHit;

    /// <summary>What is thrown.</summary>
    public required Body rb;

    private float Gravity => Math.Abs(Run.Physics.Gravity.Y);
    private Vector2 Foot => Object.WorldPosition.Flat;

    /// <summary>Throws it along that way.</summary>
    [Callable]
    public void RenderPath()
    {
        rb.movedBy = MovedBy.Physics;
        rb.gravity = 1;
        rb.Velocity = velocity;
    }

    protected override void OnFrame()
    {
        if (velocity.X == 0)
            velocity.X = LeastSpeed;
        var time = (FindEnd().X - Foot.X) / velocity.X;
        line.isInWorld = true;
        line.points.Clear();
        for (var i = 0; i <= resolution; i++)
            line.points.Add(At(time * i / resolution));
    }

    private Vector2 At(float time) => Foot + velocity * time - new Vector2(0, Gravity * time * time / 2);

    private Vector2 FindEnd()
    {
        // From below the limit it never comes down to it.
        var fall = (velocity.Y + MathF.Sqrt(Math.Max(0, velocity.Y * velocity.Y + 2 * Gravity * (Foot.Y - yLimit)))) / Gravity;
        var step = fall / linecastResolution;
        for (var i = 0; i <= linecastResolution; i++)
            if (Run.Physics.FirstHit(At(i * step), At((i + 1) * step), canHit) is { } hit)
                return hit.Point;

        return At(fall);
    }
}
