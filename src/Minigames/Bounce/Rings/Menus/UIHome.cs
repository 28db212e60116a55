using System.Text.Json;
using Lumenwise.Game.Journal;

namespace Lumenwise.Minigames.Bounce.Rings.Menus;

/// <summary>The first screen of the rings, and beside it the pages with all levels.</summary>
public sealed class UIHome : Component
{
    private const string PageKey = "CACHED_CURRENTGAMEPANEL_INDEX";
    private const float LevelsAt = -1306;
    private const float PageAt = -50;
    private const float Away = 1000;
    private const double MoveTime = 1;
    private const double PushPause = 3;

    // How much the arrow grows that leads to the next level, and how long that takes.
    private const float Beckoning = 1.14f;
    private const double BeckonTime = 0.6;

    private const int LongestSwitches = 10_000; // bytes

    private static readonly PerVisit<bool> showsLevels = new();

    /// <summary>Holds both, side by side.</summary>
    public required Frame PanelMain;

    /// <summary>Come in with the first screen, and with the levels.</summary>
    public List<TweenAnimation> anisOn1 = [];
    public List<TweenAnimation> anisOn2 = [];

    /// <summary>Hops on the first screen, for no reason.</summary>
    public required Body ball;

    public Vector2 push = new(0, 500);
    public List<Frame> gameLevelPanels = [];
    public List<Image> gameLevelPanelsDots = [];
    public required Art dotOn;
    public required Art dotOff;
    public required Button UI_buttonNextGP;
    public required Button UI_buttonBackGP;
    public Clip? mainmenuBGMAudioClip;
    public Clip? levelBGMAudioClip;
    public Ease easeType = Ease.OutBack;

    /// <summary>Where a file says which ways to one more life there are: { "video": true, "facebook": false }. Without an address nobody is asked.</summary>
    public string link = "";

    private Vector3 ballStart;
    private Step? pushing;

    /// <summary>Whoever comes back from a level finds the levels.</summary>
    public static ref bool onLevelSelect => ref showsLevels.Value;

    public int currentGameLevelPanelIndex { get; private set; }

    /// <summary>1 is the first screen, 2 are the levels.</summary>
    [Callable]
    public void SwitchPanel(int index)
    {
        if (index is not (1 or 2))
            return;

        pushing?.Stop();
        onLevelSelect = index == 2;
        PanelMain.StopTweens();
        PanelMain.Object.TakeTouches(false);
        PanelMain.TweenAt(new Vector2(onLevelSelect ? LevelsAt : 0, 0), MoveTime).Eased(Ease.InOutCubic).Then(() => PanelMain.Object.TakeTouches(true));
        Restart(onLevelSelect ? anisOn2 : anisOn1);
        if (onLevelSelect)
            LoadCurrentLevelPanel(currentGameLevelPanelIndex, 0);
        else
        {
            (ball.Object.Position, ball.Velocity) = (ballStart, Vector2.Zero);
            pushing = Start(Push());
        }

        PlayBGM();
    }

    [Callable]
    public void OnGameLevelPanelSwitch(int way) => LoadCurrentLevelPanel(currentGameLevelPanelIndex + way, way);

    /// <param name="way">Pages go this way, 1 is up; with 0 they are there at once.</param>
    public void LoadCurrentLevelPanel(int index, int way)
    {
        var page = currentGameLevelPanelIndex = Math.Clamp(index, 0, gameLevelPanels.Count - 1);
        (UI_buttonBackGP.isInteractive, UI_buttonNextGP.isInteractive) = (page > 0, page < gameLevelPanels.Count - 1);
        for (var i = 0; i < gameLevelPanels.Count; i++)
        {
            gameLevelPanelsDots[i].art = i == page ? dotOn : dotOff;
            var (panel, to) = (gameLevelPanels[i], new Vector2(0, i == page ? PageAt : way != 0 ? way * Away : page > 0 ? Away : -Away));
            panel.StopTweens();
            panel.Object.TakeTouches(way == 0);
            if (way == 0)
                panel.At = to;
            else
            {
                if (i == page)
                    panel.At = new Vector2(0, -way * Away);
                panel.TweenAt(to, MoveTime).Eased(easeType).Then(() => panel.Object.TakeTouches(true));
            }
        }

        var next = gameLevelPanels.FindIndex(static panel => panel.Object.Branch().Exists(static thing => thing.Get<ButtonLevelSelect>()?.IsNext == true));
        Beckon(UI_buttonBackGP, next >= 0 && next < page);
        Beckon(UI_buttonNextGP, next > page);
    }

    /// <summary>To the ball that runs.</summary>
    [Callable]
    public void OnEnlessmodeClick() => Context.LoadLevelAsyn("main", true);

    public void OnUnlockAllLevel() => Unlock(11);

    public void OnResetAllLevel() => Unlock(1);

    public void ShowLeaderboard() => Context.ShowLeaderBoard();

    /// <summary>A tune that plays already goes on.</summary>
    public void PlayBGM()
    {
        var (sounds, tune) = (MusicManager.Instance, onLevelSelect ? levelBGMAudioClip : mainmenuBGMAudioClip);
        if (!sounds.musicSource.IsPlaying || sounds.musicSource.clip != tune)
            sounds.PlayMusic(tune);
    }

    protected override void OnCreated()
    {
        Context.Init();
        Context.isEnableOnline = Context.isFacebook = true;
        Start(MoreGameContext.LoadJSON());
        if (link != "")
            Start(ReadSwitches());
        currentGameLevelPanelIndex = Math.Clamp(Run.Preferences.GetInt(PageKey), 0, gameLevelPanels.Count - 1);
        UI_buttonBackGP.Clicked += () => OnGameLevelPanelSwitch(-1);
        UI_buttonNextGP.Clicked += () => OnGameLevelPanelSwitch(1);
    }

    protected override void OnEnabled() =>
        (mainmenuBGMAudioClip, levelBGMAudioClip) = (VersionClips.Of(Object, 0, mainmenuBGMAudioClip), VersionClips.Of(Object, 1, levelBGMAudioClip));

    protected override void OnFirstFrame()
    {
        ballStart = ball.Object.Position;
        if (onLevelSelect)
        {
            LoadCurrentLevelPanel(currentGameLevelPanelIndex, 0);
            PanelMain.At = new Vector2(LevelsAt, 0);
        }
        else
            pushing = Start(Push());

        PlayBGM();
    }

    protected override void OnDestroyed() => Run.Preferences.Set(PageKey, currentGameLevelPanelIndex);

    // What can't be had or read leaves both as they are.
    private IEnumerator<Wait> ReadSwitches()
    {
        var coming = Run.Cloud.Web.GetBytes(link, LongestSwitches);
        yield return Wait.Until(() => coming.IsCompleted);
        if (coming.IsCompletedSuccessfully)
            ApplySwitches(coming.Result);
        else
            Run.Log.Write($"No switches: {coming.Exception?.InnerException?.Message}", LogType.Warning);
    }

    public static void ApplySwitches(byte[] answer)
    {
        try
        {
            using var switches = JsonDocument.Parse(answer);
            (Context.isEnableOnline, Context.isFacebook) = (switches.RootElement.GetProperty("video").GetBoolean(), switches.RootElement.GetProperty("facebook").GetBoolean());
        }
        catch (Exception mistake) when (mistake is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            Run.Current.Log.Write($"No switches: {mistake.Message}", LogType.Warning);
        }
    }

    // Nobody has to read, or to remember how far he was: the arrow to the page of the next level moves.
    private static void Beckon(Button arrow, bool leadsThere)
    {
        var (thing, usual) = (arrow.Object, new Vector3(MathF.Sign(arrow.Object.Scale.X), 1, 1));
        thing.StopTweens();
        thing.Scale = usual;
        if (leadsThere)
            thing.TweenScale(usual * Beckoning, BeckonTime).Eased(Ease.InOutSine).Yoyo();
    }

    private static void Restart(List<TweenAnimation> animations)
    {
        foreach (var animation in animations)
        {
            animation.Object.Shown = true;
            animation.Restart();
        }
    }

    private IEnumerator<Wait> Push()
    {
        while (true)
        {
            yield return Wait.Seconds(PushPause);
            ball.Velocity = Vector2.Zero;
            ball.Push(push);
        }
    }

    private void Unlock(int level)
    {
        GameData.Instance.CurrentUnlockLevel = level;
        foreach (var button in Run.Root.FindAll<ButtonLevelSelect>())
            button.LoadButton();
    }
}
