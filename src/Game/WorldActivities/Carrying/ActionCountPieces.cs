using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Tells a task how many pieces of the picture were found: those on the wall, and those that the player carries.</summary>
[Title("Count Pieces")]
public sealed class ActionCountPieces : AdventureAction
{
    public required int list;
    public required int task;

    protected override void Act()
    {
        var carried = RuntimeInventory.Instance.Carried.Where(item => HandableItem.KindOf(item.id).IsPieceOfPicture).Sum(item => item.count);
        AnnouncementManager.Instance.SetTaskCount(list, task, ActivityManager.GetCompletedActivityCount(ActivityNames.Mural) + carried);
    }
}
