namespace Corvane.Kindling.Framework;

public static class StringHelpers
{
    /// <summary>With so many digits at least.</summary>
    public static string Format(string text, int chars) => text.PadLeft(Math.Max(0, chars), '0');
}
