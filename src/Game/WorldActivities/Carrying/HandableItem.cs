namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Something that can be carried.</summary>
public sealed class HandableItem : Component
{
    public HandableType handableType;

    /// <summary>The player holds it.</summary>
    public bool isChildOfPlayer => Object.IsWithPlayer();

    /// <summary>What kind of thing an item is: its number in the bag doesn't tell.</summary>
    internal static HandableType KindOf(int item) => Enum.Parse<HandableType>(RuntimeInventory.Instance.items.Find(item)!.handableType);

    /// <summary>It goes into the player's bag, or into the cupboard of this place. With 1 he says so.</summary>
    [Callable]
    public void AddToInventory(int feedback)
    {
        var isGlobal = Object.Tag == "GlobalInventory";
        if (!isGlobal && Object.Tag != "BasementInventory")
            return;

        var item = RuntimeInventory.Instance.items.items.Find(known => known.handableType == $"{handableType}")!.id;
        if (!isGlobal && Run.Scenes.Current.FindBelow<Container>() is { } cupboard)
            cupboard.Add(item);
        else
            RuntimeInventory.Instance.Add(item);
        if (feedback == 1)
            Run.Newest<Handable>()?.InventoryFeedback(isGlobal);
        Run.Story.IsItemInHand = false;
    }
}
