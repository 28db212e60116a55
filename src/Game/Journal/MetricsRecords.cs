namespace Lumenwise.Game.Journal;

public enum MetricsCategories
{
    AbstractWordsTrained, NumberOfWordsExposedTo, GlossaryUsage, TimeSpentInTheGame, HintButtonUsage, TextToSpeechButtonUsage,
    WordSkillsPraticeSessions, AbstractWordsUsageTest, ReadingComprehension, ReadingComprehensionV2, SpellRecognition,
}

public enum MetricsActivities { SpellLearning, Lock, SpellCaster, WizardsTale, ComplexChat, SessionLength, StoryCard, Feedback, Dialogue }

public enum MetricsProperties { SpeedOfResponse, RateOfAccuracy, Mastery, QualityOfComprehension }

// What is measured. The records are stored and sent: names and order stay.

/// <summary>One attempt at a lesson, lock, tale or chat.</summary>
public sealed class MetricsInfo
{
    public string activityName = Metrics.Undefined;
    public string activityID = Metrics.Undefined;
    public string sceneName = Metrics.Undefined;
    public List<TestObjectProperties> testObjProps = [];
    public float averageSpeedOfResponse;
    public float averageRateOfAccuracy;
    public float averageNumberOfRepeats;
    public float averageMastery;
    public float averageQualityOfComprehension;
    public List<SumOfAverageTestObjectProperties> sumOfAverageTestObjectProperties = [];
    public float individualMastery;
    public MasteryWithSpellInfo masteryWithSpellInfo = new();
    public List<MasteryWithSpellInfo> masteryWithSpellInfoList = [];

    /// <summary>It was begun in this run, and isn't in the chart yet.</summary>
    internal bool IsUnderWay { get; set; }
}

/// <summary>One question of an attempt.</summary>
public sealed class TestObjectProperties
{
    public string testName = Metrics.Undefined;
    public float speedOfResponse;
    public int numberOfRepeats;
    public float rateOfAccuracy;
    public int qualityOfComprehension;
    public float mastery;
    public float individualMastery;

    /// <summary>The child has asked for the solution. Only the chart wants to know.</summary>
    internal bool IsHelped { get; set; }

    /// <summary>An answer was read aloud to the child. Only the chart wants to know.</summary>
    internal bool IsHeard { get; set; }

    /// <summary>The answer is a sentence that the child has built from its pieces. Only the chart wants to know.</summary>
    internal bool IsBuilt { get; set; }

    /// <summary>A wrong answer was given, or the solution was asked for.</summary>
    internal bool IsMissed => IsHelped || numberOfRepeats > (rateOfAccuracy > 0 ? 1 : 0);

    /// <summary>It is answered, in so many seconds: what that and the number of tries say about the child.</summary>
    internal void Rate(float seconds)
    {
        speedOfResponse = seconds;
        rateOfAccuracy = Util.RateOfAccuracy(numberOfRepeats);
        mastery = Util.Mastery(rateOfAccuracy, speedOfResponse);
    }

    /// <summary>For the event log, as of today.</summary>
    internal BasicMetricsTemplate ToBasicMetrics() => new()
    {
        identity = testName,
        speedOfResponse = speedOfResponse,
        numberOfRepeats = numberOfRepeats,
        rateOfAccuracy = rateOfAccuracy,
        mastery = mastery,
        dateCollected = Util.ShortDate(Run.Current.Clock.UtcNow),
    };
}

public sealed class SumOfAverageTestObjectProperties
{
    public string activityName = Metrics.Undefined;
    public List<AverageInfo> averageInfo = [];
    public int numberOfTimesActivityDone;
}

public sealed class AverageInfo
{
    public string propertyName = Metrics.Undefined;
    public float averageValue;
}

public sealed class MasteryWithSpellInfo
{
    public float mastery;
    public string spell = "";
}

/// <summary>What the knight's chart shows.</summary>
public sealed class KnightChartsInfo
{
    public int spellsCollected;
    public float spellsCastingSpeed;
    public float spellsCastingAccuracy;
    public float spellsMastery;
}

/// <summary>What all attempts at one activity come to, as long as the child has played. However many there were, it is as short.</summary>
public sealed record ChartSums
{
    public string activityName = Metrics.Undefined;
    public int numberOfTimesActivityDone;
    public int answers;
    public double speedOfResponse;
    public double rateOfAccuracy;
    public double mastery;
    public double qualityOfComprehension;

    /// <summary>Questions that were missed in attempts that were given up: they come again, and aren't right at once then.</summary>
    public string missed = "";

    /// <summary>Only in files of older versions: what was right at once, and how much of it by the ear.</summary>
    public int rightAtOnce;

    public int rightHeard;

    /// <summary>The last attempts, one a line: a number that grows, what it was about, and a sign for each answer.</summary>
    public string latest = "";

    internal double this[MetricsProperties property] => property switch
    {
        MetricsProperties.SpeedOfResponse => speedOfResponse,
        MetricsProperties.RateOfAccuracy => rateOfAccuracy,
        MetricsProperties.Mastery => mastery,
        _ => qualityOfComprehension,
    };
}

public sealed record AbstractWordsTrained
{
    public int startTime;
    public int endTime;
    public int totalTimeTaken;
    public string spellsCollected = Metrics.Undefined;
    public string dateAndTimeCollected = Metrics.Undefined;
}

public sealed record NumberOfWordsExposedTo
{
    /// <summary>Not reported yet.</summary>
    public List<string> activityName = [];

    public int wordsExposedCount;
    public string dateCollected = Metrics.Undefined;
}

public sealed record GlossaryUsage
{
    public int startTime;
    public int endTime;
    public int totalTimeTaken;
    public List<string> wordsLookedUp = [];
    public int numberOfWordsLookedUp;
    public string dateAndTimeCollected = Metrics.Undefined;
}

public sealed class TimeSpentInTheGame
{
    public string timeSpentInTheDay = Metrics.Undefined;
    public string dateCollected = Metrics.Undefined;
}

public sealed record ButtonUsageTemplate
{
    /// <summary>Not reported yet.</summary>
    public List<string> activityName = [];

    public int screensThatProvideButton;
    public int opportunitiesToClickButton;
    public int timesButtonIsClicked;
    public float rateOfButtonUsage;
    public string dateCollected = Metrics.Undefined;
}

public sealed record WordSkillsPraticeSessions
{
    public int numberOfFlipperLocksCompleted;
    public int numberOfDyslexicLocksCompleted;
    public int numberOfClickerLocksCompleted;
    public string dateCollected = Metrics.Undefined;
}

public sealed record BasicMetricsTemplate
{
    public string identity = "";
    public float speedOfResponse;
    public int numberOfRepeats;
    public float rateOfAccuracy;
    public float mastery;
    public string dateCollected = Metrics.Undefined;
}

public sealed class ReadingComprehensionV2
{
    public int isAnswerCorrect;
    public string screenId = "";
    public int screenNumber;
    public int numberOfQuestionScreens;
    public float wizardsTaleMastery;
    public string dateCollected = "";
}

public sealed class SpellRecognition
{
    public string testSiteId = "";
    public int screenNumber;
    public int totalSpellScore;
    public string spellRecognized = "";
    public float accuracyOfResponse;
    public float spellRecognitionMastery;
    public string dateCollected = "";
}
