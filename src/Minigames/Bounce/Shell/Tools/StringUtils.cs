/*
 * Small text helpers without state: splitting and cleaning strings, and shortening large chip
 * counts.
 */
using System.Globalization;

namespace Lumenwise.Minigames.Bounce.Shell.Tools;

public static class StringUtils
{
    private const string Joined = ",.:!";

    public static bool CheckNullOrEmpty(string? str) => string.IsNullOrEmpty(str);

    /// <summary>Letter by letter. What ends a word or a sentence stays with the letter before it.</summary>
    public static List<string> SplitString(string text)
    {
        // "Hi, you" gives "H", "i,", " ", "y", "o", "u". A mark before the first letter has
        // nothing to join and is dropped.
        List<string> letters = [];
        foreach (var letter in text)
            if (!Joined.Contains(letter))
                letters.Add($"{letter}");
            else if (letters.Count > 0)
                letters[^1] += letter;
        return letters;
    }

    public static string RemoveEnter(string text) => text.Replace("\n", "");

    public static string? Reverse(string? text) => text is null ? null : new string([.. text.AsEnumerable().Reverse()]);
}

public static class Wobbler2XUtils
{
    private const int Million = 1_000_000;

    /// <summary>"1.23M" from a million on.</summary>
    public static string FormatChip(long chip) =>
        chip < Million ? $"{chip}" : string.Create(CultureInfo.InvariantCulture, $"{chip / (Million / 100) / 100m:0.##}M");
}
