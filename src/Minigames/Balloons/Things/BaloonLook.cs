namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>A balloon's face, and how it sways on its way.</summary>
public sealed class BaloonLook : Component
{
    // In units a second: from here on it flies.
    private const float FlyingSpeed = 0.6f;

    // In degrees, and game seconds.
    private const float Sway = 6;
    private const float SwayTime = 0.2f;

    private const float WobbleSize = 0.12f;
    private const double WobbleTime = 0.5;

    public required Picture picture;

    /// <summary>What sways: the picture hangs on it.</summary>
    public required GameObject hanger;

    /// <summary>Its face while it rests.</summary>
    public required Art rests;

    /// <summary>Its face while it flies, if that is another one.</summary>
    public Art? flies;

    /// <summary>As it is when it has swollen. That picture is shown so much smaller.</summary>
    public Art? full;

    public float fullScale = 1;

    /// <summary>What is seen when it bursts: the bang, then the scraps.</summary>
    public required List<Art> bursts;

    private float turning;

    public bool IsSeen => picture.IsInView;

    /// <summary>It is touched, and likes it.</summary>
    public void Tickle()
    {
        SoundController.Instacne.PlaySound("Tickle");
        Wobble();
    }

    public void Swell()
    {
        if (full is null)
            return;

        (rests, flies) = (full, null);
        picture.Object.Scale = new Vector3(fullScale);
        Wobble();
    }

    public void Wobble()
    {
        var skin = picture.Object;
        skin.CompleteTweens();
        skin.ShakeScale(new Vector2(WobbleSize * skin.Scale.X, -WobbleSize * skin.Scale.Y), WobbleTime, swings: 6, randomness: 0);
    }

    protected override void OnCreated() => picture.art = rests;

    protected override void OnFrame()
    {
        var speed = Object.Get<Body>()!.Velocity;
        picture.art = flies is not null && speed.Length() > FlyingSpeed ? flies : rests;
        var turn = Damping.Follow(hanger.Turn, Math.Clamp(speed.X, -1, 1) * -Sway, ref turning, SwayTime, Run.Clock.FrameTime);
        if (MathF.Abs(turn - hanger.Turn) > 0.01f)
            hanger.Turn = turn;
    }
}
