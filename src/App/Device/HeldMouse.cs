namespace Lumenwise.App.Device;

/// <summary>Stands for a device in the hand: while the second button is held, the mouse shakes, tilts and lifts it.</summary>
internal sealed class HeldMouse(Action<InputEvent> take)
{
    // View points: to the side until it lies on its edge, and in one move for the earth's pull once more.
    private const float WayToEdge = 300;
    private const float WayToPull = 18;

    private static readonly Vector3 upright = new(0, -1, 0);

    private Vector2? heldAt;
    private Vector2 last;

    public void Take(InputEvent happened)
    {
        take(happened);
        switch (happened)
        {
            case MouseButtonEvent { MouseButton: 1, IsDown: true }:
                heldAt = last;
                break;
            case MouseButtonEvent { MouseButton: 1 }:
                heldAt = null;
                take(new MotionEvent(upright, Vector3.Zero));
                break;
            case MoveEvent move:
                if (heldAt is { } start)
                    take(Feel(move.At - start, move.At - last));
                last = move.At;
                break;
        }
    }

    private static MotionEvent Feel(Vector2 way, Vector2 step)
    {
        var side = Math.Clamp(way.X / WayToEdge, -1, 1);
        var pull = new Vector3(side, -MathF.Sqrt(1 - side * side), 0);
        return new MotionEvent(pull + new Vector3(step.X, -step.Y, 0) / WayToPull, Vector3.Zero);
    }
}
