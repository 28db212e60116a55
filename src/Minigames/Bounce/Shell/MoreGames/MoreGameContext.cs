using Lumenwise.Game.Journal;

namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>Asks the net which other games there are.</summary>
public static class MoreGameContext
{
    /// <summary>Does nothing without an address. What can't be had or read leaves everything as it was.</summary>
    public static IEnumerator<Wait> LoadJSON()
    {
        if (Config.MORE_GAME_URI == "")
            yield break;

        var coming = Run.Current.Cloud.Web.GetText($"{Config.MORE_GAME_URI}?type=0");
        yield return Wait.Until(() => coming.IsCompleted);
        if (coming.IsCompletedSuccessfully)
            Processjson(coming.Result);
        else
            Run.Current.Log.Write($"No other games: {coming.Exception?.InnerException?.Message}", LogType.Warning);
    }

    public static void Processjson(string jsonString)
    {
        if (DataManager.ReadAds(jsonString) is not null)
            DataManager.SetCachedAds(jsonString);
    }

    /// <summary>The games of the list, without this one; where the list says so only those that this one tells of. None where nobody tells of any: the list may be a stranger's.</summary>
    internal static IEnumerable<AppInfo> Others()
    {
        if (Config.MORE_GAME_URI == "")
            return [];

        var apps = DataManager.GetCachedAds();
        var told = apps.Find(static app => app.PackageName == Config.OwnPackage)?.Display_App ?? "";
        return apps.Where(app => app.PackageName != Config.OwnPackage && (told == "" || told.Split(',').Contains(app.Id)));
    }

    /// <summary>Shows a page of the web. Whatever else the list names isn't opened.</summary>
    internal static void Open(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme == Uri.UriSchemeHttps)
            Run.Current.OpenPage(address);
    }
}
