/*
 * Destroys the carried item's object and then clears the story's in-hand flag; with nothing
 * carried it returns early and leaves that flag as it was.
 */
namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>What the player holds is gone.</summary>
[Title("Delete Handable From Player")]
public sealed class ActionDeleteHandableFromPlayer : AdventureAction
{
    protected override void Act()
    {
        if (Player.Instance.CarriedItem?.Object is not { } held)
            return;

        Run.Log.Write($"Object Name : {held.Name}");
        held.Destroy();
        Run.Story.IsItemInHand = false;
    }
}
