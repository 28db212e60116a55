namespace Lumenwise.Game.WorldActivities;

/// <summary>The player's hand.</summary>
public sealed class Handable : Component
{
    private static readonly PerRun<FeedbackInfo> backpackItemFeedbackInfo = new(() => new());
    private static readonly PerRun<FeedbackInfo> cabinetItemFeedbackInfo = new(() => new());

    /// <summary>How often the knight has said that something is in his bag now.</summary>
    public static FeedbackInfo BackpackItemFeedbackInfo
    {
        get => backpackItemFeedbackInfo.Value;
        set
        {
            backpackItemFeedbackInfo.Value = value;
            FirestoreManager.SetFirestoreDataState(FirestoreData.BackPackData, true);
        }
    }

    /// <summary>The same for the cabinet at home.</summary>
    public static FeedbackInfo CabinetItemFeedbackInfo
    {
        get => cabinetItemFeedbackInfo.Value;
        set
        {
            cabinetItemFeedbackInfo.Value = value;
            FirestoreManager.SetFirestoreDataState(FirestoreData.CabinetData, true);
        }
    }
}

/// <summary>Stored: names and order stay.</summary>
public sealed class FeedbackInfo
{
    public bool isFeedbackPlayingLimitReached;
    public bool isAlreadySaved;
    public int backPackFeedbackPlayingLimit = 3;
    public int backPackfeedbackPlayedCount;
    public int cabinetFeedbackPlayingLimit = 3;
    public int cabinetFeedbackPlayedCount;
    public string feedbackLine = "";
}
