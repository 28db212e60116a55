namespace Corvane.Kindling.Framework;

/// <summary>How fast game time runs, and whether it stands still.</summary>
public sealed class Timing : Component
{
    private static readonly PerVisit<double> remembered = new(() => -1);

    /// <summary>Frames in a second; -1 leaves it to the device.</summary>
    public int targetFrameRate = -1;

    public float timeScale = 1;

    /// <summary>The program always waits for the screen: nothing to switch here.</summary>
    public int vSyncCount;

    /// <summary>Also true while a panel of the host holds time.</summary>
    public static bool Paused
    {
        get
        {
            var clock = Run.Current.Clock;
            Remember(clock);
            return clock.Scale == 0 || clock.IsHeld;
        }

        set
        {
            var clock = Run.Current.Clock;
            Remember(clock);
            if (!value)
                clock.Scale = remembered.Value;
            else if (clock.Scale != 0)
                (remembered.Value, clock.Scale) = (clock.Scale, 0);
        }
    }

    protected override void OnEnabled()
    {
        if (targetFrameRate > 0)
            Run.Clock.FrameRate = targetFrameRate;
        Run.Clock.Scale = timeScale;
    }

    private static void Remember(Clock clock)
    {
        if (remembered.Value < 0)
            remembered.Value = clock.Scale;
    }
}
