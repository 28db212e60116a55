namespace Lumenwise.Engine.Physics;

/// <summary>Pushes bodies away from its middle, and the nearer the harder: a gust, a blast. It moves and grows with its object.</summary>
public sealed class ForceField : Component
{
    /// <summary>In its middle. Below 0 it pulls.</summary>
    public float force = 10;

    public float radius = 1;

    /// <summary>What it pushes.</summary>
    public LayerMask layers;

    protected internal override void OnPhysicsStep()
    {
        var place = Object.WorldPlace;
        var (middle, reach) = (place.Position.Flat, radius * Solids.Widest(place));
        foreach (var body in Run.Physics.Bodies)
        {
            var way = body.Solid.WorldCenter - middle;
            var distance = way.Length();
            if (body.Object != Object && distance > 0 && distance < reach && layers[body.Object.Layer])
                body.Push(way * (force * (1 - distance / reach) / distance));
        }
    }
}
