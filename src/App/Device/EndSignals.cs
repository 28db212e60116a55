using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lumenwise.App.Device;

/// <summary>The end of a session, a shutdown, Ctrl+C: until this is let go the game can still save. Several signals may come at once; whoever asks again later gets his way.</summary>
internal sealed class EndSignals : IDisposable
{
    private static readonly TimeSpan longestClosing = TimeSpan.FromSeconds(10);

    private readonly Lock turn = new();
    private readonly Func<bool> tryClose;
    private readonly PosixSignalRegistration[] signals;
    private long askedAt;

    /// <param name="tryClose">False if somebody has asked before.</param>
    public EndSignals(Func<bool> tryClose)
    {
        this.tryClose = tryClose;
        signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT }.Select(signal => PosixSignalRegistration.Create(signal, Answer))];
    }

    public void Dispose() => Array.ForEach(signals, signal => signal.Dispose());

    // Each signal has a thread of its own.
    private void Answer(PosixSignalContext signal)
    {
        lock (turn)
        {
            if (tryClose())
                askedAt = Stopwatch.GetTimestamp();
            signal.Cancel = Stopwatch.GetElapsedTime(askedAt) < longestClosing;
        }
    }
}
