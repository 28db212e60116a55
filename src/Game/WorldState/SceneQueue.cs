namespace Lumenwise.Game.WorldState;

/// <summary>What waits for a place until the player comes there.</summary>
/// <param name="ReportsDeaf">An object that has no such method is worth a line in the log.</param>
public sealed record SceneQueue(string SceneName, FirestoreData Kind, bool ReportsDeaf = true)
{
    public List<BroadCastDetails> Messages { get; internal set; } = [];

    internal Step? Delivery { get; set; }

    internal void Add(BroadCastDetails details)
    {
        Messages.Add(details);
        FirestoreManager.SetFirestoreDataState(Kind, true);
    }

    internal void Replace(List<BroadCastDetails> messages)
    {
        Messages = messages;
        FirestoreManager.SetFirestoreDataState(Kind, true);
    }
}
