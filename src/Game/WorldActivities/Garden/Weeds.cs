/*
 * Decides by the running count of the weed's own activity whether a heart is copied from the
 * prefab and shown.
 */
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A weed. Every third one leaves a heart.</summary>
public sealed class Weeds : Component
{
    private const int WeedsForHeart = 3;

    public GameObject? heartPrefab;
    public bool setPosition;
    public Vector3 localPosition;

    [Callable]
    public void CheckForEnergySpawn()
    {
        // Counts of 3, 6 and 9 pass, and so does 0; without an ActivityType nothing spawns.
        if (Object.Get<ActivityType>() is { } type && ActivityManager.ReturnIndividualActivityCount(type.ActivityName) % WeedsForHeart == 0)
            SpawnHeart();
    }

    [Callable]
    public void SpawnHeart() => heartPrefab?.Copy(Object, setPosition ? localPosition : Vector3.Zero)?.Shown = true;
}
