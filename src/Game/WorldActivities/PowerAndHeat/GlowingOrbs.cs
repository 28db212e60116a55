namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>Lamps that are told to shine. A tap on them does the first thing while they are dark, and the second while they shine.</summary>
public sealed class GlowingOrbs : Component
{
    public string onState = "";
    public string offState = "";

    [Callable]
    public void LightsOn()
    {
        Object.PlayState(onState);
        this.UseOnly(1);
    }

    [Callable]
    public void LightsOff()
    {
        Object.PlayState(offState);
        this.UseOnly(0);
    }
}

public enum MeterReadiness { Empty, Full }

/// <summary>A meter that runs empty by itself. Then it can be used again.</summary>
public sealed class HeatAndPowerMeter : Component
{
    public required Art emptyStateSprite;
    public required Art fullStateSprite;

    /// <summary>Game seconds between two looks at it.</summary>
    public double switchIntervalTimer;

    private double currentTimer;
    private MeterReadiness readiness;

    public MeterReadiness Readiness
    {
        get => readiness;
        set
        {
            readiness = value;
            Object.FindBelow<Picture>()!.art = value == MeterReadiness.Full ? fullStateSprite : emptyStateSprite;
        }
    }

    /// <summary>The same by number: 0 empty, 1 full.</summary>
    [Callable]
    public void SetReadiness(int readiness) => Readiness = (MeterReadiness)readiness;

    protected override void OnFrame()
    {
        if (Run.Clock.GameTime <= currentTimer + switchIntervalTimer)
            return;

        currentTimer = Run.Clock.GameTime;
        if (readiness != MeterReadiness.Full)
            return;

        readiness = MeterReadiness.Empty;
        Object.Get<Hotspot>()?.Enabled = true;
    }
}
