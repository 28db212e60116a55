namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Walks to and fro between what stands in its way. It is drawn looking to the left.</summary>
public sealed class NPCMovement : Component
{
    private const int Own = 9; // layer

    /// <summary>Units a second.</summary>
    public float speed = 2;

    /// <summary>Without it, it walks in the air.</summary>
    public bool groundCheck = true;

    /// <summary>-1 is left, 1 is right.</summary>
    public int direction = -1;

    protected override void OnFirstFrame() => Object.Layer = Own;

    protected override void OnPhysicsStep()
    {
        var body = Object.Get<Body>()!;
        if (!groundCheck)
            (body.gravity, body.Velocity) = (0, body.Velocity with { Y = 0 });
        else if (!this.Feels(-Vector2.UnitY, Own))
            return;

        body.Velocity = body.Velocity with { X = speed * direction };
        if (this.Feels(Vector2.UnitX * direction, Own))
            direction = -direction;
        this.TurnTo(mirrored: direction > 0);
    }
}
