using Lumenwise.Minigames.Balloons.Levels;
using Lumenwise.Minigames.Balloons.Things;

namespace Lumenwise.Tests.Minigames;

/// <summary>The balloons as they are shipped, with somebody who taps.</summary>
internal sealed class BalloonGame : PlayedGame
{
    private const double Patience = 14; // seconds in which all must come to rest
    private const float Stillness = 0.03f; // units a second

    private readonly double framesASecond;

    /// <summary>Begins in a level, from 1.</summary>
    public BalloonGame(int level, double framesASecond = 60, params (string, string)[] files)
        : base("balloons", "Splash", framesASecond, MinigamesVersion.Version1, () => { }, files)
    {
        this.framesASecond = framesASecond;
        Begin(level);
    }

    public bool IsWon => Run.Root.Find("LevelComplete")!.IsActive;

    /// <summary>The button for a new try beckons.</summary>
    public bool IsStuck => Run.Root.Find("Again")!.Scale.X > 1.02f;

    public int Won => Run.Preferences.GetInt(GameController_Baloon.LevelKey);
    public Level Level => Run.Newest<Level>()!;

    public void Begin(int level)
    {
        Run.Do(() => Run.Preferences.Set(GameController_Baloon.LevelKey, level - 1));
        Run.Open("Game");
        Run.Frame(0);
        Run.Frame(0);
    }

    /// <summary>A finger on the middle of a cell.</summary>
    public void Tap(Vector2 cell)
    {
        var at = Run.Stage.MainCamera!.ToView(GameObjectsHolder.Instance.place.WorldPlace.Outward(new Vector2(cell.X + 0.5f, -cell.Y - 0.5f)));
        Run.Take(new PressEvent(0, at));
        Run.Take(new ReleaseEvent(0, at));
        Run.Frame(1 / framesASecond);
    }

    /// <summary>Until nothing moves any more, or the level is over.</summary>
    public void Rest()
    {
        const double rest = 0.4;

        for (var (end, moved) = (Run.Clock.GameTime + Patience, Run.Clock.GameTime); Run.Clock.GameTime < end && Run.Clock.GameTime < moved + rest && !Level.IsWon; Run.Frame(1 / framesASecond))
            if (Run.Root.FindAll<BaloonScript>().Exists(balloon => balloon.Object.Get<Body>()!.Velocity.Length() > Stillness))
                moved = Run.Clock.GameTime;
    }

    /// <summary>Somebody may still wait below a swing. Tells whether all have got where they should.</summary>
    public bool Watch()
    {
        for (var end = Run.Clock.GameTime + Patience; Run.Clock.GameTime < end && !Level.IsWon && !Level.IsLost;)
            Run.Frame(1 / framesASecond);
        return Level.IsWon;
    }

    /// <summary>Where each balloon is, for who wants to know why.</summary>
    public string Balloons() => string.Join(' ', Run.Root.FindAll<BaloonScript>().Select(balloon =>
        $"{balloon.m_Baloon} {balloon.Object.Position.X:0.00},{-balloon.Object.Position.Y:0.00}"));
}
