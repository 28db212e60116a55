using Lumenwise.Game.WorldActivities.Carrying;
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Something that comes by every now and then, in game seconds.</summary>
public sealed class SpellActivityTimer : Component
{
    public double activateTimer;

    private double currentTimer;
    private Picture? childSprite;

    /// <summary>Off it goes, until the next time.</summary>
    [Callable]
    public void Leave()
    {
        currentTimer = Run.Clock.GameTime;
        Switch(false);
    }

    protected override void OnEnabled()
    {
        childSprite = Object.FindBelow<Picture>();
        Switch(false);
    }

    protected override void OnFrame()
    {
        if (Run.Clock.GameTime <= currentTimer + activateTimer)
            return;

        currentTimer = Run.Clock.GameTime;
        Switch(true);
    }

    // The picture may be that of the object itself, which must go on.
    private void Switch(bool isOn)
    {
        var hotspot = Object.Get<Hotspot>()!;
        hotspot.Enabled = hotspot.use[0].enabled = isOn;
        if (childSprite is { } picture && picture.Object != Object)
            picture.Object.Shown = isOn;
        else
            childSprite?.Enabled = isOn;
    }
}

/// <summary>Something that can be used again after a while, in game seconds.</summary>
public sealed class Timer_Template_B_C_E : Component
{
    private const double SettlingTime = 0.5;

    public double reActivateTimer;

    private bool activated = true;
    private double deActivateTimer;

    private ActivityTimer Timer => Object.Get<ActivityTimer>()!;
    private HotspotButton Use => Object.Get<Hotspot>()!.use[0];

    /// <summary>It was used: its rest begins.</summary>
    [Callable]
    public void SaveTimer()
    {
        (deActivateTimer, activated, Timer.timersSet) = (Run.Clock.GameTime, false, true);
        Timer.timers = [deActivateTimer];
        Use.enabled = false;
    }

    protected override void OnFirstFrame() => Start(Settle());

    protected override void OnFrame()
    {
        if (!Timer.timersSet || activated || Run.Clock.GameTime <= deActivateTimer + reActivateTimer)
            return;

        (activated, Timer.timersSet, Use.enabled) = (true, false, true);
    }

    private IEnumerator<Wait> Settle()
    {
        yield return Wait.Seconds(SettlingTime);
        if (!Timer.initialSet)
        {
            Timer.initialSet = true;
            SaveTimer();
            yield break;
        }

        activated = !Timer.timersSet;
        Use.enabled = activated;
        if (Timer is { timersSet: true, timers: [var since, ..] })
            deActivateTimer = since;
    }
}

/// <summary>The same for something that keeps several moments, one for each of its rounds.</summary>
public sealed class Timer_TemplateB_C_E : Component
{
    private const double SettlingTime = 0.5;

    public List<double> cycleTimers = [];

    private ActivityTimer Timer => Object.Get<ActivityTimer>()!;

    [Callable]
    public void SaveTimer() => Timer.timersSet = true;

    protected override void OnFirstFrame() => Start(Settle());
    protected override void OnDisabled() => SaveTimer();

    private IEnumerator<Wait> Settle()
    {
        yield return Wait.Seconds(SettlingTime);
        if (!Timer.initialSet)
        {
            (Timer.initialSet, Timer.timersSet) = (true, true);
            Object.Get<Hotspot>()!.use[0].enabled = false;
            cycleTimers = [.. cycleTimers.Select(_ => Run.Clock.GameTime)];
            Timer.timers = [.. cycleTimers];
        }
        else if (Timer.timersSet)
            for (var i = 0; i < Math.Min(Timer.timers.Count, cycleTimers.Count); i++)
                Timer.timers[i] = cycleTimers[i];
    }
}

/// <summary>Something that is there for a while only: so many game seconds after the player came, and for so long.</summary>
public sealed class AnimationHotSpotTimer : Component
{
    public string inactiveAnimationState = "";
    public string activeAnimationState = "";
    public double inactiveTime;
    public double activeTime;

    /// <summary>It can be carried: in the player's hand it is awake.</summary>
    public bool isBoloPart;

    private double currentTime;
    private bool isActive;
    private bool isClicked;

    [Callable]
    public void Clicked() => isClicked = true;

    protected override void OnFirstFrame()
    {
        currentTime = Run.Clock.GameTime;
        Show(false);
    }

    protected override void OnFrame()
    {
        if (!isActive && Object.Get<Hotspot>() is { Enabled: true } hotspot)
            hotspot.Enabled = false; // it may be rested, but it isn't there
        if (isClicked)
            return;

        if (isBoloPart && Object.Get<HandableItem>() is { isChildOfPlayer: true })
        {
            isClicked = true;
            Show(true);
            Object.Get<ActivityReadiness>()?.ActivityComplete();
            return;
        }

        var passed = Run.Clock.GameTime - currentTime;
        var isTime = passed >= inactiveTime && passed < inactiveTime + activeTime;
        if (isTime != isActive)
            Show(isTime);
    }

    // After all others of this frame: whoever was clicked has had his say.
    protected override void OnLateFrame()
    {
        if (!isClicked || !isActive || isBoloPart)
            return;

        Show(false);
        Object.Get<ActivityReadiness>()?.ActivityComplete();
    }

    private void Show(bool isOn)
    {
        isActive = isOn;
        Object.Get<Hotspot>()?.Enabled = isOn;
        Object.PlayState(isOn ? activeAnimationState : inactiveAnimationState);
    }
}
