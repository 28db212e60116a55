using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Tells the player how the story stands: the goal, spells and tales that wait, tasks, maps and news.</summary>
public sealed partial class AnnouncementManager : Component, IChecked
{
    /// <summary>Game seconds from a new scene, or from something done, until spells and tales are looked up.</summary>
    private const double LookupTime = 0.1;

    /// <summary>Game seconds from a load until the goal shows again.</summary>
    private const double GoalDelay = 1;

    private const int KeptLogLines = 5000;

    private static readonly PerRun<Action<bool, int>?> onGoalAvailable = new();
    private static readonly PerRun<Action<bool, int>?> onGoalShownAgain = new();
    private static readonly PerRun<Action<bool>?> onSpellAvailable = new();
    private static readonly PerRun<Action<bool>?> onWizardsTaleAvailable = new();
    private static readonly PerRun<Action?> onNewsHung = new();

    public List<GoalsData> goalsData = [];

    /// <summary>What is said in place of a goal as soon as only its stone is left to touch.</summary>
    [GoalNumber] public int stoneGoal;

    public List<TaskListInfo> taskListInfo = [];
    public List<MapsInfo> mapInfo = [];
    public List<NotificationData> notificationData = [];
    public List<DashboardNotificationData> dashboardData = [];

    private readonly Queue<LogInfo> logInfoList = [];
    private List<MapsInfo> hiddenAtFirst = [];
    private GoalsData? currentGoal;
    private int currentGoalIndex;
    private bool goalAvailable;
    private List<GoalsRememberData> goalsRememberData = [new()];
    private List<TaskListDataInfo> taskListDataInfoList = [];
    private List<NotificationSaveData> notificationSaveData = [];

    public static ref Action<bool, int>? OnGoalAvailable => ref onGoalAvailable.Value;

    /// <summary>After a load: nothing is new, but the child sees the goal again. False as another game begins: then that of the last one goes.</summary>
    public static ref Action<bool, int>? OnGoalShownAgain => ref onGoalShownAgain.Value;

    public static ref Action<bool>? OnSpellAvailable => ref onSpellAvailable.Value;
    public static ref Action<bool>? OnWizardsTaleAvailable => ref onWizardsTaleAvailable.Value;

    /// <summary>News were hung on the notice board.</summary>
    public static ref Action? OnNewsHung => ref onNewsHung.Value;

    public static List<GoalsData> Goals => AnnouncementManager.Instance.goalsData;
    public static List<TaskListInfo> TaskListInfo => AnnouncementManager.Instance.taskListInfo;
    public static List<NotificationData> NotificationData => AnnouncementManager.Instance.notificationData;
    public static IReadOnlyCollection<LogInfo> LogInfoList => AnnouncementManager.Instance.logInfoList;

    public static bool GoalAvailable { get => AnnouncementManager.Instance.goalAvailable; set => AnnouncementManager.Instance.goalAvailable = value; }

    /// <summary>As it was when progress was last loaded; the newest one is in the story's variable.</summary>
    public static int CurrentGoalIndex { get => AnnouncementManager.Instance.currentGoalIndex; set => AnnouncementManager.Instance.currentGoalIndex = value; }

    public static string CurrentGoal => Told?.goal ?? "";
    public static string CurrentClue => Told?.clue ?? "";
    public static Color CurrentClueClolor => Told?.clueFontColor ?? Color.White;
    public static bool IsClueIncluded => Told?.isClueIncluded ?? false;

    private static GoalsData? Told => InWordsForNow(AnnouncementManager.Instance.currentGoal);

    /// <summary>The goal as it is stored: only the first counts. Setting it brings the goal back.</summary>
    public static List<GoalsRememberData> GoalsRememberData
    {
        get => AnnouncementManager.Instance.goalsRememberData;
        set => AnnouncementManager.Instance.Restore(value);
    }

    public static ref List<TaskListDataInfo> TaskListDataInfoList => ref AnnouncementManager.Instance.taskListDataInfoList;

    /// <summary>Which news hang on the board, one flag each.</summary>
    public static ref List<NotificationSaveData> NotificationSaveData => ref AnnouncementManager.Instance.notificationSaveData;

    /// <summary>Places that the story has put on the map: at first they are hidden there.</summary>
    internal static List<string> ShownMaps => [.. AnnouncementManager.Instance.hiddenAtFirst.Where(map => !map.hideMap).Select(map => map.sceneName)];

    public IEnumerable<string> FindMistakes() => goalsData.Count <= Whereabouts.AfterTheTale
        ? []
        : [$"the tale ends with goal {Whereabouts.AfterTheTale - 1}: put none behind it, nor between others, as saves know them by number. Something beside the story is a task (docs/story.md)"];

    /// <summary>The goal itself, or what is said in its place.</summary>
    internal static GoalsData? InWordsForNow(GoalsData? goal) => goal is { IsDeedDone: true } && Run.Current.Newest<Guide>() is not { IsStoneAsleep: true } ? Goals[AnnouncementManager.Instance.stoneGoal] : goal;

    /// <summary>Makes a goal the current one, wherever the child is, and saves.</summary>
    public static void AnnounceGoalAvailable(bool availablility, int messageIndex)
    {
        var manager = AnnouncementManager.Instance;
        if (!manager.TryShow(messageIndex))
            return;

        if (availablility)
            Chronicle.Tell("GoalAnnouncer", "Announce", Goals[messageIndex].goal);
        var remembered = manager.goalsRememberData[0];
        (remembered.goalAvailable, remembered.currentGoalIndex, remembered.goal) = (true, messageIndex, Goals[messageIndex].goal);
        GoalAvailable = manager.HasPlace(messageIndex);
        OnGoalAvailable?.Invoke(availablility && GoalAvailable, messageIndex);
        manager.Run.Story.CurrentGoal = messageIndex;
        SaveSystem.SaveAutoSave();
    }

    /// <summary>Takes the current goal back, whatever its number.</summary>
    public static void DenounceGoal(int index)
    {
        AnnouncementManager.Instance.goalsRememberData[0].goalAvailable = false;
        GoalAvailable = false;
        OnGoalAvailable?.Invoke(false, 0);
    }

    [Callable]
    public void DenounceTheGoal() => DenounceGoal(0);

    [Callable]
    public void TestGoalNotAvailable() => DenounceGoal(0);

    /// <summary>Puts the other wordings on the notice board.</summary>
    [Callable]
    public void TestGoalAvailable()
    {
        foreach (var (news, other) in notificationData.Zip(dashboardData))
            news.notificationText = other.notificationMessage;
    }

    /// <summary>Shows the remembered goal again, a moment after a load.</summary>
    public static void AnnounceGoalOnContinue()
    {
        if (GoalAvailable)
            AnnouncementManager.Instance.Start(AnnouncementManager.Instance.ShowGoalAgain());
    }

    /// <summary>Another game begins. Its house is neither warm nor light until it says so, and the goal on the screen is not its own.</summary>
    internal static void Forget()
    {
        var manager = AnnouncementManager.Instance;
        manager.heatMeterOn = manager.powerMeterOn = false;
        manager.Stop(nameof(TellOfDarkness));
        manager.Stop(nameof(ShowGoalAgain));
        OnGoalShownAgain?.Invoke(false, 0);
    }

    /// <summary>Looks up which spells and tales can be done here.</summary>
    public static void CheckForSpellsAndTales() => AnnouncementManager.Instance.Start(AnnouncementManager.Instance.LookUpSpellsAndTales());

    public static void AnnounceSpellAvailable(bool availability) => OnSpellAvailable?.Invoke(availability);
    public static void AnnounceWizardsTaleAvailable(bool availability) => OnWizardsTaleAvailable?.Invoke(availability);

    /// <summary>Hangs up the news that hung there at first.</summary>
    public void SetNotificationSaveDataInfo() =>
        NotificationSaveData = [.. notificationData.Select(news => new NotificationSaveData { displayNotification = news.displayNotification, notificationText = news.notificationText })];

    /// <summary>Puts these places on the map, and no others. Gives back those that it doesn't know.</summary>
    internal static List<string> ShowMaps(List<string> saved)
    {
        var hidden = AnnouncementManager.Instance.hiddenAtFirst;
        hidden.ForEach(map => map.hideMap = !saved.Contains(map.sceneName));
        return saved.FindAll(place => !hidden.Exists(map => map.sceneName == place));
    }

    /// <summary>Hangs up the news that are stored. Those that came into the game since are as at first. Gives back those that it doesn't know.</summary>
    internal List<NotificationSaveData> RestoreNews(List<NotificationSaveData> saved)
    {
        SetNotificationSaveDataInfo();
        return Match(notificationSaveData, saved, one => one.notificationText, (news, before) => news.displayNotification = before.displayNotification);
    }

    protected override void OnCreated() => hiddenAtFirst = mapInfo.FindAll(map => map.hideMap);

    protected override void OnEnabled()
    {
        if (taskListDataInfoList is not [{ taskDataInfo.Count: > 0 }, ..])
            SetTaskListDataInfo();
        Run.Log.Written += KeepLine;
        Run.Scenes.Loaded += CheckForSpellsAndTales;
    }

    protected override void OnDisabled()
    {
        Run.Log.Written -= KeepLine;
        Run.Scenes.Loaded -= CheckForSpellsAndTales;
        logInfoList.Clear();
    }

    protected override void OnFrame() => CheckMeters();

    // The first of several waiting stones is enough to make the lamp glow; the others say it again.
    private IEnumerator<Wait> LookUpSpellsAndTales()
    {
        yield return Wait.Seconds(LookupTime);
        AnnounceSpellAvailable(false);
        AnnounceWizardsTaleAvailable(false);
        foreach (var stone in Run.Root.FindAll<SleepingStone>())
            if (stone.IsWaiting)
                stone.TellThatItWaits();
    }

    private IEnumerator<Wait> ShowGoalAgain()
    {
        yield return Wait.Seconds(GoalDelay);
        var goal = goalsRememberData[0].currentGoalIndex; // a quick child may have come to the next one
        if (!TryShow(goal))
            yield break;

        OnGoalShownAgain?.Invoke(goalAvailable, goal);
        Run.Story.CurrentGoal = goal;
    }

    private void Restore(List<GoalsRememberData> saved)
    {
        if (saved is not [var first, ..])
            return;

        var before = first.currentGoalIndex;
        // For a while saves had the words for a stone, as they were shown, in place of the goal's own: there the number counts.
        if (goalsData.FindIndex(goal => goal.goal == first.goal) is >= 0 and var number && number != before && number != stoneGoal)
        {
            first.currentGoalIndex = number;
            if (Run.Story.CurrentGoal == before)
                Run.Story.CurrentGoal = number;
        }

        (goalsRememberData, goalAvailable, currentGoalIndex) = (saved, first.goalAvailable && HasPlace(first.currentGoalIndex), first.currentGoalIndex);
    }

    /// <summary>A goal whose place doesn't exist yet waits unseen: once the game has grown, a load brings it.</summary>
    private bool HasPlace(int goal) => goalsData.ElementAtOrDefault(goal) is not { sceneName: { Length: > 0 } place } || Run.Content.HasScene(place);

    // By name, since the game's tables grow and shrink. The place counts in older saves, which have no names, and where nothing but a name has changed: it is read aloud, and was corrected. Gives back what is left.
    private static List<T> Match<T>(List<T> table, List<T> saved, Func<T, string> nameOf, Action<T, T> take) where T : class
    {
        var left = saved.ToList();
        foreach (var (number, one) in table.Index())
        {
            var before = saved.Find(other => nameOf(other) == nameOf(one)) ?? saved.ElementAtOrDefault(number);
            if (before is null || nameOf(before) != nameOf(one) && nameOf(before).Length > 0 && (saved.Count != table.Count || table.Exists(other => nameOf(other) == nameOf(before))))
                continue;

            take(one, before);
            left.Remove(before);
        }

        return left.FindAll(one => nameOf(one).Length > 0);
    }

    private bool TryShow(int goal)
    {
        if (goal >= 0 && goal < goalsData.Count)
        {
            currentGoal = goalsData[goal];
            return true;
        }

        Run.Log.Write($"There is no goal {goal}.", LogType.Warning);
        return false;
    }

    private void KeepLine(LogType type, string line)
    {
        if (logInfoList.Count == KeptLogLines)
            logInfoList.Dequeue();
        logInfoList.Enqueue(new LogInfo(type, line, type is LogType.Error or LogType.Exception ? Environment.StackTrace : ""));
    }
}
