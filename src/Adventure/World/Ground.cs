/*
 * Finds the shortest way between two points of a floor with walls. FindWay moves both ends onto
 * free ground with Nearest, adds the points that Corners sets beside the outlines, and joins two
 * points wherever IsClear finds no edge between them. A free point lies within the floor and in no
 * wall, but the edges of both block a way alike.
 */
namespace Lumenwise.Adventure.World;

/// <summary>The floor of a place with the walls that stand on it now. It finds ways round them.</summary>
internal sealed class Ground
{
    // How far a way keeps from corners and edges, in units.
    private const float Distance = 0.02f;

    private readonly Vector2[] floor;
    private readonly List<Vector2[]> outlines;
    private readonly List<Vector2[]> walls;

    /// <summary>
    /// The outlines are put together once, while walls stays the caller's list: a wall added to
    /// that later would count in IsFree and IsWalled, but its edges would not block a way.
    /// </summary>
    public Ground(Vector2[] floor, List<Vector2[]> walls) => (this.floor, this.walls, outlines) = (floor, walls, [floor, .. walls]);

    /// <summary>The points from here to there, without the first. Where no way leads there, it ends as near as it can.</summary>
    public List<Vector2> FindWay(Vector2 from, Vector2 to)
    {
        var (start, end) = (Nearest(from), Nearest(to));
        // The order matters: 0 is the start and 1 the end, and both loops below rely on it.
        List<Vector2> points = [start, end, .. outlines.SelectMany(Corners)];
        var lengths = new float[points.Count];
        var before = new int[points.Count];
        var isDone = new bool[points.Count];
        Array.Fill(lengths, float.PositiveInfinity);
        lengths[0] = 0;
        // Once the end is the nearest open point, no shorter way to it can turn up; -1 means that
        // nothing more can be reached.
        while (NextNearest() is >= 0 and var here && here != 1)
        {
            isDone[here] = true;
            for (var next = 1; next < points.Count; next++)
            {
                var length = lengths[here] + Vector2.Distance(points[here], points[next]);
                if (!isDone[next] && length < lengths[next] && IsClear(points[here], points[next]))
                    (lengths[next], before[next]) = (length, here);
            }
        }

        var last = 1;
        // The start is compared too: if it is the nearest, last becomes 0 and the loop below adds
        // nothing.
        if (float.IsPositiveInfinity(lengths[1]))
            last = Enumerable.Range(0, points.Count).Where(i => isDone[i]).MinBy(i => Vector2.Distance(points[i], end));
        List<Vector2> way = [];
        for (; last != 0; last = before[last])
            way.Insert(0, points[last]);
        if (start != from)
            way.Insert(0, start);
        return way;

        int NextNearest()
        {
            var nearest = -1;
            for (var i = 0; i < points.Count; i++)
                if (!isDone[i] && !float.IsPositiveInfinity(lengths[i]) && (nearest < 0 || lengths[i] < lengths[nearest]))
                    nearest = i;
            return nearest;
        }
    }

    /// <summary>Whether a wall stands between the two.</summary>
    public bool IsWalled(Vector2 from, Vector2 to) => walls.Exists(wall => !IsClearOf(wall, from, to));

    private bool IsFree(Vector2 point) => floor.Surrounds(point) && !walls.Exists(wall => wall.Surrounds(point));

    /// <summary>The point itself, or the nearest one where somebody can stand.</summary>
    public Vector2 Nearest(Vector2 point)
    {
        if (IsFree(point))
            return point;

        var (nearest, distance) = (point, float.PositiveInfinity);
        foreach (var outline in outlines)
            for (var i = 0; i < outline.Length; i++)
            {
                var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
                var edge = b - a;
                var aside = Vector2.Normalize(new Vector2(-edge.Y, edge.X)) * Distance;
                // For an edge from (0,0) to (4,0) and the point (1,3) this is 4 / 16 = 0.25, so
                // (1,0.02) and (1,-0.02) are tried; IsFree tells which side will do.
                var share = Math.Clamp(Vector2.Dot(point - a, edge) / edge.LengthSquared(), 0.001f, 0.999f);
                foreach (var candidate in (ReadOnlySpan<Vector2>)[a + edge * share + aside, a + edge * share - aside])
                    if (Vector2.Distance(point, candidate) is var far && far < distance && IsFree(candidate))
                        (nearest, distance) = (candidate, far);
            }

        return nearest;
    }

    /// <summary>Those that a way can turn at, on the side where one walks.</summary>
    private IEnumerable<Vector2> Corners(Vector2[] outline)
    {
        for (var i = 0; i < outline.Length; i++)
        {
            var (corner, one, other) = (outline[i], outline[(i + 1) % outline.Length], outline[(i + outline.Length - 1) % outline.Length]);
            // The step goes away from both neighbours: a wall's corner (1,1) between (0,1) and
            // (1,0) gives about (1.014,1.014). If that isn't free, the corner is left out; on a
            // straight line the sum is zero and nothing turns there.
            var inward = Vector2.Normalize(one - corner) + Vector2.Normalize(other - corner);
            if (inward.LengthSquared() > 1e-6f && corner - Vector2.Normalize(inward) * Distance is var beside && IsFree(beside))
                yield return beside;
        }
    }

    private bool IsClear(Vector2 from, Vector2 to)
    {
        foreach (var outline in outlines)
            if (!IsClearOf(outline, from, to))
                return false;

        return true;
    }

    private static bool IsClearOf(Vector2[] outline, Vector2 from, Vector2 to)
    {
        for (var i = 0; i < outline.Length; i++)
            if (Cross(from, to, outline[i], outline[(i + 1) % outline.Length]))
                return false;

        return true;
    }

    /// <summary>
    /// Each line's ends must lie on different sides of the other. A side of 0 counts as not
    /// positive, so two lines along each other don't cross.
    /// </summary>
    private static bool Cross(Vector2 a, Vector2 b, Vector2 c, Vector2 d) =>
        Side(a, b, c) > 0 != Side(a, b, d) > 0 && Side(c, d, a) > 0 != Side(c, d, b) > 0;

    private static float Side(Vector2 from, Vector2 to, Vector2 point) => (to - from).Cross(point - from);
}
