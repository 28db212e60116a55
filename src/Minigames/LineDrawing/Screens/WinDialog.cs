using Lumenwise.Game.MinigameHost.Rewards;

namespace om.driftwing.minigames.inkreachphysics.Screens;

/// <summary>Shows the stars one by one, and how far the chapter is.</summary>
public sealed class WinDialog : Component
{
    // In game seconds.
    private const double StarsAfter = 0.1;
    private const double StarTime = 0.3;
    private const double EffectAfter = 0.25;

    public required DropPanel panel;
    public required List<GameObject> stars;

    /// <summary>A burst behind each of them.</summary>
    public required List<GameObject> effects;

    /// <summary>One for each level of the chapter.</summary>
    public required List<GameObject> lights;

    public required Image finishLevelProgress;
    public required Label finishLevelText;

    /// <summary>How many levels of the chapter are won: "3/10".</summary>
    public required Label passedLevelText;

    /// <summary>For whoever wants more stars.</summary>
    public required GameObject adsButton;

    /// <summary>Keeps the picture of the sheet.</summary>
    public required ScreenShotCapture screenShotCapture;

    public void show(int levelIndex, int starCount)
    {
        Object.Shown = true;
        panel.Open();
        screenShotCapture.screenShotAni();
        if (starCount == GameDataManager.MostStars)
            adsButton.Shown = false;

        var levels = GameDataManager.LevelsOf(GameDataManager.getChapterByLevelIndex(levelIndex)).ToArray();
        foreach (var (light, level) in lights.Zip(levels))
            light.Shown = GameDataManager.isLevelFinish(level);
        var (won, most) = (levels.Where(GameDataManager.isLevelFinish).Sum(GameDataManager.StarsOf), levels.Length * GameDataManager.MostStars);
        finishLevelText.text = $"{won} / {most}";
        finishLevelProgress.fill = (float)won / most;
        Start(Celebrate(starCount, $"{levels.Count(level => GameDataManager.StarsOf(level) > 0)}/{levels.Length}"));
    }

    // What the story has promised comes last: it covers everything.
    private IEnumerator<Wait> Celebrate(int count, string passed)
    {
        yield return Wait.Seconds(StarsAfter);
        for (var i = 0; i < count; i++)
        {
            yield return Wait.Seconds(StarTime);
            stars[i].Shown = true;
            yield return Wait.Seconds(EffectAfter);
            effects[i].Shown = true;
            Sound.Score.Play(streak: i);
        }

        yield return Wait.Seconds(StarTime);
        passedLevelText.text = passed;
        Run.Newest<SaveAndLoad>()?.Enabled = true;
    }
}
