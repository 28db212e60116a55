namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>The first thing to be seen: counts how often, then leads on. A touch does, too.</summary>
public sealed class SplashScene : Component
{
    private const double Length = 5.05; // game seconds

    [SceneName] public string sceneToLoad = "MainScene";

    public required Image progressBar;

    public int appStartedNumber { get; private set; }

    protected override void OnFirstFrame()
    {
        appStartedNumber = Run.Preferences.GetInt("appStartedNumber") + 1;
        Run.Preferences.Set("appStartedNumber", appStartedNumber);
        this.TweenNumber(0, 1, Length, now => progressBar.fill = now);
        Run.Newest<SoundManager>()!.Play_MenuMusic();
        Start(GoOnLater());
    }

    /// <summary>At once, for whoever has seen it.</summary>
    [Callable]
    public void GoOn() => Run.Scenes.Open(sceneToLoad);

    private IEnumerator<Wait> GoOnLater()
    {
        yield return Wait.Seconds(Length);
        GoOn();
    }
}
