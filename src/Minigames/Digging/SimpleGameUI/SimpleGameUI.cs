using System.Globalization;

namespace Corvane.SimpleGameUI;

/// <summary>The shell around all levels: it leads from one to the next, and shows the screens in between. It stays until the player goes home.</summary>
public sealed partial class SimpleGameUI : Component
{
    public const string LevelKey = "levelIndex_Delvework";

    private const string LeftKey = "leftLevel_Delvework";
    public const string MusicKey = "musicOff";

    // For the shades: a full one within a second.
    private const float FadeSpeed = 1;

    // From level to level: a child wants to play on.
    private const float QuickFade = 4;

    private const float PauseDarkness = 0.5f;

    // A scene is there within a frame. A child wants to see that something goes on.
    private const double LoadingTime = 0.4;

    private static readonly PerVisit<SimpleGameUI?> newest = new();

    /// <summary>Comes first, behind the home screen. Without it the game begins with the level that is due.</summary>
    [SceneName] public string firstScene = "";

    /// <summary>In the order in which they are played.</summary>
    [SceneName] public List<string> levelSettings = [];

    public MusicSettings musicSettings = new();

    /// <summary>Whoever has lost begins with the first level again.</summary>
    public bool newGameEverytime = true;

    public PlayerSettings playerSettings = new();
    public ScreenSettings screenSettings = new();

    /// <summary>The pause button stops time, and so does the first screen.</summary>
    public bool startPaused = true;

    private Component? _back;
    private Component? _current;
    private bool _loading;
    private Action? _onTimerDone;
    private double _timer;
    private Step? load;
    private bool wasCalledAway;
    private bool wasResting;
    private int? won; // it is still on screen, but the device knows the next one already

    public static SimpleGameUI? instance => newest.Value;

    /// <summary>It doesn't want to be disturbed.</summary>
    public bool isBusy => _loading || _onTimerDone is not null || Array.Exists(screenSettings.Panels, IsShown);

    public bool isLoading => _loading;
    public bool isMessengerBusy => screenSettings.effects is { isMessengerShown: true };
    public bool isLastLevel => LevelIndex + 1 == Count();

    /// <summary>Nothing is left to come or to go, and the player can see it.</summary>
    public bool isLevelCompleted =>
        !Timing.Paused && !isBusy && SpawnerBase.count == 0 && ObjectCounter.counter == 0 && PlayerData.progress == 0
        && screenSettings.inGame is null or { Object.Shown: true } && screenSettings.effects is null or { isBusy: false };

    public bool isMouseOverPauseButton =>
        IsShown(screenSettings.inGame) && screenSettings.inGame!.pauseButton is { Frame: { } frame, Canvas: { } canvas } && frame.Covers(canvas.FromView(Run.Input.Pointer));

    // Of the level that is played, or comes next.
    private int LevelIndex
    {
        get => won ?? Run.Preferences.GetInt(LevelKey);
        set
        {
            won = null;
            Run.Preferences.Set(LevelKey, value);
            Run.Preferences.Save();
        }
    }

    // Whoever begins anew does so at the first level. But if he has left a later one like that he comes back to it: a child soon taps his way through a question.
    private int StartIndex => Run.Preferences.GetInt(LeftKey) is var left && left > Run.Preferences.GetInt(LevelKey) && left < Count() ? left : 0;

    // After the last one comes the first.
    private int NextIndex => (IsLevelKnown ? LevelIndex : 0) + 1 is var next && next < Count() ? next : 0;

    private bool IsLevelKnown => LevelIndex >= 0 && LevelIndex < Count();

    public int Count() => levelSettings.Count;

    /// <summary>The first one is 1.</summary>
    public int GetCurrentLevel() => LevelIndex + 1;

    public string LevelPick() => IsLevelKnown ? levelSettings[LevelIndex] : "";

    public string GetLevel() => IsLevelKnown ? levelSettings[LevelIndex] : "null";

    /// <summary>Does it in so many seconds of the game, once no message is shown any more. While something waits, nothing else is taken.</summary>
    public void Delay(Action action, double time)
    {
        if (_onTimerDone is null)
            (_onTimerDone, _timer) = (action, time);
    }

    /// <summary>What waits comes at once.</summary>
    public void GoOn()
    {
        screenSettings.effects?.HideMessage();
        (var action, _onTimerDone) = (_onTimerDone, null);
        action?.Invoke();
    }

    /// <summary>The level is won: whoever is cut off from here on goes on with the next one.</summary>
    public void KeepWin()
    {
        var played = LevelIndex;
        LevelIndex = NextIndex;
        won = played;
    }

    public void GameOver(double delay) => Delay(GameOver, delay);

    [Callable]
    public void GameOver()
    {
        if (screenSettings.gameOver is null)
            return;

        screenSettings.effects?.HideMessage();
        Show(screenSettings.home, false);
        Show(screenSettings.inGame, false);
        Show(screenSettings.pause, false);
        Show(screenSettings.gameOver, true);
        DimForPause();
        Timing.Paused = true;
    }

    [Callable]
    public void LevelUp() => Load(_GetNextLevel, screenSettings.inGame, false);

    /// <summary>The level that is due, from its start.</summary>
    [Callable]
    public void ReplayButton() => Load(_StartGame, screenSettings.inGame, false);

    /// <summary>The scene on screen, from its start.</summary>
    [Callable]
    public void Reload() => Load(() => Run.Scenes.Current.Name, screenSettings.inGame, false);

    /// <summary>To the first screen.</summary>
    [Callable]
    public void ExitButton() => _Load();

    [Callable]
    public void PlayButton()
    {
        if (screenSettings.inGame is not { } inGame)
            return;

        if (IsShown(screenSettings.home))
        {
            if (Run.Scenes.Current.Name != LevelPick())
            {
                ReplayButton();
                return;
            }

            Show(screenSettings.home, false);
        }
        else if (IsShown(screenSettings.pause) && !IsShown(inGame))
            Show(screenSettings.pause, false);
        else
            return;

        Show(inGame, true);
        screenSettings.effects?.SetPauseFader(-FadeSpeed, 0);
        Timing.Paused = false;
    }

    [Callable]
    public void PauseButton()
    {
        if (isBusy || screenSettings.pause is null || screenSettings.inGame is null)
            return;

        Show(screenSettings.inGame, false);
        Show(screenSettings.pause, true);
        DimForPause();
        Timing.Paused = startPaused;
    }

    [Callable]
    public void ResetButton()
    {
        if (screenSettings.reset is null)
            return;

        wasResting = Run.Clock.Scale == 0;
        screenSettings.reset.levelText?.text = $"{StartIndex + 1}";
        Show(screenSettings.reset, true);
        Timing.Paused = true;
    }

    [Callable]
    public void ResetYes()
    {
        Show(screenSettings.reset, false);
        Load(BeginAnew, screenSettings.inGame, false);
    }

    [Callable]
    public void ResetNo()
    {
        Show(screenSettings.reset, false);
        if (!wasResting || !IsShown(screenSettings.home) && screenSettings.inGame is null or { Object.Shown: true })
            Timing.Paused = false;
    }

    [Callable]
    public void AboutButton() => Visit(screenSettings.about);

    [Callable]
    public void SettingsButton() => Visit(screenSettings.settings);

    /// <summary>To the screen from which the player has come.</summary>
    [Callable]
    public void BackButton()
    {
        if (_current is null || _back is null)
            return;

        Show(_current, false);
        Show(_back, true);
        (_current, _back) = (null, null);
    }

    /// <summary>All over again. Gives the first level.</summary>
    public string ResetGame()
    {
        PlayerData.Reset(playerSettings.lives);
        LevelIndex = 0;
        return LevelPick();
    }

    protected override void OnCreated()
    {
        instance?.Object.Destroy();
        newest.Value = this;
        Object.Lives = Lives.Visit;
        PlayerData.defaultLives = playerSettings.lives;
        HideScreens();
        screenSettings.effects?.Object.Shown = true;
        screenSettings.effects?.CloseScreen();
        musicSettings.Init(Object);
        _Load();
    }

    protected override void OnFrame()
    {
        Run.Sound.AreEffectsOff = AudioProperties.mute;

        // Whoever is called away while a level comes finds it at rest.
        if (Run.Input.HasFocus)
            wasCalledAway = false;
        else if (!wasCalledAway && !isBusy)
        {
            wasCalledAway = true;
            PauseButton();
        }

        if (_onTimerDone is null || isMessengerBusy)
            return;

        _timer -= Run.Clock.FrameTime;
        if (_timer <= 0)
            GoOn();
    }

    protected override void OnDestroyed()
    {
        if (instance == this)
            newest.Value = null;
    }

    private string BeginAnew()
    {
        if (StartIndex == 0)
        {
            Run.Preferences.Set(LeftKey, Run.Preferences.GetInt(LevelKey));
            return ResetGame();
        }

        PlayerData.Reset(playerSettings.lives);
        LevelIndex = StartIndex;
        return LevelPick();
    }

    private static bool IsShown(Component? screen) => screen is { Object.Shown: true };

    private static void Show(Component? screen, bool isShown) => screen?.Object.Shown = isShown;

    private void HideScreens()
    {
        Show(screenSettings.inGame, false);
        foreach (var panel in screenSettings.Panels)
            Show(panel, false);
    }

    private void DimForPause() => screenSettings.effects?.SetPauseFader(FadeSpeed, PauseDarkness);

    /// <summary>Leads to a screen from which there is a way back.</summary>
    private void Visit(Component? screen)
    {
        if (screen is null)
            return;

        Component? from = IsShown(screenSettings.gameOver) ? screenSettings.gameOver
            : IsShown(screenSettings.pause) ? screenSettings.pause
            : IsShown(screenSettings.home) ? screenSettings.home
            : null;
        if (from is null)
            return;

        (_back, _current) = (from, screen);
        Show(from, false);
        Show(screen, true);
    }

    private string _StartGame()
    {
        if (newGameEverytime)
            return ResetGame();

        PlayerData.Reset(playerSettings.lives);
        if (!IsLevelKnown)
            LevelIndex = 0;
        return LevelPick();
    }

    private string _GetNextLevel()
    {
        LevelIndex = NextIndex;
        return LevelPick();
    }

    private void _Load()
    {
        var (home, pause) = (screenSettings.home, screenSettings.pause);
        if (firstScene != "")
        {
            if (home is not null)
                Load(() => firstScene, home, startPaused, FadeSpeed);
        }
        else if (pause is not null && (screenSettings.pauseAsMain || home is null))
            Load(_StartGame, pause, startPaused, FadeSpeed);
        else if (home is not null)
            Load(_StartGame, home, startPaused, FadeSpeed);
    }

    /// <summary>Whoever taps twice still comes to one level. But on the first screen nobody has to wait until it is bright.</summary>
    private void Load(Func<string> scene, Component? showUI, bool isPaused, float fadeSpeed = QuickFade)
    {
        if (_loading && !IsShown(screenSettings.home))
            return;

        load?.Stop();
        _loading = true;
        _onTimerDone = null; // whatever waited belongs to the level that ends here
        load = Start(LoadScene(scene, showUI, isPaused, fadeSpeed));
    }

    private IEnumerator<Wait> LoadScene(Func<string> scene, Component? showUI, bool isPaused, float fadeSpeed)
    {
        var effects = screenSettings.effects;
        musicSettings.Stop();
        effects?.SetScreenFader(fadeSpeed);
        while (effects is { IsScreenFaded: false })
            yield return Wait.Frame;

        Run.Log.Write("Start Loading Scene");
        Timing.Paused = true;
        effects?.HideMessage();
        effects?.HidePauseFader();
        HideScreens();
        var name = scene();
        Run.Log.Write(name);
        Show(screenSettings.loader, screenSettings.loadingProgress);
        for (double passed = 0; passed < LoadingTime; passed += Run.Clock.RealFrameTime)
        {
            ShowProgress(passed / LoadingTime);
            yield return Wait.Frame;
        }

        ShowProgress(1);
        if (name != "")
            Run.Scenes.Open(name);
        yield return Wait.Frame;

        Show(screenSettings.loader, false);
        Timing.Paused = isPaused;
        if (isPaused)
            DimForPause();
        Show(showUI, true);
        effects?.SetScreenFader(-fadeSpeed);
        while (effects is { IsScreenFaded: false })
            yield return Wait.Frame;

        _loading = false;
    }

    private void ShowProgress(double share)
    {
        if (screenSettings.loader is not { } loader)
            return;

        var percent = (int)(share * 100);
        loader.progressText?.text = string.Create(CultureInfo.InvariantCulture, $"{percent}%");
        loader.progressBar?.value = percent;
    }
}
