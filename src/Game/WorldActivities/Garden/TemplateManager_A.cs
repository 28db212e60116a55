namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Something to do that takes its time, with a bar that grows.</summary>
public sealed class TemplateManager_A : Component
{
    public bool isActivityStarted;
    public bool isActivityCompleted;
    public float currentTime;
    public float increaseFactor;
    public float processStartTime;
    public float activityDuration;
    public Picture? loadingBar;

    private float currentScale;

    /// <summary>How high the bar is.</summary>
    public float CurrentScale
    {
        get => currentScale;
        set
        {
            currentScale = value;
            if (loadingBar.Exists())
                loadingBar.Object.Scale = loadingBar.Object.Scale with { Y = value };
        }
    }
}
