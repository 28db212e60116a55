/*
 * Carries three flags of a sibling EnergySource through a save. Save leaves currentTimer
 * untouched, so the record keeps its default there, and Restore doesn't read it.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

public sealed class EnergySourceData : RememberData
{
    /// <summary>Always 0: the story's variables tell it.</summary>
    public float currentTimer;

    public bool resetState;
    /// <summary>
    /// Holds the sibling's sendMessageToDuvuz under another name, so both methods must keep this
    /// pairing.
    /// </summary>
    public bool messageNPC;
    public bool breakerOn;
}

public sealed class RememberEnergySource : RememberSibling<EnergySource, EnergySourceData>
{
    protected override void Save(EnergySourceData data) =>
        (data.resetState, data.messageNPC, data.breakerOn) =
        (Sibling.reset, Sibling.sendMessageToDuvuz, Sibling.breakerOn);

    protected override void Restore(EnergySourceData data)
    {
        (Sibling.reset, Sibling.sendMessageToDuvuz, Sibling.breakerOn) = (data.resetState, data.messageNPC, data.breakerOn);
        // Logs the stored flag, after the sibling has taken it over.
        Run.Log.Write($"Reset State is {data.resetState}");
        Run.Log.Write("Running In Load Data");
    }
}
