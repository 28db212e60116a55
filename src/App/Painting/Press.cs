using System.Collections.Concurrent;
using System.Text;
using Lumenwise.App.Svg;
using SkiaSharp;

namespace Lumenwise.App.Painting;

/// <summary>Draws pictures and letters, for several workers at once.</summary>
internal sealed class Press(Func<string, byte[]?> read)
{
    private readonly Lazy<SKTypeface> bold = new(() => ReadTypeface(read, "fonts/Andika-Bold.ttf"));
    private readonly ConcurrentDictionary<ArtFile, Lazy<SvgDrawing>> drawings = [];
    private readonly Lazy<SKTypeface> regular = new(() => ReadTypeface(read, "fonts/Andika-Regular.ttf"));

    /// <summary>The first picture of all takes much longer than any other: this one is drawn while nobody waits for it, and thrown away.</summary>
    public static void Practise()
    {
        var drawing = new SvgDrawing("""
            <svg viewBox="0 0 9 9"><linearGradient id="a"><stop stop-color="#fff"/><stop offset="1" stop-color="#000"/></linearGradient>
            <g id="b"><path d="M0 0c1 2 3 4 5 6l-5 1z" fill="url(#a)" stroke="#123456" opacity="0.5"/></g></svg>
            """u8.ToArray());
        using var bitmap = new SKBitmap(9, 9);
        using var canvas = new SKCanvas(bitmap);
        drawing.Draw(canvas, "b");
    }

    public void Draw(SKCanvas canvas, Print print)
    {
        canvas.Scale(print.Scale.X, print.Scale.Y);
        switch (print.Look)
        {
            case Letter letter:
                using (var font = new SKFont((letter.IsBold ? bold : regular).Value, letter.Size) { Hinting = SKFontHinting.None, Subpixel = true, Edging = SKFontEdging.Antialias })
                using (var white = new SKPaint { Color = SKColors.White, IsAntialias = true })
                    canvas.DrawText(new Rune(letter.CodePoint).ToString(), 0, 0, SKTextAlign.Left, font, white);
                break;
            case Art art:
                canvas.Translate(-art.Corner.X, -art.Corner.Y);
                drawings.GetOrAdd(art.File, static file => new Lazy<SvgDrawing>(() => new SvgDrawing(file.Text))).Value.Draw(canvas, art.Group);
                break;
        }
    }

    /// <summary>Forgets the art files of scenes that are over. What is needed again is read again.</summary>
    public void Forget() => drawings.Clear();

    private static SKTypeface ReadTypeface(Func<string, byte[]?> read, string path)
    {
        using var data = SKData.CreateCopy(read(path) ?? throw new FileNotFoundException($"There is no {path}."));
        return SKTypeface.FromData(data);
    }
}
