namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Does the player hold a thing of this kind?</summary>
[Title("Check Handable Type")]
public sealed class ActionCheckHandableItemType : AdventureCheck
{
    /// <summary>The kind's name, in capitals or not.</summary>
    [Parameter(nameof(tagsToCheckParameterID))] public string tagsToCheck = "";
    public int tagsToCheckParameterID = -1;

    protected override bool Check()
    {
        var isSame = Enum.TryParse<HandableType>(tagsToCheck, ignoreCase: true, out var kind) && Player.Instance.CarriedItem?.handableType == kind;
        Run.Log.Write($"Player is holding an item which is {(isSame ? "" : "not ")}a handable of type {kind}");
        return isSame;
    }
}
