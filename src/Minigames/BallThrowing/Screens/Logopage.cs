namespace Lumenwise.Minigames.BallThrowing.Screens;

/// <summary>The first picture. The menu follows by itself.</summary>
public sealed class Logopage : Component
{
    private const double Seconds = 4;

    protected override void OnFirstFrame() => Start(GoOn());

    private static IEnumerator<Wait> GoOn()
    {
        yield return Wait.Seconds(Seconds);
        Curtain.Instance.LeadTo("MainMenu");
    }
}
