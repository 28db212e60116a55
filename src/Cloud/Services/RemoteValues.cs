using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Services;

/// <summary>Values that the makers can change without a new version of the game.</summary>
public sealed class RemoteValues
{
    private readonly Calls calls;

    internal RemoteValues(Calls calls) => this.calls = calls;

    public async Task<IReadOnlyDictionary<string, string>> Fetch(CancellationToken cancel = default)
    {
        var body = new JsonObject
        {
            ["appId"] = calls.Settings.AppId,
            ["appInstanceId"] = RandomId(),
            ["appInstanceIdToken"] = RandomId(),
            ["languageCode"] = "en-US",
        };
        var address = Calls.Under(
            calls.Settings.RemoteValues, $"projects/{Uri.EscapeDataString(calls.Settings.Project)}/namespaces/firebase:fetch");
        var answer = await calls.AskWithKey(HttpMethod.Post, address, ["state"], body, cancel);
        return (answer?["entries"] as JsonObject ?? []).ToDictionary(entry => entry.Key, entry => entry.Value?.ToString() ?? "");
    }

    // The service wants an id for each installation, and uses it for nothing that we ask of it.
    private static string RandomId() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(8));
}
