namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>Tells what a finger does on the sheet: one at a time, and none that came down on a button. Where it is lifted doesn't matter.</summary>
public sealed class InputHelper
{
    private static readonly LayerMask edges = new(DrawingManager.EdgeLayer);

    private Touch? held;

    public Action<Vector2>? onTouchDown { get; set; }
    public Action<Vector2>? onTouchMove { get; set; }
    public Action<Vector2>? onTouchUp { get; set; }

    /// <summary>Once a frame.</summary>
    public void mouseInput()
    {
        if (held is null)
        {
            held = Run.Current.Input.Touches.Find(Begins);
            if (held is not null)
                onTouchDown?.Invoke(getCurrentMousePosition());
        }
        else if (held.Phase != TouchPhase.Ended)
            onTouchMove?.Invoke(getCurrentMousePosition());
        else
        {
            onTouchUp?.Invoke(getCurrentMousePosition());
            held = null;
        }
    }

    /// <summary>Where the finger is, or was last.</summary>
    public Vector2 getCurrentMousePosition() => InWorld(held?.At ?? Run.Current.Input.Pointer);

    // It comes down on the sheet, or slides onto it from the desk.
    private static bool Begins(Touch touch) =>
        touch.Phase != TouchPhase.Ended && !Run.Current.Pointing.IsTaken(touch.Finger) && IsOnSheet(touch.At) && (touch.Phase == TouchPhase.Began || !IsOnSheet(touch.StartedAt));

    private static bool IsOnSheet(Vector2 view) => Run.Current.Physics.FirstHit(InWorld(view), InWorld(view), edges) is null;

    private static Vector2 InWorld(Vector2 view) => Run.Current.Stage.MainCamera!.ToWorld(view);
}
