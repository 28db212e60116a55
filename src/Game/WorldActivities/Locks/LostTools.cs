using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>Older versions lost the tool that the player held when he came out of the yard's moon door with a gift. He finds it in the chest there.</summary>
public sealed class LostTools : Component
{
    /// <summary>Nobody ever takes one of them from him: once its box is open, it must be somewhere.</summary>
    public List<BoxedTool> tools = [];

    /// <summary>While this list runs, a tool may still be flying out of its box.</summary>
    public required ActionList openBox;

    /// <summary>Looks through a game that was just loaded, when all of it is back.</summary>
    internal void FindIn(SlotContent game)
    {
        if (game.Data.mainData.lists.Exists(running => running.list == openBox.Object.Name))
            return;

        var records = game.Levels.SelectMany(level => level.records).ToList();
        var stored = records.Where(record => record.data.Contains(nameof(RememberContainer), StringComparison.Ordinal)).SelectMany(record => Records.Read<ContainerData>(record.data)?.entries ?? []).ToList();
        foreach (var (item, box) in tools.Select(tool => (tool.item, tool.box)))
            if (records.Exists(record => record.objectID == box && Records.Read<GuiseData>(record.data)?.state == LockedBox.OpenState)
                && RuntimeInventory.Instance.Count(item) == 0
                && !stored.Exists(entry => entry.id == item)
                && !StorageManager.Waiting.Exists(thing => thing.itemID == item)
                && !DroppableManager.ItemsDropped.Exists(thing => thing.handableID == item))
                StorageManager.Waiting.Add(new StoredItem { sceneName = $"{HandableSceneName.QEV_KnightsYard}", itemID = item });
    }
}

/// <summary>A tool, and the box in which it lay.</summary>
public sealed class BoxedTool
{
    [KnownNumber("item")] public required int item;
    [KnownNumber("object")] public required int box;
}
