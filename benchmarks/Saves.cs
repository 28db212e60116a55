using System.Diagnostics;
using Lumenwise.Adventure.Saves;
using Lumenwise.Adventure.World;
using Lumenwise.App;

namespace Lumenwise.Benchmarks;

/// <summary>How much longer a frame takes in which the game is saved: in the place that remembers most, when all places have been seen.</summary>
internal static class Saves
{
    private const int Measured = 200;
    private const double FrameTime = 1 / 60d;

    // Milliseconds. A player takes longer to come here than this run does, and meanwhile the game practises.
    private const int Walk = 1_000;

    public static IEnumerable<Result> Measure()
    {
        using var folder = new PlayersFolder();
        using var run = new Run(new ContentFolders(null).Read, ContentFolders.LoadComponents()) { DataFolder = folder.Path };
        GoToFullestPlace(run);
        Task.Delay(Walk).Wait();
        double[] plain = new double[Measured], saving = new double[Measured];
        for (var i = 0; i < Measured; i++)
        {
            plain[i] = Time(run);
            run.Do(SaveSystem.SaveAutoSave);
            saving[i] = Time(run);
            run.Disk.Finish();
        }

        var first = saving[0];
        Array.Sort(plain);
        Array.Sort(saving);
        var usual = plain[Measured / 2];
        return [new Result("first save", first - usual, "ms", 16), new Result("save", saving[Measured / 2] - usual, "ms", 2)];
    }

    private static void GoToFullestPlace(Run run)
    {
        Dictionary<int, string> places = [];
        foreach (var name in new ContentFolders(null).Own.Part("scenes").Names)
        {
            Open(run, Path.GetFileNameWithoutExtension(name));
            if (run.Scenes.Current.Get<SceneSettings>() is { } place)
                places.Add(place.number, run.Scenes.Current.Name);
        }

        Open(run, Places.Title); // the last place is stored when it is left
        Open(run, places[SaveSystem.Instance.LevelStorage.Levels.MaxBy(level => level.records.Count)!.sceneNumber]);
    }

    private static void Open(Run run, string scene)
    {
        run.Scenes.Open(scene);
        run.Advance(0.5);
    }

    private static double Time(Run run)
    {
        var start = Stopwatch.GetTimestamp();
        run.Frame(FrameTime);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
