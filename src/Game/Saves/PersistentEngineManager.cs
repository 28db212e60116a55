using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Saves;

/// <summary>Keeps what the save slots' files do not hold: goals, counters, messages and the like, for each profile and slot.</summary>
public sealed partial class PersistentEngineManager : Component
{
    /// <summary>Says that a profile has been in the cloud. From then on the autosave keeps its backup.</summary>
    private const string ExistsKey = "IsAnyProfileDataExist";

    private const string UnlockedScenesKey = "UnlockedScenesData";

    private static readonly PerRun<List<KeptList>> progress = new(KeptLists.Progress);
    private static readonly PerRun<List<KeptList>> history = new(KeptLists.History);

    public static bool IsAnyProfileDataExist => Run.Current.Preferences.GetInt(GetActiveSavePrefixName(0) + ExistsKey) == 1;

    private static IEnumerable<KeptList> All => progress.Value.Concat(history.Value);
    private static IEnumerable<KeptList> Kept => CheatController.CanEnableMetricsDebugger ? All : progress.Value;

    public static bool IsAutosaveExist() => IsAnyProfileDataExist;

    /// <summary>How the keys of the active profile's slot begin: "Ann_0_".</summary>
    public static string GetActiveSavePrefixName(int slotIndex)
    {
        // A profile that the list doesn't know has its label alone.
        var active = Profiles.Instance.Active;
        var name = ProfileSystemManager.ProfileElementsDataProperty.ElementAtOrDefault(active)?.profileName ?? Profiles.Instance.LabelOf(active);
        return $"{name}_{slotIndex}_";
    }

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

    /// <summary>Copies the autosave's lists to its backup.</summary>
    public static void SaveSlot1PersistentEngineData()
    {
        var (from, to) = (GetActiveSavePrefixName(0), GetActiveSavePrefixName(1));
        foreach (var list in All)
            Keep(list, to, Run.Current.Preferences.GetText(from + list.Name));
        Run.Current.Log.Write("Slot 1 persistent data saved successfully");
    }

    /// <summary>Begins anew: nothing is done, and the autosave of this profile is empty.</summary>
    public static void DeletePersistentEngineData()
    {
        var (run, prefix) = (Run.Current, GetActiveSavePrefixName(0));
        ClearPersistentEngineData();
        SaveSystem.Instance.LevelStorage.ClearAllLevelData();
        foreach (var list in All)
            run.Preferences.Delete(prefix + list.Name);
    }

    /// <summary>Nothing is done, as far as the game itself remembers. What is stored stays.</summary>
    public static void ClearPersistentEngineData()
    {
        foreach (var list in All)
            list.Load("");
        FirestoreManager.ACPlayerPrefSaveData.Clear();
    }

    /// <summary>Stores everything as it is now.</summary>
    private static void Keep(int slot)
    {
        var (run, prefix) = (Run.Current, GetActiveSavePrefixName(slot));
        run.Log.Write($"Saving Persistent Engine Data {slot}");
        // A place that was once seen stays on the map.
        var seen = ActivityManager.UnlockedScenes;
        seen.AddRange(KeptList.ListOf<string>(run.Preferences.GetText(prefix + UnlockedScenesKey)).Except(seen));
        foreach (var list in Kept)
            Keep(list, prefix, list.Save());
    }

    // Owners mark what is done in play. A slot also changes when another game is saved into it.
    private static void Keep(KeptList list, string prefix, string text)
    {
        var (preferences, key) = (Run.Current.Preferences, prefix + list.Name);
        var before = preferences.GetText(key, KeptList.Nothing);
        preferences.Set(key, text);
        if (list.Kind is { } kind && text != before)
            FirestoreManager.SetFirestoreDataState(kind, true);
    }
}
