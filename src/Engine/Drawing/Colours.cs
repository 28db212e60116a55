using System.Globalization;

namespace Lumenwise.Engine.Drawing;

public static class Colours
{
    /// <summary>All text on paper or honey is written in it.</summary>
    public static Color Ink => Of(0x2a2244ff);

    /// <summary>From red, green, blue and opacity, a byte each: 0xea5b43ff. Not premultiplied, as all colours that authors and code set.</summary>
    public static Color Of(uint rgba) => new((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);

    /// <summary>From "#ea5b43", or "#ea5b4380" for one that something shows through. None if it is no colour.</summary>
    public static Color? Parse(string text) =>
        text is ['#', .. { Length: 6 or 8 } digits] && uint.TryParse(digits, NumberStyles.HexNumber, null, out var number)
            ? Of(digits.Length == 6 ? number << 8 | 0xff : number)
            : null;

    /// <summary>The same colour, more or less solid.</summary>
    public static Color Fade(this Color colour, float opacity) => new(colour.R, colour.G, colour.B, (byte)(Math.Clamp(opacity, 0, 1) * 255));
}
