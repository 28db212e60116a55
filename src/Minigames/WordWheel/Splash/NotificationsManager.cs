/*
 * Asks the device for a reminder whenever the component is created, with one of the messages
 * picked at random. A flag in the preferences tells whether this was done before, and only then is
 * a cancel asked for first.
 */
using System.Collections.Immutable;

namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>Two days after the last visit the device reminds of the game.</summary>
public sealed class NotificationsManager : Component
{
    private const int Reminder = 1554400;
    /// <summary>
    /// 48 hours * 3600.
    /// </summary>
    private const int Later = 172800; // seconds

    private static readonly ImmutableArray<string> messages = ["New world cuisines are waiting. Hurry up!", "The words are impatient to be discovered!", "Pick up the pace and reveal new dishes with new words!"];

    public void SetNottification(int timeOffset, string title, string message, int id) => Buzz.Remind($"{title}: {message} ({id})", TimeSpan.FromSeconds(timeOffset));

    public void CancelNottificationWithID(int id) => Buzz.Forget($"{id}");

    public void CancelAllNotifications() { }
    public void RegisterForLocalNottifications() { }

    protected override void OnCreated()
    {
        // Has to be read before the flag is set below, or the very first visit would cancel as
        // well.
        if (Run.Preferences.Has("NotificationsSet"))
            CancelNottificationWithID(Reminder);
        Run.Preferences.Set("NotificationsSet", 1);
        Run.Preferences.Save();
        SetNottification(Later, "Glyphpot: Word Search Puzzle", Run.Random.Pick(messages), Reminder);
    }
}
