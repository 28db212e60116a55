using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>The player's hand. What he takes out of a container is in it.</summary>
public sealed class Handable : Component
{
    /// <summary>The limb that carries what he holds.</summary>
    private const string Arm = "arm-front";

    /// <summary>Pieces of the picture are put down there only, below its wall.</summary>
    private const string PlaceOfPicture = "QEV_MapRoom";

    private const float BesideHim = 0.95f; // units from his feet to what he drops
    private const float GripSize = 0.9f; // units: small fingers miss small things

    private static readonly PerRun<FeedbackInfo> backpackItemFeedbackInfo = new(() => new());
    private static readonly PerRun<FeedbackInfo> cabinetItemFeedbackInfo = new(() => new());

    /// <summary>How often the knight has said that something is in his bag now.</summary>
    public static ref FeedbackInfo BackpackItemFeedbackInfo => ref backpackItemFeedbackInfo.Value;

    /// <summary>The same for the cabinet at home.</summary>
    public static ref FeedbackInfo CabinetItemFeedbackInfo => ref cabinetItemFeedbackInfo.Value;

    /// <summary>Shows what he holds.</summary>
    public required Picture held;

    /// <summary>Heard when something is put away.</summary>
    public Clip? swipe;

    /// <summary>The knight says where it is now: that is the list's parameter. He does so the first few times.</summary>
    public ActionList? inventoryFeedback;

    public string backpackFeedback = "";
    public string cabinetFeedback = "";

    /// <summary>What he says when it is the chest of another place than home.</summary>
    public string chestFeedback = "";

    /// <summary>Shown while a finger is on the thing: arrows for the ways that it can go, "Up" with a "Sign" and "Down".</summary>
    public GameObject? ways;

    public Art? backpackSprite;
    public Art? cabinetSprite;
    public Art? chestSprite;
    public Art? boloPartsSprite;

    private int shown = RuntimeInventory.None;

    /// <summary>What he chose from his bag, as a thing that lists can ask for and take from him.</summary>
    private GameObject? chosen;

    private GameObject? shownWays;
    private bool hasLetters;

    // Both arrows are away until they are asked for.
    private GameObject? ShownWays => shownWays ??= ways?.Copy(Object.Parent!, Object.WorldPosition);

    private bool IsOfHome => Player.Instance.CarriedItem is not { storageSceneName: not HandableSceneName.QEV_PlayerHome };

    /// <summary>Something was put into the bag, or into a cupboard.</summary>
    public void InventoryFeedback(bool isGlobal)
    {
        Run.Sound.Play(swipe);
        var info = isGlobal ? BackpackItemFeedbackInfo : CabinetItemFeedbackInfo;
        if (!info.CountFeedback(isGlobal))
            return;

        inventoryFeedback?.Play([isGlobal ? backpackFeedback : IsOfHome ? cabinetFeedback : chestFeedback]);
        if (!info.isFeedbackPlayingLimitReached || info.isAlreadySaved)
            return;

        info.isAlreadySaved = true;
        if (Run.Story.IsLoginCompleted)
            SaveSystem.Instance.Save(0);
    }

    /// <summary>Tells that the thing can be put away, and where.</summary>
    public void InstantiateArrow(bool globalInventory, bool boloParts)
    {
        if (ShownWays?.Find("Up") is not { } up)
            return;

        up.Shown = true;
        up.Find("Sign")!.Get<Picture>()!.art = boloParts ? boloPartsSprite : globalInventory ? backpackSprite : IsOfHome ? cabinetSprite : chestSprite;
    }

    /// <summary>Tells that it can be dropped here.</summary>
    public void InstantiateDownArrow() => ShownWays?.Find("Down")?.Shown = true;

    /// <summary>False if there was none: no finger was on the thing.</summary>
    public bool DestroyArrow()
    {
        var wereShown = shownWays.Exists();
        shownWays?.Destroy();
        shownWays = null;
        return wereShown;
    }

    /// <summary>Whether this view point lies on what he holds.</summary>
    internal bool IsOver(Vector2 view) => Run.Stage.MainCamera is { } camera && Vector2.Distance(camera.ToWorld(view), held.Object.WorldPosition.Flat) < GripSize / 2;

    internal bool IsChosen(HandableItem item) => item.Object == chosen;

    /// <summary>He lets it fall.</summary>
    internal void Drop(HandableItem item)
    {
        var place = held.Object.WorldPosition;
        var foot = Object.WorldPosition.Flat;
        var aside = place.X < foot.X ? -BesideHim : BesideHim; // where he doesn't stand before it
        DroppableManager.Instance.SpawnItem(item.ItemID, item.Object.Name, place)?.Fall(place, foot with { X = foot.X + aside });
        Chronicle.Tell("Collectables", item.Object.Name, "DroppedInTreasure", "none", "none");
        Run.Story.IsItemInHand = false;
        item.Object.Destroy();
    }

    protected override void OnCreated() => held.Object.MoveTo(Object.Find(Arm) ?? Object);

    protected override void OnEnabled()
    {
        Container.Taken += Take;
        SaveSystem.Instance.SceneStored += Settle;
    }

    protected override void OnDisabled()
    {
        Container.Taken -= Take;
        if (Run.Newest<SaveSystem>() is { } saves)
            saves.SceneStored -= Settle;
        DestroyArrow();
    }

    protected override void OnLateFrame()
    {
        var inventory = RuntimeInventory.Instance;
        LoseChosen();
        held.isFlipped = hasLetters && held.Object.WorldPlace.Scale is var scale && scale.X * scale.Y < 0; // the knight looks left
        if (inventory.Selected == shown)
            return;

        chosen?.Destroy();
        shown = inventory.Selected;
        chosen = shown == RuntimeInventory.None ? null : Hold(inventory.items.Find(shown)!);
        var item = inventory.items.Find(shown);
        (held.art, hasLetters) = (item?.picture, item is { hasLetters: true });
        Run.Story.IsItemInHand = shown != RuntimeInventory.None;
        Run.Story.ItemInHand = shown;
    }

    private static void Take(int item) => HandableSpawner.Instance.AddHandable(item);

    private GameObject Hold(Item item)
    {
        var kind = HandableItem.KindOf(item.id);
        var thing = new GameObject($"{kind}", held.Object) { Tag = item.belongsTo.Length > 0 ? item.belongsTo : HandableItem.OfBag };
        thing.Add(new HandableItem
        {
            handableType = kind, storageSceneName = StorageManager.FindCupboard(Run.Scenes.Current.Name), droppable = !item.isKept || kind.IsPieceOfPicture,
            isDropByParticularScenes = kind.IsPieceOfPicture, itemDroppingSceneNames = [PlaceOfPicture],
        });
        thing.Add(new Body { movedBy = MovedBy.Nothing }); // or the knight's own would get a new form with each breath
        thing.Add(new BoxCollider { isTrigger = true, size = new Vector2(GripSize / held.Object.WorldPlace.Scale.Y) });
        HandableSpawner.Tell(item.id);
        return thing;
    }

    // Or a save would have what left his hand in this frame twice: here, and wherever it has gone.
    private void Settle(int scene) => LoseChosen();

    // A list took it out of his hand: it is no longer in his bag either. One that lies somewhere now is seen there.
    private void LoseChosen()
    {
        if (chosen is null || !chosen.IsDestroyed && chosen.Parent == held.Object)
            return;

        var inventory = RuntimeInventory.Instance;
        if (chosen.Exists())
            chosen.Add(new Picture { art = held.art });
        chosen = null;
        inventory.Remove(shown);
        if (inventory.Selected == shown)
            inventory.Selected = RuntimeInventory.None;
    }
}
