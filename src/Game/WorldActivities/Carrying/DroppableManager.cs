namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Knows what the player has left lying where, and puts it there again whenever he comes.</summary>
public sealed class DroppableManager : Component
{
    /// <summary>Records without a place lie there.</summary>
    private const string PlaceOfOld = "QEV_MapRoom";

    /// <summary>The places where things can be dropped.</summary>
    public List<string> droppableItemScenes = [];

    /// <summary>How a thing looks that lies about.</summary>
    public GameObject? lyingItem;

    private List<DroppableData> itemsDropped = [];

    public static ref List<DroppableData> ItemsDropped => ref DroppableManager.Instance.itemsDropped;

    /// <summary>The same record counts once.</summary>
    public static void AddDroppableToList(DroppableData droppable)
    {
        if (!ItemsDropped.Contains(droppable))
            ItemsDropped.Add(droppable);
    }

    /// <summary>Whether things can be dropped there. Without a name it is the place on screen.</summary>
    public static bool IsCurrentSceneDroppableItemScene(string sceneName = "") =>
        DroppableManager.Instance.droppableItemScenes.Contains(sceneName.Length > 0 ? sceneName : Run.Current.Scenes.Current.Name);

    /// <summary>Lays everything down that was left in the place on screen.</summary>
    public static void DropItems()
    {
        var scene = Run.Current.Scenes.Current.Name;
        if (!IsCurrentSceneDroppableItemScene(scene))
            return;

        foreach (var record in ItemsDropped.Where(record => record.sceneName == scene || record.sceneName.Length == 0 && scene == PlaceOfOld).ToList())
            DroppableManager.Instance.Lay(record)?.ComeForward();
    }

    /// <summary>Puts a thing down that was just let go there, and remembers it.</summary>
    internal LyingItem? SpawnItem(int item, string name, Vector3 place)
    {
        var number = itemsDropped.Count + 1;
        var record = new DroppableData { itemID = number, handableID = item, itemName = $"{name}{number}", sceneName = Run.Scenes.Current.Name, handableTransform = place };
        AddDroppableToList(record);
        return Lay(record);
    }

    protected override void OnEnabled() => SaveSystem.Instance.Arrived += Arrive;

    protected override void OnDisabled()
    {
        if (Run.Newest<SaveSystem>() is { } saves)
            saves.Arrived -= Arrive;
    }

    private void Arrive(bool isLoaded) => DropItems();

    // An item may have gone from the story since.
    private LyingItem? Lay(DroppableData record)
    {
        if (lyingItem is null || RuntimeInventory.Instance.items.Find(record.handableID) is not { } item)
            return null;

        // Older versions kept what had jumped into its place in this list, too.
        if (record.snapped && SnapPlace.For(record.handableID) is { } place)
        {
            place.Object.Shown = true;
            itemsDropped.Remove(record);
            return null;
        }

        var thing = lyingItem.Copy(Run.Scenes.Current, record.handableTransform);
        thing.Name = record.itemName;
        thing.Get<Hotspot>()!.label = item.label;
        var lying = thing.Get<LyingItem>()!;
        lying.Show(record, item);
        return lying;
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
