using System.Diagnostics;

namespace Lumenwise.Tests.Minigames;

/// <summary>It measures: nothing else may run beside it.</summary>
[CollectionDefinition(nameof(RingSpeedTests), DisableParallelization = true)]
[Collection(nameof(RingSpeedTests))]
public sealed class RingSpeedTests
{
    private const int FullestLevel = 29;

    /// <summary>What other programs take from a frame doesn't count: if need be, he plays the same again.</summary>
    [Fact]
    public void No_frame_of_the_fullest_level_takes_long_or_leaves_garbage()
    {
        const int frames = 60 * 60, tries = 20;
        const double longest = 4;

        var shortest = Enumerable.Repeat(double.PositiveInfinity, frames).ToArray();
        var garbage = new long[frames];
        for (var i = 0; i < tries && shortest.Max() > longest; i++)
        {
            using var game = new RingGame(FullestLevel);
            game.Wait(2);
            var things = game.Run.Root.Branch().Count();
            for (var frame = 0; frame < frames; frame++)
            {
                game.Steer(frame % 600 < 300 ? 1 : -1);
                game.Jump(frame % 240 < 30);
                var (begun, kept) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                game.Run.Frame(1 / 60.0);
                shortest[frame] = Math.Min(shortest[frame], Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
                garbage[frame] = GC.GetAllocatedBytesForCurrentThread() - kept;
            }

            game.Steer(0);
            game.Jump(false);
            game.Wait(3);
            Assert.InRange(game.Run.Root.Branch().Count(), 0, things); // no dust stays
        }

        Assert.InRange(shortest.Max(), 0, longest);
        Assert.InRange(garbage.Order().ElementAt(frames * 9 / 10), 0, 1000); // each leap leaves some, for its dust
    }
}
