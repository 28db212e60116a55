/*
 * Carries five flags of a stone into a SpellData record and back. The limits activateTimer and
 * requiredActivityCount aren't in the record.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.SpellLearning.Tablets;

public sealed class SpellData : RememberData
{
    public bool spellComplete;
    public bool spellActivated;
    public bool spellDiscovered;
    public bool activateBasedOntimer;
    public bool activateBasedOnActivityCount;
}

public sealed class RememberSpell : RememberSibling<SpellLearningTemplate, SpellData>
{
    /// <summary>
    /// The tuples pair up by position. As all five are bool, two in the wrong order would still
    /// compile.
    /// </summary>
    protected override void Save(SpellData data) =>
        (data.spellComplete, data.spellActivated, data.spellDiscovered, data.activateBasedOntimer, data.activateBasedOnActivityCount) =
        (Sibling.isSpellComplete, Sibling.isSpellActivated, Sibling.isDiscovered, Sibling.activateBasedOnTimer, Sibling.activateBasedOnActivityCount);

    /// <summary>
    /// Sets the fields directly, so ActivateSpell and its awakening list don't run.
    /// </summary>
    protected override void Restore(SpellData data) =>
        (Sibling.isSpellComplete, Sibling.isSpellActivated, Sibling.isDiscovered, Sibling.activateBasedOnTimer, Sibling.activateBasedOnActivityCount) =
        (data.spellComplete, data.spellActivated, data.spellDiscovered, data.activateBasedOntimer, data.activateBasedOnActivityCount);
}
