/*
 * Tests the loading of files over the web: whole into a target file with a hash, a length limit
 * and progress, or small ones straight into memory. Offer puts known content into the test cloud's
 * web folder and gives its address and a target path. The failing cases change one thing about
 * that offer and check that an older file at the target survives.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Cloud;

public sealed class DownloadTests
{
    /// <summary>
    /// Taken from the same Content that Offer writes, so the hash always fits the file that is
    /// served.
    /// </summary>
    private static readonly string hash = Convert.ToHexString(SHA256.HashData(Content()));

    [Fact]
    public async Task Loads_a_file_and_tells_how_far_it_is()
    {
        using var cloud = new TestCloud();
        var (address, target) = Offer(cloud);
        var progress = new Progress();

        await cloud.Device.Web.Download(address, target, hash, longest: 1 << 20, progress);

        Assert.Equal(Content(), File.ReadAllBytes(target));
        Assert.True(progress.Told.Count > 2);
        // Reports may repeat a value but never go back, and the last must be exactly 1, so a
        // progress bar ends full.
        Assert.Equal(progress.Told.Order(), progress.Told);
        Assert.Equal(1, progress.Told[^1]);
    }

    [Theory]
    [InlineData("another hash")]
    [InlineData("too long")]
    [InlineData("not there")]
    [InlineData("over an open line")]
    [InlineData("broken off")]
    public async Task A_file_that_is_not_the_expected_one_leaves_nothing(string fault)
    {
        using var cloud = new TestCloud();
        var (address, target) = Offer(cloud);
        // An older file shows more than an empty place would: a failed download must neither
        // overwrite nor remove it.
        File.WriteAllText(target, "the old one");
        address = fault switch
        {
            "not there" => $"{address}x",
            "over an open line" => address.Replace("https", "http"),
            "broken off" => BreakOff(),
            _ => address,
        };

        // The cases "another hash" and "too long" keep the good address and spoil an argument: a
        // hash of 64 zeros, or a limit of 1000 for 300,000 bytes.
        await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Web.Download(
            address, target, fault == "another hash" ? new string('0', 64) : hash, fault == "too long" ? 1000 : 1 << 20));

        Assert.Equal("the old one", File.ReadAllText(target));
        // The target must be alone in its folder, so nothing half loaded is left beside it.
        Assert.Equal([target], Directory.GetFiles(Path.GetDirectoryName(target)!));
    }

    [Fact]
    public async Task Something_small_is_given_as_it_is()
    {
        using var cloud = new TestCloud();
        var (address, _) = Offer(cloud);

        // The limit includes its own value: exactly 300,000 bytes pass, and a limit one byte lower
        // refuses them.
        Assert.Equal(Content(), await cloud.Device.Web.GetBytes(address, longest: Content().Length));
        await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Web.GetBytes(address, longest: Content().Length - 1));
        await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Web.GetBytes(address.Replace("https", "http"), longest: 1 << 20));
    }

    /// <summary>
    /// The cast keeps the lowest eight bits, so number 37 gives 259 - 256 = 3.
    /// </summary>
    private static byte[] Content() => [.. Enumerable.Range(0, 300_000).Select(number => (byte)(number * 7))];

    private static (string Address, string Target) Offer(TestCloud cloud)
    {
        Directory.CreateDirectory(Path.Combine(cloud.Folder, "cloud", "web"));
        File.WriteAllBytes(Path.Combine(cloud.Folder, "cloud", "web", "pack one.zip"), Content());
        return ("https://cloud.invalid/web/pack%20one.zip", Path.Combine(Directory.CreateDirectory(Path.Combine(cloud.Folder, "packs")).FullName, "one.zip"));
    }

    // A server that promises more than it sends.
    private static string BreakOff()
    {
        // Port 0 lets the system pick a free one, which LocalEndpoint tells once the server has
        // started.
        var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        _ = Task.Run(async () =>
        {
            using var caller = await server.AcceptTcpClientAsync();
            await new StreamReader(caller.GetStream()).ReadLineAsync();
            // Ten bytes follow a promise of 300,000, then the connection is closed.
            await caller.GetStream().WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 300000\r\n\r\nhalf of it"u8.ToArray());
            server.Stop();
        });
        return $"http://{server.LocalEndpoint}/pack.zip";
    }

    /// <summary>
    /// Notes each value at once on the reporting thread. The library's own Progress would post
    /// them, so some could arrive late or out of order.
    /// </summary>
    private sealed class Progress : IProgress<double>
    {
        public List<double> Told { get; } = [];

        public void Report(double value) => Told.Add(value);
    }
}
