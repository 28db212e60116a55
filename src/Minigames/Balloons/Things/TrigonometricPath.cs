namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Moves around the place where it stands, again and again.</summary>
public abstract class TrigonometricPath : Component
{
    /// <summary>In units.</summary>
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
        Object.Position = start + Distance * new Vector3(Way(angles.X), Way(angles.Y), Way(angles.Z));
    }

    /// <summary>How many distances it is away at this angle.</summary>
    private protected abstract float Way(float angle);
}
