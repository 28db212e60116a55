namespace Lumenwise.Game.Saves;

/// <summary>Keeps the cloud's copy of the progress like the device's.</summary>
public sealed class FirestoreManager : Component
{
    private static readonly UnsentNotes changed = new("ChangedProgress");

    /// <summary>Options of profiles that the cloud keeps too, by their key.</summary>
    public static Dictionary<string, string> ACPlayerPrefSaveData => FirestoreManager.Instance.acPlayerPrefSaveData;

    /// <summary>Which kinds the active child has changed since they were last sent, by number.</summary>
    public static IReadOnlyList<bool> FirestoreDataStateChangeList
    {
        get
        {
            var names = changed.All;
            return [.. Enum.GetNames<FirestoreData>().Select(names.Contains)];
        }
    }

    private readonly Dictionary<string, string> acPlayerPrefSaveData = [];

    /// <summary>Notes that a kind has changed, or that it was sent.</summary>
    public static void SetFirestoreDataState(FirestoreData fireStoreData, bool state)
    {
        Run.Current.Log.Write($"Firestore event data assigned - {fireStoreData}");
        if (Run.Current.Newest<FirestoreManager>() is not null)
            changed.Set($"{fireStoreData}", state);
    }

    protected override void OnEnabled()
    {
        if (Run.Newest<Profiles>() is { } profiles)
            profiles.OptionsStored += KeepOptions;
    }

    protected override void OnDisabled()
    {
        if (Run.Newest<Profiles>() is { } profiles)
            profiles.OptionsStored -= KeepOptions;
    }

    private void KeepOptions(string key, string text) => acPlayerPrefSaveData[key] = text;
}
