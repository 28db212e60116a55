using Microsoft.Xna.Framework.Input;

namespace Lumenwise.App.Device;

/// <summary>Hands the player's fingers and keys to the run, each as it comes: asking once a frame would miss quick taps.</summary>
internal sealed unsafe class Hands
{
    private const uint TouchAsMouse = uint.MaxValue;
    private const long MouseAsTouch = -1;
    private const byte Left = 1, Right = 3;
    private const int LongestPaste = 5000; // letters: more than any line takes

    private readonly HashSet<byte> buttons = []; // of the mouse, that are held
    private readonly HashSet<Keys> held = [];
    private readonly List<long?> fingers = []; // by their numbers; none where one is free
    private readonly KeyboardGrab grab = new();
    private readonly bool isInHand;
    private readonly KeyPlaces keys = new();
    private readonly LockSignal lockSignal = new();
    private readonly StickyKeys sticky;
    private readonly Action<InputEvent> take;
    private readonly Func<Vector2, Vector2> toView;
    private readonly Action uncovered;
    private readonly Sdl.Watch watch; // kept, or it would be collected
    private readonly GameWindow window;
    private readonly WornButton worn;
    private bool hasFocus = true;
    private bool isLocked;
    private Vector2 mouse;

    /// <param name="isInHand">The second button of the mouse doesn't press, but moves the device.</param>
    /// <param name="toView">From pixels of the window to view points.</param>
    /// <param name="uncovered">Told when part of the window comes to light again: what was painted there is lost.</param>
    public Hands(GameWindow window, bool isInHand, Func<Vector2, Vector2> toView, Action<InputEvent> take, Action uncovered)
    {
        (this.window, this.isInHand, this.toView, this.take, this.uncovered) = (window, isInHand, toView, take, uncovered);
        worn = new WornButton(TakeButton, static () => TimeProvider.System.GetTimestamp() / (double)TimeProvider.System.TimestampFrequency, isSteady: OperatingSystem.IsLinux());
        sticky = new StickyKeys(TakeKey);
        watch = (_, happened) =>
        {
            Take((Kind)(*(uint*)happened), happened);
            return 1;
        };
        Sdl.AddWatch(watch);
        Sdl.TellMouseAsTouch();
        Sdl.TellSystemEvents();
        Sdl.TakeText(false);
        window.KeyDown += (_, key) =>
        {
            TakeKey(key.Key, isDown: true);
            if (IsWriting && IsPasting(key.Key))
                foreach (var letter in Sdl.Clipboard.Take(LongestPaste))
                    take(new TypeEvent(letter));
        };
        window.KeyUp += (_, key) => TakeKey(key.Key, isDown: false);
        window.TextInput += (_, typed) =>
        {
            if (!char.IsControl(typed.Character))
                take(new TypeEvent(typed.Character));
        };
    }

    private enum Kind : uint
    {
        Window = 0x200, System = 0x201,
        KeyPress = 0x300, KeyRelease = 0x301,
        MouseMove = 0x400, MousePress = 0x401, MouseRelease = 0x402, Wheel = 0x403,
        FingerPress = 0x700, FingerRelease = 0x701, FingerMove = 0x702,
    }

    /// <summary>Somebody writes a line. Otherwise no letters are taken: an input method would keep the game's keys to itself, to make words of them.</summary>
    public bool IsWriting
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Sdl.TakeText(value);
        }
    }

    /// <summary>Once a frame: looks whether somebody has locked the screen, or opened it again.</summary>
    public void Look()
    {
        worn.Look();
        sticky.Look();
        var isLockedNow = grab.IsLock | lockSignal.IsLocked;
        if (isLocked == isLockedNow)
            return;

        isLocked = isLockedNow;
        TellFocus();
    }

    private bool IsPasting(Keys key) => key switch
    {
        Keys.V => Holds(OperatingSystem.IsMacOS() ? [Keys.LeftWindows, Keys.RightWindows] : [Keys.LeftControl, Keys.RightControl]),
        Keys.Insert => Holds([Keys.LeftShift, Keys.RightShift]),
        _ => false,
    };

    private bool Holds(ReadOnlySpan<Keys> either) => held.Contains(either[0]) || held.Contains(either[1]);

    private void Take(Kind kind, byte* happened)
    {
        switch (kind)
        {
            case Kind.Window when happened[12] is 3:
                uncovered();
                break;
            case Kind.Window when happened[12] is 12 or 13: // the keyboard comes or goes
                hasFocus = happened[12] == 12;
                TellFocus();
                break;
            case Kind.System:
                grab.Hear(happened);
                sticky.Hear(happened);
                break;
            case Kind.KeyPress or Kind.KeyRelease:
                keys.Settle(happened, kind == Kind.KeyPress, IsWriting);
                if (kind == Kind.KeyPress)
                    sticky.Settle(happened);
                break;
            case Kind.MouseMove when *(uint*)(happened + 12) != TouchAsMouse:
                take(new MoveEvent(0, mouse = MouseAt(happened)));
                break;
            case Kind.MousePress or Kind.MouseRelease when *(uint*)(happened + 12) != TouchAsMouse:
                worn.Take(happened[16], kind == Kind.MousePress, MouseAt(happened));
                break;
            case Kind.Wheel:
                take(new WheelEvent(*(int*)(happened + 20)));
                break;
            case Kind.FingerPress or Kind.FingerRelease when *(long*)(happened + 8) == MouseAsTouch:
                worn.Take(Left, kind == Kind.FingerPress, toView(Vector2.Round(TouchAt(happened))));
                break;
            case Kind.FingerPress or Kind.FingerRelease or Kind.FingerMove when *(long*)(happened + 8) != MouseAsTouch:
                TakeFinger(kind, *(long*)(happened + 16), toView(TouchAt(happened)));
                break;
        }
    }

    private Vector2 MouseAt(byte* happened) => toView(new Vector2(*(int*)(happened + 20), *(int*)(happened + 24)));

    /// <summary>In pixels. The touch itself tells its share of the window, from 0 to 1.</summary>
    private Vector2 TouchAt(byte* happened) => new Vector2(*(float*)(happened + 24), *(float*)(happened + 28)) * window.ClientBounds.Size.ToVector2();

    private void TellFocus()
    {
        if (!hasFocus || isLocked)
            LetGo();
        take(new FocusEvent(hasFocus && !isLocked));
    }

    // Where buttons and keys are let go now, nobody here may hear of it.
    private void LetGo()
    {
        foreach (var button in buttons.ToArray())
            TakeButton(button, isDown: false, mouse);
        foreach (var key in held)
            take(new KeyEvent(key, false));
        held.Clear();
    }

    private void TakeKey(Keys key, bool isDown)
    {
        var isRepeated = isDown && IsWriting && key is Keys.Back or Keys.Delete or Keys.Left or Keys.Right or Keys.Up or Keys.Down; // held keys come again and again
        if ((isDown ? held.Add(key) : held.Remove(key)) || isRepeated)
            take(new KeyEvent(key, isDown));
    }

    private void TakeButton(byte button, bool isDown, Vector2 at)
    {
        if (isDown ? !buttons.Add(button) : !buttons.Remove(button))
            return; // it has come as a touch already, or was let go when the keyboard went

        mouse = at;
        if (isInHand && button != Left)
            take(new MouseButtonEvent(button == Right ? 1 : 2, isDown));
        else if (isInHand || buttons.Count == (isDown ? 1 : 0)) // small children press whatever lies under their fingers, also two at once
            take(isDown ? new PressEvent(0, at) : new ReleaseEvent(0, at));
    }

    private void TakeFinger(Kind kind, long id, Vector2 at)
    {
        var number = fingers.IndexOf(id);
        if (number < 0)
            number = fingers.IndexOf(null); // the lowest that is free: a single finger is always the first
        if (number < 0)
        {
            number = fingers.Count;
            fingers.Add(id);
        }

        fingers[number] = id;
        take(kind switch
        {
            Kind.FingerPress => new PressEvent(number, at),
            Kind.FingerMove => new MoveEvent(number, at),
            _ => new ReleaseEvent(number, at) { IsGone = true },
        });
        if (kind == Kind.FingerRelease)
            fingers[number] = null;
    }
}
