using System.Globalization;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.WorldActivities.Forage;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Saves;

// What the game adds to saving and loading, and the children who play.
public sealed partial class PersistentEngineManager
{
    private const string Autosave = "Autosave";
    private const string ProfilesKey = "ProfileData";
    private const string Home = "QEV_PlayerHome";

    private static readonly PerRun<(Vector3 Position, string? Scene)> beforeMinigame = new();

    /// <summary>Saves the game.</summary>
    public required ActionList saveGame;

    public static ActionList SaveGame => PersistentEngineManager.Instance.saveGame;

    /// <summary>Stores the list of children. After a new one, the cloud has to learn of it.</summary>
    public static void SaveProfilesData(bool isFetchingLoginData)
    {
        var (run, profiles) = (Run.Current, ProfileSystemManager.ProfileElementsDataProperty);
        run.Log.Write($"Save current Profile Data is {profiles.Count}");
        run.Preferences.Set(ProfilesKey, KeptList.TextOf(profiles));
        if (isFetchingLoginData)
            return;

        IsAnyProfileDataExist = false;
        ProfileSystemManager.Joined?.Invoke();
    }

    /// <summary>Adds the stored children to the list. Those who are there already stay as they are.</summary>
    public static void LoadProfilesData() =>
        KeptList.ListOf<ProfileElementsData>(Run.Current.Preferences.GetText(ProfilesKey)).ForEach(ProfileSystemManager.AddProfileToList);

    public static void DeleteProfileData()
    {
        Run.Current.Preferences.Delete(ProfilesKey);
        ProfileSystemManager.ProfileElementsDataProperty.Clear();
    }

    /// <summary>Wipes the device: as if nobody had ever played here.</summary>
    public static void ResetAndDeleteAllData()
    {
        var run = Run.Current;
        run.Cloud.Secrets.Clear();
        DeleteGames(static _ => true, areStraysOver: true);
        DeleteFiles("*_settings.*", "screenshot/*.png"); // what small games keep: how far each child has come, and pictures of what was solved
        MediaLoader.DeleteLog();
        run.Log.Write("Deleted all local data and save files");
    }

    /// <summary>Wipes the story of all children. What else this device knows of them stays: the coins of small games, for instance.</summary>
    /// <param name="areStraysOver">Games that lie apart don't come home any more, either.</param>
    internal static void DeleteGames(bool areStraysOver) => DeleteGames(ProfileSystemManager.IsOfStory, areStraysOver);

    private static void DeleteGames(Func<string, bool> isOver, bool areStraysOver)
    {
        var run = Run.Current;
        Chronicle.IsFreshGame = true;
        DeleteProfileData();
        ClearPersistentEngineData();
        ForgetChild();
        UnsentNotes.Forget();
        run.Preferences.DeleteAll(isOver);
        run.Preferences.Save(); // before the games go: if the power fails now, nobody is listed here whose game is missing, or is somebody else's
        Profiles.Instance.ReadAgain();
        SaveFileManager.Instance.ResetAndDeleteSaveFiles();
        DeleteFiles("report_*.pdf", "screenshot_*.png"); // to the makers, of a game that ended before they were sent
        if (areStraysOver)
            DeleteFiles($"*{Disk.Apart}");
        SaveSystem.Instance.BeginAnew(forNobody: true);
        (run.Story.ProfileName, run.Story.ProfileDataExists) = ("", false);
    }

    private static void DeleteFiles(params string[] patterns)
    {
        foreach (var path in patterns.Select(pattern => Path.Combine(Run.Current.DataFolder, pattern)))
            if (Path.GetDirectoryName(path) is { } folder)
                Array.ForEach(Disk.Find(folder, Path.GetFileName(path)), Disk.Delete);
    }

    /// <summary>What a save slot is called: "Autosave (12/20/2026 06:35:21 AM)", or the place in front.</summary>
    public static string GetSaveLabel(bool isAutoSave) => GetSaveLabel(isAutoSave ? Autosave : PlaceOf(Run.Current.Scenes.Current.Name), Run.Current.Clock.Now);

    /// <summary>What an autosave is called that was made at this time.</summary>
    internal static string GetAutosaveLabel(DateTime utc) => GetSaveLabel(Autosave, TimeZoneInfo.ConvertTimeFromUtc(utc, Run.Current.Clock.Zone));

    /// <summary>What an autosave is called that gets a slot of its own: the place in front, and when it was.</summary>
    internal static string GetKeptLabel(ACSaveSlotData game, string label)
    {
        var place = PlaceOf(game.saveData.mainData.scene);
        return label.Length == 0 ? place : label.Replace(Autosave, place);
    }

    private static string GetSaveLabel(string place, DateTime time) => string.Create(CultureInfo.InvariantCulture, $"{place} ({time:d} {time:hh:mm:ss tt})");

    private static string PlaceOf(string scene) => scene.Split("QEV_").ElementAtOrDefault(1) ?? scene;

    /// <summary>A game that begins forgets what the one before it kept in memory alone.</summary>
    public static void ClearCacheData()
    {
        ForageUIManager.ForageUIBackupData = [];
        AnnouncementManager.Instance.ClearTaskListData();
        ActivityManager.UnlockedScenes.Clear();
    }

    /// <summary>The places that the active profile had seen at its last autosave.</summary>
    public static List<string> GetUnlockedScenes() =>
        KeptList.ListOf<string>(Run.Current.Preferences.GetText($"{GetActiveSavePrefixName(0)}UnlockedScenesData"));

    /// <summary>Remembers where the player stands, before a mini-game begins.</summary>
    public static void RecordPlayerDataBeforeMinigame(bool switchOrientation)
    {
        var run = Run.Current;
        beforeMinigame.Value = (Player.Instance.Object.WorldPosition, run.Scenes.Current.Name);
        run.Story.IsInPortraitGame = switchOrientation;
    }

    /// <summary>Leads back there, or home if he was nowhere before.</summary>
    public static void SetPlayerDataAfterMinigame()
    {
        var (run, (place, scene)) = (Run.Current, beforeMinigame.Value);
        run.Story.IsInPortraitGame = false;
        run.Scenes.Open(scene ?? Home);
        if (scene is null)
            return;

        Player.Instance.Object.WorldPosition = place;
        run.Newest<Arrival>()?.ComeInAt(place.Flat);
    }
}
