namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>Another app, as the feed tells of it.</summary>
public sealed class AppInfo
{
    public string Id = "";

    public string AppId { get; set; } = "";
    public string PackageName { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string IconURL { get; set; } = "";

    /// <summary>Coins for whoever has installed it.</summary>
    public int Gold { get; set; }

    /// <summary>Its page in a store.</summary>
    public string URL { get; set; } = "";

    /// <summary>The ids of those that it tells of, with commas.</summary>
    public string Display_App { get; set; } = "";

    public int zOrder { get; set; }
}

/// <summary>How far the player is with another app. "Removed" was paid for.</summary>
public enum AppInstallSate { NotInstall, Installing, Removed }
