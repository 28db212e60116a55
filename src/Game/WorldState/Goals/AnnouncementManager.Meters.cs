using Lumenwise.Game.WorldState.Messages;
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldState.Goals;

// The oven warms the house and the generator lights it, both for a while, wherever the player is.
public sealed partial class AnnouncementManager
{
    private const string Basement = "QEV_Basement";
    private const string PlayerHome = "QEV_PlayerHome";

    /// <summary>Game seconds from the moment when the lights go out until the rooms hear of it.</summary>
    private const double DarknessDelay = 3;

    private static readonly PerRun<Action<bool>?> onHeatMeterChanged = new();

    /// <summary>Game seconds for which the oven warms.</summary>
    public double heatMeterTimer = 300;

    /// <summary>Game seconds for which the lights burn.</summary>
    public double powerMeterTimer = 300;

    /// <summary>Played when the house grows cold.</summary>
    public ActionList? overwriteGameProgress;

    public BroadCastDetails broilerDetailsON = new();
    public BroadCastDetails broilerDetailsOFF = new();
    public BroadCastDetails glowingOrbsDetails = new();
    public BroadCastDetails generatorDetails = new();

    private bool heatMeterOn;
    private bool powerMeterOn;

    /// <summary>Told each time that it is set, even to what it was.</summary>
    public static ref Action<bool>? OnHeatMeterChanged => ref onHeatMeterChanged.Value;

    public static double BroilerTimer { get => AnnouncementManager.Instance.heatMeterTimer; set => AnnouncementManager.Instance.heatMeterTimer = value; }

    /// <summary>Setting it on starts its time anew.</summary>
    public static bool HeatMeterOn { get => AnnouncementManager.Instance.heatMeterOn; set => AnnouncementManager.Instance.SetHeat(value); }

    public static bool PowerMeterOn
    {
        get => AnnouncementManager.Instance.powerMeterOn;
        set
        {
            AnnouncementManager.Instance.powerMeterOn = value;
            AnnouncementManager.Instance.Stop(nameof(TellOfDarkness));
            if (!value)
                AnnouncementManager.Instance.TurnLightsOff();
            AnnouncementManager.Instance.Run.Story.PowerMeterOn = value;
        }
    }

    /// <summary>Takes both meters up again as a loaded game left them.</summary>
    public static void CheckForHeatMeterAndGenerator()
    {
        var story = AnnouncementManager.Instance.Run.Story;
        story.PowerMeterStart = Moments.NotLater(story.PowerMeterStart);
        HeatMeterOn = story.HeatMeterOn;
        PowerMeterOn = story.PowerMeterOn;
    }

    [Callable]
    public void CallOnBroiler() => HeatMeterOn = true;

    [Callable]
    public void CallOffBroiler() => HeatMeterOn = false;

    /// <summary>The lever is pulled: from now on the lights burn for a while.</summary>
    [Callable]
    public void TurnLightsOn()
    {
        Run.Story.PowerMeterStart = Run.Clock.GameTime;
        PowerMeterOn = true;
    }

    /// <summary>Who looks at the lamps now: from here on the story's variable tells whether they burn, too.</summary>
    [Callable]
    public void LookAtLights() => Run.Story.PowerMeterOn = powerMeterOn;

    [Callable]
    public void TurnLightsOff()
    {
        Run.Story.PowerMeterStart = Run.Clock.GameTime;
        powerMeterOn = false;
        Start(TellOfDarkness());
    }

    private IEnumerator<Wait> TellOfDarkness()
    {
        yield return Wait.Seconds(DarknessDelay);
        GlobalBroadcaster.SegregateMessages(PlayerHome, glowingOrbsDetails);
        GlobalBroadcaster.SegregateMessages(Basement, generatorDetails);
    }

    private void SetHeat(bool isOn)
    {
        heatMeterOn = isOn;
        Run.Story.HeatMeterOn = isOn;
        if (isOn)
            Run.Story.HeatMeterStart = Run.Clock.GameTime;
        else
            Run.Story.SecondHeatFlag = false;
        GlobalBroadcaster.SegregateMessages(Basement, isOn ? broilerDetailsON : broilerDetailsOFF);
        if (!isOn)
            overwriteGameProgress?.Play();
        OnHeatMeterChanged?.Invoke(isOn);
    }

    private void CheckMeters()
    {
        var now = Run.Clock.GameTime;
        if (heatMeterOn && now > Run.Story.HeatMeterStart + heatMeterTimer)
            HeatMeterOn = false;
        if (powerMeterOn && now > Run.Story.PowerMeterStart + powerMeterTimer)
            TurnLightsOff();
    }
}
