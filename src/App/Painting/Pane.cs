namespace Lumenwise.App.Painting;

/// <summary>The part of a window or picture that shows a view.</summary>
/// <param name="Scale">Pixels in a view point.</param>
internal readonly record struct Pane(Rectangle Place, float Scale)
{
    /// <summary>As large as it fits in, in the middle.</summary>
    public static Pane Fit(Point window, Vector2 view)
    {
        var scale = Math.Max(Math.Min(window.X / view.X, window.Y / view.Y), 0.01f);
        var size = new Point((int)MathF.Round(view.X * scale), (int)MathF.Round(view.Y * scale));
        return new Pane(new Rectangle((window.X - size.X) / 2, (window.Y - size.Y) / 2, size.X, size.Y), scale);
    }

    /// <summary>The pixels that corners of a painting cover here, with room for soft edges.</summary>
    public Rectangle Around(ReadOnlySpan<Corner> corners)
    {
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (ref readonly var corner in corners)
            (min, max) = (Vector2.Min(min, corner.At), Vector2.Max(max, corner.At));
        var all = Place.Size.ToVector2();
        var (from, to) = (Vector2.Clamp(min * Scale - Vector2.One, Vector2.Zero, all).ToPoint(), Vector2.Clamp(max * Scale + new Vector2(2), Vector2.Zero, all).ToPoint());
        return new Rectangle(Place.Location + from, to.X > from.X && to.Y > from.Y ? to - from : Point.Zero);
    }

    public Vector2 ToView(Vector2 pixel) => (pixel - Place.Location.ToVector2()) / Scale;
}
