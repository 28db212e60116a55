/*
 * Plays the account service on this machine: it signs up, signs in, renews, mails new keys and
 * deletes, with one JSON file for each address. Answer and Renew take the calls. Each token
 * carries the account's stamp, and Owner accepts it only while that stamp is still the account's,
 * so a new stamp ends all earlier sign-ins. Keys that were mailed wait in the account beside the
 * old one until one of them is used or their hour is over.
 */
using System.Net.Mail;
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using System.Web;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Accounts, with nothing of their keys but salted hashes.</summary>
internal sealed class LocalAccounts(LocalFolder folder, LocalTokens tokens, Outbox outbox, LocalEventLog events, TimeProvider time)
{
    /// <summary>
    /// Not stored with the hashes: another number here would make every key kept so far look wrong.
    /// </summary>
    private const int HashRounds = 100_000;
    private const int ShortestKey = 6;
    private const string Discreet = "discreet";

    /// <summary>So many wrong keys, and the account rests: there are only some fifty thousand.</summary>
    private const int MostTries = 10;

    /// <summary>So many new keys are good at a time: whoever asks for one leaves those that its owner was mailed before.</summary>
    private const int MostMailed = 3;

    // Each rest is twice as long as the last, until a mailed key ends them.
    private static readonly TimeSpan firstRest = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan longestRest = TimeSpan.FromDays(1);

    private static readonly TimeSpan mailedLife = TimeSpan.FromHours(1);
    private static readonly TimeSpan signInLife = TimeSpan.FromHours(1);

    /// <summary>
    /// Kept in memory only, and just for one address: the next deletion replaces it.
    /// </summary>
    private string lastGone = "";

    /// <summary>Nobody learns which addresses have an account, as in most projects.</summary>
    public bool IsDiscreet
    {
        // The file's presence is the switch, so the choice outlasts a restart. Its words are never
        // read.
        get => folder.Length(Discreet) > 0;
        set
        {
            if (value)
                folder.WriteFile(Discreet, "This cloud tells nobody which addresses have an account."u8.ToArray());
            else
                folder.DeleteFile(Discreet);
        }
    }

    public HttpContent Answer(LocalCall call)
    {
        var body = call.Json();
        // The discreet case must stand before the general one. It answers without "registered",
        // whatever the address is.
        var answer = call.Verb switch
        {
            "signUp" => SignUp(Mail(body, "email", "EMAIL"), Key(body)),
            "signInWithPassword" => SignIn(Mail(body, "email", "EMAIL"), Key(body)),
            "createAuthUri" when IsDiscreet => [],
            "createAuthUri" => new JsonObject { ["registered"] = Find(Mail(body, "identifier", "IDENTIFIER")) is not null },
            "sendOobCode" => SendReset(Mail(body, "email", "EMAIL")),
            "delete" => Delete(body["idToken"]?.ToString() ?? ""),
            _ => throw CloudException.Missing("Accounts can't do that."),
        };
        answer["kind"] = call.Verb;
        return Calls.Json(answer);
    }

    /// <summary>Gives a new sign-in for one that has run out.</summary>
    public HttpContent Renew(LocalCall call)
    {
        // This call brings a form, not JSON as the others do.
        var form = HttpUtility.ParseQueryString(System.Text.Encoding.UTF8.GetString(call.Content));
        var account = Owner(form["refresh_token"] ?? "", "renewal", "INVALID_REFRESH_TOKEN");
        return Calls.Json(new JsonObject
        {
            ["id_token"] = SignInOf(account),
            ["refresh_token"] = RenewalOf(account),
            ["expires_in"] = Seconds(signInLife),
            ["user_id"] = account.Text("localId"),
            ["token_type"] = "Bearer",
        });
    }

    /// <summary>Whether this account was the last to be deleted here. It is told so once.</summary>
    public bool HasJustGone(string mail)
    {
        // The check for an empty address matters: lastGone is empty at first and after each
        // answer, and would match it.
        if (!mail.Equals(lastGone, StringComparison.OrdinalIgnoreCase) || mail.Length == 0)
            return false;

        lastGone = "";
        return true;
    }

    /// <summary>Mails a new key. False if there is no such account: never tell that to whoever asks.</summary>
    public bool TryMailNewKey(string mail)
    {
        // Lower case as in Mail(), since the file is found by the address. A known address that
        // already has three good keys makes this throw instead of answering false.
        if (Find(mail.ToLowerInvariant()) is null)
            return false;

        SendReset(mail.ToLowerInvariant());
        return true;
    }

    private static string Mail(JsonObject body, string field, string word)
    {
        var mail = body[field]?.ToString() ?? "";
        if (mail.Length == 0)
            throw Refusal($"MISSING_{word}");
        return MailAddress.TryCreate(mail, out var read) && read.Address == mail ? mail.ToLowerInvariant() : throw Refusal($"INVALID_{word}");
    }

    private static string Key(JsonObject body) =>
        body["password"]?.ToString() is { Length: > 0 } key ? key : throw Refusal("MISSING_PASSWORD");

    private static CloudException Refusal(string word) => CloudException.Invalid(word, word);

    private static string NewStamp() => Guid.NewGuid().ToString("N");

    private static string Seconds(TimeSpan life) => $"{(int)life.TotalSeconds}";

    private static string FileOf(string mail) => $"accounts/{LocalFolder.Name(mail)}";

    private static JsonObject Hide(string key)
    {
        // A new salt each time, so the same key never leaves the same hash twice in practice.
        // Fits() needs the stored salt to repeat the calculation.
        var salt = RandomNumberGenerator.GetBytes(16);
        return new JsonObject { ["salt"] = Convert.ToBase64String(salt), ["hash"] = Convert.ToBase64String(Hash(key, salt)) };
    }

    private static bool Fits(string key, JsonNode hidden) => CryptographicOperations.FixedTimeEquals(
        Hash(key, Convert.FromBase64String(hidden.Text("salt"))), Convert.FromBase64String(hidden.Text("hash")));

    private static byte[] Hash(string key, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(key, salt, HashRounds, HashAlgorithmName.SHA256, outputLength: 32);

    private JsonObject? Find(string mail) => folder.Find(FileOf(mail));

    private JsonObject SignUp(string mail, string key)
    {
        if (key.Length < ShortestKey)
            throw CloudException.Invalid($"WEAK_PASSWORD : Password should be at least {ShortestKey} characters", "WEAK_PASSWORD");
        if (Find(mail) is not null)
            throw Refusal("EMAIL_EXISTS");
        if (!outbox.HasMailed(mail, key))
            throw Refusal("BLOCKING_FUNCTION_ERROR_RESPONSE"); // or anybody could read the letters that wait for this address

        var account = new JsonObject
        {
            ["email"] = mail,
            ["localId"] = NewStamp(),
            ["stamp"] = NewStamp(),
            ["key"] = Hide(key),
        };
        folder.WriteSafely(FileOf(mail), account);
        return Enter(account);
    }

    private JsonObject SignIn(string mail, string key)
    {
        var account = Find(mail) ?? throw Refusal(IsDiscreet ? "INVALID_LOGIN_CREDENTIALS" : "EMAIL_NOT_FOUND");
        // Mailed keys are tried before the rest is looked at, so the owner can get in with one
        // while the account rests.
        if (Mailed(account).Find(mailed => Fits(key, mailed["key"]!)) is { } proved)
        {
            // It takes the old one's place when it is first used, and ends all sign-ins made with that.
            account["key"] = proved["key"]!.DeepClone();
            // Sign-ins made before carry the old stamp, and Owner() now refuses them as expired.
            account["stamp"] = NewStamp();
            foreach (var past in (string[])["mailed", "wrongKeys", "restsUntil", "rest"])
                account.Remove(past);
            folder.WriteSafely(FileOf(mail), account);
            return Enter(account);
        }

        // During a rest even the right key is refused, and a wrong one isn't counted.
        if ((long?)account["restsUntil"] > Now())
            throw Refusal("TOO_MANY_ATTEMPTS_TRY_LATER");
        if (Fits(key, account["key"]!))
        {
            // The right key clears the count of wrong ones but not "rest", so the next rest is
            // still longer than the last.
            if (account.Remove("wrongKeys"))
                folder.WriteSafely(FileOf(mail), account);
            return Enter(account);
        }

        var tries = ((int?)account["wrongKeys"] ?? 0) + 1;
        // The tenth wrong key sets the count back to 0, so after the rest there are ten new tries.
        account["wrongKeys"] = tries % MostTries;
        if (tries == MostTries)
        {
            // "rest" holds the length of the next one: 5 minutes now stores 10, then 20 and so on.
            // The ninth lasts 1280 minutes, and from the tenth on it stays at a day, 1440.
            var rest = (long?)account["rest"] ?? (long)firstRest.TotalMilliseconds;
            (account["restsUntil"], account["rest"]) = (Now() + rest, Math.Min(2 * rest, (long)longestRest.TotalMilliseconds));
        }

        folder.Write(FileOf(mail), account);
        throw Refusal(IsDiscreet ? "INVALID_LOGIN_CREDENTIALS" : "INVALID_PASSWORD");
    }

    private JsonObject Enter(JsonObject account) => new()
    {
        ["localId"] = account.Text("localId"),
        ["email"] = account.Text("email"),
        ["idToken"] = SignInOf(account),
        ["refreshToken"] = RenewalOf(account),
        ["expiresIn"] = Seconds(signInLife),
    };

    private string SignInOf(JsonObject account) =>
        tokens.Make(account.Text("email"), account.Text("stamp"), "id", time.GetUtcNow() + signInLife);

    /// <summary>
    /// Doesn't run out by time. It ends when the account gets a new stamp or is deleted.
    /// </summary>
    private string RenewalOf(JsonObject account) =>
        tokens.Make(account.Text("email"), account.Text("stamp"), "renewal", DateTimeOffset.MaxValue);

    private JsonObject SendReset(string mail)
    {
        // A discreet cloud gives the same answer here as after a real mail.
        if (Find(mail) is not { } account)
            return IsDiscreet ? new() { ["email"] = mail } : throw Refusal("EMAIL_NOT_FOUND");

        var mailed = Mailed(account);
        // Refuses rather than dropping the oldest. With keys mailed at 12:00, 12:10 and 12:20, a
        // request at 12:30 fails, and there is room again just after 13:00.
        if (mailed.Count == MostMailed)
            throw Refusal("RESET_PASSWORD_EXCEED_LIMIT");

        // Eight letters without i, l and o, which are easily misread, then a number from 10 to 99:
        // ten characters, enough for ShortestKey.
        var key = RandomNumberGenerator.GetString("abcdefghjkmnpqrstuvwxyz", 8) + RandomNumberGenerator.GetInt32(10, 100);
        // Keys that have run out are left behind here, as Mailed() doesn't return them. The others
        // are cloned because a JSON node can have only one parent.
        account["mailed"] = new JsonArray([.. mailed.Select(earlier => earlier.DeepClone()), new JsonObject { ["key"] = Hide(key), ["until"] = Now() + (long)mailedLife.TotalMilliseconds }]);
        // Saved before it is mailed, so that no letter brings a key the account doesn't know.
        folder.WriteSafely(FileOf(mail), account);
        outbox.Put(mail, Letter.Of("ForgotSecretKey", new Dictionary<string, string> { ["sKey"] = key }));
        return new JsonObject { ["email"] = mail };
    }

    // New keys that can still take the old one's place.
    private List<JsonNode> Mailed(JsonObject account) => [.. (account["mailed"] as JsonArray ?? []).OfType<JsonNode>().Where(mailed => (long)mailed["until"]! >= Now())];

    private JsonObject Delete(string token)
    {
        var mail = Owner(token, "id", "INVALID_ID_TOKEN").Text("email");
        // The file goes before the remaining addresses are gathered below, so that this one isn't
        // among them.
        folder.Delete(FileOf(mail));
        lastGone = mail;
        events.Forget(mail, folder.ReadAll("accounts").Select(other => other.Text("email")).ToHashSet(StringComparer.OrdinalIgnoreCase));
        return [];
    }

    /// <summary>
    /// The purpose keeps the two kinds of token apart: a renewal can't delete an account, and an
    /// "id" can't renew a sign-in. What can't be read gets the caller's own word; a token that has
    /// run out or has an old stamp gets TOKEN_EXPIRED.
    /// </summary>
    private JsonObject Owner(string token, string purpose, string otherwise)
    {
        var paper = tokens.Read(token, purpose) ?? throw Refusal(otherwise);
        var account = Find(paper.Mail) ?? throw Refusal("USER_NOT_FOUND");
        return paper.IsOver || paper.Stamp != account.Text("stamp") ? throw Refusal("TOKEN_EXPIRED") : account;
    }

    private long Now() => time.GetUtcNow().ToUnixTimeMilliseconds();
}
