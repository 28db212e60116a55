using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Services;

/// <summary>Asks the services, gives up when nothing has moved for as long as the settings allow, and reads what they answer.</summary>
internal sealed class Calls(HttpMessageInvoker network, CloudSettings settings, TimeProvider time)
{
    public CloudSettings Settings => settings;

    public static string Under(string address, string rest) => $"{address.TrimEnd('/')}/{rest}";

    public static HttpContent Json(JsonNode body) => Json(body.ToJsonString());

    /// <summary>A text that is JSON already.</summary>
    public static HttpContent Json(string body) => new StringContent(body, Encoding.UTF8, "application/json");

    public Task<JsonNode?> AskWithKey(HttpMethod method, string address, string[] marks, JsonNode? body, CancellationToken cancel) =>
        Ask(method, address, marks, body is null ? null : Json(body), SignWithKey, cancel);

    public void SignWithKey(HttpRequestMessage request) => request.Headers.Add("x-goog-api-key", settings.Key);

    /// <summary>
    /// Gives the answer's JSON. A school's filter or a virus scanner may answer in the service's place, with a page for people or with JSON of its own.
    /// So an answer counts only if it has one of these marks; without any, if it has no content, and its status says so.
    /// </summary>
    public Task<JsonNode?> Ask(
        HttpMethod method, string address, string[] marks, HttpContent? body, Action<HttpRequestMessage>? sign, CancellationToken cancel) =>
        Send(method, address, body, sign, async (reply, patience) =>
        {
            using var taken = new Flow(patience);
            await reply.Content.CopyToAsync(taken, patience.End);
            var answer = Read(taken);
            if (!reply.IsSuccessStatusCode || HasError(answer))
                throw Refusal(reply.StatusCode, answer);
            var isTrue = marks.Length == 0 ? reply.StatusCode == HttpStatusCode.NoContent : Has(answer, marks);
            return isTrue ? answer : throw CloudException.Unavailable("Something else answered in the cloud's place.");
        }, cancel);

    /// <summary>Asks, and lets a function take the answer in. A call that has run out of time fails like one without a connection.</summary>
    public async Task<T> Send<T>(
        HttpMethod method,
        string address,
        HttpContent? body,
        Action<HttpRequestMessage>? sign,
        Func<HttpResponseMessage, Patience, Task<T>> take,
        CancellationToken cancel)
    {
        using var patience = new Patience(settings.TimeOut, time, cancel);
        using var request = new HttpRequestMessage(method, address) { Content = body is null ? null : await Flow.Out(body, patience) };
        if (sign is not null)
        {
            RefuseOpenLine(request.RequestUri!);
            sign(request);
        }

        try
        {
            using var reply = await network.SendAsync(request, patience.End);
            return await take(reply, patience);
        }
        catch (OperationCanceledException late) when (!cancel.IsCancellationRequested)
        {
            throw CloudException.Unavailable("The cloud did not answer in time.", late);
        }
        catch (Exception broken) when (broken is HttpRequestException or HttpIOException)
        {
            throw CloudException.Unavailable("The cloud cannot be reached.", broken);
        }
    }

    /// <summary>Keys and sign-ins travel encrypted. Only a service on this very machine may do without.</summary>
    public static void RefuseOpenLine(Uri address)
    {
        if (address.Scheme != Uri.UriSchemeHttps && !address.IsLoopback)
            throw CloudException.Invalid($"{address.Host} has to be asked over https.");
    }

    public static void Bear(HttpRequestMessage request, string? token)
    {
        if (token is not null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token);
    }

    private static JsonNode? Read(MemoryStream text)
    {
        try
        {
            return JsonNode.Parse(text.GetBuffer().AsSpan(0, (int)text.Length));
        }
        catch (JsonException)
        {
            return null; // a page for people, from something in between
        }
    }

    // What is found comes as a list, part by part.
    private static bool Has(JsonNode? answer, string[] marks) =>
        answer is JsonArray { Count: > 0 } parts ? parts.All(part => part is JsonObject && Has(part, marks)) : answer is JsonObject found && marks.Any(found.ContainsKey);

    private static bool HasError(JsonNode? answer) => ErrorOf(answer) is not null;

    private static JsonNode? ErrorOf(JsonNode? answer) => answer switch
    {
        JsonArray parts => parts.OfType<JsonObject>().Select(ErrorOf).FirstOrDefault(error => error is not null),
        JsonObject found => found["error"],
        _ => null,
    };

    // {"error":{"status":"NOT_FOUND","message":"..."}}, the same in a list, {"error":"Permission denied"}, or a page for people.
    private static CloudException Refusal(HttpStatusCode status, JsonNode? answer)
    {
        var error = ErrorOf(answer);
        if (error is not JsonObject || error["message"]?.ToString() is not { } message)
            return new CloudException(status, "UNAVAILABLE", (error as JsonValue)?.ToString() ?? $"The cloud answered {(int)status}.");

        // Accounts have no "status": the word stands first in the message.
        return new CloudException(status, error["status"]?.ToString() ?? message.Split(' ')[0], message);
    }
}
