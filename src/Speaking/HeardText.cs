using System.Collections.Frozen;
using System.Text.RegularExpressions;

namespace Lumenwise.Speaking;

/// <summary>What is said of a text as a child sees it.</summary>
public static partial class HeardText
{
    private static readonly FrozenDictionary<string, string> markNames = new Dictionary<string, string>
    {
        ["."] = "Period",
        [","] = "Comma",
        ["!"] = "Exclamation mark",
        ["?"] = "Question mark",
        [";"] = "Semicolon",
        ["–"] = "Dash",
        ["“"] = "Quotation mark",
        ["”"] = "quotation mark",
    }.ToFrozenDictionary();

    /// <summary>"&lt;b&gt;It&lt;/b&gt; is ____ the box" is "It is… the box."</summary>
    public static string Of(string text)
    {
        text = Tag().Replace(text.Replace("</size><br>", "… ").Replace("<br>", " "), "");
        text = Blanks().Replace(text, " ").Trim();
        text = FirstGap().Replace(text, gap => gap.Groups[2].Success ? "Hmm…" : "");
        text = Rest().Replace(text, "… ");
        text = MarkAlone().Replace(text, mark => markNames[mark.Value]);
        text = SpelledLetter().Replace(text, letter => letter.Value.ToUpperInvariant());
        text = BlankBeforeMark().Replace(text, "").Replace("Mr.", "Mr").Trim();
        if (text.Contains(' '))
            text = char.ToUpperInvariant(text[0]) + text[1..];

        return text.Length > 0 && char.IsLetterOrDigit(text[^1]) ? text + "." : text;
    }

    // "twice (2x)" says it twice.
    [GeneratedRegex(@"<[^>]*>| \(\d+x\)")]
    private static partial Regex Tag();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();

    // Two lines stand for a mark, four for a word.
    [GeneratedRegex("^(“ ?)?__(__)?")]
    private static partial Regex FirstGap();

    [GeneratedRegex(@" ?(\.\.\.|__+| [-–] |—|(?<=\w)–) ?[.,!?;”]* ?")]
    private static partial Regex Rest();

    [GeneratedRegex(@"^[.,!?;–“](?=…|$)|(?<=“)[.,!?;–](?=”)|(?<!\S)[“”](?= [a-z]|$)")]
    private static partial Regex MarkAlone();

    [GeneratedRegex("(?<=[:,] )[a-z](?=[,.])")]
    private static partial Regex SpelledLetter();

    [GeneratedRegex(@" (?=[.,!?;](\W|$))")]
    private static partial Regex BlankBeforeMark();
}
