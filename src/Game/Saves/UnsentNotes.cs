namespace Lumenwise.Game.Saves;

/// <summary>
/// Names of things that the cloud has not been told yet, for each child by itself. They lie on the device: what was played without a network is sent after the next start.
/// </summary>
internal sealed record UnsentNotes(string Name)
{
    // Those that are being sent as they were when that began. What changes meanwhile leaves this list.
    private static readonly PerRun<HashSet<(string Key, string Note)>> onTheirWay = new(() => []);

    public List<string> All => In(Active);

    private static int Active => Run.Current.Newest<SaveSystem>()?.Profile ?? 0;

    public List<string> In(int profile) => [.. Run.Current.Preferences.GetText(KeyOf(profile)).Split(' ', StringSplitOptions.RemoveEmptyEntries)];

    public void Set(string note, bool isUnsent) => Set(Active, note, isUnsent);

    public void Set(int profile, string note, bool isUnsent)
    {
        onTheirWay.Value.Remove((KeyOf(profile), note));
        var notes = In(profile);
        if (notes.Contains(note) == isUnsent)
            return;

        if (isUnsent)
            notes.Add(note);
        else
            notes.Remove(note);
        Run.Current.Preferences.Set(KeyOf(profile), string.Join(' ', notes));
    }

    /// <summary>Gives all that is to be sent now. The notes stay until it has arrived.</summary>
    public List<string> Take(int profile)
    {
        var notes = In(profile);
        notes.ForEach(note => onTheirWay.Value.Add((KeyOf(profile), note)));
        return notes;
    }

    /// <summary>It has arrived. What has changed again meanwhile stays noted.</summary>
    public void TickOff(int profile, List<string> sent)
    {
        foreach (var note in sent.Where(note => onTheirWay.Value.Contains((KeyOf(profile), note))))
            Set(profile, note, isUnsent: false);
    }

    private string KeyOf(int profile) => $"{Name}_{profile}";
}
