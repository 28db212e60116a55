/*
 * Carries a timer's moment of last use through a save as text: Save writes the sibling's
 * resetDateTime as Unix milliseconds, and Restore turns the text back into the UTC time that
 * SimpleDeviceTimer compares with the clock.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.Garden;

public sealed class SimpleDeviceTimerData : RememberData
{
    /// <summary>In Unix milliseconds; in older saves a date.</summary>
    public string timeToReset = "";

    /// <summary>Always empty.</summary>
    public DateTime resetDateTime;
}

public sealed class RememberSimpleTimer : RememberSibling<SimpleDeviceTimer, SimpleDeviceTimerData>
{
    protected override void Save(SimpleDeviceTimerData data) => data.timeToReset = Util.ToUnixMilliseconds(Sibling.resetDateTime);
    protected override void Restore(SimpleDeviceTimerData data) => Sibling.resetDateTime = Util.ToUtc(data.timeToReset);
}
