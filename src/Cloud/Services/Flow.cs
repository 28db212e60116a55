namespace Lumenwise.Cloud.Services;

/// <summary>What goes out or comes in, piece by piece. Each piece that gets through begins the waiting anew: so a slow line isn't taken for a silent one.</summary>
internal sealed class Flow(Patience patience) : MemoryStream
{
    private const int PieceSize = 1 << 16; // bytes

    // Bytes a second. When the last piece is taken, much of the rest may still lie in the computer.
    private const double SlowestLine = 10_000;

    public static async Task<HttpContent> Out(HttpContent body, Patience patience)
    {
        var flow = new Flow(patience);
        await body.CopyToAsync(flow);
        flow.Position = 0;
        return new StreamContent(flow, PieceSize) { Headers = { ContentType = body.Headers.ContentType } };
    }

    // Out: who asks for the next piece has got rid of the one before.
    public override ValueTask<int> ReadAsync(Memory<byte> piece, CancellationToken cancel = default)
    {
        var isLast = Length - Position <= piece.Length;
        patience.Renew(TimeSpan.FromSeconds(isLast ? Length / SlowestLine : 0));
        return base.ReadAsync(piece, cancel);
    }

    // In.
    public override ValueTask WriteAsync(ReadOnlyMemory<byte> piece, CancellationToken cancel = default)
    {
        patience.Renew();
        return base.WriteAsync(piece, cancel);
    }
}
