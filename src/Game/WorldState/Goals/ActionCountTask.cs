namespace Lumenwise.Game.WorldState.Goals;

/// <summary>One step of a task is done. The lists of tasks stand beside the goals.</summary>
[Title("Count Task")]
public sealed class ActionCountTask : AdventureAction
{
    [Parameter(nameof(listParameterID))] public int list;
    public int listParameterID = -1;

    [Parameter(nameof(taskParameterID))] public int task;
    public int taskParameterID = -1;

    protected override void Act()
    {
        Run.Story.TaskList = list;
        AnnouncementManager.Instance.UpdateTaskList(task);
    }
}
