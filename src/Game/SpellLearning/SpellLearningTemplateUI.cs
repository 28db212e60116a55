using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.SpellLearning.Fracture;
using Lumenwise.Game.SpellLearning.Pages;
using Lumenwise.Game.SpellLearning.Quiz;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.SpellLearning;

/// <summary>The lesson of one word, from the stone to the seal. Whoever opens it has written the word's number into the story before.</summary>
public sealed partial class SpellLearningTemplateUI : Component
{
    private const string Activity = "Spell";

    // In game seconds.
    private const double TimeToSettle = 1;
    private const double TimeToReturn = 0.1;
    private const double TimeToShowEnergy = 0.75;

    private static readonly PerRun<Action<int>?> onSpellPanelChanged = new();
    private static readonly PerRun<Action<int>?> onSpellCompleted = new();

    public required GameObject scrapePanel;
    public required GameObject interactionPanel;
    public required GameObject quizPanel;
    public required GameObject sealOfApprovalPanel;
    public required GameObject redoSpellPanel;

    /// <summary>The quiet way out. At the seal there is only the way on.</summary>
    public required GameObject wayOut;

    /// <summary>Comes before what the child has done is lost: a lesson that is left begins anew.</summary>
    public required Panel leaveQuestion;

    /// <summary>Comes a moment after the seal.</summary>
    public ActionList? enableEnergyPanel;

    /// <summary>Closes the lesson, and lets the story go on. Its parameters are told in <see cref="CompleteActivityAfterReaffirmation"/>.</summary>
    public required ActionList activityComplete;

    /// <summary>So many wrong answers in a row, and somebody helps.</summary>
    public int numberOfTimesPlayerCanBeStuck = 3;

    /// <summary>In game seconds. Whoever needs longer is shown the word once more.</summary>
    public float timeLimitToAnswer = 60;

    public int numberOfTest = 3;

    // As long as the child stays in a place, the village hears of each word once.
    private readonly HashSet<Spells> toldOf = [];

    private SpellLearningPanels currentSpellPanel;
    private MetricsInfo? attempt;
    private bool isSealed;

    /// <summary>Told before another panel comes, or the same one again.</summary>
    public static ref Action<int>? OnSpellPanelChanged => ref onSpellPanelChanged.Value;

    /// <summary>A word was learned: told with its number.</summary>
    public static ref Action<int>? OnSpellCompleted => ref onSpellCompleted.Value;

    public int SpellIndex { get; set; }

    /// <summary>The door that asks now.</summary>
    public int SpellContentIndex { get; set; }

    public int ExplanatonPanelIndex { get; set; }
    public int ExamplePanelIndex { get; set; }

    /// <summary>A right answer took long, so the word is explained once more.</summary>
    public bool DelayedAnswer { get; set; }

    // Read when the first lesson begins: the game shall not start later for it.
    public List<SpellContents> ListOfSpells => Run.Content.Find<SpellTable>("spells")!.listOfSpells;

    public MediaLoader MediaLoader => Object.Get<MediaLoader>()!;

    public SpellLearningPanels CurrentSpellPanel
    {
        get => currentSpellPanel;
        set
        {
            currentSpellPanel = value;
            OnSpellPanelChanged?.Invoke((int)value);
            Show(value);
        }
    }

    /// <summary>Words that the child would rather rub than move free, as long as it stays in this place.</summary>
    internal HashSet<Spells> RatherRubbed { get; } = [];

    internal SpellContents Spell => ListOfSpells[SpellIndex];

    /// <summary>What is measured of the door that asks now; none in the first moment of a lesson.</summary>
    internal TestObjectProperties? Test => attempt?.testObjProps.ElementAtOrDefault(SpellContentIndex);

    internal MetricsInfo? Attempt => attempt;
    internal LessonVoice Voice => Object.Get<LessonVoice>()!;

    /// <summary>At once, as long as the stone still hides its word. After the last answer it leads to the seal: nobody takes the word from the child.</summary>
    [Callable]
    public void Leave()
    {
        if (currentSpellPanel is SpellLearningPanels.ScrapePanel or SpellLearningPanels.RedoSpellPanel)
            Object.Get<Panel>()!.Close();
        else if (QuizPanel.Instance.IsPassed)
            QuizPanel.Instance.HurryToSeal();
        else
            leaveQuestion.Open();
    }

    /// <summary>Logs a step of the lesson.</summary>
    internal void Tell(string state) => Chronicle.Tell(Activity, Spell.spellName, state, $"{Spell.spell}");

    internal static string Count(string text) => Metrics.CountWords(text, nameof(MetricsActivities.SpellLearning));

    protected override void OnCreated() => Run.Scenes.Leaving += LeavePlace;
    protected override void OnDestroyed() => Run.Scenes.Leaving -= LeavePlace;

    protected override void OnEnabled()
    {
        SaveSystem.Instance.Ending += SealAtOnce;
        (SpellIndex, SpellContentIndex, DelayedAnswer, isSealed, attempt) = (Run.Story.SpellIndex, 0, false, false, null);
        (MediaLoader.assetBundleName, MediaLoader.folderName) = (Spell.assetBundleName, Spell.assetBundlePath);
        var isKnown = ActivityManager.CompletedSpells.Contains(Spell.spell);
        if (isKnown && BringsGoal)
        {
            CurrentSpellPanel = SpellLearningPanels.SealOfApprovalPanel; // the game was closed there, or the word comes from another one; the story still waits
            return;
        }

        CurrentSpellPanel = isKnown ? SpellLearningPanels.RedoSpellPanel : SpellLearningPanels.ScrapePanel;
        Start(BeginAttempt());
    }

    // However far it has come: the next lesson begins clean.
    protected override void OnDisabled()
    {
        Run.Newest<SaveSystem>()?.Ending -= SealAtOnce;
        QuizPanel.Instance.ResetOptions();
        FractureSpell.Instance.Forget();
        SpellLearningFlowManager.Instance.Close();
        foreach (var panel in Panels)
            panel.Shown = false;
        leaveQuestion.Object.Shown = false;
        if (!isSealed && attempt is not null)
            Metrics.Instance.GiveUp(attempt);
    }

    // The window is closed while the last answer is cheered: when the lesson opens again, it is sealed.
    private void SealAtOnce()
    {
        if (QuizPanel.Instance.IsPassed && !isSealed)
            QuizPanel.Instance.HurryToSeal();
    }

    // Whatever leads away from here, the lesson doesn't lie over the next place.
    private void LeavePlace()
    {
        Object.Shown = false;
        toldOf.Clear();
        RatherRubbed.Clear();
    }

    private GameObject[] Panels => [scrapePanel, interactionPanel, quizPanel, sealOfApprovalPanel, redoSpellPanel];

    private void Show(SpellLearningPanels panel)
    {
        wayOut.Shown = panel is not SpellLearningPanels.SealOfApprovalPanel;
        switch (panel)
        {
            case SpellLearningPanels.ScrapePanel or SpellLearningPanels.RedoSpellPanel:
                foreach (var other in Panels)
                    other.Shown = other == Panels[(int)panel];
                break;

            case SpellLearningPanels.InteractionPanel:
                interactionPanel.Shown = true;
                if (DelayedAnswer)
                    Start(ExplainAgain());
                break;

            case SpellLearningPanels.QuizPanel:
                quizPanel.Shown = true;
                var quiz = QuizPanel.Instance;
                if (DelayedAnswer)
                    quiz.EnableButtonsPanel();
                quiz.WizardspanelToggle(!DelayedAnswer);
                DelayedAnswer = false;
                break;

            case SpellLearningPanels.SealOfApprovalPanel:
                isSealed = true;
                OnSpellCompleted?.Invoke(SpellIndex);
                Tell("SealOfApproval");
                sealOfApprovalPanel.Shown = true;
                Start(ShowEnergy());
                break;
        }
    }

    private IEnumerator<Wait> BeginAttempt()
    {
        yield return Wait.Seconds(TimeToSettle);
        Metrics.Instance.InitMetricsInfo();
        attempt = Metrics.Instance.Current;
        for (var i = 0; i < numberOfTest; i++)
            attempt.testObjProps.Add(new TestObjectProperties());
        Metrics.AbstractWordsTrained = new AbstractWordsTrained { startTime = WholeSeconds * 1000 };
    }

    private IEnumerator<Wait> ExplainAgain()
    {
        yield return Wait.Seconds(TimeToReturn);
        SpellLearningInteractionUI.Instance.DisableNeededElements();
    }

    private IEnumerator<Wait> ShowEnergy()
    {
        yield return Wait.Seconds(TimeToShowEnergy);
        enableEnergyPanel?.Play();
    }
}
