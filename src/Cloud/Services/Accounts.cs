using System.Globalization;
using System.Net;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Services;

/// <summary>The player's account: an e-mail address and a secret key. One is signed in at a time.</summary>
public sealed class Accounts
{
    // Renewed a little before its end, or it could run out on the way.
    private static readonly TimeSpan reserve = TimeSpan.FromMinutes(1);

    private readonly Calls calls;
    private readonly TimeProvider time;
    private (User Of, Task<User> Task)? renewal;
    private User? user;

    internal Accounts(Calls calls, TimeProvider time)
    {
        this.calls = calls;
        this.time = time;
    }

    /// <summary>The address of the account that is signed in, as the service writes it: in lower case.</summary>
    public string? Mail => user?.Mail;

    /// <summary>Makes an account and signs it in.</summary>
    public async Task Create(string mail, string key, CancellationToken cancel = default) =>
        user = await Enter("signUp", mail, key, cancel);

    public async Task SignIn(string mail, string key, CancellationToken cancel = default) =>
        user = await Enter("signInWithPassword", mail, key, cancel);

    public void SignOut() => user = null;

    /// <summary>Whether a key opens the account of an address. Whoever is signed in stays so.</summary>
    public async Task<bool> Opens(string mail, string key, CancellationToken cancel = default)
    {
        try
        {
            await Enter("signInWithPassword", mail, key, cancel);
            return true;
        }
        catch (CloudException refusal) when (refusal.Error is AuthError.WrongPassword or AuthError.UserNotFound)
        {
            return false;
        }
    }

    /// <summary>Whether an address has an account. None: the service keeps that to itself.</summary>
    public async Task<bool?> Exists(string mail, CancellationToken cancel = default)
    {
        var answer = await Ask("createAuthUri", new() { ["identifier"] = mail, ["continueUri"] = "http://localhost" }, cancel);
        return (bool?)answer?["registered"];
    }

    /// <summary>Has the service mail what it takes to set a new key.</summary>
    public Task SendResetMail(string mail, CancellationToken cancel = default) =>
        Ask("sendOobCode", new() { ["requestType"] = "PASSWORD_RESET", ["email"] = mail }, cancel);

    /// <summary>Proves once more that the key is known, as it takes to delete the account.</summary>
    public async Task Reauthenticate(string key, CancellationToken cancel = default)
    {
        var current = SignedIn();
        var proved = await Enter("signInWithPassword", current.Mail, key, cancel);
        user = proved.Id == current.Id ? proved : throw CloudException.Invalid("This is another account.", "USER_MISMATCH");
    }

    /// <summary>Deletes the account that is signed in.</summary>
    public async Task Delete(CancellationToken cancel = default)
    {
        SignedIn();
        await Ask("delete", new() { ["idToken"] = await Token(cancel) }, cancel);
        user = null;
    }

    /// <summary>Asks a service as the account that is signed in, if there is one. A sign-in that has run out is renewed.</summary>
    internal async Task<JsonNode?> AskSignedIn(
        HttpMethod method, string address, string[] marks, Func<HttpContent?> body, Action<HttpRequestMessage, string?> sign, CancellationToken cancel)
    {
        var token = await Token(cancel);
        try
        {
            return await calls.Ask(method, address, marks, body(), request => sign(request, token), cancel);
        }
        catch (CloudException refusal) when (refusal.Status == HttpStatusCode.Unauthorized && user?.Token == token && token is not null)
        {
            token = (await Renew(cancel)).Token;
            return await calls.Ask(method, address, marks, body(), request => sign(request, token), cancel);
        }
    }

    /// <summary>Asks a service that answers everybody: also where the account is gone, or has a new key since, and nobody has signed in anew.</summary>
    internal async Task<JsonNode?> AskAnyway(HttpMethod method, string address, string[] marks, Func<HttpContent?> body, CancellationToken cancel)
    {
        try
        {
            return await AskSignedIn(method, address, marks, body, Calls.Bear, cancel);
        }
        catch (CloudException refusal) when (refusal.Word is "TOKEN_EXPIRED" or "INVALID_REFRESH_TOKEN" or "USER_NOT_FOUND" or "USER_DISABLED")
        {
            return await calls.Ask(method, address, marks, body(), request => Calls.Bear(request, null), cancel);
        }
    }

    private async Task<string?> Token(CancellationToken cancel) =>
        user is null || user.Until - time.GetUtcNow() > reserve ? user?.Token : (await Renew(cancel)).Token;

    // Many calls can find the sign-in run out at once. It is renewed for all of them together.
    private Task<User> Renew(CancellationToken cancel)
    {
        var current = SignedIn();
        if (renewal is not { Task.IsCompleted: false } running || running.Of != current)
            renewal = running = (current, Renew(current));
        return running.Task.WaitAsync(cancel);
    }

    private async Task<User> Renew(User old)
    {
        var form = new FormUrlEncodedContent([new("grant_type", "refresh_token"), new("refresh_token", old.Renewal)]);
        var answer = await calls.Ask(
            HttpMethod.Post, Calls.Under(calls.Settings.Tokens, "token"), ["id_token"], form, calls.SignWithKey, CancellationToken.None);
        var renewed = old with
        {
            Token = answer.Text("id_token"),
            Renewal = answer.Text("refresh_token"),
            Until = Until(answer.Text("expires_in")),
        };
        if (user == old)
            user = renewed;
        return renewed;
    }

    private async Task<User> Enter(string way, string mail, string key, CancellationToken cancel)
    {
        // The service has other words for an empty address on every way in, and takes it for a guest on one.
        if (mail.Length == 0)
            throw CloudException.Invalid("The e-mail address is missing.", "MISSING_EMAIL");
        if (key.Length == 0)
            throw CloudException.Invalid("The secret key is missing.", "MISSING_PASSWORD");

        var answer = await Ask(way, new() { ["email"] = mail, ["password"] = key, ["returnSecureToken"] = true }, cancel);
        return new User(
            answer.Text("localId"), answer.Text("email"), answer.Text("idToken"), answer.Text("refreshToken"), Until(answer.Text("expiresIn")));
    }

    private Task<JsonNode?> Ask(string what, JsonObject body, CancellationToken cancel) =>
        calls.AskWithKey(HttpMethod.Post, Calls.Under(calls.Settings.Accounts, $"accounts:{what}"), ["kind"], body, cancel);

    private DateTimeOffset Until(string seconds) =>
        time.GetUtcNow().AddSeconds(double.Parse(seconds, CultureInfo.InvariantCulture));

    private User SignedIn() => user ?? throw CloudException.Denied("Nobody is signed in.");

    private sealed record User(string Id, string Mail, string Token, string Renewal, DateTimeOffset Until);
}
