using System.Net.Http.Headers;

namespace Lumenwise.Cloud.Services;

/// <summary>Whole files, kept in the cloud under names like "save-data/ann@example.com/game_0_0.savj".</summary>
public sealed class FileStorage(Accounts accounts, CloudSettings settings)
{
    /// <summary>Replaces what was kept under this name.</summary>
    public Task Upload(string name, byte[] content, CancellationToken cancel = default) => accounts.AskSignedIn(
        HttpMethod.Post,
        Calls.Under(settings.Files, $"o?name={Uri.EscapeDataString(name)}"),
        ["name"],
        () => new ByteArrayContent(content) { Headers = { ContentType = new MediaTypeHeaderValue("application/octet-stream") } },
        Calls.Bear,
        cancel);

    /// <summary>Fails if there is no such file.</summary>
    public Task Delete(string name, CancellationToken cancel = default) => accounts.AskSignedIn(
        HttpMethod.Delete, Calls.Under(settings.Files, $"o/{Uri.EscapeDataString(name)}"), [], () => null, Calls.Bear, cancel);
}
