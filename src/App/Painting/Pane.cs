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

    public Vector2 ToView(Vector2 pixel) => (pixel - Place.Location.ToVector2()) / Scale;
}
