namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>What deferred steps of the ball games wait for. A wait is a plain value, so that none has to be kept.</summary>
public static class Yielders
{
    public static Wait EndOfFrame => Wait.FrameEnd;

    public static Wait FixedUpdate => Wait.PhysicsStep;

    /// <param name="seconds">Game time.</param>
    public static Wait Get(double seconds) => Wait.Seconds(seconds);
}
