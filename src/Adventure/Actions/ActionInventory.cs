/*
 * Turns one signed amount into either an Add or a Remove on the player's inventory.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Gives the player items, or takes them away.</summary>
[Title("Inventory", "Inventory")]
public sealed class ActionInventory : AdventureAction
{
    [Parameter(nameof(itemParameterID)), KnownNumber("item")] public int item;
    public int itemParameterID = -1;

    /// <summary>Below 0 to take away.</summary>
    [Parameter(nameof(amountParameterID))] public int amount = 1;
    public int amountParameterID = -1;

    public bool selects;

    protected override void Act()
    {
        // Add throws on 0, so 0 goes to Remove, where it takes nothing; -3 becomes Remove(item,
        // 3).
        if (amount > 0)
            RuntimeInventory.Instance.Add(item, amount, selects);
        else
            RuntimeInventory.Instance.Remove(item, -amount);
    }
}
