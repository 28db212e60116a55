using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Casters;

/// <summary>A row of locks. Each wants the word that is missing in a sentence.</summary>
public sealed partial class SpellCasterUI_QuestionPanel : Component
{
    private const string Activity = nameof(MetricsActivities.SpellCaster);

    // In game seconds.
    private const double TimeToAppear = 0.05;
    private const double TimeToReveal = 0.25;
    private const double TimeToRead = 1;
    private const double TimeToJudge = 0.5;
    private const double TimeToZap = 0.7;
    private const double TimeToNext = 1.5;
    private const double TimeToClose = 6;

    private static readonly PerRun<Action<int, SpellCastingType, SpellCasterAnswerType>?> onSpellCasterAnswerChanged = new();
    private static readonly PerRun<Action?> onSpellCasterRetry = new();

    public required Label questionText;

    /// <summary>Stands in place of the sentence when the time is over.</summary>
    public required string timeOutText;

    /// <summary>Reads the sentence aloud.</summary>
    public required TextToSpeechButton ear;

    public required GameObject answerOptionsPanel;
    public required Image questPanel;
    public required GameObject lockPanel;
    public required Button confirmButton;
    public required Button retry;
    public required GameObject spellCasterRequirementPrefab;
    public required GameObject lockPrefab;

    /// <summary>The wire between the locks: BoltsIdle, BoltsSuccess, Fail.</summary>
    public required Animator boltPanel;

    /// <summary>The hand, as large as the child sees it now. It wants the word: to touch it is as good as the button.</summary>
    public required Button hand;

    /// <summary>Flies from the hand to its lock.</summary>
    public required GameObject spell;

    public required Art handAwake;
    public required Art handDone;

    /// <summary>In the place of the hand where a stone was touched.</summary>
    public required Art stoneAwake;
    public required Art stoneDone;

    /// <summary>Watches, and is glad with the child.</summary>
    public required Animator knight;

    public List<Clip> answerOptionSFX = [];
    public Clip? negativeSFX;
    public Clip? spellCasterAppears;
    public Clip? buttonPress;
    public Clip? tryAgain;
    public Clip? optionPop;

    private readonly List<Image> lockPanelSprites = [];
    private List<CasterLock> locks = [];
    private SpellCasterQuestionsData question = new();
    private string selectedAnswer = "";
    private bool isNewlyPopulated;
    private MetricsInfo? attempt;

    /// <summary>An answer was judged: told which caster, of what kind, and how. Of a caster's right answers only the last is told.</summary>
    public static ref Action<int, SpellCastingType, SpellCasterAnswerType>? OnSpellCasterAnswerChanged => ref onSpellCasterAnswerChanged.Value;

    /// <summary>The time was over, and the child tries again.</summary>
    public static ref Action? OnSpellCasterRetry => ref onSpellCasterRetry.Value;

    /// <summary>The lock that asks; as many are open.</summary>
    public int LockIndex { get; private set; }

    private static SpellCasterUI_Manager Manager => SpellCasterUI_Manager.Instance;

    private CasterLock Lock => locks[LockIndex];
    private TestObjectProperties Test => attempt!.testObjProps[LockIndex];
    private string Id => Manager.IsCurrentSpellCasterSingle ? "Single" : "Multiple";
    private IEnumerable<SpellCasterAnswerOption> Options => answerOptionsPanel.Children.Select(option => option.Get<SpellCasterAnswerOption>()!);

    /// <summary>Puts the word with this key into the sentence.</summary>
    public void CheckForCorrectAnswer(string inputAnswer)
    {
        Play(answerOptionSFX.Count > 0 ? Run.Random.Pick(answerOptionSFX) : null);
        if (selectedAnswer.Length > 0 && selectedAnswer != inputAnswer)
            Test.IsHeard = true; // each word says what it is: he has listened to several
        selectedAnswer = inputAnswer;
        var option = Lock.Options.Find(option => option.correctAnswer == inputAnswer) ?? Lock.Options[0];
        (questionText.text, ear.text) = (question.Show(option.displayAnswer), question.With(option.displayAnswer));
        foreach (var other in Options)
            other.Choose(other.Displaytext == inputAnswer);
        if (Manager.EnableTimer)
            AskForWord();
        else if (Manager.AnswerPicked)
            ShowWayOut(); // he has changed his mind before it was judged
        Run.Sound.Play(Run.Content.FindLine(option.displayAnswer), SoundKind.Word);
    }

    internal static void Count(string text) => Metrics.CountWords(text, Activity);

    /// <summary>What was not brought to its end isn't measured.</summary>
    internal void GiveUp()
    {
        if (attempt is not null)
            Metrics.Instance.GiveUp(attempt);
        attempt = null;
    }

    protected override void OnEnabled()
    {
        SpellCasterUI_Manager.OnSpellCasterCountDownEnds += RevealOptions;
        SpellCasterUI_Manager.OnActivityTimedOut += TimeOut;
        SaveSystem.Instance.Ending += FinishAtOnce;
        (confirmButton.Clicked, hand.Clicked, retry.Clicked) = (Confirm, TouchHand, Retry);
        confirmButton.Withdraw();
        retry.Withdraw();
        (isNewlyPopulated, LockIndex, locks) = (true, 0, Manager.Locks);
        hand.art = Manager.IsCurrentSpellCasterSingle ? handAwake : stoneAwake;
        boltPanel.Play("BoltsIdle");

        var metrics = Metrics.Instance;
        metrics.InitMetricsInfo();
        attempt = metrics.Current;
        (attempt.activityName, attempt.activityID, attempt.sceneName) = (Activity, Id, Run.Scenes.Current.Name);
        lockPanelSprites.Clear();
        lockPanel.Fill(lockPrefab, locks, (copy, one) =>
        {
            var picture = copy.Get<Image>()!;
            picture.art = one.Look.lockedSprite;
            lockPanelSprites.Add(picture);
            attempt.testObjProps.Add(new TestObjectProperties());
        });
        Start(PopulateOptions());
    }

    protected override void OnDisabled()
    {
        SpellCasterUI_Manager.OnSpellCasterCountDownEnds -= RevealOptions;
        SpellCasterUI_Manager.OnActivityTimedOut -= TimeOut;
        Run.Newest<SaveSystem>()?.Ending -= FinishAtOnce;
        (confirmButton.Clicked, hand.Clicked, retry.Clicked) = (null, null, null);
        hand.Object.CompleteTweens();
        questionText.Object.CompleteTweens();
        GiveUp();
    }

    private void Play(Clip? sound) => Run.Sound.Play(sound);

    /// <summary>A sentence of the lock that asks, and what could be missing in it.</summary>
    private IEnumerator<Wait> PopulateOptions()
    {
        Play(spellCasterAppears);
        yield return Wait.Seconds(TimeToAppear);
        Populate();
    }

    private void Populate()
    {
        (selectedAnswer, Manager.AnswerPicked) = ("", false);
        confirmButton.Withdraw();
        question = Run.Random.Pick(Lock.Questions);
        (questionText.text, ear.text) = (question.Show(), question.WithGap);
        var options = Lock.Options.ToArray();
        Run.Random.Shuffle(options);
        answerOptionsPanel.Fill(spellCasterRequirementPrefab, options.Index(), (copy, entry) =>
        {
            var option = copy.Get<SpellCasterAnswerOption>()!;
            (option.AnswerIndex, option.Answertext, option.Displaytext) = (entry.Index, entry.Item.displayAnswer, entry.Item.correctAnswer);
            option.Picked = picked => CheckForCorrectAnswer(picked.Displaytext);
            option.Hide();
        });
    }

    private void RevealOptions() => Start(Reveal(), anew: true);

    // One after the other, so that each can be read.
    private IEnumerator<Wait> Reveal()
    {
        yield return Wait.Seconds(TimeToReveal);
        foreach (var option in Options.ToArray())
        {
            option.Appear(TimeToReveal);
            Play(optionPop);
            yield return Wait.Seconds(TimeToReveal);
        }

        yield return Wait.Seconds(TimeToRead);
        if (isNewlyPopulated)
            Metrics.Instance.StartTime = Metrics.Instance.Now;
        isNewlyPopulated = false;
        Manager.EnableTimer = true;
        confirmButton.Offer();
        confirmButton.isInteractive = false; // until there is a word in the sentence
        if (selectedAnswer.Length > 0)
            AskForWord();
    }

    // Whoever has chosen sees where the word is wanted.
    private void AskForWord()
    {
        confirmButton.isInteractive = true;
        hand.Object.CompleteTweens();
        hand.Object.TweenScale(new Vector3(1.08f, 1.08f, 1), 0.22).Yoyo(2);
    }

    private void TimeOut()
    {
        Metrics.Instance.Interrupt();
        (selectedAnswer, questionText.text, ear.text) = ("", timeOutText, timeOutText);
        confirmButton.Withdraw();
        Count(timeOutText);
        questionText.Object.TweenScale(new Vector3(1.2f, 1.2f, 1), 0.12).Yoyo(6).Then(() =>
        {
            retry.Offer();
            Manager.closeButton.Offer();
        });
        Play(tryAgain);
        answerOptionsPanel.Clear();
    }

    private void Retry()
    {
        Manager.closeButton.Object.Shown = retry.Object.Shown = false;
        Start(PopulateOptions());
        OnSpellCasterRetry?.Invoke();
    }
}
