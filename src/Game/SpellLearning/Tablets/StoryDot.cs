using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.SpellLearning.Tablets;

/// <summary>Marks a place that has a story. It wakes when the knight is near.</summary>
public sealed class StoryDot : Component
{
    private const float Near = 7;
    private const float Far = 17;

    /// <summary>The story was unlocked.</summary>
    public bool active;

    /// <summary>The story was read.</summary>
    public bool complete;

    /// <summary>Units from which on it wakes. 0: never.</summary>
    public float activeDistance;

    /// <summary>It wakes even if there is nothing to do here now.</summary>
    public bool doNotCheckForActivityReadiness;

    // How it looks, by the names of its pictures or of its animations.
    public string idleClipName = "idle";
    public string workingClipName = "near";
    public string unlockedClipName = "unlocked";

    private string look = "";

    /// <summary>In units, as it was in this frame.</summary>
    public float DistanceFromPlayer { get; private set; }

    [Callable] public void SparkleOn() => activeDistance = Near;
    [Callable] public void SparkleOnFar() => activeDistance = Far;
    [Callable] public void SparkleOff() => activeDistance = 0;
    [Callable] public void StoryUnlocked() => active = true;
    [Callable] public void Completed() => (complete, activeDistance) = (true, 0);
    [Callable] public void EnableCheatsForActivity() => active = true;

    /// <summary>Some lists tell a dot how it shall rest. It knows by itself.</summary>
    [Callable] public void StoryEnabled(string dotIdle = "") { }

    protected override void OnFrame()
    {
        if (Run.Newest<Player>() is not { } player)
            return;

        DistanceFromPlayer = Object.DistanceTo(player);
        var isNear = DistanceFromPlayer < activeDistance;
        if (isNear && (doNotCheckForActivityReadiness || Object.Get<ActivityReadiness>() is not { currentActivityState: ActivityState.NotReady }))
            Turn(true, active ? unlockedClipName : workingClipName);
        else if (isNear || DistanceFromPlayer > activeDistance)
            Turn(false, complete && doNotCheckForActivityReadiness && look.Length > 0 ? look : idleClipName);
    }

    private void Turn(bool isOn, string state)
    {
        if (Object.Get<Hotspot>() is { } hotspot && hotspot.Enabled != isOn)
            hotspot.Enabled = isOn;
        if (state != look)
            Object.PlayState(look = state);
    }
}
