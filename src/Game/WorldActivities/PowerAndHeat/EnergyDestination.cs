using Lumenwise.Game.WorldState.Goals;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>A meter: it shows whether there is heat or light. Light waits in it until somebody lets it out into the lamps.</summary>
public sealed class EnergyDestination : Component
{
    public bool powerMeter;
    public bool heatMeter;

    /// <summary>Somebody hears when the light goes out.</summary>
    public bool messageNPC;

    /// <summary>Game seconds for which the light lasts.</summary>
    public double resetTimer;

    public string oNStateName = "";
    public string offStateName = "";
    public string waitingStateName = "";
    [MessageText] public string messageToSource = "";
    [MessageText] public string messageToNPC = "";
    [MessageText] public string orbsOnMessage = "";
    [MessageText] public string orbsOffMessage = "";

    /// <summary>The lever that it keeps on.</summary>
    public EnergySource? energySource;

    public double currentTimer;
    public bool oNState;
    public bool oFFState;
    public bool canCheckForTimer;

    [Callable]
    public void TurnOnMeter()
    {
        this.UseOnly(0);
        if (heatMeter)
        {
            Object.PlayState(oNStateName);
            currentTimer = Run.Story.HeatMeterStart;
        }

        if (powerMeter)
            Object.PlayState(waitingStateName);
        (oNState, oFFState) = (true, false);
    }

    [Callable]
    public void TurnOffMeter()
    {
        Object.PlayState(offStateName);
        this.UseOnly(1);
        Object.Get<Hotspot>()?.Enabled = true;
        (canCheckForTimer, oNState, oFFState) = (false, false, true);
    }

    /// <summary>The light goes into the lamps: its time runs.</summary>
    [Callable]
    public void BroadcastToGlowingOrbs()
    {
        canCheckForTimer = true;
        Run.Story.PowerMeterStart = currentTimer = Run.Clock.GameTime;
        energySource?.TurnBreakerOn();
    }

    /// <summary>Tells the lamps how things are, as the player leaves.</summary>
    [Callable]
    public void SendMessageOnExit()
    {
        if (powerMeter)
            this.Send(oNState && canCheckForTimer ? orbsOnMessage : orbsOffMessage);
    }

    [Callable]
    public void Empty() { }

    protected override void OnEnabled()
    {
        if (powerMeter)
        {
            if (oNState && canCheckForTimer)
                Object.PlayState(oNStateName);
            else if (oFFState)
                Object.PlayState(offStateName);
            currentTimer = Run.Story.PowerMeterStart;
        }
        else if (heatMeter)
            (currentTimer, resetTimer) = (Run.Story.HeatMeterStart, AnnouncementManager.BroilerTimer);
    }

    protected override void OnFrame()
    {
        if (!canCheckForTimer || Run.Clock.GameTime <= currentTimer + resetTimer)
            return;

        if (powerMeter)
            this.Send(messageToSource);
        if (messageNPC)
            this.Send(messageToNPC);
        Run.Log.Write("TurnOffMeter from Energy Destination Update");
        TurnOffMeter();
    }
}
