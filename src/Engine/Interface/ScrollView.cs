namespace Lumenwise.Engine.Interface;

/// <summary>A window onto something larger, moved by a finger or the wheel. Add a <see cref="Mask"/> to hide the rest.</summary>
public sealed class ScrollView : Component
{
    private const float WheelStep = 80;

    /// <summary>How much of its speed is left after a second, by itself and under a finger that rests.</summary>
    private const float Friction = 0.05f;

    private const float FrictionWhenHeld = 1e-6f;
    private const float SnapSpeed = 12;
    private const float SlowestGlide = 20;

    /// <summary>View points of a thing: fewer are taken for its border.</summary>
    private const float LeastSeen = 16;

    private const float LeastShare = 0.4f;

    /// <summary>A width goes from the view to its panels, and from there to their entries.</summary>
    private const int LayoutDepth = 3;

    /// <summary>The frame that moves; none for its first child.</summary>
    public GameObject? content;

    public bool goesAcross;
    public bool goesUpright = true;

    /// <summary>Always comes to rest on one of the things in the Content.</summary>
    public bool snaps;

    /// <summary>It is as high as its content, but no higher than this, in view points. With 0 it stays as it is.</summary>
    public float highest;

    /// <summary>The same for its width.</summary>
    public float widest;

    /// <summary>Shows how far it is, and moves it. A bar from the top begins at the top.</summary>
    public Slider? bar;

    /// <summary>Lies over its lower end while it goes on there, and nothing else tells that: no bar, nothing that is seen in part. Copied when that is first so. If it is a button, it leads on.</summary>
    public GameObject? more;

    private (Vector2 At, double Time, int Page) begun; // as a finger began to move it
    private Vector2? goal;
    private GameObject? shownMore;
    private bool isHeld;
    private Vector2 speed;
    private Vector2? told;
    private (Vector2 Screen, Vector2 Position)? seen;

    /// <summary>Told whenever it has moved.</summary>
    public Action? Scrolled { get; set; }

    public GameObject Content => content ??= Object.Children[0];

    /// <summary>0, 0 is the lower left end, 1, 1 the upper right one.</summary>
    public Vector2 Position
    {
        get
        {
            var (low, high) = Range;
            var at = At;
            return new Vector2(high.X > low.X ? (high.X - at.X) / (high.X - low.X) : 0, high.Y > low.Y ? (high.Y - at.Y) / (high.Y - low.Y) : 1);
        }

        set
        {
            var (low, high) = Range;
            Stop();
            At = high - value * (high - low);
        }
    }

    /// <summary>The number of the thing in the middle. Setting it goes there at once, <see cref="GoTo"/> glides.</summary>
    public int Page
    {
        get
        {
            var (best, page) = (float.PositiveInfinity, 0);
            var things = Things;
            for (var i = 0; i < things.Count; i++)
                if (Vector2.Distance(Centred(things[i]), At) is var distance && distance < best - 0.01f)
                    (best, page) = (distance, i);
            return page;
        }

        set => Go(value, glides: false);
    }

    public int PageCount => Things.Count;

    private List<GameObject> Things => [.. Content.Children.Where(child => child.IsActive && child.Frame is not null)];

    private Box Window => Object.Frame?.Box ?? default;

    private Vector2 At
    {
        get => Content.Position.Flat;
        set
        {
            var (low, high) = Range;
            var next = Vector2.Clamp(value, low, high);
            if (next != At)
                Content.Position = new Vector3(next, Content.Position.Z);
        }
    }

    /// <summary>How far the content can go until its ends are seen. What is smaller than the window stays at its upper left corner.</summary>
    private (Vector2 Low, Vector2 High) Range
    {
        get
        {
            var (window, box) = (Window, Content.Frame?.Box ?? default);
            var start = new Vector2(window.Min.X - box.Min.X, window.Max.Y - box.Max.Y);
            var end = new Vector2(window.Max.X - box.Max.X, window.Min.Y - box.Min.Y);
            return (
                new Vector2(goesAcross ? Math.Min(start.X, end.X) : Content.Position.X, goesUpright ? start.Y : Content.Position.Y),
                new Vector2(goesAcross ? start.X : Content.Position.X, goesUpright ? Math.Max(start.Y, end.Y) : Content.Position.Y));
        }
    }

    /// <summary>Puts a thing in the middle, as far as it goes: at once, or gliding there.</summary>
    public void Centre(GameObject thing, bool glides = false)
    {
        Layout.SettleAll(Run);
        Stop();
        if (glides)
            goal = Centred(thing);
        else
            At = Centred(thing);
    }

    /// <summary>The same by number.</summary>
    [Callable]
    public void GoTo(int page) => Go(page, glides: true);

    /// <summary>Moves only if the thing isn't wholly in the window.</summary>
    public void Show(GameObject thing)
    {
        var box = thing.Frame!.Box.In(Object.WorldPlace.ToInner(thing.WorldPlace));
        if (!Window.Contains(box.Min) || !Window.Contains(box.Max))
            Centre(thing);
    }

    /// <summary>Whether a touch that went to something within now belongs to the view: not once it has left it sideways.</summary>
    internal bool Claims(Touch touch)
    {
        var way = touch.At - touch.StartedAt;
        var (low, high) = Range;
        var at = Object.Frame!.FromView(touch.At);
        return goesAcross && high.X > low.X && at.Y > Window.Min.Y && at.Y < Window.Max.Y && MathF.Abs(way.X) > Touch.Slip && MathF.Abs(way.X) >= MathF.Abs(way.Y)
            || goesUpright && high.Y > low.Y && at.X > Window.Min.X && at.X < Window.Max.X && MathF.Abs(way.Y) > Touch.Slip && MathF.Abs(way.Y) >= MathF.Abs(way.X);
    }

    protected override void OnCreated()
    {
        if (bar is not null)
            bar.Changed += share => Position = new Vector2(goesAcross ? share : Position.X, goesUpright ? 1 - share : Position.Y);
    }

    protected override void OnDisabled() => (isHeld, seen) = (false, null);

    protected internal override void OnPress(Touch touch) => Stop();

    protected internal override void OnDrag(Touch touch)
    {
        if (touch.Does == Doing.Rests && touch != Run.Input.Leader)
            return; // a hand that trembles

        if (snaps && !isHeld)
            begun = (At, Run.Clock.RealTime - Run.Clock.RealFrameTime, Page);
        isHeld = true;
        var moved = Object.Frame!.FromView(touch.At) - Object.Frame.FromView(touch.At - touch.Moved);
        At += moved;
        speed = Run.Clock.RealFrameTime > 0 ? moved / (float)Run.Clock.RealFrameTime : Vector2.Zero;
    }

    protected internal override void OnRelease(Touch touch)
    {
        if (snaps && (isHeld || goal is null) && Things is { Count: > 0 } things) // or the first of two fingers has thrown it
            (goal, speed) = (Centred(things[Math.Clamp(isHeld ? PageAhead() : Page, 0, things.Count - 1)]), Vector2.Zero);
        isHeld = false;
    }

    protected internal override void OnLateFrame()
    {
        if (Object.Frame is { } frame && Content.Frame is { } inner)
            frame.Size = new Vector2(widest > 0 ? Math.Min(widest, inner.Size.X) : frame.Size.X, highest > 0 ? Math.Min(highest, inner.Size.Y) : frame.Size.Y);
        if (seen is { } before && before.Screen != Run.Screen.Size)
            Start(StayAt(before.Position));
        TakeWheel();
        var seconds = (float)Run.Clock.RealFrameTime;
        if (isHeld)
            speed *= MathF.Pow(FrictionWhenHeld, seconds);
        else
            Glide(seconds);
        At = At; // the content may have become smaller
        seen = (Run.Screen.Size, Position);
        TellOfMore();
        if (At == told)
            return;

        var hasMoved = told is not null;
        told = At;
        if (bar is not null)
            bar.value = goesUpright ? 1 - Position.Y : Position.X;
        if (hasMoved)
            Scrolled?.Invoke();
    }

    /// <summary>The window has changed its shape: much the same things stay in view, as soon as all have found their place.</summary>
    private IEnumerator<Wait> StayAt(Vector2 position)
    {
        yield return Wait.FrameEnd;
        for (var depth = 0; depth < LayoutDepth; depth++)
            Layout.SettleAll(Run);
        Position = position;
        seen = (Run.Screen.Size, position);
    }

    private void TellOfMore()
    {
        if (more is null || bar is not null || !goesUpright)
            return;

        var goesOn = Range.High.Y - At.Y > LeastSeen && !IsCut(Window.Min.Y - Content.Position.Y);
        if (goesOn && shownMore is null)
        {
            shownMore = more.Copy(Object);
            shownMore.Get<Button>()?.Clicked += GoOn;
        }

        shownMore?.Shown = goesOn;
    }

    /// <summary>What comes next below the window glides to its upper end, as far as it goes.</summary>
    private void GoOn()
    {
        var end = Window.Min.Y - Content.Position.Y;
        var next = Things.Where(thing => thing.Position.Y + thing.Frame!.Box.Min.Y < end - LeastSeen).Select(thing => thing.Position.Y + thing.Frame!.Box.Max.Y).DefaultIfEmpty(end).Max();
        goal = At with { Y = Math.Min(Range.High.Y, Window.Max.Y - next) };
    }

    // Of a row without a border nothing is seen before its words.
    private bool IsCut(float end)
    {
        foreach (var thing in Content.Children)
            if (thing is { IsActive: true, Frame.Box: var box } && thing.Position.Y + box.Min.Y < end - LeastSeen && thing.Position.Y + box.Max.Y > end + box.Size.Y * LeastShare)
                return true;

        return false;
    }

    private void TakeWheel()
    {
        if (Run.Input.Wheel != 0 && Run.Pointing.Find(Run.Input.Pointer).Above<ScrollView>() == this)
            At += new Vector2(goesUpright ? 0 : Run.Input.Wheel * WheelStep, -Run.Input.Wheel * WheelStep);
    }

    private void Glide(float seconds)
    {
        if (goal is { } there)
        {
            var before = At;
            At = Vector2.Distance(At, there) < 0.5f ? there : Vector2.Lerp(At, there, Math.Min(1, SnapSpeed * seconds));
            if (At == before)
                goal = null;
        }
        else if (speed != Vector2.Zero)
        {
            At += speed * seconds;
            speed = speed.Length() < SlowestGlide ? Vector2.Zero : speed * MathF.Pow(Friction, seconds);
        }
    }

    private void Go(int page, bool glides)
    {
        if (Things is { Count: > 0 } things)
            Centre(things[Math.Clamp(page, 0, things.Count - 1)], glides);
    }

    private void Stop() => (goal, speed) = (null, Vector2.Zero);

    /// <summary>The page in the middle, or the one beside the last if the finger threw it there.</summary>
    private int PageAhead()
    {
        const float Throw = 300;
        var (last, whole) = (Along(speed), Along(At - begun.At) / (float)(Run.Clock.RealTime - begun.Time));
        var along = MathF.Abs(whole) > MathF.Abs(last) ? whole : last; // the last frame may have seen only the end of a stroke
        return along > Throw ? Math.Max(Page, begun.Page + 1) : along < -Throw ? Math.Min(Page, begun.Page - 1) : Page;

        float Along(Vector2 way) => goesAcross ? -way.X : way.Y;
    }

    /// <summary>Where the content is when this thing is in the middle.</summary>
    private Vector2 Centred(GameObject thing)
    {
        var middle = Content.WorldPlace.Inward(thing.WorldPlace.Outward(thing.Frame!.Box.Middle));
        var (low, high) = Range;
        return Vector2.Clamp(Window.Middle - middle, low, high);
    }
}
