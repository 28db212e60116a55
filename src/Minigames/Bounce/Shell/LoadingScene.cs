namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Leads on to the ball that runs.</summary>
public sealed class LoadingScene : BaseLoadingScene
{
    public override void OnPause() { }

    public override void OnResume() { }

    public override void OnPressEscape() { }

    protected override void OnFirstFrame() => Context.LoadLevelAsyn("main", true);
}
