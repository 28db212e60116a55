using System.Net;
using System.Text.RegularExpressions;

namespace Lumenwise.Cloud;

/// <summary>
/// Asks once more after a moment, if the service was too busy or the line broke. Only what changes nothing: of all else nobody knows whether it was done,
/// and who asked for it has to look first.
/// </summary>
internal sealed partial class SecondTry(TimeProvider time) : DelegatingHandler(new SocketsHttpHandler { UseCookies = false })
{
    private static readonly TimeSpan moment = TimeSpan.FromSeconds(1);

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        if (request.Method != HttpMethod.Get && !Question().IsMatch(request.RequestUri!.AbsolutePath))
            return await base.SendAsync(request, cancel);

        try
        {
            var reply = await base.SendAsync(request, cancel);
            if (reply.StatusCode is not HttpStatusCode.TooManyRequests and < HttpStatusCode.InternalServerError)
                return reply;

            reply.Dispose();
        }
        catch (HttpRequestException broken) when (broken.HttpRequestError is not (HttpRequestError.NameResolutionError or HttpRequestError.ConnectionError))
        {
            // It broke on the way. Where there is no line at all, nobody waits for nothing.
        }

        await Task.Delay(moment, time, cancel);
        return await base.SendAsync(request, cancel);
    }

    // The services take these as if they changed something.
    [GeneratedRegex("(:runQuery|:createAuthUri|:signInWithPassword|/token|:fetch|:synthesize)$")]
    private static partial Regex Question();
}
