/*
 * Turns the given text into an ActivityNames value and compares it with the one on the chosen
 * ActivityType. Unknown text or a missing object gives false.
 */
namespace Lumenwise.Game.WorldState.Counts;

/// <summary>Does this thing stand for that activity?</summary>
[Title("Check Activity Type")]
public sealed class ActionCheckActivityType : AdventureCheck
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public ActivityType? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    /// <summary>In capitals or not.</summary>
    [Parameter(nameof(activityTypeToCheckParameterID))] public string activityTypeToCheck = "";
    public int activityTypeToCheckParameterID = -1;

    protected override bool Check()
    {
        // A failed parse leaves activityName at 0, which is Spell, so isKnown must be tested
        // before comparing. Digits parse too: "3" means WashDishes.
        var isKnown = Enum.TryParse<ActivityNames>(activityTypeToCheck, ignoreCase: true, out var activityName);
        var isSame = isKnown && objectToCheck.Exists() && objectToCheck.activityName == activityName;
        Run.Log.Write($"Activity is {(isSame ? "of the same type" : "not of the same type ")} {(isKnown ? $"{activityName}" : activityTypeToCheck)}");
        return isSame;
    }
}
