using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.MinigameHost.Rewards;

/// <summary>Hands out what the player has won in a mini-game, once, when he is back in the village.</summary>
public sealed class RewardCheck : Component
{
    private static readonly PerRun<bool> isHandedOut = new();

    /// <summary>He has it already, but no saved game does. Without one he would get it again at the next start.</summary>
    internal static ref bool IsHandedOut => ref isHandedOut.Value;

    protected override void OnEnabled()
    {
        var (preferences, waiting) = (Run.Preferences, RewardKeys.Waiting(Run.Story.ProfileName));
        if (!preferences.Has(waiting))
            return;

        if (preferences.GetInt(waiting) != 1 || IsHandedOut)
        {
            Run.Log.Write("No reward");
            return;
        }

        var won = RewardKeys.ItemWon(Run);
        Run.Log.Write($"{preferences.GetInt(RewardKeys.Reached(Run.Story.ProfileName))}Reward value");
        Run.Log.Write($"Reward Obtained : {won}");
        if (won is { } item)
            HandableSpawner.Instance.AddHandable(item);
        IsHandedOut = true;
        SaveSystem.SaveAutoSave(() =>
        {
            preferences.Set(waiting, 0);
            IsHandedOut = false;
        });
        Run.Log.Write("Reward Obtained");
    }
}
