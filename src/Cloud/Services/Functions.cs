using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Services;

/// <summary>Functions that run in the cloud. They can be called by anybody, signed in or not.</summary>
public sealed class Functions
{
    private readonly Accounts accounts;
    private readonly CloudSettings settings;

    internal Functions(Accounts accounts, CloudSettings settings)
    {
        this.accounts = accounts;
        this.settings = settings;
    }

    /// <summary>Done when the function is.</summary>
    public Task Call(string name, IReadOnlyDictionary<string, string> data, CancellationToken cancel = default)
    {
        var body = new JsonObject
        {
            ["data"] = new JsonObject(data.Select(entry => KeyValuePair.Create<string, JsonNode?>(entry.Key, entry.Value))),
        };
        return accounts.AskSignedIn(HttpMethod.Post, Calls.Under(settings.Functions, name), () => Calls.Json(body), Calls.Bear, cancel);
    }
}
