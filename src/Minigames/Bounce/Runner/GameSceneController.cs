/*
 * Leads the runner scene through menu, run, pause, burst and the next run. OnClickStartGame resets
 * the ball, the view and the shared GameController and sets gameStarted, which OnPause and
 * OnclickResume turn off and on. After a burst PrepareEndGame starts EndSoon, which calls
 * OnEndGame; that starts BeginSoon, which goes through OnclickResume to ReStart and
 * OnClickStartGame. Two flags steer this: isEndGame turns resuming into a fresh start, and
 * isInHurry carries a tap from the first wait into the second.
 */
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>The ball that runs: its menu, its runs, and the next one by itself after a fall.</summary>
public sealed class GameSceneController : BaseGameScene
{
    /// <summary>
    /// Game seconds from PrepareEndGame to OnEndGame. With NextRunTime after it, a run that nobody
    /// hurries begins 2 + 1 = 3 seconds after the burst.
    /// </summary>
    private const double FallTime = 2;
    private const double BurstTime = 0.8; // of it: so long everybody sees the pieces fly
    private const double NextRunTime = 1;

    // The coins lie in the upper left corner, and beside the house where there is one.
    private const float CornerX = 50;
    private const float BesideHouseX = 146;

    public required BaseCharacterController characterController;
    public required RunnerView cameraFollow;
    public required GameObject spinPanel;
    public required GameObject inGameUI;
    public required GameObject mainMenuUI;
    public required GameObject PausePanel;
    public required Label coinLabel;
    public required Frame coinPlate;
    public required Label hightScore;
    public required Button pauseButton;
    public required Toggle musicToggle;

    /// <summary>The buttons of the menu.</summary>
    public required GameObject panelButton;

    public required GameObject _levelContainer;
    public Clip? startGameBGM;
    public Clip? endGameSound;
    public Clip? coinPickUp;
    public Clip? destroyBlock;

    /// <summary>A run is over, and the next one comes.</summary>
    public bool isEndGame;

    private float _recycleX;
    private bool isInHurry;

    protected override string BackSceneName => "Main_Menu";

    private static GameController Game => GameController.Instance;

    private static MusicManager Music => MusicManager.Instance;

    [Callable]
    public void ChangeSound(bool value)
    {
        Run.Log.Write($"changeSound {value}");
        Music.MasterVolume = value ? MusicManager.On : MusicManager.Off;
        // Turning the sound on asks for music only if none is playing, so a second call with true
        // leaves it running.
        if (!value)
            Music.StopMusic();
        else if (!Music.musicSource.IsPlaying)
            Music.PlayMusic(startGameBGM);
    }

    [Callable]
    public void OnClickStartGame()
    {
        Game.Reset(true);
        characterController.Reset();
        characterController.StartGame();
        cameraFollow.Enabled = true;
        cameraFollow.Reset();
        // InputHandler passes presses on to the ball only while this is true.
        Game.gameStarted = true;
        (inGameUI.Shown, mainMenuUI.Shown) = (true, false);
        pauseButton.isInteractive = true;
        Music.PlayMusic(startGameBGM);
    }

    /// <summary>Back to the menu.</summary>
    public void ReStart()
    {
        Run.Log.Write("restart");
        RestartUI();
        characterController.Reset();
        Game.Reset(false);
        cameraFollow.Reset();
        UpdateInApp();
        if (Music.MasterVolume > 0)
        {
            Music.StopMusic();
            musicToggle.isOn = true;
        }

        Music.PlayMusic(startGameBGM);
        Block.Clear();
    }

    [Callable]
    public override void OnPause()
    {
        if (mainMenuUI.Shown || isEndGame || !pauseButton.isInteractive)
            return;

        PausePanel.Shown = true;
        Game.gameStarted = false;
        Music.PauseMusic();
    }

    [Callable]
    public void OnclickPause() => OnPause();

    [Callable]
    public void OnclickResume()
    {
        PausePanel.Shown = false;
        // Also the way on from BeginSoon. The flag is cleared first, since OnPause refuses as long
        // as it is set; the menu that ReStart shows is hidden again by OnClickStartGame in the
        // same call.
        if (isEndGame)
        {
            isEndGame = false;
            ReStart();
            OnClickStartGame();
        }
        else
            Game.gameStarted = true;

        Music.UnPauseMusic();
    }

    [Callable]
    public void OnclickMainmenu()
    {
        ReStart();
        PausePanel.Shown = false;
    }

    /// <summary>To the ball that goes through rings.</summary>
    [Callable]
    public void OnClickHome()
    {
        Music.StopMusic();
        Context.LoadLevelAsyn(BackSceneName, true);
    }

    /// <summary>What lies over the game goes first.</summary>
    public override void OnPressEscape()
    {
        // Takes the last box found, one for each press. With none the pattern fails and the pause
        // panel comes next; with neither, the scene is left, even in the middle of a run.
        if (Run.Root.FindAll<BaseBox>() is [.., var box])
            box.OnClickCloseButton();
        else if (PausePanel.Shown)
            OnclickResume();
        else
            OnClickHome();
    }

    public override void OnResume() { }

    [Callable]
    public void OnClickInventory() => panelButton.Shown = false;

    [Callable]
    public void OnclickSpin()
    {
        panelButton.Shown = false;
        spinPanel.Shown = true;
    }

    [Callable]
    public void ShowButtonPanel() => panelButton.Shown = true;

    public void UpdateInApp() => coinLabel.text = $"{DataManager.GetCoin()}";

    public void RestartUI()
    {
        (mainMenuUI.Shown, inGameUI.Shown) = (true, false);
        ShowBest();
    }

    /// <summary>The ball has burst. In a moment the next run begins.</summary>
    public void PrepareEndGame()
    {
        // Bars OnPause until the next OnClickStartGame. isEndGame alone would come too late for
        // that: it is set only in OnEndGame, after the waits of EndSoon.
        pauseButton.isInteractive = false;
        Start(EndSoon());
    }

    public override void OnEndGame(bool isWin)
    {
        // OnclickResume, which BeginSoon calls, needs this to begin a new run; otherwise it would
        // merely set gameStarted again.
        isEndGame = true;
        base.OnEndGame(isWin);
        Start(BeginSoon());
    }

    public void PlaySoundEndGame()
    {
        Music.StopMusic();
        Music.PlayOneShot(endGameSound);
    }

    public void PlayCoinPickup() => Music.PlayOneShot(coinPickUp);

    public void PlayDestroyBlock() => Music.PlayOneShot(destroyBlock);

    /// <summary>The pieces fly in this colour.</summary>
    public void DestroyParticle(Vector3 position, Color color) => Game.ShowAt("DieParticale", position, color with { A = 255 });

    public void DestroyObstacleParticle(Vector3 position) => Game.ShowAt("ObstacleDieParticale", position);

    public void JumpParticle(Vector3 position) => Game.ShowAt("JumpUpParticale", position);

    /// <summary>Whether something has gone out of the scene.</summary>
    public bool CheckRecycleCondition(Box bounds, float destroyDistance) => bounds.Max.X + destroyDistance < _recycleX;

    public void ShowLeaderBoard() => Context.ShowLeaderBoard();

    protected override void OnCreated()
    {
        UpdateInApp();
        ShowBest();
    }

    protected override void OnEnabled()
    {
        startGameBGM = VersionClips.Of(Object, 0, startGameBGM);
        endGameSound = VersionClips.Of(Object, 1, endGameSound);
        coinPickUp = VersionClips.Of(Object, 2, coinPickUp);
        destroyBlock = VersionClips.Of(Object, 3, destroyBlock);
    }

    protected override void OnStart()
    {
        // Any volume above 0 counts as on, and ChangeSound then writes it back as On or Off, so a
        // value in between is not kept.
        musicToggle.isOn = Music.MasterVolume > 0;
        ChangeSound(musicToggle.isOn);
        base.OnStart();
    }

    protected override void OnLateFrame() => coinPlate.At = coinPlate.At with { X = panelButton.IsActive ? BesideHouseX : CornerX };

    protected override void StartGame()
    {
        // A fixed edge, which doesn't move with the ball. In CheckRecycleCondition with a
        // destroyDistance of 5, a right edge at -16 gives -11 < -10 and is out; one at -15 gives
        // -10 and is not.
        _recycleX = -10;
        Run.Log.Write("start game");
        // InputHandler sends presses to this character and drops them while there is none.
        Game.Character = characterController;
    }

    private void ShowBest() => hightScore.text = $"High Score: {DataManager.GetHightScore()}m";

    private IEnumerator<Wait> EndSoon()
    {
        // A tap from the end before must not shorten this one.
        isInHurry = false;
        // A tap can't shorten this part; only the 2 - 0.8 = 1.2 seconds after it can be skipped.
        yield return Yielders.Get(BurstTime);
        yield return Rest(FallTime - BurstTime);
        OnEndGame(false);
    }

    // Nobody has to look at an empty road: a tap leads on.
    private Wait Rest(double seconds)
    {
        var end = Run.Clock.GameTime + seconds - Clock.Tolerance;
        return Wait.Until(() =>
        {
            // A tap stays noted after this wait: if it comes in EndSoon, the wait in BeginSoon is
            // over at its first check, so one tap skips both. While the clock is held, presses
            // don't count.
            isInHurry |= !Run.Clock.IsHeld && (Run.Input.Touches.Exists(static touch => touch.Phase == TouchPhase.Began) || Run.Input.IsKeyPressed(Keys.Space) || Run.Input.IsKeyPressed(Keys.Up));
            return isInHurry || Run.Clock.GameTime >= end;
        });
    }

    private IEnumerator<Wait> BeginSoon()
    {
        yield return Rest(NextRunTime);
        Run.Log.Write("START NEW GAME");
        OnclickResume();
    }
}
