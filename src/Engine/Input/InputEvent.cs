using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Input;

/// <summary>Something that the player did. The program hands these in, and player scripts do the same.</summary>
public abstract record InputEvent
{
    /// <summary>Events of one button or key follow each other in separate steps, so that none is missed.</summary>
    internal virtual object? Button => null;
}

/// <param name="At">In view points, y down.</param>
public sealed record PressEvent(int Finger, Vector2 At) : InputEvent
{
    internal override object Button => Finger;
}

/// <summary>A finger that isn't down only points: the mouse.</summary>
public sealed record MoveEvent(int Finger, Vector2 At) : InputEvent;

public sealed record ReleaseEvent(int Finger, Vector2 At) : InputEvent
{
    /// <summary>It points at nothing any more. A mouse stays where its button was let go.</summary>
    public bool IsGone { get; init; }

    internal override object Button => Finger;
}

/// <summary>The second and third button of the mouse: 1 and 2.</summary>
public sealed record MouseButtonEvent(int MouseButton, bool IsDown) : InputEvent
{
    internal override object Button => ("mouse", MouseButton);
}

public sealed record WheelEvent(float Notches) : InputEvent;

public sealed record KeyEvent(Keys Key, bool IsDown) : InputEvent
{
    internal override object Button => Key;
}

/// <summary>A letter typed, with shift and accents already worked out.</summary>
public sealed record TypeEvent(char Letter) : InputEvent;

/// <summary>The window comes to the front or goes away from it.</summary>
public sealed record FocusEvent(bool HasFocus) : InputEvent;

/// <param name="Pull">Gravity as the device feels it: 0, -1, 0 when it stands upright.</param>
/// <param name="Turning">Degrees a second around each axis.</param>
public sealed record MotionEvent(Vector3 Pull, Vector3 Turning) : InputEvent;
