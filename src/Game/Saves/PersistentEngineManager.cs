namespace Lumenwise.Game.Saves;

/// <summary>Keeps what the save slots' files do not hold: goals, counters, messages and the like, for each profile and slot.</summary>
public sealed partial class PersistentEngineManager : Component
{
    /// <summary>Says that a profile has been in the cloud. From then on the autosave keeps its backup.</summary>
    private const string ExistsKey = "IsAnyProfileDataExist";

    private static readonly PerRun<List<KeptList>> keptLists = new(() => KeptLists.All());

    public static bool IsAnyProfileDataExist => Run.Current.Preferences.GetInt(GetActiveSavePrefixName(0) + ExistsKey) == 1;

    public static bool IsAutosaveExist() => IsAnyProfileDataExist;

    /// <summary>How the keys of the active profile's slot begin: "Ann_0_".</summary>
    public static string GetActiveSavePrefixName(int slotIndex)
    {
        // A profile that the list doesn't know has its label alone.
        var active = Profiles.Instance.Active;
        var name = ProfileSystemManager.ProfileElementsDataProperty.ElementAtOrDefault(active)?.profileName ?? Profiles.Instance.LabelOf(active);
        return $"{name}_{slotIndex}_";
    }

    /// <summary>Stores everything as it is now.</summary>
    public static void SavePersistentEngineData(int slotIndex, bool isFetchingLoginData)
    {
        var (run, prefix) = (Run.Current, GetActiveSavePrefixName(slotIndex));
        run.Log.Write($"Saving Persistent Engine Data {slotIndex}");
        foreach (var list in keptLists.Value)
            run.Preferences.Set(prefix + list.Name, list.Save());
    }

    /// <summary>Brings everything back as the slot has it. What it lacks was not done yet: nothing stays from another profile.</summary>
    public static void LoadPersistentEngineData(int saveIndex)
    {
        var (run, prefix) = (Run.Current, GetActiveSavePrefixName(saveIndex));
        run.Log.Write($"Loading Persistent Engine Data from {prefix}");
        foreach (var list in keptLists.Value)
            list.Load(run.Preferences.GetText(prefix + list.Name));
    }

    /// <summary>Copies the autosave's lists to its backup.</summary>
    public static void SaveSlot1PersistentEngineData()
    {
        var (preferences, from, to) = (Run.Current.Preferences, GetActiveSavePrefixName(0), GetActiveSavePrefixName(1));
        foreach (var list in keptLists.Value)
            preferences.Set(to + list.Name, preferences.GetText(from + list.Name));
        Run.Current.Log.Write("Slot 1 persistent data saved successfully");
    }

    /// <summary>Begins anew: nothing is done, and the autosave of this profile is empty.</summary>
    public static void DeletePersistentEngineData()
    {
        var (run, prefix) = (Run.Current, GetActiveSavePrefixName(0));
        ClearPersistentEngineData();
        SaveSystem.Instance.LevelStorage.ClearAllLevelData();
        foreach (var list in keptLists.Value)
            run.Preferences.Delete(prefix + list.Name);
    }

    /// <summary>Nothing is done, as far as the game itself remembers. What is stored stays.</summary>
    public static void ClearPersistentEngineData()
    {
        foreach (var list in keptLists.Value)
            list.Load("");
    }
}
