/*
 * Answers which colliders lie at a point, overlap a shape or are met by a ray. A question first
 * stores its layers and canvas in fields, which Counts reads while the world reports fixtures; a
 * fixture's Tag leads back to its collider. Rays first collect what they start in, through At, and
 * then cast. As these fields are shared, one question has to end before the next begins.
 */
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;

namespace Lumenwise.Engine.Physics;

/// <summary>Looks for colliders, one question at a time. It keeps what the library's callbacks need, so that they are made only once.</summary>
/// <param name="outlines">They have no shape inside, and are asked themselves.</param>
internal sealed class Search(World world, List<Collider> outlines)
{
    // A ray that ends on a face meets it, however the numbers were rounded.
    private const float Slop = 1e-4f;

    private readonly List<Collider> started = [];
    private QueryReportFixtureDelegate? collectAt;
    private RayCastReportFixtureDelegate? collectNearest;
    private LayerMask layers;
    private Canvas? canvas;
    /// <summary>
    /// Belongs to whoever asks: At only adds to it and doesn't clear it.
    /// </summary>
    private List<Collider> found = [];
    private Vector2 point;
    private float length;
    private RayHit? nearest;

    public void At(Vector2 at, LayerMask ofLayers, Canvas? on, List<Collider> into)
    {
        (point, layers, canvas, found) = (at, ofLayers, on, into);
        // A box without extent picks candidates by their bounds; CollectAt then tests the real
        // shape.
        var box = new AABB { LowerBound = at, UpperBound = at };
        world.QueryAABB(collectAt ??= CollectAt, ref box);
        foreach (var outline in outlines)
            if (Counts(outline) && !found.Contains(outline) && outline.Surrounds(at))
                found.Add(outline);
    }

    public List<Collider> Meeting(Shape shape, Transform place, LayerMask ofLayers, Canvas? on)
    {
        (layers, canvas) = (ofLayers, on);
        List<Collider> meeting = [];
        shape.ComputeAABB(out var box, ref place, 0);
        world.QueryAABB(Collect, ref box);
        // A shape lying wholly inside an outline touches none of its edges, so its middle is
        // tested too.
        foreach (var outline in outlines)
            if (Counts(outline) && !meeting.Contains(outline) && outline.Surrounds(place.p))
                meeting.Add(outline);
        return meeting;

        bool Collect(Fixture fixture)
        {
            var its = fixture.Body.GetTransform();
            var collider = (Collider)fixture.Tag;
            if (Counts(collider) && !meeting.Contains(collider) && Collision.TestOverlap(shape, 0, fixture.Shape, 0, ref place, ref its))
                meeting.Add(collider);
            return true;
        }
    }

    public void Ray(Vector2 from, Vector2 to, LayerMask ofLayers, Canvas? on, List<RayHit> hits)
    {
        FindStart(from, ofLayers, on);
        foreach (var collider in started)
            hits.Add(new RayHit(collider, from, Vector2.Zero, 0));
        // The start's hits are already in the list, so a ray without length still reports them.
        if (!Aim(from, ref to))
            return;

        world.RayCast(Collect, from, to);
        hits.Sort((one, other) => one.Distance.CompareTo(other.Distance));
        // The list is sorted and the later double goes, so the nearest stays: of A at 0, B at 2
        // and A at 3, the last is removed.
        for (var i = hits.Count - 1; i > 0; i--) // one collider can have many shapes
            for (var j = 0; j < i; j++)
                if (hits[j].Collider == hits[i].Collider)
                {
                    hits.RemoveAt(i);
                    break;
                }

        float Collect(Fixture fixture, Vector2 at, Vector2 normal, float fraction)
        {
            if (Counts((Collider)fixture.Tag))
                hits.Add(Hit(fixture, at, normal));
            // 1 leaves the ray at full length, so farther fixtures are reported too.
            return 1;
        }
    }

    public RayHit? First(Vector2 from, Vector2 to, LayerMask ofLayers, Canvas? on)
    {
        FindStart(from, ofLayers, on);
        if (started.Count > 0)
            return new RayHit(started[0], from, Vector2.Zero, 0);

        nearest = null;
        if (Aim(from, ref to))
            world.RayCast(collectNearest ??= CollectNearest, from, to);
        return nearest;
    }

    private void FindStart(Vector2 from, LayerMask ofLayers, Canvas? on)
    {
        started.Clear();
        At(from, ofLayers, on, started);
    }

    /// <summary>False for a ray of no length: it meets only what it starts in.</summary>
    private bool Aim(Vector2 from, ref Vector2 to)
    {
        (point, length) = (from, Vector2.Distance(from, to));
        // Lengthens the ray by Slop whatever its length, while length keeps the distance asked
        // for; Hit caps its distances with that.
        if (length > 0)
            to += (to - from) * (Slop / length);
        return length > 0;
    }

    /// <summary>
    /// Without a canvas, this accepts only colliders whose body has no Screen.
    /// </summary>
    private bool Counts(Collider collider) => layers[collider.Object.Layer] && collider.Body.Screen == canvas;

    private RayHit Hit(Fixture fixture, Vector2 at, Vector2 normal) =>
        new((Collider)fixture.Tag, at, normal, MathF.Min(length, Vector2.Distance(point, at)));

    private bool CollectAt(Fixture fixture)
    {
        var collider = (Collider)fixture.Tag;
        if (Counts(collider) && fixture.TestPoint(ref point) && !found.Contains(collider))
            found.Add(collider);
        return true;
    }

    // What it gives back tells the library how far the ray still goes; -1 is for what doesn't count.
    private float CollectNearest(Fixture fixture, Vector2 at, Vector2 normal, float fraction)
    {
        if (!Counts((Collider)fixture.Tag))
            return -1;

        nearest = Hit(fixture, at, normal);
        // Cuts the ray off at this hit, so whatever is reported later is nearer and may replace
        // it.
        return fraction;
    }
}
