namespace Lumenwise.Engine.Time;

/// <summary>The run's clock for libraries that wait. What they wait for comes due on the run's thread, whoever asked.</summary>
public sealed class Alarms : TimeProvider
{
    private readonly Clock clock;
    private readonly List<Alarm> set = []; // also the lock: requests set alarms on threads of their own

    internal Alarms(Clock clock) => this.clock = clock;

    public override TimeZoneInfo LocalTimeZone => clock.Zone;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => clock.UtcNow;
    public override long GetTimestamp() => (long)(clock.RealTime * TimestampFrequency);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var alarm = new Alarm(this, () => callback(state));
        alarm.Change(dueTime, period);
        return alarm;
    }

    /// <summary>Rings those that are due, the earliest first. What they set in turn comes in the next frame at the earliest.</summary>
    internal void RingDue()
    {
        if (set.Count == 0)
            return;

        Alarm[] due;
        lock (set)
        {
            if (!set.Exists(static alarm => alarm.IsDue))
                return;

            due = [.. set.Where(alarm => alarm.IsDue).OrderBy(alarm => alarm.Due)];
        }

        foreach (var alarm in due)
            if (alarm.TryTake())
                alarm.Ring();
    }

    private sealed class Alarm(Alarms alarms, Action ring) : ITimer
    {
        private TimeSpan period;

        public Action Ring => ring;
        public double Due { get; private set; }
        public bool IsDue => alarms.clock.RealTime >= Due - Clock.Tolerance;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (alarms.set)
            {
                alarms.set.Remove(this);
                this.period = period;
                Due = alarms.clock.RealTime + dueTime.TotalSeconds;
                if (dueTime >= TimeSpan.Zero)
                    alarms.set.Add(this);
            }

            return true;
        }

        /// <summary>Sets it anew if it rings again and again. False if another alarm has just stopped it.</summary>
        public bool TryTake()
        {
            lock (alarms.set)
            {
                if (!IsDue || !alarms.set.Remove(this))
                    return false;

                if (period > TimeSpan.Zero)
                    Change(period, period);
                return true;
            }
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
