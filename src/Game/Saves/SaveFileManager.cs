namespace Lumenwise.Game.Saves;

/// <summary>Knows the files of the save slots, and keeps what was saved until the cloud has it.</summary>
public sealed partial class SaveFileManager : Component
{
    private const string SlotKey = "saveSlot_";

    private readonly Dictionary<string, ACSaveSlotData> waiting = [];
    private readonly List<int> changedDataSceneIndexList = [];

    /// <summary>What each slot holds, by "saveSlot_2", until it is sent.</summary>
    public IReadOnlyDictionary<string, ACSaveSlotData> Waiting => waiting;

    /// <summary>The autosave before the last one.</summary>
    public ACSaveSlotData ACBackupSaveData { get; private set; } = new();

    /// <summary>Slots that came from the cloud, to be written as files.</summary>
    public List<ACSaveSlotData> ACSaveSlotDataList { get; } = [];

    /// <summary>Numbers of the scenes that have changed since they were last sent.</summary>
    public IReadOnlyList<int> ChangedDataSceneIndexList => changedDataSceneIndexList;

    private static SaveSystem Saves => SaveSystem.Instance;

    /// <summary>Keeps what goes into a slot, for the cloud.</summary>
    public void SetSaveAndLevelData(int slot, SlotContent content)
    {
        Run.Log.Write($"Saving data from save file manager - {slot}");
        waiting[$"{SlotKey}{slot}"] = new ACSaveSlotData { saveData = content.Data, levelData = content.Levels };
        FirestoreManager.SetFirestoreDataState(FirestoreData.MainData, true);
        FirestoreManager.SetFirestoreDataState(FirestoreData.PlayerData, true);
        FirestoreManager.SetFirestoreDataState(FirestoreData.LevelData, true);
    }

    /// <summary>The autosave is about to become the backup.</summary>
    public void SetBackupSaveAndLevelData() => ACBackupSaveData = GetACSaveSlotData(0) ?? ACBackupSaveData;

    public void CheckAndAddChangedSceneIndex(int sceneIndex)
    {
        if (!changedDataSceneIndexList.Contains(sceneIndex))
            changedDataSceneIndexList.Add(sceneIndex);
    }

    /// <summary>The active profile's slots: "saveSlot_0" and so on.</summary>
    public List<string> GetCurrentProfileSaveSlots() => [.. Saves.Slots.Select(slot => $"{SlotKey}{slot.slot}")];

    /// <summary>Reads a slot's file. None if there is no whole one.</summary>
    public ACSaveSlotData? GetACSaveSlotData(int slotId)
    {
        Run.Disk.Finish();
        var path = Saves.PathOf(slotId, Saves.Profile);
        return File.Exists(path) && SlotFile.Read(File.ReadAllText(path)) is { } content ? new ACSaveSlotData { saveData = content.Data, levelData = content.Levels } : null;
    }

    /// <summary>Writes slots that came from the cloud as files of a profile.</summary>
    public void CreateLocalSaveFiles(string profileName, List<string> slotNames)
    {
        var profile = ProfileSystemManager.GetProfileID(profileName);
        Run.Log.Write($"Creating local save files...{profile}{ACSaveSlotDataList.Count}");
        foreach (var (name, slot) in slotNames.Zip(ACSaveSlotDataList))
            if (int.TryParse(name.Split('_').ElementAtOrDefault(1), out var number))
                Write(Saves.PathOf(number, profile), slot);
    }

    /// <summary>Forgets everything and deletes the saved games of all profiles.</summary>
    public void ResetAndDeleteSaveFiles()
    {
        ACBackupSaveData = new ACSaveSlotData();
        waiting.Clear();
        ACSaveSlotDataList.Clear();
        changedDataSceneIndexList.Clear();
        Saves.DeleteAll();
    }

    private void Write(string path, ACSaveSlotData slot) =>
        Run.Disk.Write(path, SlotFile.Pieces(slot.saveData, [.. slot.levelData.Select(level => System.Text.Encoding.UTF8.GetBytes(SlotFile.ToText(level)))]));
}

/// <summary>What one slot holds.</summary>
public sealed class ACSaveSlotData
{
    public SaveData saveData = new();
    public List<SingleLevelData> levelData = [];
}
