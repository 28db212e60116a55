using Lumenwise.Engine.Storage.Binary;

namespace Lumenwise.Platformer.Progress;

/// <summary>What a child has reached, in a file of its own, and what counts in this run alone.</summary>
public sealed class TQGameSettings : Component
{
    // No folder can be called so, on any system.
    private const string Forbidden = "<>:\"/\\|?*";

    /// <summary>Where grown-ups can write to; none if there is nobody.</summary>
    public string supportEmail = "";

    /// <summary>With which everybody begins.</summary>
    public int defaultCoins = 25;

    /// <summary>What the first way back to a checkpoint costs.</summary>
    public int reviveCost = 25;

    private const double Respite = 1; // real seconds until what found no room on the disk is written again

    // As the last visit has left it. If it has found no room on the disk until then, the next one goes on from here.
    private static readonly PerRun<(string Owner, TQGameData? Data, Task Writing)?> left = new();

    private TQGameData? loaded;
    private string owner = "";
    private Task writing = Task.CompletedTask;
    private double writtenAt;
    private bool isHeld;
    private bool isClosed; // for now: what is won is not kept, and what was won stays

    public static TQGameSettings instance => Run.Current.Newest<TQGameSettings>()!;

    public int currTreasure { get; set; }
    public int currCoins { get; set; }
    public int reviveCount { get; set; }

    public int RevivePrice => reviveCost * (reviveCount + 1);

    /// <summary>Always that of the child who plays now.</summary>
    public TQGameData data
    {
        get
        {
            if (loaded is null || owner != Run.Story.ProfileName)
                Load();
            return loaded!;
        }
    }

    public bool sound { get => data.sound; set => Change(ref data.sound, value); }
    public bool music { get => data.music; set => Change(ref data.music, value); }
    public int coins { get => data.coins; set => Change(ref data.coins, value); }
    public int treasure { get => data.treasure; set => Change(ref data.treasure, value); }
    public TQAddress selectedLevel { get => data.selectedLevel; set => Change(ref data.selectedLevel, value); }
    public int totalLevelCompletedTimes { get => data.totalLevelCompletedTimes; set => Change(ref data.totalLevelCompletedTimes, value); }

    public int unlockedChaptersCount => data.levelData.chapters.Count;

    public void SetTreasureForSelectedLevel(int found) => treasure += data.levelData.LevelCompleted(selectedLevel, found);

    public int GetTreasureForLevel(TQAddress address) => data.levelData.DataForAddress(address)?.treasure ?? 0;

    public bool IsCompleted(TQAddress address) => data.levelData.chapters.ElementAtOrDefault(address.chapter)?.levels.ContainsKey(address) == true;

    public void UnlockChapter(int chapter)
    {
        data.levelData.UnlockChapter(chapter);
        Save();
    }

    public void ResetTempSettings() => currTreasure = currCoins = reviveCount = 0;

    public void Save()
    {
        if (!isHeld && !isClosed)
            (writing, writtenAt) = (Run.Disk.Write(FilePath(), [BinaryRecords.Write(data)]), Run.Clock.RealTime);
    }

    /// <summary>What belongs together is written in one go: if the power fails, nothing is paid for without being there.</summary>
    public void Save(Action changes)
    {
        isHeld = true;
        try
        {
            changes();
        }
        finally
        {
            isHeld = false;
            Save();
        }
    }

    /// <summary>A file that can't be read is kept beside the new one.</summary>
    public void Load()
    {
        owner = Run.Story.ProfileName;
        Run.Disk.Finish();
        if (left.Value is { Data: { } unwritten, Writing.IsFaulted: true } last && last.Owner == owner)
        {
            (loaded, left.Value) = (unwritten, null);
            Save();
            return;
        }

        (loaded, var wasDamaged) = Run.Disk.ReadBytes(FilePath(), Parse);
        isClosed = !Run.Disk.Knows(FilePath());
        if (wasDamaged)
            Run.Log.Write($"{FilePath()} could not be read.", LogType.Warning);
        if (isClosed)
            loaded ??= new TQGameData(defaultCoins);
        else if (loaded is null)
            Reset();
    }

    public void Reset()
    {
        Delete();
        (loaded, owner) = (new TQGameData(defaultCoins), Run.Story.ProfileName);
        Save();
    }

    public void Delete()
    {
        Run.Disk.Finish();
        Disk.Delete(FilePath());
        Disk.Delete(Path.ChangeExtension(FilePath(), ".before"));
    }

    public string FilePath() =>
        Path.Combine(Run.DataFolder, $"{string.Concat(Run.Story.ProfileName.Select(letter => Forbidden.Contains(letter) || letter < ' ' ? $"%{(int)letter:x2}" : $"{letter}"))}_settings.dat");

    protected override void OnFrame()
    {
        if (!writing.IsFaulted || Run.Clock.RealTime < writtenAt + Respite)
            return;

        Run.Log.Write($"{FilePath()} could not be written: {writing.Exception.InnerException!.Message}", LogType.Error);
        Save();
    }

    protected override void OnDisabled() => left.Value = (owner, loaded, writing);

    // What has no open chapter is no progress.
    private static TQGameData? Parse(byte[] file) =>
        BinaryRecords.Read<TQGameData>(file) is { levelData.chapters: { Count: > 0 } chapters } read && chapters.TrueForAll(chapter => chapter?.levels is not null) ? read : null;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Save();
    }
}
