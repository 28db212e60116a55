namespace Lumenwise.Engine.Input;

public enum TouchPhase { Began, Held, Ended }

/// <summary>A finger on the screen. The mouse with its first button held is finger 0.</summary>
public sealed class Touch(int finger, Vector2 startedAt, double time)
{
    /// <summary>View points that a finger may slip as it taps.</summary>
    public const float Slip = 24;

    public int Finger => finger;

    /// <summary>In view points, y down.</summary>
    public Vector2 At { get; internal set; } = startedAt;

    public Vector2 StartedAt { get; } = startedAt;

    /// <summary>Real seconds of the run.</summary>
    public double StartedTime { get; } = time;

    /// <summary>It is where it came down, or there again: lifted now, it has tapped.</summary>
    public bool IsInPlace => Vector2.Distance(At, StartedAt) <= Slip;

    /// <summary>Since the step before.</summary>
    public Vector2 Moved { get; internal set; }

    public TouchPhase Phase { get; internal set; }

    /// <summary>It lay still when another finger came: a hand that rests on the screen. It plays again as soon as it moves.</summary>
    public bool Rests { get; internal set; }

    /// <summary>A thumb that <see cref="Rests"/> at the side: its hand holds the device.</summary>
    public bool HoldsDevice { get; internal set; }

    /// <summary>It has been farther from where it came down than a tap slips.</summary>
    public bool HasMoved { get; internal set; }

    /// <summary>It came while no other finger played. A hand that came down after it never points, not even when it is the only one left.</summary>
    internal bool Leads { get; set; }

    /// <summary>Where and when it came down, or was last felt to move.</summary>
    internal (Vector2 At, double Since) Rest { get; set; } = (startedAt, time);
}
