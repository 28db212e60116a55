namespace com.driftwing.minigames.pingpongball;

/// <summary>What stands over the table.</summary>
public sealed class UIManager : Component
{
    private const double NoticeTime = 2; // game seconds
    private const double HopTime = 0.25;
    private const float HopSize = 1.3f;

    // The word after a goal comes from above: in points, and seconds.
    private const float DropHeight = 760;
    private const double DropTime = 0.4;

    // Of a face that is glad, in degrees and seconds.
    private const float Rocking = 22;
    private const double RockTime = 1.2;

    // Points by which the picture of a match comes down into the free room where nobody has won.
    private const float Lonely = 60;

    // Units from side to side in which all who stand beside the table are seen whole.
    private const float RoomForFans = 14;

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

    public required GameObject ownFace;

    /// <summary>Who holds the other bat.</summary>
    public required GameObject henFace;

    public required GameObject friendFace;

    /// <summary>Those beside the table. Where the window would cut one of them, nobody stands there.</summary>
    public required GameObject fans;

    public required Animator ownFan;

    public required Animator henFan;

    public required Animator friendFan;

    /// <summary>Falls over the card of a match that is won.</summary>
    public required GameObject feast;

    /// <summary>Below the cup: of two children the bat that has won, else the face of the one who has.</summary>
    public required Image winnerBat;

    public required Art ownBat;
    public required Art friendBat;

    private Vector2 resultAt;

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

    /// <param name="result">The first child has won.</param>
    /// <param name="isFriends">The second one has.</param>
    public void GameOver(bool result, bool isFriends = false)
    {
        var isWon = result || isFriends;
        GameOverResult.art = isWon ? win : lose;
        winnerBat.art = !friendFace.Shown ? ownFace.Get<Image>()!.art : result ? ownBat : friendBat;
        winnerBat.Object.Shown = isWon;
        GameOverResult.Object.Frame!.At = resultAt - new Vector2(0, isWon ? 0 : Lonely);
        gameOverPanel.Shown = true;
        feast.Shown = isWon;
    }

    protected override void OnCreated() => resultAt = GameOverResult.Object.Frame!.At;

    protected override void OnLateFrame() => fans.Shown = Run.Stage.MainCamera!.WorldBounds.Size.X >= RoomForFans;

    public void ShowRival(bool isHen)
    {
        henFace.Shown = henFan.Object.Shown = isHen;
        friendFace.Shown = friendFan.Object.Shown = !isHen;
    }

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
            (index == 0 ? ownFace : henFace.Shown ? henFace : friendFace).ShakeTurn(Rocking, RockTime, swings: 4);
            (index == 0 ? ownFan : henFace.Shown ? henFan : friendFan).Play("dance", anew: true);
        }
    }

    public void Notice(bool gameOver)
    {
        if (gameOver)
            return;

        gameNotice.Object.Shown = true;
        gameNotice.Object.Frame!.TweenAt(new Vector2(0, DropHeight), DropTime).Eased(Ease.OutBack).Inward();
        Start(Leave(), anew: true);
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
