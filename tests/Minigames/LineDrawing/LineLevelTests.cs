using System.Globalization;

namespace Lumenwise.Tests.Minigames;

public sealed class LineLevelTests
{
    private const int Levels = 100;

    // A careful line must leave the last star.
    private const float ThreeStars = 0.33f;

    // Of the places on the sheet where a dot may win: luck, not a way.
    private const float Luck = 0.05f;

    // After a change of the physics, or for new levels, let many try: "LINE_HANDS=12" takes some minutes.
    private static readonly int hands = int.Parse(Environment.GetEnvironmentVariable("LINE_HANDS") ?? "0", CultureInfo.InvariantCulture);

    /// <summary>Whoever traces the guides brings the drop home: a careful hand with all stars, a shaking one nearly always.</summary>
    [Fact]
    public void Every_level_is_won_by_its_guides() => CheckAll(FindFaults);

    /// <summary>Only a line brings the drop home.</summary>
    [Fact]
    public void No_level_is_won_by_a_dot() => CheckAll(FindLuck);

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

    private static void CheckAll(Func<int, IEnumerable<string>> findFaults)
    {
        var faults = Enumerable.Range(1, Levels).AsParallel().AsOrdered().SelectMany(level => findFaults(level).Select(fault => $"level {level}: {fault}")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static IEnumerable<string> FindFaults(int level)
    {
        using var game = new LineGame(level);
        if (!game.Trace(new LineHand()))
            yield return "a careful hand doesn't win";
        else if (game.Game.WonWith > ThreeStars)
            yield return $"a careful hand uses {game.Ink.usedInk} ink of {game.Ink.limitInk}, and misses a star";

        // Two of the first three are enough where it must be quick.
        var (wins, tries) = (0, 0);
        while (hands > 0 ? tries < hands : wins < 2 && tries < 3)
        {
            game.Begin(level);
            wins += game.Trace(new LineHand(++tries)) ? 1 : 0;
        }

        if (wins < Math.Max(2, hands * 3 / 4))
            yield return $"a shaking hand wins {wins} times in {tries}";
    }

    private static IEnumerable<string> FindLuck(int level)
    {
        using var game = new LineGame(level, framesASecond: 20);
        var dots = Dots(hands > 0 ? 0.2f : 1.2f).ToList();
        var lucky = dots.FindAll(dot =>
        {
            game.Begin(level);
            game.Draw([dot]);
            return game.Watch();
        });
        if (lucky.Contains(dots[0]))
            yield return "it is won without a line"; // in the corner no dot meets anything
        if (lucky.Count > Math.Max(1, Luck * dots.Count))
            yield return $"a dot wins in {lucky.Count} of {dots.Count} places: {string.Join(' ', lucky)}";
    }

    /// <summary>All over the sheet. They fall: so what counts is above all where they are from left to right.</summary>
    private static IEnumerable<Vector2> Dots(float distance)
    {
        for (var x = -2f; x < 2.15f; x += distance)
            for (var y = 3.2f; y > -3.65f; y -= Math.Max(1, 2 * distance))
                yield return new Vector2(x, y);
    }
}
