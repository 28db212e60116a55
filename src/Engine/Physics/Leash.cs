using nkast.Aether.Physics2D.Dynamics.Joints;

namespace Lumenwise.Engine.Physics;

/// <summary>Pulls its object to a point, as a spring does: something that follows the finger and still can't pass through walls.</summary>
public sealed class Leash : Link
{
    /// <summary>How often it would swing in a second: the higher, the closer the object follows.</summary>
    public float swing = 5;

    /// <summary>1 lets it come to rest without swinging past the point.</summary>
    public float calm = 1;

    public float strength = 10000;

    /// <summary>In the world.</summary>
    public Vector2 Target { get; set; }

    protected override void OnEnabled() => Target = Object.WorldPlace.Outward(Vector2.Zero);

    private protected override Joint Tie(Body body) => new FixedMouseJoint(body.Solid, body.Object.WorldPlace.Outward(Vector2.Zero));

    private protected override void Adjust(Joint made)
    {
        var spring = (FixedMouseJoint)made;
        (spring.Frequency, spring.DampingRatio, spring.MaxForce) = (swing, calm, strength);
        if (spring.WorldAnchorB != Target)
            spring.WorldAnchorB = Target;
    }
}
