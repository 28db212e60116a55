using System.Collections.Concurrent;
using System.Globalization;

namespace Lumenwise.Tests.Minigames;

public sealed class LineLevelTests
{
    private const int Levels = 100;

    // A careful line must leave the last star.
    private const float ThreeStars = 0.33f;

    // Of the places on the sheet where a dot may win: luck, not a way.
    private const float Luck = 0.05f;

    /// <summary>
    /// Whoever traces the guides brings the drop home: a careful hand with all stars, a shaking one nearly always. A tap doesn't.
    /// After a change of the physics, or for new levels, let many hands try: "LINE_HANDS=12" takes some minutes, and taps all over the sheet.
    /// </summary>
    [Fact]
    public void Every_level_is_won_by_its_guides_and_not_by_a_dot()
    {
        var hands = int.Parse(Environment.GetEnvironmentVariable("LINE_HANDS") ?? "0", CultureInfo.InvariantCulture);
        ConcurrentBag<(int Level, string Text)> faults = [];
        Parallel.For(1, Levels + 1, level =>
        {
            foreach (var fault in FindFaults(level, hands))
                faults.Add((level, fault));
        });

        Assert.True(faults.IsEmpty, string.Join('\n', faults.Order()));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(14)]
    [InlineData(25)]
    [InlineData(38)]
    [InlineData(43)]
    [InlineData(60)]
    [InlineData(66)]
    [InlineData(77)]
    public void A_level_ends_the_same_way_on_every_device(int level)
    {
        Assert.All([25, 60, 144], framesASecond =>
        {
            using var game = new LineGame(level, framesASecond);
            Assert.True(game.Trace(new LineHand()));
            Assert.InRange(game.Game.WonWith, 0.1f, ThreeStars);
        });
    }

    private static IEnumerable<string> FindFaults(int level, int hands)
    {
        using (var game = new LineGame(level))
        {
            if (!game.Trace(new LineHand()))
                yield return "a careful hand doesn't win";
            else if (game.Game.WonWith > ThreeStars)
                yield return $"a careful hand uses {game.Ink.usedInk} ink of {game.Ink.limitInk}, and misses a star";
        }

        // Two of the first three are enough where it must be quick.
        var (wins, tries) = (0, 0);
        while (hands > 0 ? tries < hands : wins < 2 && tries < 3)
        {
            using var game = new LineGame(level);
            wins += game.Trace(new LineHand(++tries)) ? 1 : 0;
        }

        if (wins < Math.Max(2, hands * 3 / 4))
            yield return $"a shaking hand wins {wins} times in {tries}";

        var dots = hands > 0 ? Dots().ToArray() : [new Vector2(-2, 3.2f)];
        if (dots.Count(dot => WinsWith(dot, level)) is var lucky && lucky > Luck * dots.Length)
            yield return $"a dot wins in {lucky} of {dots.Length} places";
    }

    private static IEnumerable<Vector2> Dots()
    {
        for (var x = -2f; x < 2.15f; x += 0.4f)
            for (var y = -3.5f; y < 3.4f; y += 0.4f)
                yield return new Vector2(x, y);
    }

    private static bool WinsWith(Vector2 dot, int level)
    {
        using var game = new LineGame(level);
        game.Draw([dot]);
        return game.Watch();
    }
}
