namespace Lumenwise.Engine.Input;

public enum TouchPhase { Began, Held, Ended }

/// <summary>What a finger does on the screen, from least to most.</summary>
public enum Doing
{
    /// <summary>It only lies there: a hand that rests, or a thumb that holds the device.</summary>
    Rests,

    /// <summary>It has just come down, or moved a little.</summary>
    Taps,

    /// <summary>It has gone somewhere, and thinks there for a while.</summary>
    Thinks,

    /// <summary>It goes somewhere.</summary>
    Goes,
}

/// <summary>A finger on the screen. The mouse with its first button held is finger 0.</summary>
public sealed class Touch(int finger, Vector2 startedAt, double time)
{
    /// <summary>View points that a finger may slip as it taps.</summary>
    public const float Slip = 24;

    /// <summary>Real seconds in which a finger only lies there that nobody would take for a press, and in which one that has gone somewhere has thought.</summary>
    internal const double Long = 4;

    /// <summary>Fingers that come down so soon after each other belong together. In real seconds.</summary>
    internal const double Together = 0.4;

    // Real seconds. Whoever stops longer on his way begins another one.
    private const double Stop = 1;

    // View points that a hand rolls as it settles, and a thumb goes to take another hold.
    private const float Roll = 2 * Slip;

    private float gone; // on its way
    private (Vector2 At, double Time) last = (startedAt, time); // that it did something

    public int Finger => finger;

    /// <summary>In view points, y down.</summary>
    public Vector2 At { get; private set; } = startedAt;

    public Vector2 StartedAt { get; } = startedAt;

    /// <summary>Real seconds of the run.</summary>
    public double StartedTime { get; } = time;

    /// <summary>It is where it came down, or there again: lifted now, it has tapped.</summary>
    public bool IsInPlace => Vector2.Distance(At, StartedAt) <= Slip;

    /// <summary>Since the step before.</summary>
    public Vector2 Moved { get; private set; }

    public TouchPhase Phase { get; internal set; }

    public Doing Does { get; private set; } = Doing.Taps;

    /// <summary>When it came down, or last went on. In real seconds of the run.</summary>
    internal double ActedAt => last.Time;

    /// <summary>In this step it has come down, or gone on by more than it slips.</summary>
    internal bool Acts { get; private set; } = true;

    /// <summary>It has done nothing for longer than anybody presses a button.</summary>
    internal bool HasLainLong { get; private set; }

    /// <summary>A new step begins.</summary>
    internal void Wait(double now)
    {
        (Phase, Moved, Acts) = (TouchPhase.Held, Vector2.Zero, false);
        Judge(now);
    }

    internal void GoTo(Vector2 at, double now)
    {
        (Moved, At) = (Moved + at - At, at);
        if (Vector2.Distance(at, last.At) is var stride && stride < Slip)
            return;

        gone = stride + (now - last.Time > Stop ? 0 : gone);
        (last, Acts) = ((at, now), true);
        Judge(now);
    }

    private void Judge(double now)
    {
        var still = now - last.Time;
        HasLainLong = still > Long;
        Does = gone < Roll || HasLainLong
            ? still <= Together ? Doing.Taps : Doing.Rests
            : still <= Together ? Doing.Goes : Doing.Thinks;
    }
}
