namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Swings to and fro around the place where it stands.</summary>
public sealed class TrigonometricMovement : Component
{
    /// <summary>So far to each side, in units.</summary>
    public Vector3 Distance;

    /// <summary>In radians a second.</summary>
    public Vector3 MovementFrequency;

    private Vector3 start;
    private double time;

    protected override void OnCreated() => start = Object.Position;

    // In steps that are alike on every device: balloons lean on it.
    protected override void OnPhysicsStep()
    {
        time += Run.Clock.PhysicsStep;
        var angles = MovementFrequency * (float)time;
        Object.Position = start + Distance * new Vector3(MathF.Sin(angles.X), MathF.Sin(angles.Y), MathF.Sin(angles.Z));
    }
}
