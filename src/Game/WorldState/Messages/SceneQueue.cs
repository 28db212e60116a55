namespace Lumenwise.Game.WorldState.Messages;

/// <summary>What waits for a place until the player comes there.</summary>
/// <param name="ReportsDeaf">An object that has no such method is worth a line in the log.</param>
public sealed record SceneQueue(string SceneName, FirestoreData Kind, bool ReportsDeaf = true)
{
    private List<BroadCastDetails> messages = [];

    public ref List<BroadCastDetails> Messages => ref messages;

    internal Step? Delivery { get; set; }
}
