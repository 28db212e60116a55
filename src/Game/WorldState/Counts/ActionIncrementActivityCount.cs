namespace Lumenwise.Game.WorldState.Counts;

/// <summary>Counts the activity that a thing stands for.</summary>
[Title("Increment Activity Count")]
public sealed class ActionIncrementActivityCount : AdventureAction
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public GameObject? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    protected override void Act()
    {
        if (objectToCheck.Exists() && objectToCheck.Get<ActivityType>() is { } type)
            ActivityManager.IncrementActivityCount(type.activityName);
    }
}
