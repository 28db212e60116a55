namespace Brightfold.Lumenwise.Minigames.ZaviFlies;

public enum GameState { Prepare, Playing, Revive, GameOver }

/// <summary>A flight from its start to its end: what the state of the game is, and who comes into the sky and when.</summary>
public sealed partial class ZaviFliesGameManager : Component
{
    private const double MusicDelay = 0.7;

    private static readonly PerVisit<Action<GameState>?> gameStateChanged = new();
    private static readonly PerVisit<bool> restarts = new();

    /// <summary>The sky of each version.</summary>
    public List<Color> backgroundColors = [];

    /// <summary>How long one can go on with a lost flight, in seconds.</summary>
    public float reviveCountDownTime = 4;

    private GameState gameState = GameState.GameOver;

    /// <summary>Told of each new state.</summary>
    public static ref Action<GameState>? GameStateChanged => ref gameStateChanged.Value;

    /// <summary>The scene begins with a flight, without its title.</summary>
    public static ref bool isRestart => ref restarts.Value;

    /// <summary>The plane was given back once in this flight.</summary>
    public bool IsRevived { get; private set; }

    public GameState GameState
    {
        get => gameState;
        set
        {
            if (gameState == value)
                return;

            gameState = value;
            GameStateChanged?.Invoke(value);
        }
    }

    private static SoundManager Sounds => ServicesManager.Instance.SoundManager;

    public void PrepareGame()
    {
        GameState = GameState.Prepare;
        IsRevived = false;
        listClouds.AddRange(firstClouds);
        if (isRestart)
            PlayingGame();
        else
            StopBackgroundMusic(); // a title without a sound would seem broken
    }

    public void PlayingGame()
    {
        GameState = GameState.Playing;
        Run.Log.Write("Game START!!!");
        Sounds.startSoundVariation();
        Sounds.PlaySound(Sounds.gameStart);
        StartBackgroundMusic(MusicDelay);
        StartLoops();
    }

    public void Revive()
    {
        GameState = GameState.Revive;
        StopBackgroundMusic();
    }

    public void GameOver()
    {
        GameState = GameState.GameOver;
        Sounds.soundChoice();
        StopBackgroundMusic();
    }

    /// <summary>The flight goes on with its score.</summary>
    public void SetContinueGame()
    {
        IsRevived = true;
        PlayingGame();
    }

    /// <summary>The quiet tune before a flight and after it.</summary>
    public void StopBackgroundMusic()
    {
        Stop(nameof(PlayMusic));
        Sounds.PlayMusic(Sounds.background2, loop: true);
    }

    public void StartBackgroundMusic(double delay) => Start(PlayMusic(delay), anew: true);

    /// <summary>To another scene of the game, or to the same one anew.</summary>
    public void LoadScene(string sceneName, double delay) => Start(Lead(sceneName, delay));

    protected override void OnCreated() => MinigamesManager.Leaving += EndForGood;

    protected override void OnEnabled() => Run.Stage.MainCamera!.background = backgroundColors[(int)MinigamesManager.MinigameVersion];

    protected override void OnFirstFrame()
    {
        ServicesManager.Instance.ScoreManager.Reset();
        PrepareGame();
    }

    protected override void OnDestroyed() => MinigamesManager.Leaving -= EndForGood;

    private void EndForGood()
    {
        GameState = GameState.GameOver;
        isRestart = false;
    }

    private IEnumerator<Wait> PlayMusic(double delay)
    {
        yield return Wait.Seconds(delay);
        Sounds.PlayMusic(Sounds.background, loop: true);
    }

    private IEnumerator<Wait> Lead(string sceneName, double delay)
    {
        yield return Wait.Seconds(delay);
        Curtain.Instance.LeadTo(sceneName);
    }
}
