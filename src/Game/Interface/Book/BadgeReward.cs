using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.Interface.Book;

/// <summary>A gift that lies in the world until the knight takes it. If he goes without it, it comes along in his bag.</summary>
public sealed class BadgeReward : Component
{
    public required Hotspot rewardHotspot;
    public required Picture rewardSprite;

    private int rewardId;

    /// <summary>What he held before is put away.</summary>
    [Callable]
    public void SpawnRewardToPlayerHand()
    {
        HandableSpawner.Instance.AddHandable(rewardId);
        Object.Destroy();
    }

    protected override void OnEnabled()
    {
        SaveSystem.Instance.SceneStored += PutIntoBag;
        SaveSystem.Instance.Gathered += TakeOut;
    }

    protected override void OnDisabled()
    {
        if (Run.Newest<SaveSystem>() is not { } saves)
            return;

        saves.SceneStored -= PutIntoBag;
        saves.Gathered -= TakeOut;
    }

    internal void Show(Item item)
    {
        (rewardId, rewardSprite.art, rewardHotspot.label) = (item.id, item.picture, item.label);
        rewardSprite.Object.Position = new Vector3(0, -rewardSprite.Bounds.Min.Y * rewardSprite.Object.Scale.Y, 0);
    }

    // The place ends, or is saved: whoever comes back finds no gift on the ground any more.
    private void PutIntoBag(int scene) => RuntimeInventory.Instance.Add(rewardId);

    // It was only saved: here it still lies.
    private void TakeOut(int slot, SlotContent content) => RuntimeInventory.Instance.Remove(rewardId);
}
