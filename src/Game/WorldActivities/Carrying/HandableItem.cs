namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Something that can be carried. In the hand it is swiped up to put it away, and down to drop it.</summary>
public sealed class HandableItem : Component, ITapsThrough
{
    /// <summary>The tag of what goes into the bag.</summary>
    internal const string OfBag = "GlobalInventory";

    /// <summary>The tag of what goes back to the cupboard of a place.</summary>
    internal const string OfCupboard = "BasementInventory";

    /// <summary>The tag of what is put away for good.</summary>
    internal const string OfBolo = "BoloParts";

    private const float Steepest = 0.5f; // how far aside a swipe may go, as a share of its length

    public HandableType handableType;

    /// <summary>The place whose cupboard it goes back to.</summary>
    public HandableSceneName storageSceneName;

    public bool droppable;

    /// <summary>It may be dropped in some places only.</summary>
    public bool isDropByParticularScenes;
    public List<string> itemDroppingSceneNames = [];

    private bool isSpawnedAutomatically;
    private bool preventSwipe;
    private Vector2 firstPressPos;

    public HandableType CurrentHandableType => handableType;

    /// <summary>How it looks.</summary>
    public Art? IconSprite => HandableSpawner.HandableItems.Find(known => known.id == ItemID)?.picture;

    /// <summary>What there is to say about it.</summary>
    public string ItemDetails => HandableSpawner.HandableItems.Find(known => known.id == ItemID)?.details ?? "";

    /// <summary>The player holds it.</summary>
    public bool isChildOfPlayer => Object.IsWithPlayer();

    /// <summary>The place that it was taken from; none for what came out of a bag.</summary>
    internal string Home { get; private set; } = "";

    /// <summary>Its number in the bag.</summary>
    internal int ItemID => HandableSpawner.HandableItems.Find(known => known.handableType == $"{handableType}")!.id;

    internal bool CanBeDropped =>
        droppable && DroppableManager.IsCurrentSceneDroppableItemScene() && (!isDropByParticularScenes || itemDroppingSceneNames.Contains(Run.Scenes.Current.Name));

    private Handable Hand => Handable.Instance;

    /// <summary>What kind of thing an item is: its number in the bag doesn't tell.</summary>
    internal static HandableType KindOf(int item) => Enum.Parse<HandableType>(RuntimeInventory.Instance.items.Find(item)!.handableType);

    /// <summary>With anything but 0 it stays in the hand, whatever a finger does.</summary>
    [Callable]
    public void EnableSwipe(int swipeId) => preventSwipe = swipeId != 0;

    /// <summary>The story gave it for a while: it never goes into a bag or a cupboard.</summary>
    [Callable]
    public void SpawnedAutomatically() => isSpawnedAutomatically = true;

    /// <summary>It goes into the player's bag, or into the cupboard where it belongs. With 1 he says so.</summary>
    [Callable]
    public void AddToInventory(int feedback)
    {
        var isGlobal = Object.Tag == OfBag;
        if (isSpawnedAutomatically || !isGlobal && Object.Tag != OfCupboard)
            return;

        if (isGlobal)
            RuntimeInventory.Instance.Add(ItemID);
        else
            StorageManager.AddToInventory(ItemID, storageSceneName);
        if (feedback == 1)
            Run.Newest<Handable>()?.InventoryFeedback(isGlobal);
        Run.Story.IsItemInHand = false;
    }

    [Callable]
    public void ReturnToCabinet(int feedback)
    {
        AddToInventory(feedback);
        DeparentHandable();
    }

    /// <summary>The hand lets it go, and it is gone.</summary>
    [Callable]
    public void DeparentHandable()
    {
        Run.Story.IsItemInHand = false;
        Object.Destroy();
    }

    protected override void OnFirstFrame() => Home = isChildOfPlayer ? "" : Run.Scenes.Current.Name;

    protected override void OnPress(Touch touch)
    {
        if (!isChildOfPlayer || preventSwipe || ActionRunner.Instance.IsBlocked)
            return;

        firstPressPos = touch.At;
        if (Object.Tag is OfBag or OfCupboard or OfBolo)
            Hand.InstantiateArrow(Object.Tag == OfBag, Object.Tag == OfBolo);
        if (CanBeDropped)
            Hand.InstantiateDownArrow();
    }

    // A swipe begins where the finger leaves the thing.
    protected override void OnDrag(Touch touch)
    {
        if (Hand.IsOver(touch.At))
            firstPressPos = touch.At;
    }

    protected override void OnRelease(Touch touch)
    {
        if (!Hand.DestroyArrow())
            return;

        var way = touch.At - firstPressPos;
        var swipe = way == Vector2.Zero ? way : Vector2.Normalize(way);
        if (touch.IsInPlace)
            TapBehind(touch.At);
        else if (ItemUse.FindAt(touch.At, ItemID) is { } user)
            user.Tap();
        else if (MathF.Abs(swipe.X) < Steepest && swipe.Y < 0)
            PutAway();
        else if (MathF.Abs(swipe.X) < Steepest && swipe.Y > 0 && CanBeDropped)
            Hand.Drop(this);
    }

    private void TapBehind(Vector2 view)
    {
        if (ItemUse.FindBehind(Object, view) is not { } meant)
            return;

        meant.Object.Get<Lively>()?.Answer();
        meant.Tap();
    }

    // What he chose from his bag is in there all the time.
    private void PutAway()
    {
        if (Object.Tag == OfBag && Hand.IsChosen(this))
        {
            RuntimeInventory.Instance.Selected = RuntimeInventory.None;
            Hand.InventoryFeedback(isGlobal: true);
            return;
        }

        AddToInventory(1);
        Object.Destroy();
    }
}
