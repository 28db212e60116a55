/*
 * Destroys the target when the action runs; if the target does not exist by then, nothing happens
 * and no error is raised.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Takes an object away for good.</summary>
[Title("Delete", "Object")]
public sealed class ActionDelete : AdventureAction
{
    [Parameter(nameof(targetParameterID), nameof(targetConstantID))] public GameObject? target;
    public int targetParameterID = -1;
    [KnownNumber("object")] public int targetConstantID;

    protected override void Act()
    {
        if (target.Exists())
            target.Destroy();
    }
}
