/*
 * Hooks into the save system's events while enabled, so that progress kept outside the slot files
 * is stored and restored along with them.
 */
namespace Lumenwise.Game.Saves;

/// <summary>Progress that the slots' files do not hold is saved and loaded with them.</summary>
public sealed class SaveHooks : Component
{
    /// <summary>
    /// Slot 3 passes this bound in SaveOwn; slot 0 is stored by SaveAuto once a file is written,
    /// and slot 1 is left to the BackingUp handler.
    /// </summary>
    private const int FirstOwnSlot = 2;

    protected override void OnEnabled()
    {
        var saves = SaveSystem.Instance;
        saves.Writing += SaveOwn;
        saves.BackingUp += PersistentEngineManager.SaveSlot1PersistentEngineData;
        saves.Written += SaveAuto;
        saves.Loading += PersistentEngineManager.LoadPersistentEngineData;
        saves.Arrived += Resume;
    }

    protected override void OnDisabled()
    {
        // With no save system there is nothing to detach from. Otherwise every handler added in
        // OnEnabled must go, or enabling again would run it twice.
        if (Run.Newest<SaveSystem>() is not { } saves)
            return;

        saves.Writing -= SaveOwn;
        saves.BackingUp -= PersistentEngineManager.SaveSlot1PersistentEngineData;
        saves.Written -= SaveAuto;
        saves.Loading -= PersistentEngineManager.LoadPersistentEngineData;
        saves.Arrived -= Resume;
    }

    private static void SaveOwn(int slot)
    {
        if (slot >= FirstOwnSlot)
            PersistentEngineManager.SavePersistentEngineData(slot, false);
    }

    // Whatever slot was written.
    private static void SaveAuto(int slot) => PersistentEngineManager.SavePersistentEngineData(0, false);

    private static void Resume(bool isLoaded)
    {
        // An arrival without a loaded game has no goal to continue.
        if (!isLoaded)
            return;

        AnnouncementManager.CheckForHeatMeterAndGenerator();
        EnergyBar.UpdateEnergyBar();
        AnnouncementManager.AnnounceGoalOnContinue();
    }
}
