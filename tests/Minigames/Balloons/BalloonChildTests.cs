using Lumenwise.Minigames.Balloons.Levels;
using Lumenwise.Minigames.Balloons.Things;

namespace Lumenwise.Tests.Minigames;

/// <summary>A child of five plays. It taps what catches its eye, often beside it, and does what the hand shows only now and then.</summary>
public sealed class BalloonChildTests
{
    private const double PlayTime = 300; // seconds
    private const float Slip = 0.3f; // units, by which it misses
    private const int Trust = 2; // of three times it looks at the hand

    [Theory]
    [InlineData(1, 4)]
    [InlineData(16, 3)]
    [InlineData(32, 2)]
    [InlineData(44, 1)]
    public void A_clumsy_child_wins_now_and_then(int level, int expected)
    {
        var won = Enumerable.Range(0, 4).AsParallel().Select(seed => Play(level, new Random(seed))).ToList();
        Assert.All(won, levels => Assert.True(levels >= expected, $"From level {level} on it has won {string.Join(' ', won)} levels."));
    }

    /// <summary>Two fingers all over the screen, for some minutes: whatever they have done, the next level can be won.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_taps_everywhere_breaks_nothing(int seed)
    {
        using var game = new BalloonGame(10, framesASecond: 20);
        var chance = new Random(seed);
        for (var i = 0; i < 500; i++)
        {
            var at = new Vector2(chance.Next(1280), chance.Next(720));
            if (game.Run.Pointing.Find(at) is { Name: "GoHome" })
                continue;

            game.Run.Take(new PressEvent(i % 2, at));
            game.Wait(chance.NextDouble() * 0.2);
            game.Run.Take(new ReleaseEvent(i % 2, at));
            game.Wait(chance.NextDouble() * 0.5);
        }

        game.Begin(1);
        game.Tap(new Vector2(5, 3));
        Assert.True(game.Watch());
    }

    /// <summary>How many levels it wins.</summary>
    private static int Play(int level, Random random)
    {
        using var game = new BalloonGame(level, framesASecond: 25);
        for (var trusts = true; game.Run.Clock.GameTime < PlayTime;)
        {
            game.Wait(0.5 + random.NextDouble() * 2);
            if (game.IsWon)
                TapAndWait("Next");
            else if (game.IsStuck)
                TapAndWait("Again");
            else if (game.Run.Root.Find("Hand")! is { IsActive: true } hand)
                Tap(hand.WorldPosition);
            else if (!trusts && game.Run.Root.FindAll<BoxCollider>().Where(box => box.Object.Get<DestroyBlock>() is not null).ToList() is { Count: > 0 } glass)
                Tap(glass[random.Next(glass.Count)].Object.WorldPosition);
            else if (!trusts && game.Run.Root.FindAll<BaloonScript>() is { Count: > 0 } balloons)
                Tap(balloons[random.Next(balloons.Count)].Object.WorldPosition);

            void TapAndWait(string button)
            {
                game.Tap(button);
                game.Wait(1.5);
                trusts = random.Next(3) < Trust;
            }
        }

        return game.Won - level + 1;

        void Tap(Vector3 at)
        {
            var place = GameObjectsHolder.Instance.place.WorldPlace.Inward(new Vector2(at.X + Miss(), at.Y + Miss()));
            game.Tap(new Vector2(place.X - 0.5f, -place.Y - 0.5f));
        }

        float Miss() => (random.NextSingle() * 2 - 1) * Slip * 2;
    }
}
