/*
 * Paints a scene with one moving ball and asks Afterimage, at each drawing, whether the new
 * painting matches what was seen before. The first test counts the mismatches over a fixed number
 * of equal frames. The second lets NextToSee decide how many frames the next step spans.
 */
using Lumenwise.App.Painting;

namespace Lumenwise.Tests;

public sealed class AfterimageTests
{
    private const int Frames = 30;
    private const string Yard = """{ "name": "Yard", "children": [ { "name": "Camera", "Camera": {} }, { "name": "Ball", "Picture": { "art": "ball" } } ] }""";

    private static readonly (string, string) Ball = ("art/ball.svg", """<svg viewBox="0 0 32 32"><circle cx="16" cy="16" r="15"/></svg>""");

    /// <summary>
    /// At 0.001 units a frame, one frame in three differs: 10 of 30.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.001f, Frames / 3)]
    [InlineData(0.1f, Frames)]
    public void The_less_moves_the_less_is_painted(float unitsInFrame, int pictures)
    {
        using var run = TestRun.Scene(Yard, Ball);
        var (afterimage, painted) = (new Afterimage(), 0);
        run.Drawing += () => painted += afterimage.Matches(run.Stage.Painting) ? 0 : 1;
        run.Frame(0.02);
        // The frame before the first move doesn't count.
        painted = 0;

        for (var i = 0; i < Frames; i++)
        {
            run.Root.Find("Ball")!.Position += new Vector3(unitsInFrame, 0, 0);
            run.Frame(0.02);
        }

        Assert.Equal(pictures, painted);
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(0.001f, 3)]
    [InlineData(0.006f, 2)]
    [InlineData(0.1f, 1)]
    public void Frames_that_nobody_would_see_need_not_be_played(float unitsInFrame, int next)
    {
        using var run = TestRun.Scene(Yard, Ball);
        var afterimage = new Afterimage();
        var (frames, isSeen) = (1, false);
        run.Drawing += () => isSeen = !afterimage.Matches(run.Stage.Painting, frames);
        run.Frame(0.02);

        for (var i = 0; i < Frames; i++)
        {
            // Way and time grow together, so the speed stays the same: 0.006 units over two frames
            // are 0.012 in 0.04 seconds.
            run.Root.Find("Ball")!.Position += new Vector3(unitsInFrame * frames, 0, 0);
            run.Frame(0.02 * frames);
            frames = afterimage.NextToSee;
        }

        Assert.Equal((next, unitsInFrame > 0), (frames, isSeen));
    }
}
