/*
 * Keeps a list of apps as the JSON text it came in, and one state number for each package.
 * SetCachedAds stores the text unchecked; GetCachedAds parses it anew at each call and gives an
 * empty list if it is missing or unreadable.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lumenwise.Minigames.Bounce.Shell;

// What is known of other apps.
public sealed partial class DataManager
{
    private const string AdsKey = "CACHED_ADS";

    public static void SetCachedAds(string json) => Keep(AdsKey, json);

    /// <summary>Those that can be read: the text comes from the net.</summary>
    public static List<AppInfo> GetCachedAds() => Preferences.Has(AdsKey) ? ReadAds(Preferences.GetText(AdsKey)) ?? [] : [];

    /// <summary>
    /// The state is stored as its number, so renumbering the enum changes the meaning of what is
    /// already saved.
    /// </summary>
    public static AppInstallSate GetAppState(string packageName) => (AppInstallSate)Preferences.GetInt($"DOWNLOAD_{packageName}");

    public static void SetAppState(string packageName, AppInstallSate state) => Keep($"DOWNLOAD_{packageName}", (int)state);

    /// <summary>None if this is no such list at all.</summary>
    internal static List<AppInfo>? ReadAds(string json)
    {
        try
        {
            // Expects {"_embedded":{"apps":[...]}}. Entries that are no objects, or that ReadAd
            // turns down, drop out and the others stay. The list is filled inside the try, since a
            // name that comes twice may throw only when its object is looked into.
            return JsonNode.Parse(json) is JsonObject feed && feed["_embedded"] is JsonObject embedded && embedded["apps"] is JsonArray apps
                ? [.. apps.OfType<JsonObject>().Select(ReadAd).OfType<AppInfo>()]
                : null;
        }
        catch (Exception damage) when (damage is JsonException or ArgumentException) // a name that comes twice
        {
            return null;
        }
    }

    private static AppInfo? ReadAd(JsonObject app)
    {
        // A missing field reads as empty text, which is no number, so an app without a whole
        // zorder and gold is left out. The other fields may be empty.
        if (!int.TryParse(Text("zorder"), out var order) || !int.TryParse(Text("gold"), out var gold))
            return null;

        return new AppInfo
        {
            Id = Text("id"),
            AppId = Text("appId"),
            PackageName = Text("packageName"),
            Description = Text("description"),
            IconURL = Text("icon"),
            Name = Text("name"),
            URL = Text("url"),
            Display_App = Text("displayApp"),
            zOrder = order,
            Gold = gold,
        };

        string Text(string name) => $"{app[name]}";
    }
}
