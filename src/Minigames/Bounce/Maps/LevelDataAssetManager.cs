using System.Text;

namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>The maps of all levels, in their order.</summary>
public sealed class LevelDataAssetManager : Component
{
    /// <summary>Files in the bundle.</summary>
    public List<string> LevelAssets = [];

    /// <summary>Opens maps that are enciphered.</summary>
    public string EncryptKey = "";

    public int numLevel() => LevelAssets.Count;

    /// <summary>The text of a map.</summary>
    public string Read(string asset) =>
        Encoding.UTF8.GetString(Run.Content.Read(asset) ?? throw new ContentException($"There is no map \"{asset}\"."));
}
