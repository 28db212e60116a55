namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Shows a mark over something to do when the player comes near.</summary>
public sealed class ActivityAnnouncer : Component
{
    private const double FadeTime = 0.1;

    /// <summary>In units, flat.</summary>
    public float announceDistance = 3;

    // What decides whether there is something to do: the first that is set.
    public bool announceBasedOnActivityReadiness;
    public bool announceBasedOnRememberRestart;
    public bool announceBasedOnHotspotEnabled;

    /// <summary>The mark, and where it stands on this object.</summary>
    public required GameObject exclamationObject;

    public Vector3 exclamationObjectPosition;

    /// <summary>It is being done: nothing is shown.</summary>
    public bool isActive;

    internal bool playerInRange;
    private GameObject? exclamation;

    public bool IsPlayerInRange => playerInRange;

    [Callable]
    public void ActivityToggle() => isActive = !isActive;

    [Callable]
    public void EnableActivityAnnouncer(int value)
    {
        if (value is 0 or 1)
            announceBasedOnRememberRestart = value == 1;
    }

    [Callable]
    public void AnnounceAnnouncer() => announceDistance = 7;

    [Callable]
    public void PlayerInRange()
    {
        if (exclamation.Exists())
            exclamation.Destroy(); // it has become ready again while the player stood by
        exclamation = exclamationObject.Copy(Object, exclamationObjectPosition);
        playerInRange = true;
    }

    [Callable]
    public void DestroyAnnouncer() => Start(TakeAway());

    protected override void OnFrame()
    {
        var distance = Object.DistanceTo(Player.Instance);
        if (distance < announceDistance && !isActive)
            Announce();
        else if (distance > announceDistance && playerInRange)
            Withdraw();
    }

    private void Announce()
    {
        if (announceBasedOnActivityReadiness && Object.Get<ActivityReadiness>() is { currentActivityState: ActivityState.Ready })
            Show();
        else if (announceBasedOnRememberRestart)
        {
            if (Object.Get<RememberOnRestart>() is { PresentInRememberActivity: false })
                Show();
        }
        else if (announceBasedOnHotspotEnabled)
        {
            if (Object.Get<Hotspot>() is { Enabled: true })
                Show();
            else if (playerInRange)
                Withdraw();
        }
    }

    private void Show()
    {
        if (!playerInRange)
            PlayerInRange();
    }

    private void Withdraw()
    {
        playerInRange = false;
        DestroyAnnouncer();
    }

    private IEnumerator<Wait> TakeAway()
    {
        var old = exclamation;
        exclamation = null;
        yield return Wait.Seconds(FadeTime);
        old?.Destroy();
    }
}
