using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.Interface.Book;

/// <summary>A gift that lies in the world until the knight takes it.</summary>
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

    internal void Show(Item item)
    {
        (rewardId, rewardSprite.art, rewardHotspot.label) = (item.id, item.picture, item.label);
        rewardSprite.Object.Position = new Vector3(0, -rewardSprite.Bounds.Min.Y * rewardSprite.Object.Scale.Y, 0);
    }
}
