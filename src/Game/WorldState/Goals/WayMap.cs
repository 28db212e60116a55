/*
 * Searches breadth first through the doors between scenes. Each scene's JSON is read when a search
 * first comes to it, and its doors are kept as long as this object. Guide calls FindWay, lights a
 * door to the first place of the result and takes the number of places as the distance.
 */
using System.Text.Json;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Which doors lead from place to place, as the scenes' files tell: a new place needs nothing but its doors.</summary>
internal sealed class WayMap(Bundle content)
{
    private static readonly JsonDocumentOptions asAuthored = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private readonly Dictionary<string, List<Door>> doors = [];

    /// <summary>The places of the shortest way that is open at this goal, up to where it leads; none if no way leads there.</summary>
    public List<string> FindWay(string from, string to, int goal)
    {
        Dictionary<string, string> before = [];
        Queue<string> open = new([from]);
        while (open.TryDequeue(out var place))
            foreach (var (next, opens, until) in DoorsOf(place))
            {
                // TryAdd stands last because it marks the place as reached: a door closed at this
                // goal must not bar an open one found later. With opens 5 and until 8 a door
                // serves goals 5 to 7.
                if (goal < opens || goal >= until || next == from || !before.TryAdd(next, place))
                    continue;
                if (next != to)
                {
                    open.Enqueue(next);
                    continue;
                }

                List<string> way = [to];
                // Goes back from the end: for A to B to C, before holds B=A and C=B, so [C] grows
                // to [B, C]. The start is left out and is never a key, so the loop ends there.
                while (before[way[0]] != from)
                    way.Insert(0, before[way[0]]);
                return way;
            }

        return [];
    }

    private List<Door> DoorsOf(string place)
    {
        if (doors.TryGetValue(place, out var known))
            return known;

        // Stored before the file is read, so a scene without one is also remembered, with no
        // doors.
        List<Door> found = doors[place] = [];
        if (content.Read($"scenes/{place}.json") is { } text)
            using (var file = JsonDocument.Parse(text, asAuthored))
                Collect(file.RootElement, 0, int.MaxValue, found);
        return found;
    }

    private static void Collect(JsonElement thing, int from, int until, List<Door> found)
    {
        if (thing.TryGetProperty(nameof(Way), out var way) && way.TryGetProperty(nameof(Way.leadsTo), out var place))
            found.Add(new Door(place.GetString()!, Math.Max(from, OpensAt(thing)), until));
        if (!thing.TryGetProperty("children", out var children))
            return;

        if (thing.TryGetProperty(nameof(FromGoal), out var time))
        {
            // Nested spans can only shrink: 8 to 30 inside 5 to 20 leaves 8 to 20 for what lies
            // below.
            from = Math.Max(from, time.GetProperty(nameof(FromGoal.goal)).GetInt32());
            until = time.TryGetProperty(nameof(FromGoal.until), out var end) ? Math.Min(until, end.GetInt32()) : until;
        }

        foreach (var child in children.EnumerateArray())
            Collect(child, from, until, found);
    }

    /// <summary>
    /// The first button with a fromGoal decides; without one the door counts as open from goal 0.
    /// </summary>
    private static int OpensAt(JsonElement door)
    {
        if (door.TryGetProperty(nameof(Hotspot), out var hotspot) && hotspot.TryGetProperty(nameof(Hotspot.use), out var use))
            foreach (var button in use.EnumerateArray())
                if (button.TryGetProperty(nameof(HotspotButton.fromGoal), out var goal))
                    return goal.GetInt32();
        return 0;
    }

    private readonly record struct Door(string Place, int Opens, int Until);
}
