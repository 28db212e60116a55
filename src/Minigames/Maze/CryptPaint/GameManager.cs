/*
 * Runs one stage as a small state machine. Enter sets a state and makes its task idle, and the
 * next OnFrame begins that state's work once; Playing has none. StartUp loads the maze, places the
 * hero, uncovers the screen and enters Playing. From there a painted maze or the hero's death
 * leads to Win or Lose, and Continue leads back from Lose. A win stores the next stage in the
 * preferences, and Reload opens the scene again, where the loader reads them.
 */
using Mirewold.CryptPaint.Level;
using Mirewold.CryptPaint.Players;
using Mirewold.CryptPaint.Tiles;
using Mirewold.CryptPaint.Tutorial;
using Mirewold.CryptPaint.UI;

namespace Mirewold.CryptPaint;

/// <summary>Plays one stage of the maze: from the black screen to the last cell, or to the hero's end.</summary>
public sealed class GameManager : Singleton<GameManager>
{
    private const string Scene = "GamePlay";

    public required GameDisplay m_Display;
    public required LevelLoader m_LevelLoader;
    public required Player m_Player;
    public required PlayerThemeConfigures m_PlayerThemeConfigures;
    public required HandAnimation m_HandAnimation;

    /// <summary>
    /// Two separate holds on play, so that the end of one doesn't lift the other: a panel closed
    /// while a question is still open leaves the hero waiting.
    /// </summary>
    private bool isAsked;
    private bool isPanelOpen;
    /// <summary>
    /// StartUp and Idle are the first values of their enums, so a new manager begins with the start
    /// work without a call to Enter.
    /// </summary>
    private GameState m_State;
    private TaskState m_TaskState;

    public LevelLoader levelLoader => m_LevelLoader;
    public Player player => m_Player;
    public PlayerThemeConfigures playerThemeConfigures => m_PlayerThemeConfigures;
    public HandAnimation handAnimation => m_HandAnimation;

    /// <summary>Picked up since the stage began.</summary>
    public int CollectedCoins => Purse.Instance.Found;

    public GameState State => m_State;

    /// <summary>Won or lost: whatever comes too late changes nothing.</summary>
    public bool IsOver => m_State is GameState.Lose or GameState.Win;

    private static int Level
    {
        get => PrefsUtils.GetInt(Consts.PREFS_CURRENT_LEVEL, 1);
        set => PrefsUtils.SetInt(Consts.PREFS_CURRENT_LEVEL, value);
    }

    private static int Stage
    {
        get => PrefsUtils.GetInt(Consts.PREFS_CURRENT_LEVEL_SUFFIX, 0);
        set => PrefsUtils.SetInt(Consts.PREFS_CURRENT_LEVEL_SUFFIX, value);
    }

    public void Win() => Enter(GameState.Win);

    public void Lose() => Enter(GameState.Lose);

    public void KillPlayer()
    {
        if (!IsOver && !isPanelOpen && !m_Player.hasJustRevived)
            m_Player.Die();
    }

    /// <summary>Goes on after the hero has come back to life.</summary>
    public void Continue()
    {
        // Resume lets the input take swipes without asking about panels or questions. So AllowPlay
        // has to come last: it decides again, from the state just entered.
        m_Player.Resume();
        Enter(m_LevelLoader.hasFillAllTiles ? GameState.Win : GameState.Playing);
        AllowPlay(); // unless he is just asked whether he wants to go home
    }

    /// <summary>From the first stage of the level.</summary>
    public void RestartLevel() => Reload(GameAction.RESTART, () => Stage = 0);

    /// <summary>
    /// Nothing to store here: HandleWin has already moved the progress on.
    /// </summary>
    public void NextLevel() => Reload(GameAction.NEXT, () => { });

    public void PlayLastLevel() => Reload(GameAction.RESTART, () => (Level, Stage) = (Level, 0));

    public void PlayFromStart() => Reload(GameAction.RESTART, () => (Level, Stage) = (1, 0));

    public void CollectCoin()
    {
        Purse.Instance.Found++;
        SoundManager.Instance.PlayCoin();
    }

    /// <summary>Off while a panel is open. On means: as soon as the stage has begun, and nobody asks anything else.</summary>
    public void EnablePlay(bool enable)
    {
        isPanelOpen = !enable;
        AllowPlay();
    }

    public void UpdatePlayerTheme() => m_Player.UpdateTheme();

    public void HandleFirstSwipe() => m_Display.HideInstruction();

    public void ShakeCameraByDirection(Vector2 direction) => m_Display.ShakeCamera(direction);

    protected override void OnEnabled() => MinigamesUIManager.Asked += WaitForAnswer;
    protected override void OnDisabled() => MinigamesUIManager.Asked -= WaitForAnswer;

    protected override void OnFrame()
    {
        if (m_State == GameState.Playing || m_TaskState == TaskState.Running)
            return;

        // Set before the work starts, so that later frames turn back above while StartUp still
        // waits.
        m_TaskState = TaskState.Running;
        switch (m_State)
        {
            case GameState.StartUp: Start(StartUp()); break;
            case GameState.Lose: m_Display.ShowLose(); break;
            case GameState.Win: HandleWin(); break;
        }
    }

    private void Enter(GameState state) => (m_State, m_TaskState) = (state, TaskState.Idle);

    private void WaitForAnswer(bool isAsked)
    {
        this.isAsked = isAsked;
        AllowPlay();
    }

    private void AllowPlay() => m_Player.CanPlay(m_State == GameState.Playing && !isPanelOpen && !isAsked);

    private IEnumerator<Wait> StartUp()
    {
        m_Display.Configure();
        SoundManager.Instance.PlayBackground();
        m_HandAnimation.Configure();

        // Null means that the loader hasn't answered yet, false that there is no maze for the
        // stored stage.
        bool? isLoaded = null;
        m_LevelLoader.LoadLevel(succeeded => isLoaded = succeeded);
        yield return Wait.Until(() => isLoaded is not null);

        if (isLoaded == false)
        {
            SoundManager.Instance.PlayStartGame();
            // The state stays StartUp and its task Running, so OnFrame doesn't try the start
            // again.
            yield break;
        }

        m_Player.Configure(this);
        if (m_LevelLoader.GetWorldTileByType(WorldTileType.STARTING_TILE) is [var start, ..])
            m_Player.SetPosition(start.Centre);

        var isUncovered = false;
        m_Display.HideTransition(() => isUncovered = true);
        yield return Wait.Until(() => isUncovered);

        Enter(GameState.Playing);
        AllowPlay();
        if (Level == 1 && Stage == 0)
        {
            m_Display.ShowInstruction(); // another child may have played before him
            m_Player.ForceMovingFollowInstructions([PlayerMovementType.RIGHT, PlayerMovementType.UP, PlayerMovementType.LEFT, PlayerMovementType.DOWN]);
        }

        SoundManager.Instance.PlayStartGame();
        if (Stage == 0 && !isPanelOpen)
            Run.Newest<GUIHelp>()?.Introduce(Level);
    }

    // Progress and coins are stored at once: whoever leaves now keeps them.
    private void HandleWin()
    {
        SoundManager.Instance.PlayWin();
        // The stages of a level are 0 to 2: level 2 stage 1 leads to level 2 stage 2, and that to
        // level 3 stage 0. The old level is kept for the way back below.
        var (level, stage) = (Level, Stage);
        (Level, Stage) = stage + 1 < LevelLoader.Stages ? (level, stage + 1) : (level + 1, 0);
        Purse.Instance.KeepFound();
        m_Player.Win();
        var goesOn = m_LevelLoader.CheckIfLevelExist(Level, Stage);
        // If level 3 stage 0 doesn't exist, he goes back to level 2 stage 0. This comes before the
        // save, which then keeps a stage that can be built.
        if (!goesOn)
            (Level, Stage) = (level, 0);
        PrefsUtils.Save();
        if (goesOn)
            m_Display.ShowWin();
        else
            m_Display.ShowComingSoon();
    }

    /// <summary>
    /// The new progress is stored when the transition calls back, just before the scene opens,
    /// because the LevelLoader picks its maze by it.
    /// </summary>
    private void Reload(GameAction action, Action store) => m_Display.ShowTransition(() =>
    {
        GlobalData.CurrentGameAction = action;
        store();
        Run.Scenes.Open(Scene);
    });
}
