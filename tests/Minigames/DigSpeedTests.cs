using System.Diagnostics;

namespace Lumenwise.Tests.Minigames;

/// <summary>It measures: nothing else may run beside it.</summary>
[CollectionDefinition(nameof(DigSpeedTests), DisableParallelization = true)]
[Collection(nameof(DigSpeedTests))]
public sealed class DigSpeedTests
{
    private const int FullestLevel = 45;

    /// <summary>What other programs take from a frame doesn't count: if need be, he plays the same again.</summary>
    [Fact]
    public void No_frame_of_the_fullest_level_takes_long_or_leaves_garbage()
    {
        const int frames = 20 * 60, tries = 20;
        const double longest = 4;

        var shortest = Enumerable.Repeat(double.PositiveInfinity, frames).ToArray();
        var garbage = new long[frames];
        for (var i = 0; i < tries && shortest.Max() > longest; i++)
        {
            using var game = new DigGame(FullestLevel);
            game.Play();
            game.Wait(2);
            for (var frame = 0; frame < frames; frame++)
            {
                var (begun, kept) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                game.Run.Frame(1 / 60.0);
                shortest[frame] = Math.Min(shortest[frame], Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
                garbage[frame] = GC.GetAllocatedBytesForCurrentThread() - kept;
            }
        }

        Assert.InRange(shortest.Max(), 0, longest);
        Assert.InRange(garbage.Order().ElementAt(frames * 9 / 10), 0, 1000); // now and then he digs something out
    }
}
