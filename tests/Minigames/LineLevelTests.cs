using System.Collections.Concurrent;

namespace Lumenwise.Tests.Minigames;

public sealed class LineLevelTests
{
    [Fact]
    public void Explore()
    {
        var hands = int.Parse(Environment.GetEnvironmentVariable("HANDS") ?? "2");
        ConcurrentBag<(int, string)> faults = [];
        var levels = (Environment.GetEnvironmentVariable("LEVELS") ?? string.Join(",", Enumerable.Range(1, 100))).Split(',').Select(int.Parse);
        Parallel.ForEach(levels, level =>
        {
            using (var game = new LineGame(level))
            {
                                if (!game.Trace(new LineHand()))
                    faults.Add((level, "the guide doesn't win"));
                else if (game.Game.WonWith > 0.33f)
                    faults.Add((level, $"{game.Ink.usedInk} of {game.Ink.limitInk}"));
            }

            var wins = 0;
            for (var seed = 1; seed <= hands; seed++)
            {
                using var game = new LineGame(level);
                                wins += game.Trace(new LineHand(seed)) ? 1 : 0;
            }

            if (wins < hands)
                faults.Add((level, $"shaking {wins}/{hands}"));
        });
        Assert.Fail(string.Join("\n", faults.Order()));
    }
}
