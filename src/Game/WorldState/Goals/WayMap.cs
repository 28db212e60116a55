using System.Text.Json;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Which doors lead from place to place, as the scenes' files tell: a new place needs nothing but its doors.</summary>
internal sealed class WayMap(Bundle content)
{
    private static readonly JsonDocumentOptions asAuthored = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private readonly Dictionary<string, List<string>> doors = [];

    /// <summary>The first place on the shortest way; none if no way leads there.</summary>
    public string? FirstOnTheWay(string from, string to)
    {
        Dictionary<string, string> firsts = [];
        Queue<string> open = new([from]);
        while (open.TryDequeue(out var place))
            foreach (var next in DoorsOf(place))
            {
                if (next == from || !firsts.TryAdd(next, place == from ? next : firsts[place]))
                    continue;
                if (next == to)
                    return firsts[next];

                open.Enqueue(next);
            }

        return null;
    }

    private List<string> DoorsOf(string place)
    {
        if (doors.TryGetValue(place, out var known))
            return known;

        List<string> found = doors[place] = [];
        if (content.Read($"scenes/{place}.json") is { } text)
            using (var file = JsonDocument.Parse(text, asAuthored))
                Collect(file.RootElement, found);
        return found;
    }

    private static void Collect(JsonElement branch, List<string> found)
    {
        if (branch.ValueKind == JsonValueKind.Array)
            foreach (var item in branch.EnumerateArray())
                Collect(item, found);
        else if (branch.ValueKind == JsonValueKind.Object)
            foreach (var key in branch.EnumerateObject())
                if (key.NameEquals(nameof(Way)) && key.Value.TryGetProperty(nameof(Way.leadsTo), out var place))
                    found.Add(place.GetString()!);
                else
                    Collect(key.Value, found);
    }
}
