/*
 * Lets the child join questions with answers, judges the result and leads on.
 * GenerateQuestionAndAnswerButtons deals both sides; SelectQuestion and SelectAnswer handle a
 * chosen half, share Current and then look whether the OK button may be pressed. OK locks the
 * halves, and unless the screen can be bypassed, Judge either finishes it or deals anew. Finish
 * goes to the gift, ends the tale or closes this screen. Results gather in
 * Metrics.ReadingComprehensionV2List from screen to screen and are told to the journal on the last
 * one.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>Halves of sentences, or questions and answers: the child puts together what belongs together.</summary>
public sealed class WizardsTaleVariation_V2 : Component
{
    private const double TimeToArrange = 0.75; // game seconds

    private static readonly PerRun<Action<bool>?> onActivityComplete = new();

    public required Button okButton;
    public required Button nextButton;

    /// <summary>Says what is to be done.</summary>
    public required Label header;

    public required Image backgroundPanel;

    /// <summary>Templates of both halves.</summary>
    public string questionPrefab = "tale/question";

    public string answerPrefab = "tale/answer";
    public required GameObject questionContentPanel;
    public required GameObject answerContentPanel;

    /// <summary>Where the answers lie at first; they slide to the questions once they belong together.</summary>
    public float gap = 110;

    public Art? correctOptionSprite;
    public Art? incorrectOptionSprite;

    /// <summary>A screen was judged: right or wrong.</summary>
    public static ref Action<bool>? OnActivityComplete => ref onActivityComplete.Value;

    /// <summary>The question that the next answer belongs to.</summary>
    internal WizardsTaleVariation_V2Button? Current { get; private set; }

    private static WizardsTaleManager Tale => WizardsTaleManager.Instance;
    private static WizardsTaleVariationV2Info Info => Tale.Screen;

    /// <summary>
    /// Read from the panel each time, in the order they lie there. That is not the order of the
    /// data, for which each half has its DataIndex.
    /// </summary>
    private List<WizardsTaleVariation_V2Button> Questions => ButtonsOn(questionContentPanel);
    private List<WizardsTaleVariation_V2Button> Answers => ButtonsOn(answerContentPanel);

    /// <summary>Lays all halves out, in an order of their own.</summary>
    public void GenerateQuestionAndAnswerButtons()
    {
        // Here i is a place in the data, not on the table: with the order 2, 0, 1 the first copy
        // shows questionsInfo[2].
        questionContentPanel.Fill(Run.Content.Template(questionPrefab)!, GetRandomIndex(Info.questionsInfo.Count), (copy, i) =>
            copy.Get<WizardsTaleVariation_V2Button>()!.Show(this, i, Info.questionsInfo[i].text, Info.questionsInfo[i].defaultColor));
        answerContentPanel.Fill(Run.Content.Template(answerPrefab)!, GetRandomIndex(Info.optionsInfo.Count), (copy, i) =>
            copy.Get<WizardsTaleVariation_V2Button>()!.Show(this, i, Info.optionsInfo[i].text, Info.optionsInfo[i].defaultColor));
        // ArrangeSentence may have slid the answers to 0 before, so the gap is set again for each
        // deal.
        answerContentPanel.Frame!.At = new Vector2(gap, answerContentPanel.Frame.At.Y);
        // It may still point to a half of the last deal.
        Current = null;
        // With a single question there is nothing to choose, so the first answer can go to it at
        // once.
        if (Questions is [var only])
            Select(only);
        if (Info.canBypass)
            Questions.ForEach(question => question.button.isInteractive = false);
        okButton.Object.Shown = true;
        LookWhetherAllAreConnected();
        // Each deal starts the clock anew, also the one after a wrong try.
        Metrics.Instance.StartTime = Metrics.Instance.Now;
    }

    /// <summary>The next answer belongs to it. One that was connected is free again.</summary>
    internal void SelectQuestion(WizardsTaleVariation_V2Button question)
    {
        // Read before Paint clears it. It makes a second tap a release: a selected question ends
        // up unselected, unless it is the only one, which is selected again.
        var wasSelected = question.IsSelected;
        question.Free();
        question.Paint(isSelected: false);
        // A connected one keeps its colour, since that marks the pair.
        if (Current is { IsConnected: false } last)
            last.Paint(isSelected: false);
        Current = null;
        if (!wasSelected || Questions.Count == 1)
            Select(question);
        LookWhetherAllAreConnected();
    }

    /// <summary>Connects it with the chosen question, or frees it.</summary>
    internal void SelectAnswer(WizardsTaleVariation_V2Button answer)
    {
        // The partner is held in a variable because it is needed after the pair is dissolved. It
        // becomes Current, so the next free answer takes the place of this one.
        if (answer.Partner is { } partner)
        {
            answer.Free();
            if (Current is { IsConnected: false } last && last != partner)
                last.Paint(isSelected: false);
            Select(partner);
        }
        else if (Current is { } question && (!question.IsConnected || Questions.Count == 1))
        {
            // An only question drops its former answer here. With several, a connected Current
            // does not get this far: once a question is joined, a tap on another free answer makes
            // the open questions beckon until one of them is chosen.
            question.Free();
            question.Connect(answer, Info.questionsInfo[question.DataIndex].selectedColor);
        }
        else
            Questions.FindAll(half => !half.IsConnected).ForEach(half => half.Beckon());

        LookWhetherAllAreConnected();
    }

    /// <summary>
    /// Returns at once; the sound starts when the clip has been loaded.
    /// </summary>
    internal void Play(string clip)
    {
        Start(Load());

        IEnumerator<Wait> Load()
        {
            var source = Object.Get<Source>()!;
            yield return Start(Tale.MediaLoader.LoadAudioClip(clip, source));
            source.Play();
        }
    }

    protected override void OnEnabled()
    {
        nextButton.Withdraw();
        backgroundPanel.colour = Info.backgroundColor;
        (okButton.Clicked, nextButton.Clicked) = (Tale.Turn.Then(OnOkButtonClicked), Tale.Turn.Then(OnNextButtonClicked));
        // AddTest can begin a new measurement, so it comes before the deal sets the start time.
        // MeasureTest needs the test that is added here.
        if (!Info.canBypass)
            Tale.AddTest(); // what can't be wrong is none
        GenerateQuestionAndAnswerButtons();
        WizardsTaleManager.ReadAloud(WizardsTaleManager.Count(header.text!));
    }

    protected override void OnDisabled()
    {
        (okButton.Clicked, nextButton.Clicked) = (null, null);
        questionContentPanel.Clear();
        answerContentPanel.Clear();
        Current = null;
    }

    private static List<WizardsTaleVariation_V2Button> ButtonsOn(GameObject panel) => [.. panel.Children.Select(child => child.Get<WizardsTaleVariation_V2Button>()!)];

    /// <summary>
    /// Gives each number from 0 to length - 1 once, in random order; for length 0 the panel stays
    /// empty.
    /// </summary>
    private int[] GetRandomIndex(int length)
    {
        int[] order = [.. Enumerable.Range(0, length)];
        Run.Random.Shuffle(order);
        return order;
    }

    private void Select(WizardsTaleVariation_V2Button question)
    {
        Current = question;
        question.Paint(isSelected: true);
    }

    // What can't be wrong may be passed at once.
    private void LookWhetherAllAreConnected() => okButton.isInteractive = Info.canBypass || Questions.TrueForAll(question => question.IsConnected);

    private void OnOkButtonClicked()
    {
        okButton.Object.Shown = false;
        Play(Info.okButtonClickAudioClipName);
        // Judge waits more than once; with the halves locked, no pair can change between the check
        // and the arranging.
        foreach (var half in Questions.Concat(Answers))
            half.button.isInteractive = false;
        // Nothing is judged on such a screen: listeners are told true, and no test is measured,
        // for none was added.
        if (Info.canBypass)
        {
            SetMetrics();
            OnActivityComplete?.Invoke(true);
            Finish();
            return;
        }

        var isRight = CheckSelectedOptionsAreCorrect();
        MeasureTest(isRight);
        Start(Judge(isRight));
    }

    /// <summary>
    /// Each question needs an answer that is marked correct and names it in questionIndex. An
    /// answer with questionIndex 1 on the question with DataIndex 2 makes the whole screen wrong.
    /// Answers left over don't matter.
    /// </summary>
    private bool CheckSelectedOptionsAreCorrect() => Questions.TrueForAll(question =>
        question.Partner is { } answer && Info.optionsInfo[answer.DataIndex] is { isCorrectOption: true } option && option.questionIndex == question.DataIndex);

    private IEnumerator<Wait> Judge(bool isRight)
    {
        if (isRight)
        {
            // Written down before the first wait. On the last page the way out is shut now, too,
            // so that the tale is still completed if the game is closed during the cheer.
            SetMetrics();
            if (Info.isLastPage)
                Tale.ShutWayOut();
        }

        // A wrong try gets its sound after 0.75 seconds, a right one after 1.5, because the halves
        // slide together in between.
        yield return Wait.Seconds(TimeToArrange);
        if (isRight)
        {
            ArrangeSentence();
            yield return Wait.Seconds(TimeToArrange);
        }

        Play(isRight ? Info.positiveAudioClipName : Info.negativeAudioClipName);
        Tale.SetGnomePanelFeedback(isRight ? GnomeExpressionTones.Sucess : GnomeExpressionTones.Failure);
        OnActivityComplete?.Invoke(isRight);
        yield return Wait.Seconds(WizardsTaleVariation_V2Button.TimeToCheer);
        if (isRight)
            Finish();
        else
            GenerateQuestionAndAnswerButtons();
    }

    /// <summary>Each answer comes to its question, and they plug together.</summary>
    private void ArrangeSentence()
    {
        // Left-over answers would push the rows apart. With questions 2, 0 and answers 0, 7, 2,
        // the 7 goes, then 2 moves to place 0 and 0 to place 1. This runs only when all is right,
        // so each question has a partner.
        foreach (var answer in Answers.Where(answer => !answer.IsConnected))
            answer.Object.Destroy();
        foreach (var (i, question) in Questions.Index())
            question.Partner!.Object.Index = i;
        // Takes half of the time that Judge waits, so the slide is over before the cheer.
        answerContentPanel.Frame!.TweenAt(new Vector2(0, answerContentPanel.Frame!.At.Y), TimeToArrange / 2).Eased(Ease.OutBack);
    }

    private void Finish()
    {
        // The order decides: a gift comes before the end of the tale, and a last page ends the
        // tale even if it can be bypassed.
        if (Info.hasReward)
        {
            Play(Info.rewardScreenAudioClipName);
            Tale.WizardsTalePanelType = WizardsTalePanelType.RewardPanel;
        }
        else if (Info.isLastPage)
            Tale.Complete(isRewarded: false);
        else if (Info.canBypass)
        {
            Tale.Turn.Begin(); // the marks are looked at first
            nextButton.Offer();
        }
        else
            OnNextButtonClicked();
    }

    private void OnNextButtonClicked()
    {
        // A second click would play the closing list again.
        nextButton.isInteractive = false;
        Tale.End(-1);
    }

    private void MeasureTest(bool isRight)
    {
        var test = Tale.Test!;
        Metrics.Instance.EndTime = Metrics.Instance.Now;
        test.numberOfRepeats++;
        // The measured value is shared out among the questions: 12 on a screen with three
        // questions is rated as 4.
        if (isRight)
            test.Rate(Util.SpeedOfResponse() / Questions.Count);
        else
            Metrics.Instance.Interrupt();
    }

    /// <summary>
    /// Called after a right judgement or a bypass; a wrong try adds nothing to the list.
    /// </summary>
    private void SetMetrics()
    {
        Metrics.AddToReadingComprehensionV2List(Info.testSiteId, Info.screenNumber, Info.numberOfQuestionScreens, CheckSelectedOptionsAreCorrect() ? 1 : 0, Util.ShortDate(Run.Clock.Now), 0);
        var answers = Metrics.ReadingComprehensionV2List;
        // Counts the right screens so far, this one included: with two right on a tale of three
        // screens, the mastery is worked out from 2 and 3.
        answers[^1].wizardsTaleMastery = Util.WizardsTaleV2Mastery(answers.Count(answer => answer.isAnswerCorrect == 1), Info.numberOfQuestionScreens);
        if (!Info.isLastPage)
            return;

        foreach (var answer in answers)
        {
            // Set before each Tell, which is given the category but not the entry itself.
            Metrics.ReadingComprehensionV2 = answer;
            Chronicle.Tell("WizardsTale", Info.name, "CorrectAnswer", MetricsCategories.ReadingComprehensionV2);
        }

        // The manager resumes a measurement only while this list has entries, so clearing it lets
        // the next tale begin with a new one.
        answers.Clear();
    }
}
