/*
 * Builds its lines anew from AnnouncementManager whenever it is enabled and clears them when
 * disabled, so news that changes while it is open shows only next time.
 */
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldState;

/// <summary>Tells all news that hang on the board, one line each.</summary>
public sealed class LogNotificationPanel : Component
{
    public required Button closeButton;

    /// <summary>Holds the lines.</summary>
    public required GameObject content;

    /// <summary>A label.</summary>
    public required GameObject line;

    protected override void OnEnabled()
    {
        closeButton.Clicked += Close;
        // News and flags belong together by position alone; Zip stops at the shorter list.
        foreach (var (news, flag) in AnnouncementManager.NotificationData.Zip(AnnouncementManager.NotificationSaveData))
            if (flag.displayNotification)
                line.Copy(content).Get<Label>()!.text = news.notificationText;
    }

    protected override void OnDisabled()
    {
        closeButton.Clicked -= Close;
        // Without this the next opening would add the same lines again.
        content.Clear();
    }

    private void Close() => Object.Shown = false;
}
