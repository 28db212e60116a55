/*
 * Copies a sibling EnergyDestination's timer and three flags into a data record and back. Save and
 * Restore are mirror images, so a new value needs a field in the record and a place in both, or it
 * is lost on loading.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

public sealed class EnergyDestinationData : RememberData
{
    public double currentTimer;
    public bool oNState;
    /// <summary>
    /// Pairs with the sibling's oFFState, which is spelled differently.
    /// </summary>
    public bool OffState;
    public bool canCheckForTimer;
}

public sealed class RememberEnergyDestination : RememberSibling<EnergyDestination, EnergyDestinationData>
{
    protected override void Save(EnergyDestinationData data) =>
        (data.currentTimer, data.oNState, data.OffState, data.canCheckForTimer) =
        (Sibling.currentTimer, Sibling.oNState, Sibling.oFFState, Sibling.canCheckForTimer);

    /// <summary>
    /// The time goes through Moments.NotLater first; the flags return as stored.
    /// </summary>
    protected override void Restore(EnergyDestinationData data)
    {
        (Sibling.currentTimer, Sibling.oNState, Sibling.oFFState, Sibling.canCheckForTimer) =
            (Moments.NotLater(data.currentTimer), data.oNState, data.OffState, data.canCheckForTimer);
        Run.Log.Write($"Time in Empty is {Run.Clock.GameTime}");
    }
}
