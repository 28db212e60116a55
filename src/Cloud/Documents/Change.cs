using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Documents;

/// <summary>What is to become of one document, when several change together.</summary>
public sealed class Change
{
    private readonly IReadOnlyDictionary<string, object>? fields;
    private readonly bool leavesOthers;
    private readonly Document? read;

    private Change(DocumentPath path, IReadOnlyDictionary<string, object>? fields = null, bool leavesOthers = false, Document? read = null) =>
        (Path, this.fields, this.leavesOthers, this.read) = (path, fields, leavesOthers, read);

    public DocumentPath Path { get; }

    /// <summary>The document will hold just these fields.</summary>
    public static Change Set(DocumentPath path, IReadOnlyDictionary<string, object> fields) => new(path, fields);

    /// <summary>These fields change. The document has to be there; or, if one is given that was read before, to be still the same.</summary>
    public static Change Update(DocumentPath path, IReadOnlyDictionary<string, object> fields, Document? read = null) => new(path, fields, leavesOthers: true, read);

    /// <summary>What lies under the document stays.</summary>
    public static Change Delete(DocumentPath path) => new(path);

    /// <summary>In the service's words. The root is the name of all documents together.</summary>
    internal JsonObject Write(string root)
    {
        // Here, unlike in addresses, names stand as they are.
        var name = $"{root}/{Path}";
        if (fields is null)
            return new() { ["delete"] = name };

        var document = Document.Write(fields);
        document["name"] = name;
        var change = new JsonObject { ["update"] = document };
        if (leavesOthers)
        {
            change["updateMask"] = new JsonObject { ["fieldPaths"] = new JsonArray([.. fields.Keys.Select(field => JsonValue.Create(field))]) };
            change["currentDocument"] = read is null ? new() { ["exists"] = true } : new JsonObject { ["updateTime"] = read.Version };
        }

        return change;
    }
}
