using Lumenwise.Game.WorldState;

namespace Lumenwise.Game.Reading;

/// <summary>A stone that holds a wizard's tale. It sleeps until the story wakes it.</summary>
public sealed class Crystal : Component
{
    public bool isWizardsTaleActivated;
    public bool isWizardsTaleComplete;

    /// <summary>Its tale can be read.</summary>
    [Callable]
    public void EnableTale()
    {
        if (isWizardsTaleActivated || isWizardsTaleComplete)
            return;

        isWizardsTaleActivated = true;
        Object.Get<Guise>()?.Become("awake");
        AnnouncementManager.AnnounceWizardsTaleAvailable(true);
    }

    /// <summary>From now on it can be used.</summary>
    [Callable]
    public void EnableHotspot()
    {
        if (Object.Get<Hotspot>() is { } hotspot)
            hotspot.Enabled = true;
        SaveSystem.SaveAutoSave();
    }

    /// <summary>Its tale was read.</summary>
    [Callable]
    public void CompleteWizardsTale()
    {
        isWizardsTaleComplete = true;
        if (Object.Get<Hotspot>() is { } hotspot)
            hotspot.Enabled = false;
        Object.Get<Guise>()?.Become("done");
        ActivityManager.IncrementActivityCount(ActivityNames.WizardsTale);
        AnnouncementManager.CheckForSpellsAndTales();
    }

    [Callable]
    public void EnableCheatsForActivity()
    {
        EnableTale();
        EnableHotspot();
    }
}
