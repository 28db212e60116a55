/*
 * Carries a timed activity through a save by copying its progress between the sibling
 * TemplateManager_A and a plain record. Whether its growth is running is not stored, so after a
 * load the sibling's OnFrame picks up a started, unfinished activity and reckons the time that has
 * passed.
 */
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.WorldActivities.Garden;

public sealed class TemplateManager_A_Data : RememberData
{
    public bool isActivityStarted;
    public bool isActivityCompleted;

    /// <summary>Always false: a reward is never restored as taken.</summary>
    public bool isRewardConsumed;

    /// <summary>
    /// Needs processStartTime beside it, for OnFrame takes the larger of this and the seconds since
    /// the start: begun at 100, counted to 20 and loaded at 150, it goes on from 50.
    /// </summary>
    public float currentTime;
    public float increaseFactor;
    public float processStartTime;
    public float currentScale;
    public float activityDuration;
}

public sealed class RememberTemplateManager_A : RememberSibling<TemplateManager_A, TemplateManager_A_Data>
{
    protected override void Save(TemplateManager_A_Data data)
    {
        (data.isActivityStarted, data.isActivityCompleted) = (Sibling.isActivityStarted, Sibling.isActivityCompleted);
        (data.currentTime, data.increaseFactor, data.processStartTime) = (Sibling.currentTime, Sibling.increaseFactor, Sibling.processStartTime);
        (data.currentScale, data.activityDuration) = (Sibling.CurrentScale, Sibling.activityDuration);
    }

    protected override void Restore(TemplateManager_A_Data data)
    {
        Sibling.CurrentScale = data.currentScale; // first, for it sizes the bar
        (Sibling.isActivityStarted, Sibling.isActivityCompleted) = (data.isActivityStarted, data.isActivityCompleted);
        (Sibling.currentTime, Sibling.increaseFactor, Sibling.processStartTime) = (data.currentTime, data.increaseFactor, data.processStartTime);
        Sibling.activityDuration = data.activityDuration;
    }
}
