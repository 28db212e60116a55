/*
 * Keeps the sibling's announceDistance as a whole number under the name currentDistance, and
 * writes it back to the sibling on restore.
 */
namespace Lumenwise.Game.WorldState.Timers;

public sealed class AnnounceDistanceData : RememberData
{
    public int currentDistance;
}

public sealed class RememberAnnounceDistance : RememberSibling<AnnounceDistance, AnnounceDistanceData>
{
    protected override void Save(AnnounceDistanceData data) => data.currentDistance = Sibling.announceDistance;
    protected override void Restore(AnnounceDistanceData data) => Sibling.announceDistance = data.currentDistance;
}
