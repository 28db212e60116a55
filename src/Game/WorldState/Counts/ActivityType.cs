namespace Lumenwise.Game.WorldState.Counts;

/// <summary>Which activity its hotspot counts for.</summary>
public sealed class ActivityType : Component
{
    public required ActivityNames activityName;

    public ActivityNames ActivityName => activityName;
}
