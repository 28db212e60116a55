using System.Globalization;
using System.Text.RegularExpressions;

namespace Lumenwise.Benchmarks;

/// <summary>How smoothly a walk through the village and all small games goes: its log tells.</summary>
internal static partial class Walk
{
    private const string Begin = "benchmarks/walk.txt";

    // Other programs only make a frame longer: the best stay in each scene counts.
    private const int Walks = 3;

    /// <param name="program">The published one.</param>
    /// <param name="data">A folder for what the player leaves behind.</param>
    public static IEnumerable<Result> Measure(string program, string data)
    {
        var walks = Enumerable.Range(0, Walks).Select(number => Play(program, Path.Combine(data, $"walk-{number}"))).ToList();
        var best = Enumerable.Range(0, walks[0].Count)
            .Select(scene => new Stay(walks[0][scene].Scene, walks.Min(walk => walk[scene].Opening), walks.Min(walk => walk[scene].Late), walks[0][scene].Frames)).ToList();
        var slowest = best.Skip(1).MaxBy(stay => stay.Opening)!; // the first one comes with the start of the program
        var latest = best.MaxBy(stay => stay.Late)!;
        return
        [
            new Result($"change to {slowest.Scene}", slowest.Opening, "s", 0.1),
            new Result($"late frames, most of them in {latest.Scene}", 100 * best.Sum(stay => stay.Late) / best.Sum(stay => stay.Frames), "%", 1),
        ];
    }

    private static List<Stay> Play(string program, string data)
    {
        var script = $"{data}.txt";
        File.WriteAllText(script, File.ReadAllText(Begin) + Places.Visit("wait 0.5") + Places.VisitGames("wait 0.5"));
        using var player = Children.Start(program, "script", script, "--window", "--data", data);
        player.StandardOutput.ReadToEnd();
        player.WaitForExit();
        return [.. File.ReadLines(Path.Combine(data, "log.txt")).Select(line => Story().Match(line)).Where(match => match.Success)
            .Select(match => new Stay(match.Groups[1].Value, Number(match, 2), Number(match, 3), Number(match, 4)))];
    }

    private static double Number(Match match, int group) => double.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"Log: (.+) opened in ([\d.]+) s, (\d+) of (\d+) frames were late")]
    private static partial Regex Story();

    /// <param name="Opening">Seconds until its first picture.</param>
    private sealed record Stay(string Scene, double Opening, double Late, double Frames);
}
