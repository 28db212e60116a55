namespace Lumenwise.Game.Saves;

/// <summary>Keeps the cloud's copy of the progress like the device's.</summary>
public sealed class FirestoreManager : Component
{
    private List<bool> firestoreDataStateChangeList = [];

    /// <summary>Which kinds have changed since they were last sent, by number.</summary>
    public static List<bool> FirestoreDataStateChangeList
    {
        get => FirestoreManager.Instance.firestoreDataStateChangeList;
        set => FirestoreManager.Instance.firestoreDataStateChangeList = value;
    }

    /// <summary>Notes that a kind has changed, or that it was sent.</summary>
    public static void SetFirestoreDataState(FirestoreData fireStoreData, bool state)
    {
        Run.Current.Log.Write($"Firestore event data assigned - {fireStoreData}");
        if (Run.Current.Newest<FirestoreManager>() is { firestoreDataStateChangeList.Count: > 0 } manager)
            manager.firestoreDataStateChangeList[(int)fireStoreData] = state;
    }

    protected override void OnCreated() => firestoreDataStateChangeList = [.. Enum.GetValues<FirestoreData>().Select(_ => false)];
}
