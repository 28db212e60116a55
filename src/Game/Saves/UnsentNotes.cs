namespace Lumenwise.Game.Saves;

/// <summary>Names of things that have changed since the cloud got them, for each child by itself. They needn't outlive the run: after a sign-in both sides are compared.</summary>
internal sealed record UnsentNotes(string Name)
{
    public static readonly UnsentNotes Kinds = new("ChangedProgress"); // of progress
    public static readonly UnsentNotes Slots = new("UnsentSlots");
    public static readonly UnsentNotes Scenes = new("ChangedScenes"); // of the autosave

    // When each was noted, counted in notes: what changes while it is being sent stays noted.
    private static readonly PerRun<Dictionary<(string Name, int Profile), Dictionary<string, int>>> notes = new(() => []);
    private static readonly PerRun<int> count = new();

    public static void Note(FirestoreData kind, bool isUnsent = true)
    {
        Run.Current.Log.Write($"Firestore event data assigned - {kind}");
        Kinds.Set($"{kind}", isUnsent);
    }

    /// <summary>The cloud may lack anything of this child.</summary>
    public static void NoteAll(int profile) => Kinds.Set(profile, $"{FirestoreData.ProfileInfo}", isUnsent: true);

    public List<string> All => In(Run.Current.Newest<SaveSystem>()?.Profile ?? 0);

    public List<string> In(int profile) => [.. Of(profile).Keys];

    public void Set(string note, bool isUnsent) => Set(Run.Current.Newest<SaveSystem>()?.Profile ?? 0, note, isUnsent);

    public void Set(int profile, string note, bool isUnsent)
    {
        if (!isUnsent)
        {
            Of(profile).Remove(note);
            return;
        }

        Of(profile)[note] = ++count.Value;
        Run.Current.Preferences.Set($"ChangedProgress_{profile}", $"{FirestoreData.ProfileInfo}"); // for an older version that comes back here: it sends all that this one could not
    }

    /// <summary>All that is to be sent now. The notes stay until it has arrived.</summary>
    public Dictionary<string, int> Take(int profile) => new(Of(profile));

    /// <summary>It has arrived. What has changed again meanwhile stays noted.</summary>
    public void TickOff(int profile, Dictionary<string, int> sent)
    {
        foreach (var (note, when) in sent)
            if (Of(profile).GetValueOrDefault(note) == when)
                Of(profile).Remove(note);
    }

    /// <summary>Other children play here now.</summary>
    public static void Forget() => notes.Value.Clear();

    private Dictionary<string, int> Of(int profile) => notes.Value.TryGetValue((Name, profile), out var known) ? known : notes.Value[(Name, profile)] = [];
}
