/*
 * Sets the display flag of one entry in AnnouncementManager's notification data and, when it is
 * hung up, tells those who listen.
 */
namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Hangs news on the notice board, or takes them down.</summary>
[Title("Announce Dashboard Notification")]
public sealed class ActionAnnounceNotification : AdventureAction
{
    public AnnounceGoal messageToSend;

    [Parameter(nameof(goalParameterID)), GoalNumber] public int goalIndex;
    public int goalParameterID = -1;

    protected override void Act()
    {
        // The data may still be empty at this point, so it is requested before the lookup;
        // otherwise each number would end in the warning below.
        if (AnnouncementManager.NotificationSaveData.Count == 0)
        {
            Run.Log.Write("Notification issue: notification data count 0");
            AnnouncementManager.Instance.SetNotificationSaveDataInfo();
        }

        if (AnnouncementManager.NotificationSaveData.ElementAtOrDefault(goalIndex) is not { } news)
        {
            Run.Log.Write($"There are no news {goalIndex}.", LogType.Warning);
            return;
        }

        // Taking news down changes the flag silently; OnNewsHung is raised only for hanging, even
        // if the entry was already up.
        news.displayNotification = messageToSend == AnnounceGoal.Announce;
        if (news.displayNotification)
            AnnouncementManager.OnNewsHung?.Invoke();
    }
}
