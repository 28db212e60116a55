/*
 * Checks whether the target is shown; one that does not exist counts as not shown, and Shown is
 * then not read.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Is the thing there to be seen?</summary>
[Title("Check if shown", "Object")]
public sealed class ActionCheckShown : AdventureCheck
{
    [Parameter(nameof(targetParameterID), nameof(targetConstantID))] public GameObject? target;
    public int targetParameterID = -1;
    [KnownNumber("object")] public int targetConstantID;

    protected override bool Check() => target.Exists() && target.Shown;
}
