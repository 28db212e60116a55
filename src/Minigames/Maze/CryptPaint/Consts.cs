namespace Mirewold.CryptPaint;

/// <summary>Under which names the maze's progress is stored.</summary>
public static class Consts
{
    public const string PREFS_CURRENT_LEVEL = "prefs_current_level";
    public const string PREFS_CURRENT_LEVEL_SUFFIX = "prefs_current_level_suffix";
    public const string PREFS_CURRENT_COINS = "prefs_current_coins";
    public const string PREFS_SOUND_SWITCH = "prefs_sound_switch";
    public const string PREFS_MUSIC_SWITCH = "prefs_music_switch";

    /// <summary>This and the next are shared by all profiles.</summary>
    public const string PREFS_SELECTED_PLAYER_ID = "prefs_selected_player_id";

    public const string PREFS_BOUGHT_PLAYER_IDS = "prefs_bought_player_ids";
}
