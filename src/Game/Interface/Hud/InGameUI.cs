using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.Saves;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Hud;

/// <summary>What lies over the world while the child plays: the goal with its clue, the lamps for spells and tales, and what is new.</summary>
public sealed partial class InGameUI : Component
{
    // In game seconds: until a goal has unrolled, one of the ways of its glow, and until it is rolled up again.
    private const double UnrollTime = 1;
    private const double GlowTime = 0.75;
    private const int GlowWays = 10;
    private const double RollTime = 0.5;
    private const double PopTime = 0.2;
    private const float GlowScale = 1.05f;

    public required PlayScreen screen;

    public required Label goalText;
    public required Label clueText;

    /// <summary>The line that carries both.</summary>
    public required Image goalNotification;

    /// <summary>In its place when it is rolled up.</summary>
    public required Button goalDisplayButton;

    /// <summary>The flag that the line comes out of, and goes back into.</summary>
    public required Button goalDisc;

    public Color defaultColor = Color.White;
    public Color glowColor = Color.White;

    /// <summary>Of the goal's letters: they can be read on the glowing line, too.</summary>
    public Color textGlowColor = Colours.Ink;

    public required Lamp spellLearningNotification;
    public required Lamp wizardsTaleNotification;

    /// <summary>The knight says something about the goal: that is the list's parameter.</summary>
    public required ActionList goalMessageList;

    /// <summary>Asks whether to go to the goal's place.</summary>
    public required Panel sceneSwitcherConfirmationPanel;

    /// <summary>What it looks like there: on the panel that asks.</summary>
    public required Image placePicture;

    public required Label placeName;

    /// <summary>Goes there, with a friend who walks along.</summary>
    public required ActionList sceneSwitcherActionList;

    /// <summary>For the game's makers.</summary>
    public required Button cheatButton;

    private bool goalAvailable;
    private int? offered; // the goal whose place this child was asked to go to

    /// <summary>Setting it shows the current goal, anew each time, or takes it away.</summary>
    public bool IsGoalAvailable
    {
        get => goalAvailable;
        set
        {
            goalAvailable = value;
            goalDisplayButton.Object.Shown = false;
            if (!value)
                return;

            goalText.text = AnnouncementManager.CurrentGoal;
            clueText.text = AnnouncementManager.CurrentClue;
            clueText.colour = AnnouncementManager.CurrentClueClolor;
            clueText.Object.Shown = AnnouncementManager.IsClueIncluded && clueText.text.Length > 0;
            Start(GoalAvailableTween());
        }
    }

    private GoalsData? Goal => AnnouncementManager.Goals.ElementAtOrDefault(Run.Story.CurrentGoal);

    private MapsInfo? GoalPlace => AnnouncementManager.Instance.mapInfo.Find(map => map.sceneName == Goal?.sceneName);

    /// <summary>Leads to the cheats. Children never see it.</summary>
    public static Button CheatButton => InGameUI.Instance.cheatButton;

    public static void AnnounceGoalAvailable(bool available, int index) => Run.Current.Newest<InGameUI>()?.IsGoalAvailable = available;

    /// <summary>Shows the goal that was rolled up. Whoever asks for it is offered the way there once more.</summary>
    [Callable]
    public void ShowGoalAgain()
    {
        offered = null;
        IsGoalAvailable = goalAvailable;
    }

    /// <summary>For a child who has done nothing for a while: the goal shows itself once more, and is read aloud. Nobody is asked for what he has done.</summary>
    [Callable]
    public void Remind()
    {
        if (!screen.IsOpen || !goalAvailable || Run.Newest<Guide>() is { IsGoalDone: true })
            return;

        IsGoalAvailable = true;
        Run.Story.TextToRead = string.Join(TextToSpeechManager.Gap, new[] { goalText, clueText }.Where(label => label.Object.Shown).Select(label => label.text));
        TextToSpeechManager.Instance.ConvertTextToSpeech();
    }

    /// <summary>Whatever leads on from here moves and sounds.</summary>
    [Callable]
    public void ShowTheWay() => Run.Newest<Guide>()?.Call();

    /// <summary>The knight says what he thinks of the goal, and it offers to go to its place.</summary>
    [Callable]
    public void GoalMessageButton()
    {
        if (Goal is not { } goal)
            return;

        if (AnnouncementManager.InWordsForNow(goal) is { isSelfChatPresent: true } told)
            goalMessageList.Play([told.selfChatMessage]);
        if (goal.switchScene && goal.sceneName != Run.Scenes.Current.Name && Run.Content.HasScene(goal.sceneName) && GoalPlace is { } place)
        {
            (placePicture.art, placeName.text) = (place.mapImage, place.mapName);
            Run.Newest<Player>()?.Stand(); // else he comes through a door meanwhile, or into a small game
            sceneSwitcherConfirmationPanel.Open();
        }
    }

    [Callable]
    public void OnSwitchSceneConfirmationPanelYesButtonClicked()
    {
        sceneSwitcherConfirmationPanel.Close();
        if ((Goal, GoalPlace) is ({ } goal, { } place))
            LoadingScreenManager.Go(place, goal.loadingScreenCharacterIndex, sceneSwitcherActionList);
    }

    protected override void OnEnabled()
    {
        AnnouncementManager.OnGoalAvailable += AnnounceGoalAvailable;
        AnnouncementManager.OnGoalShownAgain += ShowGoalOfGame;
        AnnouncementManager.OnSpellAvailable += AnnouncementManager_OnSpellAvailable;
        AnnouncementManager.OnWizardsTaleAvailable += AnnouncementManager_OnWizardsTaleAvailable;
        AnnouncementManager.OnNewsHung += CheckForNotification;
        ActivityManager.OnMapUnlocked += NotifyMapUnlocked;
        Metrics.OnChartChanged += CueKnightChart;
        Run.Newest<Profiles>()?.ProfileSwitched += ForgetNews;
        Run.Scenes.Loaded += Sleep;
        Run.Scenes.Leaving += sceneSwitcherConfirmationPanel.Close;
        CheatController.OnDecided += ShowCheatButton;
        sleepyScreenHomeButton.Clicked += GoToBed;
    }

    private void ShowCheatButton() => cheatButton.Object.Shown = CheatController.Instance.ShowsCheatButton;

    protected override void OnDisabled()
    {
        AnnouncementManager.OnGoalAvailable -= AnnounceGoalAvailable;
        AnnouncementManager.OnGoalShownAgain -= ShowGoalOfGame;
        AnnouncementManager.OnSpellAvailable -= AnnouncementManager_OnSpellAvailable;
        AnnouncementManager.OnWizardsTaleAvailable -= AnnouncementManager_OnWizardsTaleAvailable;
        AnnouncementManager.OnNewsHung -= CheckForNotification;
        ActivityManager.OnMapUnlocked -= NotifyMapUnlocked;
        Metrics.OnChartChanged -= CueKnightChart;
        Run.Newest<Profiles>()?.ProfileSwitched -= ForgetNews;
        Run.Scenes.Loaded -= Sleep;
        Run.Scenes.Leaving -= sceneSwitcherConfirmationPanel.Close;
        CheatController.OnDecided -= ShowCheatButton;
        sleepyScreenHomeButton.Clicked -= GoToBed;
    }

    private void AnnouncementManager_OnSpellAvailable(bool available) => spellLearningNotification.IsAwake = available;
    private void AnnouncementManager_OnWizardsTaleAvailable(bool available) => wizardsTaleNotification.IsAwake = available;

    // The line may still hang out, or be about to come, with a goal of the game before.
    private void ShowGoalOfGame(bool available, int index)
    {
        IsGoalAvailable = available;
        if (available)
            return;

        offered = null;
        Stop(nameof(GoalAvailableTween));
        Rest();
        goalNotification.Object.Get<Animator>()!.Play("away");
        goalDisc.Object.StopTweens();
        goalDisc.Object.Shown = false;
    }

    // Of two goals in one second only the later one glows.
    private IEnumerator<Wait> GoalAvailableTween()
    {
        yield return Wait.Until(() => screen.IsOpen);
        if (!goalAvailable)
            yield break; // it was reached before anybody could see it

        var line = goalNotification.Object.Get<Animator>()!;
        Pop(goalDisc.Object, 1);
        line.Play("GoalAnnounced", anew: true);
        yield return Wait.Seconds(UnrollTime);
        if (screen.IsOpen && offered != Run.Story.CurrentGoal && Run.Newest<Guide>() is { IsFar: true })
        {
            offered = Run.Story.CurrentGoal; // once: whoever would rather stay is left in peace
            GoalMessageButton(); // nobody has to walk through half the village
        }

        Stop(nameof(GoalAvailableTween));
        Rest();
        goalNotification.TweenColour(glowColor, GlowTime).Yoyo(GlowWays);
        goalNotification.Object.TweenScale(GlowScale, GlowTime).Yoyo(GlowWays);
        goalText.TweenColour(textGlowColor, GlowTime).Yoyo(GlowWays).Then(() =>
        {
            line.Play("GoalDenounced");
            goalDisplayButton.Object.Shown = goalAvailable;
            if (goalAvailable)
                goalDisc.Object.Shown = false;
            else
                Pop(goalDisc.Object, 0, RollTime);
        });
    }

    private static void Pop(GameObject thing, float to, double after = 0)
    {
        thing.StopTweens();
        thing.Shown = true;
        thing.TweenScale(to, PopTime).Eased(Ease.OutBack).After(after).Then(() => thing.Shown = to > 0);
    }

    /// <summary>An earlier goal may still glow.</summary>
    private void Rest()
    {
        goalNotification.Object.StopTweens();
        goalText.Object.StopTweens();
        (goalNotification.colour, goalText.colour, goalNotification.Object.Scale) = (defaultColor, Colours.Ink, Vector3.One);
    }
}
