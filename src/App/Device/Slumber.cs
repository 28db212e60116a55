using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>Notices that the computer has slept: then the date has gone on, and the clock that counts its waking hours has not. A slow one is only slow.</summary>
internal sealed partial class Slumber(Func<TimeSpan> date, Func<TimeSpan> awake)
{
    private static readonly TimeSpan shortest = TimeSpan.FromSeconds(1); // somebody may also set the date right, by less

    private TimeSpan slept = TimeSpan.MaxValue;

    /// <summary>Of this computer.</summary>
    public Slumber()
        : this(static () => new TimeSpan(TimeProvider.System.GetUtcNow().Ticks), FindAwake)
    {
    }

    /// <summary>Asked once a frame: since the last time.</summary>
    public bool HasBeen
    {
        get
        {
            var before = slept;
            slept = date() - awake();
            return before < slept - shortest;
        }
    }

    // What .NET counts goes on while Windows sleeps, but not elsewhere.
    private static TimeSpan FindAwake()
    {
        if (!OperatingSystem.IsWindows())
            return TimeProvider.System.GetElapsedTime(0);

        QueryUnbiasedInterruptTime(out var ticks);
        return new TimeSpan(ticks);
    }

    [LibraryImport("kernel32.dll")]
    private static partial int QueryUnbiasedInterruptTime(out long ticks);
}
