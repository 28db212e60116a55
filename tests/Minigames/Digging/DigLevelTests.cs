namespace Lumenwise.Tests.Minigames;

/// <summary>A child who presses late plays all levels, each as often as it likes.</summary>
public sealed class DigLevelTests
{
    private const int Tries = 3;

    public static TheoryData<int> All => [.. Enumerable.Range(1, PlayedGame.CountLevels(@"digging/scenes/Dig\d+\.json"))];

    [Theory]
    [MemberData(nameof(All))]
    public void A_slow_child_wins_the_level(int level)
    {
        using var game = new DigGame(level);
        game.Play();
        var child = new DigChild(level);

        for (var lost = 0; game.Shell.GetCurrentLevel() == level; child.Play(game))
        {
            Assert.True(game.Run.Clock.RealTime < 300, "It never ends.");
            if (!game.IsShown("GameOverScreen") || game.Shell.isLoading)
                continue;

            Assert.True(++lost < Tries, "Too hard for a slow child.");
            game.Tap("GameOverScreen/LostCard/Again");
        }

        Assert.Equal(level + 1, game.Shell.GetCurrentLevel()); // after the last one comes the flight
    }
}
