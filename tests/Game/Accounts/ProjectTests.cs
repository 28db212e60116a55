/*
 * Compares the game's sources with the cloud's folder as plain text and files, without running
 * either, so that a missing function, word list or mail shows up here. The paths start at the
 * content folder, so the sources must lie beside it.
 */
using System.Text.RegularExpressions;

namespace Lumenwise.Tests.Game.Accounts;

/// <summary>What the game asks of a real cloud lies ready for it.</summary>
public sealed partial class ProjectTests
{
    private static readonly string source = Path.GetFullPath(Path.Combine(TestRun.ContentFolder(), "../src"));
    private static readonly string functions = Path.Combine(source, "Cloud", "Functions");

    [Fact]
    public void Each_function_that_the_game_calls_is_there()
    {
        var called = from folder in Directory.GetDirectories(source)
                     from file in Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
                     from call in Call().Matches(File.ReadAllText(file))
                     select call.Groups[1].Value;
        var there = Function().Matches(File.ReadAllText(Path.Combine(functions, "index.js"))).Select(function => function.Groups[1].Value);

        // If the pattern found no call at all, the comparison below would pass without having
        // checked anything.
        Assert.NotEmpty(called);
        Assert.Equal([], called.Except(there));
    }

    [Fact]
    public void Each_key_that_the_game_draws_can_be_mailed()
    {
        var words = File.ReadAllLines(Path.Combine(TestRun.ContentFolder(), "tables/key-words.txt"));
        // Compared line by line, so the order of the words counts, too.
        Assert.Equal(words, File.ReadAllLines(Path.Combine(functions, "key-words.txt")));
    }

    [Fact]
    public void Each_mail_that_the_game_asks_for_has_its_words() =>
        Assert.Equal([], from kind in Enum.GetNames<EmailType>()
                         from form in new[] { "txt", "html" }
                         let file = $"{kind}.{form}"
                         where !File.Exists(Path.Combine(functions, "Mails", file))
                         select file);

    /// <summary>
    /// Sees calls whose name is written out as a literal, even on the next line, but not a name
    /// held in a variable.
    /// </summary>
    [GeneratedRegex(@"\bFunctions\.Call\(\s*""(\w+)""")]
    private static partial Regex Call();

    [GeneratedRegex(@"^export const (\w+) = onCall\(", RegexOptions.Multiline)]
    private static partial Regex Function();
}
