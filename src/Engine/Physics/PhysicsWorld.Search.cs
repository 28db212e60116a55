using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;

namespace Lumenwise.Engine.Physics;

/// <summary>What is where. On a screen canvas only that canvas's own colliders are found, elsewhere none of them.</summary>
public sealed partial class PhysicsWorld
{
    private readonly List<Collider> outlines = [];
    private readonly Search search;

    /// <summary>The colliders at a point.</summary>
    public List<Collider> At(Vector2 point, LayerMask layers = default, Canvas? on = null)
    {
        List<Collider> found = [];
        search.At(point, layers, on, found);
        return found;
    }

    /// <summary>The same, for whoever asks in every frame.</summary>
    internal void At(Vector2 point, List<Collider> into) => search.At(point, default, null, into);

    /// <summary>The colliders that touch a circle.</summary>
    public List<Collider> InCircle(Vector2 middle, float radius, LayerMask layers = default, Canvas? on = null) =>
        search.Meeting(new CircleShape(radius, 1), new Transform(middle, 0), layers, on);

    /// <summary>The colliders that touch a box, which may be turned around its middle.</summary>
    public List<Collider> InBox(Vector2 middle, Vector2 size, float turn = 0, LayerMask layers = default, Canvas? on = null) =>
        search.Meeting(
            new PolygonShape(PolygonTools.CreateRectangle(size.X / 2, size.Y / 2), 1), new Transform(middle, MathHelper.ToRadians(turn)), layers, on);

    /// <summary>All that a ray meets, nearest first, each once: triggers too, and what it starts in.</summary>
    public List<RayHit> Ray(Vector2 from, Vector2 to, LayerMask layers = default, Canvas? on = null)
    {
        List<RayHit> hits = [];
        search.Ray(from, to, layers, on, hits);
        return hits;
    }

    /// <summary>The first that a ray meets, or none. It leaves no garbage: ask it as often as you like.</summary>
    public RayHit? FirstHit(Vector2 from, Vector2 to, LayerMask layers = default, Canvas? on = null) => search.First(from, to, layers, on);

    /// <summary>Finds the way of something thrown, a point for each short time, until it meets something or the time is over.</summary>
    public RayHit? Flight(List<Vector2> way, Vector2 from, Vector2 velocity, Vector2 gravity, float each, float seconds, LayerMask layers = default)
    {
        way.Clear();
        for (var time = 0f; time < seconds; time += each)
        {
            way.Add(from);
            var next = from + velocity * each;
            if (FirstHit(from, next, layers) is { } hit)
            {
                way.Add(hit.Point);
                return hit;
            }

            from = next;
            velocity += gravity * each;
        }

        return null;
    }

    /// <summary>Asks also colliders whose inside has no shape.</summary>
    internal void AddOutline(Collider collider) => outlines.Add(collider);

    internal void RemoveOutline(Collider collider) => outlines.Remove(collider);
}
