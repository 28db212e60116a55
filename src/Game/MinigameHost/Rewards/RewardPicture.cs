namespace Lumenwise.Game.MinigameHost.Rewards;

/// <summary>Shows on its picture what the player has just won.</summary>
public sealed class RewardPicture : Component
{
    protected override void OnEnabled()
    {
        if (RewardKeys.ItemWon(Run) is { } item)
            Object.Get<Image>()!.art = Run.Newest<RuntimeInventory>()?.items.Find(item)?.picture;
    }
}
