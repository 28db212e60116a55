/*
 * Saves the sibling's timer, reset moment and status, and restores them; the reset moment is
 * stored as text and dateTimeToReset stays out of both directions.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Timers;

public sealed class ObjectStateData : RememberData
{
    public double currentTimer;

    /// <summary>In Unix milliseconds; in older saves a date.</summary>
    public string timeToReset = "";

    public ObjectStatus currentState;

    /// <summary>Always empty.</summary>
    public DateTime dateTimeToReset;
}

public sealed class RememberObjectState : RememberSibling<ObjectState, ObjectStateData>
{
    protected override void Save(ObjectStateData data) =>
        (data.currentTimer, data.timeToReset, data.currentState) =
        (Sibling.currentTimer, Util.ToUnixMilliseconds(Sibling.resetDateTime), Sibling.objectStatus);

    /// <summary>
    /// The right side is worked out before anything is assigned, so a conversion that throws leaves
    /// the sibling's values as they were.
    /// </summary>
    protected override void Restore(ObjectStateData data) =>
        (Sibling.currentTimer, Sibling.resetDateTime, Sibling.objectStatus) =
        (Moments.NotLater(data.currentTimer), Util.ToUtc(data.timeToReset), data.currentState);
}
