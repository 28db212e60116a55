namespace Lumenwise.Engine.Drawing;

/// <summary>Fills boxes with pictures: stretched between their edges, in rows, or only in part.</summary>
internal static class Patches
{
    /// <summary>The picture stretched to the box, its edges as wide as they are. Only what lies in the visible box is drawn.</summary>
    public static void Stretch(Pen pen, Look? look, Box box, Box visible, Color colour)
    {
        if (look is not Art { Edges: { } edges } art)
        {
            Cut(pen, look, box, new Box(Vector2.Zero, Vector2.One), visible, colour);
            return;
        }

        // In a box too small for both edges they share it.
        var shrink = Vector2.Min(Vector2.One, box.Size / Vector2.Max(new Vector2(edges.X + edges.Z, edges.Y + edges.W), Vector2.One));
        ReadOnlySpan<float> across = [box.Min.X, box.Min.X + edges.X * shrink.X, box.Max.X - edges.Z * shrink.X, box.Max.X];
        ReadOnlySpan<float> upright = [box.Max.Y, box.Max.Y - edges.Y * shrink.Y, box.Min.Y + edges.W * shrink.Y, box.Min.Y];
        ReadOnlySpan<float> onAcross = [0, edges.X / art.Size.X, 1 - edges.Z / art.Size.X, 1];
        ReadOnlySpan<float> onUpright = [0, edges.Y / art.Size.Y, 1 - edges.W / art.Size.Y, 1];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                Cut(
                    pen,
                    look,
                    new Box(new Vector2(across[column], upright[row + 1]), new Vector2(across[column + 1], upright[row])),
                    new Box(new Vector2(onAcross[column], onUpright[row]), new Vector2(onAcross[column + 1], onUpright[row + 1])),
                    visible,
                    colour);
    }

    /// <summary>The picture in its own size again and again, from the upper left corner on.</summary>
    public static void Repeat(Pen pen, Look look, Vector2 size, Box box, Box visible, Color colour) =>
        Cut(pen, look, box, new Box(Vector2.Zero, box.Size / size), visible, colour);

    /// <summary>A slice of the picture, from the top clockwise.</summary>
    public static void Slice(Pen pen, Look? look, Box box, float share, Color colour)
    {
        var end = Math.Clamp(share, 0, 1) * MathF.Tau;
        for (var from = 0f; from < end - 1e-4f;)
        {
            // From corner to corner, so that all four are kept.
            var corner = MathF.Floor((from + MathF.PI / 4 + 1e-4f) / (MathF.PI / 2)) * (MathF.PI / 2) + MathF.PI / 4;
            var to = Math.Min(end, corner);
            var corners = pen.Begin(look, 4);
            (corners[0], corners[1]) = (Point(new Vector2(0.5f)), Point(Rim(from)));
            (corners[2], corners[3]) = (corners[0], Point(Rim(to)));
            from = to;
        }

        Corner Point(Vector2 on) =>
            new(pen.ToView(new Vector2(box.Min.X + on.X * box.Size.X, box.Max.Y - on.Y * box.Size.Y)), on, pen.Mix(colour));
    }

    // Where a ray from the middle of the picture leaves it.
    private static Vector2 Rim(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var reach = 0.5f / Math.Max(MathF.Abs(sin), MathF.Abs(cos));
        return new Vector2(0.5f + sin * reach, 0.5f - cos * reach);
    }

    private static void Cut(Pen pen, Look? look, Box box, Box part, Box visible, Color colour)
    {
        var (min, max) = (Vector2.Max(box.Min, visible.Min), Vector2.Min(box.Max, visible.Max));
        if (min.X >= max.X || min.Y >= max.Y)
            return;

        var (low, high) = ((min - box.Min) / box.Size, (max - box.Min) / box.Size);
        var size = part.Size;
        pen.Draw(
            look,
            new Box(min, max),
            new Box(part.Min + size * new Vector2(low.X, 1 - high.Y), part.Min + size * new Vector2(high.X, 1 - low.Y)),
            colour);
    }
}
