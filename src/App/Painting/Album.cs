using System.Collections.Concurrent;
using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>All pictures and letters that are on textures, made for a window of one size.</summary>
internal sealed class Album(GraphicsDevice device, Press press, float scale) : IDisposable
{
    // Texels that a frame takes over from the workers in passing.
    private const int InPassing = 512 * 1024;

    private readonly ConcurrentQueue<(Cell Cell, byte[]? Texels)> drawn = [];
    private readonly List<Page> pages = [new Page(device)];
    private readonly Dictionary<(Look Look, int Size, bool IsSilhouette), Print> prints = [];
    private int era;
    private int expected;
    private bool isOver;

    /// <summary>Pixels of the window in a view point.</summary>
    public float Scale => scale;

    /// <summary>One whose first corner is white.</summary>
    public Texture2D AnyPage => pages[0].Texture;

    /// <summary>The workers still draw something for it.</summary>
    public bool IsBusy => expected > 0;

    /// <summary>A look as large as it is shown, drawn or not.</summary>
    /// <param name="zoom">Pixels of the window in one of its own.</param>
    public Print Find(Look look, float zoom, bool isSilhouette)
    {
        var size = PrintSize.For(zoom / scale);
        if (!prints.TryGetValue((look, size, isSilhouette), out var print))
            prints.Add((look, size, isSilhouette), print = new Print(look, scale * MathF.ScaleB(1, size), isSilhouette));
        print.LastEra = era;
        return print;
    }

    /// <summary>The same look in another size that is finished: better than nothing while the right one is drawn.</summary>
    public Print? FindOther(Print print)
    {
        for (var size = PrintSize.Largest; size >= PrintSize.Smallest; size--)
            if (prints.TryGetValue((print.Look, size, print.IsSilhouette), out var other) && other.IsFinished)
                return other;

        return null;
    }

    /// <summary>Has a print drawn while the game goes on.</summary>
    public void Order(Print print)
    {
        foreach (var cell in print.Cells)
        {
            if (cell.IsOrdered || cell.IsFinished)
                continue;

            cell.IsOrdered = true;
            expected++;
            Task.Run(() =>
            {
                if (!isOver)
                    drawn.Enqueue((cell, cell.Draw(press)));
            });
        }
    }

    /// <summary>Has cells drawn at once, by all workers.</summary>
    public void Finish(List<Cell> cells)
    {
        var texels = new byte[]?[cells.Count];
        Parallel.ForEach(Partitioner.Create(0, cells.Count, 1), range => texels[range.Item1] = cells[range.Item1].Draw(press));
        for (var i = 0; i < texels.Length; i++)
            Place(cells[i], texels[i]);
    }

    /// <summary>Takes over what the workers have finished, as much as a frame has time for. False if there was nothing.</summary>
    public bool TakeOver()
    {
        var texels = 0;
        while (texels < InPassing && drawn.TryDequeue(out var next))
        {
            expected--;
            texels += next.Cell.Room.X * next.Cell.Room.Y;
            Place(next.Cell, next.Texels);
        }

        return texels > 0;
    }

    /// <summary>A new scene begins: pages that nobody has looked at since the one before are given up.</summary>
    public void Turn()
    {
        var needed = prints.Values.Where(print => print.LastEra >= era).SelectMany(print => print.Cells).Select(cell => cell.Texture).ToHashSet();
        needed.Add(AnyPage);
        era++;
        foreach (var page in pages.Where(page => !needed.Contains(page.Texture)))
            page.Dispose();
        pages.RemoveAll(page => page.Texture.IsDisposed);
        foreach (var (key, print) in prints)
            if (key.Look.IsFreed || print.Cells.Any(cell => cell.Texture is { IsDisposed: true }))
                prints.Remove(key);
    }

    public void Dispose()
    {
        isOver = true;
        foreach (var page in pages)
            page.Dispose();
    }

    private void Place(Cell cell, byte[]? texels)
    {
        if (cell.IsFinished)
            return;
        if (texels is null)
        {
            cell.Finish();
            return;
        }

        var (page, corner) = FindRoom(cell.Room);
        cell.Finish(page.Texture, corner, texels);
    }

    private (Page Page, Point Corner) FindRoom(Point room)
    {
        foreach (var page in pages)
            if (page.Find(room) is { } corner)
                return (page, corner);

        pages.Add(new Page(device));
        return (pages[^1], pages[^1].Find(room)!.Value);
    }
}
