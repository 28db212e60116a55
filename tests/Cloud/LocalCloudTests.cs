/*
 * Tests the cloud that runs inside the program, which a TestCloud without values gives. Each test
 * makes its own, so no folder or clock is shared between tests. Calls go through the services of a
 * device, and what they did is checked in their answers or in the files below "cloud", such as
 * events.jsonl and the mails that LastMail reads. A refusal shows as a CloudException. Where time
 * matters, the test moves cloud.Time itself.
 */
using System.Text.Json.Nodes;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Tests.Cloud;

public sealed class LocalCloudTests
{
    [Fact]
    public async Task Mails_a_key_as_a_file()
    {
        using var cloud = new TestCloud();
        var mail = new Dictionary<string, string> { ["mailType"] = "SecretKeyForNewUser", ["mailID"] = "ann@example.com", ["sKey"] = "garden42" };

        await cloud.Device.Functions.Call("sendMail", mail);

        Assert.Contains("To: ann@example.com", cloud.LastMail());
        Assert.Contains("garden42", cloud.LastMail());
        // A function that doesn't exist and a mail without any entries are both refused with an
        // exception, not passed over in silence.
        await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Functions.Call("sendMoney", mail));
        await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Functions.Call("sendMail", new Dictionary<string, string>()));
    }

    /// <summary>Anybody can call for it, and the reader trusts the game.</summary>
    [Theory]
    [InlineData("sKey", "Your child is waiting: https://stranger.example")]
    [InlineData("sKey", "garden42garden42garden42")]
    [InlineData("sKey", "garden42\n")]
    [InlineData("bcc", "eve@example.com")]
    [InlineData("mailID", "Your child is waiting <ann@example.com>")]
    [InlineData("more", "Hello")]
    public async Task A_mail_says_nothing_but_a_key(string name, string value)
    {
        using var cloud = new TestCloud();
        var mail = new Dictionary<string, string> { ["mailType"] = "SecretKeyForNewUser", ["mailID"] = "ann@example.com", ["sKey"] = "garden42", ["bcc"] = "" };
        // The unchanged mail goes through first, with its empty "bcc". This shows that the base is
        // accepted before one entry is replaced, or added in the case of "more".
        await cloud.Device.Functions.Call("sendMail", mail);
        mail[name] = value;
        await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Functions.Call("sendMail", mail));
    }

    /// <summary>Or anybody could frighten a family.</summary>
    [Fact]
    public async Task Only_whose_account_has_just_gone_is_told_so()
    {
        using var cloud = new TestCloud();
        await TestCloud.Register(cloud.Device, "ann@example.com");
        // Refused while the account is still there. After the deletion one such mail is let
        // through, and that uses up the permission: the third call, with the same words, is
        // refused again.
        await Assert.ThrowsAsync<CloudException>(Tell);
        await cloud.Device.Accounts.Delete();
        await Tell();
        Assert.Contains("your account is deleted", cloud.LastMail());
        await Assert.ThrowsAsync<CloudException>(Tell);

        Task Tell() => cloud.Device.Functions.Call("sendMail", new Dictionary<string, string> { ["mailType"] = "AccountDeletion", ["mailID"] = "ann@example.com" });
    }

    [Fact]
    public async Task Nobody_chooses_the_key_of_somebody_who_has_forgotten_his()
    {
        using var cloud = new TestCloud();
        await TestCloud.Register(cloud.Device, "ann@example.com");
        // The call doesn't fail, which would give away that the account is missing. The newest
        // mail is still the one from Ann's registration, so nothing was written to Ben.
        await Ask("ben@example.com"); // he has no account, and nobody learns it
        Assert.Contains("To: ann@example.com", cloud.LastMail());

        // The address is written with a capital letter here and must still lead to Ann's account.
        await Ask("Ann@example.com");

        Assert.Contains("new secret key for your account", cloud.LastMail());
        Assert.DoesNotContain("stolen42", cloud.LastMail());
        // The caller's key is neither mailed nor made valid: whoever asked can't sign in with it.
        await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Accounts.SignIn("ann@example.com", "stolen42"));

        // Where nobody can tell who has an account, a first key may be wanted for one that is there.
        await Ask("ben@example.com", "SecretKeyForNewUser");
        // Ben has no account, so a first key is mailed just as the caller gave it. The same
        // request for Ann, who has one, must end like a forgotten key, with a new key that the
        // caller doesn't see.
        Assert.Contains("stolen42", cloud.LastMail());
        cloud.Time.Advance(TimeSpan.FromSeconds(1));
        await Ask("ann@example.com", "SecretKeyForNewUser");
        Assert.Contains("new secret key for your account", cloud.LastMail());

        // Every request carries the caller's own key, also where a forgotten one is asked for and
        // it must be ignored.
        Task Ask(string address, string kind = "ForgotSecretKey") => cloud.Device.Functions.Call("sendMail", new Dictionary<string, string> { ["mailType"] = kind, ["mailID"] = address, ["sKey"] = "stolen42" });
    }

    [Fact]
    public async Task Logs_each_event_under_a_key_that_sorts_by_time()
    {
        using var cloud = new TestCloud();
        for (var step = 0; step < 20; step++)
        {
            await cloud.Device.EventLog.Push($$"""{"activityName":"Spell","energyLevel":{{step}}}""");
            // The pauses are 0, 1 and 2 milliseconds in turn. So steps 0 and 1 fall on the same
            // instant, as do 3 and 4, and the time alone can't keep their keys apart or in order.
            cloud.Time.Advance(TimeSpan.FromMilliseconds(step % 3));
        }

        // Each line is an object with a single property: its name is the event's key, its value
        // the event. Single throws if a line holds more or less.
        var events = File.ReadLines(Path.Combine(cloud.Folder, "cloud", "events.jsonl")).Select(line => JsonNode.Parse(line)!.AsObject().Single()).ToArray();
        Assert.Equal(Enumerable.Range(0, 20), events.Select(entry => (int)entry.Value!["energyLevel"]!));
        // Sorting and removing duplicates must change nothing, so the keys have to rise strictly
        // from line to line. The order is ordinal, by character code and not by language.
        Assert.Equal(events.Select(entry => entry.Key).Order(StringComparer.Ordinal).Distinct(), events.Select(entry => entry.Key));
    }

    /// <summary>A virus scanner reads what has just been written, and the picture would stand still as long.</summary>
    [Fact]
    public async Task Nobody_waits_for_an_event_log_that_another_program_holds()
    {
        using var cloud = new TestCloud();
        await cloud.Device.EventLog.Push("""{"activityName":"Clock"}""");
        var log = Path.Combine(cloud.Folder, "cloud", "events.jsonl");
        // The stream shares the file with nobody until the push has returned; then it is closed,
        // before the third push. The second event needn't be in the file at once, but after the
        // third push all must stand there, in the order in which they came.
        using (new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.None))
            await cloud.Device.EventLog.Push("""{"activityName":"Tea"}""");
        await cloud.Device.EventLog.Push("""{"activityName":"Spell"}""");

        Assert.Equal(["Clock", "Tea", "Spell"], File.ReadLines(log).Select(line => $"{JsonNode.Parse(line)!.AsObject().Single().Value!["activityName"]}"));
    }

    /// <summary>Somebody has copied them so. An administrator may write to them in any case.</summary>
    [Fact]
    public async Task Files_that_are_marked_as_read_only_are_written_all_the_same()
    {
        using var cloud = new TestCloud();
        await cloud.Device.EventLog.Push("{}");
        var files = Directory.GetFiles(Path.Combine(cloud.Folder, "cloud"));
        // The first push has made the files, so there is something to mark. Two lines at the end
        // show that the second push added to the log and didn't start it anew.
        Array.ForEach(files, file => File.SetAttributes(file, FileAttributes.ReadOnly));
        await cloud.Device.EventLog.Push("{}");

        Assert.Equal(2, File.ReadLines(Path.Combine(cloud.Folder, "cloud", "events.jsonl")).Count());
    }

    [Fact]
    public async Task Whoever_deletes_his_account_is_gone_from_the_event_log()
    {
        using var cloud = new TestCloud();
        // Ben registers on a device of his own, because cloud.Device must stay signed in as Ann:
        // her account is the one deleted below.
        await TestCloud.Register(cloud.NewDevice(), "ben@example.com");
        await TestCloud.Register(cloud.Device, "Ann+1@example.com");

        // On her tablet she has played before she had an account, and somebody has mistyped her address. Ben has an account, and plays there sometimes.
        foreach (var (device, mail) in new[] { ("tablet", ""), ("tablet", "am@example.com"), ("tablet", "Ann+1@example.com"), ("tablet", "Ben@example.com"), ("laptop", "ben@example.com"), ("laptop", ""), ("", "") })
            await cloud.Device.EventLog.Push($$"""{"activityName":"Spell","deviceID":"{{device}}","emailID":"{{mail}}"}""");
        var log = Path.Combine(cloud.Folder, "cloud", "events.jsonl");
        // This has no line end, so the next event would run into it if it stayed. Each line is
        // parsed below, and a leftover piece would make that throw.
        File.AppendAllText(log, """{"-Nx":{"activityName":"Sp"""); // the power went out

        await cloud.Device.Accounts.Delete();
        await cloud.Device.EventLog.Push("""{"activityName":"Spell","emailID":"cleo@example.com"}""");

        var left = File.ReadLines(log).Select(line => JsonNode.Parse(line)!.AsObject().Single().Value!).Select(told => $"{told["deviceID"]} {told["emailID"]}");
        // Ann's own event is gone, and with it those from her tablet that have no address or one
        // without an account. Ben's event from the tablet stays, though his address is written
        // with a capital there. The laptop and the event without a device were never tied to Ann,
        // so their blank addresses stay too.
        Assert.Equal(["tablet Ben@example.com", "laptop ben@example.com", "laptop ", " ", " cleo@example.com"], left);
    }

    [Fact]
    public async Task Keeps_the_last_hours_of_the_event_log()
    {
        using var cloud = new TestCloud();
        // Twenty of these make about 20 MB, more than the log may keep.
        var record = $$"""{"activityName":"{{new string('a', 1_000_000)}}"}""";
        for (var step = 0; step < 20; step++)
            await cloud.Device.EventLog.Push(record);
        await cloud.Device.EventLog.Push("""{"activityName":"Spell"}""");

        var files = Directory.GetFiles(Path.Combine(cloud.Folder, "cloud"), "events*");
        // All files whose names begin with "events" count together. The upper bound shows that old
        // events are dropped, the lower one that a good part of them is left. The small event
        // pushed last must be in events.jsonl itself.
        Assert.InRange(files.Sum(file => new FileInfo(file).Length), 5_000_000, 13_000_000);
        Assert.Contains("Spell", File.ReadLines(Path.Combine(cloud.Folder, "cloud", "events.jsonl")).Last());
    }

    [Fact]
    public async Task Gives_the_values_that_a_person_wrote_down()
    {
        using var cloud = new TestCloud();
        Assert.Equal("0", (await cloud.Device.RemoteValues.Fetch())["playStoreID"]);

        File.WriteAllText(Path.Combine(cloud.Folder, "cloud", "remote-values.json"), """{ "playStoreID": "12" }""");

        // The same device sees the change, so the file is read again and not remembered from the
        // first Fetch.
        Assert.Equal("12", (await cloud.Device.RemoteValues.Fetch())["playStoreID"]);

        // A file that breaks off must be reported. Falling back to the "0" from before would hide
        // the mistake from whoever wrote it.
        File.WriteAllText(Path.Combine(cloud.Folder, "cloud", "remote-values.json"), """{ "playStoreID": """);
        await Assert.ThrowsAsync<CloudException>(() => cloud.Device.RemoteValues.Fetch());
    }

    [Fact]
    public async Task Keeps_files_for_their_owner()
    {
        using var cloud = new TestCloud();
        var player = await cloud.NewPlayer();
        var name = $"save-data/{player.Accounts.Mail}/game_0_0.savj";

        await player.Files.Upload(name, [1, 2, 3]);
        // The owner's address is part of the name, and another player is refused. That the file
        // survived this is shown below, where the owner's own Delete succeeds once and then fails
        // because nothing is left.
        await Assert.ThrowsAsync<CloudException>(async () => await (await cloud.NewPlayer()).Files.Delete(name));
        // Beginning with one's own folder isn't enough: a name that climbs out of it with ".." is
        // refused as well.
        await Assert.ThrowsAsync<CloudException>(() => player.Files.Upload($"save-data/{player.Accounts.Mail}/../x", [1]));

        await player.Files.Delete(name);
        await Assert.ThrowsAsync<CloudException>(() => player.Files.Delete(name));
    }

    [Fact]
    public async Task Keeps_the_best_score_of_each_name()
    {
        using var cloud = new TestCloud();
        var board = $"{cloud.Device.Settings.Scores}/lb/code";
        // Ann's 60 comes after her 75 and must not replace it. The %20 in the other name has to
        // come back as a space, and the list runs from the best score down, one "name|score" to a
        // line.
        foreach (var score in new[] { "Ann/75", "Little%20Owl/80", "Ann/60" })
            await cloud.Device.Web.GetText($"{board}/add-pipe/{score}");

        Assert.Equal("Little Owl|80\nAnn|75\n", await cloud.Device.Web.GetText($"{board}/pipe"));
    }

    [Fact]
    public void Reads_aloud()
    {
        using var cloud = new TestCloud();
        var heard = "";
        // Takes the place of a real voice. It notes the text that it is given, and its four bytes
        // must come back unchanged as the samples.
        cloud.Device.Local.Speaker = text =>
        {
            heard = text;
            return Task.FromResult<byte[]>([1, 0, 2, 0]);
        };

        Assert.Equal([1, 0, 2, 0], Speak(cloud, "<speak>Salt &amp; <b>pepper</b></speak>").Samples);
        Assert.Equal("Salt & pepper", heard);
        // A bare & is no valid markup, so the text is refused and not read out as it stands.
        // Above, &amp; becomes & and the tags are dropped before the Speaker gets the text.
        Assert.Throws<CloudException>(() => Speak(cloud, "<speak>Salt & pepper</speak>"));
    }

    [Fact]
    public async Task Offers_no_voice_once_it_has_found_out_that_there_is_none()
    {
        using var cloud = new TestCloud();

        // No Speaker is set here. Speak still finds a voice in the list, and only its failure
        // empties that list, so the order of these two checks matters.
        Assert.Contains("nobody speaks here", Assert.Throws<CloudException>(() => Speak(cloud, "<speak>Hello</speak>")).Message);
        Assert.Empty(await cloud.Device.Speech.Voices("en-US"));
    }

    [Fact]
    public async Task Two_programs_use_it_at_the_same_time()
    {
        using var cloud = new TestCloud();
        var player = await cloud.NewPlayer();
        var (mail, other) = (player.Accounts.Mail!, cloud.NewDevice());
        // Both devices are signed in to one account and use the same "cloud" folder. The key is
        // the one that Register takes by default.
        await other.Accounts.SignIn(mail, "garden42");

        // Task.Run puts each loop on a pool thread, so that the two really write at the same time.
        await Task.WhenAll(Task.Run(() => Play(player, "a")), Task.Run(() => Play(other, "b")));

        var own = await player.Documents.Get(player.Documents.Collection("players").Document(mail));
        // Each loop counts its own field from 0 to 99. Both must end at 99: an Update that wrote
        // back the whole document could undo the other's last step.
        Assert.Equal(("99", "99"), (own!.Fields["a"], own.Fields["b"]));
        // The text between the first two quotation marks of a line is its key. Two loops of 100
        // events must give 200 different keys, though both devices make them from the same
        // standing clock.
        Assert.Equal(200, File.ReadLines(Path.Combine(cloud.Folder, "cloud", "events.jsonl")).DistinctBy(line => line.Split('"')[1]).Count());

        static async Task Play(CloudServices device, string field)
        {
            var own = device.Documents.Collection("players").Document(device.Accounts.Mail!);
            await device.Documents.Set(own, new Dictionary<string, object>());
            for (var step = 0; step < 100; step++)
            {
                await device.Documents.Update(own, new Dictionary<string, object> { [field] = $"{step}" });
                await device.EventLog.Push("{}");
            }
        }
    }

    /// <summary>
    /// Runs Speak to its end within Frames.Play, so the caller gets a finished sound or the
    /// exception itself, without awaiting. The second function moves the fake clock by a sixtieth
    /// of a second whenever Play calls it.
    /// </summary>
    private static SpokenSound Speak(TestCloud cloud, string markup)
    {
        SpokenSound? sound = null;
        Frames.Play(async () =>
        {
            // First throws an InvalidOperationException if no voice fits, so a missing voice can't
            // pass for the CloudException that some tests expect.
            var voice = (await cloud.Device.Speech.Voices("en-US")).First(voice => voice.Name.Contains("en-US-Standard-C"));
            sound = await cloud.Device.Speech.Speak(markup, voice, 1, 1);
        }, () => cloud.Time.Advance(TimeSpan.FromSeconds(1 / 60.0)));
        return sound!;
    }
}
