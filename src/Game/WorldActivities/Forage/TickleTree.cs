namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>A tree that likes to laugh.</summary>
public sealed class TickleTree : Component
{
    public bool activatedAnimation;
    public bool treeReady;
}
