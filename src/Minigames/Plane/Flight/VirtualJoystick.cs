namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>A stick for a thumb, on its base. The arrow keys move it, too.</summary>
public sealed class VirtualJoystick : Component
{
    /// <summary>How far the knob goes: its share of the base.</summary>
    private const float Reach = 1 / 3f;

    // Where each finger points; the last one counts.
    private readonly List<(int Finger, Vector2 Way)> held = [];

    /// <summary>Where it points, y up; at most 1 long, and zero at rest.</summary>
    public Vector2 InputDirection { get; private set; }

    private Frame Base => Object.Frame!;

    /// <summary>A finger points that way, here or elsewhere, until it lets go.</summary>
    public void Hold(int finger, Vector2 way)
    {
        var known = held.FindIndex(other => other.Finger == finger);
        if (known < 0)
            held.Add((finger, way));
        else
            held[known] = (finger, way);
        Point(held[^1].Way);
    }

    /// <summary>One that still points counts again.</summary>
    public void LetGo(int finger)
    {
        held.RemoveAll(other => other.Finger == finger);
        Point(held is [.., var last] ? last.Way : Vector2.Zero);
    }

    protected override void OnPress(Touch touch) => OnDrag(touch);

    protected override void OnDrag(Touch touch)
    {
        var at = Object.Frame!.FromView(touch.At);
        Hold(touch.Finger, (at - Base.Box.Middle) / Base.Size * 2);
    }

    protected override void OnRelease(Touch touch) => LetGo(touch.Finger);

    protected override void OnDisabled()
    {
        held.Clear();
        Point(Vector2.Zero);
    }

    protected override void OnFrame()
    {
        if (held.Count == 0)
            Point(Run.Input.Direction);
    }

    private void Point(Vector2 way)
    {
        if (way.Length() > 1)
            way.Normalize();
        if (way == InputDirection)
            return;

        InputDirection = way;
        Object.Children[0].Frame!.At = way * Base.Size * Reach;
    }
}
