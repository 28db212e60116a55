namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Keeps the adventures and their badges.</summary>
public sealed class AdventuresManager : Component
{
    /// <summary>In UTC.</summary>
    public DateTime lastBadgeCompletedTime;
}
