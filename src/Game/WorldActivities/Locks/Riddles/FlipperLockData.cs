using Lumenwise.Game.Media;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

public sealed class FlipperLockData
{
    /// <summary>After a wrong answer the letters fall over once more.</summary>
    public bool multipleAttempt;

    public bool spellLock;

    /// <summary>The words that it practises.</summary>
    public List<Spells> spell = [];

    /// <summary>Where it hangs.</summary>
    public string lockName = "";

    public string sucessScreenText = "";

    /// <summary>There is no feast, only the way on.</summary>
    public bool removeUnlockPanel;

    public string lockScreenText = "";

    /// <summary>Of the plate.</summary>
    public Color flipperBorderColor;

    public ActionList? actionListOnComplete;

    /// <summary>After a wrong answer, if there is only one.</summary>
    public ActionList? actionListOnSingleAttempt;

    public SimpleCardImageData activitySpriteData = new();
    public List<FlipperLockProperties> flipperLockProperties = [];
}

/// <summary>A row of letters.</summary>
public sealed class FlipperLockProperties
{
    /// <summary>Stands before them: a picture of the word, if there is one.</summary>
    public string lockText = "";

    public List<FlipButtonProps> buttonProperties = [];
}

public sealed class FlipButtonProps
{
    public string text = "";
    public Color bGColor;
    public Clip? audioClip;
}
