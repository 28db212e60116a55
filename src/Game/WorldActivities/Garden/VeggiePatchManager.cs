namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Counts the spiky plants that were cut. When there were enough, all clippers hear of it, and it counts anew.</summary>
public sealed class VeggiePatchManager : Component
{
    private static readonly PerRun<Action?> onSpikeyPlantCountReached = new();

    public int spikeyPlantCount = 3;

    private int currentSpikeyPlantCount;

    public static ref Action? OnSpikeyPlantCountReached => ref onSpikeyPlantCountReached.Value;

    [Callable]
    public void IncrementCount()
    {
        if (++currentSpikeyPlantCount != spikeyPlantCount)
            return;

        currentSpikeyPlantCount = 0;
        OnSpikeyPlantCountReached?.Invoke();
    }
}

/// <summary>What cuts them. It has something to do when enough were cut.</summary>
public sealed class ClipperItem : Component
{
    /// <summary>It waits until it is called.</summary>
    public bool runOnDemand;

    public bool runActionListAfterComplete;
    public ActionList? runActionList;
    public bool runInteractiontAfterComplete;
    public ActionList? runInteraction;

    [Callable]
    public void PlayAnimation()
    {
        if (!runOnDemand)
            RunActionListOrInteraction();
    }

    [Callable]
    public void RunActionListOrInteraction()
    {
        if (runActionListAfterComplete && runActionList is not null)
            runActionList.Play();
        else if (runInteractiontAfterComplete)
            runInteraction?.Play();
    }

    protected override void OnEnabled() => VeggiePatchManager.OnSpikeyPlantCountReached += PlayAnimation;
    protected override void OnDisabled() => VeggiePatchManager.OnSpikeyPlantCountReached -= PlayAnimation;
}
