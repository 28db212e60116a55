namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>Tells what a finger does on the sheet: one at a time, and only one that came down there. Where it is lifted doesn't matter.</summary>
public sealed class InputHelper
{
    private Touch? held;

    public delegate void TouchOperation(Vector2 position);

    public TouchOperation? onTouchDown { get; set; }
    public TouchOperation? onTouchMove { get; set; }
    public TouchOperation? onTouchUp { get; set; }

    /// <summary>Once a frame.</summary>
    public void mouseInput()
    {
        var run = Run.Current;
        held ??= run.Input.Touches.Find(touch => touch.Phase == TouchPhase.Began && !run.Pointing.IsTaken(touch.Finger));
        switch (held?.Phase)
        {
            case TouchPhase.Began:
                onTouchDown?.Invoke(getCurrentMousePosition());
                break;
            case TouchPhase.Held:
                onTouchMove?.Invoke(getCurrentMousePosition());
                break;
            case TouchPhase.Ended:
                onTouchUp?.Invoke(getCurrentMousePosition());
                held = null;
                break;
        }
    }

    /// <summary>Where the finger is, or was last.</summary>
    public Vector2 getCurrentMousePosition() => Run.Current.Stage.MainCamera!.ToWorld(held?.At ?? Run.Current.Input.Pointer);
}
