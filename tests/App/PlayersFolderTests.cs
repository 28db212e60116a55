using System.Diagnostics;
using Lumenwise.App;
using Lumenwise.Game.Interface;

namespace Lumenwise.Tests.App;

public sealed class PlayersFolderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>No folder can be made below a file.</summary>
    private string Locked => Path.Combine(folder, "file", "data");

    public PlayersFolderTests() => File.WriteAllText(Path.Combine(folder, "file"), "");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task Is_for_one_game_at_a_time()
    {
        var isShown = false;
        using (var first = new FolderLock(folder))
        {
            _ = Task.Run(() => first.Answer(() => Task.FromResult(isShown = true))); // elsewhere it would wait for all other tests
            using (var second = new FolderLock(folder) { Patience = 300_000 })
            {
                Assert.Equal((false, true), (first.IsTaken, second.IsTaken));
                Assert.True(await Task.Run(second.TryCall));
                Assert.True(isShown);
            }

            using var third = new FolderLock(folder); // the second has taken nothing with it
            Assert.True(third.IsTaken);
        }

        using var next = new FolderLock(folder);
        Assert.False(next.IsTaken);
    }

    /// <summary>A line to a school's computer has broken, and the next one leads to a new session: the window is where nobody looks.</summary>
    [Fact]
    public async Task Is_not_said_to_be_on_a_screen_where_it_isn_t()
    {
        using var first = new FolderLock(folder, ":1");
        _ = Task.Run(() => first.Answer(() => Task.CompletedTask));
        foreach (var screen in new[] { ":2", ":1" })
        {
            using var second = new FolderLock(folder, screen) { Patience = 300_000 };
            Assert.Equal((screen == ":1", true), (await Task.Run(second.TryCall), second.IsTaken));
        }
    }

    /// <summary>A child taps many times until the first window is there.</summary>
    [Fact]
    public async Task Answers_all_who_call_at_once()
    {
        using var first = new FolderLock(folder);
        var calls = Enumerable.Range(0, 4).Select(_ => Task.Run(() =>
        {
            using var next = new FolderLock(folder) { Patience = 300_000 };
            return next.TryCall();
        })).ToArray();
        await Task.Delay(300);
        _ = Task.Run(() => first.Answer(() => Task.Delay(100)));

        Assert.DoesNotContain(false, await Task.WhenAll(calls));
    }

    /// <summary>It still saves, or it was a virus scanner.</summary>
    [Fact]
    public async Task Is_taken_over_from_whoever_doesn_t_answer_and_lets_go()
    {
        var first = new FolderLock(folder);
        using var second = new FolderLock(folder) { Patience = 300_000 };
        var call = Task.Run(second.TryCall);
        await Task.Run(async () =>
        {
            await Task.Delay(300);
            Assert.False(call.IsCompleted);
            first.Dispose();
        });
        Assert.Equal((false, false), (await call, second.IsTaken));
    }

    /// <summary>It was closed, and was still saving.</summary>
    [Fact]
    public async Task Is_taken_over_from_a_game_that_ends_instead_of_answering()
    {
        var first = new FolderLock(folder);
        _ = Task.Run(() => first.Answer(() =>
        {
            first.Dispose();
            throw new IOException("The line ends with the game.");
        }));
        using var second = new FolderLock(folder) { Patience = 300_000 };

        Assert.Equal((false, false), (await Task.Run(second.TryCall), second.IsTaken));
    }

    [Fact]
    public void Can_be_locked_and_the_game_is_played_all_the_same()
    {
        using var own = new FolderLock(Locked);
        using var run = Start(Locked);
        using (var log = new LogFile(Locked))
        {
            log.Follow(run);
            run.Log.Write("nobody reads this");
        }

        Assert.False(own.IsTaken);
        Assert.Contains("cannot save", Notice(run));
        Play(run);
    }

    /// <summary>Files can be made there, and their length is granted. Only what is written finds no room: so it is with a quota, or on many a school's server.</summary>
    [Fact]
    public void Tells_grown_ups_that_its_quota_is_used_up()
    {
        File.CreateSymbolicLink(Path.Combine(folder, "room"), "/dev/full");
        using var run = Start(folder);

        Assert.Contains("cannot save", Notice(run));
    }

    /// <summary>A virus scanner still reads what the game before has told. On Windows nobody can put it aside meanwhile, and the title waited as long.</summary>
    [Fact]
    public void Nobody_waits_for_a_log_that_another_program_holds()
    {
        var log = Path.Combine(folder, "log.txt");
        File.WriteAllText(log, "");
        var start = Stopwatch.GetTimestamp();
        using (new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.Read))
            new LogFile(folder).Dispose();

        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0, 15);
    }

    [Fact]
    public void Keeps_no_line_of_whoever_wants_to_be_forgotten()
    {
        for (var time = 0; time < 2; time++)
        {
            using var run = Start(folder);
            using var log = new LogFile(folder);
            log.Follow(run);
            run.Log.Write("Ann was here");
            if (time == 0)
                continue;

            run.Log.Forget();
            run.Log.Write("Hello");
        }

        Assert.EndsWith("Hello", File.ReadAllText(Path.Combine(folder, "log.txt")).Trim());
        Assert.All(Directory.GetFiles(folder, "log*.txt"), file => Assert.DoesNotContain("Ann", File.ReadAllText(file)));
    }

    [Fact]
    public void Keeps_no_line_either_that_could_not_be_put_aside()
    {
        var log = Path.Combine(folder, "log.txt");
        File.WriteAllText(log, "Ann was here");
        Directory.CreateDirectory(Path.Combine(folder, "log.before.txt")); // a virus scanner may be in the way as well
        using var run = Start(folder);
        using var silent = new LogFile(folder);
        silent.Follow(run);

        run.Log.Forget();

        Assert.False(File.Exists(log));
    }

    [Fact]
    public void A_game_that_ends_after_its_log_may_go_on_talking()
    {
        using var run = Start(folder);
        using (var log = new LogFile(folder))
            log.Follow(run);

        run.Log.Write("Goodbye");

        Assert.DoesNotContain("Goodbye", File.ReadAllText(Path.Combine(folder, "log.txt")));
    }

    [Fact]
    public void Is_closed_to_other_users_of_the_computer()
    {
        const UnixFileMode ownersOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        if (OperatingSystem.IsWindows())
            return; // there it lies in a folder that is closed

        var data = Path.Combine(folder, "data");
        using (new FolderLock(data))
            Assert.Equal(ownersOnly, File.GetUnixFileMode(data));

        File.SetUnixFileMode(data, ownersOnly | UnixFileMode.GroupRead | UnixFileMode.OtherRead | UnixFileMode.OtherExecute); // as older versions left it
        Disk.CloseFolder(data);
        Assert.Equal(ownersOnly, File.GetUnixFileMode(data));
    }

    [Fact]
    public void Can_hold_settings_with_a_mistake()
    {
        File.WriteAllText(Path.Combine(folder, "cloud.json"), """{ "acounts": "https://example.com" }""");
        using var run = Start(folder);

        Assert.Contains("There is no setting \"acounts\"", Notice(run));
        Play(run);
    }

    /// <summary>On a Linux that is too old for the sounds.</summary>
    [Fact]
    public void Remembers_that_a_grown_up_was_told_why_nothing_is_heard()
    {
        Assert.Contains("nothing is read aloud", TellNotHeard());
        Assert.Null(TellNotHeard());

        string? TellNotHeard()
        {
            using var run = Start(folder);
            run.Do(run.Newest<GrownUpNotice>()!.TellNotHeard);
            return Notice(run);
        }
    }

    [Fact]
    public void Is_usually_fine()
    {
        using var run = Start(folder);

        Assert.False(run.Root.Find("GrownUpPanel")!.Shown);
    }

    private static Run Start(string folder)
    {
        var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        run.Open("QEV_Existence");
        run.Advance(0.1);
        return run;
    }

    private static string? Notice(Run run) => run.Root.Find("GrownUpPanel")!.Shown ? run.Get<Label>("GrownUpText").text : null;

    private static void Play(Run run)
    {
        run.Call("GrownUpOk.Button.Click");
        run.PlayFromTitle();
        run.Advance(2);
        Assert.Equal("QEV_Introduction", run.Scenes.Current.Name);
    }
}
