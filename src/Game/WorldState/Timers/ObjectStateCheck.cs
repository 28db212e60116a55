/*
 * Compares one object's status with the status a subclass passes to the base constructor. The
 * sealed subclasses supply only that status and the two words for the log; the base does the rest.
 */
namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Is something that grows in this state?</summary>
public abstract class ObjectStateCheck(ObjectStatus wanted, string yesWord, string noWord) : AdventureCheck
{
    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public ObjectState? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    protected sealed override bool Check()
    {
        // A missing object counts as no, even for the subclass that asks for Dead.
        var isSo = objectToCheck.Exists() && objectToCheck.objectStatus == wanted;
        Run.Log.Write($"{objectToCheck?.Object.Name} is currently {(isSo ? yesWord : noWord)}");
        return isSo;
    }
}

/// <summary>Is it ripe?</summary>
[Title("Check Object State")]
public sealed class ActionCheckObjectState() : ObjectStateCheck(ObjectStatus.Ripe, "Active", "InActive");

/// <summary>Is it used up?</summary>
[Title("Check For Sol Cell Inactive")]
public sealed class ActionCheckSolCellInactive() : ObjectStateCheck(ObjectStatus.Dead, "Dead", "Not Dead");
