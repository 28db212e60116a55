/*
 * Turns the outcome of a call into an HTTP response: a refusal keeps its own status, a success is
 * 200 with content or 204 without.
 */
using System.Net;
using System.Text.Json.Nodes;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

internal static class Reply
{
    /// <summary>
    /// Calls.Refusal reads this same shape, taking status and message from under "error".
    /// </summary>
    public static HttpResponseMessage Refused(CloudException refusal)
    {
        var error = new JsonObject
        {
            ["code"] = (int)refusal.Status,
            ["message"] = refusal.Message,
            ["status"] = refusal.Word,
        };
        return new HttpResponseMessage(refusal.Status) { Content = Calls.Json(new JsonObject { ["error"] = error }) };
    }

    public static HttpResponseMessage Done(HttpContent? content) => content is null
        ? new(HttpStatusCode.NoContent)
        : new(HttpStatusCode.OK) { Content = content };
}
