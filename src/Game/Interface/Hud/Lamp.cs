namespace Lumenwise.Game.Interface.Hud;

/// <summary>Hangs over the world, asleep. It wakes and glows when something waits to be found in this place.</summary>
public sealed class Lamp : Component
{
    /// <summary>Game seconds from dim to bright.</summary>
    private const double Breath = 0.75;

    public required Art asleep;
    public required Art awake;

    /// <summary>Lies behind it.</summary>
    public required Image glow;

    public Color glowColor = Color.White;

    /// <summary>Heard when it wakes.</summary>
    public Clip? waking;

    /// <summary>It can be told several times in a frame: the last word counts.</summary>
    public bool IsAwake { get; set; }

    private bool isShownAwake;

    protected override void OnLateFrame()
    {
        if (IsAwake == isShownAwake)
            return;

        isShownAwake = IsAwake;
        Object.Get<Image>()!.art = IsAwake ? awake : asleep;
        Object.Get<Animator>()?.Play("swing", anew: true);
        glow.StopTweens();
        glow.colour = glowColor.Fade(0);
        if (!IsAwake)
            return;

        glow.TweenColour(glowColor, Breath).Eased(Ease.InOutSine).Yoyo();
        Run.Sound.Play(waking);
    }
}
