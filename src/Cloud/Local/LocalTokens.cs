using System.Buffers.Text;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Local;

/// <summary>Signed papers that say who somebody is, and until when that holds.</summary>
internal sealed class LocalTokens(LocalFolder folder, TimeProvider time)
{
    private const string KeyFile = "accounts/signing";

    public string Make(string mail, string purpose, TimeSpan life)
    {
        var now = time.GetUtcNow();
        var paper = new JsonObject
        {
            ["mail"] = mail,
            ["purpose"] = purpose,
            ["made"] = now.ToUnixTimeMilliseconds(),
            ["until"] = (now + life).ToUnixTimeMilliseconds(),
        };
        var text = Base64Url.EncodeToString(Encoding.UTF8.GetBytes(paper.ToJsonString()));
        return $"{text}.{Sign(text)}";
    }

    /// <summary>Whose it is and when it was made. None if it is forged, or made for another purpose.</summary>
    public (string Mail, long Made, bool IsOver)? Read(string token, string purpose)
    {
        if (token.Split('.') is not [var text, var signature]
            || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(signature), Encoding.UTF8.GetBytes(Sign(text))))
        {
            return null;
        }

        var paper = JsonNode.Parse(Base64Url.DecodeFromChars(text))!;
        return (string?)paper["purpose"] == purpose
            ? ((string)paper["mail"]!, (long)paper["made"]!, (long)paper["until"]! < time.GetUtcNow().ToUnixTimeMilliseconds())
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
