/*
 * Builds the tables that tie each stored name to a pair of functions, one that turns live game
 * state into text and one that puts it back. Both methods make new entries at each call, and the
 * functions look up the state only when they run; just the message queues are walked at once, so
 * their broadcaster must exist by then. A growing list remembers records unknown here inside its
 * own entry, so saving must go through the entry that loaded them. Names must differ and hold no
 * underscore, because KeptTexts makes them dictionary keys and cuts them off after a key's last
 * underscore.
 */
using System.Globalization;
using Lumenwise.Game.Avatar;
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldActivities.Carrying;
using Lumenwise.Game.WorldActivities.Forage;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;
using Lumenwise.Game.WorldState.Messages;
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.Saves;

/// <summary>All progress that is kept beside the save slots. Names are stored: they stay.</summary>
internal static class KeptLists
{
    /// <summary>The item that the sun fills.</summary>
    private const int SolCell = 7;

    /// <summary>What is kept for everybody.</summary>
    public static List<KeptList> Progress() =>
    [
        KeptList.Of("GoalData", FirestoreData.GoalsData, () => AnnouncementManager.GoalsRememberData, goals => AnnouncementManager.GoalsRememberData = goals is [] ? [new()] : goals),
        KeptList.Of("UnlockedScenesData", FirestoreData.UnlockedScenes, () => ActivityManager.UnlockedScenes, ActivityManager.RestoreUnlockedScenes),
        KeptList.Growing("SceneData", FirestoreData.SceneData, () => ActivityManager.SceneData, ActivityManager.Restore),
        KeptList.Of("SpellsData", FirestoreData.SpellsData, () => ActivityManager.CompletedSpells, spells => ActivityManager.CompletedSpells = spells),
        .. GlobalBroadcaster.Instance.Queues.Select(queue => KeptList.Of($"{queue.Kind}", queue.Kind, () => queue.Messages, messages => queue.Messages = messages)),
        KeptList.Of("DroppablesData", FirestoreData.DroppableData, () => DroppableManager.ItemsDropped, items => DroppableManager.ItemsDropped = items),
        KeptList.Of("StoredItems", null, () => StorageManager.Waiting, items => StorageManager.Waiting = items),
        KeptList.Growing("NotificationData", FirestoreData.NotificationData, () => AnnouncementManager.NotificationSaveData, saved => AnnouncementManager.Instance.RestoreNews(saved)),
        KeptList.Of("AvatarData", FirestoreData.AvatarData, () => AvatarManager.AvatarData, RestoreAvatar),
        KeptList.Of("ForageUIBackupInfo", FirestoreData.ForageData, () => ForageUIManager.ForageUIBackupData, places => ForageUIManager.ForageUIBackupData = places),
        KeptList.Of("TimedEventData", FirestoreData.TimedEventData, () => TimedEventManager.TimedEventInfoList, events => TimedEventManager.TimedEventInfoList = events),
        KeptList.One("NumberOfWordsExposedToData", null, () => Metrics.NumberOfWordsExposedTo, words => Metrics.NumberOfWordsExposedTo = words),
        KeptList.One("TextToSpeechButtonUsageData", null, () => Metrics.TextToSpeechButtonUsage, usage => Metrics.TextToSpeechButtonUsage = usage),
        KeptList.Of("KnightChartData", null, Metrics.GatherChart, Metrics.RestoreChart),
        KeptList.One("BackpackItemFeedbackInfo", FirestoreData.BackPackData, () => Handable.BackpackItemFeedbackInfo, info => Handable.BackpackItemFeedbackInfo = info),
        KeptList.One("CabinetItemFeedbackInfo", FirestoreData.CabinetData, () => Handable.CabinetItemFeedbackInfo, info => Handable.CabinetItemFeedbackInfo = info),
        KeptList.Growing("TaskListInfo", FirestoreData.TaskListData, () => AnnouncementManager.TaskListDataInfoList, tasks => AnnouncementManager.Instance.RestoreTasks(tasks)),
        KeptList.Growing("MapsData", null, () => AnnouncementManager.ShownMaps, AnnouncementManager.ShowMaps),
        KeptList.One(GamePast.Name, null, () => GamePast.Played, GamePast.GoOnFrom),
        new("LastBadgeCompletedTime", null, () => AdventuresManager.Instance.lastBadgeCompletedTime.ToString("o", CultureInfo.InvariantCulture),
            text => AdventuresManager.Instance.Restore(DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time) ? time : default)),
        KeptList.Of("TakenGifts", null, () => AdventuresManager.Instance.TakenGifts, gifts => AdventuresManager.Instance.TakenGifts = gifts),
        new("NumberOfSolCellItems", FirestoreData.NumberOfSolCellItems, () => $"{RuntimeInventory.Instance.Count(SolCell)}", RestoreSolCells),
    ];

    /// <summary>Everything that was ever measured. It is kept for the game's makers.</summary>
    public static List<KeptList> History() =>
    [
        KeptList.Of("MetricsData", null, () => Metrics.MetricInfo, list => Metrics.MetricInfo = list),
        KeptList.Of("AbstractWordsTrainedList", null, () => Metrics.AbstractWordsTrainedList, list => Metrics.AbstractWordsTrainedList = list),
        KeptList.Of("NumberOfWordsExposedToList", null, () => Metrics.NumberOfWordsExposedToList, list => Metrics.NumberOfWordsExposedToList = list),
        KeptList.Of("GlossaryUsageList", null, () => Metrics.GlossaryUsageList, list => Metrics.GlossaryUsageList = list),
        KeptList.Of("TimeSpentInTheGameList", null, () => Metrics.TimeSpentInTheGameList, list => Metrics.TimeSpentInTheGameList = list),
        KeptList.Of("HintButtonUsageList", null, () => Metrics.HintButtonUsageList, list => Metrics.HintButtonUsageList = list),
        KeptList.Of("TextToSpeechButtonUsageList", null, () => Metrics.TextToSpeechButtonUsageList, list => Metrics.TextToSpeechButtonUsageList = list),
        KeptList.Of("WordSkillsPraticeSessionList", null, () => Metrics.WordSkillsPraticeSessionList, list => Metrics.WordSkillsPraticeSessionList = list),
        KeptList.Of("AbstractWordsUsageTestList", null, () => Metrics.AbstractWordsUsageTestList, list => Metrics.AbstractWordsUsageTestList = list),
        KeptList.Of("ReadingComprehensionList", null, () => Metrics.ReadingComprehensionList, list => Metrics.ReadingComprehensionList = list),
        KeptList.Of("ReadingComprehensionListV2", null, () => Metrics.ReadingComprehensionV2DebugList, list => Metrics.ReadingComprehensionV2DebugList = list),
        KeptList.Of("SpellRecognitionList", null, () => Metrics.SpellRecognitionDebugList, list => Metrics.SpellRecognitionDebugList = list),
    ];

    /// <summary>
    /// Serves as the load half of the "AvatarData" entry. An empty or unreadable text arrives here
    /// as an empty list, not as null, because KeptList.ListOf turns it into one. Both cases must
    /// set a face: if the empty one did nothing, a profile without a stored face would go on
    /// wearing that of the profile before it.
    /// </summary>
    private static void RestoreAvatar(List<AvatarData> faces)
    {
        // Takes the first face and ignores others that follow it: a list of two wears the first,
        // while {"Items":[]} does not match and gets the default.
        if (faces is [var face, ..])
            AvatarManager.Wear(face);
        else
            AvatarManager.SetDefaultAvatarData();
    }

    // The slot's own file holds the bag too: only the difference counts.
    private static void RestoreSolCells(string text)
    {
        // Takes plain digits only, so "", "-3", "+5" and " 5" fail, and so does "3000000000",
        // which is too large for an int. The bag then stays as it is, since no stored number is
        // not the same as zero: "0" does pass, and empties the bag of this item. This entry's
        // IsWhole accepts any text, so a bad one can get as far as here.
        if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var count))
            return;

        // Needs the bag to be filled from the slot first, or the difference is taken from the
        // wrong count. With 5 stored and 3 in the bag it is 2; adding the stored 5 outright would
        // leave 8.
        var missing = count - RuntimeInventory.Instance.Count(SolCell);
        // The sign picks the call, and Remove gets it turned round: 2 stored and 6 in the bag give
        // -4, so 4 are removed. At zero neither is called, and loading the same number again
        // leaves the bag alone.
        if (missing > 0)
            RuntimeInventory.Instance.Add(SolCell, missing);
        else if (missing < 0)
            RuntimeInventory.Instance.Remove(SolCell, -missing);
    }
}
