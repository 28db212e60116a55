using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>
/// A locked screen takes the keyboard from all windows. On X11 the one that has the focus keeps it, and SDL says nothing of it: only X itself tells.
/// Elsewhere the focus goes, as to any other window.
/// </summary>
internal sealed unsafe partial class KeyboardGrab
{
    // In seconds. The desktop's own keys take the keyboard, too: until a moment after they have come up.
    private const double LongestMoment = 0.5;

    private const int DisplayAt = 24, ReasonAt = 40; // what happens stands at the beginning
    private const int KeysSize = 32; // a bit for each key

    private nint display;
    private bool isLock;
    private long? since;

    private enum Focus
    {
        Comes = 9, Goes = 10,
    }

    private enum Reason
    {
        Grab = 1, WithinGrab = 3,
    }

    /// <summary>It lasts, and no key is the reason: whoever holds the one for the loudness listens.</summary>
    public bool IsLock
    {
        get
        {
            if (since is not { } start)
                return isLock = false;

            if (!isLock && IsKeyHeld())
                since = Stopwatch.GetTimestamp();
            else
                isLock |= Stopwatch.GetElapsedTime(start).TotalSeconds > LongestMoment;
            return isLock;
        }
    }

    /// <param name="happened">Any of SDL's events.</param>
    public void Hear(byte* happened)
    {
        var told = Sdl.Told(happened, Sdl.WindowSystem.X11);
        if (told is null)
            return;

        var reason = *(Reason*)(told + ReasonAt);
        if (*(Focus*)told == Focus.Goes && reason == Reason.Grab)
            (since, display) = (Stopwatch.GetTimestamp(), *(nint*)(told + DisplayAt));
        else if (*(Focus*)told == Focus.Comes && reason != Reason.WithinGrab)
            since = null;
    }

    // Whoever has the keyboard.
    private bool IsKeyHeld()
    {
        var keys = stackalloc byte[KeysSize];
        _ = XQueryKeymap(display, keys);
        return new ReadOnlySpan<byte>(keys, KeysSize).ContainsAnyExcept((byte)0);
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryKeymap(nint display, byte* keys);
}
