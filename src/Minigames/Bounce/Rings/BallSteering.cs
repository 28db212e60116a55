using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>
/// Steers the ball with whatever a child has: arrow keys, two thumbs on the buttons, or one finger or mouse on the level, to which it comes.
/// Whichever side was pressed last counts.
/// </summary>
public sealed class BallSteering : Component
{
    /// <summary>Nearer to the finger it stands still, in units.</summary>
    private const float Near = 0.3f;

    /// <summary>A finger so far above the ball lets it jump.</summary>
    private const float High = 1.4f;

    public required MainCharacterController ball;

    /// <summary>Where a left thumb may be: both arrows, and some room around them.</summary>
    public required Frame arrows;

    /// <summary>The same for the right thumb.</summary>
    public required Frame jump;

    /// <summary>Look pressed meanwhile.</summary>
    public required GameObject leftLook;

    public required GameObject rightLook;
    public required GameObject jumpLook;

    private const float Pressed = 0.9f;

    private Touch? thumb; // on the arrows
    private int way;
    private int lastKey;
    private bool jumps;

    private Lead Lead => field ??= new Lead(Calls, isHeld: true);

    protected override void OnPhysicsStep()
    {
        thumb = null;
        foreach (var touch in Run.Input.Touches)
            thumb = IsHeld(touch) && IsOn(arrows, touch) ? touch : thumb;
        var finger = Lead.Among(Run.Input.Touches);
        var nextWay = thumb is not null ? SideOf(thumb) : finger is not null ? WayTo(finger) : KeyWay();
        var nextJumps = Run.Input.IsKeyHeld(Keys.Up) || Run.Input.IsKeyHeld(Keys.Space) || Run.Input.IsKeyHeld(Keys.W);
        foreach (var touch in Run.Input.Touches)
            nextJumps |= IsHeld(touch) && (IsOn(jump, touch) || !IsOn(arrows, touch) && IsAbove(touch) && (touch == finger || touch.Does != Doing.Rests));
        if (nextWay != way)
        {
            ball.OnMoveUp(way);
            ball.OnMoveDown(nextWay);
            way = nextWay;
        }

        if (nextJumps != jumps)
        {
            if (nextJumps)
                ball.OnJumpDown();
            else
                ball.OnJumpUp();
            jumps = nextJumps;
        }
    }

    // A ball that was lost comes back at rest, whatever is still held down: the buttons say so.
    protected override void OnFrame()
    {
        Press(leftLook, ball.Steering < 0);
        Press(rightLook, ball.Steering > 0);
        Press(jumpLook, ball.IsJumpHeld);
    }

    private static void Press(GameObject look, bool isPressed)
    {
        var scale = isPressed ? Pressed : 1;
        if (look.Scale.X != scale)
            look.Scale = new Vector3(scale, scale, 1);
    }

    private int KeyWay()
    {
        var (left, right) = (Run.Input.IsKeyHeld(Keys.Left) || Run.Input.IsKeyHeld(Keys.A), Run.Input.IsKeyHeld(Keys.Right) || Run.Input.IsKeyHeld(Keys.D));
        if (left && right)
            return -lastKey;

        return lastKey = left ? -1 : right ? 1 : 0;
    }

    private bool IsHeld(Touch touch) => touch.Phase != TouchPhase.Ended && !Run.Pointing.IsTaken(touch.Finger);
    private bool IsOn(Frame buttons, Touch touch) => buttons.Covers(Object.Canvas!.FromView(touch.StartedAt));

    // A thumb that slides from one arrow to the other steers on.
    private int SideOf(Touch thumb) => arrows.Object.WorldPlace.Inward(Object.Canvas!.FromView(thumb.At)).X < arrows.Box.Middle.X ? -1 : 1;

    // To where it is, on the level. Whoever steers by the arrows takes the lead from it, and whoever taps above the ball beside it only lets that jump.
    private bool Calls(Touch touch) => thumb is null && IsHeld(touch) && !IsOn(jump, touch) && (Lead.Finger is null || touch == Lead.Finger || !IsAbove(touch));

    private int WayTo(Touch finger) => To(finger).X is var way && MathF.Abs(way) < Near ? 0 : MathF.Sign(way);
    private bool IsAbove(Touch touch) => To(touch).Y * ball.Up > High;
    private Vector2 To(Touch touch) => Run.Stage.MainCamera!.ToWorld(touch.At) - ball.Object.WorldPosition.Flat;
}
