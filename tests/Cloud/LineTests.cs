/*
 * Plays a server by hand, on a bare TCP listener, to check when a push to the event log gives up a
 * slow or silent line. Both tests point the "eventLog" setting at the port that Listen has opened
 * and push a text of 24 MiB. The first reads it in three steps and moves the fake clock after
 * each; the second never accepts the call and moves the clock until the push fails.
 */
using System.Net;
using System.Net.Sockets;
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Cloud;

public sealed class LineTests
{
    // Bytes: more than has room on the way. So whoever has got that much knows that more has been sent meanwhile.
    private const int Much = 8 << 20;

    private static readonly TimeSpan nearlyTooLong = TimeSpan.FromSeconds(18);

    [Fact]
    public async Task What_is_long_gets_through_a_slow_line()
    {
        using var server = Listen();
        using var cloud = new TestCloud(values: [("eventLog", $"http://{server.LocalEndpoint}")]);
        var push = cloud.Device.EventLog.Push($$"""{"activityName":"{{new string('a', 3 * Much)}}"}""");

        using var caller = await server.AcceptTcpClientAsync();
        var stream = caller.GetStream();
        for (var step = 0; step < 3; step++)
        {
            // Wait for 8 MiB to arrive before moving the clock, so that each pause follows real
            // progress. The three pauses come to 54 seconds in all.
            await stream.ReadExactlyAsync(new byte[Much]);
            cloud.Time.Advance(nearlyTooLong);
        }

        await stream.ReadAtLeastAsync(new byte[Much], 50);
        cloud.Time.Advance(TimeSpan.FromMinutes(5)); // until what was on its way is there
        // Only this answer lets the push end. The length must fit the body: {"name":"1"} has 12
        // bytes.
        await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 12\r\n\r\n{\"name\":\"1\"}"u8.ToArray());
        await push;
    }

    [Fact]
    public async Task A_silent_line_is_given_up_however_much_is_to_be_sent()
    {
        using var server = Listen();
        using var cloud = new TestCloud(values: [("eventLog", $"http://{server.LocalEndpoint}")]);
        var (push, start) = (cloud.Device.EventLog.Push($$"""{"activityName":"{{new string('a', 3 * Much)}}"}"""), cloud.Time.GetUtcNow());

        while (!push.IsCompleted)
        {
            // The sockets need real time to work, so each fake second costs about 10 real
            // milliseconds.
            await Task.Delay(10);
            cloud.Time.Advance(TimeSpan.FromSeconds(1));
        }

        await Assert.ThrowsAsync<CloudException>(() => push);
        Assert.InRange(cloud.Time.GetUtcNow() - start, cloud.Device.Settings.TimeOut, TimeSpan.FromMinutes(10));
    }

    private static TcpListener Listen()
    {
        // Port 0 lets the system choose a free one. Buffers of 64 KiB keep the text from
        // disappearing into them unread.
        var server = new TcpListener(IPAddress.Loopback, 0) { Server = { ReceiveBufferSize = 1 << 16, SendBufferSize = 1 << 16 } };
        server.Start();
        return server;
    }
}
