/*
 * Carries the sibling's state, timer, readiness flag and reset moment into the data on save, and
 * back on restore. State and flag are plain copies; the timer passes through Moments.NotLater on
 * its way back, and the reset moment travels as text. activateTimer takes part in neither
 * direction.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Timers;

public sealed class ActivityReadinessData : RememberData
{
    public ActivityState currentActivityState;

    /// <summary>Always 0: the authored one counts.</summary>
    public float activateTimer;

    public double activityCurrentTimer;
    public bool activatebasedOfReadiness;

    /// <summary>In Unix milliseconds.</summary>
    public string timeToReset = "";
}

public sealed class RememberActivityReadiness : RememberSibling<ActivityReadiness, ActivityReadinessData>
{
    protected override void Save(ActivityReadinessData data)
    {
        data.currentActivityState = Sibling.currentActivityState;
        data.activityCurrentTimer = Sibling.currentTimer;
        data.activatebasedOfReadiness = Sibling.activateBasedOfReadinessOnly;
        // Restore reads this text with Util.ToUtc, so the two conversions must change together.
        data.timeToReset = Util.ToUnixMilliseconds(Sibling.resetDateTime);
    }

    protected override void Restore(ActivityReadinessData data)
    {
        Sibling.currentActivityState = data.currentActivityState;
        Sibling.currentTimer = Moments.NotLater(data.activityCurrentTimer);
        Sibling.activateBasedOfReadinessOnly = data.activatebasedOfReadiness;
        Sibling.resetDateTime = Util.ToUtc(data.timeToReset);
        Run.Log.Write($"ActivityReadiness timeToReset - {data.timeToReset}");
    }
}
