/*
 * Keeps a tree's two flags across a save. TickleTree becomes ready only when a count equals its
 * number exactly, so a forgotten treeReady might not come back once the count has moved on.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.Garden;

public sealed class TickleTreeData : RememberData
{
    public bool activatedAnimation;
    public bool treeReady;
}

public sealed class RememberTickleTree : RememberSibling<TickleTree, TickleTreeData>
{
    protected override void Save(TickleTreeData data) =>
        (data.activatedAnimation, data.treeReady) =
        (Sibling.activatedAnimation, Sibling.treeReady);

    protected override void Restore(TickleTreeData data) =>
        (Sibling.activatedAnimation, Sibling.treeReady) =
        (data.activatedAnimation, data.treeReady);
}
