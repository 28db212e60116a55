using System.Reflection;
using System.Text;

namespace Lumenwise.Tests;

/// <summary>Runs on content that stands in the test itself.</summary>
internal static class TestRun
{
    /// <summary>Those of the test itself come first, then the village's, then those of all mini-games: a test can name them without their bundles.</summary>
    public static readonly ComponentTypes Components = new([.. Directory.GetFiles(AppContext.BaseDirectory, "Lumenwise.*.dll").Order(StringComparer.Ordinal)
        .Select(Assembly.LoadFrom).OrderBy(project => project == typeof(TestRun).Assembly ? 0 : project.GetName().Name is "Lumenwise.Engine" or "Lumenwise.Adventure" or "Lumenwise.Game" ? 1 : 2)]);

    /// <summary>Starts with an empty scene on screen.</summary>
    public static Run Start(params (string Name, string Text)[] files) => new(Files(files), Components);

    /// <summary>Starts with this scene on screen.</summary>
    public static Run Scene(string scene, params (string Name, string Text)[] files)
    {
        var run = Start([("scenes/Test", scene), .. files]);
        run.Open("Test");
        return run;
    }

    /// <summary>The files are named as in the content folder; ".json" can be left out.</summary>
    public static Func<string, byte[]?> Files(params (string Name, string Text)[] files) => path => path.StartsWith("fonts/")
        ? File.ReadAllBytes(Path.Combine(ContentFolder(), path))
        : files.Where(file => file.Name == path || $"{file.Name}.json" == path).Select(file => Encoding.UTF8.GetBytes(file.Text)).FirstOrDefault();

    /// <summary>The game's own content.</summary>
    public static string ContentFolder()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content/fonts")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("content");
        return Path.Combine(folder, "content");
    }

    public static void Open(this Run run, string scene)
    {
        run.Scenes.Open(scene);
        run.Frame(0);
    }

    /// <summary>Lets time pass until this is so. Files and the cloud work in time of their own: the longer they take, the more they get in each step.</summary>
    public static void Until(this Run run, Func<bool> isSo)
    {
        const double patience = 40; // seconds of the run, and about a minute of real ones

        var start = run.Clock.RealTime;
        for (var passed = 0.0; !SpinWait.SpinUntil(isSo, (int)(passed * passed / 20)); passed = run.Clock.RealTime - start)
        {
            Assert.True(passed < patience, $"It never came. {string.Join('\n', run.Log.Lines.TakeLast(10))}");
            run.Advance(0.02);
        }
    }

    /// <summary>Plays on as a script's command does: after each of its steps it tells what must come true.</summary>
    public static void Play(this Run run, IEnumerable<Func<bool>> course)
    {
        foreach (var isSo in course)
            do
            {
                run.Disk.Finish(); // it would be outrun
                run.Frame(1 / run.Clock.FrameRate);
            }
            while (!isSo());
    }

    /// <summary>Bytes that a usual frame leaves to be cleared away: eyes that blink and notes once a second don't count. The compiler takes its time until hot code is at its best: then it is tried again.</summary>
    public static long Garbage(this Run run, long atMost = 0)
    {
        const int tries = 60, frames = 120;

        var least = long.MaxValue;
        for (var i = 0; i < tries && least > atMost; i++)
            least = Math.Min(least, Enumerable.Range(0, frames).Select(_ => Frame()).Order().ElementAt(frames / 2));
        return least;

        long Frame()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            run.Advance(1 / run.Clock.FrameRate);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    public static T Get<T>(this Run run, string path) where T : Component => run.Root.Find(path)!.Get<T>()!;

    /// <summary>A quick tap at this view point, or one that is lifted elsewhere.</summary>
    public static void Tap(this Run run, float x, float y, float? releaseX = null)
    {
        run.Take(new PressEvent(0, new Vector2(x, y)));
        run.Take(new MoveEvent(0, new Vector2(releaseX ?? x, y)));
        run.Take(new ReleaseEvent(0, new Vector2(releaseX ?? x, y)));
        run.Advance(0.1);
    }
}
