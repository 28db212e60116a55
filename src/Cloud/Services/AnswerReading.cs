using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Services;

internal static class AnswerReading
{
    /// <summary>A text that has to be there.</summary>
    public static string Text(this JsonNode? answer, string name) =>
        (answer as JsonObject)?[name]?.ToString() ?? throw CloudException.Unavailable($"The cloud's answer lacks \"{name}\".");

    /// <summary>The things of a list that may be left out when it is empty.</summary>
    public static IEnumerable<JsonNode> List(this JsonNode? answer, string name) =>
        ((answer as JsonObject)?[name] as JsonArray ?? []).OfType<JsonNode>();
}
