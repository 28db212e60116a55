namespace Lumenwise.App.Painting;

/// <summary>A picture's place: upper left, upper right, lower left and lower right corner.</summary>
internal readonly record struct Quad(Corner UpperLeft, Corner UpperRight, Corner LowerLeft, Corner LowerRight)
{
    public static Quad Of(ReadOnlySpan<Corner> corners) => new(corners[0], corners[1], corners[2], corners[3]);

    /// <summary>Its edges run along rows and columns of pixels, as far as anybody can see.</summary>
    public bool IsUpright => IsLevel(UpperLeft.At - UpperRight.At) && IsLevel(UpperLeft.At - LowerLeft.At);

    /// <summary>Shows nothing beyond the edges of the look, where it would come again.</summary>
    public bool IsSingle => IsWithin(UpperLeft.On) && IsWithin(UpperRight.On) && IsWithin(LowerLeft.On) && IsWithin(LowerRight.On);

    /// <summary>How much larger four corners are than a look of this size.</summary>
    public static float Zoom(ReadOnlySpan<Corner> corners, Vector2 look)
    {
        ref readonly var first = ref corners[0];
        var (across, down) = ((corners[1].On - first.On) * look, (corners[2].On - first.On) * look);
        return MathF.Sqrt(Math.Max(
            across == Vector2.Zero ? 0 : (corners[1].At - first.At).LengthSquared() / across.LengthSquared(),
            down == Vector2.Zero ? 0 : (corners[2].At - first.At).LengthSquared() / down.LengthSquared()));
    }

    /// <summary>A point of it, from 0, 0 at the upper left corner to 1, 1 at the lower right one. Colours end there, all else goes on beyond.</summary>
    public Corner Find(Vector2 share) => new(
        Vector2.Lerp(Vector2.Lerp(UpperLeft.At, UpperRight.At, share.X), Vector2.Lerp(LowerLeft.At, LowerRight.At, share.X), share.Y),
        Vector2.Lerp(Vector2.Lerp(UpperLeft.On, UpperRight.On, share.X), Vector2.Lerp(LowerLeft.On, LowerRight.On, share.X), share.Y),
        Color.Lerp(Color.Lerp(UpperLeft.Colour, UpperRight.Colour, share.X), Color.Lerp(LowerLeft.Colour, LowerRight.Colour, share.X), share.Y));

    /// <summary>The part that shows no more of the look than this. None if there is none.</summary>
    public Quad? Cut(Vector2 from, Vector2 to)
    {
        var (low, high) = (Vector2.Max(Vector2.Min(UpperLeft.On, LowerRight.On), from), Vector2.Min(Vector2.Max(UpperLeft.On, LowerRight.On), to));
        if (low.X >= high.X || low.Y >= high.Y)
            return null;

        var whole = LowerRight.On - UpperLeft.On;
        (low, high) = ((low - UpperLeft.On) / whole, (high - UpperLeft.On) / whole);
        return new Quad(Find(low), Find(new Vector2(high.X, low.Y)), Find(new Vector2(low.X, high.Y)), Find(high));
    }

    /// <summary>Moved by less than a pixel, so that this point, counted from the upper left corner, comes to stand on one: letters would blur otherwise.</summary>
    public Quad OnPixels(Vector2 anchor)
    {
        var point = UpperLeft.At + anchor;
        var shift = new Vector2(MathF.Round(point.X), MathF.Round(point.Y)) - point;
        return new Quad(Moved(UpperLeft), Moved(UpperRight), Moved(LowerLeft), Moved(LowerRight));

        Corner Moved(in Corner corner) => corner with { At = corner.At + shift };
    }

    /// <summary>Whether a view of this size shows any of it.</summary>
    public bool Meets(Vector2 view)
    {
        var min = Vector2.Min(Vector2.Min(UpperLeft.At, UpperRight.At), Vector2.Min(LowerLeft.At, LowerRight.At));
        var max = Vector2.Max(Vector2.Max(UpperLeft.At, UpperRight.At), Vector2.Max(LowerLeft.At, LowerRight.At));
        return max.X > 0 && max.Y > 0 && min.X < view.X && min.Y < view.Y;
    }

    public bool HasCorner(Vector2 at) => UpperLeft.At == at || UpperRight.At == at || LowerLeft.At == at || LowerRight.At == at;

    private static bool IsWithin(Vector2 on) => on is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    private static bool IsLevel(Vector2 edge) => Math.Min(MathF.Abs(edge.X), MathF.Abs(edge.Y)) < 1 / 32f;
}
