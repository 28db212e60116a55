namespace Lumenwise.Game.Journal;

/// <summary>A length of time on the device's clock, counted in one unit: the first that is set, of days, hours, minutes and seconds.</summary>
public sealed class DateTimeClass : IChecked
{
    public bool hours;
    public bool days;
    public bool minutes;
    public bool seconds;
    public DateTimeData dateTime = new();

    private float Amount => Util.ReturnTime(days, hours, minutes, seconds, dateTime);

    /// <summary>
    /// Whether more than this has passed since then. Without a unit it never has. A moment that lies ahead, because the clock was wrong and has been
    /// put right, becomes now: nothing rests for years.
    /// </summary>
    public bool IsOver(ref DateTime since, DateTime now)
    {
        if (since > now)
            since = now;
        return Util.IsTimerExceeded(days, hours, minutes, seconds, now - since, Amount);
    }

    public IEnumerable<string> FindMistakes() =>
        Amount == 0 && dateTime is not { days: 0, hours: 0, minutes: 0, seconds: 0 } ? ["a length of time needs its unit, such as \"minutes\": true"] : [];
}

public sealed class DateTimeData
{
    public int days;
    public int hours;
    public int minutes;
    public int seconds;
}
