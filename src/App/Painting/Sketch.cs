using System.Runtime.InteropServices;
using Lumenwise.App.Svg;
using SkiaSharp;

namespace Lumenwise.App.Painting;

/// <summary>A rectangle of an art file's picture on its way to a texture. It has a texel more on each side, so that nothing else bleeds in.</summary>
/// <param name="Size">Of the whole picture, in texels.</param>
/// <param name="Part">What this is of it.</param>
internal sealed record Sketch(Art Art, Point Size, Rectangle Part)
{
    public int Width => Part.Width + 2;
    public int Height => Part.Height + 2;

    /// <summary>Four bytes a texel, premultiplied. Empty until it is drawn.</summary>
    public byte[] Texels { get; private set; } = [];

    public unsafe void Draw(SvgDrawing drawing)
    {
        Texels = new byte[Width * Height * 4];
        fixed (byte* start = Texels)
        {
            using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)start, Width * 4);
            var canvas = surface.Canvas;
            canvas.Translate(1 - Part.X, 1 - Part.Y);
            canvas.Scale(Size.X / Art.Size.X, Size.Y / Art.Size.Y);
            canvas.Translate(-Art.Corner.X, -Art.Corner.Y);
            drawing.Draw(canvas, Art.Group);
        }

        RepeatEdges();
    }

    // Beyond its frame a picture goes on with its last texels, or it would fade there.
    private void RepeatEdges()
    {
        var texels = MemoryMarshal.Cast<byte, int>(Texels.AsSpan());
        for (var y = 0; y < Height; y++)
        {
            if (Part.Left == 0)
                texels[y * Width] = texels[y * Width + 1];
            if (Part.Right == Size.X)
                texels[y * Width + Width - 1] = texels[y * Width + Width - 2];
        }

        if (Part.Top == 0)
            texels.Slice(Width, Width).CopyTo(texels);
        if (Part.Bottom == Size.Y)
            texels.Slice((Height - 2) * Width, Width).CopyTo(texels[((Height - 1) * Width)..]);
    }
}
