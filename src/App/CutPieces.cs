using System.Text;
using Lumenwise.App.Svg;
using SkiaSharp;

namespace Lumenwise.App;

/// <summary>Finds pieces of a place that are larger than their frame: where no nearer piece hides that, they end as if cut with a ruler.</summary>
internal static class CutPieces
{
    private const float Scale = 0.5f;
    private const float SoftEdge = 1; // of a frame, in the file's pixels
    private const int Faint = 24;
    private const int Least = 500; // lost paint in a view: two full pixels, at that scale

    private static readonly SKRect view = new(0, 0, 1280, 720);

    /// <summary>Each with file and line.</summary>
    public static IEnumerable<string> FindMistakes(ContentSource content)
    {
        const string art = "art/";
        using var run = new Run(content.Read, new ComponentTypes());
        var places = content.Names.Where(name => name.StartsWith($"{art}scenes/") && name.EndsWith(".svg")).Select(name => run.Content.FindArtFile(name[art.Length..^".svg".Length])!).ToList();
        return [.. places.AsParallel().AsOrdered().SelectMany(place => FindMistakes(place).Select(mistake => $"content/{art}{place.Name}.svg:{mistake}"))];
    }

    private static List<string> FindMistakes(ArtFile place)
    {
        using var drawing = new SvgDrawing(place.Text);
        using var nearer = new SKBitmap(new SKImageInfo((int)(view.Width * Scale), (int)(view.Height * Scale), SKColorType.Alpha8));
        using var beyond = new SKBitmap(nearer.Info);
        using SKCanvas nearerCanvas = new(nearer), beyondCanvas = new(beyond);
        var fromNear = place.Pieces.OrderBy(piece => piece.Speed > 1).Reverse().ToList();
        Dictionary<ArtFile.Piece, SKRect> needed = [];

        // The camera goes from the left end to the right one.
        var way = Math.Max(0, place.Whole.Size.X - view.Width);
        var steps = (int)MathF.Ceiling(way / view.Width * 2);
        for (var step = 0; step <= steps; step++)
        {
            nearerCanvas.Clear();
            foreach (var piece in fromNear)
            {
                var frame = SKRect.Create(piece.Art.Corner.X, piece.Art.Corner.Y, piece.Art.Size.X, piece.Art.Size.Y);
                var shift = new SKPoint(-place.Whole.Corner.X - (steps == 0 ? 0 : way * step / steps * piece.Speed), -place.Whole.Corner.Y);
                beyondCanvas.Clear();
                Draw(beyondCanvas, piece, shift, SKRect.Inflate(frame, SoftEdge, SoftEdge), SKClipOperation.Difference);
                if (FindLost(beyond.GetPixelSpan(), nearer.GetPixelSpan(), beyond.Width) is { } lost)
                {
                    lost.Offset(-shift.X, -shift.Y);
                    needed[piece] = SKRect.Union(lost, needed.GetValueOrDefault(piece, frame));
                }

                if (!piece.IsHidden)
                    Draw(nearerCanvas, piece, shift, frame, SKClipOperation.Intersect);
            }
        }

        var lines = Encoding.UTF8.GetString(place.Text).Split('\n');
        return [.. needed.Select(one => $"{LineOf(one.Key)}: {one.Key.Name} is cut off by its data-box, which needs to be {one.Value.Left} {one.Value.Top} {one.Value.Width} {one.Value.Height}")];

        int LineOf(ArtFile.Piece piece) => Array.FindIndex(lines, line => line.Contains($"<g id=\"{piece.Name}\"")) + 1;

        void Draw(SKCanvas canvas, ArtFile.Piece piece, SKPoint shift, SKRect frame, SKClipOperation clip)
        {
            canvas.Save();
            canvas.Scale(Scale);
            canvas.Translate(shift);
            canvas.ClipRect(frame, clip);
            drawing.Draw(canvas, piece.Name);
            canvas.Restore();
        }
    }

    /// <summary>Where in the view there is paint that nothing nearer hides. None if it is too little to be seen.</summary>
    private static SKRect? FindLost(ReadOnlySpan<byte> beyond, ReadOnlySpan<byte> nearer, int width)
    {
        var sum = 0;
        var place = SKRect.Empty;
        for (var i = 0; i < beyond.Length; i++)
            if (beyond[i] * (255 - nearer[i]) / 255 is > Faint and var paint)
            {
                sum += paint;
                var pixel = SKRect.Create(i % width / Scale, i / width / Scale, 1 / Scale, 1 / Scale);
                place = place.IsEmpty ? pixel : SKRect.Union(place, pixel);
            }

        return sum < Least ? null : place;
    }
}
