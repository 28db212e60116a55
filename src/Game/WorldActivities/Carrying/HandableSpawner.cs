namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Told of everything that comes into the player's hand: its kind, how it looks, and what there is to say about it.</summary>
public delegate void ItemDetailsHandler(string itemName, Art? itemImage, string itemDetails);

/// <summary>Puts new things into the player's hand.</summary>
public sealed class HandableSpawner : Component
{
    private static readonly PerRun<ItemDetailsHandler?> onItemCreated = new();

    /// <summary>Gives him a tool for the garden.</summary>
    public ActionList? spawnGargeningTool;

    public static ref ItemDetailsHandler? OnItemCreated => ref onItemCreated.Value;

    /// <summary>All that there is to hold.</summary>
    public static List<Item> HandableItems => RuntimeInventory.Instance.items.items;

    /// <summary>What he held before goes into his bag, or to the cupboard where it belongs.</summary>
    [Callable]
    public void AddHandable(int handableid)
    {
        if (Player.Instance.CarriedItem is { Object.Tag: HandableItem.OfCupboard } held && held.ItemID != handableid)
            held.ReturnToCabinet(0);
        InstantiateHandable(handableid);
    }

    [Callable]
    public void InstantiateHandable(int handableIndex)
    {
        if (RuntimeInventory.Instance.Selected == handableIndex)
            Tell(handableIndex); // one more of them: his hand looks as before
        AddToRuntimeInventory(handableIndex, selectAfter: true);
    }

    /// <summary>After a load he holds what he held then.</summary>
    public void RespawnHandableOnSave()
    {
        if (Run.Story.IsItemInHand && Run.Story.ItemInHand is var item && RuntimeInventory.Instance.Count(item) > 0)
            RuntimeInventory.Instance.Selected = item;
    }

    /// <summary>0 hides what he holds, 1 shows it again.</summary>
    [Callable]
    public void HideHandable(int value)
    {
        if (value is 0 or 1)
            Handable.Instance.held.Enabled = value == 1;
    }

    /// <summary>His hand is empty, and so is whatever else hung on it.</summary>
    [Callable]
    public void RemoveAllItems()
    {
        foreach (var item in Object.FindAll<HandableItem>())
            item.Object.Destroy();
    }

    [Callable]
    public void SpawnGardeningTool() => spawnGargeningTool?.Play();

    [Callable]
    public void AddToRuntimeInventory(int inventoryItemID) => AddToRuntimeInventory(inventoryItemID, selectAfter: false);

    internal static void Tell(int id)
    {
        if (HandableItems.Find(known => known.id == id) is { } item)
            OnItemCreated?.Invoke($"{HandableItem.KindOf(id)}", item.picture, item.details);
    }

    protected override void OnEnabled() => SaveSystem.Instance.Arrived += Arrive;

    protected override void OnDisabled()
    {
        if (Run.Newest<SaveSystem>() is { } saves)
            saves.Arrived -= Arrive;
    }

    private void Arrive(bool isLoaded)
    {
        if (isLoaded)
            RespawnHandableOnSave();
    }

    private static void AddToRuntimeInventory(int item, bool selectAfter) => RuntimeInventory.Instance.Add(item, selectAfter: selectAfter);
}
