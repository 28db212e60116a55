namespace Lumenwise.Minigames.Balloons.Screens;

/// <summary>What stands around a level, and what comes when it is won.</summary>
public sealed class InGameUiBaloon : Component
{
    private const int Levels = 50;
    private const double OpenTime = 1;
    private const float Dimness = 0.7f;
    private const double GrowTime = 0.4; // from then on it only swings a little

    /// <summary>Level and score. A panel would cover half of it.</summary>
    public required GameObject m_Hud;

    public required GameObject m_LevelComplete;
    public required GameObject m_ThanksForPlayingGame;

    /// <summary>Lies over the game behind a panel.</summary>
    public required Drawn dim;

    /// <summary>Falls over the panels at a win.</summary>
    public required GameObject feast;

    public required Label m_HUDScoreText;

    /// <summary>The story rewards what stands here.</summary>
    public required Label m_WinScoreText;

    public required Label m_LevelText;

    private int shownScore = -1;

    public static InGameUiBaloon Instance => Run.Current.Newest<InGameUiBaloon>()!;

    public void UpdateScore(int score)
    {
        if (score == shownScore)
            return;

        shownScore = score;
        m_HUDScoreText.text = $"{score}";
    }

    /// <summary>At once, and not when the card comes: whoever is cut off in between has won all the same.</summary>
    public void KeepWin()
    {
        Object.TakeTouches(false); // whoever left now would miss his card, and the story's gift for it
        Run.Preferences.Set(GameController_Baloon.LevelKey, GameController_Baloon.Won + 1);
        Run.Preferences.Save();
    }

    public void LevelComplete()
    {
        var game = GameController_Baloon.Instance;
        game.p_LevelComplete = true;
        Open(m_LevelComplete);
        SoundController.Instacne.PlaySound("Win");
        m_WinScoreText.text = $"Score: \n{game.m_Score}";
    }

    [Callable]
    public void Button_NextLevel() => Run.Newest<Curtain>()!.LeadTo(Run.Scenes.Current.Name);

    /// <summary>After a win the next level is the one that comes.</summary>
    [Callable]
    public void Button_Restart() => Run.Newest<Curtain>()!.LeadTo(Run.Scenes.Current.Name);

    [Callable]
    public void Button_Home() => Run.Newest<Curtain>()!.LeadTo(MainMenu.Scene);

    // Before the game looks which level it is.
    protected override void OnCreated()
    {
        m_LevelComplete.Shown = m_ThanksForPlayingGame.Shown = false;
        if (GameController_Baloon.Won >= Levels)
        {
            foreach (var key in (string[])[GameController_Baloon.LevelKey, SoundController.SoundKey, MainMenu.ConsentKey])
                Run.Preferences.Delete(key);
            Open(m_ThanksForPlayingGame);
        }

        m_LevelText.text = $"{GameController_Baloon.Won + 1}";
    }

    private void Open(GameObject panel)
    {
        (m_Hud.Shown, panel.Shown, feast.Shown, dim.Object.Shown) = (false, true, true, true);
        dim.colour = dim.colour.Fade(0);
        dim.TweenOpacity(Dimness, OpenTime);
        panel.TweenScale(new Vector3(0, 0, 1), OpenTime).Eased(Ease.OutBack).Inward();
        Start(TakeTouches(panel));
    }

    private static IEnumerator<Wait> TakeTouches(GameObject panel)
    {
        panel.TakeTouches(false);
        yield return Wait.Seconds(GrowTime);
        panel.TakeTouches(true);
    }
}
