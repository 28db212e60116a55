using System.Text;

namespace Lumenwise.Benchmarks;

/// <summary>All places of the village, whichever there are by now.</summary>
internal static class Places
{
    public const string Title = "QEV_Existence";
    public const string Home = "QEV_PlayerHome";

    public static IEnumerable<string> All => Directory.GetFiles("content/scenes").Order(StringComparer.Ordinal)
        .Where(scene => File.ReadAllText(scene).Contains("\"SceneSettings\"")).Select(scene => Path.GetFileNameWithoutExtension(scene));

    /// <summary>Script lines that go to each of them, and stay there as that line says.</summary>
    public static string Visit(string stay)
    {
        var lines = new StringBuilder();
        foreach (var scene in All)
            lines.AppendLine($"scene {scene}").AppendLine(stay);
        return lines.ToString();
    }

    /// <summary>Script lines that go into each small game, and from its first scene to its largest.</summary>
    public static string VisitGames(string stay) => EnterGames(game =>
        $"{stay}\nscene \"{Path.GetFileNameWithoutExtension(new DirectoryInfo(Path.Combine(game, "scenes")).GetFiles().MaxBy(scene => scene.Length)!.Name)}\"\n{stay}");

    /// <summary>Script lines that go into each small game, and stay in its first scene as these lines say.</summary>
    public static string EnterGames(string stay) => EnterGames(_ => stay);

    private static string EnterGames(Func<string, string> stay) =>
        string.Concat(Directory.GetDirectories("content/bundles").Order(StringComparer.Ordinal).Select(game => $"game {Path.GetFileName(game)}\n{stay(game)}\n"));
}
