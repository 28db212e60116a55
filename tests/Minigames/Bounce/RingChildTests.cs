/*
 * Lets a simulated child play levels 1 to 10, twelve tries each, and demands ten wins in every
 * level. One game serves all tries of a level, so the level is opened afresh before each try but
 * the first.
 */
namespace Lumenwise.Tests.Minigames;

/// <summary>Whoever has just begun comes through the first levels.</summary>
public sealed class RingChildTests
{
    private const int Tries = 12;
    /// <summary>
    /// In whole numbers 12 * 5 / 6 is 60 / 6 = 10, so a level may be lost twice.
    /// </summary>
    private const int Enough = Tries * 5 / 6;

    [Fact]
    public void A_clumsy_child_wins_the_first_ten_levels()
    {
        var tries = Enumerable.Range(1, 10).AsParallel().AsOrdered().WithDegreeOfParallelism(4).Select(Play).ToList();

        Assert.True(tries.TrueForAll(level => level.Won >= Enough), string.Join('\n', tries.Select(level => level.Report)));
    }

    private static (int Won, string Report) Play(int level)
    {
        using var game = new RingGame(level, 25);
        var (won, report) = (0, "");
        for (var seed = 0; seed < Tries; seed++)
        {
            if (seed > 0)
                game.Again();
            var begun = game.Run.Clock.GameTime;
            var child = new RingChild(game, new Random(seed));
            var wins = child.Wins();
            won += wins ? 1 : 0;
            report += $" {(wins ? "" : "lost ")}{game.Run.Clock.GameTime - begun:0}s[{string.Join(' ', child.Lost)}]";
        }

        return (won, $"Level {level}: {won} of {Tries};{report}");
    }
}
