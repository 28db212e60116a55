namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>An umbrella that wakes when the player comes near, then rests for a while.</summary>
public sealed class BrellaActivity : Component
{
    /// <summary>In units, flat.</summary>
    public float highlightDistance = 2;

    /// <summary>Game seconds for which it is awake, and then can't wake again.</summary>
    public double activeTimer = 10;

    public double inActiveTimer = 10;
    public ActionList? wakeUmbrella;

    private double currentTimer;
    private bool inActive;
    private bool isIdle = true;

    protected override void OnFrame()
    {
        var now = Run.Clock.GameTime;
        if (isIdle && !inActive && Object.DistanceTo(Player.Instance) < highlightDistance)
        {
            (currentTimer, isIdle) = (now, false);
            Object.PlayState("float");
            wakeUmbrella?.Play();
        }

        if (!isIdle && now > currentTimer + activeTimer)
        {
            (currentTimer, inActive, isIdle) = (now, true, true);
            Object.PlayState("idle");
        }

        if (inActive && now > currentTimer + inActiveTimer)
            inActive = false;
    }
}
