namespace Lumenwise.App;

/// <summary>Finds authored files: in the folder that the command line names, then in the game's own.</summary>
internal sealed class ContentFolders(string? first)
{
    private readonly string[] folders = [.. first is null ? [] : new[] { Path.GetFullPath(first) }, FindOwn()];

    /// <summary>None if there is no such file.</summary>
    public byte[]? Read(string path)
    {
        foreach (var folder in folders)
            if (Path.Combine(folder, path) is var file && File.Exists(file))
                return File.ReadAllBytes(file);

        return null;
    }

    // Beside the published program, or further up where it runs from its sources.
    private static string FindOwn()
    {
        for (var folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
            if (Path.Combine(folder, "content") is var content && Directory.Exists(Path.Combine(content, "art")))
                return content;

        throw new DirectoryNotFoundException($"The folder \"content\" is missing beside {AppContext.BaseDirectory}.");
    }
}
