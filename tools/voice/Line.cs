using System.Text.Json;
using Lumenwise.Engine.Sound;
using Lumenwise.Speaking;

namespace Lumenwise.Voice;

/// <summary>Something that somebody says, and the name of its sound.</summary>
internal sealed record Line(string Clip, string Speaker, string Text)
{
    /// <summary>All that is spoken in a table.</summary>
    public static IEnumerable<Line> In(string path, Cast cast)
    {
        using var table = JsonDocument.Parse(File.ReadAllBytes(path), Cast.Relaxed);
        return [.. In(table.RootElement, cast)];
    }

    private static IEnumerable<Line> In(JsonElement part, Cast cast, string owner = "") => part.ValueKind switch
    {
        JsonValueKind.Array => part.EnumerateArray().SelectMany(item => In(item, cast, owner)),
        JsonValueKind.Object => GivenIn(part, cast).Concat(part.EnumerateObject().SelectMany(key => cast.Spoken.TryGetValue(key.Name, out var usual) || cast.Spoken.TryGetValue($"{owner}/{key.Name}", out usual)
            ? SpokenIn(part, key.Value, usual, cast).Where(line => owner != "Label" || HasWords(line))
            : In(key.Value, cast, key.Name))),
        _ => [],
    };

    // { "run": "say", "with": [ "Tom", "Hello!" ] }, or "list" where another list plays it
    private static IEnumerable<Line> GivenIn(JsonElement use, Cast cast)
    {
        if ((TextAt(use, "run") ?? TextAt(use, "list")) is not { } list || !cast.Lists.TryGetValue(list, out var places) || !use.TryGetProperty("with", out var given))
            return [];

        var (text, speaker) = (given[places[0]].GetString()!, cast.NameOf(places is [_, var who] ? given[who].GetString()! : SpokenLine.Teller));
        return [new(SpokenLine.NameOf(speaker, text), speaker, text)];
    }

    // One text may have a sound with a name of its own beside it; all others are found by their words.
    private static IEnumerable<Line> SpokenIn(JsonElement owner, JsonElement value, string usual, Cast cast)
    {
        if (value.ValueKind == JsonValueKind.Array && value.EnumerateArray().Any(item => item.ValueKind != JsonValueKind.String))
            return In(value, cast);

        var speaker = cast.NameOf(TextAt(owner, "character") ?? TextAt(owner, "characterName") ?? TextAt(owner, "who") ?? usual);
        if (value.ValueKind == JsonValueKind.String)
            return [Of(value)];

        return value.ValueKind == JsonValueKind.Array ? value.EnumerateArray().Select(Of) : [];

        Line Of(JsonElement text) => new(
            (value.ValueKind == JsonValueKind.String ? TextAt(owner, "voiceOver") ?? TextAt(owner, "clip") : null) ?? SpokenLine.NameOf(speaker, text.GetString()!),
            speaker,
            text.GetString()!);
    }

    // Some labels only show a figure or a sign, like "0%".
    private static bool HasWords(Line line) => HeardText.Of(line.Text).Any(char.IsLetter);

    private static string? TextAt(JsonElement owner, string key) =>
        owner.TryGetProperty(key, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString() : null;
}
