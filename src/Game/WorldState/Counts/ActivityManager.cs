using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldState.Counts;

/// <summary>Counts what was done where, and keeps the places seen and the spells learned.</summary>
public sealed class ActivityManager : Component
{
    private static readonly PerRun<List<string>> repeatOnlyOnRestartActivities = new(() => []);
    private static readonly PerRun<Action?> onMapUnlocked = new();

    /// <summary>A place that has a map was seen for the first time.</summary>
    public static ref Action? OnMapUnlocked => ref onMapUnlocked.Value;

    /// <summary>One record for each place.</summary>
    public List<SceneData> sceneData = [];

    private List<string> unlockedScenes = [];
    private List<Spells> completedSpells = [];

    public static ref List<SceneData> SceneData => ref ActivityManager.Instance.sceneData;

    /// <summary>The places that the player has seen, in that order.</summary>
    public static ref List<string> UnlockedScenes => ref ActivityManager.Instance.unlockedScenes;

    /// <summary>In the order of learning, each once.</summary>
    public static ref List<Spells> CompletedSpells => ref ActivityManager.Instance.completedSpells;

    /// <summary>Names of things that are spent until the program starts again.</summary>
    public static ref List<string> RepeatOnlyOnRestartActivities => ref repeatOnlyOnRestartActivities.Value;

    public static int TotalActivityCountInCurrentScene => RecordOf(CurrentScene)?.totalActivityCount ?? 0;

    private static string CurrentScene => Run.Current.Scenes.Current.Name;

    /// <summary>Counts something done in the place on screen. Then another spell or tale may be ready.</summary>
    public static void IncrementActivityCount(ActivityNames activityName)
    {
        var here = SceneData.FindAll(record => record.sceneName == CurrentScene);
        foreach (var record in here)
        {
            if (activityName == ActivityNames.TreasureRoomDoor)
                Run.Current.Log.Write("Treasure Room ");
            record.totalActivityCount++;
            record[activityName]++;
            if (activityName == ActivityNames.Boiler)
                Run.Current.Log.Write($"Broiler activity count added - {record[activityName]}");
        }

        AnnouncementManager.CheckForSpellsAndTales();
    }

    /// <summary>How often it was done in the place on screen, or in another one.</summary>
    public static int ReturnIndividualActivityCount(ActivityNames activityName, bool isDifferentScene = false, string sceneName = "")
    {
        var (log, count) = (Run.Current.Log, CountOf(activityName, isDifferentScene ? sceneName : ""));
        log.Write($"from activity manager Scene name {sceneName}");
        log.Write($"from activity manager Activity name {activityName}");
        log.Write($"from activity manager Different Scene {isDifferentScene}");
        if (activityName == ActivityNames.Boiler)
            log.Write($"Boiler activity count: {count}");
        log.Write($"from activity manager activity count: {count}");
        return count;
    }

    /// <summary>The same for those who ask again and again.</summary>
    internal static int CountOf(ActivityNames activityName, string sceneName = "") => RecordOf(sceneName.Length > 0 ? sceneName : CurrentScene)?[activityName] ?? 0;

    /// <summary>All pieces of the picture, or all tales, wherever they were done.</summary>
    public static int GetCompletedActivityCount(ActivityNames activityName) =>
        activityName is ActivityNames.Mural or ActivityNames.WizardsTale ? SceneData.Sum(record => record[activityName]) : 0;

    /// <summary>Whether the child has been asked how it likes the place on screen.</summary>
    public static bool CurrentSceneFeedbackState() => RecordOf(CurrentScene)?.feedbackDisplayed ?? false;

    public static void SetFeedbackValue(bool state)
    {
        foreach (var record in SceneData.Where(record => record.sceneName == CurrentScene))
            record.feedbackDisplayed = state;
    }

    public static void AddSpellToList(Spells spellName)
    {
        if (CompletedSpells.Contains(spellName))
            return;

        CompletedSpells.Add(spellName);
    }

    public static void AddToRestartState(string activity)
    {
        if (!RestartActivitiesState(activity))
            RepeatOnlyOnRestartActivities.Add(activity);
    }

    public static bool RestartActivitiesState(string activity) => RepeatOnlyOnRestartActivities.Contains(activity);

    public static void ClearActivityData()
    {
        SceneData.ForEach(record => record.Clear());
        Run.Current.Log.Write("clear activity data happends");
    }

    /// <summary>Takes stored records over. Places that they lack begin at nothing. Gives back those of unknown places.</summary>
    internal static List<SceneData> Restore(List<SceneData> records)
    {
        ClearActivityData();
        List<SceneData> unknown = [];
        foreach (var saved in records)
        {
            var number = SceneData.FindIndex(record => record.sceneName == saved.sceneName);
            if (number >= 0)
                SceneData[number] = saved;
            else
                unknown.Add(saved);
        }

        return unknown;
    }

    /// <summary>Takes a loaded game's places over. The cloud knows them already.</summary>
    internal static void RestoreUnlockedScenes(List<string> scenes) => ActivityManager.Instance.unlockedScenes = scenes;

    [Callable]
    public void ClearIGMData()
    {
        foreach (var record in sceneData)
            record[ActivityNames.IGMPositive] = record[ActivityNames.IGMNegative] = 0;
        Run.Log.Write("Clear IGM Data");
    }

    /// <summary>Shows that there is a new map, if the place has one.</summary>
    public void NotifyMapUnlocked(string sceneName)
    {
        if (AnnouncementManager.Instance.mapInfo.Exists(map => map.sceneName == sceneName))
            OnMapUnlocked?.Invoke();
    }

    protected override void OnCreated() => Metrics.CountSpells = () => completedSpells.Count;
    protected override void OnEnabled() => Run.Scenes.Loaded += NoteScene;
    protected override void OnDisabled() => Run.Scenes.Loaded -= NoteScene;

    // Asked in each frame: so it leaves no garbage.
    private static SceneData? RecordOf(string sceneName)
    {
        foreach (var record in SceneData)
            if (record.sceneName == sceneName)
                return record;

        return null;
    }

    private void NoteScene()
    {
        var name = CurrentScene;
        if (unlockedScenes.Contains(name) || !name.Contains("QEV") || name is "QEV_LoadingScreen" or "QEV_Introduction")
            return;

        unlockedScenes.Add(name);
        NotifyMapUnlocked(name);
    }
}
