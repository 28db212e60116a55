using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Saves;

/// <summary>Keeps goals, counters, messages and the like: they lie in the save slots' files, and can be read by their keys.</summary>
public sealed partial class PersistentEngineManager : Component
{
    /// <summary>Says that a profile has been in the cloud. From then on the autosave keeps its backup.</summary>
    private const string ExistsKey = "IsAnyProfileDataExist";

    private const string UnlockedScenesKey = "UnlockedScenesData";

    private static readonly PerRun<List<KeptList>> progress = new(KeptLists.Progress);
    private static readonly PerRun<List<KeptList>> history = new(KeptLists.History);

    public static bool IsAnyProfileDataExist
    {
        get => Run.Current.Preferences.GetInt(GetActiveSavePrefixName(0) + ExistsKey) == 1;
        internal set => Run.Current.Preferences.Set(GetActiveSavePrefixName(0) + ExistsKey, value ? 1 : 0);
    }

    /// <summary>Lists that have a document of their own in the cloud.</summary>
    internal static IEnumerable<KeptList> Documented => progress.Value.Where(list => list.Document is not null);

    internal static IReadOnlySet<string> DocumentedNames => Documented.Select(list => list.Name).ToHashSet();

    internal static IEnumerable<KeptList> All => progress.Value.Concat(history.Value);
    private static IEnumerable<KeptList> Kept => CheatController.CanEnableMetricsDebugger ? All : progress.Value;

    public static bool IsAutosaveExist() => IsAnyProfileDataExist;

    /// <summary>How the keys of the active profile's slot begin: "Ann_0_".</summary>
    public static string GetActiveSavePrefixName(int slotIndex) => $"{ProfileSystemManager.NameOf(Profiles.Instance.Active)}_{slotIndex}_";

    /// <summary>Asks for a save. Lists that were stored without their slot would hold messages that the place there has not heard yet.</summary>
    public static void SavePersistentEngineData(int slotIndex) => SaveSystem.Instance.Save(slotIndex);

    /// <summary>Brings everything back as the slot has it. What it lacks was not done yet: nothing stays from another profile.</summary>
    public static void LoadPersistentEngineData(int saveIndex)
    {
        var (run, prefix) = (Run.Current, GetActiveSavePrefixName(saveIndex));
        run.Log.Write($"Loading Persistent Engine Data from {prefix}");
        run.Log.Write($"IsAnyDataExist - {GetActiveSavePrefixName(0)} {IsAnyProfileDataExist}");
        foreach (var list in Kept)
            list.Load(run.Preferences.GetText(prefix + list.Name));
    }

    /// <summary>The autosave becomes its own backup. The cloud is told of whatever differs.</summary>
    public static void SaveSlot1PersistentEngineData()
    {
        var (from, to) = (GetActiveSavePrefixName(0), GetActiveSavePrefixName(1));
        foreach (var list in All)
            NoteChange(list, Run.Current.Preferences.GetText(to + list.Name), Run.Current.Preferences.GetText(from + list.Name));
        Run.Current.Log.Write("Slot 1 persistent data saved successfully");
    }

    /// <summary>Begins anew: nothing is done, and this profile has no autosave.</summary>
    public static void DeletePersistentEngineData()
    {
        var before = SaveFileManager.Instance.GetACSaveSlotData(0);
        ClearPersistentEngineData();
        if (before is not null)
            GamePast.GoOnFrom(GamePast.Of(before.saveData)); // what begins now takes its place on purpose, on all devices
        SaveSystem.Instance.LevelStorage.ClearAllLevelData();
        SaveSystem.Instance.Delete(0);
        foreach (var list in All)
        {
            Run.Current.Preferences.Delete(GetActiveSavePrefixName(0) + list.Name); // those of an older version
            NoteChange(list, "", KeptList.Nothing); // or the cloud would keep what was there
        }
    }

    /// <summary>Nothing is done, as far as the game itself remembers. What is stored stays.</summary>
    public static void ClearPersistentEngineData()
    {
        foreach (var list in All)
            list.Load("");
    }

    /// <summary>Puts everything into a save as it is now.</summary>
    private static void Keep(int slot, SlotContent content)
    {
        Run.Current.Log.Write($"Saving Persistent Engine Data {slot}");
        GamePast.NoteSave();

        // A place that was once seen stays on the map.
        var seen = ActivityManager.UnlockedScenes;
        seen.AddRange(KeptList.ListOf<string>(TextIn(slot, UnlockedScenesKey)).Except(seen));
        content.Data.progress = Gather(slot, NoteChange);
    }

    /// <summary>All lists of a slot as they are now. Whoever compares hears what each was and is.</summary>
    private static Dictionary<string, string> Gather(int slot, Action<KeptList, string, string> compare)
    {
        var texts = new Dictionary<string, string>(SaveSystem.Instance.ProgressIn(slot) ?? new Dictionary<string, string>());
        foreach (var list in Kept)
            compare(list, TextIn(slot, list.Name), texts[list.Name] = list.Save());
        return texts;
    }

    private static string TextIn(int slot, string list) =>
        SaveSystem.Instance.ProgressIn(slot)?.GetValueOrDefault(list) ?? Run.Current.Preferences.GetText(GetActiveSavePrefixName(slot) + list, KeptList.Nothing);

    private static void NoteChange(KeptList list, string before, string text)
    {
        if (list.Kind is { } kind && text != before)
            UnsentNotes.Note(kind);
    }
}
