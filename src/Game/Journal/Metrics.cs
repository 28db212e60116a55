namespace Lumenwise.Game.Journal;

/// <summary>Measures how the child learns: each attempt, its averages, and the knight's chart made of them.</summary>
public sealed partial class Metrics : Component
{
    /// <summary>Stands for the number of spells while there are none.</summary>
    private const float FactorWithoutSpells = 0.1f;

    /// <summary>What was never measured says so. Stored.</summary>
    internal const string Undefined = "undefined";

    /// <summary>Game seconds from one report of words and of reading aloud to the next.</summary>
    public double fireEventDataTime = 60;

    /// <summary>Something came in between: the time before it counts too.</summary>
    public bool isTimeInterrupt;

    private static readonly PerRun<Action<string, string>?> onChartChanged = new();
    private static readonly PerRun<Func<int>> countSpells = new(() => () => 0);

    /// <summary>An attempt belongs to the knight's chart: its activity's name and id.</summary>
    public static ref Action<string, string>? OnChartChanged => ref onChartChanged.Value;

    /// <summary>Knows how many words are learned.</summary>
    public static ref Func<int> CountSpells => ref countSpells.Value;

    /// <summary>All attempts, oldest first.</summary>
    public static ref List<MetricsInfo> MetricInfo => ref records.Value.MetricInfo;

    public static ref KnightChartsInfo KnightsChartInfo => ref records.Value.KnightsChartInfo;

    /// <summary>Handed from the start of a chat to its pages.</summary>
    public static ref MasteryWithSpellInfo ChatAverageMastery => ref records.Value.ChatAverageMastery;

    public static ref float LockMastery => ref records.Value.LockMastery;

    /// <summary>The number of the attempt under way.</summary>
    public int MetricsInfoIndex { get; set; }

    /// <summary>Game time: it stands still while another window is in front, and nobody thinks about an answer.</summary>
    public float Now => (float)Run.Clock.GameTime;

    public float StartTime { get; set; }
    public float EndTime { get; set; }
    public float BeforeInterruptTime { get; set; }

    internal MetricsInfo Current => MetricInfo[MetricsInfoIndex];
    internal float SpellFactor => KnightsChartInfo.spellsCollected == 0 ? FactorWithoutSpells : KnightsChartInfo.spellsCollected;

    /// <summary>Begins an attempt. The activity adds a test for each of its questions.</summary>
    public void InitMetricsInfo() => Resume(new MetricsInfo());

    /// <summary>Goes on with an attempt that was given up.</summary>
    public void Resume(MetricsInfo attempt)
    {
        attempt.IsUnderWay = true;
        MetricInfo.Add(attempt);
        (MetricsInfoIndex, BeforeInterruptTime) = (MetricInfo.Count - 1, 0);
    }

    /// <summary>Forgets an attempt that was not brought to its end, but for what was missed in it.</summary>
    public void GiveUp(MetricsInfo attempt)
    {
        NoteMissed(attempt);
        MetricInfo.Remove(attempt);
        MetricsInfoIndex = Math.Max(0, MetricInfo.Count - 1);
    }

    /// <summary>Something comes in between. The time until now counts, what follows doesn't: <see cref="StartTime"/> is set anew with the next answers.</summary>
    public void Interrupt()
    {
        EndTime = Now;
        BeforeInterruptTime += EndTime - StartTime;
        isTimeInterrupt = true;
    }

    /// <summary>Ends the attempt: its averages go into the knight's chart.</summary>
    public void FindAverageOfTestObjectProperties(int numberOfTest, bool skipAverage)
    {
        if (!skipAverage && numberOfTest > 0)
        {
            Average(Current, numberOfTest);
            AddToChart(Current);
        }

        CalculateKnightChartInfo();
    }

    public static float CalculateAverageSpeedOfResponse(float sumOfSpeedOfResponse, int numOfTest, string activityName, string activityID)
    {
        var average = sumOfSpeedOfResponse / numOfTest;
        // These ask twice for each answer.
        var isDouble = activityName is nameof(MetricsActivities.SpellLearning) or nameof(MetricsActivities.WizardsTale)
            || activityName == nameof(MetricsActivities.Lock) && activityID == nameof(LockType.FlipperLock);
        return isDouble ? average / 2 : average;
    }

    /// <summary>What all attempts at an activity come to on average; 0 if there was none.</summary>
    public static float CalculateSumOfAverage(MetricsActivities activity, MetricsProperties property)
    {
        var sums = SumsOf(activity);
        return sums.numberOfTimesActivityDone == 0 ? 0 : Util.GetAverageValue((float)sums[property], sums.numberOfTimesActivityDone);
    }

    public void CalculateKnightChartInfo()
    {
        KnightsChartInfo = new KnightChartsInfo
        {
            spellsCollected = CountSpells(),
            spellsCastingSpeed = SumOf(MetricsProperties.SpeedOfResponse),
            spellsCastingAccuracy = SumOf(MetricsProperties.RateOfAccuracy),
            spellsMastery = Util.SpellsMastery(
                CalculateSumOfAverage(MetricsActivities.SpellLearning, MetricsProperties.Mastery),
                CalculateSumOfAverage(MetricsActivities.Lock, MetricsProperties.Mastery),
                CalculateSumOfAverage(MetricsActivities.WizardsTale, MetricsProperties.QualityOfComprehension),
                CalculateSumOfAverage(MetricsActivities.ComplexChat, MetricsProperties.Mastery)),
        };
        if (MetricInfo.Count == 0)
            return;

        MetricsInfoIndex = MetricInfo.Count - 1;
        Current.sumOfAverageTestObjectProperties = [.. Enum.GetValues<MetricsActivities>().Select(Summarise)];
    }

    /// <summary>Points to the knight's chart if it belongs to what was just done.</summary>
    [Callable]
    public void EnableKnightChartIcon()
    {
        // An attempt that was given up is in the list no more.
        if (MetricInfo.ElementAtOrDefault(MetricsInfoIndex) is { } attempt)
            OnChartChanged?.Invoke(attempt.activityName, attempt.activityID);
    }

    /// <summary>Brings the time spent today up to date, and reports it unless it is only noted.</summary>
    public void SetTimeSpentInTheGame(bool isLog)
    {
        if (Run.Story.CreatedProfile.Length == 0)
            return;

        var (spent, today) = (TimeSpentInTheGame, Util.ShortDate(Run.Clock.UtcNow));
        if (spent.dateCollected != today && spent.dateCollected != Undefined)
        {
            TellTimeSpent(); // a computer that only sleeps at night has the game open for days
            records.Value.TimePlayed = 0;
        }

        (spent.timeSpentInTheDay, spent.dateCollected) = (TimeSpan.FromSeconds((long)records.Value.TimePlayed).ToString("c"), today);
        if (!isLog)
            TellTimeSpent();
    }

    protected override void OnFirstFrame()
    {
        Start(NoteTime());
        Start(SendUsage());
    }

    protected override void OnFrame()
    {
        if (!Run.IsAlone)
            records.Value.TimePlayed += Run.Clock.FrameTime;
        if (Run.Input.Events.Exists(happened => happened is FocusEvent { HasFocus: false }))
            SetTimeSpentInTheGame(isLog: false);
    }

    protected override void OnDisabled() => SetTimeSpentInTheGame(isLog: false);

    private static void TellTimeSpent() => Chronicle.Tell($"{Chronicle.Prefix}SessionLength", "SessionLength", "ExitGame", MetricsCategories.TimeSpentInTheGame);

    private static float SumOf(MetricsProperties property) => Util.SpellsCastingSpeed(
        CalculateSumOfAverage(MetricsActivities.SpellLearning, property),
        CalculateSumOfAverage(MetricsActivities.Lock, property),
        CalculateSumOfAverage(MetricsActivities.SpellCaster, property),
        CalculateSumOfAverage(MetricsActivities.ComplexChat, property));

    private static SumOfAverageTestObjectProperties Summarise(MetricsActivities activity) => new()
    {
        activityName = $"{activity}",
        numberOfTimesActivityDone = SumsOf(activity).numberOfTimesActivityDone,
        averageInfo = [.. Enum.GetValues<MetricsProperties>().Select(property => new AverageInfo { propertyName = $"{property}", averageValue = CalculateSumOfAverage(activity, property) })],
    };

    private void Average(MetricsInfo attempt, int count)
    {
        var tests = attempt.testObjProps;
        var mastery = tests.Sum(test => test.mastery);
        if (attempt.activityName != nameof(MetricsActivities.ComplexChat))
        {
            attempt.averageSpeedOfResponse = CalculateAverageSpeedOfResponse(tests.Sum(test => test.speedOfResponse), count, attempt.activityName, attempt.activityID);
            attempt.averageRateOfAccuracy = tests.Sum(test => test.rateOfAccuracy) / count;
            attempt.averageNumberOfRepeats = (float)tests.Sum(test => test.numberOfRepeats) / count;
            attempt.averageMastery = mastery / count;
        }

        if (attempt.activityName == nameof(MetricsActivities.WizardsTale))
            attempt.averageQualityOfComprehension = Util.AverageQualityOfComprehension(mastery, count);
        if (attempt.activityName is nameof(MetricsActivities.WizardsTale) or nameof(MetricsActivities.SpellLearning))
            attempt.individualMastery = Util.ToReportMastery(SpellFactor * mastery / count);
    }

    private IEnumerator<Wait> NoteTime()
    {
        while (true)
        {
            SetTimeSpentInTheGame(isLog: true);
            yield return Wait.Seconds(1);
        }
    }

    private IEnumerator<Wait> SendUsage()
    {
        while (true)
        {
            yield return Wait.Seconds(fireEventDataTime);
            var usage = TextToSpeechButtonUsage;
            usage.rateOfButtonUsage = Util.RateOfButtonUsage(usage.timesButtonIsClicked, usage.opportunitiesToClickButton);
            usage.dateCollected = NumberOfWordsExposedTo.dateCollected = Util.ShortDate(Run.Clock.UtcNow);
            Send(usage.activityName, MetricsCategories.TextToSpeechButtonUsage);
            Send(NumberOfWordsExposedTo.activityName, MetricsCategories.NumberOfWordsExposedTo);
        }
    }

    private static void Send(List<string> activities, MetricsCategories category)
    {
        foreach (var activity in activities)
            Chronicle.Tell(activity, $"{category}", "Analytics", category);
        activities.Clear();
    }
}
