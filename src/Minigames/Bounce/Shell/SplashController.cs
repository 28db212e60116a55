namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>A greeting that leads on by itself.</summary>
public sealed class splControl : Component
{
    internal const string Menu = "Main_Menu";

    private const double GreetingTime = 4;

    protected override void OnCreated() => Start(LeadOn());

    private IEnumerator<Wait> LeadOn()
    {
        yield return Yielders.Get(GreetingTime);
        Run.Scenes.Open(Menu);
    }
}

/// <summary>For whoever doesn't want to wait.</summary>
public sealed class SplashController : Component
{
    [Callable]
    public void DoJoinGame() => Run.Scenes.Open(splControl.Menu);
}
