namespace Lumenwise.Tests.Minigames;

public sealed class CardLevelTests
{
    // As slow as an old tablet: nothing may depend on it.
    private const double FramesASecond = 20;
    private const int Battles = 6;

    /// <summary>Each has the coins of all levels before, and has bought strength with them.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Whoever_remembers_much_wins_and_nobody_is_stuck(int level)
    {
        var (good, small) = (0, 0);
        for (var seed = 1; seed <= Battles; seed++)
        {
            good += Play(level, seed, look: 0.5, keep: 0.9, lose: 0.03) ? 1 : 0;
            small += Play(level, seed, look: 0.2, keep: 0.6, lose: 0.12) ? 1 : 0;
        }

        Console.WriteLine($"LEVEL {level} {good} {small}");
        Assert.True(good >= Battles - 1, $"He won {good} of {Battles} times.");
    }

    public static TheoryData<int> Levels => [.. Enumerable.Range(1, 15)];

    private static bool Play(int level, int seed, double look, double keep, double lose)
    {
        var (coins, strength) = (level - 1, 0);
        for (; coins >= strength / 3 + 1; strength += 3)
            coins -= strength / 3 + 1;
        using var game = new CardGame($$"""{"levelMax":{{level}},"coin":{{coins}},"hpAdd":0,"atkAdd":{{strength}},"isSoundOn":true,"isMusicOn":true}""", FramesASecond);
        return new CardPlayer(game.Begin(level, seed), look, keep, lose, seed).Play();
    }
}
