/*
 * Hands out the flag for a new map by reference, so that callers read and set it through one
 * property; the icon's animation ends at once, without a wait.
 */
namespace Lumenwise.Game.Interface;

public enum InGameUINotifications { Map, News, Leaderboard }

// What is new.
public sealed partial class InGameUI
{
    private static readonly PerRun<bool> isMapUnlocked = new();

    /// <summary>A new map waits to be looked at.</summary>
    public static ref bool IsMapUnlocked => ref isMapUnlocked.Value;

    public static void TurnOnNotificationPanel(InGameUINotifications notification) { }

    public static void CheckForNotification() { }

    public IEnumerator<Wait> AnimateKnightChartIcon(string activityName, string activityID)
    {
        yield break;
    }
}
