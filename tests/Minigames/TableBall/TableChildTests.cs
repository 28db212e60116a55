using com.driftwing.minigames.pingpongball;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

/// <summary>A child of five plays: it sees the ball late, goes too far, and sometimes the wrong way.</summary>
public sealed class TableChildTests
{
    private const double PlayTime = 300; // seconds
    private const float Near = 0.5f; // units from the ball: there it stays
    private const int Wrong = 8; // every so many looks

    /// <summary>With a slow ball it wins more often than the hen, with the quickest one still often enough.</summary>
    [Theory]
    [InlineData(0, 0.5, 0.8)]
    [InlineData(1, 0.3, 0.6)]
    [InlineData(2, 0.3, 0.6)]
    public void A_clumsy_child_wins_now_and_then(int level, double least, double most)
    {
        var results = Enumerable.Range(0, 8).AsParallel().Select(seed => Play(level, seed)).ToList();
        Assert.InRange((double)results.Sum(static result => result.Won) / results.Sum(static result => result.Played), least, most);
    }

    private static (int Won, int Played) Play(int level, int seed)
    {
        var random = new Random(seed);
        using var game = new TableGame(25, () => Run.Current.Preferences.Set("level", level));
        game.Run.Random = new Random(seed);
        game.Wait(0.2);
        game.Play();
        var (won, played) = (0, 0);
        while (game.Run.Clock.GameTime < PlayTime)
        {
            var gap = game.Ball.Object.Position.X - game.Game.character.Object.Position.X;
            var way = MathF.Abs(gap) < Near ? 0 : MathF.Sign(gap) * (random.Next(Wrong) == 0 ? -1 : 1);
            game.Hold(Keys.Left, way < 0);
            game.Hold(Keys.Right, way > 0);
            game.Wait(0.2 + random.NextDouble() * 0.25);
            if (game.Stage != GameStage.GAMEOVER)
                continue;

            (won, played) = (won + (game.Game.isWin ? 1 : 0), played + 1);
            game.Wait(2);
            game.Tap("OverAgain");
            game.Wait(0.2);
        }

        return (won, played);
    }
}
