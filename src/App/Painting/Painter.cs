using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>Paints what the run shows. Every picture is complete before anything is painted, so that no frame shows half of a scene.</summary>
internal sealed class Painter(IGraphicsDeviceService graphics, Press press) : IDisposable
{
    private static readonly Color bars = Colours.Of(0x2a2244ff);

    private readonly List<Cell> missing = [];
    private readonly List<Print?> prints = [];
    private readonly Shelf shelf = new(graphics);
    private Album? album;
    private Ground? ground;
    private Album? nextAlbum;
    private Quads? quads;
    private Sheets? sheets;
    private Snapshots? snapshots;

    private GraphicsDevice Device => graphics.GraphicsDevice;

    /// <summary>What takes longer than a frame when it is done first: now the scene is still being built.</summary>
    public void Practise()
    {
        foreach (var page in new[] { shelf.Take(), shelf.Take() })
            shelf.Return(page);
        quads = new Quads(Device);
        using var white = new Texture2D(Device, 1, 1);
        quads.Begin(new Pane(white.Bounds, 1), white);
        quads.Fill(Vector2.One, Color.Black);
        quads.Draw();
    }

    /// <summary>Begins with the pictures before there is a window to show them in.</summary>
    public void Prepare(Engine.Drawing.Painting painting, float scale)
    {
        album = new Album(press, shelf, scale);
        album.Order(painting);
    }

    /// <summary>Takes over what was drawn meanwhile. True if the same painting would now look better.</summary>
    public bool Improve() => album?.TakeOver() == true | nextAlbum?.TakeOver() == true;

    /// <param name="same">So many strokes at the beginning look as they did in the picture before.</param>
    public void Paint(Engine.Drawing.Painting painting, Pane pane, int same = 0)
    {
        quads ??= new Quads(Device);
        sheets ??= new Sheets(Device);
        snapshots ??= new Snapshots(Device);
        ChooseAlbum(painting, pane.Scale);
        FindPrints(painting);
        if (ground?.Follow(same) == true)
        {
            ground.Begin(Device.PresentationParameters.Bounds);
            quads.Begin(pane, album!.AnyPage);
            PaintStrokes(painting, 0, ground.Strokes, pane);
            quads.Draw();
            Device.SetRenderTarget(null);
        }

        foreach (var view in painting.Views)
            if (view.Into is { } pixels)
                snapshots.Take(pixels, () => Paint(painting, view, new Pane(new Rectangle(0, 0, pixels.Width, pixels.Height), 1)));

        PaintViews(painting, pane, Device.PresentationParameters.Bounds);
    }

    /// <summary>What was painted last in this pane, pixel by pixel, as large as the window should be: where there is no screen it can be smaller.</summary>
    public byte[] Photograph(Engine.Drawing.Painting painting, Pane pane)
    {
        var window = Device.PresentationParameters.Bounds;
        using var target = Sheets.Make(Device, window.Width, window.Height);
        Device.SetRenderTarget(target);
        PaintViews(painting, pane, window);
        Device.SetRenderTarget(null);
        var pixels = new byte[window.Width * window.Height * 4];
        target.GetData(pixels);
        return pixels;
    }

    /// <summary>Has drawn in passing what a scene doesn't show yet: open doors, shut eyes, panels. Its first picture is there.</summary>
    public void Expect(GameObject scene)
    {
        ground ??= new Ground(Device); // no picture waits for that
        foreach (var member in scene.Branch())
        {
            var art = member.Get<Picture>()?.art ?? member.Get<Image>()?.art;
            if (art is null or { IsFreed: true })
                continue;

            // On a canvas one of its object's units is a view point.
            var size = MathF.Abs(member.WorldPlace.Scale.Y);
            ExpectAll(album!.Find(art.In(scene.Run.Stage.Costume), member.Canvas is null ? size : size * Screen.PointsPerUnit));
        }
    }

    /// <summary>A new scene begins: gives up what only earlier ones showed.</summary>
    public void Turn()
    {
        album?.Turn();
        shelf.Turn();
        snapshots?.Turn();
        press.Forget();
    }

    public void Dispose()
    {
        album?.Close();
        ground?.Dispose();
        nextAlbum?.Close();
        quads?.Dispose();
        sheets?.Dispose();
        shelf.Dispose();
        snapshots?.Dispose();
    }

    private void PaintViews(Engine.Drawing.Painting painting, Pane pane, Rectangle window)
    {
        // To clear the window costs less than to fill it.
        var background = painting.Views is [{ Into: null, Background: { } colour }, ..] && pane.Place == window ? colour : bars;
        Device.Viewport = new Viewport(window);
        Device.Clear(background);
        foreach (var view in painting.Views)
            if (view.Into is null)
                Paint(painting, view with { Background = view.Background == background ? null : view.Background }, pane);
    }

    // After a change of the window's size all is drawn anew in passing. Until then the pictures are a little blurred.
    private void ChooseAlbum(Engine.Drawing.Painting painting, float scale)
    {
        album ??= new Album(press, shelf, scale);
        if (nextAlbum is { IsBusy: false })
        {
            album.Close();
            (album, nextAlbum) = (nextAlbum, null);
        }

        if (album.Scale == scale || nextAlbum is not null)
            return;

        nextAlbum = new Album(press, shelf, scale);
        nextAlbum.Order(painting);
    }

    private void FindPrints(Engine.Drawing.Painting painting)
    {
        prints.Clear();
        foreach (ref readonly var view in painting.Views)
            foreach (ref readonly var stroke in painting.Strokes.Slice(view.FirstStroke, view.Strokes))
                prints.Add(FindPrint(painting, view, stroke));
        if (missing.Count == 0)
            return;

        try
        {
            album!.Finish(missing);
            foreach (var cell in missing)
                ExpectAll(cell.Print); // the view will soon come to the rest of it
        }
        finally
        {
            missing.Clear(); // what can't be drawn would keep the title from being seen, too
        }
    }

    private Print? FindPrint(Engine.Drawing.Painting painting, in View view, in Stroke stroke)
    {
        if (stroke.Look is Pixels { IsFreed: false } pixels)
            return snapshots!.Find(pixels);

        var print = album!.Find(painting, view, stroke);
        if (print is null or { IsFinished: true })
            return print;
        if (album.FindOther(print) is { } other)
        {
            foreach (var cell in print.Cells)
                album.Order(cell);
            return other;
        }

        foreach (var cell in print.Cells)
            if (!cell.IsFinished && cell.IsSeen(painting.Corners.Slice(stroke.FirstCorner, stroke.Corners), view.Size))
                missing.Add(cell);
        return print;
    }

    private void ExpectAll(Print print)
    {
        foreach (var cell in print.Cells)
            album!.Expect(cell);
    }

    private void Paint(Engine.Drawing.Painting painting, View view, Pane pane)
    {
        quads!.Begin(pane, album!.AnyPage);
        if (view.Background is { } background)
            quads.Fill(view.Size, background);
        var first = view.FirstStroke;
        if (first == 0 && ground is { Strokes: > 0 })
        {
            quads.Lay(ground.Sheet, pane.Place, 1);
            first = ground.Strokes;
        }

        PaintStrokes(painting, first, view.FirstStroke + view.Strokes, pane);
        quads.Draw();
    }

    private void PaintStrokes(Engine.Drawing.Painting painting, int first, int end, Pane pane)
    {
        var fading = 0;
        while (fading < painting.Fadings.Length && painting.Fadings[fading].FirstStroke < first)
            fading++;
        PaintStrokes(painting, first, end, ref fading, pane);
    }

    /// <param name="fading">The next one that may begin.</param>
    private void PaintStrokes(Engine.Drawing.Painting painting, int first, int end, ref int fading, Pane pane)
    {
        for (var i = first; i < end; i++)
        {
            if (fading < painting.Fadings.Length && painting.Fadings[fading].FirstStroke == i)
            {
                var faded = painting.Fadings[fading++];
                PaintFaded(painting, faded, ref fading, pane);
                i += faded.Strokes - 1;
                continue;
            }

            ref readonly var stroke = ref painting.Strokes[i];
            if (stroke.Look is null || prints[i] is not null)
                quads!.Add(stroke, prints[i], painting.Corners.Slice(stroke.FirstCorner, stroke.Corners));
        }
    }

    private void PaintFaded(Engine.Drawing.Painting painting, Fading faded, ref int fading, Pane pane)
    {
        var last = painting.Strokes[faded.FirstStroke + faded.Strokes - 1];
        var area = pane.Around(painting.Corners[painting.Strokes[faded.FirstStroke].FirstCorner..(last.FirstCorner + last.Corners)]);
        if (area.IsEmpty)
            return;

        quads!.Draw();
        sheets!.Begin(pane.Place, area);
        PaintStrokes(painting, faded.FirstStroke, faded.FirstStroke + faded.Strokes, ref fading, pane);
        quads.Draw();
        quads.Lay(sheets.End(), area, faded.Opacity);
    }
}
