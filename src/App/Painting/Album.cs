using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>All pictures and letters that are on textures, made for a window of one size. They can be ordered before there is a window.</summary>
internal sealed class Album(Press press, Shelf shelf, float scale)
{
    // Texels that a frame takes over from the workers in passing.
    private const int InPassing = 512 * 1024;

    private readonly List<Cell> ordered = [];
    private readonly List<Page> pages = [];
    private readonly Dictionary<(Look Look, int Size, bool IsSilhouette), Print> prints = [];
    private int era;
    private Print? last;
    private (Look Look, int Size, bool IsSilhouette) lastKey;
    private bool isOver;
    private uint[] texels = [];

    /// <summary>Pixels of the window in a view point.</summary>
    public float Scale => scale;

    /// <summary>One whose first corner is white.</summary>
    public Texture2D AnyPage => (pages is [var first, ..] ? first : AddPage()).Texture;

    /// <summary>The workers still draw something for it.</summary>
    public bool IsBusy => ordered.Count > 0;

    /// <summary>A look as large as it is shown, drawn or not. None for what is not printed: plain colours, pixels, and whatever is freed.</summary>
    public Print? Find(Engine.Drawing.Painting painting, in View view, in Stroke stroke)
    {
        // The pieces of a stretched frame follow each other. The first one, a corner, tells how large they are.
        if (last?.Look is Art { Edges: not null, IsFreed: false } && last.Look == stroke.Look && last.IsSilhouette == (stroke.Ink == Ink.Silhouette))
            return last;

        var size = stroke.Look switch
        {
            { IsFreed: true } => null,
            Art art => art.Size,
            Letter letter => letter.Box.Size,
            _ => default(Vector2?),
        };
        if (size is null || stroke.Corners == 0)
            return null;

        var zoom = Quad.Zoom(painting.Corners.Slice(stroke.FirstCorner, 4), size.Value);
        return Find(stroke.Look!, view.Into is null ? zoom : zoom / scale, stroke.Ink == Ink.Silhouette);
    }

    /// <param name="zoom">View points in one of its own pixels.</param>
    public Print Find(Look look, float zoom, bool isSilhouette = false)
    {
        var key = (look, PrintSize.For(zoom), isSilhouette);
        if (last is not null && key == lastKey) // of many that are alike
            return last;

        if (!prints.TryGetValue(key, out var print))
            prints.Add(key, print = new Print(look, scale * MathF.ScaleB(1, key.Item2), isSilhouette));
        print.LastEra = era;
        (lastKey, last) = (key, print);
        return print;
    }

    /// <summary>The same look in another size that is finished: better than nothing while the right one is drawn.</summary>
    public Print? FindOther(Print print)
    {
        for (var step = PrintSize.Largest; step >= PrintSize.Smallest; step--)
            if (prints.TryGetValue((print.Look, step, print.IsSilhouette), out var other) && other.IsFinished)
                return other;

        return null;
    }

    /// <summary>Has all drawn that a painting shows, while the game goes on.</summary>
    public void Order(Engine.Drawing.Painting painting)
    {
        foreach (ref readonly var view in painting.Views)
            foreach (ref readonly var stroke in painting.Strokes.Slice(view.FirstStroke, view.Strokes))
                if (Find(painting, view, stroke) is { IsFinished: false } print)
                    foreach (var cell in print.Cells)
                        if (cell.IsSeen(painting.Corners.Slice(stroke.FirstCorner, stroke.Corners), view.Size))
                            Order(cell);
    }

    public void Order(Cell cell)
    {
        if (cell.IsFinished || ordered.Contains(cell))
            return;

        Expect(cell);
        ordered.Add(cell);
    }

    /// <summary>Has a cell drawn that may be seen soon. It comes on its texture only when it is: until then nothing is spent on it there.</summary>
    public void Expect(Cell cell)
    {
        if (!cell.IsFinished)
            cell.Drawing ??= Task.Run(() => isOver ? null : cell.Draw(press));
    }

    /// <summary>Waits until these are drawn.</summary>
    public void Finish(List<Cell> cells)
    {
        foreach (var cell in cells)
            Expect(cell);
        foreach (var cell in cells)
            Place(cell);
        ordered.RemoveAll(static cell => cell.IsFinished);
    }

    /// <summary>Takes over what the workers have finished, as much as a frame has time for. False if there was nothing.</summary>
    public bool TakeOver()
    {
        var texels = 0;
        for (var i = 0; i < ordered.Count && texels < InPassing; i++)
        {
            if (!ordered[i].Drawing!.IsCompleted)
                continue;

            texels += ordered[i].Room.X * ordered[i].Room.Y;
            Place(ordered[i]);
        }

        return texels > 0 && ordered.RemoveAll(static cell => cell.IsFinished) > 0;
    }

    /// <summary>A new scene begins: what none of the last two has shown is given up, and leaves its place to others. So whoever has only looked in next door comes back at once.</summary>
    public void Turn()
    {
        foreach (var (key, print) in prints)
            if (key.Look.IsFreed || print.IsUnseen || print.LastEra < era - 1)
                prints.Remove(key);
        ordered.RemoveAll(cell => !prints.ContainsValue(cell.Print));
        var places = prints.Values.SelectMany(print => print.Cells).Where(cell => cell.Texture is not null).ToLookup(cell => cell.Texture, cell => cell.Place);
        foreach (var page in pages)
            if (places.Contains(page.Texture))
                page.Keep(places[page.Texture]);
            else
                shelf.Return(page);
        pages.RemoveAll(page => !places.Contains(page.Texture));
        era++;
        last = null;
    }

    /// <summary>Gives up all of it.</summary>
    public void Close()
    {
        isOver = true;
        foreach (var page in pages)
            shelf.Return(page);
    }

    private void Place(Cell cell)
    {
        if (cell.IsFinished)
            return;

        if (cell.Drawing!.GetAwaiter().GetResult() is { } packed)
        {
            var count = cell.Room.X * cell.Room.Y;
            if (texels.Length < count)
                texels = new uint[count];
            RunLengths.Unpack(packed, texels);
            var (page, corner) = FindRoom(cell.Room);
            cell.Put(page.Texture, corner, texels);
        }

        cell.Finish();
    }

    private (Page Page, Point Corner) FindRoom(Point room)
    {
        foreach (var page in pages)
            if (page.Find(room) is { } corner)
                return (page, corner);

        return (AddPage(), pages[^1].Find(room)!.Value);
    }

    private Page AddPage()
    {
        pages.Add(shelf.Take());
        return pages[^1];
    }
}
