/*
 * Runs the quiz after a tale, one question at a time; the manager's CurrentQuestionSetIndex says
 * which. Enabling shows the heading, and PopulateQuizOptions deals the answers, at once or on a
 * press. Picked answers come back through CheckForCorrectAnswers, and when enough are picked,
 * Follow waits a moment and goes on to the re-reading, to praise, to the gift or to the end of the
 * tale. From the praise, AskNext deals the next question. The private flags outlive disabling, so
 * a child who comes back from the book is not treated as new.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.SpellLearning.Quiz;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>Asks what happened in the tale. A wrong answer leads back to the book, or to the same question.</summary>
public sealed class WizardsQuizPanel : Component
{
    /// <summary>So many wrong answers lie beside each right one.</summary>
    internal const int WrongOptions = 3;

    private const string Activity = "WizardsTale";

    // In game seconds.
    private const double TimeToSee = 0.9; // from an answer to what follows
    private const double DealTime = 0.25;
    private const double TimeBetween = 0.08;

    /// <summary>How many answers are picked before they are judged.</summary>
    public int totalOptionsLimit = 1;

    public string optionPrefab = "tale/option";
    public required Label headerText;

    /// <summary>Holds the answers.</summary>
    public required GameObject quizPanel;

    /// <summary>Shows that it was right, in the question's colour.</summary>
    public required Image correctAnswerPanel;

    public required Label correctAnswerResponse;
    public required Image correctAnswerGratificationImage;

    /// <summary>Lays the first answers out.</summary>
    public required Button chooseOptionButton;

    /// <summary>Goes on to the next question.</summary>
    public required Button correctAnswerPanelButton;

    public Clip? postiveSoundEffect;
    public Clip? negativeSoundEffect;

    /// <summary>Heard when the answers are laid out.</summary>
    public Clip? dealing;

    /// <summary>
    /// Both counters hold the picks since the last judgement and go back to 0 with it.
    /// </summary>
    private int correctOptionsSelected;
    private int incorrectOptionsSelected;
    /// <summary>
    /// Set when the next deal shall start the clock: for a new tale, after a wrong try and for the
    /// next question.
    /// </summary>
    private bool isNewlyPopulated;
    /// <summary>
    /// False until the panel has been opened once for a tale; from then on the answers are dealt
    /// without a press.
    /// </summary>
    private bool secondTimeOptions;

    private static WizardsTaleManager Tale => WizardsTaleManager.Instance;

    /// <summary>
    /// Looked up on each use, so it changes as soon as AskNext raises the index.
    /// </summary>
    private WizardsTaleDataSet Question => Tale.Tale.questionSet[Tale.CurrentQuestionSetIndex];
    private bool IsLast => Tale.CurrentQuestionSetIndex == Tale.Tale.questionSet.Count - 1;
    private IEnumerable<OptionsObjectData> Options => quizPanel.Children.Select(option => option.Get<OptionsObjectData>()!);

    /// <summary>Lays out one right answer among wrong ones.</summary>
    public void PopulateQuizOptions()
    {
        correctAnswerPanel.Object.Shown = chooseOptionButton.Object.Shown = false;
        headerText.Object.Shown = true;
        Run.Sound.Play(dealing);
        Tale.Turn.Begin(); // they lie where the way to them was: the second click of a double one is no answer
        // Equal texts count once, and the shuffle decides which wrong ones get in: of five
        // different ones three are taken, of two both.
        var wrong = Question.inCorrectResponses.Distinct().ToArray();
        Run.Random.Shuffle(wrong);
        (string Text, ResponseType Response)[] options = [(Run.Random.Pick(Question.correctResponses), ResponseType.Correct), .. wrong.Take(WrongOptions).Select(text => (text, ResponseType.InCorrect))];
        // Without this second shuffle the right answer would lie first each time.
        Run.Random.Shuffle(options);
        quizPanel.Fill(Run.Content.Template(optionPrefab)!, options.Take(Tale.totalNumberOfOptions), (copy, answer) =>
        {
            var option = copy.Get<OptionsObjectData>()!;
            (option.OptionsText, option.Response, option.Picked, option.Heard) = (WizardsTaleManager.Count(answer.Text), answer.Response, CheckForCorrectAnswers, ReadAloud);
            option.optionButton.Clicked = Tale.Turn.Then(option.OptionButtonSelected);
            Metrics.CountEar();
            // The cards come one after another: the one with index 0 at once, the one with index 3
            // after 0.24 seconds.
            copy.TweenScale(new Vector3(0.6f, 0.6f, 1), DealTime).Eased(Ease.OutBack).Inward().After(TimeBetween * copy.Index);
        });
        if (isNewlyPopulated)
            Metrics.Instance.StartTime = Metrics.Instance.Now;
        isNewlyPopulated = false;
    }

    public void CheckForCorrectAnswers(OptionsObjectData option)
    {
        // Taken at each pick, so the last pick before the judgement counts and the pause after it
        // does not.
        Metrics.Instance.EndTime = Metrics.Instance.Now;
        Run.Log.Write($"Option is {option.Response}");
        option.Judge();
        if (option.Response == ResponseType.Correct)
            correctOptionsSelected++;
        else
            incorrectOptionsSelected++;
        // With a limit of 2, the first pick ends here, and both are judged at the second.
        if (correctOptionsSelected + incorrectOptionsSelected < totalOptionsLimit)
            return;

        foreach (var other in Options)
            other.optionButton.isInteractive = false;
        // Counts judged tries, right or wrong. OnEnabled takes a 0 here as the sign of a tale not
        // yet tried.
        Tale.Test?.numberOfRepeats += 1;
        // One wrong pick spoils the whole: with a limit of 2, one right and one wrong give 1, not
        // 2. It must be worked out before the counters are cleared.
        var isRight = correctOptionsSelected == totalOptionsLimit;
        (correctOptionsSelected, incorrectOptionsSelected) = (0, 0);
        Run.Sound.Play(isRight ? postiveSoundEffect : negativeSoundEffect);
        if (isRight)
            SetMetrics();
        else
        {
            Metrics.Instance.Interrupt();
            isNewlyPopulated = true;
        }

        // Done before the pause in Follow: if the game is closed meanwhile, the manager knows that
        // all is answered and completes the tale itself.
        if (isRight && IsLast)
            Tale.ShutWayOut();
        Tale.SetGnomePanelFeedback(isRight ? GnomeExpressionTones.Sucess : GnomeExpressionTones.Failure);
        Start(Follow(isRight));
    }

    protected override void OnEnabled()
    {
        (chooseOptionButton.Clicked, correctAnswerPanelButton.Clicked) = (Tale.Turn.Then(PopulateQuizOptions), AskNext);
        (correctOptionsSelected, incorrectOptionsSelected) = (0, 0);
        // After a wrong first answer the index is still 0, but the test has one repeat, so the
        // flags stay and the answers are dealt at once. Without a test, an opening at the first
        // question counts as a new tale.
        if (Tale.CurrentQuestionSetIndex == 0 && Tale.Test is null or { numberOfRepeats: 0 })
            (isNewlyPopulated, secondTimeOptions) = (true, false); // it is another tale
        correctAnswerPanel.Object.Shown = false;
        headerText.Object.Shown = true;
        WizardsTaleManager.Count(headerText.text!);
        if (secondTimeOptions)
            PopulateQuizOptions();
        else
            chooseOptionButton.Offer();
        // Set after the check above, so the first opening still offers the button.
        secondTimeOptions = true;
        WizardsTaleManager.ReadAloud(headerText.text!);
    }

    protected override void OnDisabled()
    {
        (chooseOptionButton.Clicked, correctAnswerPanelButton.Clicked) = (null, null);
        chooseOptionButton.Withdraw();
        quizPanel.Clear();
    }

    /// <summary>
    /// Handed to each option as Heard. It marks the test of the open question as heard and, unlike
    /// the manager's ReadAloud, does not itself change the story's TextToRead.
    /// </summary>
    private static void ReadAloud(OptionsObjectData option)
    {
        Metrics.CountEarTap(Activity);
        Tale.Test?.IsHeard = true;
        TextToSpeechManager.Instance.ReadAloud(option.OptionsText);
    }

    // The child sees first which answer it was.
    private IEnumerator<Wait> Follow(bool isRight)
    {
        // The answers are locked by now, so the index stays put during the wait and IsLast below
        // still speaks of the judged question.
        yield return Wait.Seconds(TimeToSee);
        if (!isRight)
            Tale.WizardsTalePanelType = WizardsTalePanelType.ReReadPanel;
        else if (!IsLast)
            Congratulate();
        else if (Tale.Tale.hasReward)
            Tale.WizardsTalePanelType = WizardsTalePanelType.RewardPanel;
        else
            Tale.Complete(isRewarded: false);
    }

    /// <summary>
    /// Not reached for the last question, so AskNext, which the button on this panel calls, has a
    /// question to go to.
    /// </summary>
    private void Congratulate()
    {
        quizPanel.Clear();
        headerText.Object.Shown = false;
        correctAnswerPanel.Object.Shown = true;
        correctAnswerPanel.colour = Question.backgroundColor;
        Start(Tale.MediaLoader.LoadSprite(Question.correctResponseSpriteLoaderInfo, correctAnswerGratificationImage));
        correctAnswerResponse.text = WizardsTaleManager.Count(Question.correctResponseMessage);
        WizardsTaleManager.ReadAloud(Question.correctResponseMessage);
    }

    private void AskNext()
    {
        // Index and flag come before the deal, because it reads both: one to find the question,
        // the other to start the clock.
        Tale.CurrentQuestionSetIndex++;
        isNewlyPopulated = true;
        PopulateQuizOptions();
        Tale.SetGnomePanelFeedback(GnomeExpressionTones.Idle);
    }

    /// <summary>
    /// Runs for a right judgement only. Wrong tries write no entry of their own; they stay in the
    /// test as repeats.
    /// </summary>
    private void SetMetrics()
    {
        if (Tale.Test is not { } test)
            return;

        test.Rate(Util.SpeedOfResponse());
        Metrics.ReadingComprehension = test.ToBasicMetrics();
        Metrics.AddToBasicMetricsList(Metrics.ReadingComprehension, Metrics.ReadingComprehensionList);
        Chronicle.Tell(Activity, Tale.Tale.crystalID, "CorrectAnswer", MetricsCategories.ReadingComprehension);
    }
}
