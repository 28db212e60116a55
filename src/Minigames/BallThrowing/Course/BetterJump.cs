/*
 * Adds extra downward speed in each frame in which the body is falling, scaled by frame time to
 * suit any frame rate.
 */
namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Falls faster than it rises.</summary>
public sealed class BetterJump : Component
{
    public float fallMultiplayer = 4;

    protected override void OnFrame()
    {
        if (Object.Get<Body>() is { Velocity.Y: < 0 } body)
            body.Velocity += new Vector2(0, Run.Physics.Gravity.Y * fallMultiplayer * (float)Run.Clock.FrameTime);
    }
}
