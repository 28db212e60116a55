using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.SpellLearning;

/// <summary>A stone with a face. It sleeps until the story wakes it, or until its time has come. Once awake it teaches its word.</summary>
public sealed class SpellLearningTemplate : SleepingStone
{
    public required Spells spellName;
    public bool isSpellActivated;
    public bool isSpellComplete;
    public bool isDiscovered;

    /// <summary>It wakes by itself after so many game seconds.</summary>
    public bool activateBasedOnTimer;

    public double activateTimer;

    /// <summary>It wakes by itself when so much was done in its place.</summary>
    public bool activateBasedOnActivityCount;

    public int requiredActivityCount;

    public override bool IsWaiting => isSpellActivated && !isSpellComplete;

    private bool IsItsTime => activateBasedOnTimer
        ? Run.Clock.GameTime > activateTimer
        : activateBasedOnActivityCount && ActivityManager.TotalActivityCountInCurrentScene >= requiredActivityCount;

    public override void TellThatItWaits() => AnnouncementManager.AnnounceSpellAvailable(true);

    /// <summary>It wakes: now it can teach.</summary>
    [Callable]
    public void ActivateSpell()
    {
        if (isSpellComplete)
            return;

        if (!isSpellActivated)
            Chronicle.Tell($"{Object.Get<ActivityType>()?.activityName}", $"{spellName}", "SpellAwakened");
        isSpellActivated = true;
        Look("awake");
        AnnouncementManager.CheckForSpellsAndTales();
    }

    /// <summary>Its word is learned. Learned again, it counts no more.</summary>
    [Callable]
    public void CompleteSpell()
    {
        isSpellComplete = true;
        Look("done");
        if (!ActivityManager.CompletedSpells.Contains(spellName))
        {
            ActivityManager.AddSpellToList(spellName);
            ActivityManager.IncrementActivityCount(ActivityNames.Spell);
        }

        AnnouncementManager.CheckForSpellsAndTales();
    }

    [Callable]
    public void EnableCheatsForActivity()
    {
        Run.Log.Write("Activating Spell Cheat");
        ActivateSpell();
        EnableHotspot();
    }

    [Callable]
    public void CompleteSpellCheat()
    {
        Run.Log.Write("Completing Spell Cheat");
        CompleteSpell();
    }

    protected override void OnFrame()
    {
        if (isSpellActivated || isSpellComplete || !IsItsTime)
            return;

        Run.Log.Write("Activating Spell");
        ActivateSpell();
        EnableHotspot();
    }
}
