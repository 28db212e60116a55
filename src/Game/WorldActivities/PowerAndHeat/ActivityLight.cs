namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>One lamp of the light game, on the side that shows or on the side that is tapped.</summary>
public sealed class ActivityLight : Component
{
    private const double SwellTime = 0.14;
    private const float Swell = 1.25f;

    public bool transmitter;
    public bool reciever;
    public int transmitterID;
    public int recieverID;
    public required Art defaultSprite;
    public required Art glowSprite;

    /// <summary>Heard when it lights up, each lamp with its own note.</summary>
    public Clip? sound;

    private LightMatch game = null!;
    private float size;

    [Callable]
    public void LightSelected()
    {
        Light(true);
        Object.Get<Hotspot>()!.Enabled = false; // no lamp is asked for twice
        game.AnswerEntered(recieverID);
    }

    internal void Blink(int times) => Start(BlinkOn(times), anew: true);

    internal void Rest()
    {
        Stop(nameof(BlinkOn));
        Object.Get<Picture>()!.art = defaultSprite;
    }

    /// <summary>It wants to be touched, if it still can be.</summary>
    internal void Beckon()
    {
        if (Object.Get<Hotspot>() is { Enabled: true })
            Grow();
    }

    protected override void OnCreated()
    {
        size = Object.Scale.X;
        game = Object.Above<LightMatch>()!;
    }

    // One that lights up alone is to be noticed.
    private void Light(bool isAlone)
    {
        Object.Get<Picture>()!.art = glowSprite;
        if (!isAlone)
            return;

        Grow();
        Run.Sound.Play(sound);
    }

    private void Grow()
    {
        Object.CompleteTweens();
        Object.TweenScale(size * Swell, SwellTime).Eased(Ease.OutQuad).Yoyo(2);
    }

    private IEnumerator<Wait> BlinkOn(int times)
    {
        for (var i = 0; i < times; i++)
        {
            Light(isAlone: times == 1);
            yield return Wait.Seconds(game.blinkTime);
            Object.Get<Picture>()!.art = defaultSprite;
            yield return Wait.Seconds(game.blinkTime);
        }
    }
}
