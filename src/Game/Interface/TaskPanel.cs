/*
 * Puts a task's name and picture, with the count and completion from its separate state, onto
 * labels and images in one call.
 */
namespace Lumenwise.Game.Interface;

/// <summary>One thing to do.</summary>
public sealed class TaskPanel : Component
{
    public required Label taskName;

    /// <summary>"2/3".</summary>
    public required Label taskInfoText;

    public required Image taskImage;

    /// <summary>A tick.</summary>
    public required Image completedTaskImage;

    public required Art done;

    internal void Show(TaskInfo task, TaskDataInfo state)
    {
        taskName.text = task.name;
        taskInfoText.text = $"{state.currentTaskCount}/{state.totalTaskCount}";
        taskImage.art = task.taskImage;
        completedTaskImage.Object.Shown = state.isTaskCompleted;
        // Unlike the tick, which is set either way, the panel's own image changes only for a
        // completed task; otherwise it keeps its present art.
        if (state.isTaskCompleted)
            Object.Get<Image>()!.art = done;
    }
}
