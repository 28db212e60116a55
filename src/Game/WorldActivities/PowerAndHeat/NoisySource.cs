using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>What burns or hums may start with a crash, and wake somebody far away.</summary>
public abstract class NoisySource : Component
{
    /// <summary>Somebody is still to be woken by it.</summary>
    public bool sendMessageToDuvuz;

    [MessageText] public string messageForNPC = "";
    [MessageText] public string messageForBoom = "";
    public ActionList? checkFirewood;

    [Callable]
    public void SendMessageToNPC()
    {
        if (sendMessageToDuvuz && this.TryWake(messageForNPC, messageForBoom))
            sendMessageToDuvuz = false;
    }

    [Callable]
    public void CallForCrash() => this.Send(messageForBoom);

    /// <summary>It is started: whoever is to be woken needs more than one log.</summary>
    protected void CheckFirewood()
    {
        if (!sendMessageToDuvuz)
            return;

        checkFirewood?.Play();
        Run.Log.Write("check for firewood");
    }
}
