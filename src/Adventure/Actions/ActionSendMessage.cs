namespace Lumenwise.Adventure.Actions;

/// <summary>Stored and sent as these numbers.</summary>
public enum MessageKind { TurnOn, TurnOff, Interact, Kill, Custom, Broadcast }

/// <summary>Calls the method of an object that is named like the message: "TurnOn", for instance. Whoever has none stays as he is.</summary>
[Title("Send message", "Object")]
public sealed class ActionSendMessage : AdventureAction
{
    private const string BroadcastReceiver = "RecieveMessageFromActionList";

    [Parameter(nameof(targetParameterID), nameof(targetConstantID))] public GameObject? target;
    public int targetParameterID = -1;
    [KnownNumber("object")] public int targetConstantID;

    [Parameter(nameof(kindParameterID))] public MessageKind kind;
    public int kindParameterID = -1;

    /// <summary>The custom method's name, or what is broadcast.</summary>
    [Parameter(nameof(textParameterID)), SentText] public string text = "";
    public int textParameterID = -1;

    protected override void Act()
    {
        if (!target.Exists())
            return;

        switch (kind)
        {
            case MessageKind.Broadcast: target.TryCall(BroadcastReceiver, text); break;
            case MessageKind.Custom: target.TryCall(text); break;
            default: target.TryCall(kind.ToString()); break;
        }
    }

    /// <summary>What is broadcast must be what the receiver understands.</summary>
    private sealed class SentTextAttribute : CheckAttribute
    {
        protected override string? FindMistake(Authored field) =>
            field.Get(nameof(kind)) is MessageKind.Broadcast && field.Get(nameof(target)) is GameObject receiver
                ? field.FindMistake(receiver, BroadcastReceiver, field.Value!)
                : null;
    }
}
