using Lumenwise.Game.WorldActivities.Forage;

namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>The player's hand. What he takes out of a container is in it, and what is in it goes into the next one that he opens.</summary>
public sealed class Handable : Component
{
    /// <summary>The limb that carries what he holds.</summary>
    private const string Arm = "arm-front";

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

    private bool hasPutAway;
    private int shown = RuntimeInventory.None;

    /// <summary>What he chose from his bag, as a thing that lists can ask for and take from him.</summary>
    private GameObject? chosen;

    /// <summary>Something was put into the bag, or into a cupboard.</summary>
    public void InventoryFeedback(bool isGlobal)
    {
        if (swipe is not null)
            Run.Sound.Play(swipe);
        var info = isGlobal ? BackpackItemFeedbackInfo : CabinetItemFeedbackInfo;
        if (!info.CountFeedback(isGlobal))
            return;

        inventoryFeedback?.Play([info.feedbackLine.Length > 0 ? info.feedbackLine : isGlobal ? backpackFeedback : cabinetFeedback]);
        if (!info.isFeedbackPlayingLimitReached || info.isAlreadySaved)
            return;

        info.isAlreadySaved = true;
        if (Run.Story.IsLoginCompleted)
            SaveSystem.Instance.Save(0);
    }

    protected override void OnCreated() => held.Object.MoveTo(Object.Find(Arm) ?? Object);

    protected override void OnEnabled()
    {
        Container.Taken += Take;
        Container.Opened += PutAway;
        Container.Closed += TellOfIt;
        SaveSystem.Instance.Arrived += TakeAgain;
    }

    protected override void OnDisabled()
    {
        Container.Taken -= Take;
        Container.Opened -= PutAway;
        Container.Closed -= TellOfIt;
        if (Run.Newest<SaveSystem>() is { } saves)
            saves.Arrived -= TakeAgain;
    }

    protected override void OnLateFrame()
    {
        var inventory = RuntimeInventory.Instance;
        if (chosen is not null && (chosen.IsDestroyed || chosen.Parent != held.Object))
            LoseChosen(inventory);
        if (inventory.Selected == shown)
            return;

        chosen?.Destroy();
        shown = inventory.Selected;
        chosen = shown == RuntimeInventory.None ? null : Hold(HandableItem.KindOf(shown));
        held.art = inventory.items.Find(shown)?.picture;
        Run.Story.IsItemInHand = shown != RuntimeInventory.None;
        Run.Story.ItemInHand = shown;
    }

    private static void Take(int item) => RuntimeInventory.Instance.Add(item, selectAfter: true);

    private GameObject Hold(HandableType kind)
    {
        var thing = new GameObject($"{kind}", held.Object) { Tag = "GlobalInventory" };
        thing.Add(new HandableItem { handableType = kind });
        return thing;
    }

    // A list took it out of his hand: it is no longer in his bag either. One that lies somewhere now is seen there.
    private void LoseChosen(RuntimeInventory inventory)
    {
        if (chosen.Exists())
            chosen.Add(new Picture { art = held.art });
        chosen = null;
        inventory.Remove(shown);
        if (inventory.Selected == shown)
            inventory.Selected = RuntimeInventory.None;
    }

    private void PutAway(Container container)
    {
        var inventory = RuntimeInventory.Instance;
        var item = inventory.Selected;
        if (inventory.items.Find(item) is { isKept: true })
            return;

        hasPutAway = inventory.Count(item) > 0;
        for (var left = inventory.Count(item); left > 0; left--)
        {
            inventory.Remove(item);
            container.Add(item);
        }
    }

    // Not before: his words would lie over what is in it.
    private void TellOfIt(Container container)
    {
        if (hasPutAway)
            InventoryFeedback(isGlobal: false);
        hasPutAway = false;
    }

    private void TakeAgain(bool isLoaded)
    {
        if (isLoaded && Run.Story.IsItemInHand && Run.Story.ItemInHand is var item && RuntimeInventory.Instance.Count(item) > 0)
            RuntimeInventory.Instance.Selected = item;
    }
}
