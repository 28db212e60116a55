using System.Text.Encodings.Web;
using System.Text.Json;

namespace Lumenwise.Engine.Storage;

/// <summary>Small things that this device remembers, by key. "Level" and "level" are two keys.</summary>
public sealed class Preferences
{
    private const double ShortestPause = 1; // real seconds from one writing to the next
    private const int PieceSize = 16 << 10; // bytes; large buffers would have to be tidied away in the middle of the game

    private readonly Run run;
    private bool isChanged;
    private double writtenAt = double.NegativeInfinity;
    private Task writing = Task.CompletedTask;

    internal Preferences(Run run) => this.run = run;

    // Read when first asked for. Whole numbers, decimals, texts and truth values.
    private Dictionary<string, object> Values => field ??= Path is { } path && Disk.Read(path, Parse).Content is { } stored ? stored : [];

    private string? Path => run.DataFolder.Length == 0 ? null : System.IO.Path.Combine(run.DataFolder, "preferences.json");

    public bool Has(string key) => Values.ContainsKey(key);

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

    public string GetText(string key, string otherwise = "") => Values.GetValueOrDefault(key) as string ?? otherwise;
    public bool GetBool(string key, bool otherwise = false) => Values.GetValueOrDefault(key) as bool? ?? otherwise;

    public void Set(string key, int value) => Put(key, value);
    public void Set(string key, string value) => Put(key, value);
    public void Set(string key, bool value) => Put(key, value);

    public void Set(string key, double value) =>
        Put(key, double.IsFinite(value) ? value : throw new ArgumentOutOfRangeException(nameof(value), $"\"{key}\" can't be {value}."));

    public void Delete(string key) => isChanged |= Values.Remove(key);

    public void DeleteAll()
    {
        isChanged |= Values.Count > 0;
        Values.Clear();
    }

    /// <summary>Whatever is there, of any kind; or none.</summary>
    internal object? Find(string key) => Values.GetValueOrDefault(key);

    /// <summary>Hands everything to the disk now. Without it that happens within a second.</summary>
    public void Save()
    {
        if (!isChanged || Path is not { } path)
            return;

        (isChanged, writtenAt) = (false, run.Clock.RealTime);
        KeyValuePair<string, object>[] entries = [.. Values];
        writing = run.Disk.Write(path, file => Write(entries, file));
    }

    /// <summary>What changes in one go is written in one go.</summary>
    internal void SaveIfDue()
    {
        if (writing.IsFaulted)
        {
            run.Log.Write($"Preferences could not be written: {writing.Exception.InnerException!.Message}", LogType.Error);
            (isChanged, writing) = (true, Task.CompletedTask);
        }

        if (isChanged && writing.IsCompleted && run.Clock.RealTime >= writtenAt + ShortestPause)
            Save();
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
                    JsonValueKind.Number => entry.Value.TryGetInt32(out var number) ? number : entry.Value.GetDouble(),
                    _ => (object)entry.Value.GetBoolean(),
                });
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            return null;
        }
    }

    private void Put(string key, object value)
    {
        if (value.Equals(Values.GetValueOrDefault(key)))
            return;

        Values[key] = value;
        isChanged = true;
    }

    private static void Write(KeyValuePair<string, object>[] entries, Stream file)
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
