namespace Lumenwise.Minigames.Balloons.Screens;

/// <summary>Balloons rise around the title.</summary>
public sealed class MainMenu : Component
{
    public const string Scene = "Menu";

    /// <summary>Only whether it is there counts. The game never sets it.</summary>
    public const string ConsentKey = "Concent";

    private const string GameScene = "Game";

    // All come from below: in view points, and in game seconds.
    private const float Below = -200;
    private const double TitleDelay = 0.5;
    private const double TitleMoveTime = 0.5;
    private const double TitleGrowTime = 1;

    public required GameObject m_Title;
    public List<GameObject> mBaloons = [];

    /// <summary>On where all is silent.</summary>
    public required Toggle m_Toggle;

    /// <summary>On the toggle: what can be heard now.</summary>
    public required Sign soundSign;

    public required Art isLoud;
    public required Art isSilent;

    /// <summary>A word to grown-ups.</summary>
    public required GameObject m_Gdpr;

    /// <summary>The way to the game's page in a store, and that page; none if it isn't sold there.</summary>
    public required GameObject rate;

    public string storePage = "";

    [Callable]
    public void PlayButton() => Run.Newest<Curtain>()!.LeadTo(GameScene);

    [Callable]
    public void RateGame() => Run.OpenPage(storePage);

    [Callable]
    public void SoundOnOff()
    {
        Run.Preferences.Set(SoundController.SoundKey, m_Toggle.IsOn ? 1 : 0);
        SetVolume();
    }

    [Callable]
    public void Accept() => m_Gdpr.Shown = false;

    [Callable]
    public void Reject() => m_Gdpr.Shown = false;

    protected override void OnCreated()
    {
        m_Title.Frame!.TweenAt(new Vector2(0, Below), TitleMoveTime).After(TitleDelay).Inward();
        m_Title.TweenScale(0, TitleGrowTime).Eased(Ease.OutBack).After(TitleDelay).Inward();
        foreach (var balloon in mBaloons)
            balloon.TweenY(Below, 1 + Run.Random.NextDouble()).After(1 + Run.Random.NextDouble()).Inward();
        m_Toggle.isOn = Run.Preferences.GetInt(SoundController.SoundKey) > 0;
        SetVolume();
    }

    protected override void OnFirstFrame()
    {
        m_Gdpr.Shown = !Run.Preferences.Has(ConsentKey);
        rate.Shown = storePage != "";
    }

    private void SetVolume()
    {
        SoundController.Refresh(Run);
        soundSign.art = m_Toggle.IsOn ? isSilent : isLoud;
    }
}
