namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>Names for what happens in the ball games. Nobody is told: the village keeps its own record.</summary>
public static class Analytics
{
    public const string IN_GAME = $"IN_GAME-{Config.versionName}";
    public const string MAIN_MENU = $"MAIN_MENU-{Config.versionName}";

    public static void LogSceneName(int level) { }

    public static void LogEndGameWin(int level) { }

    public static void LogEndGameLose(int level) { }

    public static void LogInstalledApp(string package_name) { }

    public static void LogClickInstalledApp(string package_name) { }

    public static void LogAdmobRequest() { }

    public static void LogAdmobLoaded() { }

    public static void LogAdmobFailedToLoaded(string message) { }

    public static void LogAdmobShow() { }

    public static void LogAdmobShowUnLoad() { }

    public static void LogAdmobShowSuccess() { }

    public static void LogShareFacebook() { }

    public static void LogVideoAds() { }
}

/// <summary>The same names once more, for those who ask here.</summary>
public static class Analystics
{
    public const string IN_GAME = Analytics.IN_GAME;
    public const string MAIN_MENU = Analytics.MAIN_MENU;
}
