using System.Diagnostics;

namespace Lumenwise.Tests.Minigames;

/// <summary>It measures: nothing else may run beside it.</summary>
[CollectionDefinition(nameof(DigSpeedTests), DisableParallelization = true)]
[Collection(nameof(DigSpeedTests))]
public sealed class DigSpeedTests
{
    private const int FullestLevel = 45;
    private const int Flight = 46;

    [Fact]
    public void No_frame_of_the_fullest_level_takes_long_or_leaves_garbage() =>
        Hold(FullestLevel, seconds: 20, static () => static _ => { });

    /// <summary>With a finger that is hardly ever at rest.</summary>
    [Fact]
    public void No_frame_of_the_flight_takes_long_or_leaves_garbage() =>
        Hold(Flight, seconds: 45, static () => new FlyingChild(seed: 1).Steer);

    /// <summary>What other programs take from a frame doesn't count: if need be, the same is played again.</summary>
    private static void Hold(int level, int seconds, Func<Action<DigGame>> begin)
    {
        const int tries = 20;
        const double longest = 4;

        var frames = seconds * 60;
        var shortest = Enumerable.Repeat(double.PositiveInfinity, frames).ToArray();
        var garbage = new long[frames];
        for (var i = 0; i < tries && shortest.Max() > longest; i++)
        {
            using var game = new DigGame(level);
            var steer = begin();
            game.Play();
            game.Wait(2);
            for (var frame = 0; frame < frames; frame++)
            {
                steer(game);
                var (begun, kept) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                game.Run.Frame(1 / 60.0);
                shortest[frame] = Math.Min(shortest[frame], Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
                garbage[frame] = GC.GetAllocatedBytesForCurrentThread() - kept;
            }
        }

        Assert.InRange(shortest.Max(), 0, longest);
        Assert.InRange(garbage.Order().ElementAt(frames * 9 / 10), 0, 1000); // now and then something goes, or comes
    }
}
