using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>A small knight asleep: he dreams well while the house is warm, and badly while it is cold.</summary>
public sealed class LanceController : Component
{
    /// <summary>Game seconds left when the next dream begins.</summary>
    private const double Threshold = 0.1;

    public ActionList? putLanceToSleep;
    public ActionList? lanceSweetDreams;
    public ActionList? lanceNightmares;
    public ActionList? regularChat;
    public ActionList? uncomfortableChat;

    /// <summary>Game seconds from one dream to the next, at least and at most.</summary>
    public double dreamMin = 10;

    public double dreamMax = 20;

    /// <summary>Somebody talks to him.</summary>
    public bool isActive;

    /// <summary>He whimpers.</summary>
    public Source? audioSource;

    private double currentTimer;

    [Callable]
    public void ToggleActive()
    {
        isActive = !isActive;
        Object.Get<Hotspot>()?.Enabled = !isActive;
    }

    [Callable]
    public void CheckLanceState()
    {
        (AnnouncementManager.HeatMeterOn ? regularChat : uncomfortableChat)?.Play();
        LanceDreaming();
    }

    [Callable]
    public void LanceUncomfortable()
    {
        Wind();
        lanceNightmares?.Play();
        audioSource?.Play();
    }

    [Callable]
    public void LanceDreaming()
    {
        if (!AnnouncementManager.HeatMeterOn)
        {
            LanceUncomfortable();
            return;
        }

        Wind();
        lanceSweetDreams?.Play();
    }

    protected override void OnEnabled() => LanceDreaming();

    protected override void OnFirstFrame() => putLanceToSleep?.Play();

    protected override void OnFrame()
    {
        if (isActive)
            return;
        if (currentTimer < Threshold)
            LanceDreaming();
        else
            currentTimer -= Run.Clock.FrameTime;
    }

    private void Wind() => currentTimer = dreamMin + Run.Random.NextDouble() * (dreamMax - dreamMin);
}
