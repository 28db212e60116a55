/*
 * Answers reads, queries, single writes and commits on documents that lie as JSON files in the
 * shared folder. Answer identifies the caller, completes a commit that was broken off, and passes
 * the call on by verb or method. Each path asks DocumentRules for permission before it changes or
 * returns a document. A single write replaces one file, while a commit first records all its
 * results under Underway and then lets Make carry them out. LocalCloud holds the folder during
 * Answer, so no other call comes between a check and its write.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Documents, a file each, in folders as their paths say.</summary>
internal sealed partial class LocalDocuments(LocalFolder folder, LocalTokens tokens, TimeProvider time)
{
    /// <summary>
    /// Limits the names and values of one document together, as Merge counts them.
    /// </summary>
    private const int LongestInBytes = 1 << 20;

    /// <summary>What a commit is about to write. If its program ends in the middle, the next call does the rest, whoever it comes from.</summary>
    private const string Underway = "underway";

    public HttpContent Answer(LocalCall call)
    {
        var caller = tokens.Caller(call) ?? throw CloudException.Denied("Nobody is signed in.");
        if (call.Path is not ["projects", _, "databases", _, "documents", .. var path])
            throw CloudException.Invalid("That is no place for documents.");

        // This comes before anything is read or checked, so that no caller sees half of a commit.
        if (folder.Find(Underway) is { } unfinished)
            Finish(unfinished);
        // Collections and documents take turns in a path: "players" has one part and is a
        // collection, "players/ann" has two and is a document. The empty path counts as even, so a
        // query can start at the root.
        var isDocument = path.Length % 2 == 0;
        JsonNode answer = call switch
        {
            { Verb: "runQuery" } when isDocument => Find(caller, path, call.Json()),
            { Verb: "commit" } when path.Length == 0 => Commit(caller, call),
            { Method.Method: "GET" } when isDocument => Get(caller, path, call),
            { Method.Method: "PATCH" } when isDocument => Write(caller, path, call),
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

    /// <summary>
    /// Gives the rules two views: the documents as stored, and as they would be after the changes.
    /// A null among the changes is a deletion; a path that isn't among them is looked up in the
    /// folder. Whoever asks about writing must pass changes, as the second view can't do without
    /// them.
    /// </summary>
    private DocumentRules Rules(string caller, IReadOnlyDictionary<string, JsonObject?>? changes = null)
    {
        return new DocumentRules(caller, Now, path => changes!.TryGetValue(string.Join('/', path), out var changed) ? FieldsOf(changed) : Now(path));

        JsonObject? Now(IEnumerable<string> path) => FieldsOf(folder.Find(FileOf(path)));
        static JsonObject? FieldsOf(JsonObject? document) => document is null ? null : Fields(document);
    }

    /// <summary>
    /// Always UTC and of one width, so these texts sort by time, which Commit needs to find the
    /// latest. Six decimals show the single microsecond that Later adds.
    /// </summary>
    private static string Text(DateTimeOffset moment) => moment.UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss.ffffff'Z'", CultureInfo.InvariantCulture);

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

    /// <summary>
    /// Null for a text, which lets Filter tell the two kinds apart.
    /// </summary>
    private static long? Number(JsonNode value) =>
        value["integerValue"] is { } number ? long.Parse(number.ToString(), CultureInfo.InvariantCulture) : null;

    private JsonObject Get(string caller, string[] path, LocalCall call)
    {
        Demand(Rules(caller).MayRead(path));
        return folder.Find(FileOf(path)) ?? throw CloudException.Missing($"There is no document {NameOf(call)}.");
    }

    private JsonArray Find(string caller, string[] path, JsonObject query)
    {
        var (asked, from) = (query["structuredQuery"], query["structuredQuery"]?["from"]?[0]);
        var collection = from?["collectionId"]?.ToString() ?? "";
        // The right is asked for the collection as a whole, not for each document found.
        Demand(Rules(caller).MayList([.. path, collection]));
        var documents = (bool?)from?["allDescendants"] == true ? folder.ReadBelow(FileOf(path), LocalFolder.Name(collection)) : folder.ReadAll(FileOf([.. path, collection]));
        var found = Filter(documents, asked?["where"]?["fieldFilter"]).Take((int?)asked?["limit"] ?? int.MaxValue);
        // A query without results still answers with one entry, which has a time and no document.
        return [.. found.Select(document => new JsonObject { ["document"] = document }).DefaultIfEmpty(new JsonObject { ["readTime"] = Now() })];
    }

    /// <summary>
    /// Without a filter the order of the files stays. With one, documents that lack the field drop
    /// out, and numbers always pass: of 7, "b" and "a", asked for not "b", there remain 7 and "a",
    /// in this order.
    /// </summary>
    private static IEnumerable<JsonObject> Filter(IEnumerable<JsonObject> documents, JsonNode? filter)
    {
        if (filter is null)
            return documents;
        if (filter["op"]?.ToString() != "NOT_EQUAL" || filter["value"]?["stringValue"]?.ToString() is not { } other)
            throw CloudException.Invalid("All that can be asked is which documents have a field that is not a certain text.");

        var field = filter["field"].Text("fieldPath");
        return from document in documents
               let value = Fields(document)[field]
               where value is not null && (string?)value["stringValue"] != other
               // Numbers come before texts.
               orderby Number(value) ?? long.MaxValue, (string?)value["stringValue"]
               select document;
    }

    private JsonObject Write(string caller, string[] path, LocalCall call)
    {
        var before = folder.Find(FileOf(path));
        var document = Change(NameOf(call), before, call.Json()["fields"] as JsonObject, call.Query.GetValues("updateMask.fieldPaths"));
        // The rules judge the finished document, merged with what was there, and nothing is on the
        // disk yet. Whether the document is missing is told only after that.
        Demand(Rules(caller, new Dictionary<string, JsonObject?> { [string.Join('/', path)] = document }).MayWrite(path));
        if (before is null && call.Query["currentDocument.exists"] == "true")
            throw CloudException.Missing($"No document to update: {NameOf(call)}");

        folder.Write(FileOf(path), document);
        // Only the answer gets shorter: the file has been written already.
        if (call.Query["mask.fieldPaths"] is not null)
            document.Remove("fields"); // whoever wrote them knows them
        return document;
    }

    // All is looked at before anything changes.
    private JsonObject Commit(string caller, LocalCall call)
    {
        const int longest = 500;

        var changes = call.Json()["writes"] is JsonArray { Count: <= longest } writes
            ? writes.Select(write => Read(NameOf(call), write as JsonObject ?? [])).ToList()
            : throw CloudException.Invalid($"A commit takes up to {longest} changes.");
        // If a commit changes a document twice, the last change counts, here and in what is
        // written.
        var rules = Rules(caller, changes.GroupBy(change => change.Path).ToDictionary(change => change.Key, change => change.Last().Document));
        // Every change is judged with all the others in place, and one that isn't allowed stops
        // the whole commit.
        Demand(changes.TrueForAll(change => rules.MayWrite(change.Path.Split('/'))));
        if (changes.Find(change => change.Refusal is not null).Refusal is { } refusal)
            throw refusal;

        // Of one moment: so whatever an account gets next is newer than all that it had, also from a device whose clock is behind.
        var (all, moment) = (new JsonObject(), changes.Max(change => change.Document?["updateTime"]?.ToString()));
        foreach (var (path, document, _) in changes)
        {
            document?["updateTime"] = moment;
            all[path] = document;
        }

        if (changes.Exists(change => change.Document is not null))
            folder.ExpectRoom(); // what breaks off for want of it would keep it
        // From here on the commit holds: if the program ends before this, nothing has changed; if
        // after, Finish does the rest from this record.
        folder.WriteSafely(Underway, all);
        Make(all);
        return new() { ["commitTime"] = Now() };
    }

    // Whatever was damaged or edited must not keep everybody out.
    private void Finish(JsonObject changes)
    {
        try
        {
            Make(changes);
        }
        catch (Exception fault) when (fault is CloudException or InvalidOperationException or ArgumentException)
        {
            // Moved aside, the record is no longer found by the next call. A failure of the disk
            // isn't caught here: the record stays, and the next call tries again.
            folder.Move($"{Underway}.json", $"{Underway}.damaged");
        }
    }

    private void Make(JsonObject changes)
    {
        // The list is complete before the first file changes, so a damaged entry throws while all
        // is still untouched. The record holds whole documents, so doing it all a second time ends
        // the same.
        foreach (var (file, document) in changes.Select(change => (FileOf(change.Key.Split('/')), change.Value?.AsObject())).ToList())
            if (document is null)
                folder.Delete(file);
            else
                folder.WriteSafely(file, document);
        // Must come last: without the record nobody would finish what is left.
        folder.Delete(Underway);
    }

    // What he expected to find there is told only to whoever may write there.
    private (string Path, JsonObject? Document, CloudException? Refusal) Read(string root, JsonObject write)
    {
        var name = (write["update"]?["name"] ?? write["delete"])?.ToString() ?? "";
        // A name outside the call's own database becomes the empty place, which splits into one
        // part and is refused below as odd.
        var place = name.StartsWith($"{root}/", StringComparison.Ordinal) ? name[(root.Length + 1)..] : "";
        var path = place.Split('/');
        if (path.Length % 2 != 0)
            throw CloudException.Invalid($"\"{name}\" is no document.");

        var before = folder.Find(FileOf(path));
        if (write["delete"] is not null)
            return (place, null, null);

        // The refusal is handed back, not thrown, so that Commit can check the rights first. Times
        // are compared as text, and a document that is gone matches none.
        var refusal = before is null && (bool?)write["currentDocument"]?["exists"] == true ? CloudException.Missing($"No document to update: {name}")
            : write["currentDocument"]?["updateTime"] is { } time && time.ToString() != before?["updateTime"]?.ToString() ? CloudException.Invalid($"Somebody else has changed {name}.", "FAILED_PRECONDITION")
            : null;
        var names = (write["updateMask"]?["fieldPaths"] as JsonArray)?.Select(field => $"{field}").ToArray();
        return (place, Change(name, before, write["update"]!["fields"] as JsonObject, names), refusal);
    }

    private JsonObject Change(string name, JsonObject? before, JsonObject? sent, string[]? names) => new()
    {
        ["name"] = name,
        ["fields"] = Merge(before, sent ?? [], names),
        ["createTime"] = before?["createTime"]?.ToString() ?? Now(),
        ["updateTime"] = Later(before?["updateTime"]?.ToString()),
    };

    private string Now() => Text(time.GetUtcNow());

    // No two changes of a document come at the same time, whatever the devices' clocks say: it tells one from the other.
    private string Later(string? before)
    {
        // For a new document this is the year 1, so the clock wins. If the stored time ends in
        // 05.000000 and the clock says 03, the result ends in 05.000001.
        var earliest = before is null ? default : DateTimeOffset.Parse(before, CultureInfo.InvariantCulture).AddMicroseconds(1);
        return Text(time.GetUtcNow() is var now && now > earliest ? now : earliest);
    }

    // Without a list of names all that was there goes. With one, a name that comes without a value goes.
    private static JsonObject Merge(JsonObject? before, JsonObject sent, string[]? names)
    {
        // A copy, since a JSON node can have only one parent and the old document stays as it was.
        // With a and b stored and only a sent, the names a and b leave a; the name a alone keeps
        // b, too.
        var fields = names is null || before is null ? [] : Fields(before).DeepClone().AsObject();
        foreach (var name in names ?? sent.Select(field => field.Key))
        {
            if (names is not null && !PlainName().IsMatch(name))
                throw CloudException.Invalid($"The name {name} needs quotes.");
            fields.Remove(name);
            if (sent[name] is { } value)
                fields[name] = Value(value);
        }

        // Counts each name and its value as text: "score" with 42 makes 7 bytes.
        if (fields.Sum(field => Encoding.UTF8.GetByteCount(field.Key + field.Value!.AsObject().First().Value)) > LongestInBytes)
            throw CloudException.Invalid($"The document is longer than {LongestInBytes} bytes.");
        return fields;
    }

    [GeneratedRegex(@"^[A-Za-z_][A-Za-z_0-9]*\z")]
    private static partial Regex PlainName();
}
