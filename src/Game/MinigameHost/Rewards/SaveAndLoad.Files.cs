using Lumenwise.Engine.Storage.Binary;

namespace Lumenwise.Game.MinigameHost.Rewards;

// A file for games that keep more than preferences can hold.
public sealed partial class SaveAndLoad
{
    private const string SavedFile = "gamesave_Temp .save";
    private const string DeletedFile = "gamesave.save";

    public SaveObject Save_Load_obj { get; set; } = new();

    /// <summary>None if the data is no such record.</summary>
    public static SaveObject? DeSerializeState(byte[] data) => BinaryRecords.Read<SaveObject>(data);

    public byte[] SerializeState() => BinaryRecords.Write(Save_Load_obj);

    public void SaveFile() => Run.Disk.Write(PathOf(SavedFile), [SerializeState()]);

    /// <summary>What there is now is kept if there is no file yet, or none that can be read.</summary>
    public void LoadFile()
    {
        Run.Disk.Finish();
        if (File.Exists(PathOf(SavedFile)) && DeSerializeState(HeldFiles.Read(() => File.ReadAllBytes(PathOf(SavedFile)))) is { } loaded)
        {
            Save_Load_obj = loaded;
            Run.Log.Write("Game Loaded from file");
            return;
        }

        SaveFile();
        Run.Log.Write("New game saved!");
    }

    public void DeleteFile() => Disk.Delete(PathOf(DeletedFile));

    private string PathOf(string file) => Path.Combine(Run.DataFolder, file);
}
