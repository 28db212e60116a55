using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>Paints what the run shows, as large as the window allows, with bars at the sides where it has another shape.</summary>
internal sealed class Painter(GraphicsDevice device) : IDisposable
{
    private static readonly Color bars = Colours.Of(0x2a2244ff);

    private static readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    private readonly Quads quads = new(device);
    private readonly HashSet<Art> missing = [];
    private Album? album;

    /// <summary>The part of the window that shows the game.</summary>
    public Rectangle Place { get; private set; }

    /// <summary>Pixels of the window in a view point.</summary>
    public float Scale { get; private set; } = 1;

    public void Fit(Point window, Vector2 view)
    {
        Scale = Math.Min(window.X / view.X, window.Y / view.Y);
        var size = (view * Scale).ToPoint();
        Place = new Rectangle((window.X - size.X) / 2, (window.Y - size.Y) / 2, size.X, size.Y);
    }

    public void Paint(Engine.Drawing.Painting painting)
    {
        if (album?.Scale != Scale)
        {
            album?.Dispose();
            album = new Album(device, Scale);
        }

        FindMissing(painting);
        device.Clear(bars);
        var window = device.Viewport;
        device.Viewport = new Viewport(Place);
        device.RasterizerState = clipped;
        foreach (var view in painting.Views)
        {
            if (view.Into is not null)
                continue;

            quads.Begin(Place, Scale, album!.AnyPage);
            if (view.Background is { } background)
                quads.Fill(view.Size, background);
            foreach (var stroke in painting.Strokes.Slice(view.FirstStroke, view.Strokes))
                quads.Add(stroke, stroke.Look is null ? null : album.Find(stroke.Look), painting.Corners.Slice(stroke.FirstCorner, stroke.Corners));
            quads.Draw();
        }

        device.Viewport = window;
    }

    public void Dispose()
    {
        album?.Dispose();
        quads.Dispose();
    }

    // Before anything is painted, so that no frame shows half of its pictures.
    private void FindMissing(Engine.Drawing.Painting painting)
    {
        foreach (var stroke in painting.Strokes)
            if (stroke.Look is Art art && album!.Find(art) is null)
                missing.Add(art);
        if (missing.Count == 0)
            return;

        album!.Add(missing);
        missing.Clear();
    }
}
