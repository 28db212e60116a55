namespace Lumenwise.Minigames.BallThrowing.Screens;

/// <summary>Three balls for each level. One in the basket wins it; after the third that is lost one can try again.</summary>
public sealed class InGameUi : Component
{
    internal const string LostBalls = "Countofballs";

    private const int Balls = 3;

    // In game seconds.
    private const double ReloadTime = 2;
    private const double PanelTime = 0.9;

    /// <summary>One for each ball that is left.</summary>
    public List<GameObject> BallsCount = [];

    public required PauseMenu PausePannel;
    public required DropPanel levelcompletepanel;
    public required DropPanel levelfailpanel;

    private bool isOver; // for this ball
    private int lost;

    /// <summary>Told whether it was in.</summary>
    public Action<bool>? Ended { get; set; }

    private static trajectoryScript TS => Run.Current.Newest<trajectoryScript>()!;

    [Callable]
    public void OnNextButtonPress()
    {
        Run.Preferences.Set(LostBalls, 0);
        PitshotSceneManager.Instance.LoadNextScene();
    }

    [Callable]
    public void OnMenuButtonPress() => Curtain.Instance.LeadTo("MainMenu");

    /// <summary>The same level with three new balls.</summary>
    [Callable]
    public void OnRetryButtonPress()
    {
        isOver = true; // a ball that still flies counts no more
        Run.Preferences.Set(LostBalls, 0);
        Curtain.Instance.LeadTo(Run.Scenes.Current.Name);
    }

    [Callable]
    public void onPauseButtonPress() => PausePannel.pause();

    [Callable]
    public void OnResumeButtonPress() => PausePannel.resume();

    [Callable]
    public void OnQuiteButtonPress() => PausePannel.Quit();

    /// <summary>The ball is in.</summary>
    public void Levelcomplete()
    {
        if (isOver)
            return;

        isOver = true;
        Audiomanager.instance.playsounds(Audiomanager.instance.win);
        Ended?.Invoke(true);
        Start(Show(levelcompletepanel));
    }

    /// <summary>The ball is lost.</summary>
    public void BallsCounting()
    {
        if (isOver)
            return;

        isOver = true;
        lost++;
        Audiomanager.instance.playsounds(Audiomanager.instance.loss);
        Run.Preferences.Set(LostBalls, lost % Balls);
        ShowBalls();
        TS.Break();
        Ended?.Invoke(false);
        if (lost < Balls)
            Start(BringBall());
        else
            Levelfail();
    }

    /// <summary>No ball is left.</summary>
    public void Levelfail() => Start(Show(levelfailpanel));

    /// <summary>Everything stands again as it was, with a new ball.</summary>
    public void Reload() => Run.Scenes.Open(Run.Scenes.Current.Name);

    protected override void OnFirstFrame()
    {
        lost = Math.Clamp(Run.Preferences.GetInt(LostBalls), 0, Balls - 1);
        ShowBalls();
        GameSounds.Instance.PlayMusic(1);
        if (lost > 0)
            Audiomanager.instance.playsounds(Audiomanager.instance.respawn);
    }

    private IEnumerator<Wait> Show(DropPanel panel)
    {
        yield return Wait.Seconds(PanelTime);
        yield return Wait.Until(() => !Run.Clock.IsHeld); // a pause that was asked for just now comes first
        panel.Open();
    }

    private IEnumerator<Wait> BringBall()
    {
        yield return Wait.Seconds(ReloadTime);
        Reload();
    }

    private void ShowBalls()
    {
        for (var i = 0; i < BallsCount.Count; i++)
            BallsCount[i].Shown = i >= lost;
    }
}
