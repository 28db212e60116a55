/*
 * Restarts the count on each frame in which something is held; once idleTimer is over, plays the
 * list one time and waits for the next touch before it can play again.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Plays a piece of the story when the child has touched nothing for a while.</summary>
public sealed class IdleNotification : Component
{
    public DateTimeClass idleTimer = new();
    public ActionList? runActionListAfterIdleTimeComplete;

    /// <summary>
    /// True from the start, so the notice can come before the first touch.
    /// </summary>
    private bool canCheckForIdleTime = true;

    /// <summary>In local time.</summary>
    private DateTime lastIdleTime;

    protected override void OnCreated() => lastIdleTime = Run.Clock.Now;

    protected override void OnFrame()
    {
        if (Run.Input.IsAnythingHeld)
        {
            (canCheckForIdleTime, lastIdleTime) = (true, Run.Clock.Now);
            return;
        }

        var story = Run.Story;
        // A notice held back by the story leaves lastIdleTime alone, so the blocked time counts as
        // idle too.
        if (!canCheckForIdleTime
            || !story.IsGameInProgress
            || story.IsIdleNoticeOff
            || story.IsPlayerHidden
            || !idleTimer.IsOver(ref lastIdleTime, Run.Clock.Now))
            return;

        (canCheckForIdleTime, lastIdleTime) = (false, Run.Clock.Now);
        runActionListAfterIdleTimeComplete?.Play();
    }
}
