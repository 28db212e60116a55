using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>The oven as it stands there: burning, cold or locked.</summary>
public sealed class BroilerManager : NoisySource
{
    // Game seconds: until it shows how it is when a scene has come, and until it can be seen that it went out.
    private const double SettlingTime = 0.75;
    private const double SwitchTime = 0.1;

    public string broilerOnAnim = "";
    public string broilerOffAnim = "";

    public ActionList? activateBroiler;
    public ActionList? broilerOn;
    public ActionList? isBroilerLocked;
    public bool isLocked;

    [Callable]
    public void ResetObjectToOriginalState()
    {
        Object.PlayState(broilerOnAnim);
        CheckFirewood();
    }

    [Callable]
    public void UnlockBroiler() => isLocked = false;

    [Callable]
    public void CallOffEnergySource() => Start(Show(SwitchTime, () => broilerOffAnim));

    [Callable]
    public void IsBroilerOn() => (AnnouncementManager.HeatMeterOn ? broilerOn : isLocked ? isBroilerLocked : activateBroiler)?.Play();

    protected override void OnEnabled() => Start(Show(SettlingTime, () => Run.Story.HeatMeterOn ? broilerOnAnim : broilerOffAnim));

    private IEnumerator<Wait> Show(double delay, Func<string> state)
    {
        yield return Wait.Seconds(delay);
        Object.PlayState(state());
    }
}
