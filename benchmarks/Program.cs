// Measures what a player would feel, on this machine:  dotnet run -c Release --project benchmarks
// One line a figure, and 1 as exit code where one is over its limit. Words after "--" choose some of them.

using Lumenwise.Benchmarks;

if (args is ["crowd-in-window"])
{
    CrowdWindow.Measure();
    return 0;
}

using var screen = HiddenScreen.Open();
(string Name, Func<IEnumerable<Result>> Measure)[] all =
[
    ("frame", Frames.Measure), ("games", Games.Measure), ("save", Saves.Measure), ("crowd", Crowd.Measure), ("program", PublishedProgram.Measure),
];
var isSlow = false;
foreach (var result in all.Where(one => args.Length == 0 || args.Contains(one.Name)).SelectMany(one => one.Measure()))
{
    Console.WriteLine(result);
    isSlow |= result.Value > result.Limit;
}

return isSlow ? 1 : 0;
