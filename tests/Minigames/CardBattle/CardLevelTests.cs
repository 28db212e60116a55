namespace Lumenwise.Tests.Minigames;

public sealed class CardLevelTests
{
    // As slow as an old tablet: nothing may depend on it.
    private const double FramesASecond = 20;
    private const int Battles = 12;

    /// <summary>One remembers much, and has bought strength with the coins of all levels before. The other forgets a lot, and has bought nothing.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Whoever_remembers_much_wins_and_nobody_is_stuck(int level)
    {
        using var game = new CardGame(framesASecond: FramesASecond);
        var (good, small) = (0, 0);
        for (var seed = 1; seed <= Battles; seed++)
        {
            good += Play(game, level, seed, Strength(level - 1), look: 0.5, keep: 0.9, lose: 0.03) ? 1 : 0;
            small += Play(game, level, seed, strength: 0, look: 0.2, keep: 0.6, lose: 0.12) ? 1 : 0;
        }

        Assert.True(good >= Battles - 1 && small > 0, $"Of {Battles} battles he who remembers much has won {good}, the other one {small}.");
    }

    /// <summary>Strikes land while the game rests, cards lie open, and ice and shield wait.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whoever_rests_again_and_again_finds_each_battle_as_it_was(int seed)
    {
        using var game = new CardGame(framesASecond: FramesASecond);
        var won = 0;
        for (var level = 1; level <= 15; level++)
        {
            game.Save = new() { levelMax = level, atkAdd = Strength(level - 1) };
            won += new CardPlayer(game.Begin(level, seed), look: 0.5, keep: 0.9, lose: 0.03, seed, rest: 0.2).Play() ? 1 : 0;
        }

        Assert.InRange(won, 13, 15);
    }

    /// <summary>Two hands on the screen, all over it, for a quarter of an hour: whatever they have done, the next battle can be won.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whoever_hammers_on_the_screen_breaks_nothing(int seed)
    {
        using var game = new CardGame("""{"levelMax":15,"coin":9,"atkAdd":6}""", FramesASecond);
        var chance = new Random(seed);
        HashSet<string> seen = [];
        for (var i = 0; i < 5000; i++)
        {
            var at = new Vector2(chance.Next(720), chance.Next(1280));
            if (game.Run.Pointing.Find(at) is { Name: "GoHome" })
                continue;

            game.Run.Take(new PressEvent(i % 2, at));
            game.Run.Take(new ReleaseEvent(i % 2, at));
            game.Wait(chance.NextDouble() * 0.4);
            seen.Add(game.Run.Scenes.Current.Name);
        }

        Assert.Equal(3, seen.Count);
        Assert.True(new CardPlayer(game.Begin(2), look: 0.5, keep: 0.9, lose: 0.03, seed).Play());
    }

    public static TheoryData<int> Levels => [.. Enumerable.Range(1, 15)];

    /// <summary>What so many coins buy.</summary>
    private static int Strength(int coins)
    {
        var bought = 0;
        for (var price = 1; coins >= price; coins -= price++)
            bought += 3;
        return bought;
    }

    private static bool Play(CardGame game, int level, int seed, int strength, double look, double keep, double lose)
    {
        game.Save = new() { levelMax = level, atkAdd = strength };
        return new CardPlayer(game.Begin(level, seed), look, keep, lose, seed).Play();
    }
}
