namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>One step at a feeding station: somebody comes, eats, and can be greeted.</summary>
public sealed class FeedStationTimerData
{
    /// <summary>He is there.</summary>
    internal bool isHotspotEnabled;

    /// <summary>He can still be greeted.</summary>
    public bool isEnableTagMe;

    public string idleAnimationName = "";
    public string tagMeNonRewardAnimationName = "";
    public string tagMeNonRewardExitAnimationName = "";
    public string tagMeRewardAnimationName = "";
    public string tagMeRewardExitAnimationName = "";
    public string disturbAnimationName = "";
    public string disturbExitAnimationName = "";
    public ActionList? onActTriggerCompleteActionList;
    public ActionList? onIdleTriggerCompleteActionList;
    public ActionList? onTagmeTriggerCompleteActionList;
    public ActionList? onDisturbTriggerCompleteActionList;
    public TagMeInfo? tagMeInfo;
}

/// <summary>How he is greeted, and what he gives for it.</summary>
public sealed class TagMeInfo
{
    /// <summary>He leaves something; otherwise the knight says something.</summary>
    public bool isRewardCollectible;

    [KnownNumber("item")] public int itemId;

    /// <summary>Seconds for which he waits.</summary>
    public int timerCount = 5;

    /// <summary>In units, flat.</summary>
    public float distanceFromPlayer = 3;

    public Clip? audioClip;
    public Color normalButtonColor = Color.White;
    public Color disabledButtonColor = Color.Gray;
    public ActionList? knightChatActionList;

    /// <summary>Played after the last greeting of all.</summary>
    public ActionList? onCompleteActionList;
}
