using System.Collections.Immutable;
using System.Globalization;

namespace Lumenwise.Game.Journal;

// Moments and lengths of time on the device's clock.
public static partial class Util
{
    // As most countries write them.
    private static readonly ImmutableArray<string> dayFirst = [.. from mark in "./-" from time in new[] { "", " H:mm", " H:mm:ss" } select $"d{mark}M{mark}yyyy{time}"];

    /// <summary>Whether more than this many of the unit have passed since then, both in UTC.</summary>
    public static bool IsDeviceTimerExceeded(bool days, bool hours, bool minutes, bool seconds, DateTime dateTimeToCheck, float valueToExceed) =>
        IsTimerExceeded(days, hours, minutes, seconds, Run.Current.Clock.UtcNow - dateTimeToCheck, valueToExceed);

    /// <summary>The same in local time.</summary>
    public static bool IsCurrentDeviceTimerExceeded(bool days, bool hours, bool minutes, bool seconds, DateTime dateTimeToCheck, float valueToExceed) =>
        IsTimerExceeded(days, hours, minutes, seconds, Run.Current.Clock.Now - dateTimeToCheck, valueToExceed);

    public static float ReturnTime(bool days, bool hours, bool minutes, bool seconds, DateTimeData data) =>
        days ? data.days : hours ? data.hours : minutes ? data.minutes : seconds ? data.seconds : 0;

    /// <summary>As decimal text: so moments are stored.</summary>
    public static string GetCurrentUnixTimeMilliseconds() => ToUnixMilliseconds(Run.Current.Clock.UtcNow);

    public static string ToUnixMilliseconds(DateTime utc) =>
        new DateTimeOffset(DateTime.SpecifyKind(utc, DateTimeKind.Utc)).ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);

    /// <summary>In UTC. Takes milliseconds, and the date texts of older saves.</summary>
    public static DateTime ToUtc(string moment)
    {
        if (!long.TryParse(moment, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var milliseconds))
            milliseconds = GetUnixMillisecondsFromDateTimeString(moment);
        return DateTimeOffset.FromUnixTimeMilliseconds(Math.Clamp(milliseconds, DateTimeOffset.MinValue.ToUnixTimeMilliseconds(), DateTimeOffset.MaxValue.ToUnixTimeMilliseconds())).UtcDateTime;
    }

    /// <summary>In local time.</summary>
    public static DateTime ConvertMillisecondsToDateTime(string milliseconds) => TimeZoneInfo.ConvertTimeFromUtc(ToUtc(milliseconds), Run.Current.Clock.Zone);

    /// <summary>A date without an offset is in local time. 0 for no text, and for the text of no date.</summary>
    public static long GetUnixMillisecondsFromDateTimeString(string dateTime)
    {
        dateTime = WithYearFirst(dateTime);
        if (!DateTimeOffset.TryParse(dateTime, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var moment) || moment.Year == 1)
            return 0;

        var isLocal = DateTime.Parse(dateTime, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind).Kind == DateTimeKind.Unspecified;
        return moment.ToUnixTimeMilliseconds() - (isLocal ? (long)Run.Current.Clock.Zone.GetUtcOffset(moment.DateTime).TotalMilliseconds : 0);
    }

    // Each device wrote dates in its own way. With dots the day comes first; else where it can't be a month.
    private static string WithYearFirst(string date)
    {
        var isDayFirst = DateTime.TryParseExact(date, [.. dayFirst], CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            && (date.Contains('.') || !DateTime.TryParse(date, CultureInfo.InvariantCulture, out _));
        return isDayFirst ? $"{day:s}" : date;
    }

    internal static string ShortDate(DateTime date) => date.ToString("d", CultureInfo.InvariantCulture);

    internal static bool IsTimerExceeded(bool days, bool hours, bool minutes, bool seconds, TimeSpan passed, float value) =>
        days ? passed.TotalDays > value
        : hours ? passed.TotalHours > value
        : minutes ? passed.TotalMinutes > value
        : seconds && passed.TotalSeconds > value;
}
