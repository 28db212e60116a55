namespace Lumenwise.Game.Journal;

// What the knight's chart is made of. The attempts themselves are forgotten when the game ends; what they come to is kept.
public sealed partial class Metrics
{
    /// <summary>The sums of each activity that belongs to the chart and was done.</summary>
    public static ref List<ChartSums> ChartSums => ref records.Value.ChartSums;

    internal static Knowledge Knowledge => Knowledge.Of(ChartSums);

    /// <summary>An attempt was brought to its end: from now on it counts. Once only.</summary>
    internal static void AddToChart(MetricsInfo attempt)
    {
        if (FindActivity(attempt) is not { } activity)
            return;

        var (sums, isAddedUp) = (KeptSumsOf(activity), activity is MetricsActivities.Lock or MetricsActivities.ComplexChat);
        sums.numberOfTimesActivityDone++;
        sums.answers += isAddedUp ? attempt.testObjProps.Count(test => test.rateOfAccuracy > 0) : 1;
        sums.speedOfResponse += isAddedUp ? attempt.testObjProps.Sum(test => test.speedOfResponse) : attempt.averageSpeedOfResponse;
        sums.rateOfAccuracy += isAddedUp ? attempt.testObjProps.Sum(test => test.rateOfAccuracy) : attempt.averageRateOfAccuracy;
        sums.mastery += isAddedUp ? attempt.testObjProps.Sum(test => test.mastery) : activity == MetricsActivities.SpellCaster ? 0 : attempt.averageMastery;
        sums.qualityOfComprehension += activity == MetricsActivities.WizardsTale ? attempt.averageQualityOfComprehension : 0;
        Knowledge.Count(attempt, sums);
        attempt.IsUnderWay = false;
    }

    /// <summary>What a save keeps. The game may end in the middle of an attempt: what was missed there is in it, too.</summary>
    internal static List<ChartSums> GatherChart()
    {
        MetricInfo.FindAll(attempt => attempt.IsUnderWay).ForEach(NoteMissed);
        return ChartSums;
    }

    /// <summary>The chart is as it was when the game was saved.</summary>
    internal static void RestoreChart(List<ChartSums> sums)
    {
        sums.ForEach(Knowledge.Estimate);
        ChartSums = sums;
        Metrics.Instance.CalculateKnightChartInfo();
    }

    // Whoever leaves where he is wrong comes back, and takes another answer.
    private static void NoteMissed(MetricsInfo attempt)
    {
        if (FindActivity(attempt) is { } activity && attempt.testObjProps.Exists(test => test.IsMissed))
            Knowledge.NoteMissed(attempt, KeptSumsOf(activity));
    }

    private static ChartSums KeptSumsOf(MetricsActivities activity)
    {
        var sums = SumsOf(activity);
        if (!ChartSums.Contains(sums))
            ChartSums.Add(sums);
        return sums;
    }

    private static ChartSums SumsOf(MetricsActivities activity) => ChartSums.Find(sums => sums.activityName == $"{activity}") ?? new() { activityName = $"{activity}" };

    /// <summary>Of all locks only three practise words.</summary>
    private static MetricsActivities? FindActivity(MetricsInfo attempt) =>
        attempt.activityID is nameof(LockType.FlipperLock) or nameof(LockType.DyslexicLock) or nameof(LockType.ClickerLock) ? MetricsActivities.Lock
        : Enum.TryParse<MetricsActivities>(attempt.activityName, out var activity) && activity != MetricsActivities.Lock ? activity
        : null;
}
