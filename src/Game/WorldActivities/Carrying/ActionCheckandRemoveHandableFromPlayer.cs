namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Puts what the player holds where it belongs: into the bag, or into its cupboard.</summary>
[Title("Move Handable to Inventory")]
public sealed class ActionCheckandRemoveHandableFromPlayer : AdventureAction
{
    /// <summary>Goes then. Without one it is what the player holds.</summary>
    [Parameter(nameof(parameterID), nameof(constantID))] public GameObject? _gameObject;
    public int parameterID = -1;
    [KnownNumber("object")] public int constantID;

    protected override void Act()
    {
        if (Player.Instance.CarriedItem?.Object is not { } held)
            return; // nothing went into the bag, so nothing may vanish

        held.TryCall("AddToInventory", 0);
        (_gameObject.Exists() ? _gameObject : held).Destroy();
    }
}
