using Lumenwise.Minigames.Bounce.Runner;
using Lumenwise.Minigames.Bounce.Shell;

namespace Lumenwise.Tests.Minigames;

/// <summary>The ball that runs, as it is shipped, with somebody who taps.</summary>
internal sealed class RunnerGame : PlayedGame
{
    public const float Speed = 7.8f;

    private static readonly Vector2 besideAllButtons = new(640, 250);

    /// <param name="knowsHints">The child has jumped before: no hint stops the ball.</param>
    public RunnerGame(double framesASecond = 60, bool knowsHints = true, params (string, string)[] files)
        : base("bounce", "main", framesASecond, MinigamesVersion.Version1, () =>
        {
            Run.Current.Story.ProfileName = "Ann";
            DataManager.setKey("FirstJump", knowsHints);
            DataManager.setKey("HoldJump", knowsHints);
        }, files)
    {
    }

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

    /// <summary>From the menu until the ball rolls.</summary>
    public void Begin()
    {
        Tap("StartRun");
        Wait(0.1);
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
}
