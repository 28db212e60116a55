/*
 * Answers true while the chosen ObjectState has the status Ripe, and logs the answer. The pattern
 * also fails for null or a destroyed object, so these count as not ripe.
 */
namespace Lumenwise.Game.WorldState.Actions;

/// <summary>Is it ripe?</summary>
[Title("Check Object State")]
public sealed class ActionCheckObjectState : AdventureCheck
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public ObjectState? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    protected override bool Check()
    {
        var isSo = objectToCheck is { IsDestroyed: false, objectStatus: ObjectStatus.Ripe };
        // "Active" stands for ripe here, "InActive" for everything else.
        Run.Log.Write($"{objectToCheck?.Object.Name} {(isSo ? "is currently Active" : "is currently InActive")}");
        return isSo;
    }
}
