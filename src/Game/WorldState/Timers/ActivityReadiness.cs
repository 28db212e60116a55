using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Timers;

public enum ActivityState { Ready, NotReady }

/// <summary>Something to do that rests for a while afterwards.</summary>
public sealed class ActivityReadiness : Component
{
    /// <summary>Game seconds after a scene has come until it shows how things are: by then saved states are back.</summary>
    internal const double SettlingTime = 0.2;

    public ActivityState currentActivityState;

    /// <summary>No timer wakes it.</summary>
    public bool activateBasedOfReadinessOnly;

    /// <summary>It rests by the device's clock, not by game time.</summary>
    public bool deviceTimer;

    /// <summary>Whoever touches it while it rests is told why nothing comes.</summary>
    public bool answersAtRest;

    public bool isColliderPresent;
    public Collider? objectCollider;

    /// <summary>Game seconds of rest.</summary>
    public double activateTimer;

    public DateTimeClass timerData = new();
    public bool RunInteractionOnStart;
    public ActionList? interactionToRun;
    public string animationClipWhenActive = "";
    public string animationClipWhenInActive = "";

    /// <summary>Game time of the last change.</summary>
    internal double currentTimer;

    /// <summary>The same on the device's clock, in UTC.</summary>
    internal DateTime resetDateTime;

    public ActivityState CurrentActivityState => currentActivityState;

    private Hotspot? Hotspot => Object.Get<Hotspot>();

    /// <summary>It is used up: from now on it rests.</summary>
    [Callable]
    public void ActivityComplete()
    {
        Rest();
        if (answersAtRest || Hotspot is { Enabled: true })
            Switch(false);
    }

    [Callable]
    public void ActivityStart()
    {
        currentActivityState = ActivityState.Ready;
        ShowReady();
    }

    [Callable]
    public void ActivityPause()
    {
        (activateBasedOfReadinessOnly, currentActivityState) = (true, ActivityState.NotReady);
        Object.PlayState(animationClipWhenInActive);
        if (Hotspot is { Enabled: true })
            Switch(false);
    }

    [Callable]
    public void ActivityResume() => activateBasedOfReadinessOnly = false;

    [Callable]
    public void EnableCheatsForActivity() => ActivityStart();

    /// <summary>Stands in older lists. It does nothing.</summary>
    [Callable]
    public void SetTimer() { }

    /// <summary>Stands in older lists. It does nothing.</summary>
    [Callable]
    public void DebugTimer() { }

    protected override void OnFirstFrame() => Start(Settle());

    protected override void OnFrame()
    {
        if (activateBasedOfReadinessOnly || currentActivityState == ActivityState.Ready || !IsRested)
            return;

        Note();
        ActivityStart();
        Object.Get<ActivityAnnouncer>()?.playerInRange = false;
    }

    private bool IsRested => deviceTimer ? timerData.IsOver(ref resetDateTime, Run.Clock.UtcNow) : Run.Clock.GameTime > currentTimer + activateTimer;

    private IEnumerator<Wait> Settle()
    {
        yield return Wait.Seconds(SettlingTime);
        if (currentActivityState == ActivityState.Ready)
        {
            ShowReady();
            yield break;
        }

        Object.PlayState(animationClipWhenInActive);
        Switch(false);
    }

    private void Rest()
    {
        Note();
        currentActivityState = ActivityState.NotReady;
    }

    private void Note()
    {
        if (deviceTimer)
            resetDateTime = Run.Clock.UtcNow;
        else
            currentTimer = Run.Clock.GameTime;
    }

    private void ShowReady()
    {
        Object.PlayState(animationClipWhenActive);
        Switch(true);
        if (RunInteractionOnStart)
            interactionToRun?.Play();
    }

    private void Switch(bool isOn)
    {
        Hotspot?.Enabled = isOn || answersAtRest;
        if (isColliderPresent && objectCollider.Exists())
            objectCollider.Enabled = isOn;
    }
}
