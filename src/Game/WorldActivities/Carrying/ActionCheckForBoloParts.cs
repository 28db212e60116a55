/*
 * Passes only when the carried item's object has the tag "BoloParts"; with nothing carried the
 * comparison is against null, so the check fails.
 */
namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Does the player hold a part of Bolo?</summary>
[Title("Check For Bolo Parts")]
public sealed class ActionCheckForBoloParts : AdventureCheck
{
    protected override bool Check()
    {
        var isPart = Player.Instance.CarriedItem?.Object.Tag == "BoloParts";
        Run.Log.Write($"Player is holding an item which is {(isPart ? "" : "not ")}of Type Bolo Parts");
        return isPart;
    }
}
