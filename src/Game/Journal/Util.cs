using System.Text.RegularExpressions;

namespace Lumenwise.Game.Journal;

/// <summary>The formulas of the learning metrics, and what else the whole game computes in the same way.</summary>
public static partial class Util
{
    private const float LongestResponse = 100;
    private const float MostRepeats = 15;

    /// <summary>Above it an answer is mastered.</summary>
    private const float FullMastery = 500;

    private const float LargestReportMastery = 666.6667f;

    // What lies between two bands has no mastery at all.
    private static readonly System.Collections.Immutable.ImmutableArray<Band> bands =
    [
        new(166.68f, 500, 7), new(83.34f, 166.67f, 3), new(51, 83.33f, 1.75f), new(33.34f, 50, 1.5f), new(23.82f, 33.33f, 1.25f), new(1, 23.81f, 1),
    ];

    /// <summary>How long the attempt that ends now took. It uses up the time from before an interruption: ask once.</summary>
    public static float SpeedOfResponse()
    {
        var metrics = Metrics.Instance;
        var seconds = metrics.EndTime - metrics.StartTime;
        if (metrics.isTimeInterrupt)
        {
            seconds += metrics.BeforeInterruptTime;
            (metrics.isTimeInterrupt, metrics.BeforeInterruptTime) = (false, 0);
        }

        return Round(MathF.Min(seconds, LongestResponse));
    }

    public static float RateOfAccuracy(float numOfRepeats) => 1 / MathF.Min(numOfRepeats, MostRepeats);

    public static float Mastery(float rateOfAccuracy, float speedOfResponse) =>
        Round(GetScalesAndCutOffPointsOfMastery(1 / speedOfResponse * rateOfAccuracy));

    public static float GetScalesAndCutOffPointsOfMastery(float mastery)
    {
        var strength = mastery * 1000;
        if (strength > FullMastery)
            return 100;

        foreach (var band in bands)
            if (strength >= band.From && strength <= band.To)
                return strength / band.Scale;

        return 0;
    }

    /// <summary>The mastery of one test of the attempt under way, as parents read it: the lower the better.</summary>
    public static float CalculateMasteryForParentReport(int testObjPropsIndex)
    {
        var (log, metrics) = (Run.Current.Log, Metrics.Instance);
        var mastery = metrics.SpellFactor * metrics.Current.testObjProps[testObjPropsIndex].mastery;
        log.Write($"Mastery after multiply:{mastery}");
        log.Write($"Mastery after checking mastery limit:{MathF.Min(mastery, LargestReportMastery)}");
        mastery = ToReportMastery(mastery);
        log.Write($"Mastery after scale & cutoff:{mastery}");
        return mastery;
    }

    public static float AverageQualityOfComprehension(float sumOfMastery, int numberOfTests) => sumOfMastery / numberOfTests;

    public static float GetAverageValue(float sumOfValue, float numberOfValue) => sumOfValue / numberOfValue;

    public static float SpellsCastingSpeed(float spell, float spellLock, float spellCasting, float complexChat) => spell + spellLock + spellCasting + complexChat;

    public static float SpellsCastingAccuracy(float spell, float spellLock, float spellCasting, float complexChat) => spell + spellLock + spellCasting + complexChat;

    public static float SpellsMastery(float spell, float spellLock, float qualityOfComprehension, float complexChat) => spell + spellLock + qualityOfComprehension + complexChat;

    /// <summary>In whole percent.</summary>
    public static float RateOfButtonUsage(int timesButtonIsClicked, int opportunitiesToClickButton) =>
        opportunitiesToClickButton == 0 ? 0 : timesButtonIsClicked * 100 / opportunitiesToClickButton;

    /// <summary>Each right answer counts less for every wrong one.</summary>
    public static float AccuracyOfResponse(List<int> correctAccuracyValueList, List<int> incorrectAccuracyValueList) => correctAccuracyValueList.Sum(correct =>
        incorrectAccuracyValueList.Count == 0 ? correct : MathF.Abs(correct * (correct - incorrectAccuracyValueList.Sum()) / 100f));

    public static float WizardsTaleV2Mastery(int numberOfCorrectAnswers, int numberOfQuestionScreens) =>
        numberOfCorrectAnswers <= 0 || numberOfQuestionScreens <= 0 ? 0 : (float)numberOfCorrectAnswers / numberOfQuestionScreens;

    public static bool IsValidEmail(string value) => EmailAddress().IsMatch(value);

    /// <summary>Counts blanks: two in a row have an empty word between them.</summary>
    public static int GetWordCount(string sentence) => sentence.Split(' ').Length;

    /// <summary>The names of the spells behind what is there already.</summary>
    public static string SpellsUsed(IEnumerable<Spells> spellList, string spellsUsed) => spellsUsed + string.Join(",", spellList);

    public static float Interpolate(float input, float inputMin, float inputMax, float outputMin, float outputMax) =>
        (input - inputMin) * (outputMax - outputMin) / (inputMax - inputMin) + outputMin;

    internal static float ToReportMastery(float mastery) => (1000 - MathF.Min(mastery, LargestReportMastery)) / 10;

    /// <summary>To two decimals; what lies in the middle goes to the even neighbour.</summary>
    private static float Round(float value) => MathF.Round(value * 100) / 100;

    [GeneratedRegex(@"\A(?:[a-z0-9!#$%&'*+/=?^_`{|}~-]+(?:\.[a-z0-9!#$%&'*+/=?^_`{|}~-]+)*@(?:[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\.)+[a-z0-9](?:[a-z0-9-]*[a-z0-9])?)\Z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex EmailAddress();

    private sealed record Band(float From, float To, float Scale);
}
