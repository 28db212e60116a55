namespace Lumenwise.Game.Avatar;

/// <summary>The player's face in a mirror. It is alive: it blinks, and plays about when it is touched. Stands beside an <see cref="AvatarPortrait"/>.</summary>
public sealed class Reflection : Component
{
    // Real seconds: time may stand still before a mirror.
    private const double ShortestLook = 2.5;
    private const double LongestLook = 5;
    private const double Blink = 0.13;
    private const double Fun = 1.3;
    private const double Hop = 0.3;

    private const float Sway = 6; // degrees
    private const float Growth = 0.08f;

    /// <summary>What it does when it is touched, one after the other: emotes.</summary>
    public List<int> fun = [];

    public Clip? funSound;

    private AvatarData face = new();
    private int nextFun;

    /// <summary>What is to be seen in it. By itself it shows what the player has chosen.</summary>
    public AvatarData Face
    {
        get => face;
        set
        {
            face = value;
            Portrait.Draw(face);
        }
    }

    private AvatarPortrait Portrait => Object.Get<AvatarPortrait>()!;

    /// <summary>It pulls a face.</summary>
    [Callable]
    public void PlayAbout()
    {
        Run.Sound.Play(funSound);
        Portrait.Draw(face, fun[nextFun++ % fun.Count]);
        Object.StopTweens();
        Object.ShakeTurn(Sway, Fun, swings: 4).InRealTime();
        Start(LookAround(Fun), anew: true);
    }

    /// <summary>Something about it is new.</summary>
    public void Jump()
    {
        Object.StopTweens();
        Object.ShakeScale(new Vector2(Growth * Object.Scale.Y), Hop, randomness: 0).InRealTime();
    }

    protected override void OnEnabled()
    {
        AvatarManager.OnAvatarChanged += ShowPlayer;
        ShowPlayer();
        Start(LookAround(0));
    }

    protected override void OnDisabled() => AvatarManager.OnAvatarChanged -= ShowPlayer;

    private void ShowPlayer() => Face = AvatarManager.AvatarData[0];

    private IEnumerator<Wait> LookAround(double after)
    {
        yield return Wait.RealSeconds(after);
        while (true)
        {
            Portrait.Draw(face);
            yield return Wait.RealSeconds(ShortestLook + Run.Stage.Chance.NextDouble() * (LongestLook - ShortestLook));
            Portrait.ShutEyes(face);
            yield return Wait.RealSeconds(Blink);
        }
    }
}
