using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>Paints what the run shows. Every picture is complete before anything is painted, so that no frame shows half of a scene.</summary>
internal sealed class Painter(GraphicsDevice device, Press press) : IDisposable
{
    private static readonly Color bars = Colours.Of(0x2a2244ff);

    private readonly List<Cell> missing = [];
    private readonly List<Print?> prints = [];
    private readonly Quads quads = new(device);
    private readonly Snapshots snapshots = new(device);
    private Album? album;
    private Album? nextAlbum;

    /// <summary>Takes over what was drawn meanwhile. True if the same painting would now look better.</summary>
    public bool Improve() => album?.TakeOver() == true | nextAlbum?.TakeOver() == true;

    public void Paint(Engine.Drawing.Painting painting, Pane pane)
    {
        ChooseAlbum(painting, pane.Scale);
        FindPrints(painting, pane.Scale);
        foreach (var view in painting.Views)
            if (view.Into is { } pixels)
                snapshots.Take(pixels, () => Paint(painting, view, new Pane(new Rectangle(0, 0, pixels.Width, pixels.Height), 1)));

        device.Clear(bars);
        foreach (var view in painting.Views)
            if (view.Into is null)
                Paint(painting, view, pane);
    }

    /// <summary>A new scene begins: gives up what only earlier ones showed.</summary>
    public void Turn()
    {
        album?.Turn();
        snapshots.Turn();
        press.Forget();
    }

    public void Dispose()
    {
        album?.Dispose();
        nextAlbum?.Dispose();
        quads.Dispose();
        snapshots.Dispose();
    }

    // After a change of the window's size all is drawn anew in passing. Until then the pictures are a little blurred.
    private void ChooseAlbum(Engine.Drawing.Painting painting, float scale)
    {
        album ??= new Album(device, press, scale);
        if (nextAlbum is { IsBusy: false } finished)
        {
            album.Dispose();
            (album, nextAlbum) = (finished, null);
        }

        if (album.Scale == scale || nextAlbum is not null)
            return;

        nextAlbum = new Album(device, press, scale);
        foreach (var view in painting.Views)
            foreach (var stroke in painting.Strokes.Slice(view.FirstStroke, view.Strokes))
                if (SizeOf(stroke.Look) is { } size)
                    nextAlbum.Order(nextAlbum.Find(stroke.Look!, Zoom(painting, stroke, size) * (view.Into is null ? scale : 1), stroke.Ink == Ink.Silhouette));
    }

    private void FindPrints(Engine.Drawing.Painting painting, float scale)
    {
        prints.Clear();
        foreach (var view in painting.Views)
            foreach (var stroke in painting.Strokes.Slice(view.FirstStroke, view.Strokes))
                prints.Add(FindPrint(painting, stroke, view.Into is null ? scale : 1, view.Size));
        if (missing.Count == 0)
            return;

        album!.Finish(missing);
        foreach (var cell in missing)
            album.Order(cell.Print); // the rest of it, which the view will soon come to
        missing.Clear();
    }

    private Print? FindPrint(Engine.Drawing.Painting painting, in Stroke stroke, float scale, Vector2 view)
    {
        if (stroke.Look is Pixels { IsFreed: false } pixels)
            return snapshots.Find(pixels);
        if (SizeOf(stroke.Look) is not { } size)
            return null;

        var print = album!.Find(stroke.Look!, Zoom(painting, stroke, size) * scale, stroke.Ink == Ink.Silhouette);
        if (print.IsFinished)
            return print;
        if (album.FindOther(print) is { } other)
        {
            album.Order(print);
            return other;
        }

        foreach (var cell in print.Cells)
            if (!cell.IsFinished && IsSeen(cell, painting.Corners.Slice(stroke.FirstCorner, stroke.Corners), view))
                missing.Add(cell);
        return print;
    }

    private void Paint(Engine.Drawing.Painting painting, View view, Pane pane)
    {
        quads.Begin(pane, album!.AnyPage);
        if (view.Background is { } background)
            quads.Fill(view.Size, background);
        for (var i = view.FirstStroke; i < view.FirstStroke + view.Strokes; i++)
        {
            ref readonly var stroke = ref painting.Strokes[i];
            if (stroke.Look is null || prints[i] is not null)
                quads.Add(stroke, prints[i], painting.Corners.Slice(stroke.FirstCorner, stroke.Corners));
        }

        quads.Draw();
    }

    /// <summary>None for what is not printed: plain colours, pixels, and whatever is freed.</summary>
    private static Vector2? SizeOf(Look? look) => look switch
    {
        { IsFreed: true } => null,
        Art art => art.Size,
        Letter letter => letter.Box.Size,
        _ => null,
    };

    /// <summary>View points in one of its own pixels.</summary>
    private static float Zoom(Engine.Drawing.Painting painting, in Stroke stroke, Vector2 size)
    {
        if (stroke.Corners == 0)
            return 0;

        var quad = painting.Corners.Slice(stroke.FirstCorner, 4);
        var (across, down) = (quad[1].At - quad[0].At, quad[2].At - quad[0].At);
        var (width, height) = ((quad[1].On - quad[0].On) * size, (quad[2].On - quad[0].On) * size);
        return MathF.Sqrt(Math.Max(
            width == Vector2.Zero ? 0 : across.LengthSquared() / width.LengthSquared(),
            height == Vector2.Zero ? 0 : down.LengthSquared() / height.LengthSquared()));
    }

    private static bool IsSeen(Cell cell, ReadOnlySpan<Corner> corners, Vector2 view)
    {
        for (var i = 0; i < corners.Length; i += 4)
        {
            var quad = Quad.Of(corners[i..]);
            if (!quad.IsSingle || quad.Cut(cell.From, cell.To)?.Meets(view) == true)
                return true;
        }

        return false;
    }
}
