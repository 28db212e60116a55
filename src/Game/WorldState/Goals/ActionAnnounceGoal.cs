/*
 * Tells AnnouncementManager to announce or denounce one goal, after testing a requirement against
 * the counts that ActivityManager keeps. Act settles the direction first, because the test in
 * IsEnough depends on it, then either returns without effect or makes the one call. Nothing is
 * remembered between runs, so a list has to run this action again after each counted activity.
 */
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.WorldState.Goals;

public enum AnnounceGoal { Announce, Denounce }

public enum GoalAnnouncerRequirement { DialogueCompletion, TotalActivityCount, IndividualActivityCount, HeatMeterOff, PowerMeterOff, None }

/// <summary>Announces a goal or takes it back, perhaps only when enough was done here. It never waits for that.</summary>
[Title("Announce Goal")]
public sealed class ActionAnnounceGoal : AdventureAction
{
    public AnnounceGoal messageToSend;
    public GoalAnnouncerRequirement requirementType = GoalAnnouncerRequirement.None;
    public ActivityNames activityRequiredForGoal;

    [Parameter(nameof(goalParameterID)), GoalNumber] public int goalIndex;
    public int goalParameterID = -1;

    [Parameter(nameof(checkParameterID))] public int activityCount;
    public int checkParameterID = -1;

    /// <summary>
    /// Read only for IndividualActivityCount, together with activityRequiredForGoal;
    /// TotalActivityCount compares with activityCount instead.
    /// </summary>
    [Parameter(nameof(individualActivityCountParameterID))] public int individualActivityCount;
    public int individualActivityCountParameterID = -1;

    protected override void Act()
    {
        var isAnnounced = messageToSend == AnnounceGoal.Announce;
        Run.Log.Write(isAnnounced ? "Announce Goal" : "Denounce Goal");
        // With 3 required, announcing passes at a count of 3 only, while denouncing passes at 3, 4
        // and beyond. If the action first runs at 4, the announcement is missed. The count is read
        // afresh at each run.
        var isMet = requirementType switch
        {
            GoalAnnouncerRequirement.IndividualActivityCount => IsEnough(ActivityManager.ReturnIndividualActivityCount(activityRequiredForGoal), individualActivityCount),
            GoalAnnouncerRequirement.TotalActivityCount => IsEnough(ActivityManager.TotalActivityCountInCurrentScene, activityCount),
            GoalAnnouncerRequirement.DialogueCompletion or GoalAnnouncerRequirement.None => true,
            _ => false,
        };
        if (!isMet)
            return;

        if (requirementType == GoalAnnouncerRequirement.IndividualActivityCount)
            Run.Log.Write(isAnnounced ? "Announcing Goal " : "Denouncing Goal ");
        if (isAnnounced)
            AnnouncementManager.AnnounceGoalAvailable(true, goalIndex);
        else
            AnnouncementManager.DenounceGoal(goalIndex);

        // A goal is announced once, when the count is reached; later ones would announce it again.
        bool IsEnough(int count, int required)
        {
            Run.Log.Write($"Current Scene Activity Count {count}");
            Run.Log.Write($"Required Activity Count {required}");
            return isAnnounced ? count == required : count >= required;
        }
    }
}
