using System.Diagnostics;

namespace Lumenwise.Benchmarks;

/// <summary>Starts programs. Where there is no screen, their windows are drawn all the same, only unseen.</summary>
internal static class Children
{
    public static Process Start(string file, params IEnumerable<string> arguments)
    {
        var start = new ProcessStartInfo(file, arguments) { RedirectStandardOutput = true };
        if (string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            start.Environment["SDL_VIDEODRIVER"] = "offscreen";
        start.Environment["ALSOFT_DRIVERS"] = "null";
        return Process.Start(start)!;
    }
}
