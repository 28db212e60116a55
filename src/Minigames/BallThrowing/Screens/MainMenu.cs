namespace Lumenwise.Minigames.BallThrowing.Screens;

public sealed class MainMenu : Component
{
    /// <summary>With three new balls. The levels after it go on where the child was.</summary>
    [Callable]
    public void Play()
    {
        Run.Preferences.Set(InGameUi.LostBalls, 0);
        Curtain.Instance.LeadTo("Level1");
    }

    protected override void OnFirstFrame() => GameSounds.Instance.PlayMusic(0);
}
