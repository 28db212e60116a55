using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Reading.Casters;

/// <summary>What a charged spell caster opens: first the spells it wants, if one is missing; then its locks, each with a question.</summary>
public sealed class SpellCasterUI_Manager : Component
{
    // In game seconds.
    private const double TickTime = 1;
    private const double TickTimeOfBar = 3;

    // Whoever reads slowly isn't hurried: only the bar's last ticks are heard, each higher than the one before, so that "Try again!" is no surprise.
    // They are as soft as the tune, or they would startle him in the middle of a word.
    private const int LastTicks = 5;
    private const float LastPitch = 3;
    private const float Softness = 0.4f;

    private const float IntroScale = 1.2f;
    private const double IntroTime = 0.5;

    // Casters up to here ask for their spells.
    private const int LastWithRequirements = 50;

    private static readonly PerRun<Action<int, SpellCastingType>?> onReturnButtonClicked = new();
    private static readonly PerRun<Action<SpellCasterPanels>?> onSpellCasterPanelChanged = new();
    private static readonly PerRun<Action?> onActivityTimedOut = new();
    private static readonly PerRun<Action?> onSpellCasterCountDownEnds = new();

    public required SpellCasterUI_RequirementPanel requirementPanel;
    public required SpellCasterUI_QuestionPanel questionsPanel;

    /// <summary>Offered when the time is over.</summary>
    public required Button closeButton;

    /// <summary>The quiet way out. When the last lock is open there is nothing to leave.</summary>
    public required Button wayOut;

    public required Slider timerSlider;

    /// <summary>Closes the screen. Its parameters: the place's usual camera, 0 and 0.</summary>
    public required ActionList returnActionListAsset;

    public ActionList? enableAllInteractions;
    public required GameObject countDownImage;
    public required Label countdownText;
    public required GameObject introText;

    /// <summary>In ticks.</summary>
    public int countDown = 3;

    public Clip? stressTimerSFX;
    public Clip? countDownSound;

    /// <summary>For each part of a caster of several parts.</summary>
    public required SpellCasterLockSpriteData lockOfParts;

    private double currentTimer;
    private int currentCountDown;
    private bool timedOut;
    private SpellCasterPanels currentSpellPanel;

    /// <summary>The screen is left, before all locks are open: told which caster, and of what kind.</summary>
    public static ref Action<int, SpellCastingType>? OnReturnButtonClicked => ref onReturnButtonClicked.Value;

    /// <summary>Told before another panel comes.</summary>
    public static ref Action<SpellCasterPanels>? OnSpellCasterPanelChanged => ref onSpellCasterPanelChanged.Value;

    public static ref Action? OnActivityTimedOut => ref onActivityTimedOut.Value;
    public static ref Action? OnSpellCasterCountDownEnds => ref onSpellCasterCountDownEnds.Value;

    public bool IsCurrentSpellCasterSingle { get; private set; }

    /// <summary>The caster's place in the list of its kind.</summary>
    public int CurrentIndex { get; private set; }

    /// <summary>The question may run out of time.</summary>
    public bool EnableTimer { get; set; }

    public bool AnswerPicked { get; set; }

    public string SpellsUsed { get; private set; } = "";

    /// <summary>Seconds for each question.</summary>
    public int ActivityTimer => IsCurrentSpellCasterSingle ? Single.activityTimer : Several.activityTimer;

    public SpellCasterPanels CurrentPanel
    {
        get => currentSpellPanel;
        set
        {
            currentSpellPanel = value;
            OnSpellCasterPanelChanged?.Invoke(value);
            if (value == SpellCasterPanels.QuestionPanel)
                StartCountDown();
            requirementPanel.Object.Shown = value == SpellCasterPanels.RequirementPanel;
            questionsPanel.Object.Shown = value == SpellCasterPanels.QuestionPanel;
        }
    }

    internal SpellCastingType Kind => IsCurrentSpellCasterSingle ? SpellCastingType.SingleCaster : SpellCastingType.MultipleCaster;
    internal List<Spells> RequiredSpells => IsCurrentSpellCasterSingle ? Single.requiredSpells : Several.requiredSpells;
    internal bool AreSpellsLearned => RequiredSpells.TrueForAll(ActivityManager.CompletedSpells.Contains);
    internal List<CasterLock> Locks => IsCurrentSpellCasterSingle ? Single.Locks : [Several.multipleSpellCasterData[Run.Story.SpellCasterPartIndex].Lock(lockOfParts)];
    internal Clip? SuccessClip => IsCurrentSpellCasterSingle ? Single.spellCastSuccessClip : lockOfParts.zapAudioClip;
    internal string SuccessAnimation => IsCurrentSpellCasterSingle ? Single.spellCastSucessAnimation : "BoltsSuccess";

    // Read when the first hand is charged: the game shall not start later for it.
    private SpellCasterTable Table => Run.Content.Find<SpellCasterTable>("spell-casters")!;
    private SingleSpellCasterQuestionsDataManager Single => Table.singleSpellCasterQuestionsData[CurrentIndex];
    private MultipleSpellCasterQuestionsDataManager Several => Table.multipleSpellCasterQuestionsData[CurrentIndex];
    private Source AudioSource => Object.Get<Source>()!;

    /// <summary>Names all spells of the caster.</summary>
    [Callable]
    public string SpellsUsedForCasting() => SpellsUsed += string.Concat(Single.spell.Select(spell => $"{spell},"));

    /// <summary>Leaves the screen.</summary>
    [Callable]
    public void ReturnButtonClicked()
    {
        Run.Log.Write("Close button pressed");
        OnReturnButtonClicked?.Invoke(CurrentIndex, Kind);
        returnActionListAsset.parameters.Set(0, Run.Newest<WorldState.DefaultCamera>()?.Object);
        returnActionListAsset.parameters.Set(1, 0);
        returnActionListAsset.parameters.Set(2, 0);
        returnActionListAsset.Play();
        enableAllInteractions?.Play();
    }

    /// <summary>All the time is there again.</summary>
    internal void FillTimer()
    {
        timedOut = false;
        (timerSlider.min, timerSlider.max) = (0, ActivityTimer);
        timerSlider.Value = ActivityTimer;
        AudioSource.pitch = 1;
    }

    protected override void OnEnabled()
    {
        SpellCasterUI_QuestionPanel.OnSpellCasterRetry += Retry;
        (EnableTimer, AnswerPicked) = (false, false);
        IsCurrentSpellCasterSingle = Run.Story.IsSpellCasterSingle;
        CurrentIndex = IsCurrentSpellCasterSingle ? Run.Story.SingleSpellCasterIndex : Run.Story.MultipleSpellCasterIndex;
        timerSlider.Object.Shown = IsCurrentSpellCasterSingle;
        FillTimer();
        closeButton.Object.Shown = false;
        closeButton.Clicked = wayOut.Clicked = Leave;
        wayOut.Object.Shown = true;
        HideCountDown();
        ShowPlayer(false);
        var isFree = IsCurrentSpellCasterSingle && CurrentIndex > LastWithRequirements;
        CurrentPanel = isFree || AreSpellsLearned ? SpellCasterPanels.QuestionPanel : SpellCasterPanels.RequirementPanel;
    }

    // However it was closed: the next hand begins clean.
    protected override void OnDisabled()
    {
        SpellCasterUI_QuestionPanel.OnSpellCasterRetry -= Retry;
        closeButton.Clicked = wayOut.Clicked = null;
        requirementPanel.Object.Shown = questionsPanel.Object.Shown = false;
        HideCountDown();
        ShowPlayer(true);
        TextToSpeechManager.Instance.Hush();
    }

    protected override void OnFrame()
    {
        if (CurrentPanel != SpellCasterPanels.QuestionPanel || Run.Clock.GameTime <= currentTimer + (currentCountDown > 0 ? TickTime : TickTimeOfBar))
            return;

        currentTimer = Run.Clock.GameTime;
        if (currentCountDown > 0)
            CountDown();
        else if (IsCurrentSpellCasterSingle && !timedOut && !AnswerPicked && EnableTimer && !TextToSpeechManager.Instance.IsReading)
            TakeTime();
    }

    // He is seen on the screen itself.
    private void ShowPlayer(bool isShown) => Run.Newest<Player>()?.Object.Get<Figure>()?.opacity = isShown ? 1 : 0;

    // The same lock asks again.
    private void Retry()
    {
        FillTimer();
        StartCountDown();
    }

    private void CountDown()
    {
        currentCountDown--;
        countdownText.text = $"{currentCountDown}";
        if (countDownSound is not null)
            AudioSource.PlayOneShot(countDownSound);
        if (currentCountDown > 0)
            return;

        HideCountDown();
        OnSpellCasterCountDownEnds?.Invoke();
        Metrics.Instance.StartTime = Metrics.Instance.Now;
    }

    private void TakeTime()
    {
        timerSlider.Value--;
        AudioSource.pitch = LastPitch + (1 - LastPitch) * timerSlider.Share;
        if (timerSlider.Value < LastTicks)
            AudioSource.PlayOneShot(stressTimerSFX!, Softness);

        if (timerSlider.Value > timerSlider.min)
            return;

        (EnableTimer, timedOut) = (false, true);
        OnActivityTimedOut?.Invoke();
    }

    private void StartCountDown()
    {
        (currentCountDown, currentTimer) = (countDown, Run.Clock.GameTime);
        countdownText.text = $"{countDown}";
        countDownImage.Shown = introText.Shown = true;
        introText.Scale = Vector3.One;
        introText.TweenScale(new Vector3(IntroScale, IntroScale, 1), IntroTime).Yoyo();
    }

    private void HideCountDown()
    {
        countDownImage.Shown = introText.Shown = false;
        introText.StopTweens();
    }

    private void Leave()
    {
        if (CurrentPanel == SpellCasterPanels.QuestionPanel)
        {
            questionsPanel.GiveUp();
            Chronicle.Tell("Spell Caster", IsCurrentSpellCasterSingle ? "Single" : "Multiple", $"{EventSpellCaster.PrematureExit}", SpellsUsed);
        }

        ReturnButtonClicked();
    }
}
