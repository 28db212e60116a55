using Lumenwise.Game.Journal;
using Lumenwise.Game.SpellLearning.Pages;

namespace Lumenwise.Game.SpellLearning.Quiz;

// Nobody is left alone with a hard question.
public sealed partial class QuizPanel
{
    private const double TimeToCome = 2;
    private const double PulseTime = 1;
    private const float PulseScale = 1.2f;

    /// <summary>Where a child rests that was wrong several times.</summary>
    public required GameObject divivFocusPanel;

    /// <summary>The lamp that can be asked for help.</summary>
    public required Button divivButton;

    public required GameObject divivOptionsPanel;
    public required GameObject divivIcon;

    /// <summary>What the lamp asks: the storyteller reads it.</summary>
    public required Label divivQuestion;

    public required Button yesConfirmationButton;
    public required Button noConfirmationButton;

    /// <summary>Help is on its way.</summary>
    public required GameObject divivPointPanel;

    /// <summary>What the wizard says to it, and the word once more.</summary>
    public required GameObject wizardsWords;

    public required LessonCaption wizardsWordsText;
    public required Label wizardsWordsSpell;
    public required Button wizardsWordsButton;
    public List<WizardsWordsOfEncouragement> wizardsWordsOfEncouragement = [];

    /// <summary>The question that was left for help, from the start.</summary>
    public void BackToActivity()
    {
        divivFocusPanel.Shown = wizardsWords.Shown = false;
        Lesson.wayOut.Shown = true;
        if (currentChamberButton is { } door && door.Exists())
            EnableOptionsPanel(door);
        Metrics.Instance.StartTime = Metrics.Instance.Now;
    }

    private void EnableHelp()
    {
        divivFocusPanel.Shown = divivOptionsPanel.Shown = divivPointPanel.Shown = wizardsWords.Shown = false;
        divivButton.Clicked = EnableDivivOptionsPanel;
        yesConfirmationButton.Clicked = () => DivivConfirmationPanel(true);
        noConfirmationButton.Clicked = () => DivivConfirmationPanel(false);
        wizardsWordsButton.Clicked = BackToActivity;
    }

    private void DisableHelp() =>
        divivButton.Clicked = yesConfirmationButton.Clicked = noConfirmationButton.Clicked = wizardsWordsButton.Clicked = null;

    private void EnableDivivOptionsPanel()
    {
        if (!answerPopulated)
            return;

        LockQuestion(); // another finger may lie on an answer
        divivOptionsPanel.Shown = true;
        Lesson.wayOut.Shown = false; // first the way back from here
        divivIcon.StopTweens();
        divivIcon.Scale = Vector3.One;
        divivIcon.TweenScale(new Vector3(PulseScale, PulseScale, 1), PulseTime).Yoyo();
        Lesson.Voice.Read(divivQuestion.text!);
    }

    private void DivivConfirmationPanel(bool state)
    {
        divivOptionsPanel.Shown = false;
        Lesson.wayOut.Shown = true;
        if (!state)
        {
            EnableOptionsPanel(currentChamberButton!);
            return;
        }

        Rest();
        divivPointPanel.Shown = true;
        Start(DisplayBinduoptionActivity());
    }

    private IEnumerator<Wait> DisplayBinduoptionActivity()
    {
        Lesson.Test?.IsHelped = true;
        Metrics.Instance.Interrupt();
        yield return Wait.Seconds(TimeToCome);
        divivPointPanel.Shown = false;
        HideQuestion();
        wizardsWords.Shown = true;
        Lesson.wayOut.Shown = false;
        var words = Run.Random.Pick(wizardsWordsOfEncouragement);
        wizardsWordsSpell.text = Spell.Word;
        wizardsWordsText.Text = words.wizardsWords;
        Lesson.Voice.Say(words.audioClip, by: wizard);
    }

    /// <summary>The child was wrong several times: somebody comes and rests with it.</summary>
    private void GetHelp()
    {
        Metrics.Instance.Interrupt();
        numberOfTimesPlayerisStuck = 0;
        HideQuestion();
        Lesson.Tell("WordsOfEncouragement");
        divivFocusPanel.Shown = true;
    }
}
