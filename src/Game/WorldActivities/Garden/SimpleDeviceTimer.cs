using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Something that comes back after a time on the device's clock.</summary>
public sealed class SimpleDeviceTimer : Component
{
    /// <summary>Its time runs.</summary>
    public bool deviceTimer;

    public DateTimeClass timerData = new();
    public bool playAnimation;

    /// <summary>None for the object itself.</summary>
    public GameObject? bodyAnimator;

    public string onState = "";
    public string offState = "";
    public bool isColliderPresent;
    public Collider? objectCollider;

    /// <summary>When it was last used, in UTC.</summary>
    public DateTime resetDateTime;

    public DateTime DateTimeToReset { get => resetDateTime; set => resetDateTime = value; }

    private bool isAway;

    /// <summary>It is used up.</summary>
    [Callable]
    public void ActivityComplete()
    {
        resetDateTime = Run.Clock.UtcNow;
        Run.Log.Write($"Date Time in Minutes to reactivate {resetDateTime:u}");
        if (Object.Get<Hotspot>() is { Enabled: true })
            Switch(false);
    }

    // What was used up before the player came back still is.
    protected override void OnFirstFrame()
    {
        if (deviceTimer && resetDateTime != default && !timerData.IsOver(ref resetDateTime, Run.Clock.UtcNow))
            Switch(false);
    }

    protected override void OnFrame()
    {
        if (isAway && deviceTimer && timerData.IsOver(ref resetDateTime, Run.Clock.UtcNow))
            Switch(true);
    }

    private void Switch(bool isOn)
    {
        if (isAway == isOn && playAnimation)
            (bodyAnimator ?? Object).PlayState(isOn ? onState : offState);
        isAway = !isOn;
        Object.Get<Hotspot>()?.Enabled = isOn;
        if (isColliderPresent && objectCollider.Exists())
            objectCollider.Enabled = isOn;
    }
}
