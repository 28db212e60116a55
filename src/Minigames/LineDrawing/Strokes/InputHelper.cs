namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>Tells what a finger does on the sheet: one at a time, and none that came down on a button. Where it is lifted doesn't matter.</summary>
public sealed class InputHelper
{
    // In view points. Nothing takes away a line that is so long.
    private const float Long = 80;

    private static readonly LayerMask edges = new(DrawingManager.EdgeLayer);

    private Touch? held;
    private bool isLong;
    private Vector2 place;
    private Vector2 screen;

    // Draws nothing more until it is lifted.
    private Touch? slipped;

    public Action<Vector2>? onTouchDown { get; set; }
    public Action<Vector2>? onTouchMove { get; set; }
    public Action<Vector2>? onTouchUp { get; set; }

    /// <summary>It was lifted, but not by the child: he looks at another window. Told in place of the other.</summary>
    public Action? onBrokenOff { get; set; }

    private Lead Lead => field ??= new Lead(Draws);

    // The window has got another shape: now something else lies under the finger.
    private bool HasSlipped => Run.Current.Screen.Size != screen;

    /// <summary>Once a frame.</summary>
    public void mouseInput()
    {
        isLong = held is not null && (isLong || Vector2.Distance(held.At, held.StartedAt) > Long);
        var next = Lead.Among(Run.Current.Input.Touches);
        if (held is null)
        {
            if (next is not { Phase: not TouchPhase.Ended })
                return;

            (held, screen) = (next, Run.Current.Screen.Size);
            onTouchDown?.Invoke(getCurrentMousePosition());
        }
        else if (!HasSlipped && next != held && next is not null) // the ball of the hand was taken for it
        {
            held = next;
            onTouchDown?.Invoke(InWorld(IsOnSheet(next.StartedAt) ? next.StartedAt : next.At));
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

    // It comes down on the sheet, or slides onto it from the desk. Beside a short line it may be the finger to the hand that has begun that.
    private bool Draws(Touch touch) =>
        touch == held || !isLong && touch != slipped && !Run.Current.Pointing.IsTaken(touch.Finger) && IsOnSheet(touch.At) && (held is not null || touch.Phase == TouchPhase.Began || !IsOnSheet(touch.StartedAt));

    private static bool IsOnSheet(Vector2 view) => Run.Current.Physics.FirstHit(InWorld(view), InWorld(view), edges) is null;

    private static Vector2 InWorld(Vector2 view) => Run.Current.Stage.MainCamera!.ToWorld(view);
}
