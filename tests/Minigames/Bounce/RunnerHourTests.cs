using System.Diagnostics;
using System.Globalization;

namespace Lumenwise.Tests.Minigames;

/// <summary>Somebody runs on and on, over whatever chance puts before him.</summary>
public sealed class RunnerHourTests
{
    /// <summary>Bytes in a frame, on the average of a minute: names of distances, sounds, jumps.</summary>
    private const double LittleGarbage = 1500;

    /// <summary>Milliseconds for a usual frame. What other programs take from some of them doesn't count.</summary>
    private const double LittleTime = 1;

    [Fact]
    public void A_long_run_leaves_no_more_garbage_than_a_short_one()
    {
        var minutes = int.Parse(Environment.GetEnvironmentVariable("RUNNER_MINUTES") ?? "5", CultureInfo.InvariantCulture);
        using var game = new RunnerGame();
        game.Begin();
        var pilot = new RunnerPilot(game);
        List<double> garbage = [], usual = [];
        var times = new double[3600];

        for (var minute = 0; minute < minutes; minute++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < times.Length; frame++)
            {
                pilot.Steer();
                var begun = Stopwatch.GetTimestamp();
                game.Frame();
                times[frame] = Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
                Assert.True(game.Course.gameStarted, $"It fell after {game.At.X} metres, in block {pilot.Block}.");
            }

            garbage.Add((GC.GetAllocatedBytesForCurrentThread() - before) / (double)times.Length);
            usual.Add(times.Order().ElementAt(times.Length / 2));
        }

        Assert.InRange(game.At.X, minutes * 60 * RunnerGame.Speed - 30, minutes * 60 * RunnerGame.Speed + 30);
        Assert.InRange(garbage.Skip(1).Max(), 0, LittleGarbage);
        Assert.InRange(usual.Max(), 0, LittleTime);
    }
}
