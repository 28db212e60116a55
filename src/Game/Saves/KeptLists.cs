using System.Globalization;

namespace Lumenwise.Game.Saves;

/// <summary>All progress that is kept beside the save slots. Names are stored: they stay.</summary>
internal static class KeptLists
{
    /// <summary>The item that the sun fills.</summary>
    private const int SolCell = 7;

    public static List<KeptList> All()
    {
        List<KeptList> lists =
        [
            KeptList.Of("GoalData", () => AnnouncementManager.GoalsRememberData, goals => AnnouncementManager.GoalsRememberData = goals is [] ? [new()] : goals),
            KeptList.Of("UnlockedScenesData", () => ActivityManager.UnlockedScenes, scenes => ActivityManager.UnlockedScenes = scenes),
            new("SceneData", () => KeptList.TextOf(ActivityManager.SceneData), ActivityManager.Restore),
            KeptList.Of("SpellsData", () => ActivityManager.CompletedSpells, spells => ActivityManager.CompletedSpells = spells),
            .. GlobalBroadcaster.Instance.Queues.Select(queue => KeptList.Of($"{queue.Kind}", () => queue.Messages, queue.Replace)),
            KeptList.Of("DroppablesData", () => DroppableManager.ItemsDropped, items => DroppableManager.ItemsDropped = items),
            new("NotificationData", () => KeptList.TextOf(AnnouncementManager.NotificationSaveData), RestoreNews),
            new("AvatarData", () => KeptList.TextOf(AvatarManager.AvatarData), RestoreAvatar),
            KeptList.Of("ForageUIBackupInfo", () => ForageUIManager.ForageUIBackupData, places => ForageUIManager.ForageUIBackupData = places),
            KeptList.Of("TimedEventData", () => TimedEventManager.TimedEventInfoList, events => TimedEventManager.TimedEventInfoList = events),
            KeptList.One("NumberOfWordsExposedToData", () => Metrics.NumberOfWordsExposedTo, words => Metrics.NumberOfWordsExposedTo = words),
            KeptList.One("TextToSpeechButtonUsageData", () => Metrics.TextToSpeechButtonUsage, usage => Metrics.TextToSpeechButtonUsage = usage),
            KeptList.One("BackpackItemFeedbackInfo", () => Handable.BackpackItemFeedbackInfo, info => Handable.BackpackItemFeedbackInfo = info),
            KeptList.One("CabinetItemFeedbackInfo", () => Handable.CabinetItemFeedbackInfo, info => Handable.CabinetItemFeedbackInfo = info),
            new("TaskListInfo", () => KeptList.TextOf(AnnouncementManager.TaskListDataInfoList), RestoreTasks),
            new("LastBadgeCompletedTime", () => AdventuresManager.Instance.lastBadgeCompletedTime.ToString("o", CultureInfo.InvariantCulture), RestoreBadgeTime),
            new("NumberOfSolCellItems", () => $"{RuntimeInventory.Instance.Count(SolCell)}", RestoreSolCells),
        ];
        if (CheatController.CanEnableMetricsDebugger)
            lists.AddRange(History());
        return lists;
    }

    private static List<KeptList> History() =>
    [
        KeptList.Of("MetricsData", () => Metrics.MetricInfo, list => Metrics.MetricInfo = list),
        KeptList.Of("AbstractWordsTrainedList", () => Metrics.AbstractWordsTrainedList, list => Metrics.AbstractWordsTrainedList = list),
        KeptList.Of("NumberOfWordsExposedToList", () => Metrics.NumberOfWordsExposedToList, list => Metrics.NumberOfWordsExposedToList = list),
        KeptList.Of("GlossaryUsageList", () => Metrics.GlossaryUsageList, list => Metrics.GlossaryUsageList = list),
        KeptList.Of("TimeSpentInTheGameList", () => Metrics.TimeSpentInTheGameList, list => Metrics.TimeSpentInTheGameList = list),
        KeptList.Of("HintButtonUsageList", () => Metrics.HintButtonUsageList, list => Metrics.HintButtonUsageList = list),
        KeptList.Of("TextToSpeechButtonUsageList", () => Metrics.TextToSpeechButtonUsageList, list => Metrics.TextToSpeechButtonUsageList = list),
        KeptList.Of("WordSkillsPraticeSessionList", () => Metrics.WordSkillsPraticeSessionList, list => Metrics.WordSkillsPraticeSessionList = list),
        KeptList.Of("AbstractWordsUsageTestList", () => Metrics.AbstractWordsUsageTestList, list => Metrics.AbstractWordsUsageTestList = list),
        KeptList.Of("ReadingComprehensionList", () => Metrics.ReadingComprehensionList, list => Metrics.ReadingComprehensionList = list),
        KeptList.Of("ReadingComprehensionListV2", () => Metrics.ReadingComprehensionV2DebugList, list => Metrics.ReadingComprehensionV2DebugList = list),
        KeptList.Of("SpellRecognitionList", () => Metrics.SpellRecognitionDebugList, list => Metrics.SpellRecognitionDebugList = list),
    ];

    private static void RestoreNews(string text)
    {
        var flags = KeptList.ListOf<NotificationSaveData>(text);
        if (flags.Count > 0)
            AnnouncementManager.NotificationSaveData = flags;
        else
            AnnouncementManager.Instance.SetNotificationSaveDataInfo();
    }

    private static void RestoreTasks(string text)
    {
        var tasks = KeptList.ListOf<TaskListDataInfo>(text);
        if (tasks.Count > 0)
            AnnouncementManager.TaskListDataInfoList = tasks;
        else
            AnnouncementManager.Instance.SetTaskListDataInfo();
    }

    private static void RestoreAvatar(string text)
    {
        var faces = KeptList.ListOf<AvatarData>(text);
        if (faces.Count > 0)
            AvatarManager.AvatarData = faces;
        else
            AvatarManager.SetDefaultAvatarData();
    }

    private static void RestoreBadgeTime(string text) => AdventuresManager.Instance.lastBadgeCompletedTime =
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time) ? time : default;

    // The slot's own file holds the bag too: only the difference counts.
    private static void RestoreSolCells(string text)
    {
        if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var count))
            return;

        var missing = count - RuntimeInventory.Instance.Count(SolCell);
        if (missing > 0)
            RuntimeInventory.Instance.Add(SolCell, missing);
        else if (missing < 0)
            RuntimeInventory.Instance.Remove(SolCell, -missing);
    }
}
