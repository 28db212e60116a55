using System.Globalization;

namespace Lumenwise.App.Device;

/// <summary>Tells for each scene how long it took to open, and whether its frames came in time.</summary>
internal sealed class Rhythm
{
    // A scene is built at the end of one frame and painted in the next.
    private const int FramesToOpen = 2;

    private int frames;
    private int late;
    private double opening;
    private string scene = "";
    private double slowest;

    /// <summary>Another scene begins, in a frame that isn't over yet. Gives what there is to tell of the one before; none if nobody saw it.</summary>
    public string? Turn(string next)
    {
        var story = frames <= FramesToOpen ? null : string.Create(
            CultureInfo.InvariantCulture,
            $"{scene} opened in {opening:0.000} s, {late} of {frames - FramesToOpen} frames were late, the slowest took {slowest:0.000} s");
        (scene, frames, late, opening, slowest) = (next, 0, 0, 0, 0);
        return story;
    }

    /// <summary>A frame is over.</summary>
    /// <param name="seconds">That it took, without the wait for the next one.</param>
    /// <param name="length">That it had.</param>
    public void Count(double seconds, double length)
    {
        if (++frames <= FramesToOpen)
        {
            opening += seconds;
            return;
        }

        late += seconds > length ? 1 : 0;
        slowest = Math.Max(slowest, seconds);
    }
}
