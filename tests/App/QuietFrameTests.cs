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

        Assert.Equal(0, run.Garbage());
    }

    private static byte[]? Read(string path) => Path.Combine(TestRun.ContentFolder(), path) is var file && File.Exists(file) ? File.ReadAllBytes(file) : null;
}
