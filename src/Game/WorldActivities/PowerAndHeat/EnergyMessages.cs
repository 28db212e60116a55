using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>How the things of the house that run on heat and light tell each other, and who wakes up from the noise.</summary>
internal static class EnergyMessages
{
    /// <summary>An empty text is for nobody.</summary>
    public static void Send(this Component from, string message)
    {
        if (message.Length > 0)
            from.Object.Get<ObjectBroadcaster>()?.RecieveMessageFromActionList(message);
    }

    /// <summary>He wakes up once, whoever does it. False if he is awake already.</summary>
    public static bool TryWake(this Component from, string messageForNPC, string messageForBoom)
    {
        if (GlobalBroadcaster.IsDuvuzActivated)
            return false;

        GlobalBroadcaster.IsDuvuzActivated = true;
        from.Send(messageForNPC);
        from.Send(messageForBoom);
        from.Run.Log.Write("Send Message to turn on Duvuz");
        return true;
    }

    /// <summary>Of the two things that a tap can do, only this one from now on.</summary>
    public static void UseOnly(this Component thing, int button)
    {
        if (thing.Object.Get<Hotspot>() is { use: [var first, var second, ..] })
            (first.enabled, second.enabled) = (button == 0, button == 1);
    }
}
