using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>Notices that the computer has slept: then its uptime has gone on, and the clock that counts its waking hours has not. A slow one is only slow, and the date may be put right.</summary>
internal sealed partial class Slumber(Func<TimeSpan> uptime, Func<TimeSpan> awake)
{
    private const int BootTime = 7; // of Linux
    private const int MonotonicRaw = 4; // of macOS; that of Linux stands still in its sleep

    private static readonly TimeSpan shortest = TimeSpan.FromSeconds(1);

    private TimeSpan slept = TimeSpan.MaxValue;

    /// <summary>Of this computer.</summary>
    public Slumber()
        : this(static () => Uptime, FindAwake)
    {
    }

    /// <summary>How long the computer has been on, awake or asleep.</summary>
    public static TimeSpan Uptime
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return TimeSpan.FromMilliseconds(Environment.TickCount64);

            Span<nint> time = stackalloc nint[2]; // seconds, and a billion parts of the next one
            GetTime(OperatingSystem.IsMacOS() ? MonotonicRaw : BootTime, ref time[0]);
            return new TimeSpan(time[0] * TimeSpan.TicksPerSecond + time[1] / TimeSpan.NanosecondsPerTick);
        }
    }

    /// <summary>Asked once a frame: since the last time.</summary>
    public bool HasBeen
    {
        get
        {
            var before = slept;
            slept = uptime() - awake();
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

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, ref nint time);

    [LibraryImport("kernel32.dll")]
    private static partial int QueryUnbiasedInterruptTime(out long ticks);
}
