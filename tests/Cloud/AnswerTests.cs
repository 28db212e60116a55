/*
 * Makes sure that a device takes no foreign answer for one of its services. A Bystander stands in
 * for all seven service addresses: it first lets the device sign in, then gives the answer of the
 * test's row to every call. Each call must then fail with UNAVAILABLE, neither succeeding nor
 * reporting something definite such as a missing document, and the device must stay signed in.
 */
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Tests.Cloud;

public sealed class AnswerTests
{
    private const string Page = "<!DOCTYPE html><html><body><h1>Please sign in to use this network</h1></body></html>";
    /// <summary>
    /// The sign-in lasts 3600 seconds, an hour, so it is still good while the calls below are made.
    /// </summary>
    private const string SignedIn = """{ "kind": "x", "localId": "1", "email": "ann@example.com", "idToken": "t", "refreshToken": "r", "expiresIn": "3600" }""";

    /// <summary>A school's filter, a parental control or a virus scanner says what it likes. Nothing is done then, and nobody knows what there is.</summary>
    [Theory]
    [InlineData("200 OK", Page)]
    [InlineData("200 OK", "")]
    [InlineData("200 OK", "{}")]
    [InlineData("200 OK", "[]")]
    [InlineData("200 OK", "null")]
    [InlineData("200 OK", """{ "status": "blocked" }""")]
    [InlineData("200 OK", """[{ "document": { "name": "a", "updateTime": "1" } }, { "error": { "status": "UNAVAILABLE", "message": "Try again." } }]""")]
    [InlineData("200 OK", """{ "name": "players/ann@exam…""")]
    [InlineData("302 Found\r\nLocation: /page", "")]
    [InlineData("307 Temporary Redirect\r\nLocation: /page", "")]
    [InlineData("403 Forbidden", Page)]
    [InlineData("404 Not Found", Page)]
    [InlineData("404 Not Found", """{ "error": "NOT_FOUND" }""")]
    public async Task Whoever_answers_in_the_cloud_s_place_isn_t_believed(string status, string text)
    {
        // False only for the sign-in, as the calls below need an account; from then on the row's
        // answer is given.
        var isBetween = false;
        // A redirect's status brings its Location header along, since Bystander writes it as it
        // stands. A client that follows it asks for "GET /page HTTP/1.1" and gets the page with
        // 200, which mustn't be believed either. The row that ends with "…" announces three bytes
        // more than are sent, so its answer breaks off.
        using var bystander = new Bystander(call => !isBetween ? ("200 OK", SignedIn) : call.Contains(" /page ") ? ("200 OK", Page) : (status, text));
        using var cloud = new TestCloud(values: [.. new[] { "accounts", "documents", "eventLog", "functions", "files", "remoteValues", "speech" }.Select(name => (name, bystander.Address))]);
        var device = cloud.Device;
        await device.Accounts.SignIn("ann@example.com", "garden42");
        isBetween = true;

        var own = device.Documents.Collection("players").Document("ann@example.com");
        var fields = new Dictionary<string, object> { ["a"] = "1" };
        // These are functions, so that no call starts before the loop below reaches it and can
        // catch its failure.
        var calls = new Dictionary<string, Func<Task>>
        {
            ["get"] = () => device.Documents.Get(own),
            ["list"] = () => device.Documents.List(own.Collection("profiles")),
            ["list with"] = () => device.Documents.ListWith(own.Collection("profiles"), "a"),
            ["set"] = () => device.Documents.Set(own, fields),
            ["update"] = () => device.Documents.Update(own, fields),
            ["delete"] = () => device.Documents.Delete(own),
            ["commit"] = () => device.Documents.Commit([Change.Set(own, fields)]),
            ["log"] = () => device.EventLog.Push("{}"),
            ["mail"] = () => device.Functions.Call("sendMail", new Dictionary<string, string>()),
            ["upload"] = () => device.Files.Upload("save-data/ann@example.com/game", [1]),
            ["delete file"] = () => device.Files.Delete("save-data/ann@example.com/game"),
            ["values"] = () => device.RemoteValues.Fetch(),
            ["voices"] = () => device.Speech.Voices("en-US"),
            ["speak"] = () => device.Speech.Speak("<speak>Hello</speak>", new Voice("a", ["en-US"], "FEMALE", 24000), 0, 1),
            ["exists"] = () => device.Accounts.Exists("ann@example.com"),
            ["sign in"] = () => device.Accounts.SignIn("ann@example.com", "garden42"),
            ["create"] = () => device.Accounts.Create("bob@example.com", "garden42"),
            ["forgotten key"] = () => device.Accounts.SendResetMail("ann@example.com"),
            ["delete account"] = () => device.Accounts.Delete(),
        };

        var believed = new List<string>();
        // No exception gives null here, and so does one of another type; both differ from
        // UNAVAILABLE and are noted, like a CloudException with another word. Gathering the names
        // shows all calls that went wrong in one run, not just the first.
        foreach (var (name, call) in calls)
            if ((await Record.ExceptionAsync(call) as CloudException)?.Word != "UNAVAILABLE")
                believed.Add(name);
        Assert.Empty(believed);
        // Neither the failed sign-in nor the failed deletion may have changed who is signed in.
        Assert.Equal("ann@example.com", device.Accounts.Mail);
    }
}
