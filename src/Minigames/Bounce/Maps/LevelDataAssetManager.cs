using System.Text;

namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>The maps of all levels, in their order.</summary>
public sealed class LevelDataAssetManager : Component
{
    /// <summary>Files in the bundle.</summary>
    [FileName] public List<string> LevelAssets = [];

    /// <summary>Opens maps that are enciphered.</summary>
    public string EncryptKey = "";

    public int numLevel() => LevelAssets.Count;

    /// <summary>For makers: writes all maps enciphered, beside the player's files.</summary>
    [Callable]
    public void EncryptMaps()
    {
        foreach (var asset in LevelAssets)
        {
            Run.Log.Write($"Encrypt file {asset}");
            Write(asset, EncryptKey);
        }

        Run.Log.Write("DONE");
    }

    /// <summary>Gives what it has written.</summary>
    public string Write(string asset, string passPhrase)
    {
        var (folder, code) = (Directory.CreateDirectory(Path.Combine(Run.DataFolder, "maps")).FullName, StringCipher.Encrypt(Read(asset), passPhrase));
        File.WriteAllText(Path.Combine(folder, $"{Path.GetFileNameWithoutExtension(asset)}.txt"), code);
        return code;
    }

    /// <summary>The text of a map.</summary>
    public string Read(string asset) =>
        Encoding.UTF8.GetString(Run.Content.Read(asset) ?? throw new ContentException($"There is no map \"{asset}\"."));
}
