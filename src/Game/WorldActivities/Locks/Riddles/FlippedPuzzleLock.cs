/*
 * Sets up a screen of options, either a lock with a countdown and hints or a test page without
 * them. Run.Story.FlippedPuzzleIndex must point into flippedPuzzleInfo before the screen is
 * enabled, because everything reads its settings through Info. OnEnabled prepares the stage, then
 * calls Wire, Build and BeginAttempt in that order; Build runs again for every new try. From there
 * okButton leads to Judge in a lock and to TakeChoice in a test. Leave and Finish both close the
 * screen with disableFlippedLockActionList.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Find every word that stands the right way up. A screen of its own: the story has written its number before.</summary>
public sealed partial class FlippedPuzzleLock : Component
{
    private const double SecondsToAnswer = 1; // between two ticks

    /// <summary>Who has an hour needs no clock.</summary>
    private const int NoHurry = 3600;

    public required GameObject timer;
    public required Slider timerSlider;
    public required Image optionPanelBackgroundImage;
    public required ScrollView scrollView;
    public required Button okButton;
    public required Button tryAgainButton;
    public required Button voiceOverButton;
    public required Button nextButton;

    /// <summary>Has written the pages.</summary>
    public required GameObject writer;

    public required GameObject horizontalContent;
    public required GameObject verticalContent;
    public required GameObject gridContent;
    public required GameObject optionButtonPrefab;

    /// <summary>An option that holds a whole sentence.</summary>
    public required GameObject longOptionButtonPrefab;

    public required Art correctOptionSprite;
    public required Art incorrectOptionSprite;

    /// <summary>Closes the screen.</summary>
    public required ActionList disableFlippedLockActionList;

    public Clip? timerAudioClip;
    public Clip? optionButtonAudioClip;
    public Clip? unlockAudioClip;
    public Clip? correctAnswerAudioClip;
    public Clip? wrongAnswerAudioClip;

    /// <summary>What the writer asks.</summary>
    public Clip? voiceOverAudioClip;

    /// <summary>Which test of its attempt is measured.</summary>
    public int testObjPropsIndex;

    public List<FlippedPuzzleInfo> flippedPuzzleInfo = [];

    /// <summary>
    /// The options now on screen. Each Build refills it, and Judge empties it after a failed single
    /// attempt.
    /// </summary>
    private readonly List<FlippedPuzzleLockButton> flippedPuzzleLockButtonList = [];

    /// <summary>
    /// Looked up at every use, so a change of the index while the screen is open takes effect at
    /// once.
    /// </summary>
    private FlippedPuzzleInfo Info => flippedPuzzleInfo[Run.Story.FlippedPuzzleIndex];
    /// <summary>
    /// The parent object must carry a LockStage; nothing here copes with its absence.
    /// </summary>
    private LockStage Stage => Object.Parent!.Get<LockStage>()!;

    protected override void OnEnabled()
    {
        var isLock = !Info.canBypass;
        Stage.Show(Info.headerText, "");
        Stage.Show(Info.activitySprite);
        Stage.padlock.Object.Shown = Stage.activityBG.Shown = isLock;
        Stage.ear.Object.Shown = isLock;
        voiceOverButton.Object.Shown = writer.Shown = !isLock;
        // 3599 shows the timer and 3600 hides it. CountDown runs in a lock either way; a hidden
        // timer merely makes no ticks.
        timer.Shown = isLock && Info.countDownTime < NoHurry;
        // Undoes what the last visit left behind: Open hides the panel, and ShowResult colours and
        // scales it.
        optionPanelBackgroundImage.Object.Shown = true;
        (optionPanelBackgroundImage.colour, optionPanelBackgroundImage.Object.Scale) = (Color.White, Vector3.One);
        nextButton.Withdraw();
        tryAgainButton.Withdraw();
        Wire();
        Build();
        BeginAttempt();
        if (isLock)
            Stage.ReadCard();
        else if (Info.playAutoVoiceOver)
            Stage.Say(voiceOverAudioClip);
    }

    protected override void OnDisabled()
    {
        DropAttempt();
        isAnimate = false;
        // The stage belongs to the parent, so its buttons would go on calling this screen if they
        // kept their handlers.
        foreach (var button in new[] { Stage.closeButton, Stage.resetButton, okButton, tryAgainButton, voiceOverButton, nextButton, Stage.Feast.completeActivityButton })
            button.Clicked = null;
    }

    private void Wire()
    {
        Stage.closeButton.Clicked = Leave;
        Stage.resetButton.Clicked = Info.canBypass ? Build : BeginAnew;
        okButton.Clicked = Info.canBypass ? TakeChoice : Judge;
        // Goes straight to Build, since ShowResult has already counted the repeat when the time
        // ran out.
        tryAgainButton.Clicked = Build;
        voiceOverButton.Clicked = () => Stage.Say(voiceOverAudioClip);
        nextButton.Clicked = Finish;
        Stage.Feast.completeActivityButton.Clicked = Finish;
    }

    private void BeginAnew()
    {
        // The reset button still works during the flash after a wrong answer, and ShowResult will
        // call Build itself when that is over.
        if (isAnimate)
            return;

        CountRepeat();
        Tell(EventLocks.ResetButton);
        Build();
    }

    /// <summary>Lays out all options anew, each time in another order.</summary>
    private void Build()
    {
        // Build starts a new clock at its end, and two of them would otherwise run side by side.
        Stop(nameof(CountDown));
        tryAgainButton.Withdraw();
        optionPanelBackgroundImage.colour = Color.White;
        flippedPuzzleLockButtonList.Clear();
        (OptionsInfo Option, bool IsRight)[] options =
            [.. Info.optionSetInfo.correctOptions.Select(option => (option, true)), .. Info.optionSetInfo.incorrectOptions.Select(option => (option, false))];
        // Each option carries its own IsRight, so the new order cannot mix up right and wrong.
        Run.Random.Shuffle(options);

        // Both flags give the grid, horizontal alone gives the row, and anything else, even no
        // flag at all, gives the column with the long buttons.
        var content = (Info.horizontalLayout, Info.verticalLayout) switch { (true, true) => gridContent, (true, false) => horizontalContent, _ => verticalContent };
        // All three are emptied, as the screen before may have used another one.
        foreach (var container in new[] { gridContent, horizontalContent, verticalContent })
        {
            container.Clear();
            container.Shown = container == content;
        }

        // Half of the options, rounded up: 5 give 3 columns, 4 give 2.
        gridContent.Get<GridLayout>()!.columns = (options.Length + 1) / 2;
        content.Fill(content == verticalContent ? longOptionButtonPrefab : optionButtonPrefab, options, (copy, option) =>
        {
            var button = copy.Get<FlippedPuzzleLockButton>()!;
            button.Dress(option.Option, option.IsRight, optionButtonAudioClip);
            flippedPuzzleLockButtonList.Add(button);
        });
        (scrollView.content, scrollView.goesAcross, scrollView.goesUpright) = (content, Info.horizontalLayout, Info.verticalLayout);
        Start(FitWindow(content));

        okButton.Offer();
        Stage.closeButton.isInteractive = Stage.resetButton.isInteractive = true;
        // The hint leads to the first option that is picked wrongly or still missing, and to
        // okButton when none is left. Only the first puzzle, if it is a lock, asks for it at once.
        Stage.Hand.Watch(NextMove, atOnce: !Info.canBypass && Run.Story.FlippedPuzzleIndex == 0);
        if (!Info.canBypass)
            Start(CountDown());
    }

    // The window is as large as what is in it, up to the room that there is: so that stands in the middle.
    private IEnumerator<Wait> FitWindow(GameObject content)
    {
        // The size is read only after the frame has ended and the layout is rebuilt, so that it
        // takes in the new options.
        yield return Wait.FrameEnd;
        content.Get<Layout>()!.Rebuild();
        // Each side is limited by itself: content of 900 by 300 in a room of 700 by 500 gives 700
        // by 300.
        scrollView.Object.Frame!.Size = Vector2.Min(content.Frame!.Size, scrollView.Object.Parent!.Frame!.Size);
        scrollView.Position = new Vector2(0, 1);
    }

    // In a test nobody is told.
    private (GameObject From, GameObject? To)? NextMove() => Info.canBypass ? null
        : (flippedPuzzleLockButtonList.Find(option => option.IsCorrectAnswer != option.IsSelected)?.Object ?? okButton.Object, null);

    /// <summary>
    /// With a countDownTime of 3 the slider shows 3, 2, 1 and 0, and the time is up after three
    /// waits. With 0 it is up at once.
    /// </summary>
    private IEnumerator<Wait> CountDown()
    {
        timerSlider.max = Info.countDownTime;
        for (var seconds = 0; seconds <= Info.countDownTime; seconds++)
        {
            timerSlider.Value = Info.countDownTime - seconds;
            if (seconds == Info.countDownTime)
            {
                Start(ShowResult(wrongColour, TimeOut));
                yield break;
            }

            yield return Wait.Seconds(SecondsToAnswer);
            if (timer.Shown && timerAudioClip is not null)
                Run.Sound.Play(timerAudioClip);
        }
    }

    private void Leave()
    {
        // Closing has to wait for the flash, whose follow-up still works on this screen.
        if (isAnimate)
            return;

        if (Info.canBypass)
            Metrics.SpellRecognitionList.Clear(); // half a test says nothing; next time it begins with its first page
        disableFlippedLockActionList.Play();
    }

    /// <summary>
    /// Reached from nextButton on a test page and from the feast's button after a lock. What the
    /// puzzle leads to is played before the screen closes.
    /// </summary>
    private void Finish()
    {
        Stage.Feast.Hide();
        nextButton.Withdraw();
        Info.actionListOnComplete?.Play();
        disableFlippedLockActionList.Play();
    }
}
