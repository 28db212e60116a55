using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lumenwise.Speaking;

/// <summary>Sentences that miss a word, or come in pieces. The ear beside them reads them with the gap, and with the right word in it.</summary>
internal static partial class Gaps
{
    /// <summary>The word for the gaps in this part of a table, if it names one.</summary>
    public static string? AnswerIn(JsonElement part)
    {
        if (part.TryGetProperty("correctAnswer", out var answer) && answer.ValueKind == JsonValueKind.Object)
            return answer.GetProperty("displayAnswer").GetString();
        if ((Line.TextAt(part, "answerText") ?? Line.TextAt(part, "correctAnswer")) is not { } key)
            return null;

        return part.TryGetProperty("answers", out var answers) && answers.EnumerateArray().FirstOrDefault(option => Line.TextAt(option, "correctAnswer") == key) is { ValueKind: JsonValueKind.Object } right
            ? Line.TextAt(right, "displayAnswer")
            : key;
    }

    /// <summary>A sentence that is written in two halves.</summary>
    public static IEnumerable<string> SentencesOf(JsonElement part, string answer) =>
        Line.TextAt(part, "questionPart1") is { } before && Line.TextAt(part, "questionPart2") is { } after
            ? [before + after, $"{before.Replace('_', ' ')}{answer.Trim()}{after.Replace('_', ' ')}"]
            : [];

    /// <summary>A text with links in place of words: each names its own.</summary>
    public static IEnumerable<string> Filled(string text) => Link().IsMatch(text) ? [text, $"{Link().Replace(text, "$1<u>$2</u>")} "] : [text];

    /// <summary>A lesson's sentence flies in pieces, and each says what it is.</summary>
    public static string[] PiecesOf(string sentence)
    {
        var words = ColourTag().Replace(sentence, "").TrimEnd(' ');
        return words.Split(words.Contains("<br>") ? "<br>" : " ");
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColourTag();

    [GeneratedRegex("""(<link="([^"]+)">)__""")]
    private static partial Regex Link();
}
