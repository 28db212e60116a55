using System.Globalization;

namespace Lumenwise.App;

/// <summary>Keeps what the game tells its makers in the player's data folder, with the file of the time before.</summary>
internal sealed class LogFile : IDisposable
{
    private readonly StreamWriter file;

    public LogFile(string folder)
    {
        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, "log.txt");
        if (File.Exists(path))
            File.Move(path, Path.Combine(folder, "log.before.txt"), overwrite: true);
        file = new StreamWriter(path) { AutoFlush = true };
    }

    public void Follow(Run run) => run.Log.Written += (type, line) =>
        file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{run.Clock.RealTime:0.000} {type}: {line}"));

    public void Dispose() => file.Dispose();
}
