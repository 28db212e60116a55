namespace Lumenwise.Tests.Minigames;

public sealed class ThrowLevelTests
{
    private const int ChildMinutes = 5;
    private const float Slip = 0.6f; // units, by which a small finger misses
    private const float SecondSlip = 0.3f; // once it has seen the dots

    public static TheoryData<int> Levels => [.. Enumerable.Range(1, PlayedGame.CountLevels(@"ball-throwing/scenes/Level\d+\.json"))];

    /// <summary>However many pictures a device shows in a second, the ball takes the same way.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Every_basket_can_be_hit(int number)
    {
        List<Vector2> ends = [.. new[] { 25, 60, 144 }.Select(framesASecond =>
        {
            using var game = new ThrowGame($"Level{number}", framesASecond);
            game.Throw(game.GoodPull);
            game.Until(() => game.Ball is null or { IsInHole: true });
            Assert.True(game.Ball is not null, $"The ball is lost at {framesASecond} frames a second.");
            game.Until(() => game.IsOpen("Won"));
            game.Wait(2);
            return game.At;
        })];

        Assert.All(ends, end => Assert.InRange(Vector2.Distance(ends[0], end), 0, 0.05f));
    }

    /// <summary>A child of five lets go too soon, pulls the wrong way, and now and then aims as well as it can.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_clumsy_child_wins_now_and_then(int seed)
    {
        using var game = new ThrowGame(framesASecond: 25);
        var (random, won, lost) = (new Random(seed), 0, 0);

        while (game.Run.Clock.RealTime < ChildMinutes * 60)
        {
            game.Wait(0.5 + random.NextDouble());
            if (game.IsOpen("Won") || game.IsOpen("Lost"))
            {
                var isWon = game.IsOpen("Won");
                (won, lost) = isWon ? (won + 1, lost) : (won, lost + 1);
                game.Wait(1);
                game.Tap(isWon ? "Next" : "LostCard/Again");
                game.Wait(1.5);
            }
            else if (game.Ball is { ballstarted: false })
            {
                if (random.Next(8) > 0)
                    game.Pull(game.GoodPull + Miss(Slip));
                game.Wait(0.8);
                if (random.Next(4) > 0)
                    game.Pull(game.GoodPull + Miss(SecondSlip));
                game.LetGo();
            }
        }

        Assert.True(won >= 5 && lost >= 1, $"Won {won}, lost {lost}.");
        Assert.DoesNotContain(game.Run.Log.Lines, line => line.Contains("rror"));

        Vector2 Miss(float most) => new Vector2(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1) * most;
    }
}
