using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>Shows the words that a tale is told with, and whether they are awake.</summary>
public sealed class RequirementPanel : Component
{
    private const double TweenTime = 0.25;

    public required Label headerText;

    /// <summary>What is to be done first.</summary>
    public required Label informationText;

    /// <summary>Holds the words.</summary>
    public required GameObject requirementPanel;

    public string spellRequirementPrefab = "tale/word";
    public required Image taleStatusImage;
    public Art? lockedSprite;
    public Art? unlockedSprite;

    /// <summary>Goes on, or back to the village.</summary>
    public required Button validationButton;

    public Color defaultColor = Colours.Ink;
    public Color tweenedColor = Colours.Ink;

    private bool requirementFulfilled;

    private static WizardsTaleManager Tale => WizardsTaleManager.Instance;

    public void CheckForRequirementAndValidate()
    {
        if (requirementFulfilled)
            Tale.WizardsTalePanelType = WizardsTalePanelType.IntroductionPanel;
        else
            Tale.returnActionList.Play();
    }

    protected override void OnEnabled()
    {
        var spells = Tale.Set.requiredSpells;
        requirementPanel.Fill(Run.Content.Template(spellRequirementPrefab)!, spells, (row, spell) =>
        {
            var word = row.Get<RequiredSpell>()!;
            word.spellNameText.text = $"Spell  + <color=#00AEEF> {spell}</color>";
            word.requirementCompleteImage.Object.Shown = ActivityManager.CompletedSpells.Contains(spell);
        });
        var known = spells.Count(ActivityManager.CompletedSpells.Contains);
        requirementFulfilled = known == spells.Count;
        for (var i = requirementFulfilled ? 1 : 0; i < known; i++)
            Tale.Tell("Wizards Tale", "RequirementMissing"); // the journal has always counted so

        taleStatusImage.art = requirementFulfilled ? unlockedSprite : lockedSprite;
        validationButton.Clicked = Tale.Turn.Then(CheckForRequirementAndValidate);
        informationText.Object.Shown = !requirementFulfilled;
        if (requirementFulfilled)
        {
            Tale.InitMetrics();
            return;
        }

        informationText.colour = defaultColor;
        informationText.TweenColour(tweenedColor, TweenTime).Yoyo(6);
        WizardsTaleManager.ReadAloud(WizardsTaleManager.Count(informationText.text!));
    }

    protected override void OnDisabled() => validationButton.Clicked = null;
}

/// <summary>A word that a tale is told with.</summary>
public sealed class RequiredSpell : Component
{
    // In game seconds.
    private const double TimeBetween = 0.3;
    private const double StampTime = 0.25;

    public required Label spellNameText;

    /// <summary>The word is awake.</summary>
    public required Image requirementCompleteImage;

    /// <summary>For the first word, the second and so on.</summary>
    public List<Clip> stamping = [];

    // One is ticked off after the other.
    protected override void OnFirstFrame()
    {
        if (!requirementCompleteImage.Object.Shown)
            return;

        requirementCompleteImage.Object.TweenScale(new Vector3(0, 0, 1), StampTime).Eased(Ease.OutBack).Inward().After(TimeBetween * (Object.Index + 1)).OnStart(() =>
        {
            if (stamping.Count > 0)
                Run.Sound.Play(stamping[Object.Index % stamping.Count]);
        });
    }
}
