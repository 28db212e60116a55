namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>Tells what a finger does on the sheet: one at a time, and none that came down on a button. Where it is lifted doesn't matter.</summary>
public sealed class InputHelper
{
    /// <summary>View points that a resting hand may roll. Whoever goes further draws.</summary>
    private const float Still = 20;

    private static readonly LayerMask edges = new(DrawingManager.EdgeLayer);

    private Touch? held;
    private Vector2 place;
    private Vector2 screen;

    // Draws nothing more until it is lifted.
    private Touch? slipped;

    public Action<Vector2>? onTouchDown { get; set; }
    public Action<Vector2>? onTouchMove { get; set; }
    public Action<Vector2>? onTouchUp { get; set; }

    // The window has got another shape: now something else lies under the finger.
    private bool HasSlipped => Run.Current.Screen.Size != screen;

    /// <summary>Once a frame.</summary>
    public void mouseInput()
    {
        if (held is null)
        {
            foreach (var touch in Run.Current.Input.Touches)
                if (touch != slipped && Begins(touch))
                    held ??= touch;
            screen = Run.Current.Screen.Size;
            if (held is not null)
                onTouchDown?.Invoke(getCurrentMousePosition());
        }
        else if (IsStill(held) && !HasSlipped && Run.Current.Input.Touches.Find(Draws) is { } finger)
        {
            held = finger; // the ball of the hand came down before it
            onTouchDown?.Invoke(InWorld(IsOnSheet(finger.StartedAt) ? finger.StartedAt : finger.At));
        }
        else if (held.Phase != TouchPhase.Ended && !HasSlipped)
            onTouchMove?.Invoke(getCurrentMousePosition());
        else
        {
            onTouchUp?.Invoke(getCurrentMousePosition());
            (held, slipped) = (null, HasSlipped ? held : slipped);
        }
    }

    /// <summary>Where the finger is, or was last.</summary>
    public Vector2 getCurrentMousePosition()
    {
        if (held is not null && !HasSlipped)
            place = InWorld(held.At);
        return place;
    }

    // It comes down on the sheet, or slides onto it from the desk.
    private static bool Begins(Touch touch) =>
        touch.Phase != TouchPhase.Ended && !Run.Current.Pointing.IsTaken(touch.Finger) && IsOnSheet(touch.At) && (touch.Phase == TouchPhase.Began || !IsOnSheet(touch.StartedAt));

    private bool Draws(Touch touch) => touch.Phase != TouchPhase.Ended && touch != slipped && !IsStill(touch) && !Run.Current.Pointing.IsTaken(touch.Finger) && IsOnSheet(touch.At);

    private static bool IsStill(Touch touch) => Vector2.Distance(touch.At, touch.StartedAt) < Still;

    private static bool IsOnSheet(Vector2 view) => Run.Current.Physics.FirstHit(InWorld(view), InWorld(view), edges) is null;

    private static Vector2 InWorld(Vector2 view) => Run.Current.Stage.MainCamera!.ToWorld(view);
}
