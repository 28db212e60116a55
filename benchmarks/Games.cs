/*
 * Opens each scene of each small game in turn and reports the slowest per game. A short script
 * enters the game first, and its run then opens all the scenes, so they are timed in one process
 * and in name order. Paths are relative, so the working directory must hold the content folder.
 */
using System.Diagnostics;
using Lumenwise.App;
using Lumenwise.Engine.Scripts;
using Lumenwise.Game.MinigameHost;

namespace Lumenwise.Benchmarks;

/// <summary>The small games: what their slowest scene takes to open when it is first seen, drawing aside.</summary>
internal static class Games
{
    private const string Folder = "content/bundles";

    public static IEnumerable<Result> Measure() => Directory.GetDirectories(Folder).Order(StringComparer.Ordinal).Select(game => Measure(Path.GetFileName(game)));

    private static Result Measure(string game)
    {
        // Declared before the player so that it is disposed after it: the run keeps its data in
        // there.
        using var folder = new PlayersFolder();
        using var player = new ScriptPlayer(game, $"game {game}", new Vocabulary().WithMinigames(), _ => new Run(new ContentFolders(null).Read, ContentFolders.LoadComponents()) { DataFolder = folder.Path });
        player.PlayAll();
        var run = player.Run;
        var slowest = Directory.GetFiles($"{Folder}/{game}/scenes").Order(StringComparer.Ordinal).Select(file => Path.GetFileNameWithoutExtension(file)!)
            .Select(scene => (Name: scene, Time: Open(run, scene))).MaxBy(scene => scene.Time);
        return new Result($"opening of {game}/{slowest.Name}", slowest.Time, "ms", 100);
    }

    private static double Open(Run run, string scene)
    {
        var start = Stopwatch.GetTimestamp();
        run.Scenes.Open(scene);
        // A frame of zero seconds counts the scene's first frame without letting game time pass.
        run.Frame(0);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
