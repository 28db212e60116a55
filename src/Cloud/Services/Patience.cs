namespace Lumenwise.Cloud.Services;

/// <summary>Ends a call that its caller gave up, or that has been waiting for too long.</summary>
internal sealed class Patience : IDisposable
{
    private readonly CancellationTokenSource either;
    private readonly CancellationTokenSource late;
    private readonly TimeSpan length;

    public Patience(TimeSpan length, TimeProvider time, CancellationToken cancel)
    {
        this.length = length;
        late = new CancellationTokenSource(length, time);
        either = CancellationTokenSource.CreateLinkedTokenSource(late.Token, cancel);
    }

    public CancellationToken End => either.Token;

    /// <summary>Something came: the waiting begins anew.</summary>
    public void Renew(TimeSpan more = default) => late.CancelAfter(length + more);

    public void Dispose()
    {
        either.Dispose();
        late.Dispose();
    }
}
