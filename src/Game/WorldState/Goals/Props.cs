namespace Lumenwise.Game.WorldState.Goals;

/// <summary>What a figure holds, wears or lacks for a while: parts of its drawing that come and go. Lists give and take them; the story tells which are there whenever the player comes.</summary>
public sealed class Props : Component
{
    private const double LookTime = 0.25; // game seconds

    public List<StoryProp> inStory = [];

    private readonly Dictionary<StoryProp, bool> dues = [];
    private double nextLook;
    private GameObject? place;

    /// <summary>Shows the part of that name, or all that begin with it: "pink" is "pink-head", "pink-tail" and so on.</summary>
    [Callable]
    public void Take(string part) => Show(part, true);

    [Callable]
    public void Drop(string part) => Show(part, false);

    protected override void OnFrame()
    {
        var isNewPlace = place != Run.Scenes.Current;
        if (Run.Clock.GameTime < nextLook && !isNewPlace)
            return;

        nextLook = Run.Clock.GameTime + LookTime;
        place = Run.Scenes.Current;
        foreach (var prop in inStory)
        {
            // What a list has given or taken stays so until the story changes it, or another place comes.
            var isDue = prop.IsDue;
            if (isNewPlace || dues[prop] != isDue)
                Show(prop.part, isDue);
            dues[prop] = isDue;
        }
    }

    private void Show(string part, bool isThere)
    {
        var parts = Object.Branch().FindAll(one => one.Name == part);
        if (parts.Count == 0)
            parts = Object.Branch().FindAll(one => one.Name.StartsWith($"{part}-", StringComparison.Ordinal));
        if (parts.Count == 0)
            Run.Log.Write($"{Object.Name} has no \"{part}\".", LogType.Warning);
        parts.ForEach(one => one.Shown = isThere);
    }
}

/// <summary>When a part is there.</summary>
public sealed class StoryProp
{
    public required string part;

    /// <summary>From this goal on.</summary>
    [GoalNumber] public int fromGoal;

    /// <summary>Until this one comes. With 0 only lists give it.</summary>
    [GoalNumber] public int untilGoal = int.MaxValue;

    /// <summary>It also goes as soon as this is done: the number of a list of tasks, and the task's own.</summary>
    public List<int> untilTask = [];

    internal bool IsDue => Run.Current.Story.CurrentGoal is var goal && goal >= fromGoal && goal < untilGoal && !IsTaskDone;

    private bool IsTaskDone => untilTask is [var list, var task] && Run.Current.Newest<AnnouncementManager>() is not null
        && AnnouncementManager.TaskListDataInfoList.ElementAtOrDefault(list)?.taskDataInfo.ElementAtOrDefault(task) is { isTaskCompleted: true };
}
