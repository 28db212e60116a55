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

    private const int ReasonAt = 40; // what happens stands at the beginning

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

    /// <param name="happened">Any of SDL's events.</param>
    public void Hear(byte* happened)
    {
        var told = Sdl.Told(happened, Sdl.WindowSystem.X11);
        if (told is null)
            return;

        var reason = *(Reason*)(told + ReasonAt);
        if (*(Focus*)told == Focus.Goes && reason == Reason.Grab)
            since = Stopwatch.GetTimestamp();
        else if (*(Focus*)told == Focus.Comes && reason != Reason.WithinGrab)
            since = null;
    }
}
