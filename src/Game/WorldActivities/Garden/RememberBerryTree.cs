/*
 * Keeps a GoobBerryTree's picked berries and its rest across Save and Restore.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.Garden;

public sealed class BerryTreeData : RememberData
{
    public int berryCount;
    public bool replenishBerries;
    public double currentTimer;
}

public sealed class RememberBerryTree : RememberSibling<GoobBerryTree, BerryTreeData>
{
    protected override void Save(BerryTreeData data) =>
        (data.berryCount, data.replenishBerries, data.currentTimer) = (Sibling.berryCount, Sibling.replenishBerries, Sibling.currentTimer);

    /// <summary>
    /// Sets the field, not the BerryCount property, whose setter would begin a new rest if the
    /// number equalled that of the spawn positions.
    /// </summary>
    protected override void Restore(BerryTreeData data) =>
        (Sibling.berryCount, Sibling.replenishBerries, Sibling.currentTimer) = (data.berryCount, data.replenishBerries, Moments.NotLater(data.currentTimer));
}
