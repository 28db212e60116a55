using System.Collections.Concurrent;
using System.Text;
using Lumenwise.App.Svg;
using SkiaSharp;

namespace Lumenwise.App.Painting;

/// <summary>Draws pictures and letters, for several workers at once.</summary>
internal sealed class Press(Func<string, byte[]?> read)
{
    private readonly Lazy<SKTypeface> bold = new(() => ReadTypeface(read, "fonts/Andika-Bold.ttf"));
    private readonly ConcurrentDictionary<(ArtFile File, Costume? Costume), OpenFile> files = [];
    private readonly Lazy<SKTypeface> regular = new(() => ReadTypeface(read, "fonts/Andika-Regular.ttf"));

    /// <summary>The first picture of all takes much longer than any other: this one is drawn while nobody waits for it, and thrown away.</summary>
    public static void Practise()
    {
        using var drawing = new SvgDrawing("""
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
                Draw(canvas, art);
                break;
        }
    }

    /// <summary>Forgets the art files of scenes that are over. What is needed again is read again.</summary>
    public void Forget()
    {
        foreach (var (key, open) in files)
            if (files.TryRemove(key, out _))
                open.Leave();
    }

    private void Draw(SKCanvas canvas, Art art)
    {
        OpenFile open;
        do
            open = files.GetOrAdd((art.File, art.Costume), static key => new OpenFile(key.File, key.Costume));
        while (!open.TryEnter()); // forgotten in this moment: then there will be another one
        try
        {
            open.Drawing.Draw(canvas, art.Group);
        }
        finally
        {
            open.Leave();
        }
    }

    private static SKTypeface ReadTypeface(Func<string, byte[]?> read, string path)
    {
        using var data = SKData.CreateCopy(read(path) ?? throw new FileNotFoundException($"There is no {path}."));
        return SKTypeface.FromData(data);
    }

    /// <summary>An art file's shapes. They are given up when it is forgotten and the last worker has left them.</summary>
    private sealed class OpenFile(ArtFile file, Costume? costume)
    {
        private readonly Lazy<SvgDrawing> drawing = new(() => new SvgDrawing(file.Text, costume));
        private int users = 1; // the press itself

        public SvgDrawing Drawing => drawing.Value;

        /// <summary>False if it is given up.</summary>
        public bool TryEnter()
        {
            lock (drawing)
            {
                if (users == 0)
                    return false;

                users++;
                return true;
            }
        }

        public void Leave()
        {
            lock (drawing)
                if (--users == 0 && drawing.IsValueCreated)
                    drawing.Value.Dispose();
        }
    }
}
