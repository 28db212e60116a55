/*
 * Checks that preferences outlive the program, whatever happens to their file. The tests start
 * runs on a temporary folder, change values and then look at the file or at what the next run
 * reads. A change is written in a later frame, by Save() or when the run is disposed, and
 * Disk.Finish() waits until the writing is done. Beside preferences.json lie .before, the version
 * to fall back on, .new, which is written first, and .damaged, where an unreadable file goes. Some
 * tests need Linux, for its /proc and /dev/full.
 */
using System.Diagnostics;

namespace Lumenwise.Tests;

public sealed class PreferencesTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object for each test case, so no two cases share a folder.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private string Stored => Path.Combine(folder, "preferences.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void What_the_device_remembers_is_there_at_the_next_start()
    {
        // Nothing here calls Save(), so leaving the block has to write the changes.
        using (var run = Start())
        {
            run.Preferences.Set("Level", 3);
            run.Preferences.Set("level", 2.5);
            run.Preferences.Set("Ann \"coins\" ü\n", "a|b\0");
            run.Preferences.Set("Ann sound", true);
            run.Preferences.Set("gone", 1);
            run.Preferences.Delete("gone");
        }

        using var next = Start();
        var kept = next.Preferences;

        Assert.Equal((3, 2.5, "a|b\0", true), (kept.GetInt("Level"), kept.GetDecimal("level"), kept.GetText("Ann \"coins\" ü\n"), kept.GetBool("Ann sound")));
        // A number asked for as text gives the default, and keys differ by case: LEVEL is neither
        // Level nor level.
        Assert.Equal((7, "none", false), (kept.GetInt("gone", 7), kept.GetText("Level", "none"), kept.Has("LEVEL")));
        Assert.Equal(["Ann \"coins\" ü\n", "Ann sound"], kept.KeysFrom("Ann"));

        kept.DeleteAll();
        next.Advance(0.02);
        next.Disk.Finish();

        Assert.Equal("{}", File.ReadAllText(Stored));
    }

    [Fact]
    public void Many_changes_are_few_writes()
    {
        using var run = Start();
        HashSet<string> written = [];
        // 180 frames of 1/60 s are 3 seconds. Each frame changes the value, so each write leaves a
        // different text, and 3 or 4 texts mean about one write a second, the first of them in the
        // first frame.
        for (var i = 0; i < 180; i++)
        {
            run.Preferences.Set("coins", i);
            run.Frame(1 / 60.0);
            run.Disk.Finish();
            written.Add(File.ReadAllText(Stored));
        }

        Assert.InRange(written.Count, 3, 4);
    }

    [Fact]
    public void A_damaged_file_is_set_aside_for_the_one_before_it()
    {
        using (var run = Start())
            for (var i = 1; i <= 2; i++)
            {
                run.Preferences.Set("coins", i);
                run.Preferences.Save();
            }

        var whole = File.ReadAllText(Stored);
        // Each is broken in its own way: empty, no JSON, no object, no usable value, too large for
        // a double, cut short. Both files are put back every round, as the run before may have
        // replaced them.
        foreach (var damaged in (string[])["", "\0\0\0", "[]", """{ "coins": null }""", """{ "coins": 1e999 }""", whole[..^1]])
        {
            File.WriteAllText(Stored, damaged);
            File.WriteAllText(Path.ChangeExtension(Stored, ".before"), """{ "coins": 1 }""");
            using var run = Start();

            Assert.Equal(1, run.Preferences.GetInt("coins"));
            Assert.Equal(damaged, File.ReadAllText(Path.ChangeExtension(Stored, ".damaged")));
        }
    }

    /// <summary>A service keeps the folder the same on two computers, and the game was left open on one of them.</summary>
    [Fact]
    public void What_somebody_else_changes_meanwhile_stays_unless_it_has_changed_here_too()
    {
        File.WriteAllText(Stored, """{ "coins": 1, "level": 1, "old": 1, "gone": 1 }""");
        using (var run = Start())
        {
            run.Preferences.Set("coins", 2);
            run.Preferences.Delete("gone");
            Write(run);
            File.WriteAllText(Stored, """{ "coins": 5, "level": 5, "gone": 5, "name": "Zoe" }""");
            // The second write meets a file that this run has merged already; level must stay 5
            // there although memory still holds 1.
            for (var stars = 1; stars <= 2; stars++)
            {
                run.Preferences.Set("stars", stars);
                Write(run);
            }

            Assert.Equal((2, 1, ""), (run.Preferences.GetInt("coins"), run.Preferences.GetInt("level"), run.Preferences.GetText("name"))); // whoever plays isn't disturbed
        }

        using var next = Start();
        // coins was changed here, so 2 wins over 5, and gone was deleted here, so it stays away.
        // level and name come from the other side, which also took old out.
        Assert.Equal(["coins 2", "level 5", "name Zoe", "stars 2"], next.Preferences.KeysFrom("").Select(key => $"{key} {(key == "name" ? next.Preferences.GetText(key) : next.Preferences.GetInt(key))}"));

        // Whoever wants nothing of himself to stay means that, too.
        File.WriteAllText(Stored, """{ "coins": 5, "secret": 5 }""");
        next.Preferences.DeleteAll();
        next.Preferences.Set("coins", 0);
        Write(next);
        Assert.Equal("""{"coins":0}""", File.ReadAllText(Stored).ReplaceLineEndings("").Replace(" ", ""));
    }

    [Fact]
    public void Nothing_is_written_over_a_file_that_cannot_be_opened_for_a_while()
    {
        File.WriteAllText(Path.ChangeExtension(Stored, ".before"), """{ "coins": 1 }""");
        // Reading this process's memory from address 0 fails, so the file is neither missing nor
        // damaged. The run falls back on .before and has to leave the link alone.
        File.CreateSymbolicLink(Stored, "/proc/self/mem");
        using var run = Start();
        Assert.Equal((1, false), (run.Preferences.GetInt("coins"), run.Preferences.WasDamaged));
        run.Preferences.Set("stars", 3);
        run.Advance(3);
        Assert.Equal("/proc/self/mem", new FileInfo(Stored).LinkTarget);
        Assert.Single(run.Log.Lines, static line => line.Contains("could not be written"));

        File.Delete(Stored);
        File.WriteAllText(Stored, """{ "coins": 2 }""");
        // Time for another attempt. It must take coins from the file, as this run never changed
        // them, and add its own stars.
        run.Advance(1.1);
        run.Disk.Finish();
        using var next = Start();
        Assert.Equal((2, 3), (next.Preferences.GetInt("coins"), next.Preferences.GetInt("stars")));
    }

    [Fact]
    public void A_file_that_would_fill_the_memory_is_a_damaged_one()
    {
        File.WriteAllText(Path.ChangeExtension(Stored, ".before"), """{ "coins": 1 }""");
        // 3 GiB, more than one byte array can hold.
        using (var file = File.Create(Stored))
            file.SetLength(3L << 30);

        using var run = Start();
        Assert.Equal(1, run.Preferences.GetInt("coins"));
        Assert.Contains(run.Log.Lines, static line => line.Contains("could not be read"));
    }

    /// <summary>As virus scanners and backups do, on Windows also with a file that is only to be replaced.</summary>
    [Fact]
    public async Task What_another_program_holds_is_waited_for_and_is_no_damaged_file()
    {
        File.WriteAllText(Stored, """{ "coins": 2 }""");
        File.WriteAllText(Path.ChangeExtension(Stored, ".before"), """{ "coins": 1 }""");
        using var run = Start();
        // GetInt() must still be waiting after 300 ms, so this first use has to read the file
        // itself, and 2 instead of 1 shows that it waited rather than turn to .before.
        Assert.Equal(2, await WhileHeld(Stored, () => run.Preferences.GetInt("coins")));

        run.Preferences.Set("coins", 3);
        await WhileHeld(Path.ChangeExtension(Stored, ".new"), () =>
        {
            run.Preferences.Save();
            run.Disk.Finish();
            return 0;
        });
        run.Advance(0.1);
        Assert.Contains("3", File.ReadAllText(Stored));
        Assert.Empty(run.Log.Lines);

        static async Task<int> WhileHeld(string path, Func<int> work)
        {
            Task<int> working;
            using (new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None))
            {
                working = Task.Run(work);
                await Task.Delay(300).ConfigureAwait(false); // or it would wait for all other tests, and hold the file as long
                Assert.False(working.IsCompleted);
            }

            // Only after the hold has ended, since the work waits for just that.
            return await working;
        }
    }

    /// <summary>Somebody wanted to keep it safe, or it was copied so. Windows replaces no such file.</summary>
    [Fact]
    public void A_file_that_is_marked_as_read_only_is_replaced_all_the_same()
    {
        foreach (var path in new[] { Stored, Path.ChangeExtension(Stored, ".before") })
        {
            File.WriteAllText(path, """{ "coins": 1 }""");
            File.SetAttributes(path, FileAttributes.ReadOnly);
        }

        using (var run = Start())
            run.Preferences.Set("coins", 2);

        using var next = Start();
        Assert.Equal(2, next.Preferences.GetInt("coins"));
    }

    /// <summary>A copy that went wrong, or a tool that keeps versions.</summary>
    [Theory]
    [InlineData(".json")]
    [InlineData(".before")]
    [InlineData(".new")]
    [InlineData(".damaged")]
    public void A_folder_in_a_file_s_place_is_set_aside_with_all_that_is_in_it(string ending)
    {
        using var run = Start();
        // The second round checks that another folder doesn't overwrite the first: two letters
        // must then exist. File.Delete throws on a folder, so the first one must have left this
        // path by then.
        for (var coins = 1; coins <= 2; coins++)
        {
            File.Delete(Path.ChangeExtension(Stored, ending));
            Directory.CreateDirectory(Path.ChangeExtension(Stored, ending));
            File.WriteAllText(Path.Combine(Path.ChangeExtension(Stored, ending), "letter"), "Dear Ann");
            run.Preferences.DeleteAll();
            run.Preferences.Set("coins", coins);
            run.Preferences.Save();
            run.Disk.Finish();

            Assert.Contains($"{coins}", File.ReadAllText(Stored));
            Assert.Equal(coins, Directory.GetFiles(folder, "letter", SearchOption.AllDirectories).Length);
        }

        run.Advance(0.1);
        Assert.Empty(run.Log.Lines);
    }

    [Fact]
    public void On_a_full_disk_the_old_file_stays_and_the_change_is_written_later()
    {
        using var run = Start();
        run.Preferences.Set("coins", 1);
        run.Preferences.Save();
        run.Disk.Finish();
        // /dev/full fails each write as a full disk does. Nothing in the test takes the link away,
        // so the run has to get rid of it before its next attempt succeeds.
        File.CreateSymbolicLink(Path.ChangeExtension(Stored, ".new"), "/dev/full");
        run.Preferences.Set("coins", 2);
        run.Preferences.Save();
        run.Disk.Finish();

        Assert.Contains("1", File.ReadAllText(Stored));

        run.Advance(1.1);
        run.Disk.Finish();

        Assert.Contains("2", File.ReadAllText(Stored));
        Assert.Contains("could not be written", run.Log.Lines.Single());
    }

    [Fact]
    public void Killing_the_program_leaves_the_old_file_or_the_new_one() => Parallel.For(0, 60, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
    {
        var own = Directory.CreateDirectory(Path.Combine(folder, $"{i}")).FullName;
        using var program = Process.Start(new ProcessStartInfo("dotnet", [typeof(CountingProgram).Assembly.Location, own]) { RedirectStandardOutput = true, Environment = { ["DOTNET_EnableDiagnostics"] = "0" } })!; // a killed runtime would leave its pipes behind
        program.StandardOutput.ReadLine();
        // Spreads the kills over 0 to 19 ms after the first number.
        program.WaitForExit(i / 3); // it never ends by itself
        program.Kill();
        // What follows the last line break may be half a number, so it is dropped. If no whole
        // line is left, the one read above counts, as 1.
        var last = program.StandardOutput.ReadToEnd().Split('\n').SkipLast(1).LastOrDefault("1");

        using var run = new Run(TestRun.Files(), TestRun.Components) { DataFolder = own };

        // If 3 was printed last, 4 may have been saved already, but less than 3 would mean a lost
        // write.
        Assert.InRange(run.Preferences.GetInt("number"), int.Parse(last), int.Parse(last) + 1);
        Assert.False(File.Exists(Path.Combine(own, "preferences.damaged")));
    });

    private static void Write(Run run)
    {
        run.Preferences.Save();
        run.Disk.Finish();
    }

    private Run Start() => new(TestRun.Files(), TestRun.Components) { DataFolder = folder };
}
