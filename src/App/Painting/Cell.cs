using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Lumenwise.App.Painting;

/// <summary>A rectangle of a print. On its texture it has a texel more on each side, so that nothing else bleeds in.</summary>
/// <param name="part">Its texels, as the print counts them.</param>
/// <param name="inset">Where in them it begins; letters begin between two texels.</param>
/// <param name="size">What of them it shows.</param>
/// <param name="from">Where it begins on the look, from 0 to 1.</param>
/// <param name="to">Where it ends there.</param>
internal sealed class Cell(Print print, Rectangle part, Vector2 inset, Vector2 size, Vector2 from, Vector2 to)
{
    // Fainter edges need no smoothing.
    private const byte HardEdge = 64;

    // What lets so much through is no part of a shape, but a shadow on the ground or light around a lamp.
    private const uint SoftEnd = 170;

    /// <summary>All of a texture.</summary>
    public Cell(Print print, Texture2D texture) : this(print, texture.Bounds, Vector2.Zero, texture.Bounds.Size.ToVector2(), Vector2.Zero, Vector2.One) =>
        (Texture, Extent, IsFinished) = (texture, Vector2.One, true);

    public Print Print => print;
    public Vector2 From => from;
    public Vector2 To => to;

    /// <summary>Its packed texels, on a worker; none until they are ordered, and when they are on their texture.</summary>
    public Task<uint[]?>? Drawing { get; set; }

    /// <summary>Drawn and on its texture, or found to be clear.</summary>
    public bool IsFinished { get; private set; }

    /// <summary>None until it is finished, and for good if there is nothing to see on it.</summary>
    public Texture2D? Texture { get; private set; }

    /// <summary>Its room there.</summary>
    public Rectangle Place { get; private set; }

    /// <summary>Where on the texture the whole look would begin, and how large it would be there, from 0 to 1.</summary>
    public Vector2 Origin { get; private set; }

    public Vector2 Extent { get; private set; }

    /// <summary>The picture reaches its edge: when it is turned, that edge has to be smoothed.</summary>
    public bool HasHardEdges { get; private set; }

    /// <summary>What it takes on a texture.</summary>
    public Point Room => part.Size + new Point(2);

    /// <summary>Its texels, premultiplied and packed; none if all of them are clear. Any thread can do it.</summary>
    public unsafe uint[]? Draw(Press press)
    {
        // Not from the garbage collector: it would keep the room of the largest cells.
        var length = Room.X * Room.Y + 1;
        var room = (uint*)NativeMemory.AllocZeroed((nuint)length, sizeof(uint));
        try
        {
            using (var surface = SKSurface.Create(new SKImageInfo(Room.X, Room.Y, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)(room + 1), Room.X * sizeof(uint)))
            {
                surface.Canvas.Translate(1 - part.X, 1 - part.Y);
                press.Draw(surface.Canvas, print);
            }

            var texels = new Span<uint>(room + 1, length - 1);
            if (!texels.ContainsAnyExcept(0u))
                return null;
            if (print.IsSilhouette)
                Whiten(texels);
            if (print.Look is Art)
                CloseEdges(texels);
            return RunLengths.Pack(new Span<uint>(room, length));
        }
        finally
        {
            NativeMemory.Free(room);
        }
    }

    /// <summary>Whether a view of this size shows any of it, in one of these quads.</summary>
    public bool IsSeen(ReadOnlySpan<Corner> quads, Vector2 view)
    {
        for (var i = 0; i < quads.Length; i += 4)
        {
            var quad = Quad.Of(quads[i..]);
            if (!quad.IsSingle || quad.Cut(from, to)?.Meets(view) == true)
                return true;
        }

        return false;
    }

    public void Put(Texture2D texture, Point corner, uint[] texels)
    {
        Place = new Rectangle(corner, Room);
        texture.SetData(0, Place, texels, 0, Room.X * Room.Y);
        (Texture, Extent) = (texture, size / Page.Size / (to - from));
        Origin = (corner.ToVector2() + Vector2.One + inset) / Page.Size - from * Extent;
    }

    /// <summary>It is on its texture, or there is nothing to see on it.</summary>
    public void Finish()
    {
        (IsFinished, Drawing) = (true, null);
        print.CountFinished();
    }

    private static void Whiten(Span<uint> texels)
    {
        foreach (ref var texel in texels)
        {
            var opacity = texel >> 24;
            texel = opacity <= SoftEnd ? 0 : (opacity - SoftEnd) * 255 / (255 - SoftEnd) * 0x01010101;
        }
    }

    // At the frame of the picture its last texels come once more, or it would fade there.
    private void CloseEdges(Span<uint> texels)
    {
        var (width, height) = (Room.X, Room.Y);
        for (var y = 0; y < height; y++)
        {
            if (from.X == 0)
                texels[y * width] = texels[y * width + 1];
            if (to.X == 1)
                texels[y * width + width - 1] = texels[y * width + width - 2];
            HasHardEdges |= texels[y * width] >> 24 > HardEdge || texels[y * width + width - 1] >> 24 > HardEdge;
        }

        if (from.Y == 0)
            texels.Slice(width, width).CopyTo(texels);
        if (to.Y == 1)
            texels.Slice((height - 2) * width, width).CopyTo(texels[((height - 1) * width)..]);
        for (var x = 0; x < width; x++)
            HasHardEdges |= texels[x] >> 24 > HardEdge || texels[(height - 1) * width + x] >> 24 > HardEdge;
    }
}
