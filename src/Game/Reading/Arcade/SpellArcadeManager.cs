/*
 * Leads the theatre from the closed curtain through its levels to the bow. OnEnabled picks the
 * game, puts both enemies on the stage and wires the buttons; these lead through RaiseCurtain,
 * SetLevelData and BeginLevel to StartQuiz, where the turns take over. Progress goes through
 * CurrentState, whose setter tells the listeners first and then lets Enter do the theatre's own
 * part. SetLevelData must run before BeginLevel, because it makes the target and resets the flags
 * that the turns rely on. OnDisabled takes down what OnEnabled has set up.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Arcade;

/// <summary>
/// Travels to the listeners as a number, which SpellArcadeProjectile and TargetCollider cast back
/// to this type.
/// </summary>
public enum SpellArcadeState { Instruction, Question, HoldForAnswer, Showdown, Taunt, Victory, Death }

/// <summary>Choko the ram stands on a stage between two who throw thorns. The right word raises his shield; when his bar is full he fights back.</summary>
public sealed partial class SpellArcadeManager : Component
{
    /// <summary>
    /// Horizontal scale of a closed curtain; at 1 it is open.
    /// </summary>
    private const float ShutCurtain = 4.6f;
    private const float BowDepth = 24; // degrees

    // In game seconds.
    private const double CurtainTime = 0.9;
    private const double BowTime = 0.5;

    /// <summary>
    /// Listeners sign on in their OnEnabled and must sign off in OnDisabled, or they would still be
    /// called after their object has gone.
    /// </summary>
    private static readonly PerRun<Action<int>?> onArcadeStateChanged = new();

    public required ActionList exitActionList;

    // What can be seen one after the other.
    public required GameObject startGamePanel;
    public required GameObject instructionPanel;
    public required GameObject levelTextPanel;
    public required GameObject gameOverScreen;
    public required GameObject gameEndScreen;
    public required Button startScreenButton;
    public required Button instructionCompleteButton;
    public required Button levelScreenButton;
    public required Button restartButton;
    public required Button gameOverExitButton;
    public required Button gameEndButton;

    /// <summary>The quiet way out.</summary>
    public required Button exitButton;

    public required Label levelText;
    public required Label instructionPanelText;
    public required Image levelIntroImage;
    public required GameObject curtainLeft;
    public required GameObject curtainRight;

    /// <summary>Carries all who are on the stage.</summary>
    public required GameObject elementsPanel;

    /// <summary>Lie over those on the stage, who play about when they are touched.</summary>
    public required GameObject tickles;

    /// <summary>
    /// ShowOnly begins it for each change of panel. The clicks that lead onward pass through its
    /// Then, while restart and exit act directly.
    /// </summary>
    private readonly PageTurn turn = new();
    private SpellArcadeState currentState;
    private SpellArcadeEnemy enemy1 = null!;
    private SpellArcadeEnemy enemy2 = null!;
    /// <summary>
    /// Null until the first SetLevelData, so TargetObject and ShieldGameObject cannot be read
    /// before that.
    /// </summary>
    private TargetCollider target = null!;
    private bool gameOver;

    /// <summary>Told before the theatre does what comes next.</summary>
    public static ref Action<int>? OnArcadeStateChanged => ref onArcadeStateChanged.Value;

    /// <summary>
    /// Place in arcadeLevelData, set back to 0 when the theatre is enabled. It must stay below the
    /// number of levels, or Level throws.
    /// </summary>
    public int SpellArcadeLevelIndex { get; private set; }

    public SpellArcadeState CurrentState
    {
        get => currentState;
        set
        {
            // Listeners run while currentState still holds the old value, so they must go by the
            // number they are given. Setting the same state again repeats all of this.
            OnArcadeStateChanged?.Invoke((int)value);
            currentState = value;
            Enter(value);
        }
    }

    /// <summary>Whom the thorns are meant for.</summary>
    public GameObject TargetObject => target.Object;

    public GameObject ShieldGameObject => target.shield;
    /// <summary>
    /// The thrower, not Choko: a thorn that the shield has stopped hangs its burst on the enemy it
    /// came from.
    /// </summary>
    public GameObject Target1AimPoint => enemy1.Object;
    public GameObject Target2AimPoint => enemy2.Object;

    internal ArcadeLevelData Level => Game.arcadeLevelData[SpellArcadeLevelIndex];

    private SpellArcadeData Game { get; set; } = null!;

    /// <summary>The current level begins, or begins once more.</summary>
    public void SetLevelData()
    {
        Tell(EventArcadeGame.LevelStart);
        // A restart comes through here with the same index, so the old Choko has to go before the
        // new one is copied in.
        if (target.Exists())
            target.Object.Destroy();
        target = Level.target.arcadeObject.Copy(elementsPanel, new Vector3(Level.target.position, 0)).Get<TargetCollider>()!;
        (levelText.text, instructionPanelText.text, levelIntroImage.art) = (Level.levelName, Level.instructionScreenText, Level.levelIntroImage);
        ShowOnly(levelTextPanel);
        levelIntroImage.Object.CompleteTweens();
        levelIntroImage.Object.TweenTurn(14, 0.35).Eased(Ease.InOutSine).Yoyo(8);
        ClearTurn();
        (spellCastSucessfully, gameOver, isFirstTurn) = (false, false, true);
        castSpellButton.Withdraw();
        questionPanel.Object.Shown = healthSlider.Object.Shown = false;
        healthSlider.Value = Level.targetHealthInitialValue;
        // Makes thorns still in flight destroy themselves, and leaves Question behind, since
        // StartQuiz would otherwise return without starting the level.
        CurrentState = SpellArcadeState.Instruction;
        target.Play("chokoFear");
        boltPanel.Play("BoltsIdle");
    }

    public void RestartLevelData() => SetLevelData();

    public void ExitGame()
    {
        // Comes before the exit list, so that a spell already cast still counts as a victory. The
        // game's own list is preferred to the theatre's.
        WinAtOnce();
        gameOver = false;
        (Game.exitActionList ?? exitActionList).Play();
    }

    internal void Tell(EventArcadeGame state) => Chronicle.Tell($"{Chronicle.Prefix}SpellArcade", Game.spellArcadeName, $"{state}");

    protected override void OnEnabled()
    {
        // Read when the curtain rises for the first time: the game shall not start later for it.
        Game = Run.Content.Find<SpellArcadeTable>("spell-arcade")!.spellArcadeData[Run.Story.SpellArcadeIndex];
        // Empties the stage before the enemies are copied onto it, so that none from an earlier
        // visit remain. Choko follows only in SetLevelData.
        elementsPanel.Clear();
        (enemy1, enemy2) = (Enter(Game.enemy_1), Enter(Game.enemy_2));
        (SpellArcadeLevelIndex, gameOver, spellCastSucessfully) = (0, false, false);
        ClearTurn();
        ShowOnly(startGamePanel);
        questionPanel.Object.Shown = healthSlider.Object.Shown = false;
        (curtainLeft.Scale, curtainRight.Scale) = (new Vector3(ShutCurtain, 1, 1), new Vector3(ShutCurtain, 1, 1));

        startScreenButton.Clicked = turn.Then(RaiseCurtain);
        instructionCompleteButton.Clicked = turn.Then(SetLevelData);
        levelScreenButton.Clicked = turn.Then(BeginLevel);
        restartButton.Clicked = RestartLevelData;
        exitButton.Clicked = gameOverExitButton.Clicked = ExitGame;
        gameEndButton.Clicked = () => Start(TakeBow());
        confirmButton.Clicked = Confirm;
        castSpellButton.Clicked = CompleteSpellCasting;
        SaveSystem.Instance.Ending += WinAtOnce;
        if (Run.Story.IsGameInProgress)
            Tell(EventArcadeGame.Initialized);
    }

    // However far the game was: the next one begins with the curtain.
    protected override void OnDisabled()
    {
        foreach (var button in new[] { startScreenButton, instructionCompleteButton, levelScreenButton, restartButton, exitButton, gameEndButton, gameOverExitButton, confirmButton, castSpellButton })
            button.Clicked = null;
        // If no SaveSystem is found, there is nothing left to unhook.
        Run.Newest<SaveSystem>()?.Ending -= WinAtOnce;
        elementsPanel.Clear();
        ClearTurn();
        Object.CompleteTweens();
        AudioSource.Stop();
        TextToSpeechManager.Instance.Hush();
    }

    // He leaves while the big spell flies already: nobody takes the bell from him.
    private void WinAtOnce()
    {
        // Called by ExitGame and by the save system's Ending. The state is Victory afterwards, so
        // a second call finds no Taunt and does not tell the victory twice.
        if (currentState == SpellArcadeState.Taunt && !castSpellButton.Object.Shown)
            CurrentState = SpellArcadeState.Victory;
    }

    private SpellArcadeEnemy Enter(ArcadeLevelElements enemy) => enemy.arcadeObject.Copy(elementsPanel, new Vector3(enemy.position, 0)).Get<SpellArcadeEnemy>()!;

    private void ShowOnly(GameObject? screen)
    {
        // With null no panel matches, and all five are hidden to leave the stage free.
        foreach (var other in new[] { startGamePanel, instructionPanel, levelTextPanel, gameOverScreen, gameEndScreen })
            other.Shown = other == screen;
        turn.Begin();
        // The last panel falls silent before the new one may begin to read itself.
        TextToSpeechManager.Instance.Hush();
        screen?.FindBelow<TextToSpeechButton>()?.ReadUnasked();
    }

    private void RaiseCurtain()
    {
        ShowOnly(instructionPanel);
        Play(curtainSFX);
        curtainLeft.TweenScale(Vector3.One, CurtainTime).Eased(Ease.InOutSine);
        curtainRight.TweenScale(Vector3.One, CurtainTime).Eased(Ease.InOutSine);
    }

    // All of them bow, and the curtain falls.
    private IEnumerator<Wait> TakeBow()
    {
        ShowOnly(null);
        Play(applause);
        // Relative, so each actor leans from where it stands. Two legs of 0.5 seconds go down and
        // up again, which is the whole second waited for below.
        foreach (var (actor, lean) in new[] { (enemy1.Object, -BowDepth), (target.Object, BowDepth), (enemy2.Object, BowDepth) })
            actor.TweenTurn(lean, BowTime).Relative().Eased(Ease.InOutSine).Yoyo(2);
        yield return Wait.Seconds(2 * BowTime);
        Play(curtainSFX);
        foreach (var curtain in new[] { curtainLeft, curtainRight })
            curtain.TweenScale(new Vector3(ShutCurtain, 1, 1), CurtainTime).Eased(Ease.InOutSine);
        // The exit waits until the curtain is shut, 1.9 seconds after the click.
        yield return Wait.Seconds(CurtainTime);
        ExitGame();
    }

    private void BeginLevel()
    {
        ShowOnly(null);
        healthSlider.Object.Shown = true;
        // SetLevelData has set isFirstTurn, so this turn has no count-down and no thorns before a
        // pick.
        StartQuiz();
    }

    /// <summary>
    /// HoldForAnswer and Taunt have no case of their own, and so only switch the tickles.
    /// </summary>
    private void Enter(SpellArcadeState state)
    {
        tickles.Shown = state is SpellArcadeState.Instruction or SpellArcadeState.Question or SpellArcadeState.HoldForAnswer; // whoever fights has no time for it
        switch (state)
        {
            case SpellArcadeState.Instruction:
                confirmButton.Withdraw();
                break;

            // While thorns fly the sentence on the panel stays; a new one needs questionStarted to
            // be false, as StartQuiz leaves it.
            case SpellArcadeState.Question when !questionStarted:
                OpenTurn();
                break;

            case SpellArcadeState.Showdown:
                // Stops ThrowThorns among others, which would otherwise set HoldForAnswer in the
                // middle of the fight.
                ClearTurn();
                boltPanel.Play("BoltsIdle");
                break;

            case SpellArcadeState.Victory:
                Tell(EventArcadeGame.Victory);
                break;

            case SpellArcadeState.Death:
                ClearTurn();
                boltPanel.Play("BoltsIdle");
                Tell(EventArcadeGame.Death);
                Play(deathSFX);
                break;
        }
    }
}
