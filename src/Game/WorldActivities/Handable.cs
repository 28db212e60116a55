namespace Lumenwise.Game.WorldActivities;

/// <summary>The player's hand. What he takes out of a container is in it, and what is in it goes into the next one that he opens.</summary>
public sealed class Handable : Component
{
    /// <summary>The limb that carries what he holds.</summary>
    private const string Arm = "arm-front";

    private static readonly PerRun<FeedbackInfo> backpackItemFeedbackInfo = new(() => new());
    private static readonly PerRun<FeedbackInfo> cabinetItemFeedbackInfo = new(() => new());

    /// <summary>How often the knight has said that something is in his bag now.</summary>
    public static FeedbackInfo BackpackItemFeedbackInfo
    {
        get => backpackItemFeedbackInfo.Value;
        set
        {
            backpackItemFeedbackInfo.Value = value;
            FirestoreManager.SetFirestoreDataState(FirestoreData.BackPackData, true);
        }
    }

    /// <summary>The same for the cabinet at home.</summary>
    public static FeedbackInfo CabinetItemFeedbackInfo
    {
        get => cabinetItemFeedbackInfo.Value;
        set
        {
            cabinetItemFeedbackInfo.Value = value;
            FirestoreManager.SetFirestoreDataState(FirestoreData.CabinetData, true);
        }
    }

    /// <summary>Shows what he holds.</summary>
    public required Picture held;

    private int shown = RuntimeInventory.None;

    protected override void OnCreated() => held.Object.MoveTo(Object.Find(Arm) ?? Object);

    protected override void OnEnabled()
    {
        Container.Taken += Take;
        Container.Opened += PutAway;
        SaveSystem.Instance.Arrived += TakeAgain;
    }

    protected override void OnDisabled()
    {
        Container.Taken -= Take;
        Container.Opened -= PutAway;
        if (Run.Newest<SaveSystem>() is { } saves)
            saves.Arrived -= TakeAgain;
    }

    protected override void OnLateFrame()
    {
        var inventory = RuntimeInventory.Instance;
        if (inventory.Selected == shown)
            return;

        shown = inventory.Selected;
        held.art = inventory.items.Find(shown)?.picture;
        Run.Variables.Set(GameVariables.IsItemInHand, shown != RuntimeInventory.None);
        Run.Variables.Set(GameVariables.ItemInHand, shown);
    }

    private static void Take(int item) => RuntimeInventory.Instance.Add(item, selectAfter: true);

    private static void PutAway(Container container)
    {
        var inventory = RuntimeInventory.Instance;
        var item = inventory.Selected;
        for (var left = inventory.Count(item); left > 0; left--)
        {
            inventory.Remove(item);
            container.Add(item);
        }
    }

    private void TakeAgain(bool isLoaded)
    {
        if (isLoaded && Run.Variables.GetBool(GameVariables.IsItemInHand) && Run.Variables.GetInt(GameVariables.ItemInHand) is var item && RuntimeInventory.Instance.Count(item) > 0)
            RuntimeInventory.Instance.Selected = item;
    }
}

/// <summary>Stored: names and order stay.</summary>
public sealed class FeedbackInfo
{
    public bool isFeedbackPlayingLimitReached;
    public bool isAlreadySaved;
    public int backPackFeedbackPlayingLimit = 3;
    public int backPackfeedbackPlayedCount;
    public int cabinetFeedbackPlayingLimit = 3;
    public int cabinetFeedbackPlayedCount;
    public string feedbackLine = "";
}
