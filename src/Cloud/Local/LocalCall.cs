using System.Text.Json;
using System.Text.Json.Nodes;
using System.Web;

namespace Lumenwise.Cloud.Local;

/// <summary>What somebody asks of the cloud inside the program.</summary>
internal sealed class LocalCall
{
    private LocalCall(HttpRequestMessage request, byte[] content)
    {
        var address = request.RequestUri!;
        var parts = address.AbsolutePath.TrimStart('/').Split('/');
        // "players/ann:runQuery": a colon of a name is escaped.
        var colon = parts[^1].LastIndexOf(':');
        Method = request.Method;
        Service = parts[0];
        Verb = colon < 0 ? "" : parts[^1][(colon + 1)..];
        if (colon >= 0)
            parts[^1] = parts[^1][..colon];
        Path = [.. parts.Skip(1).Select(Uri.UnescapeDataString)];
        Query = HttpUtility.ParseQueryString(address.Query);
        Content = content;
        Token = request.Headers.Authorization?.Parameter ?? Query["auth"];
    }

    public HttpMethod Method { get; }

    /// <summary>Which of the services is asked: the first part of the path.</summary>
    public string Service { get; }

    /// <summary>The rest of the path.</summary>
    public string[] Path { get; }

    /// <summary>What follows the path's last colon.</summary>
    public string Verb { get; }

    public System.Collections.Specialized.NameValueCollection Query { get; }
    public byte[] Content { get; }

    /// <summary>The proof of being signed in, if there is one.</summary>
    public string? Token { get; }

    public static async Task<LocalCall> Read(HttpRequestMessage request, CancellationToken cancel) =>
        new(request, request.Content is null ? [] : await request.Content.ReadAsByteArrayAsync(cancel));

    /// <summary>The content as the JSON of an object.</summary>
    public JsonObject Json()
    {
        try
        {
            return JsonNode.Parse(Content)!.AsObject();
        }
        catch (Exception wrong) when (wrong is JsonException or InvalidOperationException or NullReferenceException)
        {
            throw CloudException.Invalid("That is no JSON object.");
        }
    }
}
