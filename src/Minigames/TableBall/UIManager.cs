namespace com.driftwing.minigames.pingpongball;

/// <summary>What stands over the table.</summary>
public sealed class UIManager : Component
{
    private const double NoticeTime = 2; // game seconds
    private const double HopTime = 0.25;
    private const float HopSize = 1.3f;

    public required GameObject mainMenuButton;
    public required GameObject optionPanel;
    public required GameObject pausePanel;
    public required GameObject gameOverPanel;

    /// <summary>Drops in after a goal.</summary>
    public required Image gameNotice;

    public required Image GameOverResult;
    public required Art win;
    public required Art lose;

    /// <summary>The story rewards what stands here.</summary>
    public required Label char1ScoreText;

    public required Label char2ScoreText;
    public required Label matchTimeText;

    /// <summary>Who holds the other bat.</summary>
    public required GameObject henFace;

    public required GameObject friendFace;

    /// <summary>Falls over the card of a match that is won.</summary>
    public required GameObject feast;

    public void Menu()
    {
        Show(isMenu: true);
        ShowClock(false);
    }

    public void Settings()
    {
        optionPanel.Shown = true;
        gameOverPanel.Shown = false;
        ShowClock(false);
    }

    public void Play() => Show();

    public void Pause() => Show(isPause: true);

    public void GameOver(bool result)
    {
        GameOverResult.art = result ? win : lose;
        gameOverPanel.Shown = true;
        feast.Shown = result;
    }

    public void ShowRival(bool isHen) => (henFace.Shown, friendFace.Shown) = (isHen, !isHen);

    public void ShowClock(bool isShown) => matchTimeText.Object.Shown = isShown;

    public void CountDown(int matchTime) => matchTimeText.text = $"{matchTime}";

    public void UpdateScoreText(int inputScore, int index)
    {
        var label = index == 0 ? char1ScoreText : char2ScoreText;
        label.text = $"{inputScore}";
        if (inputScore > 0)
        {
            label.Object.Scale = new Vector3(HopSize);
            label.Object.TweenScale(1, HopTime).Eased(Ease.OutBack);
        }
    }

    public void Notice(bool gameOver)
    {
        if (gameOver)
            return;

        Stop(nameof(Leave));
        gameNotice.Object.Shown = true;
        Start(Leave());
    }

    /// <summary>The word after a goal goes.</summary>
    [Callable]
    public void Done() => gameNotice.Object.Shown = false;

    private void Show(bool isMenu = false, bool isPause = false)
    {
        (mainMenuButton.Shown, pausePanel.Shown) = (isMenu, isPause);
        optionPanel.Shown = gameOverPanel.Shown = feast.Shown = false;
    }

    private IEnumerator<Wait> Leave()
    {
        yield return Wait.Seconds(NoticeTime);
        Done();
    }
}
