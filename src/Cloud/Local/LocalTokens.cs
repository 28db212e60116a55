using System.Buffers.Text;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Signed papers that say who somebody is, and until when that holds.</summary>
internal sealed class LocalTokens(LocalFolder folder, TimeProvider time)
{
    private const string KeyFile = "accounts/signing";

    /// <summary>The stamp is the account's: when that gets another one, its papers are worth nothing.</summary>
    public string Make(string mail, string stamp, string purpose, DateTimeOffset until)
    {
        var paper = new JsonObject
        {
            ["mail"] = mail,
            ["stamp"] = stamp,
            ["purpose"] = purpose,
            ["until"] = until.ToUnixTimeMilliseconds(),
        };
        var text = Base64Url.EncodeToString(Encoding.UTF8.GetBytes(paper.ToJsonString()));
        return $"{text}.{Sign(text)}";
    }

    /// <summary>None if it is forged, or made for another purpose.</summary>
    public (string Mail, string Stamp, bool IsOver)? Read(string token, string purpose)
    {
        if (token.Split('.') is not [var text, var signature]
            || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(signature), Encoding.UTF8.GetBytes(Sign(text))))
        {
            return null;
        }

        var paper = JsonNode.Parse(Base64Url.DecodeFromChars(text));
        return paper.Text("purpose") == purpose
            ? (paper.Text("mail"), paper.Text("stamp"), (long)paper!["until"]! < time.GetUtcNow().ToUnixTimeMilliseconds())
            : null;
    }

    /// <summary>The address of the account that asks, or none if nobody is signed in.</summary>
    public string? Caller(LocalCall call) => call.Token is null
        ? null
        : Read(call.Token, "id") is { IsOver: false } paper
            ? paper.Mail
            : throw new CloudException(HttpStatusCode.Unauthorized, "UNAUTHENTICATED", "The sign-in has run out or is none.");

    private string Sign(string text)
    {
        var key = folder.ReadFile(KeyFile);
        if (key is null)
            folder.WriteFile(KeyFile, key = RandomNumberGenerator.GetBytes(32));
        return Base64Url.EncodeToString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text)));
    }
}
