using System.Collections.Immutable;
using System.Diagnostics;

namespace Lumenwise.Engine.Storage;

/// <summary>
/// Virus scanners, backups and folders that are synchronised open what was just written. On Windows nobody can replace or delete a file meanwhile, or not even read it:
/// here that is tried until they let go.
/// </summary>
public static class HeldFiles
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20); // of large files a slow scanner holds several, one after another
    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(20);

    // How the system says that another program has the file: Windows when it is opened, read, replaced, or changed; Linux, macOS.
    private static readonly ImmutableArray<int> answers =
    [
        unchecked((int)0x80070020), unchecked((int)0x80070021), unchecked((int)0x80070497), unchecked((int)0x80070498), unchecked((int)0x80070499), unchecked((int)0x800704C8), 11, 35,
    ];

    /// <summary>Whether a file could not be opened only because another program has it.</summary>
    public static bool IsHeld(Exception e) => e is IOException && answers.Contains(e.HResult);

    /// <summary>Reads a file. If another program has it for too long, that fails: the file is no damaged one.</summary>
    public static T Read<T>(Func<T> read) => Outwait(read, IsHeld);

    /// <summary>Writes, replaces, moves or deletes a file. Where nobody may do that, or the disk is full, it fails at once.</summary>
    public static void Change(string path, Action change) => Change(path, () =>
    {
        change();
        return true;
    });

    public static T Change<T>(string path, Func<T> change)
    {
        var mayChange = new Lazy<bool>(() => OperatingSystem.IsWindows() && TryFree(path));
        return Outwait(change, e => IsHeld(e) || e is UnauthorizedAccessException && mayChange.Value);
    }

    /// <summary>Takes the mark from files that are read-only: somebody wanted to keep them safe, or they were copied so. Windows neither changes nor replaces such a file.</summary>
    public static void Free(params ReadOnlySpan<string> paths)
    {
        foreach (var path in paths)
            if (new FileInfo(path) is { Exists: true, IsReadOnly: true } file)
                file.IsReadOnly = false;
    }

    private static T Outwait<T>(Func<T> work, Func<Exception, bool> isHeld)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                return work();
            }
            catch (Exception e) when (Stopwatch.GetElapsedTime(start) < patience && isHeld(e))
            {
                Task.Delay(pause).Wait();
            }
        }
    }

    // Windows gives the same answer for a held file as for a locked folder, and for a file that is marked as read-only.
    private static bool TryFree(string path)
    {
        try
        {
            using var trial = new FileStream($"{path}.{Guid.NewGuid():N}", FileMode.CreateNew, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
            Free(path, Path.ChangeExtension(path, ".before"));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
