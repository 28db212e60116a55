/*
 * Carries the progress of the SpellCaster beside it into saved data and back. Save and Restore
 * copy the same four values in opposite directions, so a value added to one must be added to the
 * other and to the data class.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.Reading.Casters;

public sealed class SpellCasterRememberData : RememberData
{
    public bool spellCasterComplete;
    public bool requirementFulfilled;
    public bool introductionComplete;
    public float announceDistance;
}

public sealed class RememberSpellCaster : RememberSibling<SpellCaster, SpellCasterRememberData>
{
    /// <summary>
    /// The log comes before the copy, so its second line shows what the data held until now. With a
    /// caster at true and data at false it writes True, then False, and the data becomes true
    /// afterwards.
    /// </summary>
    protected override void Save(SpellCasterRememberData data)
    {
        LogState(data);
        (data.spellCasterComplete, data.requirementFulfilled, data.introductionComplete, data.announceDistance) =
            (Sibling.spellCasterComplete, Sibling.requirementFulfilled, Sibling.introductionComplete, Sibling.announceDistance);
    }

    /// <summary>
    /// Here too the log shows both sides while they can still differ; after the copy they would be
    /// equal.
    /// </summary>
    protected override void Restore(SpellCasterRememberData data)
    {
        LogState(data);
        (Sibling.spellCasterComplete, Sibling.requirementFulfilled, Sibling.introductionComplete, Sibling.announceDistance) =
            (data.spellCasterComplete, data.requirementFulfilled, data.introductionComplete, data.announceDistance);
    }

    private void LogState(SpellCasterRememberData data)
    {
        Run.Log.Write($"Spell caster state is {Sibling.spellCasterComplete}");
        Run.Log.Write($"Data state is {data.spellCasterComplete}");
    }
}
