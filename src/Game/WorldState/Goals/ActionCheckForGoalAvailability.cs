/*
 * Answers from AnnouncementManager's shared flag, without telling which goal it is.
 */
namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Is there a goal?</summary>
[Title("Check For Goal Available")]
public sealed class ActionCheckForGoalAvailability : AdventureCheck
{
    protected override bool Check() => AnnouncementManager.GoalAvailable;
}
