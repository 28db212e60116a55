namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>A stick for a thumb, on its base. The arrow keys move it, too.</summary>
public sealed class VirtualJoystick : Component
{
    /// <summary>How far the knob goes: its share of the base.</summary>
    private const float Reach = 1 / 3f;

    private bool isHeld;

    /// <summary>Where it points, y up; at most 1 long, and zero at rest.</summary>
    public Vector2 InputDirection { get; private set; }

    private Frame Base => Object.Frame!;

    /// <summary>Somebody points that way with a finger, here or elsewhere, until he lets go.</summary>
    public void Hold(Vector2 way)
    {
        isHeld = true;
        Point(way);
    }

    public void LetGo()
    {
        isHeld = false;
        Point(Vector2.Zero);
    }

    protected override void OnPress(Touch touch) => OnDrag(touch);

    protected override void OnDrag(Touch touch)
    {
        var at = Object.WorldPlace.Inward(Object.Canvas!.FromView(touch.At));
        Hold((at - Base.Box.Middle) / Base.Size * 2);
    }

    protected override void OnRelease(Touch touch) => LetGo();
    protected override void OnDisabled() => LetGo();

    protected override void OnFrame()
    {
        if (!isHeld)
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
