namespace Brightfold.Lumenwise.Minigames.ZaviFlies.UIManager;

/// <summary>Title, flight and its end: all that lies over the sky.</summary>
public sealed class UIManager : Component
{
    private const double GameOverDelay = 0.5;
    private const double GiftDelay = 0.5;

    // In a flight.
    public required GameObject gameplayUI;
    public required Label scoreTxt;

    /// <summary>Bears the time: also that of the flight which is over.</summary>
    public required GameObject scorePlate;

    /// <summary>To it fly the coins that were caught.</summary>
    public required Image coinImg;

    public required Button pauseBtn;

    // After a lost one that can go on.
    public required GameObject reviveUI;
    public required Image reviveCoverImg;

    // Before a flight and after it.
    public required GameObject gameOverUI;
    public required Label bestScoreTxt;

    /// <summary>What the best time stands on.</summary>
    public required GameObject bestScorePlate;

    /// <summary>No flight was ever as long as the last one.</summary>
    public required GameObject newBestScore;

    public required GameObject gameName;

    /// <summary>The chosen one.</summary>
    public required Picture titlePlane;

    /// <summary>It is well: it sits on a cloud.</summary>
    public required Picture landedPlane;

    public required Button dailyRewardBtn;
    public required Label dailyRewardTxt;
    public required GameObject playBtn;
    public required GameObject restartBtn;

    // Two rows of buttons: one of them is there at a time.
    public required GameObject soundOnBtn;
    public required GameObject soundOffBtn;
    public required GameObject musicOnBtn;
    public required GameObject musicOffBtn;
    public required GameObject closeServicesUIButton;
    public required Animator servicesUIAnim;
    public required Animator settingUIAnim;
    public string servicesUI_Show = "servicesUI_Show";
    public string servicesUI_Hide = "servicesUI_Hide";
    public string settingUI_Show = "settingUI_Show";
    public string settingUI_Hide = "settingUI_Hide";

    public required LeaderboardViewController leaderboardViewController;
    public required RewardedCoinsController rewardCoinsControl;

    private int shownWait = -1;
    private bool hadFocus = true;

    private static ServicesManager Services => ServicesManager.Instance;
    private static ZaviFliesGameManager Game => ZaviFliesGameManager.Instance;

    [Callable]
    public void PlayBtn()
    {
        ZaviFliesGameManager.isRestart = true;
        Game.PlayingGame();
    }

    [Callable]
    public void RestartBtn(double delay)
    {
        ZaviFliesGameManager.isRestart = true;
        Game.LoadScene(Run.Scenes.Current.Name, delay);
    }

    /// <summary>There is never anything to look at that would give the plane back, so the flight ends when its time is up.</summary>
    [Callable]
    public void SkipBtn()
    {
        reviveUI.Shown = false;
        Game.GameOver();
    }

    [Callable]
    public void DailyRewardBtn()
    {
        var coins = Services.DailyRewardManager.GetRandomReward();
        Services.DailyRewardManager.ResetNextRewardTime();
        Services.CoinManager.Promise(coins); // writes both in one go: no gift comes twice if the power fails
        Start(Reward(GiftDelay, coins));
    }

    [Callable]
    public void UpgradeBtn() => Game.LoadScene("Upgrade", 0);

    [Callable]
    public void CharacterBtn() => Game.LoadScene("Character", 0);

    [Callable]
    public void SettingBtn() => Start(ShowSettings(true));

    [Callable]
    public void CloseServicesUIBtn() => Start(ShowSettings(false));

    [Callable]
    public void LeaderboardBtn()
    {
        leaderboardViewController.Object.Shown = true;
        leaderboardViewController.OnShow();
    }

    [Callable]
    public void ToggleSound() => Services.SoundManager.ToggleMute();

    /// <summary>If it has been off since the player came, no tune waits to go on: the quiet one begins.</summary>
    [Callable]
    public void ToggleMusic()
    {
        Services.SoundManager.ToggleMusic();
        if (Services.SoundManager.musicState == PlayingState.Stopped)
            Game.StopBackgroundMusic();
    }

    /// <summary>Counts out coins that are not his yet.</summary>
    public void StartReward(double delay, int coins)
    {
        Services.CoinManager.Promise(coins);
        Start(Reward(delay, coins));
    }

    /// <summary>The place in the sky that the coins' picture covers.</summary>
    public Vector2 GetCoinImgPos()
    {
        var at = coinImg.Object.WorldPosition;
        return Run.Stage.MainCamera!.ToWorld(coinImg.Object.Canvas!.ToView(at.Flat));
    }

    public void ShowGameOverUI()
    {
        gameplayUI.Shown = rewardCoinsControl.Object.Shown = reviveUI.Shown = gameName.Shown = playBtn.Shown = false;
        gameOverUI.Shown = bestScorePlate.Shown = restartBtn.Shown = landedPlane.Object.Parent!.Shown = true;
        ShowBest(Services.ScoreManager.BestScore);
    }

    protected override void OnEnabled()
    {
        ZaviFliesGameManager.GameStateChanged += Follow;
        ScoreManager.ScoreUpdated += ShowScore;
        ScoreManager.BestScoreUpdated += ShowBest;
    }

    protected override void OnDisabled()
    {
        ZaviFliesGameManager.GameStateChanged -= Follow;
        ScoreManager.ScoreUpdated -= ShowScore;
        ScoreManager.BestScoreUpdated -= ShowBest;
        Services.CoinManager.Hand(int.MaxValue); // a gift that nobody waited for, and coins on their way
    }

    protected override void OnFirstFrame()
    {
        leaderboardViewController.Object.Shown = closeServicesUIButton.Shown = false;
        titlePlane.art = landedPlane.art = Services.CharacterManager.Selected.look.art;
        if (ZaviFliesGameManager.isRestart)
            return;

        gameplayUI.Shown = scorePlate.Shown = reviveUI.Shown = rewardCoinsControl.Object.Shown = false;
        restartBtn.Shown = dailyRewardBtn.Object.Shown = bestScorePlate.Shown = newBestScore.Shown = false;
        gameOverUI.Shown = true;
    }

    protected override void OnFrame()
    {
        RestWhenCalledAway();
        if (!gameOverUI.IsActive)
            return;

        var sounds = Services.SoundManager;
        musicOffBtn.Shown = sounds.IsMusicOff();
        musicOnBtn.Shown = !musicOffBtn.Shown;
        soundOffBtn.Shown = sounds.IsMuted();
        soundOnBtn.Shown = !soundOffBtn.Shown;
        ShowWait();
    }

    // Nobody steers while the child looks at something else.
    private void RestWhenCalledAway()
    {
        if (hadFocus && !Run.Input.HasFocus && Game.GameState == GameState.Playing && !Run.Clock.IsHeld)
            pauseBtn.Click();
        hadFocus = Run.Input.HasFocus;
    }

    private void Follow(GameState state)
    {
        switch (state)
        {
            case GameState.Playing:
                gameOverUI.Shown = reviveUI.Shown = rewardCoinsControl.Object.Shown = false;
                gameplayUI.Shown = scorePlate.Shown = true;
                ShowScore(Services.ScoreManager.Score);
                break;
            case GameState.Revive:
                reviveUI.Shown = true;
                Start(CountDown());
                break;
            case GameState.GameOver:
                Start(End());
                break;
        }
    }

    // The reward that the story has promised hangs on this text: each second stands there once.
    private void ShowScore(int score) => scoreTxt.text = $"{TimeSpan.FromSeconds(score)}";

    // The second in which the plane was lost still counts, and ends later.
    private void ShowBest(int score)
    {
        bestScoreTxt.text = $"BEST: {TimeSpan.FromSeconds(score)}";
        newBestScore.Shown = Services.ScoreManager.HasNewBestScore;
    }

    private void ShowWait()
    {
        var left = Services.DailyRewardManager.TimeUntilNextReward;
        var wait = left <= TimeSpan.Zero ? 0 : (int)left.TotalSeconds + 1;
        dailyRewardBtn.isInteractive = wait == 0;
        if (wait == shownWait)
            return;

        shownWait = wait;
        dailyRewardTxt.text = wait == 0 ? "For you!" : $"{left.Hours}:{left.Minutes}:{left.Seconds}";
    }

    private IEnumerator<Wait> End()
    {
        yield return Wait.Seconds(GameOverDelay);
        ShowGameOverUI();
    }

    private IEnumerator<Wait> CountDown()
    {
        for (var time = 0.0; reviveUI.Shown; time += Run.Clock.FrameTime)
        {
            reviveCoverImg.fill = 1 - Math.Clamp((float)time / Game.reviveCountDownTime, 0, 1);
            if (time >= Game.reviveCountDownTime)
                SkipBtn();
            yield return Wait.Frame;
        }
    }

    private IEnumerator<Wait> Reward(double delay, int coins)
    {
        yield return Wait.Seconds(delay);
        rewardCoinsControl.Object.Shown = true;
        rewardCoinsControl.StartReward(coins);
    }

    private IEnumerator<Wait> ShowSettings(bool areShown)
    {
        TakeTouches(false);
        settingUIAnim.Play(areShown ? settingUI_Show : settingUI_Hide);
        servicesUIAnim.Play(areShown ? servicesUI_Hide : servicesUI_Show);
        yield return Wait.Seconds(settingUIAnim.Length);
        closeServicesUIButton.Shown = areShown;
        TakeTouches(true);
    }

    private void TakeTouches(bool isSo)
    {
        settingUIAnim.Object.TakeTouches(isSo);
        servicesUIAnim.Object.TakeTouches(isSo);
    }
}
