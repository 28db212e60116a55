namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Notices when a picture comes into any camera's view, and when it leaves.</summary>
internal struct Sight
{
    private bool wasInView;

    /// <summary>True when it has just come, false when it has just left, none while all stays as it is. What was never seen has not left.</summary>
    public bool? Look(GameObject thing)
    {
        var isInView = thing.Get<Drawn>() is { IsInView: true };
        if (isInView == wasInView)
            return null;

        wasInView = isInView;
        return isInView;
    }
}
