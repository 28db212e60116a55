namespace Lumenwise.Game.Interface;

public enum InGameUINotifications { Map, News, Leaderboard }

/// <summary>What lies over the world while the child plays: goal, clue, lamps and news.</summary>
public sealed class InGameUI : Component
{
    private static readonly PerRun<bool> isMapUnlocked = new();

    /// <summary>A new map waits to be looked at.</summary>
    public static ref bool IsMapUnlocked => ref isMapUnlocked.Value;

    public static void AnnounceGoalAvailable(bool available, int index) { }

    public static void TurnOnNotificationPanel(InGameUINotifications notification) { }

    public static void CheckForNotification() { }

    public IEnumerator<Wait> AnimateKnightChartIcon(string activityName, string activityID)
    {
        yield break;
    }
}
