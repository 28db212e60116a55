/*
 * Writes a log line when BallThrower reports that its ball met the target.
 */
namespace Lumenwise.Minigames.BallThrowing.Screens;

public sealed class PitshotGameManager : Component
{
    public void EndGame() => Run.Log.Write("Game Over");
}
