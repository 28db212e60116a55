namespace Lumenwise.Engine.Time;

/// <summary>Time zones by the ids that one system gives them, on every system.</summary>
public static class TimeZones
{
    /// <summary>Finds "Pacific Standard Time", for instance.</summary>
    public static TimeZoneInfo Find(string id) => id == "Pacific Standard Time" ? MakePacific(id) : TimeZoneInfo.FindSystemTimeZoneById(id);

    // Made here, since a small system may lack the tables: summer lasts from the second Sunday in March to the first in November.
    private static TimeZoneInfo MakePacific(string id)
    {
        var twoAtNight = new DateTime(1, 1, 1, 2, 0, 0);
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(
            new DateTime(2007, 1, 1),
            DateTime.MaxValue.Date,
            TimeSpan.FromHours(1),
            TimeZoneInfo.TransitionTime.CreateFloatingDateRule(twoAtNight, month: 3, week: 2, DayOfWeek.Sunday),
            TimeZoneInfo.TransitionTime.CreateFloatingDateRule(twoAtNight, month: 11, week: 1, DayOfWeek.Sunday));
        return TimeZoneInfo.CreateCustomTimeZone(id, TimeSpan.FromHours(-8), id, id, "Pacific Daylight Time", [summer]);
    }
}
