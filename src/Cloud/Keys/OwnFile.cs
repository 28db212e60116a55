namespace Lumenwise.Cloud.Keys;

/// <summary>Files that nobody but their owner can read.</summary>
internal static class OwnFile
{
    /// <summary>A program that ends in the middle of this leaves the old file.</summary>
    public static void Write(string path, byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = $"{path}.new";
        Disk.Delete(fresh); // its rights would stay as they are
        var settings = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        // On Windows the folder of a user's own data keeps others out.
        if (!OperatingSystem.IsWindows())
            settings.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(fresh, settings))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        HeldFiles.Change(path, () => File.Move(fresh, path, overwrite: true));
    }
}
