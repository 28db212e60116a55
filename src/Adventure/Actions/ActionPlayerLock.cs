/*
 * Hands the four directions one by one to the player's Lock, so a single action can lock some and
 * free others.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Says which ways the player can walk.</summary>
[Title("Lock player", "Player")]
public sealed class ActionPlayerLock : AdventureAction
{
    public LockChange up;
    public LockChange down;
    public LockChange left;
    public LockChange right;

    protected override void Act()
    {
        Set(Facing.Up, up);
        Set(Facing.Down, down);
        Set(Facing.Left, left);
        Set(Facing.Right, right);
    }

    private void Set(Facing direction, LockChange change)
    {
        // NoChange leaves the direction as it was; Disabled passes true and locks it, Enabled
        // passes false.
        if (change != LockChange.NoChange)
            Player.Instance.Lock(direction, change == LockChange.Disabled);
    }
}
