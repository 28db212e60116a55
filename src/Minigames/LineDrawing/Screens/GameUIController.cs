using om.driftwing.minigames.inkreachphysics.Rating;

namespace om.driftwing.minigames.inkreachphysics.Screens;

/// <summary>What stands around the sheet: the ink, the hint, and the ways out of a level.</summary>
public sealed class GameUIController : Component
{
    private const string Game = "game";
    private const string StartScene = "Start";

    // The hint glitters here even if nobody is stuck.
    private static ReadOnlySpan<int> HardLevels => [7, 15];

    public required InkController inkController;

    /// <summary>The number of the level.</summary>
    public required Label levelLable;

    /// <summary>How much ink is left, in hundredths.</summary>
    public required Label inkNumber;

    public required Slider inkBar;

    /// <summary>Those that can still be won.</summary>
    public required List<GameObject> inkStars;

    public required WinDialog winDialog;
    public required FailDialog failDialog;
    public required Toast toast;

    /// <summary>All buttons for a hint.</summary>
    public required List<Button> adsButtons;

    /// <summary>Glitters around the hint.</summary>
    public required GameObject highLightHint;

    /// <summary>A new try beckons as long as the drop is stuck.</summary>
    public required TweenAnimation beckoning;

    public required RatingPanelManager rating;

    private bool isBeckoning;

    public static GameUIController instance => Run.Current.Newest<GameUIController>()!;

    private static int Current => GameController.instance.currentLevelIndex;

    // With which it was just won.
    private static int Stars => InkHelper.usedInkToStars(GameController.instance.WonWith);

    /// <summary>The guides of this level are shown. On a solved sheet they would come into its picture.</summary>
    [Callable]
    public void getHintViaVideoAdsInGame()
    {
        if (GameController.instance.isWin)
            return;

        GameController.tutorialShowLevelIndex = Current;
        GameController.instance.showTutorial();
        dealAdsButtonWhenTutorialValid();
    }

    /// <summary>The same with a new try.</summary>
    [Callable]
    public void setHintAndReload()
    {
        GameController.tutorialShowLevelIndex = Current;
        Run.Scenes.Open(Game);
    }

    /// <summary>The same level from its start.</summary>
    [Callable]
    public void RestartInEditor() => Run.Scenes.Open(Game);

    /// <summary>On to the next level, if its chapter is open; after the last one to all chapters.</summary>
    [Callable]
    public void nextLevel()
    {
        if (Current == GameDataManager.getLevelCount())
        {
            (GameDataManager.CurrentChapter, GameDataManager.StartPage) = (1, StartPage.Chapters);
            Run.Scenes.Open(StartScene);
        }
        else if (canPlayNextLevel())
        {
            GameDataManager.setLevelForGameScene(Current + 1);
            GameController.tutorialShowLevelIndex = -1;
            Run.Scenes.Open(Game);
        }
    }

    /// <summary>Back to the levels of this chapter.</summary>
    [Callable]
    public void demoOnHomeClick()
    {
        (GameDataManager.CurrentChapter, GameDataManager.StartPage) = (GameDataManager.getChapterByLevelIndex(Current), StartPage.Levels);
        GameController.tutorialShowLevelIndex = -1;
        Run.Scenes.Open(StartScene);
    }

    /// <summary>Whoever sees the guides needs no hint.</summary>
    public void dealAdsButtonWhenTutorialValid()
    {
        foreach (var button in adsButtons)
            button.Object.Shown = false;
    }

    public void showWinDialog() => winDialog.show(Current, Stars);

    public void showFailDialog() => failDialog.show();

    public void showToast(int chapter) => toast.Show(chapter);

    /// <summary>Somebody will be asked for his stars: until then nobody leaves.</summary>
    public void dealRateBg() => rating.dealRateBg(Current, Stars);

    public void dealRate() => rating.dealRate(Current, Stars);

    protected override void OnFirstFrame()
    {
        Sound.Drawing.PlayMusic();
        inkController.onInkUsing = onInkUsing;
        onInkUsing(0);
        levelLable.text = $"{GameDataManager.getLevelForGameScene()}";
        highLightHint.Shown = HardLevels.Contains(Current) || GameController.retryCount >= GameConfig.retry;
        if (Current > GameConfig.show_ad_min_level)
            dealAdsButtonWhenTutorialValid();
    }

    protected override void OnFrame()
    {
        var isStuck = GameController.instance.currentLevel is { character: { IsStuck: true } drop } && drop.Exists();
        if (isStuck == isBeckoning)
            return;

        isBeckoning = isStuck;
        if (isStuck)
            beckoning.Play();
        else
            beckoning.Rewind();
    }

    private void onInkUsing(int used)
    {
        var fraction = InkHelper.Fraction(used, inkController.limitInk);
        var left = Math.Max(0, 1 - fraction);
        inkBar.Value = left;
        inkNumber.text = $"{(int)((double)left * 100)}%";
        for (var i = 0; i < inkStars.Count; i++)
            inkStars[i].Shown = i < InkHelper.usedInkToStars(fraction);
    }

    /// <summary>The stars of all levels so far open the next chapter.</summary>
    private bool canPlayNextLevel()
    {
        var next = GameDataManager.getChapterByLevelIndex(Current + 1);
        if (next == GameDataManager.getChapterByLevelIndex(Current))
            return true;

        var stars = Enumerable.Range(1, Current).Where(GameDataManager.isLevelFinish).Sum(GameDataManager.StarsOf);
        if (stars >= GameDataManager.getChapterNeededStar(next))
            return true;

        showToast(next);
        return false;
    }
}
