/*
 * Chooses the next tap in the spell game: `CasterAgain` or `CasterWantsDone` while `EnableTimer`
 * is false, otherwise the option whose text is the current lock's answer.
 */
using Lumenwise.Game.Reading.Casters;

namespace Lumenwise.Game.Playing;

/// <summary>A child who casts spells: it puts the word that fits into each sentence.</summary>
public sealed class Casting(Run run) : Skill(run)
{
    public override GameObject? Screen => Run.Newest<SpellCasterUI_Manager>()?.Object;

    private SpellCasterUI_Manager Manager => Run.Newest<SpellCasterUI_Manager>()!;

    public override Deed? Next()
    {
        if (!Manager.EnableTimer)
            return TapOneOf("CasterAgain", "CasterWantsDone");

        var word = Manager.Locks[Manager.questionsPanel.LockIndex].Answer;
        var option = Find("CasterOption").Find(option => option.Object.Get<SpellCasterAnswerOption>()!.Displaytext == word);
        // A word takes two calls: the first taps its option, and once that bears the chosen art,
        // the next confirms.
        return option is null ? null : IsChosen(option) ? TapOneOf("CasterConfirm") : Hand.Tap(option.Object);
    }

    private static bool IsChosen(Button option) => option.art == option.Object.Get<SpellCasterAnswerOption>()!.chosen;
}
