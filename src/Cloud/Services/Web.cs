using System.Security.Cryptography;

namespace Lumenwise.Cloud.Services;

/// <summary>Plain pages and files.</summary>
public sealed class Web
{
    private readonly Calls calls;

    internal Web(Calls calls) => this.calls = calls;

    /// <summary>Whether the internet can be reached. An error of the page asked for counts as "no", and so does no answer until the caller stops waiting.</summary>
    public async Task<bool> IsReachable(CancellationToken cancel = default)
    {
        try
        {
            return await calls.Send(
                HttpMethod.Get, calls.Settings.Probe, null, null, (reply, _) => Task.FromResult(reply.IsSuccessStatusCode), cancel);
        }
        catch (Exception silent) when (silent is CloudException or OperationCanceledException)
        {
            return false;
        }
    }

    public Task<string> GetText(string address, CancellationToken cancel = default) =>
        calls.Send(HttpMethod.Get, address, null, null, (reply, patience) => Found(reply).Content.ReadAsStringAsync(patience.End), cancel);

    /// <summary>
    /// Loads a file of the game from the net. It takes its place once it is whole and proved to be the one that was expected:
    /// by the hexadecimal SHA-256 of its content. Tells how much of it is here, from 0 to 1.
    /// </summary>
    public Task Download(
        string address, string file, string hash, long longest, IProgress<double>? progress = null, CancellationToken cancel = default)
    {
        Calls.RefuseOpenLine(new Uri(address));
        return calls.Send(HttpMethod.Get, address, null, null, async (reply, patience) =>
        {
            var part = $"{file}.part";
            try
            {
                var found = await Save(Found(reply).Content, part, longest, progress, patience);
                if (!found.Equals(hash, StringComparison.OrdinalIgnoreCase))
                    throw CloudException.Unavailable("The file that came is not the one that was expected.");
                HeldFiles.Change(file, () => File.Move(part, file, overwrite: true));
                return file;
            }
            finally
            {
                Disk.Delete(part);
            }
        }, cancel);
    }

    /// <summary>Something small of which nobody knows beforehand what it is, such as a picture.</summary>
    public async Task<byte[]> GetBytes(string address, int longest, CancellationToken cancel = default)
    {
        Calls.RefuseOpenLine(new Uri(address));
        return await calls.Send(HttpMethod.Get, address, null, null, async (reply, patience) =>
        {
            await using var source = await Found(reply).Content.ReadAsStreamAsync(patience.End);
            var bytes = new byte[longest + 1];
            var length = await source.ReadAtLeastAsync(bytes, bytes.Length, throwOnEndOfStream: false, patience.End);
            return length <= longest ? bytes[..length] : throw CloudException.Unavailable($"The file is longer than {longest} bytes.");
        }, cancel);
    }

    private static async Task<string> Save(
        HttpContent content, string file, long longest, IProgress<double>? progress, Patience patience)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        await using var target = File.Create(file);
        await using var source = await content.ReadAsStreamAsync(patience.End);
        var length = content.Headers.ContentLength ?? longest;
        var piece = new byte[1 << 16];
        for (long done = 0; await source.ReadAsync(piece, patience.End) is var count and > 0;)
        {
            patience.Renew();
            done += count;
            if (done > longest)
                throw CloudException.Unavailable($"The file is longer than {longest} bytes.");
            hash.AppendData(piece, 0, count);
            target.Write(piece, 0, count);
            progress?.Report(Math.Min(1, (double)done / length));
        }

        return Convert.ToHexString(hash.GetHashAndReset());
    }

    private static HttpResponseMessage Found(HttpResponseMessage reply) => reply.IsSuccessStatusCode
        ? reply
        : throw new CloudException(reply.StatusCode, "FAILED", $"The page answered {(int)reply.StatusCode}.");
}
