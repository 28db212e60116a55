using System.Diagnostics;
using System.Globalization;

namespace Lumenwise.Tests.Minigames;

/// <summary>Somebody runs on and on, over whatever chance puts before him.</summary>
public sealed class RunnerHourTests
{
    /// <summary>Bytes in a frame, on the average of a minute: names of distances, sounds, jumps.</summary>
    private const double LittleGarbage = 1500;

    [Fact]
    public void A_long_run_leaves_no_more_garbage_than_a_short_one()
    {
        var minutes = int.Parse(Environment.GetEnvironmentVariable("RUNNER_MINUTES") ?? "5", CultureInfo.InvariantCulture);
        using var game = new RunnerGame();
        game.Begin();
        var pilot = new RunnerPilot(game);
        List<double> garbage = [];
        var watch = Stopwatch.StartNew();

        for (var minute = 0; minute < minutes; minute++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < 3600; frame++)
            {
                pilot.Steer();
                game.Frame();
                Assert.True(game.Course.gameStarted, $"It fell after {game.At.X} metres, in block {pilot.Block}.");
            }

            garbage.Add((GC.GetAllocatedBytesForCurrentThread() - before) / 3600.0);
        }

        Assert.InRange(game.At.X, minutes * 60 * RunnerGame.Speed - 30, minutes * 60 * RunnerGame.Speed + 30);
        Assert.InRange(garbage.Skip(1).Max(), 0, LittleGarbage);
        Assert.True(watch.Elapsed.TotalSeconds < minutes * 12, $"{minutes} minutes took {watch.Elapsed.TotalSeconds:0.0} seconds."); // others may work on this machine, too
    }
}
