using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>One thing to do.</summary>
public sealed class TaskPanel : Component
{
    public required Label taskName;

    /// <summary>"2/3".</summary>
    public required Label taskInfoText;

    public required Image taskImage;

    /// <summary>A tick.</summary>
    public required Image completedTaskImage;

    /// <summary>In the tick's place, until it is done.</summary>
    public required Image taskMark;

    // How the row looks when it is done, and when it is the next to be done.
    public required Art done;
    public required Art now;
    public required Art markNow;

    internal void Show(TaskInfo task, TaskDataInfo state, bool isNext)
    {
        taskName.text = task.name;
        taskInfoText.text = $"{state.currentTaskCount}/{state.totalTaskCount}";
        taskImage.art = task.taskImage;
        completedTaskImage.Object.Shown = state.isTaskCompleted;
        if (state.isTaskCompleted)
            Object.Get<Image>()!.art = done;
        else if (isNext)
            (Object.Get<Image>()!.art, taskMark.art) = (now, markNow);
    }
}
