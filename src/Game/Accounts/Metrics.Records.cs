/*
 * Holds what is measured in a run: each kind has a running record and a list of entries kept from
 * it. Most of the Add methods copy values of a running record into a new entry and append that, so
 * later counting doesn't alter the numbers already kept. They leave the running record as it is,
 * so a second call appends a second entry. Reading comprehension V2 and spell recognition take
 * their values as arguments instead, and put each answer in a debug list too. The state is static
 * and handed out by reference, so callers can change a record or list, or replace it.
 */
namespace Lumenwise.Game.Accounts;

// What is measured all the time, whatever the child does, and what has been kept of it.
public sealed partial class Metrics
{
    /// <summary>
    /// Each holder is given a factory, not a finished object, so it can make an empty record
    /// itself. The readonly keyword protects only the holder: the record inside can still be
    /// replaced through its property below.
    /// </summary>
    private static readonly PerRun<AbstractWordsTrained> abstractWordsTrained = new(() => new());
    private static readonly PerRun<NumberOfWordsExposedTo> numberOfWordsExposedTo = new(() => new());
    private static readonly PerRun<GlossaryUsage> glossaryUsage = new(() => new());
    private static readonly PerRun<TimeSpentInTheGame> timeSpentInTheGame = new(() => new());
    private static readonly PerRun<ButtonUsageTemplate> hintButtonUsage = new(() => new());
    private static readonly PerRun<ButtonUsageTemplate> textToSpeechButtonUsage = new(() => new());
    private static readonly PerRun<WordSkillsPraticeSessions> wordSkillsPraticeSession = new(() => new());
    private static readonly PerRun<BasicMetricsTemplate> abstractWordsUsageTest = new(() => new());
    private static readonly PerRun<BasicMetricsTemplate> readingComprehension = new(() => new());
    private static readonly PerRun<ReadingComprehensionV2> readingComprehensionV2 = new(() => new());
    private static readonly PerRun<SpellRecognition> spellRecognition = new(() => new());
    private static readonly PerRun<List<AbstractWordsTrained>> abstractWordsTrainedList = new(() => []);
    private static readonly PerRun<List<NumberOfWordsExposedTo>> numberOfWordsExposedToList = new(() => []);
    private static readonly PerRun<List<GlossaryUsage>> glossaryUsageList = new(() => []);
    private static readonly PerRun<List<TimeSpentInTheGame>> timeSpentInTheGameList = new(() => []);
    private static readonly PerRun<List<ButtonUsageTemplate>> hintButtonUsageList = new(() => []);
    private static readonly PerRun<List<ButtonUsageTemplate>> textToSpeechButtonUsageList = new(() => []);
    private static readonly PerRun<List<WordSkillsPraticeSessions>> wordSkillsPraticeSessionList = new(() => []);
    private static readonly PerRun<List<BasicMetricsTemplate>> abstractWordsUsageTestList = new(() => []);
    private static readonly PerRun<List<BasicMetricsTemplate>> readingComprehensionList = new(() => []);
    private static readonly PerRun<List<ReadingComprehensionV2>> readingComprehensionV2List = new(() => []);
    /// <summary>
    /// Has its own factory, so clearing or replacing the list above leaves this one as it was.
    /// </summary>
    private static readonly PerRun<List<ReadingComprehensionV2>> readingComprehensionV2DebugList = new(() => []);
    private static readonly PerRun<List<SpellRecognition>> spellRecognitionList = new(() => []);
    private static readonly PerRun<List<SpellRecognition>> spellRecognitionDebugList = new(() => []);

    /// <summary>
    /// Returned by ref, so assigning to the property swaps the whole record. An ordinary variable
    /// filled from it doesn't follow such a swap: read the property again instead. Property and
    /// type share a name: after "new" it means the type, before a field of the record it means the
    /// property.
    /// </summary>
    public static ref AbstractWordsTrained AbstractWordsTrained => ref abstractWordsTrained.Value;
    public static ref NumberOfWordsExposedTo NumberOfWordsExposedTo => ref numberOfWordsExposedTo.Value;
    public static ref GlossaryUsage GlossaryUsage => ref glossaryUsage.Value;
    public static ref TimeSpentInTheGame TimeSpentInTheGame => ref timeSpentInTheGame.Value;
    public static ref ButtonUsageTemplate HintButtonUsage => ref hintButtonUsage.Value;
    public static ref ButtonUsageTemplate TextToSpeechButtonUsage => ref textToSpeechButtonUsage.Value;
    public static ref WordSkillsPraticeSessions WordSkillsPraticeSession => ref wordSkillsPraticeSession.Value;
    public static ref BasicMetricsTemplate AbstractWordsUsageTest => ref abstractWordsUsageTest.Value;
    public static ref BasicMetricsTemplate ReadingComprehension => ref readingComprehension.Value;
    public static ref ReadingComprehensionV2 ReadingComprehensionV2 => ref readingComprehensionV2.Value;
    public static ref SpellRecognition SpellRecognition => ref spellRecognition.Value;

    /// <summary>
    /// The lists can be swapped in the same way. Whoever holds on to an old list after that adds
    /// entries that this property no longer shows.
    /// </summary>
    public static ref List<AbstractWordsTrained> AbstractWordsTrainedList => ref abstractWordsTrainedList.Value;
    public static ref List<NumberOfWordsExposedTo> NumberOfWordsExposedToList => ref numberOfWordsExposedToList.Value;
    public static ref List<GlossaryUsage> GlossaryUsageList => ref glossaryUsageList.Value;
    public static ref List<TimeSpentInTheGame> TimeSpentInTheGameList => ref timeSpentInTheGameList.Value;
    public static ref List<ButtonUsageTemplate> HintButtonUsageList => ref hintButtonUsageList.Value;
    public static ref List<ButtonUsageTemplate> TextToSpeechButtonUsageList => ref textToSpeechButtonUsageList.Value;
    public static ref List<WordSkillsPraticeSessions> WordSkillsPraticeSessionList => ref wordSkillsPraticeSessionList.Value;
    public static ref List<BasicMetricsTemplate> AbstractWordsUsageTestList => ref abstractWordsUsageTestList.Value;
    public static ref List<BasicMetricsTemplate> ReadingComprehensionList => ref readingComprehensionList.Value;
    public static ref List<ReadingComprehensionV2> ReadingComprehensionV2List => ref readingComprehensionV2List.Value;
    public static ref List<ReadingComprehensionV2> ReadingComprehensionV2DebugList => ref readingComprehensionV2DebugList.Value;
    public static ref List<SpellRecognition> SpellRecognitionList => ref spellRecognitionList.Value;
    public static ref List<SpellRecognition> SpellRecognitionDebugList => ref spellRecognitionDebugList.Value;

    /// <summary>
    /// Worked out anew at each read, so an entry gets the day on which it is added, not the day on
    /// which counting began.
    /// </summary>
    private static string LocalDate => Util.ShortDate(Run.Current.Clock.Now);

    /// <summary>Notes once that words were met there, until it is reported.</summary>
    public static void CheckAndAddActivityNameForNumberOfWordsExposedTo(string activityName) => AddOnce(NumberOfWordsExposedTo.activityName, activityName);

    /// <summary>
    /// Has a list of names apart from the one for words met, so an activity noted there is still
    /// noted here.
    /// </summary>
    public static void CheckAndAddActivityNameForTextToSpeechButtonUsage(string activityName) => AddOnce(TextToSpeechButtonUsage.activityName, activityName);

    /// <summary>
    /// The time comes from the running record and isn't stamped here: it must be set before this
    /// call.
    /// </summary>
    public static void AddToAbstractWordsTrained() => AbstractWordsTrainedList.Add(new AbstractWordsTrained
    {
        spellsCollected = AbstractWordsTrained.spellsCollected,
        dateAndTimeCollected = AbstractWordsTrained.dateAndTimeCollected,
    });

    /// <summary>
    /// Only the count is carried over, with the day of this call. The activity names stay in the
    /// running record.
    /// </summary>
    public static void AddToNumberOfWordsExposedTo() => NumberOfWordsExposedToList.Add(new NumberOfWordsExposedTo
    {
        wordsExposedCount = NumberOfWordsExposedTo.wordsExposedCount,
        dateCollected = LocalDate,
    });

    /// <summary>
    /// The words are spread into a new list. With the same list in both, words looked up later
    /// would also turn up in the entry already kept.
    /// </summary>
    public static void AddToGlossaryUsageList() => GlossaryUsageList.Add(new GlossaryUsage
    {
        wordsLookedUp = [.. GlossaryUsage.wordsLookedUp],
        numberOfWordsLookedUp = GlossaryUsage.numberOfWordsLookedUp,
        dateAndTimeCollected = GlossaryUsage.dateAndTimeCollected,
    });

    /// <summary>
    /// Serves both hints and text to speech. They share one type, so the compiler won't notice a
    /// record paired with the other button's list. The rate is worked out here from clicks and
    /// opportunities, in that order; one already standing in the record is ignored.
    /// </summary>
    public static void AddToButtonUsageList(ButtonUsageTemplate buttonUsageInfo, List<ButtonUsageTemplate> list) => list.Add(new ButtonUsageTemplate
    {
        screensThatProvideButton = buttonUsageInfo.screensThatProvideButton,
        opportunitiesToClickButton = buttonUsageInfo.opportunitiesToClickButton,
        timesButtonIsClicked = buttonUsageInfo.timesButtonIsClicked,
        rateOfButtonUsage = Util.RateOfButtonUsage(buttonUsageInfo.timesButtonIsClicked, buttonUsageInfo.opportunitiesToClickButton),
        dateCollected = LocalDate,
    });

    /// <summary>
    /// Takes the date from the running record, unlike the button entries, so it has to be filled in
    /// beforehand.
    /// </summary>
    public static void AddToWordSkillsPraticeSessionList() => WordSkillsPraticeSessionList.Add(new WordSkillsPraticeSessions
    {
        numberOfFlipperLocksCompleted = WordSkillsPraticeSession.numberOfFlipperLocksCompleted,
        numberOfDyslexicLocksCompleted = WordSkillsPraticeSession.numberOfDyslexicLocksCompleted,
        numberOfClickerLocksCompleted = WordSkillsPraticeSession.numberOfClickerLocksCompleted,
        dateCollected = WordSkillsPraticeSession.dateCollected,
    });

    /// <summary>
    /// Serves the usage test and the first reading comprehension, which share a type: the caller
    /// must match record and list. Accuracy, mastery and date are taken over as they stand, with
    /// nothing worked out here.
    /// </summary>
    public static void AddToBasicMetricsList(BasicMetricsTemplate basicMetricsInfo, List<BasicMetricsTemplate> list) => list.Add(new BasicMetricsTemplate
    {
        identity = basicMetricsInfo.identity,
        speedOfResponse = basicMetricsInfo.speedOfResponse,
        numberOfRepeats = basicMetricsInfo.numberOfRepeats,
        rateOfAccuracy = basicMetricsInfo.rateOfAccuracy,
        mastery = basicMetricsInfo.mastery,
        dateCollected = basicMetricsInfo.dateCollected,
    });

    /// <summary>
    /// Reads nothing from the running record. Three whole numbers stand side by side, so swapped
    /// arguments still compile; naming them at the call helps. The test site's id is stored as
    /// screenId.
    /// </summary>
    public static void AddToReadingComprehensionV2List(
        string testSiteId, int screenNumber, int numberOfQuestionScreens, int isAnsweredCorrect, string dateCollected, float wizardsTaleMastery)
    {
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
        ReadingComprehensionV2DebugList.Add(answer);
    }

    /// <summary>
    /// Here the id keeps its name, testSiteId. Accuracy and mastery are neighbouring floats, and
    /// can be swapped without an error from the compiler.
    /// </summary>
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
    /// Keeps names in the order of their first appearance: "Forest", "Castle", "Forest" leaves
    /// "Forest", "Castle".
    /// </summary>
    private static void AddOnce(List<string> names, string name)
    {
        // Compares exactly, capitals included, so "forest" would be added beside "Forest". It
        // searches the whole list each time, which suits a short one.
        if (!names.Contains(name))
            names.Add(name);
    }
}
