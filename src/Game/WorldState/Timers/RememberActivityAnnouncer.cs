/*
 * Copies the sibling's announceDistance into the data on save and writes it back on restore,
 * replacing whatever the sibling held until then.
 */
namespace Lumenwise.Game.WorldState.Timers;

public sealed class ActivityAnnouncerData : RememberData
{
    public float announceDistance;
}

public sealed class RememberActivityAnnouncer : RememberSibling<ActivityAnnouncer, ActivityAnnouncerData>
{
    protected override void Save(ActivityAnnouncerData data) => data.announceDistance = Sibling.announceDistance;
    protected override void Restore(ActivityAnnouncerData data) => Sibling.announceDistance = data.announceDistance;
}
