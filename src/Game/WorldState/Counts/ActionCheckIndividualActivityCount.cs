/*
 * Compares a count kept by ActivityManager with a required number, and isTotalActivityCount
 * chooses between two paths. The total is compared for CurrentScene only; other scene types give
 * false. The count of one activity ignores sceneType and goes by isDifferentScene and
 * sceneNameToCheck instead.
 */
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldState.Counts;

public enum IntCondition { EqualTo, NotEqualTo, LessThan, MoreThan }

public enum AggregateCountSceneType { CurrentScene, DifferentScene, AllScenes }

/// <summary>Was something done so often? Only "equal" and "more" are ever true.</summary>
[Title("Check Activity Count")]
public sealed class ActionCheckIndividualActivityCount : AdventureCheck
{
    /// <summary>All that was done here counts, not one activity.</summary>
    public bool isTotalActivityCount;

    /// <summary>
    /// While this is false, sceneNameToCheck doesn't affect the count. If it is true but the name
    /// is empty, the current scene is counted after all.
    /// </summary>
    public bool isDifferentScene;
    public IntCondition intCondition;
    public AggregateCountSceneType sceneType;
    public ActivityNames activityRequiredForGoal;

    [Parameter(nameof(individualActivityCountParameterID))] public int individualActivityCount;
    public int individualActivityCountParameterID = -1;

    [Parameter(nameof(totalActivityCountParameterID))] public int totalActivityCount;
    public int totalActivityCountParameterID = -1;

    [Parameter(nameof(sceneNameParameterID)), PlaceName] public string sceneNameToCheck = "";
    public int sceneNameParameterID = -1;

    protected override bool Check() => isTotalActivityCount
        ? sceneType == AggregateCountSceneType.CurrentScene && IsMet(ActivityManager.TotalActivityCountInCurrentScene, totalActivityCount)
        : IsMet(ActivityManager.ReturnIndividualActivityCount(activityRequiredForGoal, isDifferentScene, sceneNameToCheck), individualActivityCount);

    /// <summary>
    /// MoreThan is strict: with 3 required, a count of 3 fails and 4 passes. EqualTo turns false
    /// again once the count goes past the number.
    /// </summary>
    private bool IsMet(int count, int required) => intCondition switch
    {
        IntCondition.EqualTo => count == required,
        IntCondition.MoreThan => count > required,
        _ => false,
    };
}
