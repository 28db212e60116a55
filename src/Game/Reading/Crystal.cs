/*
 * Two flags take the stone from asleep through awake to done, and its look follows them.
 * EnableTale opens the tale and CompleteWizardsTale closes it; only between the two is IsWaiting
 * true.
 */
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Reading;

/// <summary>A stone that holds a wizard's tale. It sleeps until the story wakes it.</summary>
public sealed class Crystal : SleepingStone
{
    public bool isWizardsTaleActivated;
    public bool isWizardsTaleComplete;

    public override bool IsWaiting => isWizardsTaleActivated && !isWizardsTaleComplete;

    public override void TellThatItWaits() => AnnouncementManager.AnnounceWizardsTaleAvailable(true);

    /// <summary>Its tale can be read.</summary>
    [Callable]
    public void EnableTale()
    {
        // A repeated call announces nothing twice, and a stone whose tale was read doesn't go back
        // to looking awake.
        if (isWizardsTaleActivated || isWizardsTaleComplete)
            return;

        isWizardsTaleActivated = true;
        Look("awake");
        TellThatItWaits();
    }

    /// <summary>Its tale was read.</summary>
    [Callable]
    public void CompleteWizardsTale()
    {
        isWizardsTaleComplete = true;
        // A stone without a hotspot is completed all the same.
        if (Object.Get<Hotspot>() is { } hotspot)
            hotspot.Enabled = false;
        Look("done");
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
