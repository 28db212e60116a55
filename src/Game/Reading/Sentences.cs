using System.Text.RegularExpressions;

namespace Lumenwise.Game.Reading;

/// <summary>How texts stand on pages for those who begin to read.</summary>
internal static partial class Sentences
{
    /// <summary>Each sentence begins a line.</summary>
    public static string OnLines(this string text) => End().Replace(text, "<br>");

    [GeneratedRegex(@"(?<=[.!?]”?) (?=[A-Z“])")]
    private static partial Regex End();
}
