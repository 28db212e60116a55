using System.Text.Json;

namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>What whoever sells the game may set, in the bundle's "settings.json".</summary>
public static class Config
{
    public const string versionName = "Version:1.3";

    private const string File = "settings.json";

    private static readonly PerVisit<Settings> settings = new(static () => JsonSerializer.Deserialize<Settings>(Run.Current.Content.Read(File) ?? "{}"u8.ToArray())!);

    /// <summary>Where the list of other games is; empty if nobody tells of any.</summary>
    public static string MORE_GAME_URI => settings.Value.moreGames;

    /// <summary>As which this game stands in that list.</summary>
    public static string OwnPackage => settings.Value.ownPackage;

    private sealed record Settings(string moreGames = "", string ownPackage = "");
}
