using System.Globalization;

namespace Tallpine;

/// <summary>A gift of coins, some hours after the last one.</summary>
public sealed class DailyRewardManager : Component
{
    public const string NextRewardTimePPK = "TALLPINEGAMES_DAILY_REWARD_TIME";

    private const int Step = 5;

    /// <summary>Marks a time in the form that is stored.</summary>
    private const long LocalTime = long.MinValue;

    public int rewardHours = 6;
    public int rewardMinutes;
    public int rewardSeconds;
    public int minRewardValue = 50;
    public int maxRewardValue = 100;

    private TimeSpan Interval => new(rewardHours, rewardMinutes, rewardSeconds);

    /// <summary>By the device's clock. Whoever never had one gets it now, and so does he whose clock was ahead when he had the last one.</summary>
    public DateTime NextRewardTime
    {
        get
        {
            var stored = Run.Preferences.GetText(NextRewardTimePPK);
            return long.TryParse(stored, CultureInfo.InvariantCulture, out var moment) && (moment & ~LocalTime) <= (Run.Clock.UtcNow + Interval).Ticks
                ? TimeZoneInfo.ConvertTimeFromUtc(new DateTime(moment & ~LocalTime, DateTimeKind.Utc), Run.Clock.Zone)
                : Run.Clock.Now;
        }
    }

    public TimeSpan TimeUntilNextReward => NextRewardTime - Run.Clock.Now;

    public bool CanRewardNow() => TimeUntilNextReward <= TimeSpan.Zero;

    /// <summary>A round number of coins.</summary>
    public int GetRandomReward() => Run.Random.Next(minRewardValue, maxRewardValue + 1) / Step * Step;

    public void ResetNextRewardTime()
    {
        var next = Run.Clock.UtcNow + Interval;
        Run.Preferences.Set(NextRewardTimePPK, (next.Ticks | LocalTime).ToString(CultureInfo.InvariantCulture));
    }
}
