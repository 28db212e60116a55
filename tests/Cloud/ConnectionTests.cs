/*
 * Checks how a device's calls behave when the network is off, fails, is late or answers badly.
 * Most troubles are set on the device's Connection, which counts down the next calls whose text
 * matches; a Bystander plays a tired service. Waiting follows cloud.Time, so a test has to move
 * that clock or the call stays open. Failures end as a CloudException with the word UNAVAILABLE,
 * while IsReachable answers false and a cancelled call stays cancelled.
 */
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Cloud;

public sealed class ConnectionTests
{
    [Fact]
    public async Task Nothing_is_reached_while_it_is_off()
    {
        using var cloud = new TestCloud();
        Assert.True(await cloud.Device.Web.IsReachable());

        cloud.Device.Connection.IsOff = true;
        Assert.False(await cloud.Device.Web.IsReachable());
        await Unavailable(() => cloud.Device.Accounts.Create(TestCloud.NewMail(), "garden42"));
        await Unavailable(() => cloud.Device.Mailer.Send("Hello", "", []));

        cloud.Device.Connection.IsOff = false;
        Assert.True(await cloud.Device.Web.IsReachable());
    }

    [Fact]
    public async Task The_next_calls_of_a_kind_fail()
    {
        using var cloud = new TestCloud();
        var player = await cloud.NewPlayer();
        var own = player.Documents.Collection("players").Document(player.Accounts.Mail!);

        // Only calls with "players" in them count, so the Fetch in between succeeds and uses up
        // neither of the two failures. Set and Get take them, and the next Get finds null: the
        // failed Set never reached the documents.
        player.Connection.Fail(2, "players");
        await player.RemoteValues.Fetch();
        await Unavailable(() => player.Documents.Set(own, Fields("1")));
        await Unavailable(() => player.Documents.Get(own));
        Assert.Null(await player.Documents.Get(own));

        // The worst kind: it was done, and nobody knows.
        player.Connection.CutOff(1, "PATCH");
        // A Set goes out as PATCH. Here only its answer is lost, so the Get below finds "2", where
        // after Fail it found nothing.
        await Unavailable(() => player.Documents.Set(own, Fields("2")));
        Assert.Equal("2", (await player.Documents.Get(own))!.Fields["a"]);
    }

    [Fact]
    public async Task A_late_answer_is_waited_for_but_not_for_ever()
    {
        using var cloud = new TestCloud();
        // Two calls are delayed: the Fetch below, and the one at the end, which is therefore still
        // open when it is cancelled.
        cloud.Device.Connection.Delay(2, "remoteValues", TimeSpan.FromSeconds(15));

        var values = cloud.Device.RemoteValues.Fetch();
        // 14 seconds are too few and the 15th brings the answer, so the wait ends with the delay
        // and not before.
        cloud.Time.Advance(TimeSpan.FromSeconds(14));
        Assert.False(values.IsCompleted);
        cloud.Time.Advance(TimeSpan.FromSeconds(1));
        await values;

        cloud.Device.Connection.Delay(1, "probe", TimeSpan.FromMinutes(5));
        var probe = cloud.Device.Web.IsReachable();
        // The answer would take five minutes, but the device gives up after its own TimeOut and
        // says no instead of throwing.
        cloud.Time.Advance(cloud.Device.Settings.TimeOut);
        Assert.False(await probe);

        using var cancel = new CancellationTokenSource();
        var given = cloud.Device.RemoteValues.Fetch(cancel.Token);
        await cancel.CancelAsync();
        // Cancelling is the caller's wish and no failure of the network, so it must not turn into
        // a CloudException.
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => given);
    }

    /// <summary>What changes something is never repeated: perhaps it was done, and nobody knows.</summary>
    [Theory]
    [InlineData("503 Service Unavailable")]
    [InlineData("500 Internal Server Error")]
    [InlineData("429 Too Many Requests")]
    [InlineData("")]
    public async Task A_question_is_asked_again_if_the_service_was_tired(string status)
    {
        var calls = new List<string>();
        using var tired = new Bystander(call =>
        {
            calls.Add(call.Split(' ')[0]);
            // Calls with an odd number fail and those with an even one succeed. Get takes 1 and 2,
            // List 3 and 4, and Set fails with 5, as no sixth follows.
            return calls.Count % 2 == 1 ? (status, "") : ("200 OK", """{ "name": "players/ann", "updateTime": "1", "readTime": "1" }""");
        });
        using var cloud = new TestCloud(values: [("documents", tired.Address)]);
        var own = cloud.Device.Documents.Collection("players").Document("ann");

        await Patiently(cloud.Device.Documents.Get(own));
        await Patiently(cloud.Device.Documents.List(own.Collection("profiles")));
        await Unavailable(() => Patiently(cloud.Device.Documents.Set(own, Fields("1"))));
        // List is a POST and is repeated all the same: what counts is whether a call changes
        // something, not its verb.
        Assert.Equal(["GET", "GET", "POST", "POST", "PATCH"], calls);

        async Task Patiently(Task call)
        {
            // The pause before a repeat runs on the cloud's clock, so without these steps the call
            // would never end. The real 5 ms leave the Bystander time to answer.
            for (; !call.IsCompleted; cloud.Time.Advance(TimeSpan.FromSeconds(0.02)))
                await Task.Delay(5);
            await call;
        }
    }

    [Fact]
    public void An_answer_comes_in_the_next_frame_and_always_in_the_same_one()
    {
        using var cloud = new TestCloud();

        // Play returns the number of frames it took: one, even for an answer that is there at
        // once.
        Assert.Equal(1, Frames.Play(() => cloud.Device.RemoteValues.Fetch()));

        // The same work is done three times, each time by a new player, and the clock moves on by
        // a sixtieth of a second with the frames. The numbers of frames must be equal, so nothing
        // may hang on how fast the machine is.
        var frames = Enumerable.Range(0, 3).Select(_ => Frames.Play(async () =>
        {
            var player = await cloud.NewPlayer();
            // Fixed bytes take the place of a real voice, whose time would differ from run to run.
            player.Local.Speaker = _ => Task.FromResult<byte[]>([1, 0]);
            var own = player.Documents.Collection("players").Document(player.Accounts.Mail!);
            for (var step = 0; step < 10; step++)
                await player.Documents.Set(own, Fields("x"));
            await player.Speech.Speak("<speak>Hello little knight</speak>", (await player.Speech.Voices("en-US"))[0], 1, 1);
        }, () => cloud.Time.Advance(TimeSpan.FromSeconds(1 / 60.0)))).ToArray();
        Assert.Single(frames.Distinct());
    }

    [Theory]
    [InlineData("http://127.0.0.1:1")] // nobody listens there
    [InlineData("http://example.com")] // open for all to read on the way
    public async Task Keys_go_only_where_they_are_safe(string address)
    {
        using var cloud = new TestCloud(values: [("accounts", address), ("key", "very-secret")]);

        var failure = await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Accounts.SignIn("ann@example.com", "garden42"));

        // ToString also holds the inner exceptions, so neither the settings' key nor the player's
        // may appear in any of them.
        Assert.DoesNotContain("secret", failure.ToString());
        Assert.DoesNotContain("garden42", failure.ToString());
    }

    private static async Task Unavailable(Func<Task> call) =>
        Assert.Equal("UNAVAILABLE", (await Assert.ThrowsAsync<CloudException>(call)).Word);

    private static Dictionary<string, object> Fields(string value) => new() { ["a"] = value };
}
