namespace om.driftwing.minigames.inkreachphysics.Screens;

/// <summary>When the game helps, and when it asks how it is liked.</summary>
public static class GameConfig
{
    /// <summary>The last level with a hint.</summary>
    public const int show_ad_min_level = 15;

    /// <summary>After so many tries at the same level the hint glitters.</summary>
    public const int retry = 5;

    /// <summary>After this level somebody is asked for his stars for the first time.</summary>
    public const int score_first = 15;

    /// <summary>And again after so many wins with all stars.</summary>
    public const int score_interval = 5;
}
