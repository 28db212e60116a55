namespace Lumenwise.Tests;

public sealed class QuietFrameTests
{
    /// <summary>With the knight, a guest, the whole interface and all that waits for something to happen.</summary>
    [Fact]
    public void A_frame_in_which_nothing_happens_leaves_no_garbage()
    {
        using var run = new Run(path => Read($"../tests/gallery/{path}") ?? Read(path), TestRun.Components);
        run.Random = new Random(1);
        run.Open("Stroll");
        run.Advance(8); // until everything was done once

        // The compiler takes its time until hot code is at its best: the quietest ten seconds count.
        Assert.InRange(Enumerable.Range(0, 30).Min(_ => Garbage(run)), 0, 10); // eyes blink now and then
    }

    private static long Garbage(Run run)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        run.Advance(10);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / 600;
    }

    private static byte[]? Read(string path) => Path.Combine(TestRun.ContentFolder(), path) is var file && File.Exists(file) ? File.ReadAllBytes(file) : null;
}
