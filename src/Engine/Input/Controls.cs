using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Input;

/// <summary>What is pressed, held and released, as one kind of step sees it: each press and each release once, never both in one step.</summary>
public sealed class Controls(Screen screen)
{
    // So long, so near the side and so still a thumb lies that holds the device. In real seconds and view points.
    private const double RestTime = 0.4;
    private const float SideWidth = 120;
    private const float Still = 24;

    private readonly HashSet<object> changed = [];
    private readonly HashSet<Keys> held = [];
    private readonly HashSet<int> heldMouseButtons = [];
    private readonly Queue<InputEvent> waiting = [];

    /// <summary>What came in this step, in order.</summary>
    public List<InputEvent> Events { get; } = [];

    /// <summary>Fingers that are down, or were until this step. The first one that came is first, but whoever <see cref="Touch.HoldsDevice"/> comes last.</summary>
    public List<Touch> Touches { get; } = [];

    /// <summary>How many of them play, and don't hold the device.</summary>
    public int Fingers => Touches.FindLastIndex(static touch => !touch.HoldsDevice) + 1;

    /// <summary>Where the first finger or the mouse is or was last, in view points, y down.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>The first finger, or the first button of the mouse.</summary>
    public bool IsHeld => Touches is [{ Phase: not TouchPhase.Ended, HoldsDevice: false }, ..];

    public bool IsPressed => Touches is [{ Phase: TouchPhase.Began }, ..];
    public bool IsReleased => Touches is [{ Phase: TouchPhase.Ended, HoldsDevice: false }, ..];
    public bool HasFocus { get; private set; } = true;
    public float Wheel { get; private set; }
    public MotionEvent Motion { get; private set; } = new(new Vector3(0, -1, 0), Vector3.Zero);

    /// <summary>Somebody writes: keys are letters now, and read as not held.</summary>
    public bool AreKeysTaken { get; internal set; }

    /// <summary>A finger, a button or a key.</summary>
    public bool IsAnythingHeld => Fingers > 0 || held.Count > 0 || heldMouseButtons.Count > 0;

    public bool IsKeyHeld(Keys key) => !AreKeysTaken && held.Contains(key);

    /// <summary>In this very step.</summary>
    public bool IsKeyPressed(Keys key) => IsKeyHeld(key) && changed.Contains(key);

    public bool IsKeyReleased(Keys key) => !held.Contains(key) && changed.Contains(key);

    /// <summary>1 is the mouse's second button, 2 its third.</summary>
    public bool IsMouseButtonHeld(int button) => button == 0 ? IsHeld : heldMouseButtons.Contains(button);

    public bool IsMouseButtonPressed(int button) =>
        button == 0 ? IsPressed : heldMouseButtons.Contains(button) && changed.Contains(("mouse", button));

    /// <summary>-1, 0 or 1: left and right, or down and up, by arrows or letters.</summary>
    public Vector2 Direction => new(
        Side(Keys.Right, Keys.D) - Side(Keys.Left, Keys.A),
        Side(Keys.Up, Keys.W) - Side(Keys.Down, Keys.S));

    private Touch? Leader => Touches.Find(static touch => touch is { Leads: true, HoldsDevice: false, Phase: not TouchPhase.Ended });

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
        changed.Clear();
        Events.Clear();
        Wheel = 0;
        HasPointerMoved = IsPointerGone = false;
        Touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        foreach (var touch in Touches)
            (touch.Phase, touch.Moved) = (TouchPhase.Held, Vector2.Zero);
        while (waiting.TryPeek(out var next) && Fits(next))
        {
            Events.Add(waiting.Dequeue());
            Count(next, time);
        }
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

    private void Count(InputEvent happened, double time)
    {
        switch (happened)
        {
            case PressEvent press:
                if (Find(press.Finger) is not (null or { Phase: TouchPhase.Ended }))
                    break;
                foreach (var known in Touches.ToArray())
                    if (time - known.Rest.Since > RestTime && IsStill(known) && IsAtSide(known.At))
                        Arrange(known, holdsDevice: true);
                Touches.Insert(Fingers, new Touch(press.Finger, press.At, time) { Leads = Leader is null });
                Point(press.Finger, press.At, time);
                break;
            case MoveEvent move:
                HasPointerMoved |= Point(move.Finger, move.At, time);
                break;
            case ReleaseEvent release:
                IsPointerGone |= Point(release.Finger, release.At, time) && release.IsGone;
                if (Find(release.Finger) is { } ended)
                    ended.Phase = TouchPhase.Ended;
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

    /// <summary>True if this is the pointer.</summary>
    private bool Point(int finger, Vector2 at, double time)
    {
        var touch = Find(finger);
        if (touch is not null)
        {
            (touch.Moved, touch.At) = (touch.Moved + at - touch.At, at);
            if (touch.HasHeldDevice && !IsStill(touch))
            {
                touch.Rest = (at, time);
                Arrange(touch, holdsDevice: false);
            }
        }

        var isPointer = touch is null ? finger == 0 : touch == Leader;
        if (isPointer)
            Pointer = at;
        return isPointer;
    }

    private void Arrange(Touch touch, bool holdsDevice)
    {
        if (touch.HoldsDevice == holdsDevice)
            return;

        Touches.Remove(touch);
        touch.HoldsDevice = holdsDevice;
        touch.HasHeldDevice = true;
        Touches.Insert(holdsDevice ? Touches.Count : Fingers, touch);
    }

    private static bool IsStill(Touch touch) => Vector2.Distance(touch.At, touch.Rest.At) < Still;

    // Or beside the view, in its bars.
    private bool IsAtSide(Vector2 at) => !new Box(new Vector2(SideWidth, 0), screen.Size - new Vector2(SideWidth, 0)).Contains(at);

    private int Side(Keys arrow, Keys letter) => !AreKeysTaken && IsEitherHeld(arrow, letter) ? 1 : 0;
}
