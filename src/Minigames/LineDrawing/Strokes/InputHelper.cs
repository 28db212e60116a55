namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>Tells what a finger does on the sheet: one at a time, and none that came down on a button. Where it is lifted doesn't matter.</summary>
public sealed class InputHelper
{
    // In view points. A hand that rests on the sheet rolls a little: whoever goes so much farther draws. Once a line is long, nothing takes it away.
    private const float Farther = 30;
    private const float Long = 80;

    private static readonly LayerMask edges = new(DrawingManager.EdgeLayer);

    private Touch? held;
    private float gone; // the farthest that it was from where it came down
    private Vector2 place;
    private Vector2 screen;
    private double since; // whoever was there before rests

    // Draws nothing more until it is lifted.
    private Touch? slipped;

    public Action<Vector2>? onTouchDown { get; set; }
    public Action<Vector2>? onTouchMove { get; set; }
    public Action<Vector2>? onTouchUp { get; set; }

    /// <summary>It was lifted, but not by the child: he looks at another window. Told in place of the other.</summary>
    public Action? onBrokenOff { get; set; }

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
            if (held is null)
                return;

            (gone, since) = (0, held.StartedTime);
            onTouchDown?.Invoke(getCurrentMousePosition());
        }
        else if (!HasSlipped && FindPen() is { } pen)
        {
            (held, gone) = (pen, 0);
            onTouchDown?.Invoke(InWorld(IsOnSheet(pen.StartedAt) ? pen.StartedAt : pen.At));
        }
        else if (held.Phase != TouchPhase.Ended && !HasSlipped)
            onTouchMove?.Invoke(getCurrentMousePosition());
        else
        {
            if (Run.Current.Clock.IsAway)
                onBrokenOff?.Invoke();
            else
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

    /// <summary>The finger that draws, if the ball of its hand was taken for it.</summary>
    private Touch? FindPen()
    {
        gone = MathF.Max(gone, Way(held!));
        if (gone > Long)
            return null;

        foreach (var touch in Run.Current.Input.Touches)
            if (touch.StartedTime >= since && Way(touch) > gone + Farther && touch != slipped && !Run.Current.Pointing.IsTaken(touch.Finger) && IsOnSheet(touch.At))
                return touch;

        return null;
    }

    private static float Way(Touch touch) => Vector2.Distance(touch.At, touch.StartedAt);

    private static bool IsOnSheet(Vector2 view) => Run.Current.Physics.FirstHit(InWorld(view), InWorld(view), edges) is null;

    private static Vector2 InWorld(Vector2 view) => Run.Current.Stage.MainCamera!.ToWorld(view);
}
