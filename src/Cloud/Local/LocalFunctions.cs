using System.Text.Json.Nodes;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>The one function that the game calls: it mails keys, and the last word on a deleted account.</summary>
internal sealed class LocalFunctions(Outbox outbox)
{
    public HttpContent Answer(LocalCall call)
    {
        if (call.Path is not ["sendMail"])
            throw CloudException.Missing("There is no such function.");
        if (call.Json() is not { Count: 1 } body || body["data"] is not JsonObject data)
            throw CloudException.Invalid("A function takes \"data\" and nothing else.");

        var mail = data.Text("mailID");
        outbox.Put(mail, Letter.Of(data.Text("mailType"), data.ToDictionary(entry => entry.Key, entry => $"{entry.Value}")), data["bcc"]?.ToString());
        return Calls.Json(new JsonObject { ["result"] = null });
    }
}
