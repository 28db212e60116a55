using System.Diagnostics;

namespace Lumenwise.Tests.Minigames;

/// <summary>It measures: nothing else may run beside it.</summary>
[CollectionDefinition(nameof(LineSpeedTests), DisableParallelization = true)]
[Collection(nameof(LineSpeedTests))]
public sealed class LineSpeedTests
{
    private const int CrowdedLevel = 86;

    /// <summary>A child scribbles for 20 seconds. What other programs take from a frame doesn't count: if need be, it does the same again and again.</summary>
    [Fact]
    public void No_frame_of_a_long_stroke_takes_long()
    {
        const int frames = 20 * 60, after = 120, tries = 40;
        const double longest = 8;

        var shortest = Enumerable.Repeat(double.PositiveInfinity, frames + after).ToArray();
        for (var i = 0; i < tries && shortest.Max() > longest; i++)
        {
            using var game = new LineGame(CrowdedLevel);
            var (frame, begun) = (0, Stopwatch.GetTimestamp());
            game.Draw(Scribble(frames), Note);
            while (frame < shortest.Length)
            {
                game.Run.Frame(1 / 60.0);
                Note();
            }

            void Note()
            {
                shortest[frame] = Math.Min(shortest[frame], Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
                (frame, begun) = (frame + 1, Stopwatch.GetTimestamp());
            }
        }

        Assert.InRange(shortest.Max(), 0, longest);
    }

    private static IEnumerable<Vector2> Scribble(int frames) =>
        Enumerable.Range(0, frames).Select(i => new Vector2(1.9f * MathF.Sin(i * 0.07f), 2.6f + 0.7f * MathF.Sin(i * 0.113f)));
}
