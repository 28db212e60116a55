namespace Lumenwise.Engine.Input;

/// <summary>Brings each touch to the topmost thing that answers: interface first, then the world. Components answer by overriding the hooks for touches.</summary>
public sealed class Pointing
{
    // Whoever taps twice means what he has seen there: nobody looks and decides that quickly. In real seconds.
    private const double TimeToSee = 0.25;

    // So slowly may a mouse be clicked twice: then it touches nothing of the world behind the screen that the first click has closed.
    private const double SlowestDoubleClick = 0.45;

    private const float SamePlace = 50; // view points

    private readonly List<Canvas> canvases = [];
    private readonly Dictionary<int, GameObject?> holders = [];
    private readonly Run run;
    private readonly List<Collider> under = [];
    private GameObject? hovered;
    private (GameObject Widget, Vector2 At, double Time)? lastTap;

    internal Pointing(Run run) => this.run = run;

    /// <summary>The finger that taps in this step, also while a hand rests on the screen. Of those that come down together it is the first; while one holds something, no other taps.</summary>
    public Touch? Tap
    {
        get
        {
            if (run.Input.Touches.Find(static touch => touch.Phase == TouchPhase.Began) is not { } tap)
                return null;

            foreach (var other in run.Input.Touches)
                if (other.Phase == TouchPhase.Held && (tap.StartedTime - other.StartedTime < Touch.Together || IsAtWork(other)))
                    return null;

            return tap;
        }
    }

    /// <summary>Whether this finger's touch went to something, or is for nobody. What lies on the ground below everything asks this first.</summary>
    public bool IsTaken(int finger) => holders.ContainsKey(finger);

    /// <summary>Where this finger's touch went; none if it went to nothing.</summary>
    public GameObject? HolderOf(int finger) => holders.GetValueOrDefault(finger);

    /// <summary>A finger that lies on this object.</summary>
    public Touch? FingerOn(GameObject thing)
    {
        foreach (var touch in run.Input.Touches)
            if (touch.Phase != TouchPhase.Ended && HolderOf(touch.Finger) == thing)
                return touch;

        return null;
    }

    /// <summary>Whether this finger is at work on a widget, or on something that can be dragged.</summary>
    public bool IsBusy(int finger) => HolderOf(finger) is { } holder && (holder.Canvas is not null || CanBeDragged(holder));

    /// <summary>The object that a press at this view point would go to; none for the bare ground.</summary>
    public GameObject? Find(Vector2 at)
    {
        GatherCanvases();
        for (var i = canvases.Count - 1; i >= 0; i--)
            if (FindOnCanvas(canvases[i].Object, canvases[i].FromView(at)) is { } taker)
                return taker;

        return run.Stage.MainCamera is { } camera ? FindInWorld(camera.ToWorld(at)) : null;
    }

    internal void Deliver(Controls controls)
    {
        foreach (var touch in controls.Touches.ToArray())
            switch (touch.Phase)
            {
                case TouchPhase.Began:
                    if (IsOfLastTap(touch))
                    {
                        holders[touch.Finger] = null;
                        break;
                    }

                    if (Find(touch.At) is not { } taker)
                        break;
                    holders[touch.Finger] = taker;
                    foreach (var component in taker.Components)
                        if (component.IsRunning)
                            component.OnPress(touch);
                    break;
                case TouchPhase.Held when touch.Moved != Vector2.Zero:
                    Drag(touch);
                    break;
                case TouchPhase.Ended:
                    if (touch.Moved != Vector2.Zero)
                        Drag(touch);
                    var held = Held(touch);
                    if (HolderOf(touch.Finger) is { } holder && holder.Get<Widget>() is not null && Find(touch.At) == holder)
                        lastTap = (holder, touch.At, run.Clock.RealTime);
                    holders.Remove(touch.Finger);
                    foreach (var component in held)
                        component.OnRelease(touch);
                    break;
            }

        Hover(controls);
    }

    /// <summary>The second half of a double tap, and the first one has opened or closed something: it must not press what has come in its place.</summary>
    private bool IsOfLastTap(Touch touch)
    {
        if (lastTap is not { } last || Vector2.Distance(touch.At, last.At) >= SamePlace)
            return false;

        var next = Find(last.At);
        return next != last.Widget && run.Clock.RealTime - last.Time < (next?.Canvas is null ? SlowestDoubleClick : TimeToSee);
    }

    // A small child presses a thing for long. A thumb at the side lies on a button, or slips.
    private bool IsAtWork(Touch touch) => HolderOf(touch.Finger) is { } holder && (holder.Canvas is null && touch.IsInPlace ? !run.Input.HasOnlyRested(touch)
        : CanBeDragged(holder) ? touch.Does != Doing.Rests
        : touch.Does is Doing.Taps or Doing.Goes);

    private void Drag(Touch touch)
    {
        GiveWay(touch);
        foreach (var component in Held(touch))
            component.OnDrag(touch);
    }

    /// <summary>What lies in a scroll view leaves a touch to it that goes along, unless it can be dragged itself.</summary>
    private void GiveWay(Touch touch)
    {
        if (holders.GetValueOrDefault(touch.Finger) is not { } holder || CanBeDragged(holder))
            return;

        for (var around = holder.Parent; around is not null; around = around.Parent)
            if (around.Get<ScrollView>() is { IsRunning: true } view && view.Claims(touch))
            {
                holders[touch.Finger] = around;
                return;
            }
    }

    private bool CanBeDragged(GameObject thing) => thing.Components.Any(component => component.IsRunning && run.Components.IsDragged(component.GetType()));

    private Component[] Held(Touch touch) =>
        holders.GetValueOrDefault(touch.Finger) is { } holder ? [.. holder.Components.Where(component => component.IsRunning)] : [];

    // Only a pointer that moves can come over something. What appears under a resting one, as a button goes, was not pointed at.
    private void Hover(Controls controls)
    {
        var (hasMoved, isGone) = (controls.HasPointerMoved, controls.IsPointerGone);
        if (!hasMoved && !isGone && hovered is null or { IsActive: true })
            return;

        var now = hasMoved && !isGone ? Find(controls.Pointer) : null;
        if (now == hovered)
            return;

        var before = hovered;
        hovered = now;
        Tell(before, false);
        Tell(now, true);
    }

    private static void Tell(GameObject? thing, bool isOver)
    {
        if (thing is null)
            return;

        foreach (var component in thing.Components)
            if (component.Exists())
                component.OnHover(isOver);
    }

    /// <summary>As they are painted: the topmost comes last.</summary>
    private void GatherCanvases()
    {
        canvases.Clear();
        foreach (var component in run.Components.All(typeof(Canvas)))
            if (component is Canvas { IsRunning: true } canvas)
                canvases.InsertBy(canvas, static canvas => (canvas.IsOnScreen, canvas.order));
    }

    private GameObject? FindInWorld(Vector2 point)
    {
        under.Clear();
        run.Physics.At(point, under);
        (GameObject? front, (float Nearness, (int Order, float Nearness) Depth) rank) = (null, default);
        foreach (var collider in under)
            if (collider.Object is { Canvas: null } thing && thing != front && Answers(thing) && (-collider.Miss(point), run.Stage.Depth(thing)) is var its && (front is null || its.CompareTo(rank) > 0))
                (front, rank) = (thing, its);
        return front;
    }

    private GameObject? FindOnCanvas(GameObject branch, Vector2 point)
    {
        if (!branch.IsActive || branch.Get<Group>() is { IsRunning: true, takesTouches: false })
            return null;

        var isOver = branch.Frame?.Covers(point) == true;
        if (!isOver && branch.Get<Mask>() is { IsRunning: true })
            return null;

        var children = branch.Children;
        for (var i = children.Length - 1; i >= 0; i--)
            if (FindOnCanvas(children[i], point) is { } taker)
                return taker;

        return isOver && (branch.Frame!.isSolid || Answers(branch)) ? branch : null;
    }

    private bool Answers(GameObject thing)
    {
        foreach (var component in thing.Components)
            if (component.IsRunning && run.Components.Answers(component.GetType()))
                return true;

        return false;
    }
}
