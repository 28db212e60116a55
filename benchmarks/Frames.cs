/*
 * Times the engine's own work for 10,000 components on a single object, a thousand of which also
 * hold a waiting routine. Measure plays 500 frames untimed, then times 500 more and reports the
 * middle one.
 */
using System.Diagnostics;

namespace Lumenwise.Benchmarks;

/// <summary>What a frame costs with no window.</summary>
internal static class Frames
{
    private const int Components = 10_000;
    private const int Steps = 1_000;
    private const int Measured = 500;

    public static IEnumerable<Result> Measure()
    {
        using var run = new Run(static _ => null, new ComponentTypes(typeof(Walker).Assembly));
        var crowd = new GameObject("Crowd", run.Root);
        for (var i = 0; i < Components; i++)
            crowd.Add(new Walker { waits = i < Steps });
        // These frames take the first-frame calls, the start of the routines and early compilation
        // out of the figures.
        for (var i = 0; i < Measured; i++)
            run.Frame(1 / 60d);

        var times = new double[Measured];
        for (var i = 0; i < Measured; i++)
        {
            var start = Stopwatch.GetTimestamp();
            run.Frame(1 / 60d);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        return [new Result("frame", times[Measured / 2], "ms", 1)];
    }

    public sealed class Walker : Component
    {
        public bool waits;

        public int Way { get; private set; }

        protected override void OnFrame() => Way++;

        protected override void OnFirstFrame()
        {
            if (waits)
                Start(Wait());
        }

        private static IEnumerator<Wait> Wait()
        {
            // A million seconds outlast the 1,000 frames played, about 17 seconds of game time, so
            // the routines are still waiting in the last one.
            yield return Engine.Time.Wait.Seconds(1e6);
        }
    }
}
