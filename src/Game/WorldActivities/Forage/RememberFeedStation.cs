/*
 * Carries two flags of a FeedStation into a data record with Save, and back onto the station with
 * Restore.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.Forage;

public sealed class FeedStationData : RememberData
{
    public bool collectibleAccepted;
    public bool isHotspotEnabled;
}

public sealed class RememberFeedStation : RememberSibling<FeedStation, FeedStationData>
{
    protected override void Save(FeedStationData data) =>
        (data.collectibleAccepted, data.isHotspotEnabled) =
        (Sibling.collectibleAccepted, Sibling.isHotspotEnabled);

    /// <summary>
    /// Mirrors Save field by field: a flag added to only one of the two would not survive the round
    /// trip.
    /// </summary>
    protected override void Restore(FeedStationData data)
    {
        (Sibling.collectibleAccepted, Sibling.isHotspotEnabled) = (data.collectibleAccepted, data.isHotspotEnabled);
        Run.Log.Write("RememberFeedStation LoadData Executed");
    }
}
