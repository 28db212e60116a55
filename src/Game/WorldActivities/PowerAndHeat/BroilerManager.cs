using Lumenwise.Game.WorldState.Goals;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>The oven as it stands there: burning, cold or locked.</summary>
public sealed class BroilerManager : Component
{
    // Game seconds: until it shows how it is when a scene has come, and until it can be seen that it went out.
    private const double SettlingTime = 0.75;
    private const double SwitchTime = 0.1;

    public string broilerOnAnim = "";
    public string broilerOffAnim = "";

    /// <summary>Somebody is still to be woken by it.</summary>
    public bool sendMessageToDuvuz;

    [MessageText] public string messageForNPC = "";
    [MessageText] public string messageForBoom = "";
    public ActionList? checkFirewood;
    public ActionList? activateBroiler;
    public ActionList? broilerOn;
    public ActionList? isBroilerLocked;
    public bool isLocked;

    [Callable]
    public void ResetObjectToOriginalState()
    {
        Object.PlayState(broilerOnAnim);
        if (!sendMessageToDuvuz)
            return;

        checkFirewood?.Play();
        Run.Log.Write("check for firewood");
    }

    [Callable]
    public void UnlockBroiler() => isLocked = false;

    [Callable]
    public void CallOffEnergySource() => Start(Show(SwitchTime, () => broilerOffAnim));

    [Callable]
    public void SendMessageToNPC()
    {
        if (sendMessageToDuvuz && this.TryWake(messageForNPC, messageForBoom))
            sendMessageToDuvuz = false;
    }

    [Callable]
    public void CallForCrash() => this.Send(messageForBoom);

    [Callable]
    public void IsBroilerOn() => (AnnouncementManager.HeatMeterOn ? broilerOn : isLocked ? isBroilerLocked : activateBroiler)?.Play();

    protected override void OnEnabled() => Start(Show(SettlingTime, () => Run.Story.HeatMeterOn ? broilerOnAnim : broilerOffAnim));

    private IEnumerator<Wait> Show(double delay, Func<string> state)
    {
        yield return Wait.Seconds(delay);
        Object.PlayState(state());
    }
}
