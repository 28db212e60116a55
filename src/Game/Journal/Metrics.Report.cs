/*
 * Turns the live record of one category into pairs of name and text. It only reads: rates, dates
 * and times must be written into the record beforehand, as SendUsage and SetTimeSpentInTheGame do
 * before they call Chronicle.Tell. The lists of kept entries play no part. The names are literals,
 * so renaming a field leaves them as they are.
 */
using System.Globalization;

namespace Lumenwise.Game.Journal;

// What the event log is told of each kind of measurement. Names are the log's own, misspellings included.
public sealed partial class Metrics
{
    internal static List<(string Name, string Value)> Report(MetricsCategories category)
    {
        switch (category)
        {
            case MetricsCategories.AbstractWordsTrained:
                return [("spellsCollected", AbstractWordsTrained.spellsCollected), ("dateAndTimeCollected", AbstractWordsTrained.dateAndTimeCollected)];
            case MetricsCategories.NumberOfWordsExposedTo:
                return [("wordsExposedCount", $"{NumberOfWordsExposedTo.wordsExposedCount}"), ("dateCollected", NumberOfWordsExposedTo.dateCollected)];
            // The words are joined with nothing between them: "brave" and "calm" become
            // "bravecalm". Their number is a pair of its own.
            case MetricsCategories.GlossaryUsage:
                return
                [
                    ("wordsLookedUp", string.Concat(GlossaryUsage.wordsLookedUp)),
                    ("numberOfWordsLookedUp", $"{GlossaryUsage.numberOfWordsLookedUp}"),
                    ("dateAndTimeCollected", GlossaryUsage.dateAndTimeCollected),
                ];
            // The time is text already: 3725.8 seconds played were stored as "01:02:05". On a new
            // day SetTimeSpentInTheGame tells first and overwrites afterwards, so the old day's
            // values are read here.
            case MetricsCategories.TimeSpentInTheGame:
                return [("timeSpentInTheDay", TimeSpentInTheGame.timeSpentInTheDay), ("dateCollected", TimeSpentInTheGame.dateCollected)];
            case MetricsCategories.HintButtonUsage:
                return ReportButton(HintButtonUsage, "numberOfTimesHintButtonClicked");
            case MetricsCategories.TextToSpeechButtonUsage:
                return ReportButton(TextToSpeechButtonUsage, "numberOfTimesTextToSpeechButtonClicked");
            case MetricsCategories.WordSkillsPraticeSessions:
                var locks = WordSkillsPraticeSession;
                return
                [
                    ("numberOfFlipperLocksCompleted", $"{locks.numberOfFlipperLocksCompleted}"),
                    ("numberOfDyslexicLocksCompleted", $"{locks.numberOfDyslexicLocksCompleted}"),
                    ("numberOfClickerLocksCompleted", $"{locks.numberOfClickerLocksCompleted}"),
                    ("dateCollected", locks.dateCollected),
                ];
            case MetricsCategories.AbstractWordsUsageTest:
                var test = AbstractWordsUsageTest;
                return
                [
                    ("speedOfResponse", Text(test.speedOfResponse)), ("numberOfRepeats", $"{test.numberOfRepeats}"),
                    ("rateOfAccuracy", Text(test.rateOfAccuracy)), ("mastery", Text(test.mastery)),
                ];
            case MetricsCategories.ReadingComprehensionV2:
                // This is the live record, not the last entry of ReadingComprehensionV2List;
                // adding to that list doesn't change it.
                var answer = ReadingComprehensionV2;
                return
                [
                    ("screenId", answer.screenId), ("screenNumber", $"{answer.screenNumber}"), ("numberOfQuestionScreens", $"{answer.numberOfQuestionScreens}"),
                    ("isAnswerCorrect", $"{answer.isAnswerCorrect}"), ("wizardsTaleMastery", Text(answer.wizardsTaleMastery)), ("dateCollected", answer.dateCollected),
                ];
            case MetricsCategories.SpellRecognition:
                var spell = SpellRecognition;
                return
                [
                    ("testSiteId", spell.testSiteId), ("screenNumber", $"{spell.screenNumber}"), ("totalSpellScore", $"{spell.totalSpellScore}"),
                    ("spellRecognizied", spell.spellRecognized), ("accuracyOfResponse", Text(spell.accuracyOfResponse)),
                    ("spellRecognitionMastery", Text(spell.spellRecognitionMastery)), ("dateCollected", spell.dateCollected),
                ];
            // ReadingComprehension has no case and ends here, too. The caller gets an empty list
            // and no exception; only the log tells of it.
            default:
                Run.Current.Log.Write("Metrics category not met in any cases !", LogType.Error);
                return [];
        }
    }

    /// <summary>
    /// The two buttons differ only in the name for their clicks. The rate is passed on as it
    /// stands, not worked out from the counters.
    /// </summary>
    private static List<(string, string)> ReportButton(ButtonUsageTemplate usage, string clicks) =>
        [("rateOfButtonUsage", Text(usage.rateOfButtonUsage)), (clicks, $"{usage.timesButtonIsClicked}"), ("dateCollected", usage.dateCollected)];

    /// <summary>
    /// Keeps the decimal point whatever the computer's language: 0.5 is "0.5", where a German
    /// setting would give "0,5".
    /// </summary>
    private static string Text(float value) => value.ToString(CultureInfo.InvariantCulture);
}
