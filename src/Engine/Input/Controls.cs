using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Input;

/// <summary>What is pressed, held and released, as one kind of step sees it: each press and each release once, never both in one step.</summary>
public sealed class Controls
{
    private readonly HashSet<object> changed = [];
    private readonly HashSet<Keys> held = [];
    private readonly HashSet<int> heldMouseButtons = [];
    private readonly Lead lead = new();
    private readonly Queue<InputEvent> waiting = [];
    private double lastButton; // of the mouse, or a key
    private double now;

    /// <summary>What came in this step, in order.</summary>
    public List<InputEvent> Events { get; } = [];

    /// <summary>Fingers that are down, or were until this step, as they came.</summary>
    public List<Touch> Touches { get; } = [];

    /// <summary>The one of them that counts, or the first button of the mouse. Whoever follows a finger among some of them has a <see cref="Lead"/> of his own.</summary>
    public Touch? Leader => lead.Finger;

    /// <summary>Where that one or the mouse is or was last, in view points, y down.</summary>
    public Vector2 Pointer { get; private set; }

    public bool IsHeld => Leader is { Phase: not TouchPhase.Ended };
    public bool IsPressed => Leader is { Phase: TouchPhase.Began };
    public bool IsReleased => Leader is { Phase: TouchPhase.Ended };
    public bool HasFocus { get; private set; } = true;
    public float Wheel { get; private set; }
    public MotionEvent Motion { get; private set; } = new(new Vector3(0, -1, 0), Vector3.Zero);

    /// <summary>Somebody writes: keys are letters now, and read as not held.</summary>
    public bool AreKeysTaken { get; internal set; }

    /// <summary>A finger that does something, a button or a key. A cushion may lie on the keyboard: after a while a key does nothing any more.</summary>
    public bool IsAnythingHeld
    {
        get
        {
            foreach (var touch in Touches)
                if (touch.Does != Doing.Rests)
                    return true;

            return (held.Count > 0 || heldMouseButtons.Count > 0) && now < lastButton + Touch.Long;
        }
    }

    /// <summary>A hand that has lain there for longer than anybody presses a button: it taps nothing as it leaves.</summary>
    public bool HasOnlyRested(Touch touch) => touch != Leader && touch.HasLainLong;

    public bool IsKeyHeld(Keys key) => !AreKeysTaken && held.Contains(key);

    /// <summary>In this very step.</summary>
    public bool IsKeyPressed(Keys key) => IsKeyHeld(key) && changed.Contains(key);

    public bool IsKeyReleased(Keys key) => !held.Contains(key) && changed.Contains(key);

    /// <summary>1 is the mouse's second button, 2 its third.</summary>
    public bool IsMouseButtonPressed(int button) =>
        button == 0 ? IsPressed : heldMouseButtons.Contains(button) && changed.Contains(("mouse", button));

    /// <summary>-1, 0 or 1: left and right, or down and up, by arrows or letters.</summary>
    public Vector2 Direction => new(
        Side(Keys.Right, Keys.D) - Side(Keys.Left, Keys.A),
        Side(Keys.Up, Keys.W) - Side(Keys.Down, Keys.S));

    /// <summary>Not by a press.</summary>
    internal bool HasPointerMoved { get; private set; }

    /// <summary>The finger was lifted that was the pointer.</summary>
    internal bool IsPointerGone { get; private set; }

    /// <summary>Also while somebody writes.</summary>
    internal bool IsEitherHeld(Keys one, Keys other) => held.Contains(one) || held.Contains(other);

    internal void Take(InputEvent happened) => waiting.Enqueue(happened);

    /// <summary>Goes on to what happened next. If time stands still for this kind of step, nothing counts as pressed.</summary>
    internal void Next(double time)
    {
        now = time;
        changed.Clear();
        Events.Clear();
        Wheel = 0;
        HasPointerMoved = IsPointerGone = false;
        Touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        foreach (var touch in Touches)
            touch.Wait(time);
        while (waiting.TryPeek(out var next) && Fits(next))
        {
            Events.Add(waiting.Dequeue());
            Count(next);
        }

        if (lead.Among(Touches) is { } leader)
            Pointer = leader.At;
    }

    /// <summary>Skips what happened while nobody looked.</summary>
    internal void CatchUp(double time)
    {
        do
            Next(time);
        while (waiting.Count > 0);
        Next(time);
    }

    // A press is seen where it was, before the finger moves on.
    private bool Fits(InputEvent next) => next is MoveEvent move ? !changed.Contains(move.Finger) : next.Button is null || changed.Add(next.Button);

    private void Count(InputEvent happened)
    {
        HasFocus |= happened is PressEvent or MouseButtonEvent { IsDown: true } or WheelEvent or KeyEvent { IsDown: true }; // the window itself may hear of it later, or never
        if (happened is MouseButtonEvent or KeyEvent)
            lastButton = now;
        switch (happened)
        {
            case PressEvent press when Find(press.Finger) is null:
                Touches.Add(new Touch(press.Finger, press.At, now));
                break;
            case MoveEvent move when Find(move.Finger) is { } touch:
                touch.GoTo(move.At, now);
                HasPointerMoved |= touch == Leader;
                HasFocus |= touch.Acts; // it plays on, whichever window has the keyboard
                break;
            case MoveEvent { Finger: 0 } move:
                (Pointer, HasPointerMoved) = (move.At, true);
                break;
            case ReleaseEvent release when Find(release.Finger) is { } touch:
                touch.GoTo(release.At, now);
                touch.Phase = TouchPhase.Ended;
                IsPointerGone |= touch == Leader && release.IsGone;
                break;
            case MouseButtonEvent button when button.IsDown:
                heldMouseButtons.Add(button.MouseButton);
                break;
            case MouseButtonEvent button:
                heldMouseButtons.Remove(button.MouseButton);
                break;
            case KeyEvent key when key.IsDown:
                held.Add(key.Key);
                break;
            case KeyEvent key:
                held.Remove(key.Key);
                break;
            case WheelEvent wheel:
                Wheel += wheel.Notches;
                break;
            case FocusEvent focus:
                HasFocus = focus.HasFocus;
                break;
            case MotionEvent motion:
                Motion = motion;
                break;
        }
    }

    private Touch? Find(int finger)
    {
        foreach (var touch in Touches)
            if (touch.Finger == finger)
                return touch;

        return null;
    }

    private int Side(Keys arrow, Keys letter) => !AreKeysTaken && IsEitherHeld(arrow, letter) ? 1 : 0;
}
