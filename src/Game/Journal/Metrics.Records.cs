/*
 * Holds the running measurements of one child in a single Measured object, which the rest of
 * Metrics uses too, so attempts, chart sums and played time are reset together when Forget swaps
 * it. A live record is changed in place; beside it stands a list of finished entries. The Count
 * methods raise live counters and note the activity. The AddTo methods append entries that later
 * changes to the live record don't reach, so those that copy a live record need it filled first.
 */
namespace Lumenwise.Game.Journal;

// What is measured all the time, whatever the child does, and what has been kept of it.
public sealed partial class Metrics
{
    /// <summary>
    /// The field is readonly, its Value is not: Forget puts a new Measured there. The factory
    /// supplies the first one, so nobody has to create it before measuring.
    /// </summary>
    private static readonly PerRun<Measured> records = new(() => new());

    /// <summary>
    /// These return references to fields of Measured, so a caller can change a record in place or
    /// assign a new one. Read the property anew after Forget: a reference taken earlier still
    /// points into the old object, and what is written there is lost.
    /// </summary>
    public static ref AbstractWordsTrained AbstractWordsTrained => ref records.Value.AbstractWordsTrained;
    public static ref NumberOfWordsExposedTo NumberOfWordsExposedTo => ref records.Value.NumberOfWordsExposedTo;
    public static ref GlossaryUsage GlossaryUsage => ref records.Value.GlossaryUsage;
    public static ref TimeSpentInTheGame TimeSpentInTheGame => ref records.Value.TimeSpentInTheGame;
    public static ref ButtonUsageTemplate HintButtonUsage => ref records.Value.HintButtonUsage;
    public static ref ButtonUsageTemplate TextToSpeechButtonUsage => ref records.Value.TextToSpeechButtonUsage;
    public static ref WordSkillsPraticeSessions WordSkillsPraticeSession => ref records.Value.WordSkillsPraticeSession;
    public static ref BasicMetricsTemplate AbstractWordsUsageTest => ref records.Value.AbstractWordsUsageTest;
    public static ref BasicMetricsTemplate ReadingComprehension => ref records.Value.ReadingComprehension;
    public static ref ReadingComprehensionV2 ReadingComprehensionV2 => ref records.Value.ReadingComprehensionV2;
    public static ref SpellRecognition SpellRecognition => ref records.Value.SpellRecognition;

    public static ref List<AbstractWordsTrained> AbstractWordsTrainedList => ref records.Value.AbstractWordsTrainedList;
    public static ref List<NumberOfWordsExposedTo> NumberOfWordsExposedToList => ref records.Value.NumberOfWordsExposedToList;
    public static ref List<GlossaryUsage> GlossaryUsageList => ref records.Value.GlossaryUsageList;
    public static ref List<TimeSpentInTheGame> TimeSpentInTheGameList => ref records.Value.TimeSpentInTheGameList;
    public static ref List<ButtonUsageTemplate> HintButtonUsageList => ref records.Value.HintButtonUsageList;
    public static ref List<ButtonUsageTemplate> TextToSpeechButtonUsageList => ref records.Value.TextToSpeechButtonUsageList;
    public static ref List<WordSkillsPraticeSessions> WordSkillsPraticeSessionList => ref records.Value.WordSkillsPraticeSessionList;
    public static ref List<BasicMetricsTemplate> AbstractWordsUsageTestList => ref records.Value.AbstractWordsUsageTestList;
    public static ref List<BasicMetricsTemplate> ReadingComprehensionList => ref records.Value.ReadingComprehensionList;
    public static ref List<ReadingComprehensionV2> ReadingComprehensionV2List => ref records.Value.ReadingComprehensionV2List;
    public static ref List<ReadingComprehensionV2> ReadingComprehensionV2DebugList => ref records.Value.ReadingComprehensionV2DebugList;
    public static ref List<SpellRecognition> SpellRecognitionList => ref records.Value.SpellRecognitionList;
    public static ref List<SpellRecognition> SpellRecognitionDebugList => ref records.Value.SpellRecognitionDebugList;

    /// <summary>
    /// Dates the kept copies by Clock.Now. SendUsage dates the live records by Clock.UtcNow, so the
    /// two need not name the same day.
    /// </summary>
    private static string LocalDate => Util.ShortDate(Run.Current.Clock.Now);

    /// <summary>Another child begins: nothing is measured yet.</summary>
    internal static void Forget() => records.Value = new Measured();

    /// <summary>Notes once that words were met there, until it is reported.</summary>
    public static void CheckAndAddActivityNameForNumberOfWordsExposedTo(string activityName) => AddOnce(NumberOfWordsExposedTo.activityName, activityName);

    /// <summary>Every text that is shown counts among the words that the child has met. Gives it back.</summary>
    public static string CountWords(string text, string activityName)
    {
        // The count runs on over all reports, because Send clears the names and not the number. A
        // text that GetWordCount takes for 12 words, shown twice, adds 24.
        NumberOfWordsExposedTo.wordsExposedCount += Util.GetWordCount(text);
        // The name waits until SendUsage has told it and cleared the list. The next text shown
        // there puts it back, to be told again next time.
        CheckAndAddActivityNameForNumberOfWordsExposedTo(activityName);
        return text;
    }

    /// <summary>The child could use one more ear.</summary>
    public static void CountEar()
    {
        // Both counters rise together, but only the opportunities are handed to
        // Util.RateOfButtonUsage with the taps.
        TextToSpeechButtonUsage.screensThatProvideButton++;
        TextToSpeechButtonUsage.opportunitiesToClickButton++;
    }

    /// <summary>He has used one, in this activity.</summary>
    public static void CountEarTap(string activityName)
    {
        // Leaves the opportunities to CountEar: three ears offered and one tapped make 3
        // opportunities and 1 click.
        TextToSpeechButtonUsage.timesButtonIsClicked++;
        CheckAndAddActivityNameForTextToSpeechButtonUsage(activityName);
    }

    public static void CheckAndAddActivityNameForTextToSpeechButtonUsage(string activityName) => AddOnce(TextToSpeechButtonUsage.activityName, activityName);

    /// <summary>
    /// The entry is a copy without times; the live record keeps its own.
    /// </summary>
    public static void AddToAbstractWordsTrained() => AbstractWordsTrainedList.Add(AbstractWordsTrained with { startTime = 0, endTime = 0, totalTimeTaken = 0 });

    /// <summary>
    /// A copy made by with shares the lists of its source. The new empty list keeps the entry apart
    /// from the live names, which Send still has to tell and clear.
    /// </summary>
    public static void AddToNumberOfWordsExposedTo() => NumberOfWordsExposedToList.Add(NumberOfWordsExposedTo with { activityName = [], dateCollected = LocalDate });

    /// <summary>
    /// The words belong in the entry, so they are copied into a list of its own. With a shared
    /// list, later look-ups would turn up in entries already kept.
    /// </summary>
    public static void AddToGlossaryUsageList() =>
        GlossaryUsageList.Add(GlossaryUsage with { startTime = 0, endTime = 0, totalTimeTaken = 0, wordsLookedUp = [.. GlossaryUsage.wordsLookedUp] });

    /// <summary>
    /// The rate is worked out from the counters at this moment and goes only into the copy; the
    /// record passed in keeps the rate it had.
    /// </summary>
    public static void AddToButtonUsageList(ButtonUsageTemplate buttonUsageInfo, List<ButtonUsageTemplate> list) => list.Add(buttonUsageInfo with
    {
        activityName = [],
        rateOfButtonUsage = Util.RateOfButtonUsage(buttonUsageInfo.timesButtonIsClicked, buttonUsageInfo.opportunitiesToClickButton),
        dateCollected = LocalDate,
    });

    /// <summary>
    /// An empty with makes a plain copy. Adding the live record itself would fill the list with one
    /// object, and its next change would alter the earlier entries.
    /// </summary>
    public static void AddToWordSkillsPraticeSessionList() => WordSkillsPraticeSessionList.Add(WordSkillsPraticeSession with { });

    public static void AddToBasicMetricsList(BasicMetricsTemplate basicMetricsInfo, List<BasicMetricsTemplate> list) => list.Add(basicMetricsInfo with { });

    public static void AddToReadingComprehensionV2List(
        string testSiteId, int screenNumber, int numberOfQuestionScreens, int isAnsweredCorrect, string dateCollected, float wizardsTaleMastery)
    {
        // Made from the arguments alone. The live ReadingComprehensionV2, which Report reads, is
        // not touched, so adding an answer here doesn't change what is reported.
        var answer = new ReadingComprehensionV2
        {
            isAnswerCorrect = isAnsweredCorrect,
            screenId = testSiteId,
            screenNumber = screenNumber,
            numberOfQuestionScreens = numberOfQuestionScreens,
            wizardsTaleMastery = wizardsTaleMastery,
            dateCollected = dateCollected,
        };
        ReadingComprehensionV2List.Add(answer);
        // Both lists get the same object: a change to the answer shows in both, while clearing one
        // list leaves the other full.
        ReadingComprehensionV2DebugList.Add(answer);
    }

    public static void AddToSpellRecognitionList(
        string testSiteId, int screenNumber, int totalSpellScore, string spellRecognized, float accuracyOfResponse, float spellRecognitionMastery, string dateCollected)
    {
        var answer = new SpellRecognition
        {
            testSiteId = testSiteId,
            screenNumber = screenNumber,
            totalSpellScore = totalSpellScore,
            spellRecognized = spellRecognized,
            accuracyOfResponse = accuracyOfResponse,
            spellRecognitionMastery = spellRecognitionMastery,
            dateCollected = dateCollected,
        };
        SpellRecognitionList.Add(answer);
        SpellRecognitionDebugList.Add(answer);
    }

    /// <summary>
    /// Changes the list it is given, so the live record sees the new name. Names are compared
    /// exactly, capitals included, and stay in the order they came.
    /// </summary>
    private static void AddOnce(List<string> names, string name)
    {
        if (!names.Contains(name))
            names.Add(name);
    }

    /// <summary>All that is measured of one child.</summary>
    private sealed class Measured
    {
        /// <summary>
        /// Fields and not properties, because the ref properties of Metrics can only return a
        /// reference to a variable.
        /// </summary>
        public List<MetricsInfo> MetricInfo = [];
        public KnightChartsInfo KnightsChartInfo = new();
        public List<ChartSums> ChartSums = [];
        public MasteryWithSpellInfo ChatAverageMastery = new();
        public AbstractWordsTrained AbstractWordsTrained = new();
        public NumberOfWordsExposedTo NumberOfWordsExposedTo = new();
        public GlossaryUsage GlossaryUsage = new();
        public TimeSpentInTheGame TimeSpentInTheGame = new();
        public ButtonUsageTemplate HintButtonUsage = new();
        public ButtonUsageTemplate TextToSpeechButtonUsage = new();
        public WordSkillsPraticeSessions WordSkillsPraticeSession = new();
        public BasicMetricsTemplate AbstractWordsUsageTest = new();
        public BasicMetricsTemplate ReadingComprehension = new();
        public ReadingComprehensionV2 ReadingComprehensionV2 = new();
        public SpellRecognition SpellRecognition = new();
        public List<AbstractWordsTrained> AbstractWordsTrainedList = [];
        public List<NumberOfWordsExposedTo> NumberOfWordsExposedToList = [];
        public List<GlossaryUsage> GlossaryUsageList = [];
        public List<TimeSpentInTheGame> TimeSpentInTheGameList = [];
        public List<ButtonUsageTemplate> HintButtonUsageList = [];
        public List<ButtonUsageTemplate> TextToSpeechButtonUsageList = [];
        public List<WordSkillsPraticeSessions> WordSkillsPraticeSessionList = [];
        public List<BasicMetricsTemplate> AbstractWordsUsageTestList = [];
        public List<BasicMetricsTemplate> ReadingComprehensionList = [];
        public List<ReadingComprehensionV2> ReadingComprehensionV2List = [];
        public List<ReadingComprehensionV2> ReadingComprehensionV2DebugList = [];
        public List<SpellRecognition> SpellRecognitionList = [];
        public List<SpellRecognition> SpellRecognitionDebugList = [];
        public float LockMastery;

        /// <summary>In game seconds.</summary>
        public double TimePlayed;
    }
}
