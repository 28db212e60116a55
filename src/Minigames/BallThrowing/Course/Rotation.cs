namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Turns all the time.</summary>
public sealed class Rotation : Component
{
    private const float UsualFrames = 60; // in a second

    /// <summary>In degrees, for a sixtieth of a second.</summary>
    public float axis;

    protected override void OnFrame() => Object.Turn += axis * UsualFrames * (float)Run.Clock.FrameTime;
}
