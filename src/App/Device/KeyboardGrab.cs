using System.Diagnostics;

namespace Lumenwise.App.Device;

/// <summary>
/// A locked screen takes the keyboard from all windows. On X11 the one that has the focus keeps it, and SDL says nothing of it: only X itself tells.
/// Elsewhere the focus goes, as to any other window.
/// </summary>
internal sealed unsafe class KeyboardGrab
{
    // In seconds. The desktop's own keys take the keyboard, too, such as those for the loudness: as long as somebody holds them.
    private const double LongestKey = 0.5;

    // Where SDL has put the kind of system, and behind it the system's own event. That begins with what happens; why it does stands further on.
    private const int KindAt = 4, EventAt = 8, ReasonAt = 40;
    private const int X11 = 2;

    private long? since;

    private enum Focus
    {
        Comes = 9, Goes = 10,
    }

    private enum Reason
    {
        Grab = 1, WithinGrab = 3,
    }

    /// <summary>It has lasted for too long to be a key.</summary>
    public bool IsLock => since is { } start && Stopwatch.GetElapsedTime(start).TotalSeconds > LongestKey;

    /// <summary>Hears what the system itself has told.</summary>
    /// <param name="told">As SDL hands it on.</param>
    public void Hear(byte* told)
    {
        if (*(int*)(told + KindAt) != X11)
            return;

        var happened = told + EventAt;
        var reason = *(Reason*)(happened + ReasonAt);
        if (*(Focus*)happened == Focus.Goes && reason == Reason.Grab)
            since = Stopwatch.GetTimestamp();
        else if (*(Focus*)happened == Focus.Comes && reason != Reason.WithinGrab)
            since = null;
    }
}
