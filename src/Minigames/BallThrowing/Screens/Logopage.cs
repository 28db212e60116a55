namespace Lumenwise.Minigames.BallThrowing.Screens;

/// <summary>The first picture. The menu follows by itself, or at a tap.</summary>
public sealed class Logopage : Component
{
    private const double Seconds = 4;

    protected override void OnFirstFrame()
    {
        GameSounds.Instance.PlayMusic(0);
        Start(GoOn());
    }

    private IEnumerator<Wait> GoOn()
    {
        var end = Run.Clock.GameTime + Seconds;
        yield return Wait.Until(() => Run.Clock.GameTime >= end || Run.Input.IsPressed && !Run.Pointing.IsTaken(Run.Input.Leader!.Finger));
        Curtain.Instance.LeadTo("MainMenu");
    }
}
