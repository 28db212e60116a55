namespace Lumenwise.App.Painting;

/// <summary>Smooths the edges of turned quads, one pixel wide. That costs less than several samples a pixel, and looks better.</summary>
internal readonly record struct SoftEdges(bool Left, bool Top, bool Right, bool Bottom)
{
    public const int MostParts = 5;

    /// <summary>A picture's own edges. Those between the pieces of one stay as they are.</summary>
    public static SoftEdges Of(in Quad quad)
    {
        var (first, last) = (quad.UpperLeft.On, quad.LowerRight.On);
        return new SoftEdges(first.X is 0 or 1, first.Y is 0 or 1, last.X is 0 or 1, last.Y is 0 or 1);
    }

    /// <summary>Edges that a quad doesn't share with the next ones in its stroke, as those of a line do. The last one may close a ring with the first.</summary>
    public static SoftEdges Within(ReadOnlySpan<Corner> stroke, int first)
    {
        if (stroke.Length == 4)
            return new SoftEdges(true, true, true, true);

        var quad = Quad.Of(stroke[first..]);
        var before = Quad.Of(stroke[((first + stroke.Length - 4) % stroke.Length)..]);
        var after = Quad.Of(stroke[((first + 4) % stroke.Length)..]);
        return new SoftEdges(
            IsOpen(quad.UpperLeft.At, quad.LowerLeft.At),
            IsOpen(quad.UpperLeft.At, quad.UpperRight.At),
            IsOpen(quad.UpperRight.At, quad.LowerRight.At),
            IsOpen(quad.LowerLeft.At, quad.LowerRight.At));

        bool IsOpen(Vector2 one, Vector2 other) =>
            !(before.HasCorner(one) && before.HasCorner(other)) && !(after.HasCorner(one) && after.HasCorner(other));
    }

    /// <summary>The quad, half a pixel smaller, and rims that fade out. In pixels. Tells how many parts there are.</summary>
    public int Split(in Quad quad, Span<Quad> parts)
    {
        var (across, down) = (quad.UpperRight.At - quad.UpperLeft.At, quad.LowerLeft.At - quad.UpperLeft.At);
        var (width, height) = (across.Length(), down.Length());
        if (width == 0 || height == 0)
            return 0;

        // Half a pixel each way, in shares of the quad. A line thinner than a pixel has no inside.
        var (x, y) = (0.5f / width, 0.5f / height);
        var (inX, inY) = (Math.Min(x, 0.5f), Math.Min(y, 0.5f));
        var (left, top, right, bottom) = (Left ? inX : 0, Top ? inY : 0, 1 - (Right ? inX : 0), 1 - (Bottom ? inY : 0));
        var inner = new Quad(Point(quad, left, top), Point(quad, right, top), Point(quad, left, bottom), Point(quad, right, bottom));
        (left, top, right, bottom) = (Left ? -x : 0, Top ? -y : 0, 1 + (Right ? x : 0), 1 + (Bottom ? y : 0));
        var outer = new Quad(Clear(quad, left, top), Clear(quad, right, top), Clear(quad, left, bottom), Clear(quad, right, bottom));

        var count = 0;
        parts[count++] = inner;
        if (Left)
            parts[count++] = new Quad(outer.UpperLeft, inner.UpperLeft, outer.LowerLeft, inner.LowerLeft);
        if (Top)
            parts[count++] = new Quad(outer.UpperLeft, outer.UpperRight, inner.UpperLeft, inner.UpperRight);
        if (Right)
            parts[count++] = new Quad(inner.UpperRight, outer.UpperRight, inner.LowerRight, outer.LowerRight);
        if (Bottom)
            parts[count++] = new Quad(inner.LowerLeft, inner.LowerRight, outer.LowerLeft, outer.LowerRight);
        return count;
    }

    private static Corner Clear(in Quad quad, float x, float y) => Point(quad, x, y) with { Colour = Color.Transparent };

    private static Corner Point(in Quad quad, float x, float y) => quad.Find(new Vector2(x, y));
}
