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
                name = task.name,
            })],
        })];
    }

    /// <summary>Takes over what is stored of the lists. Tasks that came into the game since are still to do. Gives back the lists that it doesn't know.</summary>
    internal List<TaskListDataInfo> RestoreTasks(List<TaskListDataInfo> saved)
    {
        SetTaskListDataInfo();
        var left = saved.ToList();
        foreach (var list in taskListDataInfoList)
        {
            if (saved.Find(one => (one.name, one.sceneName) == (list.name, list.sceneName)) is not { } before)
                continue;

            left.Remove(before);
            list.isAllTaskCompleted = before.isAllTaskCompleted;
            list.unknownTasks = Match(list.taskDataInfo, [.. before.taskDataInfo, .. before.unknownTasks], one => one.name, static (task, done) =>
                (task.isTaskCompleted, task.currentTaskCount) = (done.isTaskCompleted, Math.Min(done.currentTaskCount, task.totalTaskCount)));
        }

        return left;
    }

    /// <summary>Counts one step of a task, in the list that the story has chosen.</summary>
    [Callable]
    public void UpdateTaskList(int taskInfoIndex)
    {
        if (FindTask(Run.Story.TaskList, taskInfoIndex) is { } task)
            Count(task, task.currentTaskCount + 1);
    }

    /// <summary>So much of a task is done. What was done stays done.</summary>
    public void SetTaskCount(int list, int task, int count)
    {
        if (FindTask(list, task) is { } found)
            Count(found, Math.Max(found.currentTaskCount, count));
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

    private static void Count(TaskDataInfo task, int count)
    {
        task.currentTaskCount = Math.Min(count, task.totalTaskCount);
        task.isTaskCompleted |= task.currentTaskCount == task.totalTaskCount;
    }

    private TaskDataInfo? FindTask(int list, int number)
    {
        if (taskListDataInfoList is not [{ taskDataInfo.Count: > 0 }, ..])
            SetTaskListDataInfo();
        var task = taskListDataInfoList.ElementAtOrDefault(list)?.taskDataInfo.ElementAtOrDefault(number);
        if (task is null)
            Run.Log.Write($"There is no task {number} in list {list}.", LogType.Warning);
        return task;
    }
}
