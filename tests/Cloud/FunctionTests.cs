/*
 * Follows the project's mail and account functions from the client's call to the mail that arrives
 * and the page behind its link. Send asks for a mail, Read takes the next one from the mail server
 * that the tests share, and Open does what the linked page would do. Mails are taken in the order
 * they come, so one that nobody reads would be taken for the answer to a later request. The tests
 * run only where the functions emulator is named in the environment.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Web;
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Cloud;

/// <summary>The functions of a real project, called by the game's own client. ".ci/emulators --functions" runs them.</summary>
public sealed partial class FunctionTests(FunctionTests.Post post) : IClassFixture<FunctionTests.Post>, IDisposable
{
    /// <summary>
    /// A new instance is made for each test, so each has its own cloud, browser and address. Only
    /// the mail server is shared.
    /// </summary>
    private readonly TestCloud cloud = new("emulators");
    private readonly HttpClient browser = new();
    private readonly string mail = TestCloud.NewMail();

    private CloudServices Device => cloud.Device;

    [FunctionsFact]
    public async Task A_family_begins_with_a_mail_finds_a_lost_key_and_leaves_nothing_behind()
    {
        await Send("SecretKeyForNewUser", "stolen42"); // anybody can have it sent: so only the mail tells the key
        var (text, link) = await Read();
        // The key in the mail is one that the service made up, not the "stolen42" that was sent
        // along. So knowing what was asked for doesn't help without the mail.
        var key = Key().Match(text).Value;
        Assert.DoesNotContain("stolen42", text);

        // Whoever asks without having opened the link gets nothing.
        var refusal = await Assert.ThrowsAsync<CloudException>(() => Device.Accounts.Create(mail, key));
        Assert.Equal("BLOCKING_FUNCTION_ERROR_RESPONSE", refusal.Word);
        // The typed key replaces the one from the link. The refusal must not use the link up, as
        // the next line still opens it.
        Assert.Equal("NOT_FOUND", await Open(link, "begin", ("key", "stolen42")));

        Assert.Equal("", await Open(link, "begin"));
        // The link works once. Opening it has made the account, which is why Create now reports
        // the address as taken.
        Assert.Equal("NOT_FOUND", await Open(link, "begin"));
        refusal = await Assert.ThrowsAsync<CloudException>(() => Device.Accounts.Create(mail, key));
        Assert.Equal(AuthError.CredentialAlreadyInUse, refusal.Error); // then the game signs in
        await Assert.ThrowsAsync<CloudException>(() => Device.Accounts.SignIn(mail, "stolen42"));
        await Device.Accounts.SignIn(mail, key);
        // The save shows that signing in with the mailed key also gives the right to write
        // documents, not just an account.
        await Save();

        await Send("SecretKeyForNewUser", "river42"); // the game can't always know that she has an account
        (text, _) = await Read();
        Assert.DoesNotContain("river42", text);
        Assert.Contains("choose a new secret key for your account", text);

        await Send("ForgotSecretKey");
        (_, link) = await Read();
        // Two wrong tries, with another mode and with a key that is too short, leave the link
        // valid for the third.
        Assert.Equal("NOT_FOUND", await Open(link, "takeNewKey", ("mode", "verifyEmail"), ("newPassword", "meadow17")));
        Assert.Equal("INVALID_ARGUMENT", await Open(link, "takeNewKey", ("newPassword", "a")));
        Assert.Equal("", await Open(link, "takeNewKey", ("newPassword", "meadow17")));
        // The new key replaces the old one at once, so only the second sign-in gets through.
        await Assert.ThrowsAsync<CloudException>(() => Device.Accounts.SignIn(mail, key));
        await Device.Accounts.SignIn(mail, "meadow17");
        await Save();

        await Device.Accounts.Delete();
        (text, _) = await Read();
        Assert.StartsWith("Hello!\n\nAs you asked, your account is deleted", text);
    }

    [FunctionsFact]
    public async Task Mails_have_room_for_a_key_alone_and_come_ten_times_an_hour()
    {
        // The rows try unknown kinds and a path as kind, unfit keys, an added bcc, and addresses
        // that hold more than a plain address.
        foreach (var (kind, address, key, more) in new[]
        {
            ("Advertisement", mail, "acorn42", ""), ("SecretKeyForNewUserLink", mail, "acorn42", ""), ("../index", mail, "acorn42", ""),
            ("SecretKeyForExistingUser", mail, "", ""), ("SecretKeyForExistingUser", mail, "Open example.com", ""), ("SecretKeyForExistingUser", mail, "murder42", ""), ("SecretKeyForExistingUser", mail, "acorn42", "spy@example.com"),
            ("SecretKeyForExistingUser", $"{mail}, spy@example.com", "acorn42", ""), ("SecretKeyForExistingUser", $"Ann <{mail}>", "acorn42", ""),
        })
        {
            var refusal = await Assert.ThrowsAsync<CloudException>(() => Device.Functions.Call("sendMail", new Dictionary<string, string> { ["mailType"] = kind, ["mailID"] = address, ["sKey"] = key, ["bcc"] = more }));
            Assert.Equal("INVALID_ARGUMENT", refusal.Word);
        }

        await Send("AccountDeletion"); // nobody's account is gone, so none comes
        await Send("ForgotSecretKey"); // there is no account, and nobody learns it
        // Nine mails come after the two silent requests, and the next request is refused. Had a
        // silent one sent a mail, the first Read would get that instead of acorn11 and fail.
        for (var count = 11; count < 20; count++)
        {
            await Send("SecretKeyForExistingUser", $"acorn{count}");
            Assert.Contains($"acorn{count}", (await Read()).Text);
        }

        Assert.Equal("RESOURCE_EXHAUSTED", (await Assert.ThrowsAsync<CloudException>(() => Send("SecretKeyForExistingUser", "acorn42"))).Word);
    }

    public void Dispose()
    {
        browser.Dispose();
        cloud.Dispose();
    }

    private Task Send(string kind, string key = "") =>
        Device.Functions.Call("sendMail", new Dictionary<string, string> { ["mailType"] = kind, ["mailID"] = mail, ["sKey"] = key });

    // Only who reads the mails to an address may have documents there.
    private Task Save() =>
        Device.Documents.Set(Device.Documents.Collection("players").Document(mail), new Dictionary<string, object> { ["currentProfileName"] = "Ann" });

    /// <summary>
    /// Waits for the next mail and checks that it goes to this test's address alone. Line endings
    /// are made uniform because Key looks for the end of a line and would miss one that ends in a
    /// carriage return. Link is empty if the mail has none.
    /// </summary>
    private async Task<(string Text, string Link)> Read()
    {
        var (_, letter) = await post.Mails.Take();
        Assert.Equal(mail, Assert.Single(letter.To.Mailboxes).Address);
        var text = letter.TextBody!.ReplaceLineEndings("\n");
        return (text, Link().Match(text).Value);
    }

    /// <summary>Does what the page behind a link does for whoever says yes there. The answer is the service's word for a refusal.</summary>
    private async Task<string> Open(string link, string function, params (string Name, string Value)[] typed)
    {
        var address = new Uri(link);
        var page = await browser.GetStringAsync(address);
        // Makes sure that the link leads to the page for this function before its call is
        // imitated.
        Assert.Contains($"data-function=\"{function}\"", page);

        var data = new JsonObject();
        // The link's values come from both its query and its fragment, and the fragment wins over
        // the query. What is typed comes last and wins over both, which lets a test swap a key or
        // mode.
        foreach (var values in new[] { HttpUtility.ParseQueryString(address.Query), HttpUtility.ParseQueryString(address.Fragment.TrimStart('#')) })
            foreach (var name in values.AllKeys)
                data[name!] = values[name];
        foreach (var (name, value) in typed)
            data[name] = value;
        using var content = new StringContent(new JsonObject { ["data"] = data }.ToJsonString(), null, "application/json");
        using var answer = await browser.PostAsync(new Uri(address, $"/functions/{function}"), content);
        // A success has no error, so the result is an empty text.
        return JsonNode.Parse(await answer.Content.ReadAsStringAsync())!["error"]?["status"]?.ToString() ?? "";
    }

    [GeneratedRegex(@"http\S+")]
    private static partial Regex Link();

    /// <summary>
    /// Finds a line that is indented by exactly four spaces and holds a single word. The spaces are
    /// not part of the match.
    /// </summary>
    [GeneratedRegex(@"(?<=^ {4})\w+$", RegexOptions.Multiline)]
    private static partial Regex Key();

    /// <summary>The server that the functions send all mails to.</summary>
    public sealed class Post : IDisposable
    {
        /// <summary>
        /// Without MAIL_PORT it is given port 0. A value that is no number throws, so the tests of
        /// the class fail at once.
        /// </summary>
        internal MailServer Mails { get; } = new(int.Parse(Environment.GetEnvironmentVariable("MAIL_PORT") ?? "0"));

        public void Dispose() => Mails.Dispose();
    }
}

/// <summary>A test that needs the project's functions: it is left out where they don't run.</summary>
internal sealed class FunctionsFactAttribute : FactAttribute
{
    /// <summary>
    /// A text in Skip leaves the test out and is shown as the reason, while null lets it run.
    /// </summary>
    public FunctionsFactAttribute() => Skip = Environment.GetEnvironmentVariable("FUNCTIONS_EMULATOR_HOST") is null ? "The project's functions don't run here." : null;
}
