namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Does the player hold something that goes into the bag? Other things have a cupboard of their own.</summary>
[Title("Check Handable Inventory Type")]
public sealed class ActionCheckHandableType : AdventureCheck
{
    protected override bool Check()
    {
        var isGlobal = Player.Instance.CarriedItem?.Object.Tag == "GlobalInventory";
        Run.Log.Write($"Player is holding an item which is of Type {(isGlobal ? "Global" : "Basement")} Inventory");
        return isGlobal;
    }
}
