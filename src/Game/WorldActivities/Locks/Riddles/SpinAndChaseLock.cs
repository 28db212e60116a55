using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Lamps light up one after the other, and the child does the same.</summary>
public abstract class SpinAndChaseLock : ActivityLock
{
    // In game seconds.
    private const double TimeToLook = 3;
    private const double TimeBetweenLamps = 0.85;
    private const double TimeToReset = 1;
    private const double TimeToFeast = 1.5;
    private const double ColourTime = 0.25;

    /// <summary>What the lamps do while they show something.</summary>
    public string defaultStateName = "";

    public Clip? correctAnswerSFX;
    public Clip? wrongAnswerSFX;

    /// <summary>Said when the panel opens.</summary>
    public Clip? watchTheButtonSFX;

    /// <summary>Said when it is the child's turn.</summary>
    public Clip? repeatTheButtonsSFX;

    public Color circleBGDefaultColor = Color.White;

    /// <summary>The plate, with all that lies on it.</summary>
    public required GameObject barBG;

    /// <summary>Round the lamps. It takes on the colour of an answer.</summary>
    public required Image circleBG;

    /// <summary>Holds the lamps.</summary>
    public required GameObject bar;

    public required GameObject spinnerButtonPrefab;
    public List<ChaseLockData> chaseLockData = [];

    private readonly List<SpinnerButton> spinnerButtons = [];
    private readonly List<CorrectOptionButton> correctOptionButtons = [];
    private int totalExpectedClick;
    private int totalClicks;
    private int currentButton;
    private int currentButtonClicks;
    private bool wrongAnswerClicked;

    protected IReadOnlyList<SpinnerButton> Lamps => spinnerButtons;

    // The one it began with, whatever the story says meanwhile: somebody may go back to an older game.
    private ChaseLockData data = null!;
    private Animator Ring => bar.Get<Animator>()!;

    /// <summary>The child has pressed a lamp. Only when all is done it is told whether that was right.</summary>
    public void OnSpinnerButtonClick(SpinnerButton button)
    {
        totalClicks++;
        if (button.isNextCorrectAns)
        {
            currentButtonClicks++;
            Advance();
        }
        else
            wrongAnswerClicked = true;

        if (totalClicks != totalExpectedClick)
            return;

        Stage.resetButton.isInteractive = false;
        Stage.Hand.Rest();
        Start(wrongAnswerClicked ? Refuse() : Open());
    }

    /// <summary>Shows what to do. Then it is the child's turn.</summary>
    protected virtual IEnumerator<Wait> AnimateButtons()
    {
        foreach (var (count, button) in correctOptionButtons)
        {
            yield return Wait.Seconds(TimeBetweenLamps);
            yield return Start(button.Show(count));
        }

        Stage.Say(repeatTheButtonsSFX);
        Ring.Play(data.animationClipName);
        StartQuiz();
    }

    protected virtual void StartQuiz()
    {
        Stage.resetButton.isInteractive = true;
        currentButton = 0;
        foreach (var button in spinnerButtons)
            button.EnableButton();
        Advance();
        Manager.StartTime();
        Stage.Hand.Watch(() => (correctOptionButtons[currentButton].Button.Object, null), atOnce: Run.Story.LockIndex == 0);
    }

    /// <summary>Another try, with other lamps.</summary>
    protected virtual void Reset()
    {
        Play(resetButtonSFX);
        Ring.Play(defaultStateName);
        Stage.resetButton.isInteractive = false;
        Stage.Hand.Rest();
        foreach (var button in spinnerButtons)
            button.Rest();
        Start(ShowAgain());
        Manager.ParkTime();
        Manager.CountRepeat(testObjPropsIndex);
    }

    protected override void OnEnabled()
    {
        data = chaseLockData[Run.Story.LockIndex];
        LockManager.OnLockChanged += Leave;
        barBG.Shown = true;
        (circleBG.colour, circleBG.Object.Scale) = (circleBGDefaultColor, Vector3.One);
        spinnerButtons.Clear();
        bar.Fill(spinnerButtonPrefab, data.chaserButtonData, (lamp, look) =>
        {
            var button = lamp.Get<SpinnerButton>()!;
            button.Dress(look);
            button.Pressed = OnSpinnerButtonClick;
            spinnerButtons.Add(button);
        });

        Stage.Show(data.lockScreenText, directionText);
        Stage.Show(data.activitySpriteData);
        Stage.resetButton.isInteractive = false;
        Wire(Reset, () => Complete(data.actionListOnComplete));
        Start(Begin());
        Tell(EventLocks.PanelAppeared);
        Manager.BeginAttempt();
    }

    protected override void OnDisabled()
    {
        LockManager.OnLockChanged -= Leave;
        Unwire();
    }

    private IEnumerator<Wait> Begin()
    {
        Stage.Say(watchTheButtonSFX);
        yield return Wait.Seconds(TimeToLook);
        yield return Start(ShowAgain());
    }

    private IEnumerator<Wait> ShowAgain()
    {
        yield return Beat(circleBG.Object);
        DrawSequence();
        Start(AnimateButtons());
    }

    private void DrawSequence()
    {
        correctOptionButtons.Clear();
        (totalExpectedClick, totalClicks, currentButton, currentButtonClicks, wrongAnswerClicked) = (0, 0, 0, 0, false);
        foreach (var (button, pulse) in spinnerButtons.Zip(data.chaserButtonData))
        {
            var count = Run.Random.Next(pulse.min, pulse.max + 1);
            totalExpectedClick += count;
            if (count > 0)
                correctOptionButtons.Add(new(count, button));
        }
    }

    /// <summary>Only one lamp is expected at a time. After the last one nothing changes.</summary>
    private void Advance()
    {
        var (count, button) = correctOptionButtons[currentButton];
        button.isNextCorrectAns = true;
        if (currentButtonClicks < count || currentButton + 1 == correctOptionButtons.Count)
            return;

        button.isNextCorrectAns = false;
        (currentButton, currentButtonClicks) = (currentButton + 1, 0);
        correctOptionButtons[currentButton].Button.isNextCorrectAns = true;
    }

    private IEnumerator<Wait> Refuse()
    {
        Tell(EventLocks.IncorrectAnswer);
        Play(wrongAnswerSFX);
        Stage.padlock.ShakeHead();
        Beat(circleBG.Object);
        circleBG.TweenColour(failureColor, ColourTime).Yoyo(2);
        yield return Wait.Seconds(TimeToReset);
        Reset();
    }

    private IEnumerator<Wait> Open()
    {
        Manager.SetMetrics(lockType, testObjPropsIndex);
        Tell(EventLocks.CorrectAnswer);
        Play(correctAnswerSFX);
        Stage.closeButton.isInteractive = false;
        Stage.padlock.Open();
        Beat(circleBG.Object);
        circleBG.TweenColour(successColor, ColourTime);
        circleBG.Object.Burst("effect/stars");
        yield return Wait.Seconds(TimeToFeast);
        barBG.Shown = false;
        Stage.Celebrate(data.sucessScreenText, unlockPanelSFX, data.removeUnlockPanel);
    }

    /// <summary>Press this lamp so many times.</summary>
    private sealed record CorrectOptionButton(int Count, SpinnerButton Button);
}
