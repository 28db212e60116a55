namespace Lumenwise.Game.SpellLearning;

/// <summary>A stone with a face. Once awake it teaches its word.</summary>
public sealed class SpellLearningTemplate : Component
{
    public required Spells spellName;
    public bool isSpellActivated;
    public bool isSpellComplete;
    public bool isDiscovered;
    public bool activateBasedOnTimer;
    public bool activateBasedOnActivityCount;

    /// <summary>The story wakes it: now it can teach.</summary>
    [Callable]
    public void ActivateSpell()
    {
        if (isSpellComplete)
            return;

        isSpellActivated = true;
        Object.Get<Guise>()?.Become("awake");
        AnnouncementManager.CheckForSpellsAndTales();
    }

    /// <summary>Its word is learned.</summary>
    [Callable]
    public void CompleteSpell()
    {
        isSpellComplete = true;
        Object.Get<Guise>()?.Become("done");
        ActivityManager.AddSpellToList(spellName);
        ActivityManager.IncrementActivityCount(ActivityNames.Spell);
    }
}
