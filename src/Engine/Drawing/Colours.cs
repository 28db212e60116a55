namespace Lumenwise.Engine.Drawing;

public static class Colours
{
    /// <summary>All text on paper or honey is written in it.</summary>
    public static Color Ink => Of(0x2a2244ff);

    /// <summary>From red, green, blue and opacity, a byte each: 0xea5b43ff. Not premultiplied, as all colours that authors and code set.</summary>
    public static Color Of(uint rgba) => new((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);

    /// <summary>The same colour, more or less solid.</summary>
    public static Color Fade(this Color colour, float opacity) => new(colour.R, colour.G, colour.B, (byte)(Math.Clamp(opacity, 0, 1) * 255));
}
