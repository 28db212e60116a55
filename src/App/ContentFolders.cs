using Lumenwise.Game.Journal;

namespace Lumenwise.App;

/// <summary>Finds authored files: in the folder that the command line names, then in the game's own.</summary>
internal sealed class ContentFolders(string? first)
{
    /// <summary>None if the command line names no folder.</summary>
    public ContentSource? First { get; } = first is null ? null : ContentSource.Open(first);

    public ContentFolder Own { get; } = new(FindOwn());

    /// <summary>The classes that the village's files name. Those of a mini-game come when it is played.</summary>
    public static ComponentTypes LoadComponents() => ComponentTypes.Of(typeof(GameCloud).Assembly);

    /// <summary>None if there is no such file.</summary>
    public byte[]? Read(string name) => First?.Read(name) ?? Own.Read(name);

    // Beside the published program, or further up where it runs from its sources.
    private static string FindOwn()
    {
        for (var folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
            if (Path.Combine(folder, "content") is var content && Directory.Exists(Path.Combine(content, "art")))
                return content;

        throw new DirectoryNotFoundException($"The folder \"content\" is missing beside {AppContext.BaseDirectory}. Please unpack the whole archive first, and start the game from its new folder.");
    }
}
