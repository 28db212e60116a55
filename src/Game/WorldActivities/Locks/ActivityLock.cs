using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>One kind of lock: its panel on the door.</summary>
public abstract class ActivityLock : Component
{
    protected const string Activity = "Lock";

    private const double PulseTime = 0.25;
    private const float PulseScale = 1.05f;

    public LockType lockType;
    public string directionText = "";

    /// <summary>What happens on the plate takes these on for a moment.</summary>
    public Color successColor = Color.White;

    public Color failureColor = Color.White;

    public Clip? resetButtonSFX;
    public Clip? closeButtonSFX;
    public Clip? unlockPanelSFX;

    /// <summary>Which test of its attempt is measured.</summary>
    public int testObjPropsIndex;

    public bool isLockEnabled;
    public bool isUnlocked;

    [Callable]
    public void EnableLock() => Object.Shown = isLockEnabled = true;

    [Callable]
    public void DisableLock() => Object.Shown = isLockEnabled = false;

    [Callable]
    public void Unlock()
    {
        isUnlocked = true;
        DisableLock();
    }

    [Callable]
    public void Lock() => isUnlocked = false;

    protected static LockManager Manager => LockManager.Instance;
    protected LockStage Stage => Object.Parent!.Get<LockStage>()!;

    /// <summary>Logs a step of the child.</summary>
    protected void Tell(EventLocks step, string spellsUsed = "None") => Chronicle.Tell(Activity, $"{lockType}", $"{step}", spellsUsed);

    /// <summary>Its buttons answer from now on.</summary>
    protected void Wire(Action reset, Action complete)
    {
        Stage.resetButton.Clicked = () =>
        {
            Tell(EventLocks.ResetButton);
            reset();
        };
        Stage.closeButton.Clicked = () =>
        {
            Play(closeButtonSFX);
            Manager.CompleteActionList(true, null);
        };
        Stage.Feast.completeActivityButton.Clicked = () =>
        {
            Stage.Feast.completeActivityButton.Withdraw();
            complete();
        };
    }

    /// <summary>It is open, and the child has seen enough: the story goes on with this list.</summary>
    protected void Complete(ActionList? next)
    {
        Metrics.Instance.FindAverageOfTestObjectProperties(1, skipAverage: true);
        Chronicle.Tell($"{Chronicle.Prefix}{lockType}", $"{EventMetrics.Metrics}", $"{EventMetrics.Metrics}");
        Manager.CompleteActionList(false, next);
    }

    /// <summary>However far it has come: next time it begins clean.</summary>
    protected void Unwire()
    {
        Manager.DropAttempt();
        (Stage.resetButton.Clicked, Stage.closeButton.Clicked, Stage.Feast.completeActivityButton.Clicked) = (null, null, null);
    }

    protected void Leave(LockType other)
    {
        if (other != lockType)
            Object.Shown = false;
    }

    protected void Play(Clip? clip) => Run.Sound.Play(clip);

    /// <summary>The plate beats like a heart, for a second.</summary>
    protected static Tween Beat(GameObject plate)
    {
        plate.StopTweens();
        plate.Scale = Vector3.One;
        return plate.TweenScale(new Vector3(PulseScale, PulseScale, 1), PulseTime).Yoyo(4);
    }
}
