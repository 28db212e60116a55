namespace om.driftwing.minigames.inkreachphysics.Rating;

/// <summary>Asks how many stars the game is worth: after level 15, and then at most once a day after five wins with all stars. One, two and five are a last word.</summary>
public sealed class RatingPanelManager : Component
{
    public required DropPanel panel;

    /// <summary>Buttons, from one star to five.</summary>
    public required List<Button> Stars;

    public required Art StarOn;
    public required Art StarOff;
    public required Button OKBtn;

    /// <summary>Keeps everybody here until he is asked.</summary>
    public required GameObject rateBg;

    /// <summary>The game's page in the store. Without one none is opened.</summary>
    public string url = "";

    private int grade;

    [Callable]
    public void ShowRating()
    {
        ChangeStar(0);
        panel.Open();
    }

    [Callable]
    public void OnOKClick()
    {
        if (!panel.TryClose(static () => { }))
            return;

        Run.Log.Write($"onRate {grade}");
        if (grade is 1 or 2 or 5)
            GameDataManager.setNeedRate(false);
        if (grade == Stars.Count && url.Length > 0)
            Run.OpenPage(url);
    }

    [Callable]
    public void OnCloseClick() => panel.Close();

    /// <summary>The level was just won with so many stars.</summary>
    public void dealRateBg(int level, int stars) => rateBg.Shown = GameDataManager.needRate() && (IsFirst(level) || IsDue(CountWith(stars)));

    /// <summary>A moment later, when the stars have been looked at.</summary>
    public void dealRate(int level, int stars)
    {
        rateBg.Shown = false;
        if (!GameDataManager.needRate())
            return;

        GameDataManager.set3StarCountSinceLastRate(CountWith(stars));
        if (IsFirst(level))
            GameDataManager.setHasShowRate(true);
        else if (IsDue(CountWith(0)))
            GameDataManager.set3StarCountSinceLastRate(0);
        else
            return;

        GameDataManager.setLastRateDate(GameDataManager.getDateString());
        ShowRating();
    }

    protected override void OnFirstFrame()
    {
        for (var i = 0; i < Stars.Count; i++)
        {
            var number = i + 1;
            Stars[i].Clicked += () => ChangeStar(number);
        }
    }

    private static bool IsFirst(int level) => level == GameConfig.score_first && !GameDataManager.hasShowRate();

    private static bool IsDue(int count) => GameDataManager.getDateString() != GameDataManager.getLastRateDate() && count >= GameConfig.score_interval;

    private static int CountWith(int stars) => GameDataManager.get3StarCountSinceLastRate() + (stars == GameDataManager.MostStars ? 1 : 0);

    private void ChangeStar(int index)
    {
        grade = index;
        OKBtn.isInteractive = index > 0;
        for (var i = 0; i < Stars.Count; i++)
            Stars[i].art = i < index ? StarOn : StarOff;
    }
}
