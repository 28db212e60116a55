namespace Lumenwise.Game.WorldState.Goals;

/// <summary>One step of a task is done. The lists of tasks stand beside the goals.</summary>
[Title("Count Task")]
public sealed class ActionCountTask : AdventureAction
{
    public required int list;
    public required int task;

    protected override void Act()
    {
        Run.Story.TaskList = list;
        AnnouncementManager.Instance.UpdateTaskList(task);
    }
}
