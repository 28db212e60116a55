using System.Text.Encodings.Web;
using System.Text.Json;

namespace Lumenwise.Engine.Storage;

/// <summary>Small things that this device remembers, by key. "Level" and "level" are two keys.</summary>
public sealed class Preferences
{
    private const double ShortestPause = 1; // real seconds from one writing to the next
    private const int PieceSize = 16 << 10; // bytes; large buffers would have to be tidied away in the middle of the game

    private readonly Run run;
    private readonly Dictionary<string, object?> changes = []; // since the file was read; none: deleted
    private Dictionary<string, object> stored = []; // all else that lies there. Once it is read, it belongs to the disk's own queue
    private string? trouble; // why the last writing has failed
    private bool isChanged;
    private bool isWaiting; // what has changed can wait
    private Func<string, bool>? isOver; // which keys may not stay, whoever has written them
    private double writtenAt = double.NegativeInfinity;
    private Task writing = Task.CompletedTask;

    internal Preferences(Run run) => this.run = run;

    /// <summary>
    /// Finds texts that lie in files of their own, such as saved games: who asks for their key gets them here. They come before those of this
    /// file, and are never written to it.
    /// </summary>
    public Func<string, string?> Elsewhere { get; set; } = static _ => null;

    /// <summary>The file was damaged, and the last changes are missing: until somebody has told the player, and sets it false.</summary>
    public bool WasDamaged { get; set; }

    // Read when first asked for. Whole numbers, decimals, texts and truth values.
    private Dictionary<string, object> Values => field ??= Read();

    private string? Path => run.DataFolder.Length == 0 ? null : System.IO.Path.Combine(run.DataFolder, "preferences.json");

    public bool Has(string key) => Find(key) is not null;

    /// <summary>All keys that start like this.</summary>
    public List<string> KeysFrom(string start) => [.. Values.Keys.Where(key => key.StartsWith(start, StringComparison.Ordinal)).Order(StringComparer.Ordinal)];

    /// <summary>Gives the other value if there is none, or one of another kind.</summary>
    public int GetInt(string key, int otherwise = 0) => Values.GetValueOrDefault(key) switch
    {
        int number => number,
        double number when number == (int)number => (int)number,
        _ => otherwise,
    };

    public double GetDecimal(string key, double otherwise = 0) => Values.GetValueOrDefault(key) switch
    {
        int number => number,
        double number => number,
        _ => otherwise,
    };

    public string GetText(string key, string otherwise = "") => Find(key) as string ?? otherwise;
    public bool GetBool(string key, bool otherwise = false) => Values.GetValueOrDefault(key) as bool? ?? otherwise;

    public void Set(string key, int value) => isChanged |= Put(key, value);
    public void Set(string key, string value) => isChanged |= Put(key, value);
    public void Set(string key, bool value) => isChanged |= Put(key, value);

    public void Set(string key, double value) =>
        isChanged |= Put(key, double.IsFinite(value) ? value : throw new ArgumentOutOfRangeException(nameof(value), $"\"{key}\" can't be {value}."));

    /// <summary>For what is no loss: it is written with the next change of something else, or at the end.</summary>
    public void SetLater(string key, string value) => isWaiting |= Put(key, value);

    public void Delete(string key)
    {
        if (!Values.Remove(key))
            return;

        changes[key] = null;
        isChanged = true;
    }

    /// <summary>What lies under the one key lies under the other from now on.</summary>
    public void Move(string key, string to)
    {
        if (!Values.TryGetValue(key, out var value))
            return;

        isChanged |= Put(to, value);
        Delete(key);
    }

    /// <summary>For a player who wants nothing of himself to stay here: the next writing leaves no older file behind.</summary>
    public void DeleteAll() => DeleteAll(static _ => true);

    /// <summary>Deletes those whose key fits, in the same way.</summary>
    public void DeleteAll(Func<string, bool> fits)
    {
        foreach (var key in Values.Keys.Where(fits).ToList())
            Delete(key);
        var before = isOver;
        (isOver, isChanged) = (key => before?.Invoke(key) == true || fits(key), true);
    }

    /// <summary>Whatever is there, of any kind; or none.</summary>
    internal object? Find(string key) => Elsewhere(key) ?? Values.GetValueOrDefault(key);

    /// <summary>Hands everything to the disk now, if more has changed than what can wait. Without it that happens within a second.</summary>
    public void Save()
    {
        if (isChanged)
            SaveAll();
    }

    internal void SaveAll()
    {
        if ((isChanged || isWaiting) && Path is { } path)
            SaveAt(path);
    }

    private void SaveAt(string path)
    {
        (isChanged, isWaiting, writtenAt) = (false, false, run.Clock.RealTime);
        var (own, over) = (changes.ToArray(), isOver);
        writing = over is null ? run.Disk.Write(path, Fill) : run.Disk.WriteAnew(path, Fill);

        void Fill(Stream file) => Write(PutTogether(path, own, over), file);
    }

    // A service may have brought the file from another computer while the game was open. What this run hasn't changed is taken from there; the game itself sees it at the next start.
    private Dictionary<string, object> PutTogether(string path, KeyValuePair<string, object?>[] own, Func<string, bool>? over)
    {
        if (!run.Disk.Knows(path))
            stored = Disk.TryRead(path, Parse) ?? (Disk.IsClosed(path) ? throw new IOException("The file can't be opened now.") : stored);
        foreach (var key in stored.Keys.Where(key => over?.Invoke(key) == true))
            stored.Remove(key);

        var all = new Dictionary<string, object>(stored);
        foreach (var (key, value) in own)
            if (value is null)
                all.Remove(key);
            else
                all[key] = value;
        return all;
    }

    /// <summary>What changes in one go is written in one go.</summary>
    internal void SaveIfDue()
    {
        if (writing.IsFaulted)
        {
            if (trouble != writing.Exception.InnerException!.Message) // it is tried again each second
                run.Log.Write($"Preferences could not be written: {trouble = writing.Exception.InnerException.Message}", LogType.Error);
            (isChanged, writing) = (true, Task.CompletedTask);
        }
        else if (writing.IsCompleted && !isChanged)
            isOver = null;

        if (isChanged && writing.IsCompleted && run.Clock.RealTime >= writtenAt + ShortestPause)
            Save();
    }

    private Dictionary<string, object> Read()
    {
        if (Path is not { } path)
            return [];

        (var found, WasDamaged) = run.Disk.Read(path, Parse);
        if (WasDamaged || !run.Disk.Knows(path))
            run.Log.Write($"{path} could not be read. {(found is null ? "All that it held begins anew" : "What it held before is back")}.", LogType.Warning);
        stored = found ?? [];
        return new(stored);
    }

    private static Dictionary<string, object>? Parse(string text)
    {
        try
        {
            using var file = JsonDocument.Parse(text);
            return file.RootElement.ValueKind != JsonValueKind.Object ? null : file.RootElement.EnumerateObject().ToDictionary(
                entry => entry.Name,
                entry => entry.Value.ValueKind switch
                {
                    JsonValueKind.String => entry.Value.GetString()!,
                    JsonValueKind.Number when entry.Value.TryGetInt32(out var number) => number,
                    JsonValueKind.Number => entry.Value.GetDouble() is var number && double.IsFinite(number) ? number : throw new ArgumentException("This number is too large."),
                    _ => (object)entry.Value.GetBoolean(),
                });
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            return null;
        }
    }

    private bool Put(string key, object value)
    {
        if (value.Equals(Values.GetValueOrDefault(key)))
            return false;

        Values[key] = value;
        changes[key] = value;
        return true;
    }

    private static void Write(Dictionary<string, object> entries, Stream file)
    {
        using var writer = new Utf8JsonWriter(file, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, Indented = true });
        writer.WriteStartObject();
        foreach (var (key, value) in entries)
        {
            writer.WritePropertyName(key);
            switch (value)
            {
                case int number: writer.WriteNumberValue(number); break;
                case double number: writer.WriteNumberValue(number); break;
                case bool truth: writer.WriteBooleanValue(truth); break;
                default: writer.WriteStringValue((string)value); break;
            }

            if (writer.BytesPending > PieceSize)
                writer.Flush();
        }

        writer.WriteEndObject();
    }
}
