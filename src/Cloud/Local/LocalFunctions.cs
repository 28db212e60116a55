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
        var (subject, text) = data.Text("mailType") switch
        {
            "AccountDeletion" => ("Your account is deleted", $"The account {mail} and all that was kept for it is deleted."),
            "ForgotSecretKey" => ("Your secret key", $"Your secret key is {data.Text("sKey")}"),
            _ => ("Welcome", $"Your secret key is {data.Text("sKey")}\n\nPlease keep it safe: you need it whenever you sign in."),
        };
        outbox.Put(mail, subject, text, data["bcc"]?.ToString());
        return Calls.Json(new JsonObject { ["result"] = null });
    }
}
