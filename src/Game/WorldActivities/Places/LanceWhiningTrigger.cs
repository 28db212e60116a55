using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The small knight whines while the house is cold.</summary>
public sealed class LanceWhiningTrigger : Component
{
    public required ActionList lanceWhining;

    [Callable]
    public void CheckLanceWhining()
    {
        if (!AnnouncementManager.HeatMeterOn)
            lanceWhining.Play();
    }
}
