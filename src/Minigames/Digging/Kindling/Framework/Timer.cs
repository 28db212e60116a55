namespace Corvane.Kindling.Framework;

/// <summary>Fires at once, and then again and again.</summary>
public sealed class Timer
{
    /// <summary>How often it still fires. -1: for ever.</summary>
    public int count = -1;

    /// <summary>Seconds from one time to the next.</summary>
    public float delay = 0.5f;

    /// <summary>Seconds until the next time.</summary>
    public float timer;

    /// <summary>Call it once a frame. True when it fires.</summary>
    public bool Tick()
    {
        if (count == 0)
            return false;

        timer -= (float)Run.Current.Clock.FrameTime;
        if (timer >= 0)
            return false;

        if (count > 0)
            count--;
        if (count != 0)
            timer = delay;
        return true;
    }
}
