using Lumenwise.App;

namespace Lumenwise.Benchmarks;

/// <summary>What a frame leaves to be cleared away, at the title and in each place, while nobody does anything.</summary>
internal static class Garbage
{
    // Eyes blink, clouds come and go, and each second is noted down: the middle one of so many frames tells what every frame costs.
    private const int Frames = 1200;

    // Seconds until everything there was done once.
    private const double Beginning = 12;

    public static IEnumerable<Result> Measure()
    {
        var components = ContentFolders.LoadComponents();
        var (scene, most) = Places.All.Prepend(Places.Title).Select(scene => (scene, CountIn(scene, components))).MaxBy(place => place.Item2);
        return [new Result($"garbage in {scene}", most, "bytes a frame", 0)];
    }

    /// <summary>In the scene that the run shows.</summary>
    public static double CountIn(Run run)
    {
        run.Advance(Beginning);
        return Enumerable.Range(0, Frames).Select(_ => Count(run)).Order().ElementAt(Frames / 2);
    }

    private static double CountIn(string scene, ComponentTypes components)
    {
        using var folder = new PlayersFolder();
        using var run = new Run(new ContentFolders(null).Read, components) { DataFolder = folder.Path };
        run.Scenes.Open(scene);
        return CountIn(run);
    }

    private static double Count(Run run)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        run.Frame(1 / run.Clock.FrameRate);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
