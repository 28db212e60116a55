namespace Lumenwise.Game.Saves;

/// <summary>Keeps the cloud's copy of the progress like the device's.</summary>
public sealed class FirestoreManager : Component
{
    /// <summary>Where the changed kinds are stored: what was played without a network is sent after the next start.</summary>
    private const string ChangesKey = "ChangedProgress";

    private List<bool> firestoreDataStateChangeList = [];

    /// <summary>Which kinds have changed since they were last sent, by number.</summary>
    public static IReadOnlyList<bool> FirestoreDataStateChangeList => FirestoreManager.Instance.firestoreDataStateChangeList;

    /// <summary>Notes that a kind has changed, or that it was sent.</summary>
    public static void SetFirestoreDataState(FirestoreData fireStoreData, bool state)
    {
        var run = Run.Current;
        run.Log.Write($"Firestore event data assigned - {fireStoreData}");
        if (run.Newest<FirestoreManager>() is not { firestoreDataStateChangeList: { Count: > 0 } list } || list[(int)fireStoreData] == state)
            return;

        list[(int)fireStoreData] = state;
        run.Preferences.Set(ChangesKey, string.Join(' ', Enum.GetValues<FirestoreData>().Where(kind => list[(int)kind])));
    }

    protected override void OnCreated()
    {
        var changed = Run.Preferences.GetText(ChangesKey).Split(' ');
        firestoreDataStateChangeList = [.. Enum.GetNames<FirestoreData>().Select(changed.Contains)];
    }
}
