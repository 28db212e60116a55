/*
 * Passes its message to the ObjectBroadcaster first and only then starts the action lists.
 */
namespace Lumenwise.Game.WorldState.Messages;

/// <summary>Sends one authored message, then plays a piece of the story.</summary>
public sealed class GenericBroadcaster : Component
{
    public bool runInteraction;
    [MessageText] public string message = "";
    public required ObjectBroadcaster objectBroadcaster;
    public List<ActionList> interactionArray = [];
    public List<ActionList> actionListArray = [];

    [Callable]
    public void BroadcastMessage()
    {
        objectBroadcaster.RecieveMessageFromActionList(message);
        // Only one of the two sets is played, never both; if that one is empty, the message has
        // still been sent.
        foreach (var list in runInteraction ? interactionArray : actionListArray)
            list.Play();
    }
}
