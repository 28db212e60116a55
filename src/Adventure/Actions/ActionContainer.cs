/*
 * Opens the chosen container when the action is carried out, and does nothing where Exists finds
 * none.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Opens a container.</summary>
[Title("Open container", "Inventory")]
public sealed class ActionContainer : AdventureAction
{
    [Parameter(nameof(containerParameterID), nameof(containerConstantID))] public Container? container;
    public int containerParameterID = -1;
    [KnownNumber("object")] public int containerConstantID;

    protected override void Act()
    {
        if (container.Exists())
            container.Open();
    }
}
