using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Things to do in one place.</summary>
public sealed class TaskListInfo
{
    public required string name;
    [PlaceName] public required string sceneName;
    public bool isAllTaskCompleted;
    public List<TaskInfo> taskInfo = [];
}

public sealed class TaskInfo
{
    public required string name;

    /// <summary>It is the same as a task of another list, at these two numbers.</summary>
    public bool alreadyExist;

    public int taskListInfoIndex;
    public int taskInfoIndex;

    /// <summary>How often it must be done.</summary>
    public int totalTaskCount = 1;

    public Art? taskImage;
    public bool isTaskCompleted;
    public int currentTaskCount;
}

/// <summary>What is stored of a task list. Names and order stay.</summary>
public sealed class TaskListDataInfo
{
    public string name = "";
    public bool isAllTaskCompleted;
    [PlaceName] public string sceneName = "";
    public List<TaskDataInfo> taskDataInfo = [];

    /// <summary>Those of another version, which finds them again.</summary>
    public List<TaskDataInfo> unknownTasks = [];
}

public sealed class TaskDataInfo
{
    public bool alreadyExist;
    public bool isTaskCompleted;
    public int taskListInfoIndex;
    public int taskInfoIndex;
    public int currentTaskCount;
    public int totalTaskCount;

    /// <summary>The task's own. Older saves have none.</summary>
    public string name = "";
}
