using System.Collections.Concurrent;
using Lumenwise.App.Svg;
using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>All looks that are on textures, made for a window of one size.</summary>
internal sealed class Album(GraphicsDevice device, float scale) : IDisposable
{
    // Large pictures are cut, so that all workers share them.
    private const int WidestTile = 254;
    private const int HighestTile = 1022;

    private readonly ConcurrentDictionary<ArtFile, Lazy<SvgDrawing>> drawings = [];
    private readonly List<Page> pages = [new Page(device)];
    private readonly Dictionary<Look, Print> prints = [];

    /// <summary>Pixels of the window in a view point.</summary>
    public float Scale => scale;

    /// <summary>One whose first corner is white.</summary>
    public Texture2D AnyPage => pages[0].Texture;

    public Print? Find(Look look) => prints.GetValueOrDefault(look);

    /// <summary>Puts pictures on textures, on all workers, and waits for them.</summary>
    public void Add(IReadOnlyCollection<Art> arts)
    {
        var sketches = arts.SelectMany(Cut).ToArray();
        Parallel.ForEach(
            Partitioner.Create(sketches, EnumerablePartitionerOptions.NoBuffering),
            sketch => sketch.Draw(drawings.GetOrAdd(sketch.Art.File, file => new Lazy<SvgDrawing>(() => new SvgDrawing(file.Text))).Value));
        foreach (var picture in sketches.GroupBy(sketch => sketch.Art))
            prints[picture.Key] = Place([.. picture]);
    }

    public void Dispose()
    {
        foreach (var page in pages)
            page.Dispose();
    }

    private IEnumerable<Sketch> Cut(Art art)
    {
        var size = new Point(Math.Max(1, (int)MathF.Round(art.Size.X * scale)), Math.Max(1, (int)MathF.Round(art.Size.Y * scale)));
        for (var y = 0; y < size.Y; y += HighestTile)
            for (var x = 0; x < size.X; x += WidestTile)
                yield return new Sketch(art, size, new Rectangle(x, y, Math.Min(WidestTile, size.X - x), Math.Min(HighestTile, size.Y - y)));
    }

    private Print Place(Sketch[] sketches)
    {
        var size = sketches[0].Size.ToVector2();
        return new Print(
            scale,
            [.. sketches.Select(sketch => sketch.Part.X / size.X).Distinct(), 1],
            [.. sketches.Select(sketch => sketch.Part.Y / size.Y).Distinct(), 1],
            [.. sketches.Select(Place)]);
    }

    private Tile Place(Sketch sketch)
    {
        var (page, place) = FindRoom(sketch.Width, sketch.Height);
        page.Texture.SetData(0, new Rectangle(place.X, place.Y, sketch.Width, sketch.Height), sketch.Texels, 0, sketch.Texels.Length);
        return new Tile(page.Texture, new Vector2(place.X + 1, place.Y + 1) / Page.Size, sketch.Part.Size.ToVector2() / Page.Size, IsOnPage: true);
    }

    private (Page Page, Point Place) FindRoom(int width, int height)
    {
        foreach (var page in pages)
            if (page.Find(width, height) is { } place)
                return (page, place);

        pages.Add(new Page(device));
        return (pages[^1], pages[^1].Find(width, height)!.Value);
    }
}
