using Lumenwise.Game.MinigameKit;
using Lumenwise.Minigames.BallThrowing.Levels;
using Lumenwise.Minigames.BallThrowing.Throwing;

namespace Lumenwise.Tests.Minigames;

/// <summary>Ball throwing as it is shipped, with somebody who pulls.</summary>
internal sealed class ThrowGame : PlayedGame
{
    /// <param name="prepare">What is left from another day.</param>
    public ThrowGame(string level = "Level1", double framesASecond = 60, Action? prepare = null)
        : base("ball-throwing", level, framesASecond, MinigamesVersion.Version1, prepare ?? (() => { }), []) => Wait(0.5);

    public string Scene => Run.Scenes.Current.Name;
    public trajectoryScript? Ball => Run.Newest<trajectoryScript>();
    public bool IsOpen(string panel) => Run.Get<DropPanel>(panel).IsOpen;
    public Vector2 At => new(Ball!.Object.WorldPosition.X, Ball.Object.WorldPosition.Y);

    /// <summary>The pull that the hand would show here.</summary>
    public Vector2 GoodPull => Run.Content.Find<PullWays>("pulls")!.pulls[Scene];

    public IEnumerable<Vector2> Dots => Run.Root.Find("Trajectory Dots")!.Children.Where(dot => dot.IsActive).Select(dot => new Vector2(dot.WorldPosition.X, dot.WorldPosition.Y));

    /// <summary>A finger on the ball, so far away from it in units.</summary>
    public void Pull(Vector2 way)
    {
        var camera = Run.Stage.MainCamera!;
        Run.Take(new PressEvent(0, camera.ToView(At)));
        Wait(0.05);
        Run.Take(new MoveEvent(0, camera.ToView(At + way)));
        Wait(0.05);
    }

    public void LetGo()
    {
        Run.Take(new ReleaseEvent(0, Run.Input.Pointer));
        Wait(0.05);
    }

    public void Throw(Vector2 pull)
    {
        Pull(pull);
        LetGo();
    }
}
