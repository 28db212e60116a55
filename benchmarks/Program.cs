// Measures what a player would feel, on this machine:  dotnet run -c Release --project benchmarks
// One line a figure, and 1 as exit code where one is over its limit. Words after "--" choose some of them.

using Lumenwise.Benchmarks;

if (args is ["crowd-in-window"])
{
    CrowdWindow.Measure();
    return 0;
}

List<Result> results = [];
if (IsWanted("frame"))
    results.AddRange(Frames.Measure());
if (IsWanted("garbage"))
    results.AddRange(Garbage.Measure());
if (IsWanted("games"))
    results.AddRange(Games.Measure());
if (IsWanted("save"))
    results.AddRange(Saves.Measure());
if (IsWanted("crowd"))
    results.AddRange(Crowd.Measure());
if (IsWanted("program"))
    results.AddRange(PublishedProgram.Measure());

foreach (var result in results)
    Console.WriteLine(result);
return results.Exists(result => result.Value > result.Limit) ? 1 : 0;

bool IsWanted(string name) => args.Length == 0 || args.Contains(name);
