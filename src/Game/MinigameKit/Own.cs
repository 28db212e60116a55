using Lumenwise.Game.MinigameHost.Rewards;

namespace Lumenwise.Game.MinigameKit;

/// <summary>How the preferences of mini-games are called that each child has for himself.</summary>
public static class Own
{
    /// <summary>"Ann_level" for Ann's "level". Ask anew each time: another child may play by now. Without a story there is none.</summary>
    public static string Key(string name) => $"{Child}_{name}";

    /// <summary>
    /// Begins to count for this child what all children of a device win together. He has nothing of it yet; but whoever has played before there was such a count has all.
    /// </summary>
    /// <param name="watched">What the story's copy of it is called. It is there after the first visit.</param>
    /// <param name="all">What the device has.</param>
    /// <returns>Whether he has just got all.</returns>
    public static bool Begin(string name, string watched, int all)
    {
        var store = Run.Current.Preferences;
        if (store.Has(Key(name)))
            return false;

        var hasPlayed = store.Has(RewardKeys.Watched(Child, watched));
        store.Set(Key(name), hasPlayed ? all : 0);
        return hasPlayed;
    }

    private static string Child => Run.Current.Newest<GlobalVariables>() is null ? "" : Run.Current.Story.ProfileName;
}
