namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>A bar that fills by itself while something works.</summary>
public sealed class LoadingBarDisplay : Component
{
    public required GameObject loadingBarObject;

    /// <summary>Game seconds until it is full.</summary>
    public double timeToWait = 1;

    /// <summary>It shows its tea when it is done.</summary>
    public bool isTeaMachine;

    private double currentTimer;

    private Animator? Animator => Object.Get<Animator>() ?? Object.Parent?.Get<Animator>();

    [Callable]
    public void StartProgress()
    {
        loadingBarObject.Shown = true;
        Start(Fill());
    }

    [Callable]
    public void EndProgress()
    {
        if (isTeaMachine)
            Animator?.Play("Tea Machine_Done");
        loadingBarObject.Shown = false;
        currentTimer = 0;
    }

    [Callable]
    public void StartFeedingPlant()
    {
        Object.Get<Picture>()?.Enabled = true;
        Object.Get<Animator>()?.Play("WateringPlant");
    }

    [Callable]
    public void StopFeedingPlant() => Object.Get<Picture>()?.Enabled = false;

    // Once: its own animation may hide and show it.
    protected override void OnCreated()
    {
        loadingBarObject.Shown = false;
        StopFeedingPlant();
    }

    protected override void OnFrame()
    {
        if (!loadingBarObject.IsActive)
            return;

        currentTimer += Run.Clock.FrameTime;
        if (currentTimer < timeToWait)
            return;

        Stop(nameof(Fill));
        EndProgress();
    }

    private IEnumerator<Wait> Fill()
    {
        while (currentTimer < timeToWait)
        {
            Object.FindBelow<Slider>()?.Value = (float)(currentTimer / timeToWait);
            yield return Wait.Seconds(1);
        }
    }
}

/// <summary>A sign that moves while something works.</summary>
public sealed class LoadingProgressDisplay : Component
{
    [Callable]
    public void StartProgress() => Object.Get<Animator>()!.Play("LoadingProgress");

    [Callable]
    public void StopProgress() => Object.Get<Animator>()!.Play("Empty");
}
