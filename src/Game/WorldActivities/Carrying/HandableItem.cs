namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Something that can be carried.</summary>
public sealed class HandableItem : Component
{
    public HandableType handableType;

    /// <summary>The player holds it.</summary>
    public bool isChildOfPlayer => Object.IsWithPlayer();

    /// <summary>It goes into the player's bag, or into the cupboard of this place. With 1 he says so.</summary>
    [Callable]
    public void AddToInventory(int feedback)
    {
        var isGlobal = Object.Tag == "GlobalInventory";
        if (!isGlobal && Object.Tag != "BasementInventory")
            return;

        if (!isGlobal && Run.Scenes.Current.FindBelow<Container>() is { } cupboard)
            cupboard.Add((int)handableType);
        else
            RuntimeInventory.Instance.Add((int)handableType);
        if (feedback == 1)
            Run.Newest<Handable>()?.InventoryFeedback(isGlobal);
        Run.Story.IsItemInHand = false;
    }
}
