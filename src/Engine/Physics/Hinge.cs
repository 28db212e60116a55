using nkast.Aether.Physics2D.Dynamics.Joints;

namespace Lumenwise.Engine.Physics;

/// <summary>A pin that its object swings around.</summary>
public sealed class Hinge : Link
{
    /// <summary>Within its object.</summary>
    public Vector2 at;

    /// <summary>What the pin is stuck in; none for the world itself.</summary>
    public Body? to;

    private protected override Joint? Tie(Body body) => to is { IsInWorld: false }
        ? null
        : new RevoluteJoint(body.Solid, to?.Solid ?? body.World.Anchor, body.Object.WorldPlace.Outward(at), useWorldCoordinates: true);
}
