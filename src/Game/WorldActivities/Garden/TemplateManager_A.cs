namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Something that takes its time, with a bar that grows: step by step, once a game second, also while the player is elsewhere.</summary>
public sealed class TemplateManager_A : Component
{
    private const double PulseTime = 0.5;

    public bool isActivityStarted;
    public bool isActivityCompleted;

    /// <summary>Game seconds that have passed.</summary>
    public float currentTime;

    /// <summary>How much the bar grows in a second.</summary>
    public float increaseFactor;

    /// <summary>The game second in which it began.</summary>
    public float processStartTime;

    /// <summary>Game seconds in all.</summary>
    public float activityDuration;

    public string activityCompletedMessage = "";
    public string animClipName = "";
    public Picture? loadingBar;
    public Picture? loadingBarBG;

    /// <summary>Played at the end. It is told the object, the message, the animation, and who plays that.</summary>
    public ActionList? enableActivityCompletion;

    /// <summary>None for the object itself.</summary>
    public GameObject? objectAnimator;

    public Color defaultColor = Color.White;
    public Color inProgressColor = Color.White;

    private bool isTimerAlreadyRunning;
    private float localScale = 1;

    /// <summary>How high the bar is.</summary>
    public float CurrentScale
    {
        get;
        set
        {
            field = value;
            if (loadingBar.Exists())
                loadingBar.Object.Scale = loadingBar.Object.Scale with { Y = value };
        }
    }

    /// <summary>Begins, and takes so many seconds.</summary>
    [Callable]
    public void StartProcess(int timer)
    {
        Stop(nameof(Grow));
        (activityDuration, increaseFactor, currentTime) = (timer, localScale / timer, 0);
        CurrentScale = 0;
        (isActivityStarted, isActivityCompleted, isTimerAlreadyRunning) = (true, false, false);
        processStartTime = MathF.Floor((float)Run.Clock.GameTime);
        if (loadingBar is null)
            return;

        loadingBar.colour = inProgressColor;
        loadingBar.TweenColour(defaultColor, PulseTime).Eased(Ease.Linear).Yoyo();
    }

    [Callable]
    public void CheckScaleValue()
    {
        increaseFactor = localScale / activityDuration;
        currentTime = 0;
        processStartTime = (float)Run.Clock.GameTime;
        isActivityStarted = true;
    }

    [Callable]
    public void EnableCheatsForActivity() => Object.Get<Hotspot>()?.Enabled = true;

    protected override void OnEnabled()
    {
        localScale = loadingBarBG?.Object.Scale.Y ?? 1;
        isTimerAlreadyRunning = false;
        ShowBars(false);
    }

    protected override void OnFrame()
    {
        if (!isActivityStarted || isActivityCompleted || isTimerAlreadyRunning)
            return;

        // Whatever has passed while the player was away counts, once.
        currentTime = MathF.Max(currentTime, MathF.Floor((float)Run.Clock.GameTime) - processStartTime);
        isTimerAlreadyRunning = true;
        if (activityDuration <= currentTime)
            Complete();
        else
            Start(Grow());
    }

    private IEnumerator<Wait> Grow()
    {
        ShowBars(true);
        CurrentScale = currentTime * increaseFactor;
        while (currentTime < activityDuration)
        {
            yield return Wait.Seconds(1);
            currentTime++;
            CurrentScale = MathF.Min(localScale, currentTime * increaseFactor);
        }

        Complete();
    }

    private void Complete()
    {
        (currentTime, processStartTime, isActivityCompleted) = (0, 0, true);
        ShowBars(false);
        loadingBar?.StopTweens();
        loadingBar?.colour = defaultColor;
        Run.Log.Write("Activity timer completed");
        enableActivityCompletion?.Play([Object, activityCompletedMessage, animClipName, objectAnimator ?? Object]);
    }

    private void ShowBars(bool areShown)
    {
        loadingBar?.Object.Shown = areShown;
        loadingBarBG?.Object.Shown = areShown;
    }
}
