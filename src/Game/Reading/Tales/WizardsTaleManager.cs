using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>What lies on the wizard's table. Logged by these names: misspellings stay.</summary>
public enum WizardsTalePanelType { RequirementPanel, IntroductionPanel, WizardsTalePanel, WizardsQuizPanel, ReReadPanel, RewardPanel, WizardTaleVaraition_V2Panel }

/// <summary>How the gnome takes an answer.</summary>
public enum GnomeExpressionTones { Idle, Sucess, Failure }

/// <summary>A wizard's tale, from the shut book to the gift. Whoever opens it has written the tale's numbers into the story before.</summary>
public sealed partial class WizardsTaleManager : Component
{
    private const string Activity = "WizardsTale";
    private const string Events = "Wizards Tale";
    private const double TimeToReward = 0.5; // game seconds

    private static readonly PerRun<Action<int, int, bool>?> onWizardsTaleCompleted = new();
    private static readonly PerRun<Action<WizardsTalePanelType>?> onPanelChanged = new();

    public required GameObject requirementPanel;
    public required GameObject introductionPanel;
    public required GameObject wizardsTalePanel;
    public required GameObject wizardsQuizPanel;
    public required GameObject reReadConfirmationPanel;
    public required GameObject rewardPanel;
    public required GameObject glossaryPanel;
    public required GameObject wizardsTaleVariation_V2Panel;

    /// <summary>Stands beside the book.</summary>
    public required Animator gnome;

    /// <summary>The quiet way out. At the gift there is only the way on.</summary>
    public required Button returnButton;

    /// <summary>Puts the book away.</summary>
    public required ActionList returnActionList;

    /// <summary>Puts it away, too; told which thing goes into the bag, or -1.</summary>
    public required ActionList activityCompleteActionList;

    /// <summary>How many answers there are to choose from: four at the most.</summary>
    public int totalNumberOfOptions = 4;

    private WizardsTalePanelType wizardsTalePanelType;
    private MetricsInfo? attempt;
    private bool isAnswered;
    private bool isComplete;

    /// <summary>Told the tale's two numbers, and whether it was read to its end or put away before.</summary>
    public static ref Action<int, int, bool>? OnWizardsTaleCompleted => ref onWizardsTaleCompleted.Value;

    /// <summary>Told before another panel comes.</summary>
    public static ref Action<WizardsTalePanelType>? OnPanelChanged => ref onPanelChanged.Value;

    /// <summary>Whatever comes on the table stays for a moment.</summary>
    internal PageTurn Turn { get; } = new();

    public int WizardsTaleDataIndex { get; private set; }
    public int WizardsTaleIndex { get; private set; }

    /// <summary>1: a quiz follows the pages, 2: halves of sentences do.</summary>
    public int WizardsTaleVariation { get; private set; }

    public int WizardsTaleVariationV2InfoIndex { get; private set; }

    /// <summary>The question that is asked.</summary>
    public int CurrentQuestionSetIndex { get; set; }

    // Read when the first tale is opened: the game shall not start later for it.
    public WizardsTales Tales => Run.Content.Find<WizardsTales>("wizards-tales")!;

    public MediaLoader MediaLoader => Object.Get<MediaLoader>()!;

    public WizardsTalePanelType WizardsTalePanelType
    {
        get => wizardsTalePanelType;
        set
        {
            wizardsTalePanelType = value;
            Turn.Begin();
            OnPanelChanged?.Invoke(value);
            TextToSpeechManager.Instance.Hush();
            Stop(nameof(EnableRewardPanel));
            foreach (var panel in Panels)
                panel.Shown = false;
            returnButton.Object.Shown = value != WizardsTalePanelType.RewardPanel;
            if (value == WizardsTalePanelType.RewardPanel)
                Start(EnableRewardPanel());
            else
                Panels[(int)value].Shown = true;
            SetGnomePanelFeedback(value switch
            {
                WizardsTalePanelType.ReReadPanel => GnomeExpressionTones.Failure,
                WizardsTalePanelType.RewardPanel => GnomeExpressionTones.Sucess,
                _ => GnomeExpressionTones.Idle,
            });
        }
    }

    public WizardsTaleData Set => Tales.wizardsTaleData[WizardsTaleDataIndex];
    public WizardsTaleContents Tale => Set.wizardsTale[WizardsTaleIndex];
    public WizardsTaleVariationV2Info Screen => Tales.wizardsTaleVariationV2Info[WizardsTaleVariationV2InfoIndex];

    /// <summary>What is measured of the question that is asked now.</summary>
    internal TestObjectProperties? Test => attempt?.testObjProps.ElementAtOrDefault(CurrentQuestionSetIndex);

    // In the order of their kinds. The glossary lies on top of a page.
    private GameObject[] Panels => [requirementPanel, introductionPanel, wizardsTalePanel, wizardsQuizPanel, reReadConfirmationPanel, rewardPanel, wizardsTaleVariation_V2Panel, glossaryPanel];

    internal static string Count(string text) => Metrics.CountWords(text, Activity);

    /// <summary>The storyteller reads a question or a gift aloud; the ear beside it does so again.</summary>
    internal static void ReadAloud(params string[] texts)
    {
        Run.Current.Story.TextToRead = string.Join(TextToSpeechManager.Gap, texts);
        TextToSpeechManager.Instance.ReadAloud(Run.Current.Story.TextToRead);
    }

    internal void SetGnomePanelFeedback(GnomeExpressionTones tone) => gnome.Play(tone switch
    {
        GnomeExpressionTones.Sucess => "hop",
        GnomeExpressionTones.Failure => "surprised",
        _ => "idle",
    }, anew: true);

    /// <summary>All of it is answered. It goes on by itself: nobody shall lose his gift to an impatient finger.</summary>
    internal void ShutWayOut()
    {
        isAnswered = true;
        returnButton.Object.Shown = false;
    }

    /// <summary>Begins to measure, with a test for each question.</summary>
    internal void InitMetrics()
    {
        Metrics.Instance.InitMetricsInfo();
        attempt = Metrics.Instance.Current;
        (attempt.activityName, attempt.activityID, attempt.sceneName) = (Activity, Tale.crystalID, Run.Scenes.Current.Name);
        for (var i = 1; i <= Tale.questionSet.Count; i++)
            attempt.testObjProps.Add(new TestObjectProperties { testName = $"{Tale.crystalID} #{i}" });
        Metrics.GlossaryUsage = new GlossaryUsage();
    }

    /// <summary>Halves are laid out: one more test of this tale.</summary>
    internal void AddTest()
    {
        if (attempt is null)
            InitMetrics();
        CurrentQuestionSetIndex = attempt!.testObjProps.Count;
        attempt.testObjProps.Add(new TestObjectProperties { testName = $"{Tale.crystalID} #{CurrentQuestionSetIndex + 1}" });
    }

    protected override void OnEnabled()
    {
        var story = Run.Story;
        (WizardsTaleVariation, WizardsTaleDataIndex, WizardsTaleIndex, WizardsTaleVariationV2InfoIndex) = (story.TaleVariation, story.WizardsTaleDataIndex, story.WizardsTaleIndex, story.TaleScreenIndex);
        returnButton.Clicked = Leave;
        SaveSystem.Instance.Ending += GiveAtOnce;
        var isNextScreen = WizardsTaleVariation == 2 && Screen.hidePanel;
        if (!isNextScreen)
            Metrics.ReadingComprehensionV2List.Clear();
        var goesOn = attempt is not null && Metrics.ReadingComprehensionV2List.Count > 0;
        (CurrentQuestionSetIndex, attempt, isAnswered, isComplete) = (0, goesOn ? attempt : null, false, false);
        if (goesOn)
            Metrics.Instance.Resume(attempt!);
        WizardsTalePanelType = isNextScreen ? WizardsTalePanelType.WizardTaleVaraition_V2Panel : WizardsTalePanelType.RequirementPanel;
    }

    // However far the child has come: the next tale begins clean.
    protected override void OnDisabled()
    {
        returnButton.Clicked = null;
        Run.Newest<SaveSystem>()?.Ending -= GiveAtOnce;
        TextToSpeechManager.Instance.Hush();
        foreach (var panel in Panels)
            panel.Shown = false;
        foreach (var page in Tale.panelInformation)
            page.panelRevealed = false;
        if (attempt is not null && !(isComplete && attempt.testObjProps.Count > 0))
            Metrics.Instance.GiveUp(attempt);
    }

    private IEnumerator<Wait> EnableRewardPanel()
    {
        yield return Wait.Seconds(TimeToReward);
        rewardPanel.Shown = true;
    }

    // The window is closed before he has taken his gift.
    private void GiveAtOnce()
    {
        if (isAnswered && !isComplete)
            Complete(isRewarded: WizardsTaleVariation == 2 ? Screen.containsItem : Tale.containItem);
    }

    private void Leave()
    {
        Tell(Events, "Aborted");
        Metrics.ReadingComprehensionV2List.Clear();
        WizardsTaleCompleted(false);
        returnActionList.Play();
    }
}
