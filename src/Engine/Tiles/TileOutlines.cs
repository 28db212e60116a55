namespace Lumenwise.Engine.Tiles;

/// <summary>Joins the shapes of tiles that touch, and finds the lines around them.</summary>
internal sealed class TileOutlines
{
    private const float Straight = 0.99999f;

    private readonly IReadOnlyDictionary<Point, Tile> cells;
    private readonly List<(float From, float To)> closed = [];

    // The edges that begin in a point are a chain: the last one found, then the one before it.
    private readonly List<(Vector2 End, int Next)> edges = [];
    private readonly Dictionary<Vector2, int> starts = [];

    private TileOutlines(IReadOnlyDictionary<Point, Tile> cells) => this.cells = cells;

    /// <summary>Closed lines, each with the solid side on its left.</summary>
    public static List<List<Vector2>> Of(IReadOnlyDictionary<Point, Tile> cells)
    {
        var finder = new TileOutlines(cells);
        foreach (var (cell, tile) in cells)
            for (var i = 0; i < tile.Corners.Length; i++)
                finder.AddOpen(cell, tile.Corners[i], tile.Corners[(i + 1) % tile.Corners.Length]);

        List<List<Vector2>> outlines = [];
        foreach (var start in finder.starts.Keys)
            while (finder.starts[start] >= 0)
                outlines.Add(finder.Follow(start));
        return outlines;
    }

    /// <summary>Adds those parts of an edge that no neighbour closes.</summary>
    private void AddOpen(Point cell, Vector2 from, Vector2 to)
    {
        var side = from.X == to.X && from.X is 0 or 1 ? new Point((int)from.X * 2 - 1, 0)
            : from.Y == to.Y && from.Y is 0 or 1 ? new Point(0, (int)from.Y * 2 - 1)
            : Point.Zero;
        var corner = cell.ToVector2();
        if (side == Point.Zero || !cells.TryGetValue(cell + side, out var neighbour))
        {
            Add(corner + from, corner + to);
            return;
        }

        if (neighbour.IsWhole)
            return;

        // The neighbour's edges run the other way. What they leave open lies between them.
        var step = side.ToVector2();
        var length = Vector2.Distance(from, to);
        var direction = (to - from) / length;
        closed.Clear();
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
                Add(corner + from + direction * reached, corner + from + direction * Math.Min(begin, length));
            reached = Math.Max(reached, end);
        }

        if (reached < length)
            Add(corner + from + direction * reached, corner + to);
    }

    private void Add(Vector2 from, Vector2 to)
    {
        edges.Add((to, starts.GetValueOrDefault(from, -1)));
        starts[from] = edges.Count - 1;
    }

    private List<Vector2> Follow(Vector2 start)
    {
        List<Vector2> outline = [];
        var (here, direction) = (start, Vector2.Zero);
        do
        {
            var next = TakeLeftmost(here, direction);
            var way = Vector2.Normalize(next - here);
            if (outline.Count == 0 || Vector2.Dot(way, direction) < Straight)
                outline.Add(here);
            (here, direction) = (next, way);
        }
        while (here != start);

        // It may have begun in the middle of a straight line.
        if (outline.Count > 3 && Vector2.Dot(direction, Vector2.Normalize(outline[1] - start)) >= Straight)
            outline.RemoveAt(0);
        return outline;
    }

    /// <summary>Where two tiles touch with their corners alone, each keeps its own line.</summary>
    private Vector2 TakeLeftmost(Vector2 here, Vector2 direction)
    {
        var (best, beforeBest) = (starts[here], -1);
        for (var (before, i) = (best, edges[best].Next); i >= 0; (before, i) = (i, edges[i].Next))
            if (Turn(edges[i].End) > Turn(edges[best].End))
                (best, beforeBest) = (i, before);

        var (end, next) = edges[best];
        if (beforeBest < 0)
            starts[here] = next;
        else
            edges[beforeBest] = edges[beforeBest] with { Next = next };
        return end;

        float Turn(Vector2 to)
        {
            var way = to - here;
            return MathF.Atan2(direction.Cross(way), Vector2.Dot(direction, way));
        }
    }
}
