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

    /// <summary>Waits for the next frame. Gives the seconds that it counts.</summary>
    public double Next(double rate)
    {
        var length = 1 / rate;
        due += length;
        var early = due - clock.Elapsed.TotalSeconds;
        if (early > 0)
            Sdl.Delay((int)Math.Round(early * 1000));
        else if (early < -length)
            due = clock.Elapsed.TotalSeconds; // what is lost is lost: no rush to catch up

        var passed = clock.Elapsed.TotalSeconds - counted;
        if (Math.Abs(passed - length) < length * Evenness)
            passed = length;
        counted += passed;
        return passed;
    }
}
