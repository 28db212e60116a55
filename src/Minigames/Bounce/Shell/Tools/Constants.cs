/*
 * Holds shared constants and the list of platforms; there is no logic here. The player's tag is
 * taken from TagConstans, so the two names can't drift apart.
 */
namespace Lumenwise.Minigames.Bounce.Shell.Tools;

public static class GameConfig
{
    public static class TagManager
    {
        public const string Player = TagConstans.PLAYER;
    }
}

/// <summary>In seconds.</summary>
public static class TimeConstant
{
    public const float COMMON_WAITING_TIMEOUT = 30;
    public const int DISPLAY_POPUP_TIME_DEFAULT = 10;
    public const float TIME_THINKING_REMIND = 5;
    public const int MY_PINGPONG_TIME = 30;
    public const int IP_PING_TIME = 2;
}

/// <summary>
/// Numbered from 0 in this order, so a name put in between changes the numbers of those after it.
/// </summary>
public enum DeviceOS { ANDROID, IOS, WEB_PLAYER, EXE, WINDOW_PHONE, EDITOR, HTML5 }

public static class WobblerConstants
{
    public const string SFS_PROPERTIES_USER = "user";
}
