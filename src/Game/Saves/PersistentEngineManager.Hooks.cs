using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Saves;

// Saves of the adventure and the progress beside them are one: both are taken in the same frame, and come back together.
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
        saves.Gathered += (slot, _) => SaveFileManager.SetSaveAndLevelData(slot);
        saves.Writing += LabelSlot;
        saves.BackingUp += BackUp;
        saves.Written += SaveBesideSlot;
        saves.Restored += SaveFileManager.NoteLoaded;
        saves.Restored += LoadPersistentEngineData;
        saves.Arrived += Welcome;
        profiles.Switching += NoteProfile;
        profiles.ProfileSwitched += LoadProfile;
        profiles.Tapped += NoteTapped;
    }

    protected override void OnFirstFrame() => Start(Practise());

    // Otherwise the first save would cost a few frames. It has time until the first scene is painted.
    private IEnumerator<Wait> Practise()
    {
        yield return Wait.RealSeconds(1);
        var lists = progress.Value;
        Task.Run(() => lists.ForEach(list => list.Practise()));
    }

    private static void LabelSlot(int slot)
    {
        if (slot > 1)
            Keep(slot);
        SaveSystem.Instance.Rename(slot, GetSaveLabel(isAutoSave: slot == 0));
    }

    private static void BackUp()
    {
        SaveSystem.Instance.Rename(1, GetSaveLabel(isAutoSave: false));
        SaveSlot1PersistentEngineData();
        SaveFileManager.SetSaveAndLevelData(1);
    }

    private static void SaveBesideSlot(int slot) => Keep(0);

    private void Welcome(bool isLoaded)
    {
        if (isLoaded)
        {
            Player.Instance.Object.Shown = true;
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

    private void NoteProfile(string label)
    {
        Run.Story.IsProfileSwitched = true;
        Run.Story.ProfileName = label;
    }

    // At once, with or without the cloud.
    private static void LoadProfile(int profile)
    {
        Metrics.Forget();
        ActivityManager.RepeatOnlyOnRestartActivities.Clear();
        LoadPersistentEngineData(0);
    }

    private void NoteTapped(int row) => Run.Story.ProfileSlot = row;
}
