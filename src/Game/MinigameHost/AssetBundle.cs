namespace Lumenwise.Game.MinigameHost;

/// <summary>The files of a mini-game.</summary>
public sealed record AssetBundle(string Name, Func<string, byte[]?> Read)
{
    /// <summary>A folder of the game's own content, or that folder zipped. Where neither is, it holds nothing.</summary>
    public static AssetBundle Open(Bundle content, string path) =>
        new(path, content.Read(path) is { } zip ? new ContentZip(path, zip).Read : file => content.Read($"{path}/{file}"));
}
