/*
 * Carries the sibling's announceDistance into the save record and back, so that a distance set
 * during play is kept.
 */
namespace Lumenwise.Game.WorldState.Records;

public sealed class AnnounceDistanceData : RememberData
{
    public int currentDistance;
}

public sealed class RememberAnnounceDistance : Remember<AnnounceDistanceData>
{
    private AnnounceDistance Sibling => Object.Get<AnnounceDistance>()!;

    protected override void Save(AnnounceDistanceData data) => data.currentDistance = Sibling.announceDistance;
    /// <summary>
    /// Sets the number alone: this starts no look and no watch.
    /// </summary>
    protected override void Restore(AnnounceDistanceData data) => Sibling.announceDistance = data.currentDistance;
}
