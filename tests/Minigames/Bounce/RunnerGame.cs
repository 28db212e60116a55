using System.Globalization;
using Lumenwise.Minigames.Bounce.Runner;
using Lumenwise.Minigames.Bounce.Shell;

namespace Lumenwise.Tests.Minigames;

/// <summary>The ball that runs, as it is shipped, with somebody who taps.</summary>
internal sealed class RunnerGame : PlayedGame
{
    public const float Speed = 7.8f;

    private static readonly KnownWays ways = new("runner");
    private static readonly Vector2 besideAllButtons = new(640, 250);

    private readonly double framesASecond;
    private int awaited;
    private bool isRising;

    /// <param name="knowsHints">The child has jumped before: no hint stops the ball.</param>
    public RunnerGame(double framesASecond = 60, bool knowsHints = true, params (string, string)[] files)
        : base("bounce", "main", framesASecond, MinigamesVersion.Version1, () =>
        {
            Run.Current.Story.ProfileName = "Ann";
            MinigamesManager.MinigameVariationName = "Runner";
            DataManager.setKey("FirstJump", knowsHints);
            DataManager.setKey("HoldJump", knowsHints);
        }, files) => this.framesASecond = framesASecond;

    public GameController Course => Run.Newest<GameController>()!;
    public GameSceneController Scene => Run.Newest<GameSceneController>()!;
    public BaseCharacterController Ball => Run.Newest<BaseCharacterController>()!;
    public Vector3 At => Ball.Object.Position;

    /// <summary>A block as it is written: the ball stands on its second column, then comes what is given, row by row from the road up.</summary>
    public static string Written(params string[] rows)
    {
        var wide = rows.Max(static row => row.Split(',').Length);
        var lines = rows.Select((row, i) => (i == 0 ? ",StartGame,,," : ",,,,") + row + new string(',', wide - row.Split(',').Length + 40));
        var empty = new string(',', wide + 43);
        return string.Join('\n', [empty, empty, .. lines, ""]);
    }

    /// <summary>When to tap on a block, in columns from its begin, and for how many jumps the finger stays down.</summary>
    public static IEnumerable<(float At, int Jumps)> WayOver(string block) =>
        from tap in ways.Find(block)!.Split(' ')
        let parts = tap.Split('x')
        select (float.Parse(parts[0], CultureInfo.InvariantCulture), parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 1);

    /// <summary>From the menu until the ball rolls.</summary>
    public void Begin()
    {
        Tap("StartRun");
        Wait(0.3);
        Roll();
    }

    /// <summary>The first tap of a run.</summary>
    public void Roll()
    {
        Until(() => Course.UI_PanelTut.IsActive);
        Tap("TapToRoll");
        Until(() => At.X > 0);
    }

    public void Press() => Run.Take(new PressEvent(0, besideAllButtons));

    public void Release() => Run.Take(new ReleaseEvent(0, besideAllButtons));

    public void Tap()
    {
        Press();
        Release();
    }

    /// <summary>The finger stays down until so many jumps have begun, as long as somebody plays on with <see cref="Frame"/>.</summary>
    public void Press(int forJumps)
    {
        Press();
        awaited = forJumps;
    }

    /// <summary>Tells whether a jump has begun in it.</summary>
    public bool Frame()
    {
        var height = At.Y;
        Run.Frame(1 / framesASecond);
        var (isRising, wasRising) = (At.Y == height ? this.isRising && !Ball.IsOnGround : At.Y > height, this.isRising); // not every frame has a step
        this.isRising = isRising;
        if (!isRising || wasRising)
            return false;

        if (awaited > 0 && --awaited == 0)
            Release();
        return true;
    }
}
