using System.Text;

namespace Corvane.SimpleGameUI;

/// <summary>What a page can name: letters, pictures, texts. Of two with one name only the first is ever found.</summary>
public sealed class AssetBank : Component
{
    public List<BankAsset> assets = [];

    public BankAsset? Get(string name) => assets.Find(asset => asset.name == name);

    public BankFont? GetFont(string name) => Get(name) as BankFont;

    public Art? GetSprite(string name) => (Get(name) as BankSprite)?.art;

    /// <summary>Here a picture is a picture, whatever it is used for.</summary>
    public Art? GetTexture2D(string name) => GetSprite(name);

    public Art? GetImage(string name) => GetSprite(name);

    public string? GetTextAsset(string name) => Get(name) is BankText text ? Read(Run, text.file) : null;

    /// <summary>A text of the bundle by its path, without its ending. Empty if there is none.</summary>
    internal static string Read(Run run, string file) => run.Content.Read($"{file}.txt") is { } bytes ? Encoding.UTF8.GetString(bytes) : "";
}

/// <summary>Something with the name by which a page calls it.</summary>
public abstract class BankAsset
{
    public required string name;
}

/// <summary>There is one typeface, in two weights.</summary>
public sealed class BankFont : BankAsset
{
    public bool isBold;
}

public sealed class BankSprite : BankAsset
{
    public required Art art;
}

public sealed class BankText : BankAsset
{
    /// <summary>Without its ending, as "pages/garden".</summary>
    [FileName(".txt")] public required string file;
}
