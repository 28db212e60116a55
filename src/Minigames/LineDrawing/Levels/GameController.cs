using Lumenwise.Game.MinigameHost.Rewards;
using om.driftwing.minigames.inkreachphysics.Obstacles;

namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>A try at a level: from the drop on its thread to the panel that tells how it went.</summary>
public sealed class GameController : Component
{
    private const double PhysicsStep = 1 / 60.0;

    // In game seconds.
    private const double PotTime = 2;
    private const double PenAfter = 0.1;
    private const double WonAfter = 1.1;
    private const double RateAfter = 3.5;
    private const double LostAfter = 1.25;

    private static readonly PerVisit<int> hinted = new(() => -1);
    private static readonly PerVisit<int> last = new(() => -1);
    private static readonly PerVisit<int> retries = new();

    public required GameObject sheet;
    public required DrawingManager drawingManager;
    public required InkController inkController;

    // What is to be seen for a moment: the pot comes, the drop is at home, the drop is lost.
    public required GameObject effectTargetShow;
    public required GameObject effectTargetHide;
    public required GameObject effectCharacterBomb;

    private readonly InputHelper inputHelper = new();
    private bool isFirstTouchUp = true;

    public static GameController instance => Run.Current.Newest<GameController>()!;

    /// <summary>Somebody has asked for a hint in this level.</summary>
    public static ref int tutorialShowLevelIndex => ref hinted.Value;

    /// <summary>How often this level was begun anew, one time after the other.</summary>
    public static ref int retryCount => ref retries.Value;

    private static ref int preLevel => ref last.Value;

    /// <summary>The pen shows the way in these.</summary>
    private static ReadOnlySpan<int> ShownLevels => [1, 5, 8];

    public Level? currentLevel { get; private set; }
    public int currentLevelIndex { get; private set; }
    public bool isWin { get; private set; }

    private bool IsOver => isWin || !currentLevel!.character.Exists();

    /// <summary>The share of the ink with which the level was won. What is drawn afterwards costs nothing.</summary>
    public float WonWith { get; private set; }

    /// <summary>The guides, and in the first levels a pen that goes along them.</summary>
    public void showTutorial()
    {
        currentLevel!.tutorialSetting.Show(true);
        if (ShownLevels.Contains(currentLevelIndex))
            Start(After(PenAfter, currentLevel.tutorialSetting.StartTutorial));
    }

    internal void onCharacterMeetTarget()
    {
        if (IsOver)
            return;

        (isWin, WonWith) = (true, inkController.Fraction);
        var (drop, pot, guides) = (currentLevel!.character, currentLevel.target.Object, currentLevel.tutorialSetting);
        guides.Show(false); // the sheet will be kept as it is now
        drop.GoHome(pot.Position, () =>
        {
            Put(effectTargetHide, pot);
            pot.Destroy();
            drop.Object.Destroy();
        });
        Sound.Win.Play();
        Start(Win());
    }

    internal void onCharacterMeetEdges()
    {
        if (IsOver)
            return;

        Put(effectCharacterBomb, currentLevel!.character.Object);
        currentLevel.character.Object.Destroy();
        Sound.Lose.Play();
        Start(After(LostAfter, () =>
        {
            GameUIController.instance.showFailDialog();
            drawingManager.Object.Shown = false;
        }));
    }

    protected override void OnCreated()
    {
        Run.Clock.PhysicsStep = PhysicsStep;
        inputHelper.onTouchDown = _ => currentLevel?.tutorialSetting.StopCurrentTutorial();
        inputHelper.onTouchUp = _ => LetGo();
        loadLevel(GameDataManager.getLevelForGameScene());
    }

    protected override void OnFirstFrame()
    {
        if (currentLevel is null)
            return;

        currentLevel.target.Object.Shown = false;
        Put(effectTargetShow, currentLevel.target.Object);
        Start(After(PotTime, () => ShowPot(currentLevel)));
        var guides = currentLevel.tutorialSetting;
        if (guides.allDashed.Count > 0)
            inkController.limitInk = InkHelper.LimitFor(guides.allDashed.Select(static dashed => dashed.Dashes.Count));
        guides.Show(false);
        if (currentLevelIndex == tutorialShowLevelIndex || guides.tutorialType == TutorialType.Auto)
        {
            showTutorial();
            GameUIController.instance.dealAdsButtonWhenTutorialValid();
        }
    }

    protected override void OnFrame() => inputHelper.mouseInput();

    private static void ShowPot(Level level)
    {
        if (level.target.Exists())
            level.target.Object.Shown = true;
    }

    private static IEnumerator<Wait> After(double seconds, Action then)
    {
        yield return Wait.Seconds(seconds);
        then();
    }

    private void loadLevel(int number)
    {
        currentLevel = LevelBook.Of(Run).Build(number, sheet);
        currentLevelIndex = number;
        retryCount = number == preLevel ? retryCount + 1 : 0;
        preLevel = number;
    }

    /// <summary>The first finger that is lifted sets all in motion.</summary>
    private void LetGo()
    {
        if (!isFirstTouchUp || currentLevel is null)
            return;

        isFirstTouchUp = false;
        ShowPot(currentLevel); // whoever is quick must not miss it
        currentLevel.character.Fall();
        Sound.Thread.Play();
        foreach (var obstacle in currentLevel.Object.FindAll<YellowObstacle>())
            obstacle.Activate();
    }

    private IEnumerator<Wait> Win()
    {
        var screens = GameUIController.instance;
        screens.Object.TakeTouches(false); // whoever left before the card comes would have won nothing
        screens.dealRateBg();
        yield return Wait.Seconds(WonAfter);

        Run.Newest<SaveAndLoad>()?.Enabled = false; // a gift for this level comes after its stars
        GameDataManager.CountOwn(currentLevelIndex);
        if (GameDataManager.getLevelUsedInk(currentLevelIndex) is var before && (before < 0 || before > WonWith))
            GameDataManager.finishLevel(currentLevelIndex, WonWith);
        screens.showWinDialog();
        drawingManager.Object.Shown = false;
        yield return Wait.Seconds(RateAfter - WonAfter);

        screens.dealRate();
    }

    private void Put(GameObject effect, GameObject at) => effect.Copy(sheet, at.Position);
}
