/*
 * Draws the game's pictures and small made-up ones, and judges them by their pixels. The tests of
 * real content go through every SVG file, find its pieces through a Run, and gather the names of
 * all that fail, so that one failure lists them all. The others feed SVG text straight to
 * SvgDrawing, or through FindArtFile, Print and Press, the way that ends in packed cells.
 * CutPieces needs no drawing here: it reads the files and answers with lines of text.
 */
using System.Text;
using System.Xml.Linq;
using Lumenwise.App;
using Lumenwise.App.Painting;
using Lumenwise.App.Svg;
using SkiaSharp;

namespace Lumenwise.Tests.App;

public sealed class ArtTests
{
    /// <summary>What the program can't draw would be missing in the game, and nobody would be told.</summary>
    [Fact]
    public void Every_picture_can_be_drawn()
    {
        var art = Path.Combine(TestRun.ContentFolder(), "art");
        // Names are looked up from the folder above art, so "art/ui/hud.svg" is found, and a
        // missing file gives null instead of an exception.
        using var run = new Run(path => File.Exists(Path.Combine(art, "..", path)) ? File.ReadAllBytes(Path.Combine(art, "..", path)) : null, TestRun.Components);
        List<string> faults = [];
        foreach (var path in Directory.GetFiles(art, "*.svg", SearchOption.AllDirectories))
        {
            // The name is the path below art without its ending: "art/ui/hud.svg" becomes
            // "ui/hud".
            var file = run.Content.FindArtFile(Path.ChangeExtension(Path.GetRelativePath(art, path), null))!;
            var press = new Press(static _ => null);
            // One cell with something in it is enough. A print without any cells is a fault too,
            // as All is true of nothing.
            foreach (var piece in file.Pieces)
                if (new Print(piece.Art, 0.25f, isSilhouette: false).Cells.All(cell => cell.Draw(press) is null))
                    faults.Add($"{piece.Art} is empty");
        }

        Assert.Empty(faults);
    }

    /// <summary>Whoever has chosen dark skin must not meet himself pale: in the film, in the book, in a lesson, at goodbye.</summary>
    [Fact]
    public void Wherever_the_player_is_painted_he_has_his_own_skin()
    {
        var content = new ContentFolder(TestRun.ContentFolder());
        using var run = new Run(content.Read, TestRun.Components);
        var knight = run.Content.FindArtFile("characters/knight")!;
        // The outline of the face serves as its fingerprint: other pictures are known to show the
        // knight by the very same path data. Single stops the test if the knight has no part
        // called "face", or two.
        var face = XDocument.Load(new MemoryStream(knight.Text)).Descendants().Single(part => part.Attribute("id")?.Value == "face").Attribute("d")!.Value;
        // Pure blue stands out from the other colours, so the skin can be counted in pixels.
        var blue = new Costume(knight, new Dictionary<string, (string, Color)> { ["skin"] = ("skin", Color.Blue) });
        List<string> seen = [], pale = [];
        foreach (var name in content.Names.Where(name => name.EndsWith(".svg") && name is not "art/characters/knight.svg" and not "art/scene.svg"))
        {
            // What stands before the last "art/" is the bundle's own root: "a/b/art/c.svg" gives
            // "a/b/", and the picture is then looked up as "c". For the main content the root is
            // empty.
            var folder = name[..name.LastIndexOf("art/", StringComparison.Ordinal)];
            using var bundle = new Run(path => content.Read(folder + path), TestRun.Components);
            var file = bundle.Content.FindArtFile(name[(folder.Length + "art/".Length)..^".svg".Length])!;
            // Parts are kept by id so that references can be followed. Two parts with one id would
            // throw here.
            var parts = XDocument.Load(new MemoryStream(file.Text)).Root!.Descendants().Where(part => part.Attribute("id") is not null).ToDictionary(part => part.Attribute("id")!.Value);
            foreach (var art in file.Pieces.Select(piece => piece.Art))
            {
                // Pieces without the face are passed over, but these three are checked whether the
                // face is found in them or not.
                if (!Shows(parts[art.Group!]) && $"{art}" is not ("ui/hud#chart-card" or "ui/map#here-pin" or "ui/signs#knight"))
                    continue;

                using var bitmap = new SKBitmap((int)art.Size.X, (int)art.Size.Y);
                using var canvas = new SKCanvas(bitmap);
                // The bitmap is only as large as the piece, so the piece's corner has to move to
                // its origin.
                canvas.Translate(-art.Corner.X, -art.Corner.Y);
                using var drawing = new SvgDrawing(file.Text, art.In(blue).Costume);
                drawing.Draw(canvas, art.Group);
                seen.Add(name);
                // The narrow range leaves out blended edges and other blues. Fewer than 80 such
                // pixels mean that the costume didn't reach the skin.
                if (bitmap.Pixels.Count(pixel => pixel is { Red: < 20, Green: < 20, Blue: > 200 }) < 80)
                    pale.Add($"{name}#{art.Group}");
            }

            // A part shows the knight if it or anything within it has the face's path, or refers
            // to a part that does. The reference loses its "#" first: "#head" is looked up as
            // "head", and an id that isn't there throws.
            bool Shows(XElement part) => part.DescendantsAndSelf().Any(one => one.Attribute("d")?.Value == face || one.Attribute("href") is { } original && Shows(parts[original.Value[1..]]));
        }

        Assert.Empty(pale);
        // Without this the test would also pass if no face were recognised any more, for instance
        // after the outline was changed in one file only.
        Assert.True(seen.Distinct().Count() > 20);
    }

    [Fact]
    public void No_piece_of_a_place_is_cut_off_where_it_can_be_seen() => Assert.Empty(CutPieces.FindMistakes(new ContentFolder(TestRun.ContentFolder())));

    /// <summary>A tower is 40 pixels higher than its frame. A hill, the end of the window or another piece may hide that, but none that is hidden itself, or goes another way.</summary>
    [Theory]
    [InlineData("", "content/art/scenes/hill.svg:2: tower is cut off by its data-box, which needs to be 600 200 80 240")]
    [InlineData("<g id='house' data-box='560 180 160 100'><path d='M560 180h160v100h-160z'/></g>", null)]
    [InlineData("<g id='house' data-box='560 180 160 100' display='none'><path d='M560 180h160v100h-160z'/></g>", "content/art/scenes/hill.svg:2: tower is cut off by its data-box, which needs to be 600 200 80 240")]
    [InlineData("<g id='tree' data-box='560 180 160 100' data-speed='1.3'><path d='M560 180h160v100h-160z'/></g>", "content/art/scenes/hill.svg:2: tower is cut off by its data-box, which needs to be 600 200 80 240")]
    public void A_piece_that_is_larger_than_its_frame_is_a_mistake(string nearer, string? mistake)
    {
        // The tower is painted from 200 to 600, but its frame goes from 240 to 440. Below 440 the
        // ground hides it; above 240 only the nearer piece can, and the house does, as it covers
        // 560 to 720 across and 180 to 280 down. Otherwise the frame has to begin at 200 and be
        // 240 high.
        var hill = $"""
            <svg viewBox='0 0 2560 720'>
            <g id='tower' data-box='600 240 80 200'><path d='M600 200h80v400h-80z'/></g>
            <g id='ground' data-box='0 440 2560 280'><path d='M-90 440h2900v400h-2900z'/></g>
            {nearer}
            </svg>
            """;

        // No mistake gives null, and more than one throws.
        Assert.Equal(mistake, CutPieces.FindMistakes(new TestFiles(("art/scenes/hill.svg", hill.Replace('\'', '"')))).SingleOrDefault());
    }

    /// <summary>What the workers still draw from is given up only when they have done.</summary>
    [Fact]
    public void A_change_of_scene_leaves_pictures_whole_that_are_just_being_drawn()
    {
        const string disc = "<svg viewBox='0 0 20 20'><g id='disc' data-box='0 0 20 20'><circle cx='10' cy='10' r='9' fill='#824d47'/></g></svg>";
        using var run = new Run(path => path == "art/disc.svg" ? Encoding.UTF8.GetBytes(disc) : null, TestRun.Components);
        var art = run.Content.FindArtFile("disc")!.Pieces[0].Art;
        // All threads share this press; that is what the test is about.
        var press = new Press(static _ => null);
        uint[] Draw() => new Print(art, 1, isSilhouette: false).Cells.Single().Draw(press)!;
        var whole = Draw();

        Parallel.For(0, 2000, number =>
        {
            // Every third round empties the press while other threads may be in the middle of a
            // drawing. Their cells must still equal the one drawn alone.
            if (number % 3 == 0)
                press.Forget();
            Assert.Equal(whole, Draw());
        });
    }

    [Fact]
    public void Soft_light_is_no_part_of_a_shape()
    {
        // The glow is half transparent and 20 wide; the post before it is opaque and 4 wide.
        const string lamp = "<svg viewBox='0 0 20 8'><g id='lamp' data-box='0 0 20 8'><rect width='20' height='8' fill='#fff0b0' fill-opacity='.5'/><rect x='8' width='4' height='8' fill='#824d47'/></g></svg>";
        using var run = new Run(path => path == "art/lamp.svg" ? Encoding.UTF8.GetBytes(lamp) : null, TestRun.Components);
        var cell = new Print(run.Content.FindArtFile("lamp")!.Pieces[0].Art, 1, isSilhouette: true).Cells.Single();
        var texels = new uint[cell.Room.X * cell.Room.Y];
        RunLengths.Unpack(cell.Draw(new Press(static _ => null)), texels);

        // One row through the post: its 4 pixels are full, and the glow beside it has left
        // nothing. Zeros are dropped, so it doesn't matter where in the cell the post lies.
        var row = texels.AsSpan(cell.Room.X * 4, cell.Room.X).ToArray();
        Assert.Equal(Enumerable.Repeat(uint.MaxValue, 4), row.Where(texel => texel != 0));
    }

    /// <summary>
    /// The expected colour is ARGB, and 0 means that the middle stayed empty. In the first skewed
    /// case x grows by y, so at a height of 4.5 the bar from -2 to 2 lies from 2.5 to 6.5 and
    /// covers the middle; without the skew it would miss it. The two clips with a square in a
    /// square differ only in their rule: evenodd leaves a hole from 2 to 6, while by default both
    /// outlines run the same way and fill it.
    /// </summary>
    [Theory]
    [InlineData("<rect width='8' height='8' fill='#ff0000'/>", 0xffff0000)]
    [InlineData("<g fill='#ff0000'><circle cx='4' cy='4' r='4'/></g>", 0xffff0000)]
    [InlineData("<defs><path id='a' d='M0 0h8v8h-8z'/></defs><use href='#a' fill='#0000ff'/>", 0xff0000ff)]
    [InlineData("<g display='none'><rect width='8' height='8'/></g>", 0u)]
    [InlineData("<clipPath id='c'><rect width='2' height='8'/></clipPath><rect width='8' height='8' clip-path='url(#c)'/>", 0u)]
    [InlineData("<rect width='2' height='8' transform='translate(3 0)' fill='#00ff00'/>", 0xff00ff00)]
    [InlineData("<rect width='4' height='8' transform='skewX(45) translate(-2 0)' fill='#00ff00'/>", 0xff00ff00)]
    [InlineData("<rect width='8' height='4' transform='skewY(45) translate(0 -2)' fill='#00ff00'/>", 0xff00ff00)]
    [InlineData("<clipPath id='c'><path d='M0 0h8v8h-8zM2 2h4v4h-4z' clip-rule='evenodd'/></clipPath><rect width='8' height='8' clip-path='url(#c)'/>", 0u)]
    [InlineData("<clipPath id='c'><path d='M0 0h8v8h-8zM2 2h4v4h-4z'/></clipPath><rect width='8' height='8' fill='#00ff00' clip-path='url(#c)'/>", 0xff00ff00)]
    [InlineData("<linearGradient id='l'><stop stop-color='#ff0000'/><stop offset='1' stop-color='#ff0000'/></linearGradient><rect width='8' height='8' fill='url(#l)'/>", 0xffff0000)]
    public void The_middle_has_this_colour(string shapes, uint colour)
    {
        using var bitmap = new SKBitmap(8, 8);
        using var canvas = new SKCanvas(bitmap);

        new SvgDrawing(Encoding.UTF8.GetBytes($"<svg viewBox='0 0 8 8'>{shapes}</svg>")).Draw(canvas, null);

        Assert.Equal(new SKColor(colour), bitmap.GetPixel(4, 4));
    }

    /// <summary>
    /// Here "#star" could mean the path or the very group it stands in. The constructor has to
    /// refuse that, before anything is drawn.
    /// </summary>
    [Fact]
    public void A_picture_that_is_called_like_its_own_part_is_a_mistake()
    {
        var text = "<svg viewBox='0 0 8 8'><defs><path id='star' d='M0 0h8v8h-8z'/></defs><g id='star'><use href='#star'/></g></svg>";
        Assert.Throws<FormatException>(() => new SvgDrawing(Encoding.UTF8.GetBytes(text)));
    }
}
