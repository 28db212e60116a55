using System.Net;
using Lumenwise.Cloud.Local;

namespace Lumenwise.Cloud;

/// <summary>All that goes to the cloud passes here. Tests and player scripts cut it, slow it down or let calls fail.</summary>
public sealed class Connection : HttpMessageHandler
{
    private const string Page = "<!DOCTYPE html><html><body><h1>Please sign in to use this network</h1></body></html>";

    private readonly HttpMessageInvoker inside;
    private readonly Lazy<HttpMessageInvoker> outside;
    private readonly TimeProvider time;
    private readonly List<Trouble> troubles = [];

    internal Connection(LocalCloud cloud, TimeProvider time)
    {
        inside = new HttpMessageInvoker(cloud);
        outside = new(() => new(new SecondTry(time)));
        this.time = time;
    }

    /// <summary>Told of each call as it is made: "PATCH documents/.../players/ann@example.com". No keys, no contents.</summary>
    public event Action<string>? Called;

    /// <summary>While this is set nothing can be reached, not even the page that tells whether there is a network.</summary>
    public bool IsOff { get; set; }

    /// <summary>The next calls that hold this text are refused.</summary>
    public void Fail(int calls, string match = "") => Refuse(calls, match, static () => CloudException.Unavailable("The cloud refused, as it was told to."));

    /// <summary>The next calls that hold this text are forbidden to whoever asks.</summary>
    public void Forbid(int calls, string match) => Refuse(calls, match, static () => CloudException.Denied("Missing or insufficient permissions."));

    /// <summary>The next calls that hold this text change nothing: somebody else is reading the same documents, and doesn't come to an end.</summary>
    public void Hold(int calls, string match) => Refuse(calls, match, static () => new CloudException(HttpStatusCode.Conflict, "ABORTED", "Transaction lock timeout."));

    /// <summary>The next calls that hold this text are carried out, but the answer never comes back.</summary>
    public void CutOff(int calls, string match = "") => troubles.Add(new(match, calls, Kind.CutOff, default));

    /// <summary>The next calls that hold this text don't get there: a school's filter or a virus scanner answers, with a page for people.</summary>
    public void Intercept(int calls, string match = "") => troubles.Add(new(match, calls, Kind.Intercepted, default));

    /// <summary>The next calls that hold this text are held back for a while.</summary>
    public void Delay(int calls, string match, TimeSpan wait) => troubles.Add(new(match, calls, Kind.Delayed, wait));

    /// <summary>Carries out what a call asks for, unless there is trouble.</summary>
    internal async Task<T> Carry<T>(string call, Func<Task<T>> work, CancellationToken cancel)
    {
        Called?.Invoke(call);
        if (IsOff)
        {
            await Task.Yield();
            throw new HttpRequestException("There is no connection.");
        }

        var trouble = troubles.Find(trouble => call.Contains(trouble.Match));
        if (trouble is not null && --trouble.CallsLeft == 0)
            troubles.Remove(trouble);
        if (trouble?.Kind == Kind.Delayed)
            await Task.Delay(trouble.Wait, time, cancel);
        if (trouble?.Refusal is { } refusal)
        {
            await Task.Yield();
            throw refusal();
        }

        if (trouble?.Kind == Kind.Intercepted && new HttpResponseMessage { Content = new StringContent(Page, null, "text/html") } is T page)
        {
            await Task.Yield();
            return page;
        }

        var answer = await work();
        return trouble?.Kind == Kind.CutOff ? throw new HttpRequestException("The connection was cut off.") : answer;
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        var address = request.RequestUri!;
        var call = $"{request.Method} {Uri.UnescapeDataString(address.AbsolutePath.TrimStart('/'))}";
        try
        {
            var way = address.Host == LocalCloud.Host ? inside : outside.Value;
            return await Carry(call, () => way.SendAsync(request, cancel), cancel);
        }
        catch (CloudException refusal)
        {
            return Reply.Refused(refusal);
        }
    }

    protected override void Dispose(bool disposing)
    {
        inside.Dispose();
        if (outside.IsValueCreated)
            outside.Value.Dispose();
        base.Dispose(disposing);
    }

    private void Refuse(int calls, string match, Func<CloudException> refusal) => troubles.Add(new(match, calls, Kind.Refused, default) { Refusal = refusal });

    private enum Kind
    {
        Refused,
        Delayed,
        CutOff,
        Intercepted,
    }

    private sealed record Trouble(string Match, int Calls, Kind Kind, TimeSpan Wait)
    {
        public int CallsLeft { get; set; } = Calls;

        /// <summary>What the caller hears, if it is refused.</summary>
        public Func<CloudException>? Refusal { get; init; }
    }
}
