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
        var (top, left) = (HalfPixel(quad.UpperLeft, quad.UpperRight), HalfPixel(quad.UpperLeft, quad.LowerLeft));
        if (top == 0 || left == 0)
            return 0;

        // Measured on each edge by itself: so two quads agree on the edge between them.
        var (bottom, right) = (HalfPixel(quad.LowerLeft, quad.LowerRight), HalfPixel(quad.UpperRight, quad.LowerRight));
        var inner = Grow(quad, -Math.Min(top, 0.5f), -Math.Min(bottom, 0.5f), -Math.Min(left, 0.5f), -Math.Min(right, 0.5f));
        var outer = Grow(quad, top, bottom, left, right);
        outer = new Quad(Clear(outer.UpperLeft), Clear(outer.UpperRight), Clear(outer.LowerLeft), Clear(outer.LowerRight));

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

    /// <summary>In shares of an edge; 0 if that has no length.</summary>
    private static float HalfPixel(in Corner from, in Corner to)
    {
        var length = Vector2.Distance(from.At, to.At);
        return length == 0 ? 0 : 0.5f / length;
    }

    /// <summary>Moves its soft edges outwards, by these shares along the upper, lower, left and right one.</summary>
    private Quad Grow(in Quad quad, float top, float bottom, float left, float right) => new(
        quad.Find(new Vector2(Left ? -top : 0, Top ? -left : 0)),
        quad.Find(new Vector2(Right ? 1 + top : 1, Top ? -right : 0)),
        quad.Find(new Vector2(Left ? -bottom : 0, Bottom ? 1 + left : 1)),
        quad.Find(new Vector2(Right ? 1 + bottom : 1, Bottom ? 1 + right : 1)));

    private static Corner Clear(in Corner corner) => corner with { Colour = Color.Transparent };
}
