using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>The story's adventures, and the badges for whoever comes back after a while.</summary>
public sealed class AdventuresManager : Component
{
    /// <summary>In the order of the story.</summary>
    public List<AdventureData> adventureData = [];

    /// <summary>How long a badge rests.</summary>
    public DateTimeClass badgeTimer = new();

    /// <summary>One for each place that has one.</summary>
    public List<BadgeInfo> badgeInfo = [];

    /// <summary>In UTC. It belongs to the child: a load sets it.</summary>
    public DateTime lastBadgeCompletedTime;

    private bool isBadgeTimerCompleted;

    /// <summary>What the child has got since a badge was last complete.</summary>
    public List<TakenGift> TakenGifts { get; set; } = [];

    /// <summary>Whether a badge waits. The clock is asked once: when the child first wants to know after a load.</summary>
    public bool IsBadgeTimerCompleted
    {
        get
        {
            if (!isBadgeTimerCompleted) // the game may stay open for days
                CheckBadgeTimerCompleted();
            return isBadgeTimerCompleted;
        }
        set => isBadgeTimerCompleted = value;
    }

    /// <summary>Whether gifts wait in the place on screen.</summary>
    public bool HasGifts => IsBadgeTimerCompleted && GetCurrentSceneBadgeInfo() is not null;

    /// <summary>Of the adventure that the child is in. Behind the last one there is none: it stays there.</summary>
    public int CurrentIndex => Math.Clamp(Run.Story.CurrentAdventure, 0, adventureData.Count - 1);

    public AdventureData Current => adventureData[CurrentIndex];

    // A computer with a flat battery begins each day in the same minute, years ago, until the net tells it the time.
    public void CheckBadgeTimerCompleted() =>
        isBadgeTimerCompleted = lastBadgeCompletedTime - Run.Clock.UtcNow > TimeSpan.FromDays(1) || badgeTimer.IsOver(ref lastBadgeCompletedTime, Run.Clock.UtcNow);

    public BadgeInfo? GetCurrentSceneBadgeInfo()
    {
        foreach (var badge in badgeInfo) // the book's mark asks in each frame: so it leaves no garbage
            if (badge.sceneName == Run.Scenes.Current.Name)
                return badge;

        return null;
    }

    /// <summary>Of the child who plays now. Without one, the first badge rests from now on.</summary>
    public void Restore(DateTime completed)
    {
        lastBadgeCompletedTime = completed == default ? Run.Clock.UtcNow : completed;
        isBadgeTimerCompleted = false;
    }

    /// <summary>Whether the child has already got this gift of the place on screen. It comes once, however often he looks at those that are left.</summary>
    public bool IsTaken(BadgeRewardInfo gift) => TakenGifts.Exists(taken => taken.sceneName == Run.Scenes.Current.Name && taken.rewardItemId == gift.rewardItemId);

    public void NoteTaken(BadgeRewardInfo gift) => TakenGifts.Add(new TakenGift { sceneName = Run.Scenes.Current.Name, rewardItemId = gift.rewardItemId });

    /// <summary>All gifts were taken. The next time there are new ones.</summary>
    public void CompleteBadge()
    {
        TakenGifts = [];
        lastBadgeCompletedTime = Run.Clock.UtcNow;
        isBadgeTimerCompleted = false;
    }

    protected override void OnCreated() => Restore(lastBadgeCompletedTime);
}

public sealed class AdventureData
{
    public required string adventureTitleText;
    public required AdventureDetails adventureDetails;
}

public sealed class AdventureDetails
{
    /// <summary>As the parents' report calls it.</summary>
    public EventAdventureData adventureActivityID;

    public required string adventureText;
    public required Art adventureImage;

    /// <summary>Played when the child goes on from its card.</summary>
    public ActionList? actionListToRunOnContinue;
}

/// <summary>A friend is glad that the child is back, and has some things for it.</summary>
public sealed class BadgeInfo
{
    [SceneName] public required string sceneName;
    public required string label;
    public required Art badge;
    public required Art badgeAsleep;
    public required Art avatarImage;

    /// <summary>How many of the gifts there are.</summary>
    public int totalRewardCount = 5;

    public List<BadgeRewardInfo> badgeRewardInfo = [];
    public required string welcomeBackText;
    public Clip? welcomeAudioClip;
    public Clip? rewardBlinkAudioClip;
    public Clip? completionPanelAudioClip;
}

public sealed class BadgeRewardInfo
{
    public required string rewardName;
    [KnownNumber("item")] public int rewardItemId;

    /// <summary>From the middle of what the child sees.</summary>
    public Vector2 rewardItemPosition;
}

/// <summary>Names are stored: they stay.</summary>
public sealed class TakenGift
{
    public string sceneName = "";
    public int rewardItemId;
}
