using System.Globalization;
using Lumenwise.Game;

namespace Lumenwise.App;

/// <summary>
/// Keeps what the game tells its makers in the player's data folder, with the file of the time before. Where nothing can be written it is silent:
/// that must not end the game.
/// </summary>
internal sealed class LogFile : IDisposable
{
    private readonly string path;
    private readonly string before;
    private StreamWriter? file;

    public LogFile(string folder)
    {
        (path, before) = (Path.Combine(folder, "log.txt"), Path.Combine(folder, "log.before.txt"));
        try
        {
            Disk.MakeFolder(folder);
            HeldFiles.Free(before);
            if (File.Exists(path))
                File.Move(path, before, overwrite: true); // if another program has it there is no log this time: the title must not wait for that
            // Without a buffer: what found no room would be tried again with each line, and at the end.
            file = new StreamWriter(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0)) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The title tells that nothing can be kept.
        }
    }

    /// <summary>The first line tells which game this is.</summary>
    public void Follow(Run run)
    {
        run.Log.Forgotten += () =>
        {
            Forget();
            run.Log.Write(Edition.Name);
        };
        run.Log.Written += (type, line) =>
        {
            try
            {
                file?.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{run.Clock.RealTime:0.000} {type}: {line}"));
            }
            catch (IOException)
            {
                // The disk is full. The next line may find room again.
            }
        };
        run.Log.Write(Edition.Name);
    }

    /// <summary>A game that ends later may go on talking.</summary>
    public void Dispose()
    {
        file?.Dispose();
        file = null;
    }

    private void Forget()
    {
        if (file is null)
            Disk.Delete(path); // it is of the time before
        else
            file.BaseStream.SetLength(0);
        Disk.Delete(before);
    }
}
