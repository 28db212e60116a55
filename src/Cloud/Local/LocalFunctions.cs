using System.Net.Mail;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>The one function that the game calls: it mails keys, and the last word on a deleted account.</summary>
internal sealed partial class LocalFunctions(Outbox outbox, LocalAccounts accounts)
{
    public HttpContent Answer(LocalCall call)
    {
        if (call.Path is not ["sendMail"])
            throw CloudException.Missing("There is no such function.");
        if (call.Json() is not { Count: 1 } body || body["data"] is not JsonObject data)
            throw CloudException.Invalid("A function takes \"data\" and nothing else.");

        // Anybody can call it, for any address: so it takes a key, and no sentence or link. Nor does it tell a third one.
        var (mail, values) = (data.Text("mailID"), data.ToDictionary(entry => entry.Key, entry => $"{entry.Value}"));
        if (!MailAddress.TryCreate(mail, out var read) || read.Address != mail || values.Any(value => value is { Key: not ("mailID" or "mailType"), Value.Length: > 0 } && (value.Key != "sKey" || !Key().IsMatch(value.Value))))
            throw CloudException.Invalid("A mail of the game has room for a key alone.");

        var kind = data.Text("mailType");
        if (kind == "AccountDeletion" && !accounts.HasJustGone(mail))
            throw CloudException.Invalid("No account with this address has just been deleted.");

        // Whoever calls can't choose the key of an account that is there. Nor does he learn of it: perhaps he has asked for a first one.
        var hasAccount = kind is "ForgotSecretKey" or "SecretKeyForNewUser" && accounts.TryMailNewKey(mail);
        if (!hasAccount && kind != "ForgotSecretKey")
            outbox.Put(mail, Letter.Of(kind, values));
        return Calls.Json(new JsonObject { ["result"] = null });
    }

    [GeneratedRegex(@"^[A-Za-z0-9]{1,20}\z")]
    private static partial Regex Key();
}
