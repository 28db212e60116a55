namespace Lumenwise.Tests.Minigames;

/// <summary>Children whose taps come up to a quarter of a second too early or too late.</summary>
public sealed class RunnerClumsyTests
{
    private const double Slip = 0.25;
    private const int Runs = 60;

    /// <summary>In metres: there the first gift waits.</summary>
    private const int FirstGift = 60;

    [Fact]
    public void Small_hands_get_to_the_first_gift()
    {
        using var game = new RunnerGame();
        var (chance, far) = (new Random(1), 0);
        game.Tap("StartRun");
        for (var i = 0; i < Runs; i++)
        {
            game.Wait(0.3);
            game.Roll();
            var pilot = new RunnerPilot(game, () => Slip * (chance.NextDouble() * 2 - 1));
            while (game.Course.gameStarted && game.At.X < FirstGift)
            {
                pilot.Steer();
                game.Frame();
            }

            far += game.Course.gameStarted ? 1 : 0;
            game.Run.Do(game.Ball.Die);
            game.Release();
        }

        Assert.InRange(far, Runs * 2 / 3, Runs - 1); // and yet it is a game
    }
}
