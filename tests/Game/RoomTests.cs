/*
 * Reads the game's source files as text and checks how they are arranged: which rooms use which,
 * and whether namespaces follow folders. SourcesIn supplies relative paths and texts, the two
 * patterns pick out usings and namespaces, and each test collects its findings as sentences. The
 * lists are compared with an empty one, so a failure names the files concerned.
 */
using System.Text.RegularExpressions;

namespace Lumenwise.Tests.Game;

public sealed partial class RoomTests
{
    // A room uses only those before it.
    private static readonly string[] rooms =
    [
        "Journal", "WorldState", "Media", "Avatar", "WorldActivities", "SpellLearning", "Reading", "Saves", "Sync", "Accounts", "Interface", "MinigameHost", "MinigameKit", "Gliding", "Playing",
    ];

    private static readonly string source = Path.GetFullPath(Path.Combine(TestRun.ContentFolder(), "../src"));

    [Fact]
    public void A_room_of_the_game_uses_only_those_before_it()
    {
        var files = SourcesIn(Path.Combine(source, "Game")).ToList();

        // A room may use itself and those before it: Saves may use Media but not Sync. A file
        // outside any room gets the index -1, so it may use none, and a name missing from the list
        // is wrong everywhere.
        var wrong = from file in files
                    let room = file.Path.Contains('/') ? file.Path.Split('/')[0] : ""
                    from used in Used().Matches(file.Text).Select(match => match.Groups[1].Value)
                    where !rooms.Contains(used) || Array.IndexOf(rooms, used) > Array.IndexOf(rooms, room)
                    select $"{file.Path} uses {used}";
        var elsewhere = from file in files
                        let folder = $"Lumenwise.Game/{Path.GetDirectoryName(file.Path)}".TrimEnd('/').Replace('/', '.')
                        where !file.Text.Contains($"namespace {folder};")
                        select $"{file.Path} isn't in the namespace {folder}";

        // With a wrong path there would be no files, and the check below would pass without having
        // looked at anything.
        Assert.NotEmpty(files);
        Assert.Equal([], wrong.Concat(elsewhere));
    }

    /// <summary>Some mini-games begin their namespaces with an older name: what counts is the way from the project's folder on.</summary>
    [Fact]
    public void In_every_project_a_namespace_is_called_like_its_folder()
    {
        // The dots in front make whole names count, so a folder Kit doesn't fit a namespace ending
        // in MinigameKit. For files at the top of a project the folder shrinks to nothing, which
        // fits every name.
        var wrong = from project in Directory.GetFiles(source, "*.csproj", SearchOption.AllDirectories).Select(Path.GetDirectoryName)
                    from file in SourcesIn(project!)
                    let folder = Path.GetDirectoryName(file.Path)!.Replace('/', '.')
                    let name = Space().Match(file.Text).Groups[1].Value
                    where name != "" && !$".{name}".EndsWith($".{folder}".TrimEnd('.'))
                    select $"{Path.GetFileName(project)}/{file.Path} is in {name}";

        Assert.Equal([], wrong);
    }

    private static IEnumerable<(string Path, string Text)> SourcesIn(string folder) =>
        from file in Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
        let path = Path.GetRelativePath(folder, file).Replace('\\', '/')
        where !path.StartsWith("obj/") && !path.StartsWith("bin/")
        select (path, File.ReadAllText(file));

    [GeneratedRegex(@"^using Lumenwise\.Game\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Used();

    [GeneratedRegex(@"^namespace ([\w.]+);", RegexOptions.Multiline)]
    private static partial Regex Space();
}
