namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Are exactly so many steps of a task done? So things are counted aloud, whichever comes first.</summary>
[Title("Check Task")]
public sealed class ActionCheckTask : AdventureCheck
{
    public required int list;
    public required int task;
    public required int count;

    protected override bool Check() =>
        AnnouncementManager.TaskListDataInfoList.ElementAtOrDefault(list)?.taskDataInfo.ElementAtOrDefault(task)?.currentTaskCount == count;
}
