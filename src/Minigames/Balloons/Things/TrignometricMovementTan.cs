namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Comes from far away, is slow where it stands, and leaves at the other side.</summary>
public sealed class TrignometricMovementTan : TrigonometricPath
{
    private protected override float Way(float angle) => MathF.Tan(angle);
}
