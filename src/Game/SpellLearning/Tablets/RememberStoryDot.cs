/*
 * Keeps a dot's two flags and its waking distance, which the Sparkle methods and Completed change
 * during play.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.SpellLearning.Tablets;

public sealed class StoryDotData : RememberData
{
    public bool active;
    public bool complete;
    public float activeDistance;
}

public sealed class RememberStoryDot : RememberSibling<StoryDot, StoryDotData>
{
    protected override void Save(StoryDotData data) =>
        (data.active, data.complete, data.activeDistance) =
        (Sibling.active, Sibling.complete, Sibling.activeDistance);

    /// <summary>
    /// After Completed the distance comes back as 0, and no distance is below 0: the dot stays off.
    /// </summary>
    protected override void Restore(StoryDotData data) =>
        (Sibling.active, Sibling.complete, Sibling.activeDistance) =
        (data.active, data.complete, data.activeDistance);
}
