using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks;

public delegate void LockHandler(LockType currentLockType);

/// <summary>The screen of all locks with a panel. Which one it shows stands in the story before it opens.</summary>
public sealed class LockManager : Component
{
    private const int MostRepeats = 15;
    private const float LongestResponse = 10000;

    // In game seconds: whoever only looks in is not measured.
    private const double TimeToSettle = 1;

    private static readonly PerRun<LockHandler?> onLockChanged = new();

    /// <summary>Played when a panel is closed before it is open.</summary>
    public required ActionList actionListOncomplete;

    public required GameObject boltLockPanel;
    public required GameObject chaserLockPanel;
    public required GameObject flipperLockPanel;
    public required GameObject spinnerLockPanel;

    private LockType currentLockType;

    // Its own record: those of other activities are never touched.
    private MetricsInfo? attempt;

    /// <summary>Told before another panel comes.</summary>
    public static ref LockHandler? OnLockChanged => ref onLockChanged.Value;

    /// <summary>Two kinds have no panel here: for them all stays as it is.</summary>
    public LockType CurrentLockType
    {
        get => currentLockType;
        set
        {
            currentLockType = value;
            OnLockChanged?.Invoke(value);
            if (value is >= LockType.BoltLock and <= LockType.SpinnerLock)
                SetLockPanel(value is LockType.BoltLock, value is LockType.ChaserLock, value is LockType.FlipperLock, value is LockType.SpinnerLock);
        }
    }

    /// <summary>Gives the stage back to the story.</summary>
    public void CompleteActionList(bool defaultActionClose, ActionList? actionList) => (defaultActionClose ? actionListOncomplete : actionList)?.Play();

    /// <summary>The lock is open: what that says about the child.</summary>
    public void SetMetrics(LockType lockType, int testObjPropsIndex)
    {
        var metrics = Metrics.Instance;
        if (attempt is null || attempt.testObjProps.ElementAtOrDefault(testObjPropsIndex) is not { } test)
            return;

        metrics.EndTime = WholeSeconds;
        (attempt.activityName, attempt.activityID, attempt.sceneName) = ($"{MetricsActivities.Lock}", $"{lockType}", Run.Scenes.Current.Name);
        test.testName = $"{lockType}";
        test.numberOfRepeats = Math.Min(test.numberOfRepeats + 1, MostRepeats);
        var speed = (metrics.EndTime - metrics.StartTime) / 10 + (metrics.isTimeInterrupt ? metrics.BeforeInterruptTime : 0);
        test.Rate(Math.Min(speed, LongestResponse));
        metrics.MetricsInfoIndex = Metrics.MetricInfo.IndexOf(attempt);
        Metrics.LockMastery = attempt.individualMastery = Util.CalculateMasteryForParentReport(testObjPropsIndex);
        Run.Log.Write($"Individual Mastery {attempt.individualMastery}");
        Run.Log.Write($"Mastery {test.mastery}");
        (metrics.BeforeInterruptTime, metrics.isTimeInterrupt) = (0, false);
        Run.Log.Write($"Metrics setted from {lockType}");
        Metrics.AddToChart(attempt);
        attempt = null;
    }

    /// <summary>From now on the child can answer.</summary>
    internal void StartTime() => Metrics.Instance.StartTime = WholeSeconds;

    /// <summary>The time of this try is kept for the next one.</summary>
    internal void ParkTime()
    {
        var metrics = Metrics.Instance;
        (metrics.EndTime, metrics.isTimeInterrupt) = (WholeSeconds, true);
        metrics.BeforeInterruptTime += (metrics.EndTime - metrics.StartTime) / 10;
        Run.Log.Write($"beforeInterruptTime:{metrics.BeforeInterruptTime}");
    }

    internal void CountRepeat(int testObjPropsIndex)
    {
        if (attempt is not null)
            attempt.testObjProps[testObjPropsIndex].numberOfRepeats++;
    }

    internal void BeginAttempt() => Start(Measure(), anew: true);

    /// <summary>A lock that was left counts nothing.</summary>
    internal void DropAttempt()
    {
        Stop(nameof(Measure));
        if (attempt is not null)
        {
            Metrics.MetricInfo.Remove(attempt);
            Metrics.Instance.isTimeInterrupt = false;
        }

        attempt = null;
    }

    protected override void OnEnabled() => CurrentLockType = (LockType)Run.Story.LockType;

    protected override void OnDisabled() => SetLockPanel(false, false, false, false);

    // In thousandths, as all measures of locks.
    private float WholeSeconds => MathF.Floor(Metrics.Instance.Now) * 1000;

    private void SetLockPanel(bool bolt, bool chaser, bool flipper, bool spinner) =>
        (boltLockPanel.Shown, chaserLockPanel.Shown, flipperLockPanel.Shown, spinnerLockPanel.Shown) = (bolt, chaser, flipper, spinner);

    private IEnumerator<Wait> Measure()
    {
        yield return Wait.Seconds(TimeToSettle);
        var metrics = Metrics.Instance;
        metrics.InitMetricsInfo();
        attempt = metrics.Current;
        attempt.testObjProps.Add(new TestObjectProperties());
    }
}
