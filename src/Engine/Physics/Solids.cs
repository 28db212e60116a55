using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Common.Decomposition;

namespace Lumenwise.Engine.Physics;

/// <summary>Makes the library's shapes out of points within a place.</summary>
internal static class Solids
{
    private const float Density = 1;

    // What is thinner has no weight, and the library can't work with it.
    private const float SmallestArea = 1e-5f;

    public static float Widest(Place place) => MathF.Max(MathF.Abs(place.Scale.X), MathF.Abs(place.Scale.Y));

    public static Shape Round(Place place, Vector2 middle, float radius) =>
        new CircleShape(MathF.Max(radius * Widest(place), 1e-3f), Density) { Position = place.Outward(middle) };

    /// <summary>One shape around these points, or none if they lie in a line.</summary>
    public static IEnumerable<Shape> Convex(Place place, ReadOnlySpan<Vector2> points)
    {
        var corners = new Vertices(points.Length);
        var area = 0f;
        foreach (var point in points)
        {
            corners.Add(place.Outward(point));
            if (corners.Count > 2)
                area += MathF.Abs(MathUtils.Cross(corners[^2] - corners[0], corners[^1] - corners[0])) / 2;
        }

        return area < SmallestArea ? [] : [new PolygonShape(corners, Density)];
    }

    /// <summary>Fills an outline of any form that doesn't cross itself.</summary>
    public static IEnumerable<Shape> Filled(Place place, IReadOnlyList<Vector2> outline, Vector2 offset)
    {
        if (outline.Count < 3)
            return [];

        var corners = new Vertices(outline.Select(point => place.Outward(point + offset)));
        corners.ForceCounterClockWise();
        return Triangulate.ConvexPartition(corners, TriangulationAlgorithm.Earclip)
            .Where(part => MathF.Abs(part.GetSignedArea()) >= SmallestArea)
            .Select(part => new PolygonShape(part, Density));
    }

    /// <summary>Edges that know their neighbours. The library's chain does the same, but all threads share one scratch edge of it.</summary>
    public static IEnumerable<Shape> Edges(Place place, IReadOnlyList<Vector2> points, bool isClosed, Vector2 offset)
    {
        var edges = isClosed ? points.Count : points.Count - 1;
        for (var i = 0; i < edges; i++)
            yield return new EdgeShape(Corner(i), Corner(i + 1))
            {
                HasVertex0 = isClosed || i > 0,
                Vertex0 = Corner(i - 1),
                HasVertex3 = isClosed || i < edges - 1,
                Vertex3 = Corner(i + 2),
            };

        Vector2 Corner(int i) => place.Outward(points[(i + points.Count) % points.Count] + offset);
    }

    /// <summary>The smallest box that holds all points. Some ask in every frame: it leaves no garbage.</summary>
    public static Box Around(params ReadOnlySpan<List<Vector2>> paths)
    {
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var path in paths)
            foreach (var point in path)
                (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return min.X > max.X ? default : new Box(min, max);
    }
}
