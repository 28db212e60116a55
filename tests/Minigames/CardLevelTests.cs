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
        var (good, small) = (0, 0);
        for (var seed = 1; seed <= Battles; seed++)
        {
            good += Play(level, seed, Strength(level - 1), look: 0.5, keep: 0.9, lose: 0.03) ? 1 : 0;
            small += Play(level, seed, strength: 0, look: 0.2, keep: 0.6, lose: 0.12) ? 1 : 0;
        }

        Assert.True(good >= Battles - 1 && small > 0, $"Of {Battles} battles he who remembers much has won {good}, the other one {small}.");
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

    private static bool Play(int level, int seed, int strength, double look, double keep, double lose)
    {
        using var game = new CardGame($$"""{"levelMax":{{level}},"atkAdd":{{strength}}}""", FramesASecond);
        return new CardPlayer(game.Begin(level, seed), look, keep, lose, seed).Play();
    }
}
