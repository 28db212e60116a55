using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.SpellLearning.Tablets;

/// <summary>A stone with a face. It sleeps until the story wakes it, or until its time has come. Once awake it teaches its word.</summary>
public sealed class SpellLearningTemplate : SleepingStone
{
    public required Spells spellName;
    public bool isSpellActivated;
    public bool isSpellComplete;

    /// <summary>The knight has met it. Before that it can't teach.</summary>
    public bool isDiscovered;

    /// <summary>It wakes by itself after so many game seconds.</summary>
    public bool activateBasedOnTimer;

    public double activateTimer;

    /// <summary>It wakes by itself when so much was done in its place.</summary>
    public bool activateBasedOnActivityCount;

    public int requiredActivityCount;

    /// <summary>Shines around the stone while it calls.</summary>
    public Animator? magicLure;

    /// <summary>Opens the lesson; told the lure, the stone, and whether its word is known already.</summary>
    public ActionList? enableSpellLearningUI;

    /// <summary>How the knight meets it; told the stone and the lure.</summary>
    public ActionList? LilKnightIntro;

    /// <summary>Played when it wakes.</summary>
    public ActionList? interactionOnSpellAwaken;

    private bool wokeHere; // on this visit

    public override bool IsWaiting => isSpellActivated && !isSpellComplete;

    private string Activity => $"{Object.Get<ActivityType>()?.activityName}";

    private bool IsItsTime => activateBasedOnTimer
        ? Run.Clock.GameTime > activateTimer
        : activateBasedOnActivityCount && ActivityManager.TotalActivityCountInCurrentScene >= requiredActivityCount;

    public override void TellThatItWaits() => AnnouncementManager.AnnounceSpellAvailable(true);

    /// <summary>It wakes, and can teach in a moment. If its word is known already, it can be touched at once: the story may still wait for its seal.</summary>
    [Callable]
    public void ActivateSpell()
    {
        LookWhatIsKnown();
        if (isSpellComplete)
        {
            StayOpen();
            return;
        }

        if (!isSpellActivated)
        {
            wokeHere = true;
            Tell("SpellAwakened");
            interactionOnSpellAwaken?.Play();
        }

        isSpellActivated = true;
        WakeUp();
        AnnouncementManager.CheckForSpellsAndTales();
    }

    /// <summary>The knight touches it: first they meet, from then on it teaches.</summary>
    [Callable]
    public void RunBeginSpellInteraction()
    {
        if (!isDiscovered)
        {
            Tell("Initialized");
            LilKnightIntro?.Play([Object, magicLure?.Object ?? Object]);
            isDiscovered = true;
            Tell("DiscoveryDone");
            return;
        }

        Run.Story.SpellIndex = (int)spellName;
        enableSpellLearningUI?.Play([magicLure?.Object ?? Object, Object, isSpellComplete]);
    }

    /// <summary>Its word is learned. Learned again, it counts no more.</summary>
    [Callable]
    public void CompleteSpellCheat()
    {
        Run.Log.Write("Completing Spell Cheat");
        isSpellComplete = true;
        Look("done");
        if (!ActivityManager.CompletedSpells.Contains(spellName))
        {
            ActivityManager.AddSpellToList(spellName);
            ActivityManager.IncrementActivityCount(ActivityNames.Spell);
        }

        AnnouncementManager.CheckForSpellsAndTales();
        RestLure();
    }

    [Callable]
    public void EnableCheatsForActivity()
    {
        Run.Log.Write("Activating Spell Cheat");
        ActivateSpell();
    }

    protected override void OnEnabled()
    {
        SpellLearningTemplateUI.OnSpellCompleted += SpellLearningTemplateUI_OnSpellCompleted;
        RestLure();
    }

    protected override void OnDisabled() => SpellLearningTemplateUI.OnSpellCompleted -= SpellLearningTemplateUI_OnSpellCompleted;

    // A stone that still waits wakes again before the child's eyes.
    protected override void OnFirstFrame()
    {
        if (isSpellActivated && isSpellComplete)
            StayOpen();
        if (!IsWaiting)
            return;

        if (!wokeHere)
            Tell("SpellAwakened");
        Greet();
    }

    protected override void OnFrame()
    {
        LookWhatIsKnown();
        if (isSpellActivated || isSpellComplete || !IsItsTime)
            return;

        Run.Log.Write("Activating Spell");
        ActivateSpell();
    }

    // Its word may have been learned at another stone, or on another device.
    private void LookWhatIsKnown()
    {
        if (isSpellComplete || !ActivityManager.CompletedSpells.Contains(spellName))
            return;

        isSpellComplete = true;
        Look("done");
        if (isSpellActivated)
            StayOpen();
    }

    // Its word may become known, or the game be saved, in the moment in which it opens its eyes and can't be touched.
    private void StayOpen() => Object.Get<Hotspot>()?.Enabled = true;

    private void SpellLearningTemplateUI_OnSpellCompleted(int value)
    {
        if (value == (int)spellName)
            CompleteSpellCheat();
    }

    private void RestLure() => magicLure?.Play("empty");

    private void Tell(string state) => Chronicle.Tell(Activity, $"{spellName}", state);
}
