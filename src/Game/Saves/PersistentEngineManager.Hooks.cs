using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldActivities.Locks;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.Saves;

// A save holds the world and the progress as they are in the same frame, and both come back together.
public sealed partial class PersistentEngineManager
{
    // Played when the player has come to a place; the first two after a load only.
    public ActionList? openAdventureMenu;
    public ActionList? disableLoadingScreenUI;
    public ActionList? enablePlayerAndInteractions;
    public ActionList? setPlayerAvatar;

    /// <summary>The two who go with the knight.</summary>
    public GameObject? lanceClone;

    public GameObject? rureridClone;

    protected override void OnEnabled()
    {
        var (saves, profiles) = (SaveSystem.Instance, Profiles.Instance);
        saves.KeepsBackup = IsAutosaveExist;
        saves.SceneStored += SaveFileManager.CheckAndAddChangedSceneIndex;
        saves.IsWhole = KeptTexts.AreWhole;
        saves.Gathered += Keep;
        saves.Gathered += (slot, _) => SaveFileManager.SetSaveAndLevelData(slot);
        saves.Rehearsed += static () => Gather(0, static (_, _, _) => { });
        saves.Writing += slot => saves.Rename(slot, GetSaveLabel(isAutoSave: slot == 0));
        saves.BackingUp += BackUp;
        saves.FoundOther += static () => StrayGames.HaveCome = true;
        saves.Restored += NoteLoaded;
        saves.Restored += (_, _) => AnnouncementManager.Forget();
        saves.Restored += (slot, _) => LoadPersistentEngineData(slot);
        saves.Restored += static (_, content) => GamePast.GoOnFrom(GamePast.Of(content.Data)); // an older version has written none of it
        saves.Restored += (_, game) => Run.Newest<LostTools>()?.FindIn(game);
        saves.Restored += (slot, _) => ChangePlaces(slot); // when all of it is read
        saves.Restored += static (_, _) => Player.Instance.Object.Shown = true; // before the place may hide him
        saves.Arrived += Welcome;
        profiles.Leaving += TellOfLeaver;
        profiles.Switching += NoteProfile;
        profiles.ProfileSwitched += LoadProfile;
        profiles.Tapped += NoteTapped;
        Run.Preferences.Elsewhere = KeptTexts.Find;
    }

    protected override void OnFirstFrame()
    {
        Run.Story.ProfileName = Profiles.Instance.Options.label;
        Start(TakeInOld());
    }

    // It has time until the first scene is painted.
    private static IEnumerator<Wait> TakeInOld()
    {
        yield return Wait.RealSeconds(1);
        KeptTexts.TakeInOld();
    }

    private static void BackUp()
    {
        if (SaveSystem.Instance.ProgressIn(0) is null)
            KeptTexts.TakeInOld(); // or the copy would be without
        SaveSystem.Instance.Rename(1, GetSaveLabel(isAutoSave: false));
        SaveSlot1PersistentEngineData();
        SaveFileManager.SetSaveAndLevelData(1);
    }

    // The autosave will soon hold what the slot holds, and the cloud may have more of a save that was lost.
    private static void NoteLoaded(int slot, SlotContent content)
    {
        if (slot == 0 && !content.IsOlder)
            return;

        content.Levels.ForEach(level => SaveFileManager.CheckAndAddChangedSceneIndex(level.sceneNumber));
        foreach (var list in progress.Value)
            if (list.Kind is { } kind)
                UnsentNotes.Note(kind);
    }

    // Nobody knows whether a child has meant it: the game that he has played until now takes the place of the one that he has chosen.
    private static void ChangePlaces(int slot)
    {
        var saves = SaveSystem.Instance;
        if (slot == 0 || SaveFileManager.Instance.GetACSaveSlotData(0) is not { } before)
            return;

        var label = GetKeptLabel(before, saves.Slots.Find(known => known.slot == 0)?.label ?? "");
        if (slot == 1)
        {
            KeepBesideBackup(before, label);
            return;
        }

        saves.Rename(0, GetSaveLabel(isAutoSave: true));
        SaveFileManager.SetSaveAndLevelData(0);
        saves.Rename(slot, label);
        SaveFileManager.SetSaveAndLevelData(slot);
        saves.Exchange(slot);
    }

    // The backup has no place for long: each save writes it anew. So another slot takes the game, unless one has it already.
    private static void KeepBesideBackup(ACSaveSlotData game, string label)
    {
        var (saves, files) = (SaveSystem.Instance, SaveFileManager.Instance);
        var games = saves.Slots.Select(known => (known.slot, Game: files.GetACSaveSlotData(known.slot))).Where(known => known.Game is not null).ToDictionary(known => known.slot, known => known.Game!);
        if (games.Any(known => known.Key > 1 && FetchedChild.AreSame(known.Value, game)))
            return;
        if ((saves.FreeSlot ?? new FetchedChild("", 0, games).FindPlace(game)) is not { } place || saves.HasSave(place) && !games.ContainsKey(place))
            return; // or what can't be opened now would go

        if (saves.HasSave(place))
            saves.Delete(place);
        if (game.saveData.progress is not null && games.TryGetValue(1, out var backup))
            GamePast.NoteLeaving(game.saveData, backup.saveData);
        saves.Rename(place, label);
        SaveFileManager.SetSaveAndLevelData(place);
        saves.Put(saves.PathOf(place, saves.Profile), game.saveData, game.levelData);
    }

    private void Welcome(bool isLoaded)
    {
        ProfileSystemManager.WelcomeNewcomer();
        if (Run.Story.CreatedProfile.Length == 0)
            Run.Story.CreatedProfile = Run.Story.ProfileName; // a game from before he had a name doesn't know it, and nobody would be told how long he plays
        if (isLoaded)
        {
            openAdventureMenu?.Play();
            disableLoadingScreenUI?.Play();
        }

        lanceClone?.Copy(Run.Scenes.Current);
        rureridClone?.Copy(Run.Scenes.Current);
        if (isLoaded)
            AnnouncementManager.CheckForHeatMeterAndGenerator();
        enablePlayerAndInteractions?.Play();
        setPlayerAvatar?.Play();
        if (!isLoaded)
            return;

        AnnouncementManager.AnnounceGoalOnContinue();
    }

    // A new child's name may stand there already.
    private void TellOfLeaver()
    {
        Run.Story.ProfileName = Profiles.Instance.Options.label;
        Metrics.Instance.SetTimeSpentInTheGame(isLog: false);
    }

    private void NoteProfile(string label)
    {
        Run.Story.IsProfileSwitched = true;
        Run.Story.ProfileName = label;
    }

    // At once, with or without the cloud.
    private static void LoadProfile(int profile)
    {
        ForgetChild();
        LoadPersistentEngineData(0);
    }

    /// <summary>What lasts until the program ends, though it belongs to the child who has played until now.</summary>
    private static void ForgetChild()
    {
        Metrics.Forget();
        AnnouncementManager.Forget();
        ActivityManager.RepeatOnlyOnRestartActivities.Clear();
        GlobalBroadcaster.IsDuvuzActivated = false;
    }

    private void NoteTapped(int row) => Run.Story.ProfileSlot = row;
}
