using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.Interface.Hud;

/// <summary>What the player carries. What is tapped comes into his hand; tapped there it goes back into the bag. It can be dragged to where it belongs, too.</summary>
public sealed class BagBar : Component
{
    private const int FewestPlaces = 4;

    /// <summary>More can be found by pushing the bag along: half of the next one can be seen.</summary>
    private const float MostPlaces = 7.5f;

    // In view points: between the places, and left and right of them.
    private const float Gap = 8;
    private const float Rim = 36;

    // In game seconds: until a thing is in his hand, and how long its name stands over it.
    private const double TakeTime = 0.35;
    private const double NameTime = 2;

    /// <summary>Can be seen as long as he carries anything.</summary>
    public required Frame bag;

    /// <summary>Holds the places in a row.</summary>
    public required GameObject places;

    /// <summary>A toggle with a sign, and below it a label for the count.</summary>
    public required GameObject place;

    public required GameObject emptyPlace;

    /// <summary>Can be seen as long as there is something in his hand.</summary>
    public required GameObject hand;

    public required Image itemInHand;
    public required Label itemName;

    private int seen;
    private int selected = RuntimeInventory.None;

    [Callable]
    public void PutAway()
    {
        RuntimeInventory.Instance.Selected = RuntimeInventory.None;
        Run.Newest<Handable>()?.InventoryFeedback(isGlobal: true);
    }

    protected override void OnLateFrame()
    {
        var inventory = RuntimeInventory.Instance;
        var now = new HashCode();
        now.Add(inventory.Selected);
        for (var i = 0; i < inventory.Carried.Count; i++)
            now.Add((inventory.Carried[i].id, inventory.Carried[i].count));
        if (now.ToHashCode() == seen)
            return;

        seen = now.ToHashCode();
        Fill(inventory);
        if (selected != inventory.Selected)
            Take(inventory.items.Find(inventory.Selected));
        selected = inventory.Selected;
    }

    private void Fill(RuntimeInventory inventory)
    {
        bag.Object.Shown = inventory.Carried.Count > 0;
        if (inventory.Carried.Count == 0)
            return;

        places.Fill(place, inventory.Carried, (made, item) =>
        {
            var known = inventory.items.Find(item.id);
            made.Get<Sign>()!.art = known?.picture;
            made.Get<DraggedItem>()!.item = item.id;
            var count = made.Find("Count")!;
            count.Get<Label>()!.text = $"{item.count}";
            count.Shown = item.count > 1;
            var toggle = made.Get<Toggle>()!;
            toggle.IsOn = item.id == inventory.Selected;
            toggle.Changed += isOn =>
            {
                if (isOn)
                    inventory.Selected = item.id;
                else if (known is { isKept: true })
                    Keep(toggle);
                else
                    PutAway();
            };
        });
        places.FillUp(emptyPlace, FewestPlaces);
        var seenPlaces = Math.Clamp(inventory.Carried.Count, FewestPlaces, MostPlaces);
        bag.Size = bag.Size with { X = Rim + seenPlaces * (place.Frame!.Size.X + Gap) - Gap };
        if (selected != inventory.Selected && inventory.Carried.ToList().FindIndex(item => item.id == inventory.Selected) is >= 0 and var held)
        {
            Layout.SettleAll(Run);
            places.Parent!.Get<ScrollView>()?.Show(places.Children[held]);
        }
    }

    // He will need it: whoever taps it once more wants to use it, not to lose it.
    private void Keep(Toggle toggle)
    {
        toggle.isOn = true;
        hand.CompleteTweens();
        hand.TweenScale(1.2f, TakeTime / 2).Yoyo(2);
    }

    private void Take(Item? item)
    {
        hand.Shown = item is not null;
        if (item is null)
            return;

        (itemInHand.art, itemName.text) = (item.picture, item.label);
        itemInHand.Object.CompleteTweens();
        itemInHand.Object.TweenScale(0.2f, TakeTime).Eased(Ease.OutBack).Inward();

        var name = itemName.Object;
        name.StopTweens();
        (name.Shown, name.Scale) = (true, Vector3.One);
        name.TweenScale(0, TakeTime).Eased(Ease.InBack).After(NameTime).Then(() => name.Shown = false);
    }
}
