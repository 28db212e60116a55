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

    public HttpContent Answer(LocalCall call)
    {
        if (call.Method != HttpMethod.Post)
            throw CloudException.Denied("The log can't be read.");

        if (folder.Length(File) > Largest)
            folder.Move(File, Older);
        // The file grows with each, so its length tells records of one moment apart.
        var key = Encode(time.GetUtcNow().ToUnixTimeMilliseconds(), 8) + Encode(folder.Length(File), 12);
        folder.AddLine(File, new JsonObject { [key] = call.Json() }.ToJsonString());
        return Calls.Json(new JsonObject { ["name"] = key });
    }

    /// <summary>An account has ended: what its player did is nobody's business any more. A torn line may be his, and goes, too.</summary>
    public void Forget(string mail)
    {
        foreach (var file in (string[])[File, Older])
            if (folder.ReadFile(file) is { } content)
            {
                var others = Encoding.UTF8.GetString(content).Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(line => !IsOf(line, mail));
                folder.WriteFile(file, Encoding.UTF8.GetBytes(string.Concat(others.Select(line => $"{line}\n"))));
            }
    }

    private static bool IsOf(string line, string mail)
    {
        try
        {
            return mail.Equals(JsonNode.Parse(line)!.AsObject().First().Value?["emailID"]?.ToString(), StringComparison.OrdinalIgnoreCase);
        }
        catch (JsonException)
        {
            return true;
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
