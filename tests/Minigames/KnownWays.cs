namespace Lumenwise.Tests.Minigames;

/// <summary>
/// Ways through levels that were found once, so that a test only has to go them again: a file for each game in "ways", a line for each level.
/// A test notes one only when it was asked to search; it is committed with the level.
/// </summary>
internal sealed class KnownWays(string game)
{
    private static readonly Lock writing = new();

    private readonly string file = Path.Combine(TestRun.ContentFolder(), "../tests/Minigames/ways", $"{game}.txt");

    /// <summary>The way through this level, or none.</summary>
    public string? Find(string level)
    {
        lock (writing)
            return Read().GetValueOrDefault(level);
    }

    public void Note(string level, string way)
    {
        lock (writing)
        {
            var ways = Read();
            ways[level] = way;
            File.WriteAllLines(file, ways.Select(known => $"{known.Key}: {known.Value}"));
        }
    }

    private SortedDictionary<string, string> Read() =>
        new(File.Exists(file) ? File.ReadLines(file).Select(line => line.Split(": ", 2)).ToDictionary(parts => parts[0], parts => parts[1]) : [], StringComparer.Ordinal);
}
