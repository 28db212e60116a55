namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A sad face that comes and goes. A finger that rests on it long enough cheers it up.</summary>
public abstract class Frown : Component
{
    private const double PulseTime = 0.5;
    private const int Pulses = 4;
    private const double ShortestRest = 1;
    private const double LongestRest = 3;

    // How it wriggles while it is held: degrees, and seconds from one side to the other.
    private const float Wriggle = 9;
    private const double WriggleTime = 0.09;

    /// <summary>Seconds that it wants to be held.</summary>
    public double clickTimer = 1;

    // How large it is: at rest, at its largest while it waits, and at the end of being held.
    public float startScaleValue = 1;
    public float initialScaleValue = 1.15f;
    public float endScaleValue = 0.4f;

    // How it is coloured, and what it turns to while it is held.
    public Color startColor = Color.White;
    public Color endColor = Color.White;

    /// <summary>Heard as it comes.</summary>
    public Clip? tweenSFX;

    /// <summary>Heard when it smiles, higher each time.</summary>
    public Clip? popSFX;

    /// <summary>Tells whoever only taps it.</summary>
    public ActionList? letGo;

    private bool clicked;
    private double currentTimer;
    private double held; // by the last touches
    private int tries;
    private Tween? currentTween;
    private Tween? wriggling;
    private Voice? giggle;
    private bool isCheered;

    protected Picture Face => Object.Get<Picture>()!;

    /// <summary>Whether it can be cheered up now.</summary>
    protected virtual bool IsAwake => true;

    /// <summary>How many have smiled before it.</summary>
    protected abstract int SmilesBefore { get; }

    /// <summary>A finger is on it: the longer it stays, the smaller the sorrow.</summary>
    [Callable]
    public void ClickedOnFrown()
    {
        if (!IsAwake || isCheered || !Face.Enabled)
            return;

        // Not everybody understands "longer". From the fourth time on short touches add up: who only taps cheers it up, too.
        (clicked, currentTimer) = (true, Run.Clock.GameTime - (++tries > 3 ? held : 0));
        Tween(Object.TweenScale(endScaleValue, clickTimer).Eased(Ease.Linear));
        Face.TweenColour(endColor, clickTimer).Eased(Ease.Linear);
        Object.Turn = -Wriggle;
        wriggling = Object.TweenTurn(Wriggle, WriggleTime).Eased(Ease.InOutSine).Yoyo();
        if (Run.Content.Find<Clip>("giggle") is { } sound)
            giggle = Run.Sound.Play(sound);
    }

    /// <summary>Shows it for a moment, or hides it for a while; then it goes on by itself.</summary>
    [Callable]
    public void FrownFaceToggle(bool state)
    {
        Stop(nameof(ComeAgain));
        isCheered = false;
        Face.Enabled = state;
        Object.Get<Hotspot>()!.Enabled = state;
        if (!state)
        {
            Start(ComeAgain());
            return;
        }

        Run.Sound.Play(tweenSFX);
        Pulse();
    }

    protected void Hide()
    {
        Stop(nameof(ComeAgain));
        currentTween?.Stop();
        Face.Enabled = false;
        Object.Get<Hotspot>()!.Enabled = false;
    }

    protected override void OnFrame()
    {
        if (!clicked)
            return;

        if (Run.Clock.GameTime > currentTimer + clickTimer)
        {
            (clicked, isCheered, held, tries) = (false, true, 0, 0);
            HoldStill();
            letGo?.Stop(); // that is known now
            Run.Log.Write("frowny time done!");
            Run.Content.Template("effect/stars")?.FlyOff(Run.Scenes.Current, Object.WorldPosition);
            currentTween?.Stop();
            Object.Get<Hotspot>()!.Enabled = false;
            Run.Sound.Play(popSFX, streak: SmilesBefore);
            Smile();
        }
        else if (Run.Pointing.FingerOn(Object) is null)
        {
            (clicked, held) = (false, Run.Clock.GameTime - currentTimer);
            HoldStill();
            Pulse();
            letGo?.Play();
        }
    }

    /// <summary>It was held long enough.</summary>
    protected abstract void Smile();

    private void Pulse()
    {
        Object.Scale = new Vector3(startScaleValue);
        Face.StopTweens();
        Face.TweenColour(startColor, PulseTime);
        Tween(Object.TweenScale(initialScaleValue, PulseTime).Eased(Ease.Linear).Yoyo(Pulses).Then(() => FrownFaceToggle(false)));
    }

    private void HoldStill()
    {
        wriggling?.Stop();
        giggle?.Stop();
        Object.Turn = 0;
    }

    private void Tween(Tween next)
    {
        currentTween?.Stop();
        currentTween = next;
    }

    private IEnumerator<Wait> ComeAgain()
    {
        yield return Wait.Seconds(ShortestRest + Run.Random.NextDouble() * (LongestRest - ShortestRest));
        FrownFaceToggle(true);
    }
}
