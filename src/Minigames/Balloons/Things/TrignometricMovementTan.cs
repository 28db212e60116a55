namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Comes from far away, is slow where it stands, and leaves at the other side, again and again.</summary>
public sealed class TrignometricMovementTan : Component
{
    /// <summary>How far it gets in its first eighth of a round, in units.</summary>
    public Vector3 Distance;

    /// <summary>In radians a second. It comes twice in each round.</summary>
    public Vector3 MovementFrequency;

    private Vector3 start;
    private double time;

    protected override void OnCreated() => start = Object.Position;

    protected override void OnFrame()
    {
        time += Run.Clock.FrameTime;
        var angles = MovementFrequency * (float)time;
        Object.Position = start + Distance * new Vector3(MathF.Tan(angles.X), MathF.Tan(angles.Y), MathF.Tan(angles.Z));
    }
}
