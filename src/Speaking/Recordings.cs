using NVorbis;

namespace Lumenwise.Speaking;

/// <summary>A folder of sounds. Each file says who speaks, and what is heard.</summary>
internal sealed class Recordings(string folder)
{
    // Lessons keep their recordings in bundles of their own.
    private readonly Dictionary<string, string> bundled = Directory.Exists($"{folder}/../media")
        ? Directory.EnumerateFiles($"{folder}/../media", "*.ogg", SearchOption.AllDirectories).ToDictionary(file => Path.GetFileNameWithoutExtension(file))
        : [];

    /// <summary>What is said in the game, and that by nobody, or still in other words: such a line with its table.</summary>
    public static IEnumerable<(string Table, Line Line)> FindMissing(string content, Cast cast)
    {
        string[] silent = ["animations", "art", "bundles", "instruments", "sounds"];
        var shared = new Recordings(Path.Combine(content, "sounds"));
        var village = Directory.GetDirectories(content).Where(folder => !silent.Contains(Path.GetFileName(folder))).SelectMany(LinesBelow);
        var games = Directory.GetDirectories(Path.Combine(content, "bundles")).Select(game => (Own: new Recordings(Path.Combine(game, "sounds")), Lines: LinesBelow(game)));

        // A text can be written in two ways.
        return village.GroupBy(said => said.Line.Clip).AsParallel().AsOrdered().Where(said => !said.Any(one => shared.Has(one.Line))).Select(said => said.First())
            .Concat(games.AsParallel().AsOrdered().SelectMany(game => game.Lines.Where(said => !(File.Exists(game.Own.FileOf(said.Line)) ? game.Own : shared).Has(said.Line))));

        IEnumerable<(string Table, Line Line)> LinesBelow(string folder) =>
            from table in Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            where Path.GetExtension(table) is ".json" or ".xml" && !Line.IsOnlyRead(table)
            from line in Line.In(table, cast)
            select (table, line);
    }

    /// <summary>Whether the recording is there, with the same words from the same person.</summary>
    public bool Has(Line line)
    {
        if (!File.Exists(FileOf(line)))
            return false;

        using var recording = new VorbisReader(FileOf(line));
        return recording.Tags.Artist == line.Speaker && recording.Tags.Title == HeardText.Of(line.Text);
    }

    public string FileOf(Line line) => bundled.GetValueOrDefault(line.Clip) ?? Path.Combine(folder, $"{line.Clip}.ogg");
}
