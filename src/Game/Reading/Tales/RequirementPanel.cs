using System.Collections.Frozen;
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

    /// <summary>Goes on.</summary>
    public required Button validationButton;

    /// <summary>In its place while words are asleep: back to the village.</summary>
    public required Button leaveButton;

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
        requirementPanel.Fill(Run.Content.Template(spellRequirementPrefab)!, spells, (row, spell) => row.Get<RequiredSpell>()!.Show(spell));
        var known = spells.Count(ActivityManager.CompletedSpells.Contains);
        requirementFulfilled = known == spells.Count;
        for (var i = requirementFulfilled ? 1 : 0; i < known; i++)
            Tale.Tell("Wizards Tale", "RequirementMissing"); // the journal has always counted so

        taleStatusImage.art = requirementFulfilled ? unlockedSprite : lockedSprite;
        validationButton.Clicked = leaveButton.Clicked = Tale.Turn.Then(CheckForRequirementAndValidate);
        (validationButton.Object.Shown, leaveButton.Object.Shown) = (requirementFulfilled, !requirementFulfilled);
        informationText.Object.Shown = !requirementFulfilled;
        if (requirementFulfilled)
        {
            Tale.InitMetrics();
            WizardsTaleManager.ReadAloud(headerText.text!);
            return;
        }

        informationText.colour = defaultColor;
        informationText.TweenColour(tweenedColor, TweenTime).Yoyo(6);
        WizardsTaleManager.ReadAloud(WizardsTaleManager.Count(informationText.text!));
    }

    protected override void OnDisabled() => (validationButton.Clicked, leaveButton.Clicked) = (null, null);
}

/// <summary>A word that a tale is told with.</summary>
public sealed class RequiredSpell : Component
{
    // In game seconds.
    private const double TimeBetween = 0.3;
    private const double StampTime = 0.25;

    private static readonly FrozenDictionary<Spells, string> marks = new Dictionary<Spells, string>
    {
        [Spells.Period] = ".",
        [Spells.Comma] = ",",
        [Spells.QuestionMark] = "?",
        [Spells.Exclamation] = "!",
        [Spells.Quotations] = "“”",
        [Spells.Dash] = "–",
        [Spells.Semicolon] = ";",
    }.ToFrozenDictionary();

    public required Label spellNameText;

    /// <summary>A mark as it is written: children know it by that, not by its name.</summary>
    public required Label mark;

    /// <summary>The word is awake.</summary>
    public required Image requirementCompleteImage;

    /// <summary>For the first word, the second and so on.</summary>
    public List<Clip> stamping = [];

    internal void Show(Spells spell)
    {
        spellNameText.text = $"Spell  + <color=#00AEEF> {spell}</color>";
        mark.text = marks.GetValueOrDefault(spell);
        requirementCompleteImage.Object.Shown = ActivityManager.CompletedSpells.Contains(spell);
    }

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
