namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>What there is to find in one place, and under what.</summary>
public sealed class ForageUIData
{
    /// <summary>What the heap is made of, behind the things and before them.</summary>
    public List<GameObject> ground = [];

    /// <summary>Good and bad finds are drawn apart, and shares of the columns say how many things there are.</summary>
    public bool usePercentageValue;

    public int debrisCount;
    public int badRewardCount;
    public int goodRewardCount;

    /// <summary>Places in each of the three rows.</summary>
    public int totalColumn;

    // In percent of them.
    public int debrisPercentage;
    public int rewardPercentage;

    public List<DebrisObjectInfo> debrisObjectInfo = [];
    public List<RewardObjectInfo> rewardObjectInfo = [];
    public Clip? openingAudioClip;
    public Clip? dragAudioClip;
    public Clip? rewardPickUpAudioClip;

    /// <summary>The knight has met somebody.</summary>
    public ActionList? actionListOnKnightChat;

    /// <summary>That was nothing to take along.</summary>
    public ActionList? actionListOnBadConsumable;

    /// <summary>Nothing is hidden here any more.</summary>
    public ActionList? actionListOnComplete;

    internal int DebrisCount => Fit(usePercentageValue ? debrisPercentage * totalColumn / 100 : debrisCount);
    internal int RewardCount => Fit(usePercentageValue ? rewardPercentage * totalColumn / 100 : badRewardCount + goodRewardCount);

    // There can't be more of them than places.
    private int Fit(int count) => Math.Min(count, totalColumn);
}

public sealed class DebrisObjectInfo
{
    /// <summary>Seen in the mirror.</summary>
    public bool isFlipX;

    public required Art sprite;
}

public sealed class RewardObjectInfo
{
    public bool isGoodReward;

    /// <summary>It goes into the knight's hand.</summary>
    public bool isRewardCollectable;

    /// <summary>It goes its own way.</summary>
    public bool playRewardAnimation;

    public string animatorName = "";
    public string audioClipName = "";
    [KnownNumber("item")] public int itemId = RuntimeInventory.None;
    public required Art sprite;
}
