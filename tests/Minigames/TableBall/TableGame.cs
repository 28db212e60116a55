using com.driftwing.minigames.pingpongball;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

/// <summary>Table-ball as it is shipped, with somebody at the lower bat.</summary>
internal sealed class TableGame(double framesASecond = 50, Action? prepare = null)
    : PlayedGame("table-ball", "Scene", framesASecond, MinigamesVersion.Version1, prepare ?? (() => { }), [])
{
    public GameManager Game => Run.Newest<GameManager>()!;
    public Ball Ball => Game.ball;
    public GameStage Stage => Game.gameStage;

    public void Go(GameStage stage) => Run.Do(() => Game.SetGameStage((int)stage));

    /// <summary>A match begins, and the child moves its bat a little: the first ball waits for that.</summary>
    public void Play()
    {
        Go(GameStage.PLAY);
        Hold(Keys.Right, true);
        Wait(0.05);
        Hold(Keys.Right, false);
        Wait(0.05);
    }

    /// <summary>Puts the ball before this goal, and lets it in.</summary>
    public void Score(bool isForChild)
    {
        Run.Do(() =>
        {
            Ball.Object.Position = new Vector3(0, isForChild ? 4 : -4.5f, 0);
            Ball.Object.Get<Body>()!.Velocity = new Vector2(0, isForChild ? 7 : -7);
        });
        Wait(0.3);
    }

    /// <summary>A key that is held until it is let go.</summary>
    public void Hold(Keys key, bool isDown) => Run.Take(new KeyEvent(key, isDown));
}
