using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.MinigameHost;

/// <summary>Hands out what the player has won in a mini-game, once, when he is back in the village.</summary>
public sealed class RewardCheck : Component
{
    protected override void OnEnabled()
    {
        var waiting = RewardKeys.Waiting(Run.Story.ProfileName);
        if (!Run.Preferences.Has(waiting))
            return;

        if (Run.Preferences.GetInt(waiting) != 1)
        {
            Run.Log.Write("No reward");
            return;
        }

        Run.Preferences.Set(waiting, 0);
        if (RewardKeys.ItemWon(Run) is { } item)
            HandableSpawner.Instance.AddHandable(item);
        Run.Log.Write("Reward Obtained");
    }
}
