namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Remembers what the player has left lying where.</summary>
public sealed class DroppableManager : Component
{
    private List<DroppableData> itemsDropped = [];

    public static ref List<DroppableData> ItemsDropped => ref DroppableManager.Instance.itemsDropped;

    /// <summary>The same record counts once.</summary>
    public static void AddDroppableToList(DroppableData droppable)
    {
        if (!ItemsDropped.Contains(droppable))
            ItemsDropped.Add(droppable);
    }
}

/// <summary>Something that lies about. Stored: names and order stay.</summary>
public sealed class DroppableData
{
    public bool snapped;
    public int itemID;
    public int handableID;
    public string itemName = "";
    public string sceneName = "";
    public Vector3 handableTransform;
}
