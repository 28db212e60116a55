namespace Lumenwise.Engine.Tiles;

/// <summary>Joins the shapes of tiles that touch, and finds the lines around them.</summary>
internal static class TileOutlines
{
    /// <summary>Closed lines, each with the solid side on its left.</summary>
    public static List<List<Vector2>> Of(IReadOnlyDictionary<Point, Tile> cells)
    {
        Dictionary<Vector2, List<Vector2>> ways = []; // from each corner to the next ones
        foreach (var (cell, tile) in cells)
            for (var i = 0; i < tile.Corners.Length; i++)
                AddOpen(ways, cells, cell, tile.Corners[i], tile.Corners[(i + 1) % tile.Corners.Length]);

        List<List<Vector2>> outlines = [];
        foreach (var start in ways.Keys)
            while (ways[start].Count > 0)
                outlines.Add(Follow(ways, start));
        return outlines;
    }

    /// <summary>Adds those parts of an edge that no neighbour closes.</summary>
    private static void AddOpen(Dictionary<Vector2, List<Vector2>> ways, IReadOnlyDictionary<Point, Tile> cells, Point cell, Vector2 from, Vector2 to)
    {
        var side = from.X == to.X && from.X is 0 or 1 ? new Point((int)from.X * 2 - 1, 0)
            : from.Y == to.Y && from.Y is 0 or 1 ? new Point(0, (int)from.Y * 2 - 1)
            : Point.Zero;
        var corner = cell.ToVector2();
        if (side == Point.Zero || !cells.TryGetValue(cell + side, out var neighbour))
        {
            Add(from, to);
            return;
        }

        // The neighbour's edges run the other way. What they leave open lies between them.
        var step = side.ToVector2();
        var length = Vector2.Distance(from, to);
        var direction = (to - from) / length;
        List<(float From, float To)> closed = [];
        for (var i = 0; i < neighbour.Corners.Length; i++)
        {
            var (one, other) = (neighbour.Corners[i] + step, neighbour.Corners[(i + 1) % neighbour.Corners.Length] + step);
            if (Vector2.Dot(one - from, step) == 0 && Vector2.Dot(other - from, step) == 0)
                closed.Add((Vector2.Dot(other - from, direction), Vector2.Dot(one - from, direction)));
        }

        closed.Sort();
        var reached = 0f;
        foreach (var (begin, end) in closed)
        {
            if (Math.Min(begin, length) > reached)
                Add(from + direction * reached, from + direction * Math.Min(begin, length));
            reached = Math.Max(reached, end);
        }

        if (reached < length)
            Add(from + direction * reached, to);

        void Add(Vector2 begin, Vector2 end)
        {
            if (!ways.TryGetValue(corner + begin, out var next))
                ways.Add(corner + begin, next = []);
            next.Add(corner + end);
        }
    }

    private static List<Vector2> Follow(Dictionary<Vector2, List<Vector2>> ways, Vector2 start)
    {
        List<Vector2> outline = [];
        var (here, direction) = (start, Vector2.Zero);
        do
        {
            var next = TakeLeftmost(ways[here], here, direction);
            var way = Vector2.Normalize(next - here);
            if (outline.Count == 0 || Vector2.Dot(way, direction) < 0.99999f)
                outline.Add(here);
            (here, direction) = (next, way);
        }
        while (here != start);

        // It may have begun in the middle of a straight line.
        if (outline.Count > 3 && Vector2.Dot(direction, Vector2.Normalize(outline[1] - start)) >= 0.99999f)
            outline.RemoveAt(0);
        return outline;
    }

    /// <summary>Where two tiles touch with their corners alone, each keeps its own line.</summary>
    private static Vector2 TakeLeftmost(List<Vector2> ends, Vector2 here, Vector2 direction)
    {
        var best = 0;
        for (var i = 1; i < ends.Count; i++)
            if (Turn(ends[i]) > Turn(ends[best]))
                best = i;
        var end = ends[best];
        ends.RemoveAt(best);
        return end;

        float Turn(Vector2 to)
        {
            var way = to - here;
            return MathF.Atan2(direction.X * way.Y - direction.Y * way.X, Vector2.Dot(direction, way));
        }
    }
}
