namespace Corvane.Kindling.Framework;

/// <summary>Makes its object one of the players. Several can have one id.</summary>
public sealed class PlayersGroup : Component
{
    private static readonly PerVisit<List<GameObject>> active = new(() => []);
    private static readonly PerVisit<List<PlayersGroup>> all = new(() => []);
    private static readonly PerVisit<GameObject?> selected = new();

    /// <summary>Selects itself if nobody is.</summary>
    public bool autoSelect = true;

    public string id = "Player 1";

    /// <summary>In the order in which they came.</summary>
    public static List<PlayersGroup> list => all.Value;

    public static ref GameObject? selectedPlayer => ref selected.Value;

    public static int CountActive()
    {
        var count = 0;
        foreach (var member in list)
            if (member.Object.IsActive)
                count++;
        return count;
    }

    public static PlayersGroup? Get(string id) => list.Find(member => member.id == id);

    /// <summary>Somebody to bring back; none if all are there.</summary>
    public static PlayersGroup? OneUp() => list.Find(static member => !member.Object.IsActive);

    /// <summary>All share one list: it holds until the next call.</summary>
    public static List<GameObject> GetActive(bool includeSelected)
    {
        var found = active.Value;
        found.Clear();
        foreach (var member in list)
            if (member.Object.IsActive && (includeSelected || member.Object != selectedPlayer))
                found.Add(member.Object);
        return found;
    }

    public static GameObject? GetRandom(bool includeSelected) =>
        GetActive(includeSelected) is { Count: > 0 } found ? Run.Current.Random.Pick(found) : null;

    public static GameObject? GetAny() => selectedPlayer is { IsActive: true } player ? player : GetRandom(includeSelected: true);

    protected override void OnCreated() => list.Add(this);

    protected override void OnFrame()
    {
        if (autoSelect && !selectedPlayer.Exists())
            selectedPlayer = Object;
    }

    protected override void OnDestroyed() => list.Remove(this);
}
