using System.Text.RegularExpressions;

namespace Lumenwise.Tests.Minigames;

/// <summary>A mini-game as it is shipped, with somebody who plays it.</summary>
internal abstract class PlayedGame : IDisposable
{
    private static readonly ContentFolder content = new(TestRun.ContentFolder());
    private static readonly TestFiles outside = new(("scenes/Outside", """{ "name": "Outside" }"""));

    private readonly double frame;

    /// <param name="prepare">What the story has said before, and what this child has reached.</param>
    /// <param name="files">Take the place of those that are shipped.</param>
    /// <param name="dataFolder">Where the player's own files are. Without one nothing is written.</param>
    protected PlayedGame(string bundle, string scene, double framesASecond, MinigamesVersion version, Action prepare, (string, string)[] files, string dataFolder = "")
    {
        frame = 1 / framesASecond;
        Run = new Run(path => content.Read(path) ?? outside.Read(path), TestRun.Components) { DataFolder = dataFolder };
        Run.Open("MinigameLoader"); // the story comes with it
        Run.Do(() =>
        {
            MinigamesManager.MinigameVersion = version;
            prepare();
            var (own, shipped) = (new TestFiles(files), content.Part($"bundles/{bundle}"));
            Run.Visit.Begin(path => own.Read(path) ?? shipped.Read(path));
        });
        Run.Open(scene);
    }

    public Run Run { get; }

    /// <summary>How many levels are shipped, by what their files are called: a new one is played, too.</summary>
    public static int CountLevels(string files) => content.Names.Count(name => Regex.IsMatch(name, $"^bundles/{files}$"));

    /// <summary>Lets time pass until this is so.</summary>
    public void Until(Func<bool> isSo, double patience = 10)
    {
        for (var end = Run.Clock.RealTime + patience; !isSo(); Run.Frame(frame))
            Assert.True(Run.Clock.RealTime < end, "It never came.");
    }

    public void Wait(double seconds)
    {
        for (var end = Run.Clock.RealTime + seconds - Clock.Tolerance; Run.Clock.RealTime < end;)
            Run.Frame(frame);
    }

    /// <summary>Taps where this is. What covers it takes the tap.</summary>
    public void Tap(string name)
    {
        var at = MiddleOf(name);
        Run.Tap(at.X, at.Y);
    }

    /// <summary>Where this is, in view points.</summary>
    public Vector2 MiddleOf(string name) => BoxOf(name).Middle;

    /// <summary>What this covers of the screen, in view points.</summary>
    public Box BoxOf(string name) => Run.Root.Find(name)!.Frame!.InView;

    public virtual void Dispose() => Run.Dispose();
}
