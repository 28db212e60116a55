using System.Globalization;

namespace Lumenwise.Tests.Minigames;

/// <summary>Somebody runs on and on, over whatever chance puts before him.</summary>
public sealed class RunnerHourTests
{
    /// <summary>Bytes in a frame, on the average of a minute: names of distances, sounds, jumps.</summary>
    private const double LittleGarbage = 1500;

    /// <summary>Of the things that there were after a minute. What has rolled by and stays makes each frame longer; how long that is, a busy machine decides.</summary>
    private const double FewMore = 1.2;

    [Fact]
    public void A_long_run_leaves_no_more_garbage_than_a_short_one()
    {
        var minutes = int.Parse(Environment.GetEnvironmentVariable("RUNNER_MINUTES") ?? "5", CultureInfo.InvariantCulture);
        using var game = new RunnerGame();
        game.Begin();
        var pilot = new RunnerPilot(game);
        List<double> garbage = [], things = [];
        const int frames = 3600;

        for (var minute = 0; minute < minutes; minute++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < frames; frame++)
            {
                pilot.Steer();
                game.Frame();
                Assert.True(game.Course.gameStarted, $"It fell after {game.At.X} metres, in block {pilot.Block}.");
            }

            garbage.Add((GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames);
            things.Add(game.Run.Root.Branch().Count());
        }

        Assert.InRange(game.At.X, minutes * 60 * RunnerGame.Speed - 30, minutes * 60 * RunnerGame.Speed + 30);
        Assert.InRange(garbage.Skip(1).Max(), 0, LittleGarbage);
        Assert.InRange(things.Max(), 0, things[0] * FewMore);
    }
}
