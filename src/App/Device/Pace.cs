using System.Diagnostics;

namespace Lumenwise.App.Device;

/// <summary>Lets frames come at the rate that the game sets, and sleeps in between.</summary>
internal sealed class Pace
{
    // Frames that come almost in time count as if they had come in time: things then move evenly.
    private const double Evenness = 0.25;

    private readonly Stopwatch clock = Stopwatch.StartNew();
    private double due;
    private double counted;
    private double begun;

    /// <summary>What the last frame took, in seconds, from one wait to the next.</summary>
    public double Work { get; private set; }

    /// <summary>Waits for the next frame. Gives the seconds that it counts.</summary>
    /// <param name="frames">So many may go by as one, unless the player does something.</param>
    public double Next(double rate, int frames = 1)
    {
        Work = clock.Elapsed.TotalSeconds - begun;
        var length = 1 / rate;
        due += length;
        var early = due - clock.Elapsed.TotalSeconds;
        if (early > 0)
            Sdl.Delay((int)Math.Round(early * 1000));
        else if (early < -length)
            due = clock.Elapsed.TotalSeconds; // what is lost is lost: no rush to catch up
        if (frames > 1)
        {
            var rest = due + (frames - 1) * length - clock.Elapsed.TotalSeconds;
            Sdl.AwaitEvent((int)Math.Round(Math.Max(0, rest) * 1000));
            due = clock.Elapsed.TotalSeconds;
        }

        begun = clock.Elapsed.TotalSeconds;
        var passed = Math.Max(0, begun - counted); // it may have counted a little more than there was
        if (Math.Abs(passed - frames * length) < length * Evenness)
            passed = frames * length;
        counted += passed;
        return passed;
    }
}
