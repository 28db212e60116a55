/*
 * Checks that the edition can be learned from the newest heading in CHANGES.md, the first line of
 * the log and the answer to --version, and that the help names only options that can be read. The
 * log is written to a temporary folder, which goes when the test ends.
 */
using System.Text.RegularExpressions;
using Lumenwise.App;
using Lumenwise.Game;

namespace Lumenwise.Tests.App;

/// <summary>Whoever reports a fault can say which game he has.</summary>
public sealed class EditionTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object for each test, so no two share a folder.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Families_read_first_what_is_new_in_this_one() =>
        Assert.Equal($"## {Edition.Number}", File.ReadLines(Path.Combine(TestRun.ContentFolder(), "../CHANGES.md")).First(line => line.StartsWith("## ")));

    /// <summary>Also after somebody wanted to be forgotten.</summary>
    [Fact]
    public void The_log_begins_with_it()
    {
        using var run = TestRun.Scene("""{ "name": "Well" }""");
        using var log = new LogFile(folder);
        log.Follow(run);
        Assert.EndsWith($"Lumenwise {Edition.Number}", FirstLine());

        run.Log.Write("Ann was here");
        run.Log.Forget();
        Assert.EndsWith($"Lumenwise {Edition.Number}", FirstLine());
    }

    [Fact]
    public void Help_tells_of_options_that_there_are()
    {
        // A word in capitals after an option stands for its value, and "x" is given for it.
        var told = Regex.Matches(Options.Help, "^ *(?:Lumenwise )?(--[a-z-]+|check|script)( [A-Z]+)?", RegexOptions.Multiline);

        // A new option in the help raises this number.
        Assert.Equal(12, told.Count);
        Assert.All(told, option => Options.Read(option.Groups[2].Success ? [option.Groups[1].Value, "x"] : [option.Groups[1].Value]));
        Assert.Equal(Edition.Name, Options.Read(["--version"]).Answer);
    }

    private string FirstLine()
    {
        // The log is still open for writing, so this reader has to allow that.
        using var file = new StreamReader(new FileStream(Path.Combine(folder, "log.txt"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return file.ReadLine()!;
    }
}
