using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Lets things happen a real time after the story began them, even if the program was closed in between.</summary>
public sealed class TimedEventManager : Component
{
    public List<TimedEventData> timedEventData = [];

    private List<TimedEventInfo> timedEventInfoList = [];

    /// <summary>All events that were ever begun.</summary>
    public static ref List<TimedEventInfo> TimedEventInfoList => ref TimedEventManager.Instance.timedEventInfoList;

    /// <summary>Begins an event, or begins it anew.</summary>
    [Callable]
    public void TriggerTimeEvent(int index)
    {
        if (index < 0 || index >= timedEventData.Count)
        {
            Run.Log.Write($"There is no timed event {index}.", LogType.Warning);
            return;
        }

        if (timedEventInfoList.Find(known => known.index == index) is not { } entry)
            timedEventInfoList.Add(entry = new TimedEventInfo { index = index });
        (entry.timerStart, entry.startTime) = (true, Util.GetCurrentUnixTimeMilliseconds());
        Keep();
    }

    /// <summary>Lets the event at this place of the list happen now.</summary>
    [Callable]
    public void StopTimeEvent(int position) => OnTimeEventComplete(position);

    public void OnTimeEventComplete(int position)
    {
        if (timedEventInfoList.ElementAtOrDefault(position) is not { } entry)
            return;

        Run.Log.Write($"Timed event of index {entry.index} completed");
        (entry.timerStart, entry.timerCompleted) = (false, false);
        timedEventData.ElementAtOrDefault(entry.index)?.actionListToRun?.Play();
        Keep();
    }

    /// <summary>Stops all events. Nothing happens.</summary>
    [Callable]
    public void ClearTimeEvent()
    {
        foreach (var entry in timedEventInfoList)
            (entry.timerStart, entry.timerCompleted) = (false, false);
    }

    protected override void OnFrame()
    {
        if (!Chronicle.IsLoginCompleted)
            return;

        // A list that an event plays may begin others.
        for (var i = 0; i < timedEventInfoList.Count; i++)
        {
            var entry = timedEventInfoList[i];
            if (!entry.timerStart || timedEventData.ElementAtOrDefault(entry.index) is not { } data)
                continue;

            var start = Util.ToUtc(entry.startTime);
            entry.timerCompleted = data.timer.IsOver(ref start, Run.Clock.UtcNow);
            if (start == Run.Clock.UtcNow)
                entry.startTime = Util.ToUnixMilliseconds(start); // the clock was put back
            if (entry.timerCompleted)
                OnTimeEventComplete(i);
        }
    }

    private static void Keep() => SaveSystem.Instance.Save(0);
}

/// <summary>What happens, and after which time.</summary>
public sealed class TimedEventData
{
    public required DateTimeClass timer;
    public ActionList? actionListToRun;
}

/// <summary>An event under way. Stored: names and order stay.</summary>
public sealed class TimedEventInfo
{
    public int index;
    public bool timerStart;
    public bool timerCompleted;

    /// <summary>In Unix milliseconds.</summary>
    public string startTime = "";
}
