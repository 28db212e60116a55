namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>How often the knight has said where a thing went. Stored: names and order stay.</summary>
public sealed class FeedbackInfo
{
    public bool isFeedbackPlayingLimitReached;
    public bool isAlreadySaved;
    public int backPackFeedbackPlayingLimit = 2;
    public int backPackfeedbackPlayedCount;
    public int cabinetFeedbackPlayingLimit = 3;
    public int cabinetFeedbackPlayedCount;

    /// <summary>Kept as it is. Nobody says it.</summary>
    public string feedbackLine = "";

    /// <summary>Counts one more, unless he has said it often enough.</summary>
    internal bool CountFeedback(bool isBackpack)
    {
        ref var count = ref isBackpack ? ref backPackfeedbackPlayedCount : ref cabinetFeedbackPlayedCount;
        var limit = isBackpack ? backPackFeedbackPlayingLimit : cabinetFeedbackPlayingLimit;
        if (count >= limit)
            return false;

        count++;
        isFeedbackPlayingLimitReached = count >= limit;
        return true;
    }
}
