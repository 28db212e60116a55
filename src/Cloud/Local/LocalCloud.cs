using System.Net;
using System.Text.Json;

namespace Lumenwise.Cloud.Local;

/// <summary>
/// A cloud inside the program: it answers the same calls with the same meaning, and needs neither network nor account.
/// </summary>
public sealed class LocalCloud : HttpMessageHandler
{
    /// <summary>No address of the net can end like this, so nothing meant for here ever leaves the machine.</summary>
    internal const string Host = "cloud.invalid";

    /// <summary>Samples a second of whoever reads aloud.</summary>
    public const int SpokenRate = 24000;

    private readonly LocalAccounts accounts;
    private readonly LocalDocuments documents;
    private readonly LocalEventLog events;
    private readonly LocalFiles files;
    private readonly LocalFolder folder;
    private readonly LocalFunctions functions;
    private readonly Helper helper;
    private readonly LocalPages pages;
    private readonly LocalScores scores;
    private readonly LocalSpeech speech;
    private readonly LocalValues values;

    internal LocalCloud(string path, TimeProvider time, Helper helper)
    {
        this.helper = helper;
        folder = new LocalFolder(path);
        Outbox = new Outbox(folder, time);
        var tokens = new LocalTokens(folder, time);
        events = new LocalEventLog(folder, time);
        accounts = new LocalAccounts(folder, tokens, Outbox, events, time);
        documents = new LocalDocuments(folder, tokens, time);
        files = new LocalFiles(folder, tokens);
        functions = new LocalFunctions(Outbox, accounts);
        pages = new LocalPages(folder);
        scores = new LocalScores(folder);
        speech = new LocalSpeech(this, time);
        values = new LocalValues(folder);
    }

    /// <summary>
    /// Speaks a plain text: samples of 16 bits, <see cref="SpokenRate"/> a second.
    /// Where it has no voice, it throws a <see cref="PlatformNotSupportedException"/> that says why.
    /// </summary>
    public Func<string, Task<byte[]>> Speaker { get; set; } = _ => throw new PlatformNotSupportedException("nobody speaks here");

    /// <summary>Nobody learns which addresses have an account, as in most projects of the real service. It holds for all devices that share this cloud.</summary>
    public bool IsDiscreet
    {
        get => accounts.IsDiscreet;
        set => accounts.IsDiscreet = value;
    }

    /// <summary>What the last mail says, as its reader sees it; or none.</summary>
    public string? LastMail => Outbox.ReadLast();

    internal Outbox Outbox { get; }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        // An answer never comes in the middle of what the caller is doing, just as from far away.
        await Task.Yield();
        try
        {
            var call = await LocalCall.Read(request, cancel);
            if (call.Service == "speech")
                return Reply.Done(await speech.Answer(call, cancel));
            if (call.Service == "probe")
                return Reply.Done(null); // asked all the time: the folder may lie on a slow server
            using (await folder.Enter(cancel))
                return Reply.Done(call.Verb == "commit" || call.Service == "eventLog" ? await helper.Do(() => Answer(call)) : Answer(call)); // many files at once, or again and again
        }
        catch (CloudException refusal)
        {
            return Reply.Refused(refusal);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or JsonException)
        {
            // A full disk, or a file that somebody edited.
            return Reply.Refused(new CloudException(HttpStatusCode.InternalServerError, "INTERNAL", fault.Message));
        }
    }

    private HttpContent? Answer(LocalCall call) => call.Service switch
    {
        "accounts" => accounts.Answer(call),
        "tokens" => accounts.Renew(call),
        "documents" => documents.Answer(call),
        "eventLog" => events.Answer(call),
        "functions" => functions.Answer(call),
        "remoteValues" => values.Answer(),
        "files" => files.Answer(call),
        "scores" => scores.Answer(call),
        "web" => pages.Answer(call),
        _ => throw CloudException.Missing("There is nothing here."),
    };
}
