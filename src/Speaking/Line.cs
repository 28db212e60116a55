using System.Text.Json;
using System.Xml.Linq;

namespace Lumenwise.Speaking;

/// <summary>Something that somebody says, and the name of its sound.</summary>
internal sealed record Line(string Clip, string Speaker, string Text)
{
    /// <summary>Only grown-ups read those tables: nobody speaks them.</summary>
    public static bool IsOnlyRead(string path) => Path.GetFileName(Path.GetDirectoryName(path)) is "grown-ups" or "makers";

    /// <summary>All that is spoken in a table.</summary>
    public static IEnumerable<Line> In(string path, Cast cast)
    {
        if (Path.GetExtension(path) == ".xml")
            return InWordLevels(path);

        using var table = JsonDocument.Parse(File.ReadAllBytes(path), Cast.Relaxed);
        return [.. In(table.RootElement, cast)];
    }

    // Each word that can be spelled alone, and what kitchens and dishes are called.
    private static IEnumerable<Line> InWordLevels(string path)
    {
        var levels = XDocument.Load(path);
        var names = levels.Descendants().Attributes().Where(about => about.Name.LocalName is "name" or "title").Select(about => about.Value);
        var words = levels.Descendants().Where(list => list.Name.LocalName is "words" or "solved_words" or "additional_words").SelectMany(list => list.Value.Split(',', StringSplitOptions.RemoveEmptyEntries));
        return [.. names.Concat(words).Distinct().Select(text => ByWords(SpokenLine.Teller, text))];
    }

    private static IEnumerable<Line> In(JsonElement part, Cast cast, string owner = "", string answer = "") => part.ValueKind switch
    {
        JsonValueKind.Array => part.EnumerateArray().SelectMany(item => In(item, cast, owner, answer)),
        JsonValueKind.Object => InObject(part, cast, owner, Gaps.AnswerIn(part) ?? answer),
        _ => [],
    };

    // The answer is the word for the gaps in it.
    private static IEnumerable<Line> InObject(JsonElement part, Cast cast, string owner, string answer) =>
    [
        .. GivenIn(part, cast),
        .. ContainerIn(part),
        .. Gaps.SentencesOf(part, answer).Select(text => ByWords(SpokenLine.Teller, text)),
        .. part.EnumerateObject().SelectMany(key => cast.Spoken.TryGetValue($"{owner}/{key.Name}", out var usual) || cast.Spoken.TryGetValue(key.Name, out usual)
            ? SpokenIn(part, key, usual, cast).Select(line => owner == "Label" ? ByWords(line.Speaker, line.Text.Replace("<br>", " ")) : line).Where(line => owner != "Label" || HasWords(line))
            : In(key.Value, cast, key.Name, answer)),
    ];

    // Its name stands above what lies in it.
    private static IEnumerable<Line> ContainerIn(JsonElement part) =>
        part.TryGetProperty("Container", out _) && part.TryGetProperty("Hotspot", out var spot) && TextAt(spot, "label") is { } label ? [ByWords(SpokenLine.Teller, label)] : [];

    // { "run": "say", "with": [ "Tom", "Hello!" ] }, or "list" where another list plays it
    private static IEnumerable<Line> GivenIn(JsonElement use, Cast cast)
    {
        if ((TextAt(use, "run") ?? TextAt(use, "list")) is not { } list || !cast.Lists.TryGetValue(list, out var places) || !use.TryGetProperty("with", out var given))
            return [];

        // What a list is given last may be left out.
        return places.Chunk(2).Where(place => place.Max() < given.GetArrayLength()).Select(place => ByWords(cast.NameOf(place is [_, var who] ? given[who].GetString()! : Cast.Knight), given[place[0]].GetString()!));
    }

    // One text may have a sound with a name of its own beside it; all others are found by their words.
    private static IEnumerable<Line> SpokenIn(JsonElement owner, JsonProperty key, string usual, Cast cast)
    {
        var value = key.Value;
        if (value.ValueKind == JsonValueKind.Array && value.EnumerateArray().Any(item => item.ValueKind != JsonValueKind.String))
            return In(value, cast);

        var speaker = cast.NameOf(TextAt(owner, "character") ?? TextAt(owner, "characterName") ?? TextAt(owner, "who") ?? TextAt(owner, "speaker") ?? usual);
        if (value.ValueKind == JsonValueKind.Array && TextAt(owner, "SentanceReadOutVo") is { } whole)
            return [new(whole, speaker, value[0].GetString()!), .. Gaps.PiecesOf(value[0].GetString()!).Select(piece => ByWords(speaker, piece))];
        if (value.ValueKind == JsonValueKind.Array)
            return value.EnumerateArray().Select(text => ByWords(speaker, text.GetString()!));
        if (value.ValueKind != JsonValueKind.String)
            return [];

        var said = value.GetString()!;
        return (TextAt(owner, "voiceOver") ?? TextAt(owner, "clip") ?? LessonClipBeside(owner, key.Name)) is { } clip
            ? [new(clip, speaker, said)]
            : Gaps.Filled(said).Select(text => ByWords(speaker, text));
    }

    // What else lies beside a text may be a bell.
    private static string? LessonClipBeside(JsonElement owner, string key) =>
        (TextAt(owner, "audio") ?? TextAt(owner, "audioClip") ?? TextAt(owner, "panelAudioClip") ?? TextAt(owner, $"{key}AudioClip")) is { } clip && clip.StartsWith("Voice_", StringComparison.Ordinal) ? clip : null;

    private static Line ByWords(string speaker, string text) => new(SpokenLine.NameOf(speaker, text), speaker, text);

    // Some labels only show a figure or a sign, like "0%".
    private static bool HasWords(Line line) => HeardText.Of(line.Text).Any(char.IsLetter);

    internal static string? TextAt(JsonElement owner, string key) =>
        owner.TryGetProperty(key, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString() : null;
}
