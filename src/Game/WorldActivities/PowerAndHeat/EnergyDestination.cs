namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>What runs on energy.</summary>
public sealed class EnergyDestination : Component
{
    public double currentTimer;
    public bool oNState;
    public bool oFFState;
    public bool canCheckForTimer;
}
