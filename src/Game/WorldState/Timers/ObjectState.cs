using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Timers;

public enum ObjectStatus { Raw, Ripe, Dead }

/// <summary>Something that ripens, is picked, withers and grows again.</summary>
public sealed class ObjectState : Component
{
    public ObjectStatus objectStatus;

    /// <summary>It grows by the device's clock, not by game time.</summary>
    public bool deviceTimer;

    /// <summary>Game seconds until it is ripe.</summary>
    public double rawStateTimer;

    /// <summary>Game seconds until it begins to grow again.</summary>
    public double deadStateTimer;

    public DateTimeClass rawStateTimerData = new();
    public DateTimeClass deadStateTimerData = new();
    public string rawStateName = "";
    public string ripeStateName = "";
    public string deadStateName = "";
    public ActionList? actionListToRunInRipeState;
    public ActionList? interactionToRunInRipeState;

    /// <summary>Game time of the last change.</summary>
    internal double currentTimer;

    /// <summary>The same on the device's clock, in UTC.</summary>
    internal DateTime resetDateTime;

    public ObjectStatus CurrentObjectStatus => objectStatus;

    /// <summary>The story changes it: it is picked, for instance.</summary>
    public void SetObjectState(ObjectStatus state)
    {
        Enter(state);
        if (deviceTimer)
            Run.Log.Write($"Date Time in Minutes to reactivate {resetDateTime:u}");
        Object.PlayState(deadStateName);
    }

    /// <summary>The same by number: 0 raw, 1 ripe, 2 dead.</summary>
    [Callable]
    public void SetObjectState(int state) => SetObjectState((ObjectStatus)state);

    [Callable]
    public void RunActionListOrInteractionForRipeState() => (actionListToRunInRipeState ?? interactionToRunInRipeState)?.Play();

    [Callable]
    public void EnableCheatsForActivity()
    {
        Object.FindBelow<Hotspot>()?.Enabled = true;
        objectStatus = ObjectStatus.Ripe;
    }

    protected override void OnFirstFrame() => Start(Settle());

    protected override void OnFrame()
    {
        if (objectStatus == ObjectStatus.Dead && HasPassed(deadStateTimer, deadStateTimerData))
        {
            Enter(ObjectStatus.Raw);
            Object.PlayState(rawStateName);
        }

        if (objectStatus != ObjectStatus.Raw || !HasPassed(rawStateTimer, rawStateTimerData))
            return;

        Enter(ObjectStatus.Ripe);
        Object.PlayState(ripeStateName);
        RunActionListOrInteractionForRipeState();
    }

    private IEnumerator<Wait> Settle()
    {
        yield return Wait.Seconds(ActivityReadiness.SettlingTime);
        if (objectStatus != ObjectStatus.Dead)
            Object.PlayState(objectStatus == ObjectStatus.Ripe ? ripeStateName : rawStateName);
    }

    private bool HasPassed(double gameSeconds, DateTimeClass length) =>
        deviceTimer ? length.IsOver(ref resetDateTime, Run.Clock.UtcNow) : Run.Clock.GameTime > currentTimer + gameSeconds;

    private void Enter(ObjectStatus status)
    {
        objectStatus = status;
        if (deviceTimer)
            resetDateTime = Run.Clock.UtcNow;
        else
            currentTimer = Run.Clock.GameTime;
    }
}
