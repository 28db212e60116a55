using System.Text.Json.Nodes;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Documents;

/// <summary>The documents that accounts keep in the cloud. Every call needs a sign-in.</summary>
public sealed class DocumentStore
{
    // Or every write would come back in full.
    private const string AnswerWithoutFields = "mask.fieldPaths=none";

    private readonly Accounts accounts;
    private readonly Helper helper;
    private readonly string name; // of all documents together
    private readonly string root;

    internal DocumentStore(Accounts accounts, CloudSettings settings, Helper helper)
    {
        (this.accounts, this.helper) = (accounts, helper);
        name = $"projects/{settings.Project}/databases/(default)/documents";
        root = Calls.Under(settings.Documents, $"projects/{Uri.EscapeDataString(settings.Project)}/databases/(default)/documents");
    }

    public CollectionPath Collection(string name) => new(null, name);

    /// <summary>None if there is no such document.</summary>
    public async Task<Document?> Get(DocumentPath path, CancellationToken cancel = default)
    {
        try
        {
            return Document.Read((await Ask(HttpMethod.Get, path.Address, ["name"], null, cancel))!);
        }
        catch (CloudException refusal) when (refusal.Word == "NOT_FOUND")
        {
            return null;
        }
    }

    /// <summary>Makes the document hold just these fields.</summary>
    public Task Set(DocumentPath path, IReadOnlyDictionary<string, object> fields, CancellationToken cancel = default) =>
        Ask(HttpMethod.Patch, $"{path.Address}?{AnswerWithoutFields}", ["name"], Document.Write(fields), cancel);

    /// <summary>Changes these fields and leaves the others. Fails if there is no such document.</summary>
    public Task Update(DocumentPath path, IReadOnlyDictionary<string, object> fields, CancellationToken cancel = default)
    {
        var mask = string.Concat(fields.Keys.Select(field => $"updateMask.fieldPaths={Uri.EscapeDataString(field)}&"));
        return Ask(HttpMethod.Patch, $"{path.Address}?{mask}currentDocument.exists=true&{AnswerWithoutFields}", ["name"], Document.Write(fields), cancel);
    }

    /// <summary>Makes all of these changes, or none. Some five hundred can be made together.</summary>
    public async Task Commit(IReadOnlyCollection<Change> changes, CancellationToken cancel = default)
    {
        var body = await helper.Do(() => new JsonObject { ["writes"] = new JsonArray([.. changes.Select(change => change.Write(name))]) }.ToJsonString()); // they can be long
        await accounts.AskSignedIn(HttpMethod.Post, $"{root}:commit", ["commitTime", "writeResults"], () => Calls.Json(body), Calls.Bear, cancel);
    }

    /// <summary>What lies under the document stays. A document that does not exist is as good as deleted.</summary>
    public Task Delete(DocumentPath path, CancellationToken cancel = default) =>
        Commit([Change.Delete(path)], cancel);

    /// <summary>All of a collection, or this many of them.</summary>
    public Task<IReadOnlyList<Document>> List(CollectionPath path, int? most = null, CancellationToken cancel = default) =>
        Find(path.Owner, new() { ["from"] = new JsonArray(new JsonObject { ["collectionId"] = path.Name }), ["limit"] = most }, cancel);

    /// <summary>All of the collections with this name that lie anywhere below the document, also below some that are gone.</summary>
    public Task<IReadOnlyList<Document>> ListBelow(DocumentPath path, string collection, CancellationToken cancel = default) =>
        Find(path, new() { ["from"] = new JsonArray(new JsonObject { ["collectionId"] = collection, ["allDescendants"] = true }) }, cancel);

    /// <summary>Those documents in which the field is there and no empty text.</summary>
    public Task<IReadOnlyList<Document>> ListWith(CollectionPath path, string field, CancellationToken cancel = default) => Find(path.Owner, new()
    {
        ["from"] = new JsonArray(new JsonObject { ["collectionId"] = path.Name }),
        ["where"] = new JsonObject
        {
            ["fieldFilter"] = new JsonObject { ["field"] = new JsonObject { ["fieldPath"] = field }, ["op"] = "NOT_EQUAL", ["value"] = new JsonObject { ["stringValue"] = "" } },
        },
    }, cancel);

    // Each answer to a query has something in it, also where nothing is found. To a plain list it would be "{}" then, as anybody may answer.
    private async Task<IReadOnlyList<Document>> Find(DocumentPath? place, JsonObject query, CancellationToken cancel)
    {
        var answer = await Ask(HttpMethod.Post, $"{place?.Address}:runQuery", ["document", "readTime"], new() { ["structuredQuery"] = query }, cancel);
        return [.. (answer as JsonArray ?? []).Select(hit => hit?["document"]).OfType<JsonNode>().Select(Document.Read)];
    }

    private Task<JsonNode?> Ask(HttpMethod method, string address, string[] marks, JsonObject? body, CancellationToken cancel) =>
        accounts.AskSignedIn(method, root + address, marks, () => body is null ? null : Calls.Json(body), Calls.Bear, cancel);
}
