namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Swings to and fro, as far to each side.</summary>
public sealed class TrigonometricMovement : TrigonometricPath
{
    private protected override float Way(float angle) => MathF.Sin(angle);
}
