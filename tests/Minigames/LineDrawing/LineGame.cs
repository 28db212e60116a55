using om.driftwing.minigames.inkreachphysics.Levels;
using om.driftwing.minigames.inkreachphysics.Progress;
using om.driftwing.minigames.inkreachphysics.Strokes;

namespace Lumenwise.Tests.Minigames;

/// <summary>Line drawing as it is shipped, with a hand that draws.</summary>
internal sealed class LineGame : PlayedGame
{
    private const double Patience = 12; // seconds in which the drop must come home

    private readonly double framesASecond;

    /// <summary>Begins in a level.</summary>
    /// <param name="files">Take the place of those that are shipped.</param>
    public LineGame(int level, double framesASecond = 60, Action? prepare = null, (string, string)[]? files = null, string dataFolder = "")
        : base("line-drawing", "Boot", framesASecond, MinigamesVersion.Version1, prepare ?? (() => { }), files ?? [], dataFolder)
    {
        this.framesASecond = framesASecond;
        Begin(level);
    }

    public GameController Game => Run.Newest<GameController>()!;
    public DrawingManager Pen => Run.Newest<DrawingManager>()!;
    public InkController Ink => Run.Newest<InkController>()!;
    public LevelPlan Plan => LevelBook.Of(Run).levels[Game.currentLevelIndex - 1];

    /// <summary>The lines on the sheet, in the order in which they were drawn.</summary>
    public List<GameObject> Lines => [.. Run.Root.Branch().Where(thing => thing.Name.StartsWith("Drawing") && thing.Get<StrokeCollider>() is not null)];

    public int Dots => Run.Root.Branch().Count(thing => thing.Name == "Dot");
    public bool IsLost => !Game.isWin && !Game.currentLevel!.character.Exists();

    /// <summary>Opens this level anew.</summary>
    public void Begin(int level)
    {
        Run.Do(() => GameDataManager.setLevelForGameScene(level));
        Run.Open("game");
        Run.Frame(0);
    }

    /// <summary>Draws all guides, and looks on. Tells whether the drop has come home.</summary>
    public bool Trace(LineHand hand)
    {
        const double rest = 1;

        foreach (var guide in Plan.guides)
        {
            Draw(hand.Follow(guide, framesASecond));
            for (var end = Run.Clock.GameTime + rest; Run.Clock.GameTime < end && !Game.isWin && !IsLost;)
                Run.Frame(1 / framesASecond);
        }

        return Watch();
    }

    /// <summary>A finger that is at these points of the level, one frame after the other.</summary>
    /// <param name="framePlayed">Told after each of them.</param>
    public void Draw(IEnumerable<Vector2> finger, Action? framePlayed = null)
    {
        var last = default(Vector2?);
        foreach (var point in finger)
        {
            var at = ToView(point);
            Run.Take(last is null ? new PressEvent(0, at) : new MoveEvent(0, at));
            last = at;
            Run.Frame(1 / framesASecond);
            framePlayed?.Invoke();
        }

        Run.Take(new ReleaseEvent(0, last!.Value));
        Run.Frame(1 / framesASecond);
        framePlayed?.Invoke();
    }

    /// <summary>Until the drop is at home or lost, or nothing moves any more. Tells whether it has come home.</summary>
    public bool Watch()
    {
        const double stillness = 0.5;

        var bodies = Run.Root.Branch().Select(thing => thing.Get<Body>()).OfType<Body>().ToList();
        var (end, moved) = (Run.Clock.GameTime + Patience, Run.Clock.GameTime);
        while (!Game.isWin && !IsLost && Run.Clock.GameTime < end && Run.Clock.GameTime < moved + stillness)
        {
            Run.Frame(1 / framesASecond);
            if (bodies.Exists(static body => body.Exists() && (body.Velocity.LengthSquared() > 0.0001f || Math.Abs(body.TurnSpeed) > 0.5f)))
                moved = Run.Clock.GameTime;
        }

        return Game.isWin;
    }

    public Vector2 ToView(Vector2 point) => Run.Stage.MainCamera!.ToView(Game.sheet.WorldPlace.Outward(point));
}
