/*
 * Changes the player's three input permissions, each worked out from its present value, so one
 * action can shut the menus and leave walking as it was.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Says what taps can do: send the player somewhere, use hotspots, use menus.</summary>
[Title("Control", "Player")]
public sealed class ActionControl : AdventureAction
{
    public LockChange movement;
    public LockChange hotspots;
    public LockChange menus;

    protected override void Act()
    {
        var input = PlayerInput.Instance;
        input.canWalk = After(movement, input.canWalk);
        input.canUseHotspots = After(hotspots, input.canUseHotspots);
        input.CanUseMenus = After(menus, input.CanUseMenus);
    }

    /// <summary>
    /// Apart from NoChange, only Enabled gives true.
    /// </summary>
    private static bool After(LockChange change, bool before) => change == LockChange.NoChange ? before : change == LockChange.Enabled;
}
