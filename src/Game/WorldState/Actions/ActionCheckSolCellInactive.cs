/*
 * Answers true only when the chosen ObjectState still exists and its status is Dead, and logs the
 * answer. A cell that is missing or destroyed therefore counts as not used up.
 */
namespace Lumenwise.Game.WorldState.Actions;

/// <summary>Is it used up?</summary>
[Title("Check For Sol Cell Inactive")]
public sealed class ActionCheckSolCellInactive : AdventureCheck
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public ObjectState? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    protected override bool Check()
    {
        var isSo = objectToCheck is { IsDestroyed: false, objectStatus: ObjectStatus.Dead };
        Run.Log.Write($"{objectToCheck?.Object.Name} {(isSo ? "is currently Dead" : "is currently Not Dead")}");
        return isSo;
    }
}
