/*
 * Keeps the sibling timer's resetDateTime in the save as text and turns it back into a time on
 * restoring.
 */
using Lumenwise.Game.Accounts;
using Lumenwise.Game.WorldActivities;

namespace Lumenwise.Game.WorldState.Records;

public sealed class SimpleDeviceTimerData : RememberData
{
    /// <summary>In Unix milliseconds; in older saves a date.</summary>
    public string timeToReset = "";
}

public sealed class RememberSimpleTimer : RememberSibling<SimpleDeviceTimer, SimpleDeviceTimerData>
{
    protected override void Save(SimpleDeviceTimerData data) => data.timeToReset = Util.ToUnixMilliseconds(Sibling.resetDateTime);
    /// <summary>
    /// The text may be milliseconds or an older date, so the conversion has to cope with both.
    /// </summary>
    protected override void Restore(SimpleDeviceTimerData data) => Sibling.resetDateTime = Util.ToUtc(data.timeToReset);
}
