using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Documents, a file each, in folders as their paths say.</summary>
internal sealed partial class LocalDocuments(LocalFolder folder, LocalTokens tokens, TimeProvider time)
{
    private const int LongestInBytes = 1 << 20;

    public HttpContent Answer(LocalCall call)
    {
        var caller = tokens.Caller(call) ?? throw CloudException.Denied("Nobody is signed in.");
        if (call.Path is not ["projects", _, "databases", _, "documents", .. var path])
            throw CloudException.Invalid("That is no place for documents.");

        var isDocument = path.Length % 2 == 0;
        JsonNode answer = call switch
        {
            { Verb: "runQuery" } when isDocument => Find(caller, path, call.Json()),
            { Method.Method: "GET" } when isDocument => Get(caller, path, call),
            { Method.Method: "GET" } => List(caller, path, call),
            { Method.Method: "PATCH" } when isDocument => Write(caller, path, call),
            { Method.Method: "DELETE" } when isDocument => Delete(caller, path),
            _ => throw CloudException.Invalid("Documents can't do that."),
        };
        return Calls.Json(answer);
    }

    private static string FileOf(IEnumerable<string> path) => $"documents/{LocalFolder.Name(path)}";

    private static void Demand(bool right)
    {
        if (!right)
            throw CloudException.Denied("Missing or insufficient permissions.");
    }

    private static string NameOf(LocalCall call) => string.Join('/', call.Path);

    private static JsonObject Fields(JsonObject document) => document["fields"] as JsonObject ?? [];

    // Texts and whole numbers are all that the game keeps. The service hands numbers out as text.
    private static JsonObject Value(JsonNode? value) => value switch
    {
        JsonObject { Count: 1 } text when text["stringValue"] is { } found => new() { ["stringValue"] = found.ToString() },
        JsonObject { Count: 1 } number when long.TryParse(number["integerValue"]?.ToString(), CultureInfo.InvariantCulture, out var found) =>
            new() { ["integerValue"] = found.ToString(CultureInfo.InvariantCulture) },
        _ => throw CloudException.Invalid("That is no value for a field."),
    };

    private static long? Number(JsonNode value) =>
        value["integerValue"] is { } number ? long.Parse(number.ToString(), CultureInfo.InvariantCulture) : null;

    private JsonObject Get(string caller, string[] path, LocalCall call)
    {
        Demand(DocumentRules.MayRead(caller, path));
        return folder.Read(FileOf(path)) ?? throw CloudException.Missing($"There is no document {NameOf(call)}.");
    }

    private JsonObject List(string caller, string[] path, LocalCall call)
    {
        Demand(DocumentRules.MayList(caller, path));
        var size = int.TryParse(call.Query["pageSize"], out var asked) && asked > 0 ? asked : 100;
        var start = int.TryParse(call.Query["pageToken"], out var place) ? place : 0;
        var found = folder.ReadAll(FileOf(path)).Skip(start).Take(size + 1).ToArray();
        var answer = new JsonObject();
        if (found.Length > 0)
            answer["documents"] = new JsonArray(found[..Math.Min(size, found.Length)]);
        if (found.Length > size)
            answer["nextPageToken"] = $"{start + size}";
        return answer;
    }

    private JsonArray Find(string caller, string[] path, JsonObject query)
    {
        var collection = query["structuredQuery"]?["from"]?[0]?["collectionId"]?.ToString() ?? "";
        var filter = query["structuredQuery"]?["where"]?["fieldFilter"];
        var field = filter?["field"].Text("fieldPath") ?? "";
        if (filter?["op"]?.ToString() != "NOT_EQUAL" || filter["value"]?["stringValue"]?.ToString() is not { } other)
            throw CloudException.Invalid("All that can be asked is which documents have a field that is not a certain text.");

        Demand(DocumentRules.MayList(caller, [.. path, collection]));
        var hits = from document in folder.ReadAll(FileOf([.. path, collection]))
                   let value = Fields(document)[field]
                   where value is not null && (string?)value["stringValue"] != other
                   // Numbers come before texts.
                   orderby Number(value) ?? long.MaxValue, (string?)value["stringValue"]
                   select new JsonObject { ["document"] = document };
        return [.. hits];
    }

    private JsonObject Write(string caller, string[] path, LocalCall call)
    {
        var file = FileOf(path);
        var before = folder.Read(file);
        var fields = Merge(before, call);
        Demand(DocumentRules.MayWrite(caller, path, before is null ? null : Fields(before), fields));
        if (before is null && call.Query["currentDocument.exists"] == "true")
            throw CloudException.Missing($"No document to update: {NameOf(call)}");

        var now = time.GetUtcNow().ToString("yyyy-MM-dd'T'HH:mm:ss.ffffff'Z'", CultureInfo.InvariantCulture);
        var document = new JsonObject
        {
            ["name"] = NameOf(call),
            ["fields"] = fields,
            ["createTime"] = before?["createTime"]?.ToString() ?? now,
            ["updateTime"] = now,
        };
        folder.Write(file, document);
        if (call.Query["mask.fieldPaths"] is not null)
            document.Remove("fields"); // whoever wrote them knows them
        return document;
    }

    // Without a list of names all that was there goes. With one, a name that comes without a value goes.
    private static JsonObject Merge(JsonObject? before, LocalCall call)
    {
        var sent = call.Json()["fields"] as JsonObject ?? [];
        var names = call.Query.GetValues("updateMask.fieldPaths");
        var fields = names is null || before is null ? [] : Fields(before).DeepClone().AsObject();
        foreach (var name in names ?? sent.Select(field => field.Key))
        {
            if (names is not null && !PlainName().IsMatch(name))
                throw CloudException.Invalid($"The name {name} needs quotes.");
            fields.Remove(name);
            if (sent[name] is { } value)
                fields[name] = Value(value);
        }

        if (fields.Sum(field => Encoding.UTF8.GetByteCount(field.Key + field.Value!.AsObject().First().Value)) > LongestInBytes)
            throw CloudException.Invalid($"The document is longer than {LongestInBytes} bytes.");
        return fields;
    }

    private JsonObject Delete(string caller, string[] path)
    {
        var file = FileOf(path);
        Demand(DocumentRules.MayWrite(caller, path, folder.Read(file) is { } before ? Fields(before) : null, null));
        folder.Delete(file);
        return [];
    }

    [GeneratedRegex("^[A-Za-z_][A-Za-z_0-9]*$")]
    private static partial Regex PlainName();
}
