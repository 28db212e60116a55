using System.Text;

namespace Lumenwise.Adventure.Saves;

// One save is one file, that is there or not.
public sealed partial class SaveSystem
{
    private const double LongestGame = 1e9; // seconds
    private const float FarthestPlace = 1e4f; // units

    // As it is on the disk, or on its way there; by path.
    private readonly Dictionary<string, IReadOnlyDictionary<string, string>?> progress = [];

    private Task copying = Task.CompletedTask; // the backup
    private Task writing = Task.CompletedTask;
    private int writtenSlot;
    private string? writtenPath; // until the file is safe
    private Action? afterSave; // asked for since the last autosave began
    private Action? afterWriting;

    /// <summary>All else that belongs to a saved game, by name: see <see cref="SaveData.progress"/>.</summary>
    public IReadOnlyDictionary<string, string>? ProgressIn(int slot, int profile)
    {
        var path = PathOf(slot, profile);
        return progress.TryGetValue(path, out var known) ? known : progress[path] = Disk.TryRead(path, SlotFile.Read)?.Data.progress;
    }

    public IReadOnlyDictionary<string, string>? ProgressIn(int slot) => ProgressIn(slot, Profile);

    /// <summary>Writes a slot's file with a game that doesn't come from play. If the task fails, nothing has changed.</summary>
    public Task Put(string path, SaveData game, List<SingleLevelData> levels)
    {
        progress[path] = game.progress;
        return Run.Disk.Write(path, Filler(game, levels));
    }

    /// <summary>Writes such a game beside the slot's file, which stays as it is.</summary>
    public Task PutApart(string path, SaveData game, List<SingleLevelData> levels) => Run.Disk.WriteApart(path, Filler(game, levels));

    /// <summary>A slot's game as it lies on the disk, or the one before it if that is damaged or gone, as in a load. Leaves both as they are.</summary>
    public static SlotContent? TryRead(string path) => Disk.TryRead(path, SlotFile.Read) ?? Disk.TryRead(Path.ChangeExtension(path, ".before"), SlotFile.Read);

    /// <summary>The same, for one that may become a slot's game: if a load would not take it, it is none.</summary>
    public SlotContent? TryReadWhole(string path) => Disk.TryRead(path, ParseWhole);

    private static Action<Stream> Filler(SaveData game, List<SingleLevelData> levels) =>
        file => SlotFile.Write(file, game, levels.ConvertAll(level => Encoding.UTF8.GetBytes(SlotFile.ToText(level))));

    private void Write(int slot)
    {
        asked.Remove(slot);
        Prepare(slot)();
    }

    // All is taken down as it is now, and written when the function is called.
    private Action Prepare(int slot)
    {
        StoreScene();
        var (data, levels) = (Gather(), LevelStorage.Texts);
        Gathered?.Invoke(slot, new SlotContent(data, LevelStorage.Levels));
        return () => Write(slot, data, levels);
    }

    private void Write(int slot, SaveData data, List<byte[]> levels)
    {
        Writing?.Invoke(slot);
        if (slot == 0 && (File.Exists(PathOf(0)) ? !Run.Disk.Knows(PathOf(0)) : ProgressIn(0) is not null))
            FoundOther?.Invoke();
        else if (slot == 0 && KeepsBackup() && File.Exists(PathOf(0)))
        {
            BackingUp?.Invoke();
            copying = Run.Disk.Copy(PathOf(0), PathOf(1));
            progress[PathOf(1)] = ProgressIn(0);
        }

        Run.Preferences.Save(); // notes of what has changed come first: one too many does no harm
        (writtenSlot, writtenPath, lastSave) = (slot, PathOf(slot), Run.Clock.RealTime);
        writing = slot == 0 ? Run.Disk.WriteNext(writtenPath, Fill) : Run.Disk.Write(writtenPath, Fill);
        progress[writtenPath] = data.progress;
        if (slot == 0)
            (afterSave, afterWriting) = (null, afterWriting + afterSave);

        void Fill(Stream file) => SlotFile.Write(file, data, levels);
    }

    private void EndWriting()
    {
        writtenPath = null;
        var following = afterWriting;
        afterWriting = null;
        if (copying.IsFaulted)
        {
            Run.Log.Write($"Could not backup autosave file. Exception: {copying.Exception.InnerException!.Message}", LogType.Warning);
            copying = Task.CompletedTask;
            progress.Remove(PathOf(1));
        }

        if (!HasFailed)
        {
            following?.Invoke();
            Written?.Invoke(writtenSlot);
        }
        else
        {
            afterSave = following + afterSave;
            LogFailure();
            progress.Clear();
            if (leaver is null)
                notSaved?.Play();
        }

        if (asked.Contains(0))
            return; // who leaves waits for that one

        var tell = leaver;
        leaver = null;
        tell?.Invoke(!HasFailed);
    }

    private void LogFailure() => Run.Log.Write($"The game could not be saved: {writing.Exception!.InnerException!.Message}", LogType.Error);

    private SlotContent? Read(int slot)
    {
        var (path, damaged) = (PathOf(slot), Path.ChangeExtension(PathOf(slot), ".damaged"));
        var (content, isOlder) = Run.Disk.Read(path, ParseWhole);
        var isClosed = !Run.Disk.Knows(path);
        if (content is null && (isClosed || File.Exists(damaged)))
        {
            content = slot == 0 ? Run.Disk.Read(PathOf(1), ParseWhole).Content : null;
            if (!isClosed)
                content ??= Disk.TryRead(damaged, Parse); // a story with a gap is better than none
            isOlder = true;
        }

        news = isClosed || !isOlder ? null : content is not null ? olderLoaded : slot == 0 ? allLost : null;
        if (isClosed || isOlder)
            Run.Log.Write($"{path} could not be {(isClosed ? "opened" : "read")}. {(content is null ? "There is no save before it" : "An older save takes its place")}.", LogType.Warning);
        progress[path] = content?.Data.progress;
        return content is null ? null : content with { IsOlder = isOlder || isClosed };
    }

    private SlotContent? ParseWhole(string text) => Parse(text) is { } content && IsWhole(content.Data) ? content : null;

    private SlotContent? Parse(string text)
    {
        if (SlotFile.Read(text) is not { } content || !IsInWorld(content.Data))
            return null;
        if (Run.Content.HasScene(content.Data.mainData.scene))
            return content;
        if (home.Length == 0)
            return null;

        (content.Data.mainData.scene, content.Data.mainData.lists) = (home, []); // what went on there can't go on here
        return content with { IsComingHome = true };
    }

    // From farther away he would never come back, and after so long a time the clock would stand still.
    private static bool IsInWorld(SaveData game) =>
        game.mainData.gameTime is >= 0 and < LongestGame && game.playerData.TrueForAll(player => Math.Abs(player.x) < FarthestPlace && Math.Abs(player.y) < FarthestPlace);
}
