using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Services;

/// <summary>Functions that run in the cloud. They can be called by anybody, signed in or not.</summary>
public sealed class Functions(Accounts accounts, CloudSettings settings)
{
    /// <summary>Done when the function is.</summary>
    public Task Call(string name, IReadOnlyDictionary<string, string> data, CancellationToken cancel = default)
    {
        var body = new JsonObject
        {
            ["data"] = new JsonObject(data.Select(entry => KeyValuePair.Create<string, JsonNode?>(entry.Key, entry.Value))),
        };
        return accounts.AskAnyway(HttpMethod.Post, Calls.Under(settings.Functions, name), ["result", "data"], () => Calls.Json(body), cancel);
    }
}
