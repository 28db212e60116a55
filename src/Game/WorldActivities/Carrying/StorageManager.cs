namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Brings things to the cupboards where they belong. What belongs to another place waits until the player comes there.</summary>
public sealed class StorageManager : Component
{
    /// <summary>The places that have one. Whatever would belong elsewhere is kept at home.</summary>
    public List<HandableSceneName> cupboards = [];

    private List<StoredItem> waiting = [];

    /// <summary>What is still on its way to a cupboard.</summary>
    public static ref List<StoredItem> Waiting => ref StorageManager.Instance.waiting;

    private Container? Cupboard => Run.Scenes.Current.FindBelow<Container>();

    public static void AddToInventory(int itemID, HandableSceneName sceneName)
    {
        var place = $"{FindCupboard($"{sceneName}")}";
        if (Run.Current.Scenes.Current.Name != place || StorageManager.Instance.Cupboard is not { } here)
        {
            Waiting.Add(new StoredItem { sceneName = place, itemID = itemID });
            return;
        }

        here.Add(itemID);
        here.Object.Get<Lively>()?.Answer();
    }

    /// <summary>Where that is kept which the player takes in this place.</summary>
    internal static HandableSceneName FindCupboard(string scene) =>
        Enum.TryParse<HandableSceneName>(scene, out var place) && StorageManager.Instance.cupboards.Contains(place) ? place : HandableSceneName.QEV_PlayerHome;

    [Callable]
    public void AddToContainer(int itemId) => Cupboard?.Add(itemId);

    // Not before: what the place remembers of its cupboard comes first.
    protected override void OnEnabled() => SaveSystem.Instance.Arrived += PutIn;

    protected override void OnDisabled()
    {
        if (Run.Newest<SaveSystem>() is { } saves)
            saves.Arrived -= PutIn;
    }

    private void PutIn(bool isLoaded)
    {
        if (Cupboard is not { } container)
            return;

        // What only another version has waits for that.
        var here = waiting.FindAll(stored => $"{FindCupboard(stored.sceneName)}" == Run.Scenes.Current.Name && RuntimeInventory.Instance.items.Find(stored.itemID) is not null);
        here.ForEach(stored => container.Add(stored.itemID));
        waiting.RemoveAll(here.Contains);
    }
}

/// <summary>One thing on its way to a cupboard. Stored: names stay.</summary>
public sealed class StoredItem
{
    public string sceneName = "";
    public int itemID;
}
