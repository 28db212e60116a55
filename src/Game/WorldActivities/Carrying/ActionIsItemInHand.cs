/*
 * Looks for children under the player's hand rather than asking for the carried item, so any
 * object parented there counts; a null hand counts as empty.
 */
namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Does the player hold anything?</summary>
[Title("Check Handable is present")]
public sealed class ActionIsItemInHand : AdventureCheck
{
    protected override bool Check()
    {
        var isHolding = Player.Instance.Hand is { Children.Length: > 0 };
        Run.Log.Write(isHolding ? "Player is holding an item in the Hand" : "Player is not holding an item in the Hand");
        return isHolding;
    }
}
