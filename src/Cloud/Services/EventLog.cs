namespace Lumenwise.Cloud.Services;

/// <summary>What players do, one record a step, under keys that sort by time.</summary>
public sealed class EventLog(Accounts accounts, CloudSettings settings)
{
    /// <summary>Adds a record: the JSON of an object.</summary>
    public Task Push(string record, CancellationToken cancel = default)
    {
        var root = Calls.Under(settings.EventLog, ".json");
        var body = record == "{}" ? """{".priority":1}""" : $"{record[..^1]},\".priority\":1}}";
        // This service takes the sign-in from the address alone.
        return accounts.AskSignedIn(
            HttpMethod.Post,
            root,
            ["name"],
            () => Calls.Json(body),
            (request, token) => request.RequestUri = token is null ? request.RequestUri : new($"{root}?auth={Uri.EscapeDataString(token)}"),
            cancel);
    }
}
