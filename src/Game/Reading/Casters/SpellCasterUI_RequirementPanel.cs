/*
 * Compares the spells a caster wants with what the child has learned, and leads on from there.
 * When enabled it asks the manager and sets the rows, the picture and the hint by the answer. The
 * button asks the manager anew: it opens the question panel if the spells are learned, and
 * otherwise takes the manager's way back.
 */
using Lumenwise.Game.Media;
using Lumenwise.Game.Reading.Tales;

namespace Lumenwise.Game.Reading.Casters;

/// <summary>Shows which spells a caster wants, and which of them the child knows.</summary>
public sealed class SpellCasterUI_RequirementPanel : Component
{
    private const double PulseTime = 0.25;

    public required Label headerText;
    public required Label informationText;

    /// <summary>Carries a row for each spell.</summary>
    public required GameObject requirementPanel;

    public required GameObject spellCasterRequirementPrefab;
    public required Image spellCasterStatusImage;
    public required Art lockedSprite;

    /// <summary>Where a stone of a circle was touched.</summary>
    public required Art lockedStone;
    public required Art unlockedSprite;
    public required Button validationButton;
    public Color defaultColor = Colours.Ink;
    public Color tweenedColor = Colours.Ink;

    private static SpellCasterUI_Manager Manager => SpellCasterUI_Manager.Instance;

    protected override void OnEnabled()
    {
        var isFulfilled = Manager.AreSpellsLearned;
        requirementPanel.Fill(spellCasterRequirementPrefab, Manager.RequiredSpells, (row, spell) => row.Get<RequiredSpell>()!.Show(spell));
        // Learned spells come first: whether the caster is single or a stone matters only while
        // some are missing.
        spellCasterStatusImage.art = isFulfilled ? unlockedSprite : Manager.IsCurrentSpellCasterSingle ? lockedSprite : lockedStone;
        validationButton.Clicked = Validate;
        informationText.Object.Shown = !isFulfilled;
        // Set afresh each time, since a pulse stopped in OnDisabled can leave the colour halfway.
        // The pulse below sets out from here.
        informationText.colour = isFulfilled ? tweenedColor : defaultColor;
        if (!isFulfilled)
        {
            informationText.TweenColour(tweenedColor, PulseTime).Yoyo(6);
            TextToSpeechManager.Instance.ReadAloud(informationText.text!);
        }

        SpellCasterUI_QuestionPanel.Count($"{headerText.text} {informationText.text}");
    }

    protected override void OnDisabled()
    {
        validationButton.Clicked = null;
        informationText.StopTweens();
    }

    private void Validate()
    {
        if (Manager.AreSpellsLearned)
            Manager.CurrentPanel = SpellCasterPanels.QuestionPanel;
        else
            Manager.ReturnButtonClicked();
    }
}
