namespace Lumenwise.Game.Saves;

/// <summary>
/// Names of things that the cloud has not been told yet, for each child by itself. They lie on the device: what was played without a network is sent after the next start.
/// </summary>
internal sealed record UnsentNotes(string Name)
{
    private string Key => $"{Name}_{Run.Current.Newest<SaveSystem>()?.Profile ?? 0}";

    public List<string> All => [.. Run.Current.Preferences.GetText(Key).Split(' ', StringSplitOptions.RemoveEmptyEntries)];

    public void Set(string note, bool isUnsent)
    {
        var notes = All;
        if (notes.Contains(note) == isUnsent)
            return;

        if (isUnsent)
            notes.Add(note);
        else
            notes.Remove(note);
        Run.Current.Preferences.Set(Key, string.Join(' ', notes));
    }
}
