namespace Lumenwise.Engine.Animation;

/// <summary>Follows a goal as on a damped spring: quickly from afar, gently near it, and never beyond.</summary>
public static class Damping
{
    // How exactly the polynomial below falls off like a power of e: enough for any eye, and the same on every machine.
    private const float Second = 0.48f;
    private const float Third = 0.235f;

    /// <summary>One step on the way.</summary>
    /// <param name="speed">Kept by the caller from step to step. It begins with 0.</param>
    /// <param name="time">About how many seconds it is behind a goal that moves.</param>
    /// <param name="seconds">How long this step is.</param>
    public static float Follow(float from, float goal, ref float speed, float time, double seconds)
    {
        if (seconds <= 0)
            return from;

        var (passed, pull) = ((float)seconds, 2 / Math.Max(0.0001f, time));
        var x = pull * passed;
        var kept = 1 / (1 + x + Second * x * x + Third * x * x * x);
        var away = from - goal;
        var drive = (speed + pull * away) * passed;
        speed = (speed - pull * drive) * kept;
        var next = goal + (away + drive) * kept;
        if (goal - from > 0 != next > goal)
            return next;

        speed = 0;
        return goal;
    }

    /// <summary>The same in all directions.</summary>
    public static Vector3 Follow(Vector3 from, Vector3 goal, ref Vector3 speed, float time, double seconds) => new(
        Follow(from.X, goal.X, ref speed.X, time, seconds),
        Follow(from.Y, goal.Y, ref speed.Y, time, seconds),
        Follow(from.Z, goal.Z, ref speed.Z, time, seconds));
}
