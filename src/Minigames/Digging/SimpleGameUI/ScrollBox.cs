namespace Corvane.SimpleGameUI;

/// <summary>A page of texts and pictures, written line by line in a file, for each look of the game. Where a line can't be read, the page ends.</summary>
public sealed class ScrollBox : Component
{
    public bool allCaps;

    /// <summary>What the page names. That of the game's look takes its place.</summary>
    public AssetBank? assetBank;

    /// <summary>One page for each look.</summary>
    public List<AssetBankMinigameVariationInfo> assetBankMinigameVariationInfo = [];

    /// <summary>Its first letter stands between a text and its address.</summary>
    public string dataBreak = "&";

    public bool horizontal;

    /// <summary>In a text: here a new line begins.</summary>
    public string lineBreak = "|";

    /// <summary>The file of the page, without its ending.</summary>
    [FileName(".txt")] public string script = "";

    /// <summary>With what it begins; empty for its top.</summary>
    public string start = "";

    public bool vertical = true;

    /// <summary>All that stands on it.</summary>
    public GameObject content { get; private set; } = null!;

    /// <summary>So much of it is written, in view points.</summary>
    public float contentHeight { get; internal set; }

    public int minigameVariationIndex { get; private set; }

    internal Vector2 Size => Object.Frame!.Size;

    /// <summary>Scrolls to a line of text, or to a picture by its name.</summary>
    public void SetPosition(string name)
    {
        foreach (var entry in content.Children)
            if (entry.Name == name)
            {
                content.Position = new Vector3(entry.Position.X, Size.Y / 2 - entry.Position.Y - (entry.Get<Label>()?.size ?? 0) / 2, entry.Position.Z);
                return;
            }
    }

    public bool IsMouseOver()
    {
        var (at, box) = (Object.Frame!.FromView(Run.Input.Pointer), Object.Frame!.Box);
        return at.X >= box.Min.X && at.X < box.Max.X && at.Y >= box.Min.Y && at.Y < box.Max.Y;
    }

    protected override void OnCreated()
    {
        content = new GameObject("Content", Object);
        content.Add(new Frame { size = Size });
        minigameVariationIndex = (int)MinigamesManager.MinigameVersion;
        if (assetBankMinigameVariationInfo.Count > 0)
            (script, assetBank) = (assetBankMinigameVariationInfo[minigameVariationIndex].script, assetBankMinigameVariationInfo[minigameVariationIndex].assetBank);
    }

    protected override void OnFirstFrame()
    {
        new PageWriter(this).Write(AssetBank.Read(Run, script));
        if (start != "")
            SetPosition(start);
    }
}

/// <summary>The page of one look.</summary>
public sealed class AssetBankMinigameVariationInfo
{
    public AssetBank? assetBank;

    /// <summary>For whoever writes it.</summary>
    public string name = "";

    [FileName(".txt")] public string script = "";
}
