using System.Collections.Immutable;
using Lumenwise.Engine.Scripts;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Game.Playing;

/// <summary>What a small child does in between: it touches the same again, or whatever else is there, with more fingers than one, while a place goes and the next one comes.</summary>
public sealed class Mischief(Run run, Random chance)
{
    private const int Seldom = 3; // one deed in so many
    private const double LongestPause = 1; // real seconds

    // Who plays, and from which day on, is not for it to decide.
    private static readonly ImmutableArray<string> quietPlaces = ["QEV_Existence", "QEV_Introduction"];

    private readonly Hand hand = new(run);

    /// <summary>What comes to its mind now; mostly nothing.</summary>
    public IEnumerable<Func<bool>> Next()
    {
        if (chance.Next(Seldom) > 0)
            return [];

        return chance.Next(8) switch
        {
            0 => Repeat(4, () => Tap(run.Input.Pointer, 0)),
            1 => Repeat(12, () => Tap(Anywhere(), 0)),
            2 => Repeat(12, () => Tap(Anywhere(), Pause())),
            3 => Repeat(4, Stroke),
            4 => Repeat(1, PressEscape),
            5 => Repeat(3, () => Tap(run.Scenes.Current.FindAll<Hotspot>().Where(thing => thing.Enabled && thing.Object.IsActive).Select(thing => hand.Reach(thing.Object)), 3 * Pause())),
            6 => Repeat(4, () => Tap(run.Root.FindAll<Button>().Where(button => button.CanBeUsed && hand.CanTap(button.Object)).Select(button => (Vector2?)Hand.MiddleOf(button.Object)), Pause())),
            _ => Repeat(1, LookAway),
        };
    }

    private IEnumerable<Func<bool>> Repeat(int times, Func<IEnumerable<Func<bool>>> deed) =>
        Enumerable.Range(0, times).SelectMany(_ => quietPlaces.Contains(run.Scenes.Current.Name) ? [] : deed());

    private IEnumerable<Func<bool>> Tap(IEnumerable<Vector2?> places, double pause) =>
        places.Where(place => place is not null).OrderBy(_ => chance.Next()).FirstOrDefault() is { } at ? Tap(at, pause) : [];

    private IEnumerable<Func<bool>> Tap(Vector2 at, double pause)
    {
        run.Take(new PressEvent(0, at));
        yield return ScriptPlayer.NextFrame;
        run.Take(new ReleaseEvent(0, at));
        yield return Later(pause);
    }

    private IEnumerable<Func<bool>> Stroke()
    {
        var fingers = Enumerable.Range(0, chance.Next(1, 3)).ToList();
        fingers.ForEach(finger => run.Take(new PressEvent(finger, Anywhere())));
        yield return Later(Pause() / 2);
        fingers.ForEach(finger => run.Take(new MoveEvent(finger, Anywhere())));
        yield return Later(0.1);
        fingers.ForEach(finger => run.Take(new ReleaseEvent(finger, Anywhere())));
        yield return ScriptPlayer.NextFrame;
    }

    private IEnumerable<Func<bool>> PressEscape()
    {
        run.Take(new KeyEvent(Keys.Escape, IsDown: true));
        run.Take(new KeyEvent(Keys.Escape, IsDown: false));
        yield return Later(Pause());
    }

    // Another window comes before the game, and somebody sets the clock.
    private IEnumerable<Func<bool>> LookAway()
    {
        run.Take(new FocusEvent(false));
        yield return Later(Pause());
        run.Clock.UtcNow += TimeSpan.FromHours(chance.Next(-40, 60));
        run.Take(new FocusEvent(true));
    }

    private Vector2 Anywhere() => new(chance.Next((int)run.Screen.Size.X), chance.Next((int)run.Screen.Size.Y));

    private double Pause() => chance.NextDouble() * LongestPause;

    private Func<bool> Later(double seconds)
    {
        var end = run.Clock.RealTime + seconds;
        return () => run.Clock.RealTime >= end;
    }
}
