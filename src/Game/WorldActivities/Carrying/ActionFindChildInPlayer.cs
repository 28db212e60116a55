namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Gives the player's hand to the actions that follow.</summary>
[Title("Find Gameobject in Children")]
public sealed class ActionFindChildInPlayer : AdventureAction
{
    /// <summary>The list's parameter that takes it.</summary>
    public required int targetParameterID;

    protected override void Act() => List.parameters.Set(targetParameterID, Player.Instance.Hand);
}
