namespace Lumenwise.Game.WorldState.Messages;

/// <summary>Lets messages reach the hotspot on its object, and sends on those that are for others.</summary>
public sealed class ObjectBroadcaster : Component
{
    internal Hotspot? objectHotspot;

    /// <summary>Takes a text such as "QEV_Basement/nBroiler/nTrue/nHeatUp", for whomever it is.</summary>
    [Callable]
    public void RecieveMessageFromActionList([MessageText] string message)
    {
        if (BroadCastDetails.Parse(message) is not var (sceneName, details))
            return;

        if (sceneName == Run.Scenes.Current.Name)
            GlobalBroadcaster.Apply(details);
        else
            GlobalBroadcaster.SegregateMessages(sceneName, details);
    }

    [Callable]
    public void SendMessageToHotspot(bool status) => objectHotspot?.Enabled = status;

    /// <summary>For messages that only switch the hotspot.</summary>
    [Callable]
    public void Empty() { }

    /// <summary>False if nothing on its object answers to the message.</summary>
    internal bool Take(BroadCastDetails details)
    {
        SendMessageToHotspot(details.status);
        return Object.TryCall(details.message);
    }

    protected override void OnEnabled() => objectHotspot = Object.Get<Hotspot>();
}
