using System.Diagnostics;
using System.Globalization;

namespace Lumenwise.Benchmarks;

/// <summary>The program as players get it.</summary>
internal static class PublishedProgram
{
    private const int Patience = 30_000;
    private const int IdleTime = 5_000;

    // For what comes after the first picture: the title's book opens.
    private const int Arrival = 5_000;

    // The middle one of so many starts counts: the first one fills the disk's cache.
    private const int Starts = 5;

    private static readonly string folder = Directory.CreateTempSubdirectory("lumenwise-").FullName;

    public static IEnumerable<Result> Measure()
    {
        try
        {
            using var publish = Children.Start("dotnet", "publish", "src/App", "-c", "Release", "-o", folder);
            publish.StandardOutput.ReadToEnd();
            publish.WaitForExit();

            var starts = Enumerable.Range(0, Starts).Select(_ => Play(Places.Title, static _ => 0).Start).Order().ToArray();
            yield return new Result("start", starts[Starts / 2], "s", 0.5);
            yield return new Result("memory at the title", Play(Places.Title, CountMemory).Value, "MB", 200);
            yield return new Result("idle at the title", Play(Places.Title, CountWork).Value, "% of a core", 2);
            yield return new Result("idle at home", Play(Places.Home, CountWork).Value, "% of a core", 2);
            var program = Path.Combine(folder, "Lumenwise");
            yield return Menus.Measure(program, folder);
            foreach (var result in Walk.Measure(program, folder))
                yield return result;
            yield return Tour.Measure(program, folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static double CountMemory(Process program)
    {
        Wait(Arrival);
        program.Refresh();
        return program.WorkingSet64 / 1e6;
    }

    /// <summary>What the game's own thread has worked. Where the processor paints, its other threads do the work of a graphics card.</summary>
    public static TimeSpan OwnTime(Process program)
    {
        program.Refresh();
        return program.Threads.Cast<ProcessThread>().MinBy(thread => thread.Id)!.TotalProcessorTime;
    }

    private static double CountWork(Process program)
    {
        Wait(Arrival);
        var before = OwnTime(program);
        Wait(IdleTime);
        return (OwnTime(program) - before).TotalMilliseconds / IdleTime * 100;
    }

    /// <summary>Opens a scene in a window. Gives the seconds until its first picture, and what is measured then.</summary>
    private static (double Start, double Value) Play(string scene, Func<Process, double> measure)
    {
        var data = Directory.CreateDirectory(Path.Combine(folder, "data")).FullName;
        var log = Path.Combine(data, "log.txt");
        File.Delete(log);
        using var program = Children.Start(Path.Combine(folder, "Lumenwise"), "--data", data, "--scene", scene);
        try
        {
            for (var waited = 0; waited < Patience; waited += 10)
            {
                if (File.Exists(log) && File.ReadLines(log).FirstOrDefault(line => line.Contains(Lumenwise.App.Window.FirstPicture)) is { } line)
                    return (double.Parse(line.Split(' ')[^2], CultureInfo.InvariantCulture), measure(program));

                Wait(10);
            }

            throw new TimeoutException($"{scene} never showed a picture.");
        }
        finally
        {
            program.Kill();
            program.WaitForExit();
        }
    }

    private static void Wait(int milliseconds) => Task.Delay(milliseconds).Wait();
}
