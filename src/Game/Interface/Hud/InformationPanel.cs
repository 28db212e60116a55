using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.Interface.Hud;

/// <summary>A card that tells what a thing is.</summary>
public sealed class InformationPanel : Component
{
    public required Label itemName;
    public required Label itemDetails;
    public required Image itemImage;

    /// <summary>The name is that of its kind; children read what it is called.</summary>
    public void SetInformtionPanelDetails(string name, Art? sprite, string details)
    {
        itemName.text = HandableSpawner.HandableItems.Find(item => $"{HandableItem.KindOf(item.id)}" == name)?.label ?? name;
        (itemImage.art, itemDetails.text) = (sprite, details);
    }
}

/// <summary>Shows the card of whatever comes into the player's hand.</summary>
public abstract class ItemTeller : Component
{
    public required GameObject informationPanel;
    public required InformationPanel informationPanelReference;

    protected override void OnEnabled() => HandableSpawner.OnItemCreated += HandableSpawner_OnItemCreated;

    protected override void OnDisabled()
    {
        HandableSpawner.OnItemCreated -= HandableSpawner_OnItemCreated;
        informationPanel.Shown = false;
    }

    protected virtual void HandableSpawner_OnItemCreated(string itemName, Art? itemImage, string itemDetails)
    {
        informationPanel.Shown = true;
        informationPanelReference.SetInformtionPanelDetails(itemName, itemImage, itemDetails);
    }
}

/// <summary>While a cupboard is open.</summary>
public sealed class StorageContainer : ItemTeller;

/// <summary>While he walks about: after a while it goes by itself, or with the thing.</summary>
public sealed class InventoryUI : ItemTeller
{
    private const double ReadingTime = 7; // game seconds
    private const int MostBeside = 5; // things in a bag that leaves it room in the right corner

    // In view points.
    private const float Margin = 10;
    private const float OverBag = 100;

    protected override void HandableSpawner_OnItemCreated(string itemName, Art? itemImage, string itemDetails)
    {
        base.HandableSpawner_OnItemCreated(itemName, itemImage, itemDetails);
        LeaveRoom();
        Start(HideAgain(RuntimeInventory.Instance.Selected), anew: true);
    }

    /// <summary>It lies in the corner where the player doesn't stand.</summary>
    private void LeaveRoom()
    {
        if (Run.Stage.MainCamera is not { } camera || Run.Newest<Player>() is not { } player || informationPanel.Frame is not { } card)
            return;

        var place = player.Object.WorldPosition;
        if (camera.ToView(place.Flat).X < camera.Size.X / 2)
            card.HoldTo(Hold.LowerRight, new Vector2(-Margin, RuntimeInventory.Instance.Carried.Count > MostBeside ? OverBag : Margin));
        else
            card.HoldTo(Hold.LowerLeft, new Vector2(Margin, Margin));
    }

    private IEnumerator<Wait> HideAgain(int item)
    {
        var end = Run.Clock.GameTime + ReadingTime - Clock.Tolerance;
        yield return Wait.Until(() => Run.Clock.GameTime >= end || RuntimeInventory.Instance.Count(item) == 0);
        informationPanel.Shown = false;
    }
}
