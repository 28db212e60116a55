/*
 * Collects the lines of all given tables, picks those that have no recording or are named by
 * --again, and lets the studio record them in parallel. A table, name or clip that fails is
 * reported and counted while the others go on, and one failure is enough for exit code 1. The
 * counters are shared by the threads, so they are raised through Interlocked.
 */
using System.ComponentModel;
using System.Text.Json;
using Lumenwise.Speaking;
using Lumenwise.Voice;

// Speaks every line of the tables into a folder of sounds. What is there already stays.
const string Usage = """
    usage: voice SOUNDS TABLE... [--again NAME]...      for instance: voice content/sounds content/templates/{,*/}*.json
      --again NAME   records a clip anew, or all that somebody says in these tables
    """;

List<string> files = [], again = [];
for (var place = 0; place < args.Length; place++)
    if (args[place] == "--again" && place + 1 < args.Length)
        again.Add(args[++place]);
    else
        files.Add(args[place]);
// The first name is the folder of sounds, so at least one table must follow. An --again with
// nothing behind it lands among the files and is caught here by its dashes.
if (files.Count < 2 || files.Exists(file => file.StartsWith("--")))
{
    Console.Error.WriteLine(Usage);
    return 1;
}

var home = FindHome();
var cast = Cast.Read(Path.Combine(home, "cast.json"));
var studio = new Studio(cast, Path.Combine(home, "models"), files[0]);
int done = 0, failed = 0;

// One line for each clip, so that no two threads write the same file. ToList reads the tables here
// and once: a lazy query would read them, and count their failures, at each use.
var lines = files[1..].Where(table => !Line.IsOnlyRead(table)).SelectMany(LinesIn).DistinctBy(line => line.Clip).ToList();
foreach (var name in again.Where(name => !lines.Exists(line => IsCalled(line, name))))
    Fail(name, "nothing in these tables is called so, and nobody who speaks in them");

var missing = lines.AsParallel().Where(line => again.Exists(name => IsCalled(line, name)) || !studio.Has(line)).ToList();
try
{
    Parallel.ForEach(missing, line =>
    {
        // Covers what concerns one line, such as a text that can't be said. A missing ffmpeg is a
        // Win32Exception, which passes through, stops the loop and arrives outside in an
        // AggregateException.
        try
        {
            studio.Record(line);
            Console.WriteLine($"{Interlocked.Increment(ref done)} of {missing.Count}: {line.Clip} \"{line.Text}\"");
        }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            Fail(line.Clip, e.Message);
        }
    });
}
catch (AggregateException e) when (e.InnerException is Win32Exception)
{
    Console.Error.WriteLine($"{e.InnerException.Message}\nThis needs ffmpeg: apt-get install ffmpeg");
    return 1;
}

Console.WriteLine($"{lines.Count} lines: {lines.Count - missing.Count} were there, {done} recorded, {failed} failed");
return failed == 0 ? 0 : 1;

IEnumerable<Line> LinesIn(string table)
{
    try
    {
        // Line.In returns a finished list, so its errors arise inside this try. Those of a lazy
        // sequence would come only after it.
        return Line.In(table, cast);
    }
    catch (Exception e) when (e is JsonException or IOException)
    {
        Fail(table, e.Message);
        return [];
    }
}

bool IsCalled(Line line, string name) => line.Clip == name || line.Speaker == cast.NameOf(name);

void Fail(string what, string why)
{
    Interlocked.Increment(ref failed);
    Console.Error.WriteLine($"{what}: {why}");
}

// The cast and the models stay where the sources are.
static string FindHome()
{
    // Climbs from the program's folder towards the root, where GetDirectoryName gives null and the
    // loop ends.
    for (var folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
        if (File.Exists(Path.Combine(folder, "cast.json")))
            return folder;

    throw new FileNotFoundException($"There is no cast.json above {AppContext.BaseDirectory}.");
}
