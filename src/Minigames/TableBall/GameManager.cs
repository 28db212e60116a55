/*
 * Runs the match as a chain of stages: setting curGameStage stores the new stage and raises
 * OnGameStageChanged, and the handler here does the work of that stage. Goals reach it from Ball
 * through UpdateScore, seconds from the Count coroutine through CountDown, and both can finish the
 * match through End. After a goal Cont waits a little and serves again. A match runs in PLAY,
 * RESUME or RESTART alike, for nothing sets the stage back to PLAY. The stage handlers and the
 * kind of match are static, so they don't hang on one table.
 */
namespace com.driftwing.minigames.pingpongball;

/// <summary>Leads from the menu to a match and back, and counts the goals.</summary>
public sealed class GameManager : Component
{
    // In seconds.
    private const int FullTime = 90;
    private const double ServeAfter = 2;

    private const int Timed = 1;

    private static readonly PerVisit<OnGameStageDelegate?> stageChanged = new();
    private static readonly PerVisit<int> matchKind = new();

    /// <summary>The child's bat.</summary>
    public required Character character;

    /// <summary>The other one, in the hand of a second child.</summary>
    public required Characre2 character2;

    public required Ball ball;

    /// <summary>The same bat by itself.</summary>
    public required AI ai;

    public required BackgroundChanger bgChanger;
    public required UIManager uiMan;
    public GameStage gameStage = GameStage.ERROR;
    public int char1Score;
    public int char2Score;

    /// <summary>So many goals win a match that has no clock.</summary>
    public int targetScore = 2;

    /// <summary>Seconds left.</summary>
    public int matchTime = FullTime;

    /// <summary>The child has won the last match.</summary>
    public bool isWin;

    /// <summary>The last goal was the other side's: the ball is served away from it.</summary>
    public bool charScored;

    public bool isPlaying;
    /// <summary>
    /// Holds the clock and the next serve. BatHint sets it too, without a change of stage, while it
    /// keeps the first ball waiting.
    /// </summary>
    public bool isPause;

    public delegate void OnGameStageDelegate(GameStage stage);

    public static event OnGameStageDelegate? OnGameStageChanged
    {
        add => stageChanged.Value += value;
        remove => stageChanged.Value -= value;
    }

    public static GameManager instance => Run.Current.Newest<GameManager>()!;

    /// <summary>0 for so many goals, 1 for so much time.</summary>
    public static ref int mode => ref matchKind.Value;

    public static GameStage curGameStage
    {
        get => instance.gameStage;
        set
        {
            // Asking for the stage that already holds does nothing: no handler runs and no sound
            // is heard.
            if (value == instance.gameStage)
                return;

            // Stored before the handlers run, since one of them may read the stage or set the next
            // one.
            instance.gameStage = value;
            stageChanged.Value?.Invoke(value);
        }
    }

    [Callable]
    public void SetGameStage(int stage)
    {
        // PAUSE counts only while a match runs. OnFrame asks for it on each frame that the child
        // is away, and from the menu or the result it must change nothing.
        if ((GameStage)stage != GameStage.PAUSE || gameStage is GameStage.PLAY or GameStage.RESUME or GameStage.RESTART)
            curGameStage = (GameStage)stage;
    }

    /// <summary>0 for one child, 1 for two.</summary>
    [Callable]
    public void SetMode(int mode)
    {
        // The parameter hides the static mode: here 0 and 1 choose who holds the upper bat, not
        // how a match ends.
        if (mode is not (0 or 1))
            return;

        (ai.Enabled, character2.Enabled) = (mode == 0, mode == 1);
        uiMan.ShowRival(isHen: mode == 0);
    }

    /// <param name="index">0 for the child's side.</param>
    public void UpdateScore(int index)
    {
        if (index is not (0 or 1))
            return;

        var score = index == 0 ? ++char1Score : ++char2Score;
        // Written before End, because GameOver sets both counts to 0 while the labels keep the
        // last score.
        uiMan.UpdateScoreText(score, index);
        // Goals come one at a time, so equality is enough: with a target of 2, the score goes from
        // 1 to 2 and the match ends. A timed match goes on at any score.
        if (mode != Timed && score == targetScore)
            End(index == 0);
    }

    /// <summary>One second less.</summary>
    public void CountDown()
    {
        // Count keeps ticking through a pause. The second is dropped here.
        if (isPause || matchTime <= 0)
            return;

        uiMan.CountDown(--matchTime);
        // A draw is no win: 1 to 1 gives false.
        if (matchTime == 0)
            End(char1Score > char2Score);
    }

    /// <summary>The ball is served again, a little later.</summary>
    public void Cont() => Start(ServeAgain());

    protected override void OnCreated() => OnGameStageChanged += OnGameStageChange;

    protected override void OnFirstFrame()
    {
        bgChanger.Change();
        uiMan.UpdateScoreText(0, 0);
        uiMan.UpdateScoreText(0, 1);
        uiMan.CountDown(matchTime);
        SetMode(0);
        // gameStage starts as ERROR, so MENU is a change and the handler runs.
        curGameStage = GameStage.MENU;
    }

    // Nobody holds the bat while the child looks at something else.
    protected override void OnFrame()
    {
        if (Run.Clock.IsAway)
            SetGameStage((int)GameStage.PAUSE);
    }

    /// <summary>
    /// The event is static and would go on calling a table that is gone.
    /// </summary>
    protected override void OnDestroyed() => OnGameStageChanged -= OnGameStageChange;

    private void OnGameStageChange(GameStage stage)
    {
        switch (stage)
        {
            // From a running match the way to the menu leads through a pause. Pause clears
            // isPlaying, so that MENU, asked for again, really goes there.
            case GameStage.MENU when isPlaying:
                curGameStage = GameStage.PAUSE;
                break;
            case GameStage.MENU:
                GoToMenu();
                break;
            case GameStage.SETTING:
                uiMan.Settings();
                break;
            case GameStage.PLAY:
                Play();
                break;
            case GameStage.PAUSE:
                Pause();
                break;
            case GameStage.RESUME:
                Resume();
                break;
            // Play takes matchTime as it finds it. GoToMenu fills it up for PLAY; here it has to
            // be done on the spot.
            case GameStage.RESTART:
                (matchTime, isPause) = (FullTime, false);
                Play();
                break;
            case GameStage.GAMEOVER:
                GameOver();
                break;
        }

        Sound.PlayClip(Sound.StageClip);
    }

    private void End(bool isWon)
    {
        // Set first: the change of stage calls GameOver at once, and that reads isWin.
        isWin = isWon;
        curGameStage = GameStage.GAMEOVER;
    }

    private void GoToMenu()
    {
        StopTimers();
        (isPause, matchTime) = (false, FullTime);
        ball.Stop();
        uiMan.Menu();
        character.Cont();
        ai.Cont();
        character2.Cont();
    }

    // Whatever still waits of the match before must not reach into this one.
    private void Play()
    {
        StopTimers();
        (char1Score, char2Score, isPlaying) = (0, 0, true);
        uiMan.CountDown(matchTime);
        Sound.PlayClip(Sound.StartClip);
        uiMan.Play();
        character.Play();
        character2.Play();
        // Cont puts the ball to rest in the middle and forgets the last goal; Play then gives it
        // speed. The other way round it would lie still.
        ball.Cont();
        ball.Play();
        ai.Play();
        uiMan.UpdateScoreText(0, 0);
        uiMan.UpdateScoreText(0, 1);
        uiMan.ShowClock(mode == Timed);
        if (mode == Timed)
            Start(Count());
    }

    private void Pause()
    {
        (isPlaying, isPause) = (false, true);
        // The timers aren't stopped: a serve that is due still comes, and Continoue holds it at
        // once.
        Hold();
        uiMan.Pause();
        uiMan.ShowClock(false);
    }

    private void Hold()
    {
        character.Pause();
        character2.Pause();
        ball.Pause();
        ai.Pause();
    }

    private void Resume()
    {
        isPause = false;
        character.Play();
        character2.Play();
        ball.Resume();
        uiMan.Play();
        ai.Resume();
        uiMan.ShowClock(mode == Timed);
    }

    private void GameOver()
    {
        Stop(nameof(Count));
        isPlaying = false;
        character.Pause();
        character2.Pause();
        ai.GameOver();
        // Reads the scores before they are cleared below. A lead of the upper side counts as a
        // friend's win only if a second child plays; against the AI it is a loss.
        uiMan.GameOver(isWin, isFriends: character2.Enabled && char2Score > char1Score);
        (char1Score, char2Score) = (0, 0);
        Sound.PlayClip(Sound.EndClip);
        uiMan.ShowClock(false);
    }

    private void StopTimers()
    {
        Stop(nameof(Count));
        Stop(nameof(ServeAgain));
    }

    private IEnumerator<Wait> Count()
    {
        // Has no end of its own: GameOver or StopTimers stops it by name.
        while (true)
        {
            yield return Wait.Seconds(1);
            CountDown();
        }
    }

    private IEnumerator<Wait> ServeAgain()
    {
        yield return Wait.Seconds(ServeAfter);
        Continoue();
    }

    private void Continoue()
    {
        // After the winning goal Ball still calls Cont, when the match is already over. That serve
        // ends here.
        if (gameStage == GameStage.GAMEOVER)
            return;

        ball.Cont();
        ball.Play();
        // Each bat goes back to its place first, then may move again: for the hand bats Cont
        // clears isStart and Play sets it.
        ai.Cont();
        character.Cont();
        character2.Cont();
        ai.Play();
        character.Play();
        character2.Play();
        if (isPause) // it is served, and goes off as soon as the children are back
            Hold();
    }
}
