namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>One screen of words that may stand on their heads: a lock, or a page of a small test.</summary>
public sealed class FlippedPuzzleInfo
{
    /// <summary>Where the lock hangs, or what the page is about.</summary>
    public string name = "";

    /// <summary>A page of a test: nothing is locked, no time runs, and every answer leads on.</summary>
    public bool canBypass;

    /// <summary>The page asks aloud when it opens.</summary>
    public bool playAutoVoiceOver;

    public bool isLastPage;
    public string testSiteId = "";
    public int screenNumber;
    public int totalSpellScore;

    // Both together make a grid.
    public bool horizontalLayout;
    public bool verticalLayout;

    public bool multipleAttempt;
    public bool spellLock;
    public List<Spells> spell = [];
    public string headerText = "";

    /// <summary>In whole seconds.</summary>
    public int countDownTime;

    public OptionSetInfo optionSetInfo = new();

    /// <summary>What lies behind the lock.</summary>
    public Art? activitySprite;

    public ActionList? actionListOnComplete;

    /// <summary>After a wrong answer, if there is only one.</summary>
    public ActionList? actionListOnSingleAttempt;
}

public sealed class OptionSetInfo
{
    public List<OptionsInfo> correctOptions = [];
    public List<OptionsInfo> incorrectOptions = [];
}

public sealed class OptionsInfo
{
    public string text = "";

    /// <summary>The words that a right one stands for.</summary>
    public List<Spells> spell = [];

    /// <summary>What choosing it counts in a test.</summary>
    public int accuracy;
}
