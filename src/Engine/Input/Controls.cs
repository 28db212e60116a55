using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Input;

/// <summary>What is pressed, held and released, as one kind of step sees it: each press and each release once, never both in one step.</summary>
public sealed class Controls(Screen screen)
{
    // So long and so still lies a hand that rests. A thumb that holds the device does so near the side, and is known sooner. In real seconds and view points.
    private const double RestTime = 1;
    private const double HoldTime = 0.4;
    private const float SideWidth = 120;
    private const float Still = Touch.Slip;

    // Small children press slowly, but not so slowly. In real seconds.
    private const double LongestPress = 4;

    private readonly HashSet<object> changed = [];
    private readonly HashSet<Keys> held = [];
    private readonly HashSet<int> heldMouseButtons = [];
    private readonly Queue<InputEvent> waiting = [];
    private double now;

    /// <summary>What came in this step, in order.</summary>
    public List<InputEvent> Events { get; } = [];

    /// <summary>Fingers that are down, or were until this step. The first one that came is first; behind all that play comes whoever <see cref="Touch.Rests"/>, and last whoever <see cref="Touch.HoldsDevice"/>.</summary>
    public List<Touch> Touches { get; } = [];

    /// <summary>How many of them don't hold the device.</summary>
    public int Fingers => Touches.FindLastIndex(static touch => !touch.HoldsDevice) + 1;

    /// <summary>Where the first finger or the mouse is or was last, in view points, y down.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>The first finger, or the first button of the mouse.</summary>
    public bool IsHeld => Touches is [{ Phase: not TouchPhase.Ended, Rests: false }, ..];

    public bool IsPressed => Touches is [{ Phase: TouchPhase.Began }, ..];
    public bool IsReleased => Touches is [{ Phase: TouchPhase.Ended, Rests: false }, ..];
    public bool HasFocus { get; private set; } = true;
    public float Wheel { get; private set; }
    public MotionEvent Motion { get; private set; } = new(new Vector3(0, -1, 0), Vector3.Zero);

    /// <summary>Somebody writes: keys are letters now, and read as not held.</summary>
    public bool AreKeysTaken { get; internal set; }

    /// <summary>A finger, a button or a key. A finger that does nothing for long only rests there.</summary>
    public bool IsAnythingHeld
    {
        get
        {
            foreach (var touch in Touches)
                if (!touch.Rests && now - touch.Rest.Since <= RestTime)
                    return true;

            return held.Count > 0 || heldMouseButtons.Count > 0;
        }
    }

    /// <summary>A hand that has lain there for longer than anybody presses a button: it taps nothing as it leaves.</summary>
    public bool HasOnlyRested(Touch touch) => touch.Rests && now - touch.Rest.Since > LongestPress;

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

    private int Playing => Touches.FindLastIndex(static touch => !touch.Rests) + 1;
    private Touch? Leader => Touches.Find(static touch => touch is { Leads: true, Rests: false, Phase: not TouchPhase.Ended });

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
            (touch.Phase, touch.Moved) = (TouchPhase.Held, Vector2.Zero);
        while (waiting.TryPeek(out var next) && Fits(next))
        {
            Events.Add(waiting.Dequeue());
            Count(next);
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

    private void Count(InputEvent happened)
    {
        HasFocus |= happened is PressEvent or MouseButtonEvent { IsDown: true } or WheelEvent or KeyEvent { IsDown: true }; // the window itself may hear of it later, or never
        switch (happened)
        {
            case PressEvent press:
                if (Find(press.Finger) is not (null or { Phase: TouchPhase.Ended }))
                    break;
                LetRest();
                Touches.Insert(Leader is null ? 0 : Playing, new Touch(press.Finger, press.At, now) { Leads = Leader is null });
                Point(press.Finger, press.At);
                break;
            case MoveEvent move:
                HasPointerMoved |= Point(move.Finger, move.At);
                break;
            case ReleaseEvent release:
                IsPointerGone |= Point(release.Finger, release.At) && release.IsGone;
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
    private bool Point(int finger, Vector2 at)
    {
        var touch = Find(finger);
        if (touch is not null)
        {
            (touch.Moved, touch.At) = (touch.Moved + at - touch.At, at);
            if (Vector2.Distance(at, touch.Rest.At) >= Still)
                Play(touch);
        }

        var isPointer = touch is null ? finger == 0 : touch == Leader;
        if (isPointer)
            Pointer = at;
        return isPointer;
    }

    // Whoever came after a hand that only rests has been the first.
    private void LetRest()
    {
        var leader = Leader;
        for (var i = Touches.Count - 1; i >= 0; i--)
            LetRest(Touches[i]);
        if (leader is { Rests: true } && Touches.Find(static touch => touch is { Rests: false, Phase: not TouchPhase.Ended }) is { } next)
            next.Leads = true;
    }

    private void LetRest(Touch touch)
    {
        var isThumb = IsThumb(touch);
        if (touch.Rests || touch.Phase == TouchPhase.Ended || now - touch.Rest.Since <= (isThumb ? HoldTime : RestTime))
            return;

        Touches.Remove(touch);
        (touch.Rests, touch.HoldsDevice) = (true, isThumb);
        Touches.Insert(isThumb ? Touches.Count : Fingers, touch);
    }

    // A hand that came down beside the finger that leads gives way to it, as soon as it lies still. Whoever has played before, and only thought for a while, need not wait for that.
    private void Play(Touch touch)
    {
        HasFocus = true; // it plays on, whichever window has the keyboard
        var hasPlayed = touch.HasMoved && !touch.HoldsDevice;
        (touch.Rest, touch.HasMoved) = ((touch.At, now), true);
        if (touch.Leads)
            LetRest();
        if (!touch.Rests)
            return;

        Touches.Remove(touch);
        touch.Rests = touch.HoldsDevice = false;
        Touches.Insert(touch.Leads && (Leader is null || hasPlayed && !Leader.HasMoved) ? 0 : Playing, touch);
    }

    // It came down at the side, and takes another hold now and then. Whoever has gone farther along the side plays there.
    private bool IsThumb(Touch touch) => IsAtSide(touch.StartedAt) && IsAtSide(touch.At) && Vector2.Distance(touch.At, touch.StartedAt) < SideWidth;

    // Or beside the view, in its bars.
    private bool IsAtSide(Vector2 at) => !new Box(new Vector2(SideWidth, 0), screen.Size - new Vector2(SideWidth, 0)).Contains(at);

    private int Side(Keys arrow, Keys letter) => !AreKeysTaken && IsEitherHeld(arrow, letter) ? 1 : 0;
}
