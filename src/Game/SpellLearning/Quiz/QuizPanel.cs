/*
 * Leads from the wizard's greeting to the doors and keeps Dozu lively meanwhile. OnEnabled
 * connects the buttons and chooses the greeting, so it has to run before WizardspanelToggle(true)
 * tells it. The next button then calls IncrementContent until the words run out and
 * EnableButtonsPanel sets up the doors, which open into EnableOptionsPanel. The doors and the
 * progress outlast OnEnabled, which lets a late answer be resumed; ResetOptions is what clears
 * them for a new lesson.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.SpellLearning.Quiz;

/// <summary>The wizard's chamber: three doors, and each asks something about the word.</summary>
public sealed partial class QuizPanel : Component
{
    // In game seconds.
    private const double TimeToNext = 3;

    /// <summary>
    /// Leave compares it with the panel announced: with any other number this panel hides itself.
    /// </summary>
    public SpellLearningPanels panelType = SpellLearningPanels.QuizPanel;
    /// <summary>
    /// Both the doors that are made and the count IsPassed asks for. The spell needs at least as
    /// many spellContents.
    /// </summary>
    public int numberOfButtons = 3;
    public int correctNumberOfOptions = 1;
    public int incorrectNumberOfOptions = 2;

    /// <summary>The wizard greets with one of them.</summary>
    public List<WizardsIntroductionContentData> wizardsIntroductionData = [];

    /// <summary>What he says next, after his greeting.</summary>
    public List<WizardsIntroductionContentData> wizardsIntroductionContents = [];

    public required GameObject wizardsIntoductionPanel;
    public required LessonCaption wizardText;
    public required Animator wizard;
    public required Button nextButton;

    /// <summary>Read by the storyteller while the doors wait.</summary>
    public required LessonCaption chamberText;

    /// <summary>Carries the doors that wait.</summary>
    public required GameObject doors;

    /// <summary>Carries the door that asks.</summary>
    public required GameObject buttonsPanel;

    /// <summary>Carries what stands in place of a door that is done.</summary>
    public required GameObject doneDoors;

    /// <summary>
    /// Shared by the waiting doors and those that are done. It wraps round when there are more
    /// doors than places, and must not be empty.
    /// </summary>
    public List<Vector2> buttonSpawnPositions = [];
    public string buttonPrefab = "lesson/door";
    public string donePrefab = "lesson/door-done";

    public required Animator dozuTheSealAnimator;
    public required Button dozuTheSealButton;
    public required Animator duruAnimator;
    public Clip? chamberButtonSFX;
    public Clip? postiveSoundEffect;
    public Clip? negativeSoundEffect;
    public List<Clip> dozuTheSealSoundEffect = [];
    public List<Clip> dozuTheSealPositiveSFX = [];
    public List<Clip> dozuTheSealNegativeSFX = [];
    public List<Clip> duruSoundEffect = [];

    /// <summary>Game seconds of each of Dozu's poses while a question waits.</summary>
    public List<float> dozuTheSeatTimers = [6, 9, 7, 11];

    /// <summary>
    /// Only the doors still waiting: CorrectAnswerEntered takes out the one that was solved, and
    /// CorrectAnswer offers the rest again.
    /// </summary>
    private readonly List<ChamberObject> objectButtons = [];
    private int contentIndex;
    /// <summary>
    /// Chooses the pose and the wait after it. Neither Rest nor ResetOptions sets it back, so the
    /// poses go on where they stopped.
    /// </summary>
    private int dozuTheSealTimerIndex;
    private WizardsIntroductionContentData greeting = new();

    private static SpellLearningTemplateUI Lesson => SpellLearningTemplateUI.Instance;

    private SpellContents Spell => Lesson.Spell;

    /// <summary>The wizard greets, or makes room.</summary>
    public void WizardspanelToggle(bool state)
    {
        wizardsIntoductionPanel.Shown = state;
        if (!state)
            return;

        Tell(greeting);
        Pose(Friends.Greet);
        dozuTheSealButton.isInteractive = true;
        // Only the greeting holds the button back; the words after it can be skipped at once.
        Start(OfferNext());
    }

    /// <summary>The wizard's next words, or else the doors.</summary>
    public void IncrementContent()
    {
        // Raised before it is used, and OnEnabled sets it to 0. With three entries, two clicks
        // tell entries 1 and 2, and the third click opens the doors.
        if (++contentIndex < wizardsIntroductionContents.Count)
        {
            Tell(wizardsIntroductionContents[contentIndex]);
            return;
        }

        WizardspanelToggle(false);
        Rest();
        EnableButtonsPanel();
    }

    /// <summary>Opens the chamber: its doors wait, or go on waiting after the word was explained once more.</summary>
    public void EnableButtonsPanel()
    {
        // After a late answer the answer may still stand here from before the explanation.
        HideAnswer();
        // The doors were made before the explanation. Going on below would make them a second
        // time, so this branch only picks up where GoOn left off.
        if (tookTooLongToAnswer)
        {
            // Lowered first, so that the next right answer does not count as late as well.
            tookTooLongToAnswer = false;
            DelayedAnswerFeedback();
            return;
        }

        doors.Shown = true;
        chamberText.Text = Spell.wizardsChamberInstruction;
        Lesson.Voice.Read(Spell.wizardsChamberInstruction);
        // The index becomes the door's ButtonType, and CorrectAnswerEntered later works out the
        // door's place from it.
        for (var i = 0; i < numberOfButtons; i++)
        {
            var door = Run.Content.Template(buttonPrefab)!.Copy(doors, new Vector3(buttonSpawnPositions[i % buttonSpawnPositions.Count], 0)).Get<ChamberObject>()!;
            (door.ButtonType, door.Opened) = ((WizardsChamberButtonType)i, EnableOptionsPanel);
            door.ShowPicture(Spell.spellContents[i].buttonSprite, Lesson.MediaLoader);
            door.objectButton.Offer();
            objectButtons.Add(door);
        }
    }

    /// <summary>Forgets all of a lesson, however far it was.</summary>
    public void ResetOptions()
    {
        foreach (var holder in new[] { doors, doneDoors, buttonsPanel, optionsPanel, energyPanel, correctAnswerDisplayPanel })
            holder.Clear();
        // The holders lose their doors above, so the list must not keep them.
        objectButtons.Clear();
        currentChamberButton = null;
        (spellContentButtonIndex, numberOfTimesPlayerisStuck, energyColllected) = (0, 0, 0);
        tookTooLongToAnswer = answeredAllOptionsCorrectly = responseRecieved = answerPopulated = false;
    }

    protected override void OnEnabled()
    {
        SpellLearningTemplateUI.OnSpellPanelChanged += Leave;
        (nextButton.Clicked, dozuTheSealButton.Clicked) = (IncrementContent, DozuTheSealReaction);
        EnableHelp();
        contentIndex = 0;
        // Without the random choice, the spell's index has to lie within the list.
        greeting = Spell.randomIntroVO ? Run.Random.Pick(wizardsIntroductionData) : wizardsIntroductionData[Spell.wizardsTaleIntroductionDataIndex];
        duruAnimator.Object.Shown = answerPopulated = dozuTheSealButton.isInteractive = false;
        HideQuestion();
        HideAnswer();
        // Without an attempt there is nothing to label, but the start time is taken all the same.
        if (Lesson.Attempt is { } attempt)
            (attempt.activityName, attempt.activityID, attempt.sceneName) = ($"{MetricsActivities.SpellLearning}", Spell.spellName, Run.Scenes.Current.Name);
        Metrics.Instance.StartTime = Metrics.Instance.Now;
    }

    protected override void OnDisabled()
    {
        // The event is static and would go on calling a panel that is closed; enabling it again
        // would add Leave a second time.
        SpellLearningTemplateUI.OnSpellPanelChanged -= Leave;
        nextButton.Clicked = dozuTheSealButton.Clicked = null;
        DisableHelp();
        chamberText.Text = wizardText.Text = "";
        Pose(Friends.Rest);
    }

    private void Leave(int panel)
    {
        if (panel != (int)panelType)
            Object.Shown = false;
    }

    private void Tell(WizardsIntroductionContentData words)
    {
        wizardText.Text = words.displayText;
        Lesson.Voice.Say(words.audioClip, by: wizard);
        // An answer still waiting for the previous words would otherwise be heard after the new
        // ones. Words without a sound for Dozu leave him silent.
        Stop(nameof(LetDozuAnswer));
        if (words.dozuTheSealSFX is not null)
            Start(LetDozuAnswer(words.dozuTheSealSFX));
    }

    private IEnumerator<Wait> LetDozuAnswer(Clip sound)
    {
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        // Asked again after the wait, as the child may have gone on to the doors while the wizard
        // was still speaking.
        if (wizardsIntoductionPanel.Shown)
            Lesson.Voice.Remark(sound, by: dozuTheSealAnimator);
    }

    private IEnumerator<Wait> OfferNext()
    {
        nextButton.Withdraw();
        yield return Wait.Seconds(TimeToNext);
        nextButton.Offer();
    }

    private void Play(Clip? sound) => Run.Sound.Play(sound);

    private void Pose(string name) => dozuTheSealAnimator.Play(Friends.StateOf(name), anew: true);

    /// <summary>Dozu waits, and does something else now and then.</summary>
    private void Rest()
    {
        Pose(Friends.Rest);
        // Started anew, because Rest is called at the first opening and again after right answers,
        // and one round of poses is enough.
        Start(PlayDozuTheSealIdle(), anew: true);
    }

    private IEnumerator<Wait> PlayDozuTheSealIdle()
    {
        // The first wait is the first timer, whatever the index. From index 0, with 6, 9, 7 and
        // 11, pose 1 comes after 6 seconds, pose 2 after 9 more, pose 3 after 7 and pose 0 after
        // 11.
        for (var wait = dozuTheSeatTimers[0]; ; wait = dozuTheSeatTimers[dozuTheSealTimerIndex])
        {
            yield return Wait.Seconds(wait);
            // Looked at only when a wait is over, so an answer ends the round at the next pose
            // that is due.
            if (responseRecieved)
                yield break;

            dozuTheSealTimerIndex = (dozuTheSealTimerIndex + 1) % dozuTheSeatTimers.Count;
            // While somebody speaks the pose is left out, but the index has moved on already.
            if (!Lesson.Voice.IsBusy)
                Pose($"{Friends.Rest}{dozuTheSealTimerIndex}");
        }
    }

    // Whoever taps Dozu gets a wave, or a splash while he thinks.
    private void DozuTheSealReaction()
    {
        Pose(Friends.Wave);
        if (answerPopulated && dozuTheSealSoundEffect.Count > 0)
            Play(Run.Random.Pick(dozuTheSealSoundEffect));
    }
}
