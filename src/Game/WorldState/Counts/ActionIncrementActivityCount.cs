using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Counts;

/// <summary>Counts the activity that a thing stands for. The event log is told that it is done.</summary>
[Title("Increment Activity Count")]
public sealed class ActionIncrementActivityCount : AdventureAction
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public GameObject? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    protected override void Act()
    {
        if (!objectToCheck.Exists() || objectToCheck.Get<ActivityType>() is not { } type)
            return;

        Chronicle.Tell($"{type.activityName}", objectToCheck.Name, $"{EventTemplateA.ActivityCompleted}");
        ActivityManager.IncrementActivityCount(type.activityName);
    }
}
