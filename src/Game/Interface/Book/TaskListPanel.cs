using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>What there is to do in this place, and how much of it is done.</summary>
public sealed class TaskListPanel : Component
{
    /// <summary>Holds the rows.</summary>
    public required GameObject taskListPanelContent;

    public required TaskPanel taskPanel;
    public required Label title;

    /// <summary>Reads the title and all rows.</summary>
    public required TextToSpeechButton ear;

    private bool hasNext;

    /// <summary>The lists of the place on screen, by their numbers.</summary>
    internal static IEnumerable<int> ListsHere => AnnouncementManager.TaskListDataInfoList.Index()
        .Where(list => list.Item.sceneName == Run.Current.Scenes.Current.Name)
        .Select(list => list.Index);

    protected override void OnEnabled()
    {
        SaveSystem.Instance.Arrived += Close;
        if (AnnouncementManager.TaskListDataInfoList is not [{ taskDataInfo.Count: > 0 }, ..])
            AnnouncementManager.Instance.SetTaskListDataInfo();
        (ear.labels, hasNext) = ([title], false);
        foreach (var list in ListsHere)
        {
            title.text = AnnouncementManager.TaskListInfo[list].name;
            foreach (var (task, data) in AnnouncementManager.TaskListDataInfoList[list].taskDataInfo.Index())
                if (data.alreadyExist)
                    Add(data.taskListInfoIndex, data.taskInfoIndex);
                else
                    Add(list, task);
        }
    }

    // It closes when the button that opened it goes away.
    protected override void OnDisabled()
    {
        if (Run.Newest<SaveSystem>() is { } saves)
            saves.Arrived -= Close;
        Object.Shown = false;
        taskListPanelContent.Clear();
    }

    // Whoever touches the place itself has seen enough: the way on may lie below the list.
    protected override void OnFrame()
    {
        foreach (var touch in Run.Input.Touches)
            if (touch.Phase == TouchPhase.Began && Run.Pointing.HolderOf(touch.Finger)?.Canvas is null)
                Object.Shown = false;
    }

    // Another place has other things to do.
    private void Close(bool isLoaded) => Object.Shown = false;

    private void Add(int list, int task)
    {
        var row = taskPanel.Object.Copy(taskListPanelContent).Get<TaskPanel>()!;
        var state = AnnouncementManager.TaskListDataInfoList[list].taskDataInfo[task];
        row.Show(AnnouncementManager.TaskListInfo[list].taskInfo[task], state, isNext: !hasNext && !state.isTaskCompleted);
        hasNext |= !state.isTaskCompleted;
        ear.labels.Add(row.taskName);
    }
}
