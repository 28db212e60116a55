using System.Globalization;

namespace Lumenwise.Game.Saves;

/// <summary>Knows the files of the save slots, and what of them the cloud does not have yet.</summary>
public sealed partial class SaveFileManager : Component
{
    private const string SlotKey = "saveSlot_";

    private static readonly UnsentNotes unsentSlots = new("UnsentSlots");
    private static readonly UnsentNotes changedScenes = new("ChangedScenes");

    /// <summary>The active child's slots that were saved since they were last sent. Their files hold what to send.</summary>
    public static List<int> UnsentSlots => unsentSlots.All.ConvertAll(int.Parse);

    /// <summary>Numbers of the scenes that have changed in the autosave since it was last sent. All other slots are sent whole.</summary>
    public static List<int> ChangedDataSceneIndexList => changedScenes.All.ConvertAll(int.Parse);

    /// <summary>Slots that came from the cloud, to be written as files.</summary>
    public List<ACSaveSlotData> ACSaveSlotDataList { get; } = [];

    private static SaveSystem Saves => SaveSystem.Instance;

    /// <summary>Notes that a slot is saved, for the cloud.</summary>
    public static void SetSaveAndLevelData(int slot)
    {
        Run.Current.Log.Write($"Saving data from save file manager - {slot}");
        unsentSlots.Set($"{slot}", true);
        FirestoreManager.SetFirestoreDataState(FirestoreData.MainData, true);
        FirestoreManager.SetFirestoreDataState(FirestoreData.PlayerData, true);
        FirestoreManager.SetFirestoreDataState(FirestoreData.LevelData, true);
    }

    public static void CheckAndAddChangedSceneIndex(int sceneIndex) => changedScenes.Set($"{sceneIndex}", true);

    /// <summary>The active profile's slots: "saveSlot_0" and so on.</summary>
    public List<string> GetCurrentProfileSaveSlots() => [.. Saves.Slots.Select(slot => $"{SlotKey}{slot.slot}")];

    /// <summary>Reads a slot's file. None if there is no whole one.</summary>
    public ACSaveSlotData? GetACSaveSlotData(int slotId)
    {
        Run.Disk.Finish();
        var path = Saves.PathOf(slotId, Saves.Profile);
        return File.Exists(path) && SlotFile.Read(File.ReadAllText(path)) is { } content ? new ACSaveSlotData { saveData = content.Data, levelData = content.Levels } : null;
    }

    /// <summary>Writes slots that came from the cloud as files of a profile. Names that are none of a slot are left out.</summary>
    public void CreateLocalSaveFiles(string profileName, List<string> slotNames)
    {
        var profile = ProfileSystemManager.GetProfileID(profileName);
        Run.Log.Write($"Creating local save files...{profile}{ACSaveSlotDataList.Count}");
        if (profile < 0)
            return;

        foreach (var (name, slot) in slotNames.Zip(ACSaveSlotDataList))
            if (name.StartsWith(SlotKey, StringComparison.Ordinal) && int.TryParse(name[SlotKey.Length..], NumberStyles.None, CultureInfo.InvariantCulture, out var number))
                Saves.Put(Saves.PathOf(number, profile), slot.saveData, slot.levelData);
    }

    /// <summary>Forgets everything and deletes the saved games of all profiles.</summary>
    public void ResetAndDeleteSaveFiles()
    {
        ACSaveSlotDataList.Clear();
        Saves.DeleteAll();
    }
}

/// <summary>What one slot holds.</summary>
public sealed class ACSaveSlotData
{
    public SaveData saveData = new();
    public List<SingleLevelData> levelData = [];
}
