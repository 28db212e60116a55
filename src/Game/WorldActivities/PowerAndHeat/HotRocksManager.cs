using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>Stones that glow as long as the oven warms the house. A tap on warm ones does the first thing, on cold ones the second.</summary>
public sealed class HotRocksManager : Component
{
    private const double SettlingTime = 0.75; // game seconds after a scene has come

    public string oNStateName = "";
    public string offStateName = "";
    public EnergySource? energySource;

    [Callable]
    public void CheckForHeatMeterState() => Follow(AnnouncementManager.HeatMeterOn);

    [Callable]
    public void TurnOnMeter()
    {
        if (!AnnouncementManager.HeatMeterOn)
            return;

        this.UseOnly(0);
        Object.PlayState(oNStateName);
    }

    [Callable]
    public void TurnOffMeter()
    {
        if (AnnouncementManager.HeatMeterOn)
            return;

        Object.PlayState(offStateName);
        this.UseOnly(1);
        Object.Get<Hotspot>()?.Enabled = true;
    }

    [Callable]
    public void BroadcastToGlowingOrbs()
    {
        Run.Story.PowerMeterStart = Run.Clock.GameTime;
        energySource?.TurnBreakerOn();
    }

    [Callable]
    public void Empty() { }

    protected override void OnEnabled() => AnnouncementManager.OnHeatMeterChanged += Follow;
    protected override void OnDisabled() => AnnouncementManager.OnHeatMeterChanged -= Follow;
    protected override void OnFirstFrame() => Start(Settle());

    private IEnumerator<Wait> Settle()
    {
        yield return Wait.Seconds(SettlingTime);
        CheckForHeatMeterState();
    }

    private void Follow(bool isWarm)
    {
        if (isWarm)
            TurnOnMeter();
        else
            TurnOffMeter();
    }
}
