namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>Where energy comes from.</summary>
public sealed class EnergySource : Component
{
    public bool reset;
    public bool breakerOn;
    public bool sendMessageToDuvuz;
}
