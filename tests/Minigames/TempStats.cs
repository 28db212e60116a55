/*
 * Plays the card battle 60 times for each of the levels 1 to 15, with two kinds of player and
 * three ways to spend the coins, and prints one line per level with the share won, the stars and
 * the time.
 */
namespace Lumenwise.Tests.Minigames;

public sealed class TempStats
{
    [Theory]
    [MemberData(nameof(Levels))]
    public void Stats(int level)
    {
        var text = $"STAT {level,2}:";
        foreach (var (look, keep, lose) in new[] { (0.5, 0.9, 0.03), (0.2, 0.6, 0.12) })
            foreach (var wish in new[] { 0, 1, 2 })
            {
                var (won, stars, time) = (0, 0.0, 0.0);
                const int n = 60;
                for (var seed = 1; seed <= n; seed++)
                {
                    var (coins, hp, atk) = (level - 1, 0, 0);
                    // The price rises with what is owned, and whole-number division sets it: with
                    // 14 coins, 3 and 6 are paid, 9 is too much, so hp is 10 and 5 coins stay.
                    for (; wish == 1 && coins >= hp / 5 * 3 + 3; hp += 5) coins -= hp / 5 * 3 + 3;
                    for (; wish == 2 && coins >= atk / 3 + 1; atk += 3) coins -= atk / 3 + 1;
                    using var game = new CardGame($$"""{"levelMax":{{level}},"coin":{{coins}},"hpAdd":{{hp}},"atkAdd":{{atk}},"isSoundOn":true,"isMusicOn":true}""", 20);
                    game.Begin(level, seed);
                    var start = game.Run.Clock.RealTime;
                    if (new CardPlayer(game, look, keep, lose, seed).Play()) { won++; stars += game.Battle.hp >= 2 * (20 + hp) / 3 ? 3 : game.Battle.hp >= (20 + hp) / 3 ? 2 : game.Battle.hp > 0 ? 1 : 0; }
                    time += game.Run.Clock.RealTime - start;
                }
                // Stars are averaged over won games only, time over all; the Max keeps a level
                // without a win from dividing by zero.
                text += $" {100 * won / n,3}% {stars / Math.Max(won, 1):0.0}* {time / n:0}s |";
            }
        Console.WriteLine(text);
    }
    public static TheoryData<int> Levels => [.. Enumerable.Range(1, 15)];
}
