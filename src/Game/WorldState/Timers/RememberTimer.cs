/*
 * Saves the sibling's list of times with its two flags, and restores them.
 */
namespace Lumenwise.Game.WorldState.Timers;

public sealed class TimerData : RememberData
{
    public List<double> timers = [];
    public bool timerSet;
    public bool initialSet;
}

public sealed class RememberTimer : RememberSibling<ActivityTimer, TimerData>
{
    protected override void Save(TimerData data) =>
        (data.timers, data.timerSet, data.initialSet) =
        (Sibling.timers, Sibling.timersSet, Sibling.initialSet);

    /// <summary>
    /// The sibling gets a new list, each time passed through Moments.NotLater, so its later changes
    /// to that list do not reach the data.
    /// </summary>
    protected override void Restore(TimerData data)
    {
        (Sibling.timers, Sibling.timersSet, Sibling.initialSet) = ([.. data.timers.Select(Moments.NotLater)], data.timerSet, data.initialSet);
        Run.Log.Write($"Time in LoadData {Run.Clock.GameTime}");
        Run.Log.Write("Loading Data from Save");
    }
}
