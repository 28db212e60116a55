using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>A stone that holds a wizard's tale. It sleeps until the story wakes it, and bears its mark once the tale was read.</summary>
public sealed class Crystal : SleepingStone
{
    private const double TimeToAwake = 1; // game seconds

    public bool isWizardsTaleActivated;
    public bool isWizardsTaleComplete;

    /// <summary>It wakes as soon as so many words were learned in its place.</summary>
    public bool isFirstCrystal;

    public int spellCountRequirement;

    /// <summary>Its set of tales, and its tale in that.</summary>
    public int wizardsTaleDataindex;

    public int wizardsTaleIndex;

    /// <summary>At the end belongs together what has to be found: from this screen on.</summary>
    public bool isWizardsTaleV2;

    public int wizardsTaleV2InfoIndex;

    /// <summary>Heard when its tale was read.</summary>
    public Clip? rejoicing;

    /// <summary>Opens the book.</summary>
    public ActionList? wizardsTaleActionList;

    public override bool IsWaiting => isWizardsTaleActivated && !isWizardsTaleComplete;

    public override void TellThatItWaits() => AnnouncementManager.AnnounceWizardsTaleAvailable(true);

    /// <summary>Its tale can be read, as soon as it is wide awake. Told so again, it calls once more.</summary>
    [Callable]
    public void EnableTale()
    {
        if (isWizardsTaleComplete)
            return;

        if (!isWizardsTaleActivated)
            TellThatItWaits();
        isWizardsTaleActivated = true;
        WakeUp();
    }

    [Callable]
    public void EnableTaleAfterDelay() => Start(ActivateCrystal());

    /// <summary>The child touches it.</summary>
    [Callable]
    public void EnableWizardsTaleUI()
    {
        Chronicle.Tell($"{Object.Get<ActivityType>()?.activityName}", Object.Name, "Clicked");
        var story = Run.Story;
        (story.WizardsTaleDataIndex, story.WizardsTaleIndex) = (wizardsTaleDataindex, wizardsTaleIndex);
        (story.TaleVariation, story.TaleScreenIndex) = isWizardsTaleV2 ? (2, wizardsTaleV2InfoIndex) : (1, story.TaleScreenIndex);
        wizardsTaleActionList?.Play();
    }

    /// <summary>Its tale was read.</summary>
    [Callable]
    public void CompleteWizardsTale()
    {
        isWizardsTaleComplete = true;
        Object.Get<Hotspot>()?.Enabled = false;
        Look("done");
        ActivityManager.IncrementActivityCount(ActivityNames.WizardsTale);
        AnnouncementManager.CheckForSpellsAndTales();
        Start(Keepsake.Rejoice(Object, heart, rejoicing));
    }

    [Callable]
    public void EnableCheatsForActivity() => EnableTale();

    protected override void OnEnabled() => WizardsTaleManager.OnWizardsTaleCompleted += WizardsTaleManager_OnWizardsTaleCompleted;
    protected override void OnDisabled() => WizardsTaleManager.OnWizardsTaleCompleted -= WizardsTaleManager_OnWizardsTaleCompleted;

    // Who left while it was waking finds it awake; so does whoever learned its words before it stood there.
    protected override void OnFirstFrame()
    {
        if (IsWaiting && Object.Get<Hotspot>() is { Enabled: false })
            Greet();
        else if (!isWizardsTaleActivated && !isWizardsTaleComplete && ActivityManager.CompletedSpells.Count > 0)
            Start(WakeForItsWords());
    }

    private void WizardsTaleManager_OnWizardsTaleCompleted(int dataIndex, int index, bool state)
    {
        if ((dataIndex, index) != (wizardsTaleDataindex, wizardsTaleIndex))
            return;

        if (state)
            CompleteWizardsTale();
        else
            Look("awake");
    }

    // After a while: the child shall see it.
    private IEnumerator<Wait> WakeForItsWords()
    {
        yield return Wait.Seconds(TimeToAwake);
        var words = Run.Content.Find<WizardsTales>("wizards-tales")!.wizardsTaleData[wizardsTaleDataindex].requiredSpells;
        if (words.Count > 0 && words.TrueForAll(ActivityManager.CompletedSpells.Contains))
            EnableTale();
    }

    private IEnumerator<Wait> ActivateCrystal()
    {
        yield return Wait.Seconds(TimeToAwake);
        if (isFirstCrystal && ActivityManager.ReturnIndividualActivityCount(ActivityNames.Spell) == spellCountRequirement)
            EnableTale();
    }
}
