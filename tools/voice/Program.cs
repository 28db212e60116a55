using System.ComponentModel;
using Lumenwise.Voice;

// voice SOUNDS TABLE...: speaks every line of the tables into a folder of sounds. What is there already stays.
if (args.Length < 2)
{
    Console.Error.WriteLine("usage: voice SOUNDS TABLE...      for instance: voice content/sounds content/story/*.json");
    return 1;
}

var cast = Cast.Read(Path.Combine(AppContext.BaseDirectory, "cast.json"));
var studio = new Studio(cast, args[0]);
var lines = args[1..].SelectMany(table => Line.In(table, cast)).DistinctBy(line => line.Clip).ToList();
var made = 0;
try
{
    Parallel.ForEach(lines, line =>
    {
        if (studio.Record(line))
            Interlocked.Increment(ref made);
    });
}
catch (AggregateException e) when (e.InnerException is Win32Exception)
{
    Console.Error.WriteLine($"{e.InnerException.Message}\nThis needs flite, praat and ffmpeg: apt-get install flite praat ffmpeg");
    return 1;
}

Console.WriteLine($"{lines.Count} lines, {made} of them new, {lines.Sum(line => new FileInfo(Path.Combine(args[0], $"{line.Clip}.ogg")).Length) / 1000} KB");
return 0;
