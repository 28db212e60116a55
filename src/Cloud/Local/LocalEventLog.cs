using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>The event log: a line for each record, with its key before it. It can be written, not read. The last hours of play are kept.</summary>
internal sealed class LocalEventLog(LocalFolder folder, TimeProvider time)
{
    private const string File = "events.jsonl";
    private const string Older = "events.before.jsonl";

    // Bytes; an hour of play is half a million. Once it is full the file becomes the older one.
    private const int Largest = 5_000_000;

    // In the order of their numbers as characters, so that keys sort by time.
    private const string Letters = "-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz";

    // Lines that came while another program had the file. The picture must not wait for that: the next one takes them along.
    private string unwritten = "";

    public HttpContent Answer(LocalCall call)
    {
        if (call.Method != HttpMethod.Post)
            throw CloudException.Denied("The log can't be read.");

        // The file grows with each, so its length tells records of one moment apart.
        var key = Encode(time.GetUtcNow().ToUnixTimeMilliseconds(), 8) + Encode(folder.Length(File) + unwritten.Length, 12);
        var lines = $"{unwritten}{new JsonObject { [key] = call.Json() }.ToJsonString()}\n";
        unwritten = "";
        try
        {
            folder.Add(File, lines, Older, Largest);
        }
        catch (IOException e) when (HeldFiles.IsHeld(e))
        {
            unwritten = lines;
        }

        return Calls.Json(new JsonObject { ["name"] = key });
    }

    /// <summary>
    /// An account has ended: what its players did is nobody's business any more. On their devices they may have played before anybody signed in,
    /// so all goes that isn't another account's. A torn line may be theirs, and goes, too.
    /// </summary>
    public void Forget(string mail, HashSet<string> others)
    {
        unwritten = "";
        var files = ((string[])[Older, File]).Where(file => folder.Length(file) > 0).ToDictionary(file => file, file =>
            Encoding.UTF8.GetString(folder.ReadFile(file)!).Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => (Line: line, Record: Read(line))).ToList());
        var devices = files.Values.SelectMany(lines => lines).Where(line => IsTheirs(line.Record)).Select(line => Text(line.Record, "deviceID")).Where(device => device.Length > 0).ToHashSet();
        foreach (var (file, lines) in files)
        {
            lines.RemoveAll(line => line.Record is null || IsTheirs(line.Record) || devices.Contains(Text(line.Record, "deviceID")) && !others.Contains(Text(line.Record, "emailID")));
            folder.WriteFile(file, Encoding.UTF8.GetBytes(string.Concat(lines.Select(line => $"{line.Line}\n"))));
        }

        bool IsTheirs(JsonNode? record) => mail.Equals(Text(record, "emailID"), StringComparison.OrdinalIgnoreCase);
    }

    private static string Text(JsonNode? record, string name) => record?[name]?.ToString() ?? "";

    private static JsonNode? Read(string line)
    {
        try
        {
            return JsonNode.Parse(line)!.AsObject().First().Value;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string Encode(long number, int length)
    {
        var text = new char[length];
        for (var place = length - 1; place >= 0; place--, number >>= 6)
            text[place] = Letters[(int)(number & 63)];
        return new string(text);
    }
}
