using System.Globalization;

namespace Lumenwise.Game.MinigameHost.Rewards;

/// <summary>The preferences by which the village and its mini-games agree on rewards. All begin with the profile's name.</summary>
internal static class RewardKeys
{
    public static string Thresholds(string profile) => $"{profile} MiniGameReward";
    public static string Items(string profile) => $"{profile} CurrentRewardID";

    /// <summary>1 while a reward waits to be handed out.</summary>
    public static string Waiting(string profile) => $"{profile} MainGameRewardCheck";

    /// <summary>Tells the reward that was reached last from all others.</summary>
    public static string Mark(string profile) => $"{profile} RewardMark";

    /// <summary>Which reward was reached last, from 1.</summary>
    public static string Reached(string profile) => $"{profile} RewardTocheck";

    /// <summary>How many rewards of a game this profile has ever reached.</summary>
    public static string Count(string profile, string game) => $"{profile} {game}_LastSave";

    /// <summary>A copy of the value that is watched.</summary>
    public static string Watched(string profile, string name) => $"{profile} {name}";

    /// <summary>The item for the reward that was reached last; none if no such item was promised.</summary>
    public static int? ItemWon(Run run)
    {
        var profile = run.Story.ProfileName;
        var items = run.Preferences.GetText(Items(profile)).Split(',');
        var item = items.Length > 1 ? items.ElementAtOrDefault(run.Preferences.GetInt(Reached(profile)) - 1) : items[0];
        return int.TryParse(item, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
