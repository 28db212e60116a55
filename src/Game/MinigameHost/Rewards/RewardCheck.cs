using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.MinigameHost.Rewards;

/// <summary>Hands out what the player has won in a mini-game, once, when he is back in the village.</summary>
public sealed class RewardCheck : Component
{
    // Not before: what he held goes into the chest, and the place remembers that first.
    protected override void OnFirstFrame()
    {
        var (preferences, profile) = (Run.Preferences, Run.Story.ProfileName);
        var waiting = RewardKeys.Waiting(profile);
        if (!preferences.Has(waiting))
            return;

        if (preferences.GetInt(waiting) != 1)
        {
            Run.Log.Write("No reward");
            return;
        }

        // The power can fail when the game is saved with it, and before that is noted here.
        var mark = ReadMark();
        if (Run.Story.LastReward != mark)
            HandOut();
        Run.Story.LastReward = mark;
        SaveSystem.SaveAutoSave(() =>
        {
            if (ReadMark() == mark) // else he has won another one meanwhile
                preferences.Set(waiting, 0);
        });

        string ReadMark() => preferences.GetText(RewardKeys.Mark(profile), "unmarked");
    }

    private void HandOut()
    {
        var won = RewardKeys.ItemWon(Run);
        Run.Log.Write($"{Run.Preferences.GetInt(RewardKeys.Reached(Run.Story.ProfileName))}Reward value");
        Run.Log.Write($"Reward Obtained : {won}");
        if (won is { } item)
            HandableSpawner.Instance.AddHandable(item);
        Run.Log.Write("Reward Obtained");
    }
}
