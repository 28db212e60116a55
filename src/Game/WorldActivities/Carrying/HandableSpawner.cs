namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Puts new things into the player's hand.</summary>
public sealed class HandableSpawner : Component
{
    /// <summary>What he held before goes into his bag.</summary>
    [Callable]
    public void AddHandable(int handableid) => RuntimeInventory.Instance.Add(handableid, selectAfter: true);
}
