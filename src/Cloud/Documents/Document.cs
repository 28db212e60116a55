using System.Globalization;
using System.Text.Json.Nodes;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Documents;

/// <summary>A document as it was read. Its values are texts and whole numbers (long).</summary>
public sealed record Document(string Id, IReadOnlyDictionary<string, object> Fields)
{
    private const int NamesBegin = 5; // after "projects/PROJECT/databases/(default)/documents"

    /// <summary>Where it lies: the names of its collections and of the documents above it, and its own.</summary>
    public IReadOnlyList<string> Names { get; private init; } = [];

    /// <summary>When it was last written: the service's own text for that moment.</summary>
    public string Version { get; private init; } = "";

    /// <summary>What stands in a field; "" if there is none.</summary>
    public string Text(string field) => Fields.GetValueOrDefault(field)?.ToString() ?? "";

    internal static Document Read(JsonNode document) => Read(document, document.Text("name").Split('/'));

    private static Document Read(JsonNode document, string[] name) => new(
        name[^1],
        (document["fields"] as JsonObject ?? [])
            .Select(field => (field.Key, Value: Read(field.Value as JsonObject)))
            .Where(field => field.Value is not null)
            .ToDictionary(field => field.Key, field => field.Value!)) { Names = [.. name.Skip(NamesBegin)], Version = document.Text("updateTime") };

    internal static JsonObject Write(IEnumerable<KeyValuePair<string, object>> fields) => new()
    {
        ["fields"] = new JsonObject(fields.Select(field => KeyValuePair.Create<string, JsonNode?>(field.Key, Write(field.Value)))),
    };

    private static JsonObject Write(object value) => value switch
    {
        string text => new() { ["stringValue"] = text },
        int or long => new() { ["integerValue"] = Convert.ToString(value, CultureInfo.InvariantCulture) },
        _ => throw new ArgumentException($"Documents hold texts and whole numbers, no {value.GetType().Name}."),
    };

    // Values of other kinds are not the game's.
    private static object? Read(JsonObject? value) =>
        value?["stringValue"]?.ToString()
        ?? (value?["integerValue"] is { } number ? long.Parse(number.ToString(), CultureInfo.InvariantCulture) : null as object);
}
