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
    /// <param name="won">For what: it doesn't count again.</param>
    public static void Begin(string name, string watched, int all, IEnumerable<string> won)
    {
        var store = Run.Current.Preferences;
        if (store.Has(Key(name)))
            return;

        var hasPlayed = store.Has(RewardKeys.Watched(Child, watched));
        store.Set(Key(name), hasPlayed ? all : 0);
        if (!hasPlayed)
            return;

        foreach (var what in won)
            store.Set(KeyOf(name, what), true);
    }

    /// <summary>This child has won something: a level, for instance. It counts once for each child, whoever else has won it.</summary>
    public static void Count(string name, string what, int worth = 1)
    {
        var store = Run.Current.Preferences;
        if (store.Has(KeyOf(name, what)))
            return;

        store.Set(KeyOf(name, what), true);
        store.Set(Key(name), store.GetInt(Key(name)) + worth);
    }

    private static string KeyOf(string name, string what) => Key($"{name}-{what}");

    private static string Child => Run.Current.Newest<GlobalVariables>() is null ? "" : Run.Current.Story.ProfileName;
}
