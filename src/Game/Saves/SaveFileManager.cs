using System.Globalization;

namespace Lumenwise.Game.Saves;

/// <summary>Knows the files of the save slots, and what of them the cloud does not have yet.</summary>
public sealed partial class SaveFileManager : Component
{
    private const string SlotKey = "saveSlot_";

    // Scenes that have changed since the last autosave. Its file doesn't have them yet, though the cloud may be sent that file meanwhile, and their notes are ticked off.
    private static readonly PerRun<HashSet<int>> unsaved = new(() => []);

    /// <summary>The active child's slots that were saved since they were last sent. Their files hold what to send.</summary>
    public static List<int> UnsentSlots => UnsentNotes.Slots.All.ConvertAll(int.Parse);

    /// <summary>Numbers of the scenes that have changed in the autosave since it was last sent. All other slots are sent whole.</summary>
    public static List<int> ChangedDataSceneIndexList => UnsentNotes.Scenes.All.ConvertAll(int.Parse);

    /// <summary>Slots that came from the cloud, to be written as files.</summary>
    public List<ACSaveSlotData> ACSaveSlotDataList { get; } = [];

    private static SaveSystem Saves => SaveSystem.Instance;

    /// <summary>Notes that a slot is saved, for the cloud.</summary>
    public static void SetSaveAndLevelData(int slot)
    {
        Run.Current.Log.Write($"Saving data from save file manager - {slot}");
        UnsentNotes.Slots.Set($"{slot}", true);
        UnsentNotes.Note(FirestoreData.MainData);
        UnsentNotes.Note(FirestoreData.PlayerData);
        UnsentNotes.Note(FirestoreData.LevelData);
        if (slot != 0)
            return;

        foreach (var scene in unsaved.Value)
            UnsentNotes.Scenes.Set($"{scene}", true);
        unsaved.Value.Clear();
    }

    public static void CheckAndAddChangedSceneIndex(int sceneIndex)
    {
        unsaved.Value.Add(sceneIndex);
        UnsentNotes.Scenes.Set($"{sceneIndex}", true);
    }

    /// <summary>The active profile's slots: "saveSlot_0" and so on.</summary>
    public List<string> GetCurrentProfileSaveSlots() => [.. Saves.Slots.Select(slot => NameOf(slot.slot))];

    /// <summary>Reads a slot's file. A damaged one gives way to the one before it, as in a load. None if there is no whole one.</summary>
    public ACSaveSlotData? GetACSaveSlotData(int slotId)
    {
        Run.Disk.Finish();
        return Run.Disk.Read(Saves.PathOf(slotId, Saves.Profile), SlotFile.Read).Content is { } content ? new ACSaveSlotData { saveData = content.Data, levelData = content.Levels } : null;
    }

    /// <summary>What the cloud calls a slot.</summary>
    internal static string NameOf(int slot) => $"{SlotKey}{slot}";

    /// <summary>Which slot the cloud calls so. None if it is no such name.</summary>
    internal static int? NumberOf(string name) =>
        name.StartsWith(SlotKey, StringComparison.Ordinal) && int.TryParse(name[SlotKey.Length..], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>Writes slots that came from the cloud as files of a profile. Names that are none of a slot are left out. Done when the files are safe.</summary>
    public Task CreateLocalSaveFiles(string profileName, List<string> slotNames)
    {
        var profile = ProfileSystemManager.GetProfileID(profileName);
        Run.Log.Write($"Creating local save files...{profile}{ACSaveSlotDataList.Count}");
        return profile < 0 ? Task.CompletedTask : Task.WhenAll(
            from pair in slotNames.Zip(ACSaveSlotDataList)
            let number = NumberOf(pair.First)
            where number is not null
            select Saves.Put(Saves.PathOf(number.Value, profile), pair.Second.saveData, pair.Second.levelData));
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
