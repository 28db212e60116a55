namespace Lumenwise.Game.WorldState.Goals;

// The lists of things to do. What is done of them is kept beside the authored table, in the form that is stored.
public sealed partial class AnnouncementManager
{
    /// <summary>Starts all lists anew.</summary>
    public void SetTaskListDataInfo()
    {
        Run.Log.Write("Debug: TaskListDataInfoList generating...");
        taskListDataInfoList = [.. taskListInfo.Select(list => new TaskListDataInfo
        {
            name = list.name,
            sceneName = list.sceneName,
            isAllTaskCompleted = list.isAllTaskCompleted,
            taskDataInfo = [.. list.taskInfo.Select(task => new TaskDataInfo
            {
                alreadyExist = task.alreadyExist,
                isTaskCompleted = task.isTaskCompleted,
                taskListInfoIndex = task.taskListInfoIndex,
                taskInfoIndex = task.taskInfoIndex,
                currentTaskCount = task.currentTaskCount,
                totalTaskCount = task.totalTaskCount,
            })],
        })];
    }

    /// <summary>Counts one step of a task, in the list that the story has chosen.</summary>
    [Callable]
    public void UpdateTaskList(int taskInfoIndex)
    {
        if (taskListDataInfoList is not [{ taskDataInfo.Count: > 0 }, ..])
            SetTaskListDataInfo();
        var tasks = taskListDataInfoList.ElementAtOrDefault(Run.Story.TaskList)?.taskDataInfo;
        if (tasks?.ElementAtOrDefault(taskInfoIndex) is not { } task)
        {
            Run.Log.Write($"There is no task {taskInfoIndex} in list {Run.Story.TaskList}.", LogType.Warning);
            return;
        }

        task.currentTaskCount = Math.Min(task.currentTaskCount + 1, task.totalTaskCount);
        task.isTaskCompleted |= task.currentTaskCount == task.totalTaskCount;
    }

    public void ClearTaskListData()
    {
        foreach (var list in taskListInfo)
        {
            list.isAllTaskCompleted = false;
            foreach (var task in list.taskInfo)
                (task.isTaskCompleted, task.currentTaskCount) = (false, 0);
        }
    }
}
