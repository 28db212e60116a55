using System.Collections.Frozen;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>
/// A cloud inside the program: it answers the same calls with the same meaning, and needs neither network nor account.
/// </summary>
public sealed class LocalCloud : HttpMessageHandler
{
    /// <summary>No address of the net can end like this, so nothing meant for here ever leaves the machine.</summary>
    internal const string Host = "cloud.invalid";

    private readonly LocalFolder folder;
    private readonly FrozenDictionary<string, Func<LocalCall, HttpContent?>> services;
    private readonly LocalSpeech speech;

    internal LocalCloud(string path, TimeProvider time)
    {
        folder = new LocalFolder(path);
        speech = new LocalSpeech(this, time);
        Outbox = new Outbox(folder, time);
        var tokens = new LocalTokens(folder, time);
        var accounts = new LocalAccounts(folder, tokens, Outbox, time);
        services = new Dictionary<string, Func<LocalCall, HttpContent?>>
        {
            ["accounts"] = accounts.Answer,
            ["tokens"] = accounts.Renew,
            ["documents"] = new LocalDocuments(folder, tokens, time).Answer,
            ["eventLog"] = new LocalEventLog(folder, time).Answer,
            ["functions"] = new LocalFunctions(Outbox).Answer,
            ["remoteValues"] = new LocalValues(folder).Answer,
            ["files"] = new LocalFiles(folder, tokens).Answer,
            ["scores"] = new LocalScores(folder).Answer,
            ["probe"] = _ => null,
            ["web"] = new LocalPages(folder).Answer,
        }.ToFrozenDictionary();
    }

    /// <summary>Speaks a plain text, or gives none where it has no voice. It is called beside the game.</summary>
    public Func<string, SpokenSound?> Speaker { get; set; } = Flite.Speak;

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
            if (!services.TryGetValue(call.Service, out var service))
                throw CloudException.Missing("There is nothing here.");

            using (await folder.Enter(cancel))
                return Reply.Done(service(call));
        }
        catch (CloudException refusal)
        {
            return Reply.Refused(refusal);
        }
    }
}
