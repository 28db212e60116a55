using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

/// <summary>Touches things where a child would.</summary>
internal static class Fingers
{
    /// <summary>Fails if it is hidden or something lies over it.</summary>
    public static void TapOn(this Run run, GameObject thing)
    {
        run.PressOn(thing);
        run.Take(new ReleaseEvent(0, run.At(thing)));
        run.Advance(0.05);
    }

    /// <summary>Lets a child do something, to its end.</summary>
    public static void Play(this Run run, Deed deed) => run.Play(deed.Course);

    public static void TapOn(this Run run, string thing) => run.TapOn(run.Root.Find(thing)!);

    /// <summary>Clicks twice, as small children do: the second click meets whatever lies there then.</summary>
    public static void DoubleClick(this Run run, string thing)
    {
        var at = run.At(run.Root.Find(thing)!);
        run.TapOn(thing);
        run.Advance(0.2);
        run.Take(new PressEvent(0, at));
        run.Advance(0.05);
        run.Take(new ReleaseEvent(0, at));
        run.Advance(0.05);
    }

    public static void PressOn(this Run run, GameObject thing)
    {
        var at = run.At(thing);
        Assert.Same(thing, run.Pointing.Find(at));
        run.Take(new MoveEvent(0, at));
        run.Take(new PressEvent(0, at));
        run.Advance(0.05);
    }

    /// <summary>Lets the game go on until this is so.</summary>
    public static void Await(this Run run, Func<bool> isSo)
    {
        for (var patience = 100.0; !isSo(); patience -= 0.05)
        {
            Assert.True(patience > 0, "It never came.");
            run.Advance(0.05);
        }
    }

    public static Vector2 At(this Run run, GameObject thing) => thing.Canvas is not null
        ? thing.Frame!.InView.Middle
        : run.Stage.MainCamera!.ToView(thing.Get<Collider>()!.Bounds.Middle);
}
