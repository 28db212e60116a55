using Lumenwise.Speaking;
using Line = Lumenwise.Speaking.Line;

namespace Lumenwise.App;

/// <summary>Finds lines that somebody still speaks as they were written before, or that nobody speaks. Only beside the sources is it known who should.</summary>
internal static class OldRecordings
{
    /// <summary>Each with file and line.</summary>
    public static IEnumerable<string> FindMistakes(string content)
    {
        var cast = Path.Combine(content, "../tools/voice/cast.json");
        return File.Exists(cast) ? Recordings.FindMissing(content, Cast.Read(cast)).Select(Tell) : [];

        string Tell((string Table, Line Line) missing) =>
            $"content/{Path.GetRelativePath(content, missing.Table).Replace('\\', '/')}:{Find(missing.Table, missing.Line.Text)}: \"{missing.Line.Text}\" is not recorded in these words (docs/sound.md)";
    }

    private static int Find(string table, string text) => Math.Max(0, Array.FindIndex(File.ReadAllLines(table), line => line.Contains(text))) + 1;
}
