using System.Globalization;

namespace Corvane.Kindling.ParticleSystem;

/// <summary>Reads texts like "3" and "0.5,2": one number, or two between which each draw lies.</summary>
internal static class NumberRange
{
    /// <summary>Both ends can come.</summary>
    public static float Draw(string text, float otherwise, Random chance)
    {
        if (string.IsNullOrWhiteSpace(text))
            return otherwise;

        var low = Split(text, out var high);
        var first = float.Parse(low, NumberStyles.Float, CultureInfo.InvariantCulture);
        return high.IsEmpty ? first : float.Lerp(first, float.Parse(high, NumberStyles.Float, CultureInfo.InvariantCulture), chance.NextSingle());
    }

    /// <summary>The upper end doesn't come.</summary>
    public static int Draw(string text, int otherwise, Random chance)
    {
        if (string.IsNullOrWhiteSpace(text))
            return otherwise;

        var low = Split(text, out var high);
        var first = int.Parse(low, NumberStyles.Integer, CultureInfo.InvariantCulture);
        if (high.IsEmpty)
            return first;

        var last = int.Parse(high, NumberStyles.Integer, CultureInfo.InvariantCulture);
        return first == last ? first : chance.Next(Math.Min(first, last), Math.Max(first, last));
    }

    public static bool IsNumber(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    public static bool IsWhole(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);

    /// <summary>The second number is empty if there is only one. Whatever follows it doesn't count.</summary>
    private static ReadOnlySpan<char> Split(ReadOnlySpan<char> text, out ReadOnlySpan<char> second)
    {
        var comma = text.IndexOf(',');
        second = comma < 0 ? default : text[(comma + 1)..];
        if (second.IndexOf(',') is >= 0 and var end)
            second = second[..end];
        return comma < 0 ? text : text[..comma];
    }
}
