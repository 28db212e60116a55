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

    /// <summary>A finger that is lifted sooner has not led the ball, but let it jump. In real seconds.</summary>
    private const double LongestTap = 1;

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

    private Touch? hand; // came down beside the finger that led it, and rests
    private bool isLed; // in this step, by a finger that plays
    private int way;
    private int lastKey;
    private bool jumps;

    // In real seconds: when the newest finger came down that has led the ball, or the level began, and when one was on the arrows.
    private double newest;
    private double lastArrow;

    protected override void OnFirstFrame() => newest = Run.Clock.RealTime;

    protected override void OnPhysicsStep()
    {
        var (nextWay, nextJumps) = (KeyWay(), Run.Input.IsKeyHeld(Keys.Up) || Run.Input.IsKeyHeld(Keys.Space) || Run.Input.IsKeyHeld(Keys.W));
        var latest = double.NegativeInfinity;
        isLed = false;
        foreach (var touch in Run.Input.Touches)
        {
            if (touch.Phase == TouchPhase.Ended || Run.Pointing.IsTaken(touch.Finger))
                continue;

            var (itsWay, itsJump) = Read(touch);
            nextJumps |= itsJump;
            isLed |= itsWay is not null && !touch.Rests;
            hand = isLed && touch.Rests && touch.StartedTime > latest ? touch : hand;
            if (itsWay is not null && touch.StartedTime >= latest)
                (nextWay, latest) = (itsWay.Value, touch.StartedTime);
        }

        if (Run.Clock.RealTime > latest + LongestTap)
            newest = Math.Max(newest, latest);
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

    // A thumb that slides from one arrow to the other steers on.
    private (int? Way, bool Jumps) Read(Touch touch)
    {
        var canvas = Object.Canvas!;
        var (began, now) = (canvas.FromView(touch.StartedAt), canvas.FromView(touch.At));
        if (jump.Covers(began))
            return (null, true);
        if (arrows.Covers(began))
        {
            lastArrow = Run.Clock.RealTime;
            return (arrows.Object.WorldPlace.Inward(now).X < arrows.Box.Middle.X ? -1 : 1, false);
        }

        if (!Calls(touch))
            return (null, false);

        var there = Run.Stage.MainCamera!.ToWorld(touch.At) - ball.Object.WorldPosition.Flat;
        return (MathF.Abs(there.X) < Near ? 0 : MathF.Sign(there.X), there.Y * ball.Up > High);
    }

    // Whoever uses the arrows may rest his hand on the level. Without them it calls the ball until another finger has led it, or does so now.
    private bool Calls(Touch touch) => touch.StartedTime >= lastArrow && !(touch.Rests && (isLed || touch == hand || touch.StartedTime < newest));
}
