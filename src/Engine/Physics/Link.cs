using nkast.Aether.Physics2D.Dynamics.Joints;

namespace Lumenwise.Engine.Physics;

/// <summary>Ties the body on its object to something. It holds whenever all that it ties is shown.</summary>
public abstract class Link : Component
{
    private Joint? joint;

    protected internal override void OnPhysicsStep()
    {
        if (Object.Get<Body>() is not { IsInWorld: true } body)
            return;

        if (!Holds(body))
            joint = Tie(body);
        if (joint is null)
            return;

        if (!Holds(body))
            body.World.Add(joint);
        Adjust(joint);
    }

    protected override void OnDisabled()
    {
        if (joint is not null && Object.Get<Body>() is { } body && Holds(body))
            body.World.Remove(joint);
        joint = null;
    }

    /// <summary>None while there is nothing to tie it to.</summary>
    private protected abstract Joint? Tie(Body body);

    private protected virtual void Adjust(Joint made) { }

    // The library unties what leaves its world.
    private bool Holds(Body body)
    {
        for (var tied = body.Solid.JointList; tied is not null; tied = tied.Next)
            if (tied.Joint == joint)
                return true;

        return false;
    }
}
