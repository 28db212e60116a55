/*
 * Leads the child through a word: introduction, explanation, examples, and then the doors, where
 * the word may fall apart as a puzzle. Setting CurrentInformationState runs Enter, which sets up
 * each state, and the forward button or the door moves on by one. The last state closes the puzzle
 * and opens the quiz. After a slow right answer DisableNeededElements takes another way, with one
 * page explained again and a button back to the quiz. Delayed button offers and call-outs run
 * beside all this, so they are stopped by name when the scene changes.
 */
using Lumenwise.Game.SpellLearning.Fracture;

namespace Lumenwise.Game.SpellLearning.Pages;

/// <summary>Explains the word and shows it in pictures. Then the way leads to the wizard's doors.</summary>
public sealed partial class SpellLearningInteractionUI : Component
{
    // In game seconds.
    private const double TimeToButton = 1;
    /// <summary>
    /// Longer than TimeToMove, so the word has come to rest before the voice begins.
    /// </summary>
    private const double TimeToVoice = 1;
    private const double TimeToMove = 0.4;

    // The word stands alone in the middle of the card, or small beside a picture.
    private static readonly Vector2 middle = new(0, 10);
    private static readonly Vector2 beside = new(212, 20);
    private const float SmallWord = 0.62f;

    public SpellLearningPanels panelType = SpellLearningPanels.InteractionPanel;

    /// <summary>What Dozu says.</summary>
    public required LessonCaption subtitle;

    /// <summary>What the storyteller reads beside a picture.</summary>
    public required Label exampleText;

    public required Label spellText;

    /// <summary>The word, when it jumps out of a page.</summary>
    public required Animator spellCallOutController;

    public required Label callOutText;
    public required GameObject pictureFrame;
    public required Image displayImage;

    /// <summary>Carries a page whose picture moves.</summary>
    public required GameObject animatedImagePanel;

    public required Button forwardButton;
    public required Button nextButton;
    public required Button previousButton;
    public required Button completeActivityButton;
    public required Button wizardsTaleButton;
    public required Animator dozu;

    public Clip? rememberMantraClip;
    public string rememberMantraText = "";

    /// <summary>Before the word falls over.</summary>
    public string lookAtSpellText = "";

    public Clip? nextSoundEffect;
    public Clip? quizGoSoundEffect;
    public List<WizardsWordsOfEncouragement> wizardsInstructionData = [];
    public List<WizardsWordsOfEncouragement> wizardsV2InstructionData = [];

    /// <summary>Instead of those that speak of letters, where the word has a single tile.</summary>
    public required WizardsWordsOfEncouragement wholeSpellFell;

    /// <summary>Stays there as long as the word lies.</summary>
    public required WizardsWordsOfEncouragement fixSpell;

    private InformationState informationState;

    /// <summary>
    /// Setting it runs Enter even if the value is the same. OnEnabled relies on that, because the
    /// field starts out as Introduction already.
    /// </summary>
    public InformationState CurrentInformationState
    {
        get => informationState;
        set
        {
            informationState = value;
            Enter(value);
        }
    }

    private static SpellLearningTemplateUI Lesson => SpellLearningTemplateUI.Instance;

    private SpellContents Spell => Lesson.Spell;

    /// <summary>On to the next state: the arrow, or the door.</summary>
    public void SetInteractionPanelDetails()
    {
        forwardButton.Withdraw();
        MoveToNextPanel();
    }

    /// <summary>The same for those who have no button.</summary>
    public void MoveToNextPanel()
    {
        Play(nextSoundEffect);
        CurrentInformationState++;
    }

    /// <summary>Oh dear!</summary>
    public void TellThatItFell() => Say(Spell.FractureDetails.WholeWordFracture ? wholeSpellFell : Run.Random.Pick(wizardsV2InstructionData));

    /// <summary>Dozu asks for help.</summary>
    public void AskToMend() => Say(fixSpell);

    /// <summary>A right answer took long: the word is explained once more, and then the doors wait again.</summary>
    public void DisableNeededElements()
    {
        // An offer that is still waiting would show its button again after HideButtons.
        Stop(nameof(OfferLater));
        HideButtons();
        // Sets the field and not the property, because Enter would report the introduction as
        // complete and begin the pages from the lesson's index. The value still matters: it makes
        // ShowPicture hide the example text.
        informationState = InformationState.Explanation;
        spellText.Object.Shown = true;
        Place(beside, SmallWord);
        // The second page of the explanation, so the word needs at least two.
        var page = Spell.explanationDetails[1];
        ShowPicture(page);
        Start(RememberMantra(page));
        Lesson.Tell("Reaffirmation");
        Start(OfferLater(completeActivityButton));
    }

    public void CompleteActivity()
    {
        Play(quizGoSoundEffect);
        Lesson.CurrentSpellPanel = SpellLearningPanels.QuizPanel;
    }

    /// <summary>
    /// Handlers and texts are set before the early return, since the complete button is needed
    /// after a delayed answer too. In that case no introduction starts, which leaves the panel free
    /// for DisableNeededElements.
    /// </summary>
    protected override void OnEnabled()
    {
        SpellLearningTemplateUI.OnSpellPanelChanged += Leave;
        (Lesson.ExplanatonPanelIndex, Lesson.ExamplePanelIndex) = (0, 0);
        forwardButton.Clicked = wizardsTaleButton.Clicked = SetInteractionPanelDetails;
        (nextButton.Clicked, previousButton.Clicked, completeActivityButton.Clicked) = (NextScreen, PreviousScreen, CompleteActivity);
        (spellText.text, callOutText.text) = (Spell.Word, Spell.ShortWord);
        HideButtons();
        if (Lesson.DelayedAnswer)
            return;

        CurrentInformationState = InformationState.Introduction;
        Start(OfferLater(forwardButton));
    }

    /// <summary>
    /// The event is static and outlives the panel, so the handler has to be taken off again. The
    /// empty text also hides the caption's card.
    /// </summary>
    protected override void OnDisabled()
    {
        SpellLearningTemplateUI.OnSpellPanelChanged -= Leave;
        forwardButton.Clicked = wizardsTaleButton.Clicked = nextButton.Clicked = previousButton.Clicked = completeActivityButton.Clicked = null;
        subtitle.Text = "";
        animatedImagePanel.Clear();
    }

    private void Leave(int panel)
    {
        if (panel != (int)panelType)
            Object.Shown = false;
    }

    private void Enter(InformationState state)
    {
        // A call-out started by the last page may still be waiting or moving; it must not reach
        // into the next state.
        Stop(nameof(CallOut));
        spellCallOutController.Play("Motion_Idle");
        switch (state)
        {
            case InformationState.Introduction:
                Run.Log.Write("Introduction panel audio ready to play");
                ShowWord();
                subtitle.Text = Spell.introduction;
                Lesson.Voice.Say(Spell.introductionAudioClip, TimeToVoice, dozu);
                break;

            case InformationState.Explanation:
                Lesson.Tell("IntroductionComplete");
                BeginPages();
                break;

            case InformationState.Example:
                Lesson.Tell("ExplanationComplete");
                BeginPages();
                break;

            case InformationState.WizardsChamberInstruction:
                Lesson.Tell("ExampleComplete");
                // Puts the word back in the middle after the examples, where it was hidden.
                // LetWordFall hides it once more, as the puzzle then takes its place.
                ShowWord();
                wizardsTaleButton.Offer();
                if (Spell.FractureDetails.FollowV1)
                    Say(Run.Random.Pick(wizardsInstructionData), TimeToVoice);
                else
                    LetWordFall();
                break;

            case InformationState.WizardsChamberReveal:
                // Runs whichever way the instruction went, even if FollowV1 opened no puzzle here.
                // It comes before the change of panel, so no countdown goes on under the quiz.
                SpellLearningFlowManager.Instance.Close();
                Lesson.Tell("GameStarted");
                Lesson.CurrentSpellPanel = SpellLearningPanels.QuizPanel;
                break;
        }
    }

    private void Say(WizardsWordsOfEncouragement words, double delay = 0)
    {
        subtitle.Text = words.wizardsWords;
        Lesson.Voice.Say(words.audioClip, delay, dozu);
    }

    /// <summary>
    /// The puzzle needs its details and word before OpenWord, which at once tries to break a
    /// letter. Spaces are taken out first, so a short word "ice cream" would go in as "icecream". A
    /// word with both kinds of hint counts two.
    /// </summary>
    private void LetWordFall()
    {
        subtitle.Text = lookAtSpellText;
        spellText.Object.Shown = false;
        var puzzle = FractureSpell.Instance;
        (puzzle.Details, puzzle.Word) = (Spell.FractureDetails, Spell.ShortWord.Replace(" ", ""));
        if (Spell.FractureDetails.TextHintEnable)
            FractureSpell.CountHint();
        if (Spell.FractureDetails.VoHintEnable)
            FractureSpell.CountHint();
        SpellLearningFlowManager.Instance.OpenWord();
    }

    /// <summary>The word alone on the card.</summary>
    private void ShowWord()
    {
        pictureFrame.Shown = exampleText.Object.Shown = false;
        spellText.Object.Shown = true;
        Place(middle, 1);
    }

    private void Place(Vector2 at, float scale)
    {
        // Place and size move in separate tweens, on the frame and on the object. Both are stopped
        // first, or an unfinished move would go on pulling the word towards its old spot.
        spellText.Object.StopTweens();
        spellText.Object.Frame!.StopTweens();
        spellText.Object.Frame!.TweenAt(at, TimeToMove).Eased(Ease.OutBack);
        spellText.Object.TweenScale(new Vector3(scale, scale, 1), TimeToMove);
    }

    private void Play(Clip? sound) => Run.Sound.Play(sound);

    private void HideButtons()
    {
        foreach (var button in new[] { forwardButton, nextButton, previousButton, completeActivityButton, wizardsTaleButton })
            button.Withdraw();
    }

    /// <summary>
    /// Withdraws the button first, so one that is already there also goes away for a second. Turn
    /// and DisableNeededElements stop this by its name.
    /// </summary>
    private IEnumerator<Wait> OfferLater(Button button)
    {
        button.Withdraw();
        yield return Wait.Seconds(TimeToButton);
        button.Offer();
    }

    // First the mantra, then the page once more.
    private IEnumerator<Wait> RememberMantra(PostRevealPanelContents page)
    {
        subtitle.Text = rememberMantraText;
        Lesson.Voice.Say(rememberMantraClip, by: dozu);
        // A new line silences the one before, so without this wait the page would cut off the
        // mantra. Tapping an ear meanwhile starts the mantra again and makes the wait longer.
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        subtitle.Text = page.displayText;
        Lesson.Voice.Say(page.panelAudioClip, by: dozu);
    }
}
