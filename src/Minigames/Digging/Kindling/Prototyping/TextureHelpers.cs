namespace Corvane.Kindling.Prototyping;

/// <summary>For pixels that the game makes itself.</summary>
public static class TextureHelpers
{
    /// <summary>All of it, around its middle: to be added to an object of the world.</summary>
    public static PixelSprite TextureToSprite(Pixels texture, float pixelsPerUnit) => new() { Texture = texture, PixelsPerUnit = pixelsPerUnit };

    /// <summary>The second in the middle of the first, as solid as it is.</summary>
    public static Pixels MergeTextures(Pixels background, Pixels layer1)
    {
        Pixels merged = new(background.Width, background.Height);
        background.Colours.CopyTo(merged.Colours, 0);
        var (left, top) = ((background.Width - layer1.Width) / 2, (background.Height - layer1.Height) / 2);
        for (var y = Math.Max(0, -top); y < Math.Min(layer1.Height, background.Height - top); y++)
            for (var x = Math.Max(0, -left); x < Math.Min(layer1.Width, background.Width - left); x++)
            {
                ref var below = ref merged.Colours[(top + y) * merged.Width + left + x];
                below = Merge(below, layer1.Colours[y * layer1.Width + x]);
            }

        merged.Version++;
        return merged;
    }

    // Pixels are premultiplied, but colours are mixed as they look.
    private static Color Merge(Color below, Color above)
    {
        var mixed = Color.Lerp(Plain(below), Plain(above), above.A / 255f);
        return Color.FromNonPremultiplied(mixed.R, mixed.G, mixed.B, mixed.A);
    }

    private static Color Plain(Color colour) =>
        colour.A == 0 ? default : new Color(colour.R * 255 / colour.A, colour.G * 255 / colour.A, colour.B * 255 / colour.A, colour.A);
}

/// <summary>Pixels in the world, around their object.</summary>
public sealed class PixelSprite : Drawn
{
    public Pixels? Texture { get; set; }
    public float PixelsPerUnit { get; set; } = Art.PixelsPerUnit;

    public override Box Bounds => Texture is null ? default : Box.Around(Vector2.Zero, new Vector2(Texture.Width, Texture.Height) / PixelsPerUnit);

    protected override void Paint(Pen pen) => pen.Draw(Texture, Bounds, colour);
}
