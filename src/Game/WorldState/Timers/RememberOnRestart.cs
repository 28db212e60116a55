/*
 * Tracks whether an object is spent, using a record that ActivityManager holds under the object's
 * name. The first frame reads that record and sets animation, collider object and hotspot to
 * match. After that, an item with turnOffAfterTime is counted down frame by frame and spent when
 * its time is over, unless it is held; other objects are spent only through
 * AddActivityToRestartActivityList.
 */
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Something that can be used once, until the program starts again.</summary>
public sealed class RememberOnRestart : Component
{
    public bool playAnimationBasedOnHotspotState;
    public bool isColliderPresent;

    /// <summary>It is spent after a while, unless the player holds it.</summary>
    public bool turnOffAfterTime;

    public bool isItem;
    public string hotspotOnAnimationState = "";
    public string hotspotOffAnimationState = "";
    public GameObject? colliderObject;

    /// <summary>Game seconds after a scene has come.</summary>
    public double activeTime;

    /// <summary>
    /// Game time from which activeTime is counted; set on enabling and again after each scene load.
    /// </summary>
    private double since;

    /// <summary>It is spent.</summary>
    public bool PresentInRememberActivity { get; private set; }

    private bool IsHeld => turnOffAfterTime && isItem && Object.IsWithPlayer();

    [Callable]
    public void AddActivityToRestartActivityList()
    {
        ActivityManager.AddToRestartState(Object.Name);
        PresentInRememberActivity = true;
    }

    protected override void OnEnabled()
    {
        since = Run.Clock.GameTime;
        Run.Scenes.Loaded += CountAnew;
    }

    /// <summary>
    /// Pairs with the subscription in OnEnabled, so enabling again does not count twice.
    /// </summary>
    protected override void OnDisabled() => Run.Scenes.Loaded -= CountAnew;

    protected override void OnFirstFrame()
    {
        PresentInRememberActivity = ActivityManager.RestartActivitiesState(Object.Name);
        var hotspot = Object.Get<Hotspot>();
        // An unspent object whose hotspot is already on keeps its present look.
        if (!PresentInRememberActivity || hotspot is not { Enabled: true })
            Show(!PresentInRememberActivity);
        if (!PresentInRememberActivity && hotspot is not null)
            hotspot.Enabled = true;
        // Being held wins over being spent: such an item is switched on even if the record says
        // otherwise.
        if (IsHeld)
            Switch(true);
        else if (PresentInRememberActivity && turnOffAfterTime && isItem)
            Switch(false); // its time was over on an earlier visit
    }

    protected override void OnFrame()
    {
        // With activeTime 30 and since 100, the item is spent at 130. Holding does not stop the
        // count, so one put down at 140 is spent on the next frame.
        if (!turnOffAfterTime || !isItem || IsHeld || PresentInRememberActivity || Run.Clock.GameTime - since < activeTime)
            return;

        Switch(false);
        AddActivityToRestartActivityList();
    }

    // The player may have carried it here.
    private void CountAnew() => since = Run.Clock.GameTime;

    private void Switch(bool isOn)
    {
        Object.Get<Hotspot>()?.Enabled = isOn;
        Object.PlayState(isOn ? hotspotOnAnimationState : hotspotOffAnimationState);
    }

    private void Show(bool isOn)
    {
        if (playAnimationBasedOnHotspotState)
            Object.PlayState(isOn ? hotspotOnAnimationState : hotspotOffAnimationState);
        if (isColliderPresent && colliderObject.Exists())
            colliderObject.Shown = isOn;
    }
}
