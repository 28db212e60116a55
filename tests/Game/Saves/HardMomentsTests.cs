/*
 * Saves games with SavingProgram, disturbs them and loads them again, to see that world and
 * progress still belong to one save. One test kills a saving process at different moments, one
 * compares files before and after a save, and one damages each file in turn. All work in a
 * temporary folder that Dispose deletes; xUnit makes a new instance for each test, so the folder
 * is not shared between them.
 */
using System.Diagnostics;

namespace Lumenwise.Tests.Game;

/// <summary>What happens to saved games when computers fail.</summary>
public sealed class HardMomentsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Killed_at_any_moment_world_and_progress_are_of_one_save() => Parallel.For(0, 32, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
    {
        var own = Directory.CreateDirectory(Path.Combine(folder, $"{i}")).FullName;
        using var program = Process.Start(new ProcessStartInfo("dotnet", [typeof(SavingProgram).Assembly.Location, own]) { RedirectStandardOutput = true, Environment = { ["DOTNET_EnableDiagnostics"] = "0" } })!; // a killed runtime would leave its pipes behind
        // Waits until the program has written its first line, so that the kills fall 0 to 93
        // milliseconds after that and not into its start.
        program.StandardOutput.ReadLine();
        program.WaitForExit(i * 3); // it never ends by itself
        program.Kill();
        // The piece after the last line break may be a number cut short, so it is dropped. If no
        // whole line is left, the one read above was the last, hence 1.
        var last = int.Parse(program.StandardOutput.ReadToEnd().Split('\n').SkipLast(1).LastOrDefault("1"));

        using var run = SavingProgram.Start(own);

        // The kill can come after a save was finished but before its number was printed, so one
        // more than the last is right too.
        Assert.InRange(SavingProgram.Load(run), last, last + 1);
        Assert.Null(run.Newest<SubtitlePanel>()!.Current);
    });

    [Fact]
    public void A_save_writes_its_own_file_alone()
    {
        using (var run = SavingProgram.Start(folder))
        {
            SavingProgram.PlayAndSave(run, 1);
            // The time and the call to Finish let the first save reach the disk completely;
            // otherwise its late writes would look like those of the second.
            run.Advance(1.5);
            run.Disk.Finish();
            var others = ReadOthers();
            SavingProgram.PlayAndSave(run, 2);
            run.Advance(1.5);
            run.Disk.Finish();
            Assert.Equal(others, ReadOthers());
        }

        Assert.Contains("Autosave", File.ReadAllText(Path.Combine(folder, "preferences.json"))); // what slots are called can wait

        string[] ReadOthers() => [.. Directory.GetFiles(folder).Where(file => !file.Contains("Lumenwise_")).Order().Select(File.ReadAllText)];
    }

    [Fact]
    public void With_any_one_file_damaged_world_and_progress_are_of_one_save_and_the_child_is_told()
    {
        using (var run = SavingProgram.Start(folder))
            for (var number = 1; number <= 3; number++)
                SavingProgram.PlayAndSave(run, number);

        var files = Directory.GetFiles(folder).ToDictionary(file => file, File.ReadAllText);
        foreach (var (damaged, whole) in files)
            foreach (var text in Damage(whole).Distinct().Where(text => text != whole))
            {
                // All files are made whole again first, so that only one is damaged at a time.
                foreach (var (file, content) in files)
                    File.WriteAllText(file, content);
                File.WriteAllText(damaged, text);
                using var run = SavingProgram.Start(folder);

                // Three saves were made. With a damaged .savj the one before the last has to be
                // loaded, with any other file the last.
                Assert.Equal(damaged.EndsWith(".savj") ? 2 : 3, SavingProgram.Load(run));
                Assert.Equal(damaged.EndsWith(".savj") || damaged.EndsWith("preferences.json"), run.Newest<SubtitlePanel>()!.Current is not null);
                if (damaged.EndsWith("preferences.json"))
                {
                    run.Call("Line.SubtitlePanel.Skip");
                    run.Advance(0.5);
                    SavingProgram.Load(run);
                    Assert.Null(run.Newest<SubtitlePanel>()!.Current); // once is enough
                }
            }

        // Some of these put text before the old value: a y of 5 becomes 1e995, far out of range. A
        // replacement that finds nothing returns the text unchanged, and the loop above leaves it
        // out.
        static IEnumerable<string> Damage(string text) =>
        [
            "", text[..(text.Length / 2)], text[..(text.Length / 3)] + new string('\0', text.Length / 3) + text[^(text.Length / 3)..],
            text.Replace("\"records\":[", "\"records\":[null,"), text.Replace("\"playerData\":[", "\"playerData\":[null,"), text.Replace("\\\"Items\\\":[", "\\\"Items\\\":[null,"),
            text.Replace("\"y\":", "\"y\":1e99"), text.Replace("\"gameTime\":", "\"gameTime\":9e999"), text.Replace("\"count\\\":", "\"count\\\":99999999999"),
        ];
    }
}
