using System.Globalization;

namespace Lumenwise.Benchmarks;

/// <summary>The engine's frame time beside that of the bare libraries, for the same pictures and bodies.</summary>
internal static class Crowd
{
    public static IEnumerable<Result> Measure()
    {
        using var window = Children.Start(Environment.ProcessPath!, "crowd-in-window");
        var words = window.StandardOutput.ReadToEnd().Split(' ');
        window.WaitForExit();
        var (engine, bare) = (Number(words[0]), Number(words[1]));
        Console.WriteLine(FormattableString.Invariant($"crowd through the engine {engine:0.00} ms, straight on the libraries {bare:0.00} ms"));
        return [new Result("crowd", engine / bare, "times the bare libraries", 1.1)];
    }

    private static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);
}
