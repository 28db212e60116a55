using System.Text.RegularExpressions;

namespace Lumenwise.Tests.Game;

public sealed partial class RoomTests
{
    // A room uses only those before it.
    private static readonly string[] rooms =
    [
        "Journal", "WorldState", "Media", "Avatar", "WorldActivities", "SpellLearning", "Reading", "Saves", "Accounts", "Interface", "MinigameHost", "MinigameKit", "Gliding", "Playing",
    ];

    [Fact]
    public void A_room_of_the_game_uses_only_those_before_it()
    {
        var game = Path.GetFullPath(Path.Combine(TestRun.ContentFolder(), "../src/Game"));
        var files = Directory.GetFiles(game, "*.cs", SearchOption.AllDirectories)
            .Select(file => (Path: Path.GetRelativePath(game, file).Replace('\\', '/'), Text: File.ReadAllText(file)))
            .Where(file => !file.Path.StartsWith("obj/") && !file.Path.StartsWith("bin/"))
            .ToList();

        var wrong = from file in files
                    let room = file.Path.Contains('/') ? file.Path.Split('/')[0] : ""
                    from used in Used().Matches(file.Text).Select(match => match.Groups[1].Value)
                    where !rooms.Contains(used) || Array.IndexOf(rooms, used) > Array.IndexOf(rooms, room)
                    select $"{file.Path} uses {used}";
        var elsewhere = from file in files
                        let folder = $"Lumenwise.Game/{Path.GetDirectoryName(file.Path)}".TrimEnd('/').Replace('/', '.')
                        where !file.Text.Contains($"namespace {folder};")
                        select $"{file.Path} isn't in the namespace {folder}";

        Assert.NotEmpty(files);
        Assert.Equal([], wrong.Concat(elsewhere));
    }

    [GeneratedRegex(@"^using Lumenwise\.Game\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Used();
}
