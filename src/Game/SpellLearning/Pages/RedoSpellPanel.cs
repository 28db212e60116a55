namespace Lumenwise.Game.SpellLearning.Pages;

/// <summary>Asks whether a learned word is to be learned again.</summary>
public sealed class RedoSpellPanel : Component
{
    public required Button yesButton;
    public required Button noButton;
    public required ActionList runActionListOnNoButtonClicked;

    /// <summary>The word that is known already.</summary>
    public required Label spellText;

    /// <summary>The question: the storyteller reads it.</summary>
    public required Label question;

    private static SpellLearningTemplateUI Lesson => SpellLearningTemplateUI.Instance;

    public void OnYesButtonClicked() => Lesson.CurrentSpellPanel = SpellLearningPanels.ScrapePanel;

    public void OnNoButtonClicked() => runActionListOnNoButtonClicked.Play();

    protected override void OnEnabled()
    {
        spellText.text = Lesson.Spell.Word;
        (yesButton.Clicked, noButton.Clicked) = (OnYesButtonClicked, OnNoButtonClicked);
        Lesson.Voice.Read(question.text!);
    }

    protected override void OnDisabled() => (yesButton.Clicked, noButton.Clicked) = (null, null);
}
