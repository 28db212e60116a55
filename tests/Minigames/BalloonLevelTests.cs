/*
 * Plays balloon levels 1 to 50 with the taps stored in the content, each in a game of its own and
 * several at once, and gathers what went wrong.
 */
using Lumenwise.Minigames.Balloons.Levels;

namespace Lumenwise.Tests.Minigames;

public sealed class BalloonLevelTests
{
    private const int Levels = 50;

    /// <summary>With the taps that the helping hand knows.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(60)]
    [InlineData(144)]
    public void Every_level_is_won_by_its_known_way(double framesASecond)
    {
        // Successes are null and drop out here; the rest stay in order of level.
        var faults = Enumerable.Range(1, Levels).AsParallel().AsOrdered().Select(level => FindFault(level, framesASecond)).OfType<string>().ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Returns null for a win, otherwise the balloons after each tap.
    /// </summary>
    private static string? FindFault(int level, double framesASecond)
    {
        using var game = new BalloonGame(level, framesASecond);
        var way = game.Run.Content.Find<TapWays>("balloons")!.ways[level - 1];
        game.Rest();
        var story = $"level {level}: {game.Balloons()}";
        foreach (var cell in way)
        {
            // A way with needless taps is a fault too.
            if (game.Level.IsWon)
                return $"level {level} is won before all is tapped";
            game.Tap(cell);
            game.Rest();
            story += $"\n   {cell.X},{cell.Y}: {game.Balloons()}";
        }

        return game.Watch() ? null : story;
    }
}
