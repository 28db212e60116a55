/*
 * Rewrites a text from the screen into the sentence that is spoken for it: tags go, and gaps, lone
 * marks, shares and saved games become words or rests. It is one chain of replacements in which
 * each step reads what the last one left, so their order matters. SpokenText splits the result at
 * "…", and Recordings compares it exactly with a recording's title, so a change here can make
 * recordings count as missing.
 */
using System.Collections.Frozen;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Lumenwise.Speaking;

/// <summary>What is said of a text as a child sees it.</summary>
public static partial class HeardText
{
    /// <summary>
    /// Needs a key for each sign that MarkAlone can match, since a missing one makes the lookup
    /// throw.
    /// </summary>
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
        // Goes before Share, which would turn the date's "12/20" into "12 of 20".
        text = SavedGame().Replace(text, Spoken);
        text = Blanks().Replace(text, " ").Trim();
        text = Share().Replace(Thousands().Replace(text, ""), " of ");
        // Goes before Rest, which would make a mere pause of the lines: "____ is red" begins with
        // "Hmm…", while a first "__" is dropped.
        text = FirstGap().Replace(text, gap => gap.Groups[2].Success ? "Hmm…" : "");
        text = Rest().Replace(text, "… ");
        text = MarkAlone().Replace(text, mark => markNames[mark.Value]);
        text = SpelledLetter().Replace(text, letter => letter.Value.ToUpperInvariant());
        // "Mr." loses its point, or Pronunciation would end a sentence there.
        text = BlankBeforeMark().Replace(text, "").Replace("Mr.", "Mr").Trim();
        if (text.Contains(' '))
            text = char.ToUpperInvariant(text[0]) + text[1..];

        return text.Length > 0 && char.IsLetterOrDigit(text[^1]) ? text + "." : text;
    }

    /// <summary>The place, the day, and the hour as it is read from a clock: "Player Home, December 20, 6 35 in the morning".</summary>
    private static string Spoken(Match game)
    {
        var (month, hour, minute) = (int.Parse(game.Groups[2].Value), int.Parse(game.Groups[4].Value), int.Parse(game.Groups[5].Value));
        var past = minute switch { 0 => "", < 10 => $" oh {minute}", _ => $" {minute}" };
        // At noon, hour % 12 is 0, so 12 PM is in the afternoon; evening begins at 6 PM.
        var part = game.Groups[6].Value == "AM" ? "morning" : hour % 12 < 6 ? "afternoon" : "evening";
        return $"{InnerCapital().Replace(game.Groups[1].Value, " ")}, {DateTimeFormatInfo.InvariantInfo.GetMonthName(month)} {int.Parse(game.Groups[3].Value)}, {hour}{past} in the {part}";
    }

    // "PlayerHome (12/20/2026 06:35:21 AM)"
    [GeneratedRegex(@"(\w+) \((0[1-9]|1[0-2])/(\d\d)/\d{4} (\d\d):(\d\d):\d\d ([AP]M)\)")]
    private static partial Regex SavedGame();

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex InnerCapital();

    // "1,250"
    [GeneratedRegex(@"(?<=\d),(?=\d{3}(?!\d))")]
    private static partial Regex Thousands();

    // "3/5"
    [GeneratedRegex(@"(?<=\d) ?/ ?(?=\d)")]
    private static partial Regex Share();

    // "twice (2x)" says it twice.
    [GeneratedRegex(@"<[^>]*>| \(\d+x\)")]
    private static partial Regex Tag();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();

    // Two lines stand for a mark, four for a word.
    [GeneratedRegex("^(“ ?)?__(__)?")]
    private static partial Regex FirstGap();

    /// <summary>
    /// A hyphen needs blanks around it, so "well-known" stays whole. Marks behind the rest go too:
    /// "Go to ____." ends as "Go to…".
    /// </summary>
    [GeneratedRegex(@" ?(\.\.\.|__+| [-–] |—|(?<=\w)–) ?[.,!?;”]* ?")]
    private static partial Regex Rest();

    [GeneratedRegex(@"^[.,!?;–“](?=…|$)|(?<=“)[.,!?;–](?=”)|(?<!\S)[“”](?= [a-z]|$)")]
    private static partial Regex MarkAlone();

    [GeneratedRegex("(?<=[:,] )[a-z](?=[,.])")]
    private static partial Regex SpelledLetter();

    [GeneratedRegex(@" (?=[.,!?;](\W|$))")]
    private static partial Regex BlankBeforeMark();
}
