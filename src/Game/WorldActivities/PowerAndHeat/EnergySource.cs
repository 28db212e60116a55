using Lumenwise.Game.WorldState.Goals;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>Where heat or light comes from: an oven, or a lever. It tells the meter, wherever that hangs.</summary>
public sealed class EnergySource : NoisySource
{
    private const double SwitchTime = 0.1; // game seconds until it can be seen

    /// <summary>It is an oven: it burns as long as the house's heat lasts.</summary>
    public bool broiler;

    /// <summary>How it looks when it is off.</summary>
    public string animationStateName = "";

    public bool broadcastToHeatMeter;
    [MessageText] public string heatMeterOnMessage = "";
    [MessageText] public string heatMeterOffMessage = "";
    public bool broadcastToPowerMeter;
    [MessageText] public string powerMeterOnMessage = "";
    [MessageText] public string powerMeterOffMessage = "";
    public ActionList? activateBroiler;
    public ActionList? broilerOn;
    public ActionList? broilerLocked;

    /// <summary>Game seconds for which it gives light.</summary>
    public double resetTimer;

    /// <summary>It is off, and waits to be started again.</summary>
    public bool reset;

    public bool breakerOn;
    private double currentTimer;

    /// <summary>It is started.</summary>
    [Callable]
    public void ResetObjectToOriginalState()
    {
        if (broadcastToPowerMeter)
        {
            this.Send(powerMeterOnMessage);
            Run.Log.Write("Message sent to breaker");
        }
        else
        {
            currentTimer = Run.Clock.GameTime;
            this.Send(heatMeterOnMessage);
            AnnouncementManager.HeatMeterOn = true;
        }

        reset = false;
        CheckFirewood();
    }

    [Callable]
    public void CallOffEnergySource()
    {
        reset = true;
        if (broadcastToHeatMeter)
            this.Send(heatMeterOffMessage);
        else if (broadcastToPowerMeter)
        {
            breakerOn = false;
            Run.Log.Write("TurnOffMeter from EnergySource");
            this.Send(powerMeterOffMessage);
        }

        Run.Log.Write("Message to energy destination sent");
        Start(GoOff());
    }

    [Callable]
    public void TurnBreakerOn()
    {
        (breakerOn, reset, currentTimer) = (true, false, Run.Story.PowerMeterStart);
        AnnouncementManager.PowerMeterOn = true;
    }

    [Callable]
    public void IsBroilerOn() => (AnnouncementManager.HeatMeterOn ? broilerOn : activateBroiler)?.Play();

    [Callable]
    public void IsBroilerOnLocked() => (AnnouncementManager.HeatMeterOn ? broilerOn : broilerLocked)?.Play();

    protected override void OnEnabled()
    {
        currentTimer = broadcastToPowerMeter ? Run.Story.PowerMeterStart : Run.Story.HeatMeterStart;
        if (broiler)
            resetTimer = AnnouncementManager.BroilerTimer;
    }

    // Heat goes out with the whole house's.
    protected override void OnFrame()
    {
        if (!broadcastToPowerMeter || !breakerOn || reset || Run.Clock.GameTime <= resetTimer + currentTimer)
            return;

        Run.Log.Write("EnergySource Update calling off source");
        CallOffEnergySource();
    }

    private IEnumerator<Wait> GoOff()
    {
        yield return Wait.Seconds(SwitchTime);
        currentTimer = Run.Clock.GameTime;
        Object.PlayState(animationStateName);
        Run.Log.Write("SourceOff() Called");
    }
}
