namespace Lumenwise.Game.Journal;

/// <summary>
/// What the knight's chart tells of a child, in percent: how he has answered in his last twenty lessons, stone hands, tales and chats, each of which counts twice at most.
/// Only what was right at once is praised, and only what he has read himself is known by heart.
/// </summary>
/// <param name="Answers">A sign for each.</param>
internal readonly record struct Knowledge(string Answers)
{
    private const float Unknown = -1;

    // Praise wants proof: everybody begins with so many wrong answers, and with as many of his own he is told something.
    private const int Doubt = 3;

    // So many attempts are remembered, whatever was asked: hands and tales can't be done again, and fade with the rest.
    private const int Remembered = 20;

    // What is remembered of an answer.
    private const char Missed = '-';
    private const char Heard = 'h';
    private const char Slow = 's';
    private const char Quick = 'q';

    // A sentence was built. It is read aloud and says all its pieces, so it tells nothing of reading.
    private const char BuiltWithMistakes = 'x';
    private const char BuiltSlowly = 'b';
    private const char BuiltQuickly = 'B';

    // Game seconds in which a child listens, looks at all that it can choose, and takes one.
    private const float TimeToAnswer = 15;

    // Being right counts for each measure, or the careful would have nothing at all for their speed. What took long thinking is known, but not quite by heart.
    public float Speed => Share((Right + 2 * Count(Quick, BuiltQuickly)) / 3, Answers.Length);
    public float Accuracy => Share(Right, Answers.Length);
    public float Mastery => Share(Count(Quick) + 2 * Count(Slow) / 3, Count(Missed, Heard, Slow, Quick));

    private float Right => Answers.Length - Count(Missed, BuiltWithMistakes);

    /// <summary>Locks are left out: their letters are turned until they fit.</summary>
    public static Knowledge Of(IEnumerable<ChartSums> activities)
    {
        var attempts = activities.Where(sums => sums.activityName != nameof(MetricsActivities.Lock)).SelectMany(LatestOf).OrderDescending(StringComparer.Ordinal).Take(Remembered);
        return new(string.Concat(attempts.Select(attempt => attempt.Split(' ')[^1])));
    }

    /// <summary>Adds what was answered in an attempt.</summary>
    public static void Count(MetricsInfo attempt, ChartSums sums)
    {
        var answers = string.Concat(attempt.testObjProps.Where(test => test.rateOfAccuracy > 0).Select(test => sums.missed.Contains(MarkOf(test, attempt)) ? Missed : SignOf(test)));
        attempt.testObjProps.ForEach(test => sums.missed = sums.missed.Replace(MarkOf(test, attempt), ""));
        var (latest, about) = (LatestOf(sums), $" {attempt.activityID} {attempt.sceneName} ");
        if (latest.FindAll(other => other.Contains(about)) is [var first, _])
            latest.Remove(first); // some children love one word, and learn it again each day: that tells nothing of all the others
        latest.Add($"{Metrics.ChartSums.Sum(row => row.numberOfTimesActivityDone):D6}{about}{answers}");
        sums.latest = string.Join('\n', latest.TakeLast(Remembered));
    }

    /// <summary>Remembers what was missed in an attempt that is given up, until it is brought to its end: who has only looked in isn't judged.</summary>
    public static void NoteMissed(MetricsInfo attempt, ChartSums sums) =>
        sums.missed = string.Concat(attempt.testObjProps.Where(test => test.IsMissed).Select(test => MarkOf(test, attempt)).Where(mark => !sums.missed.Contains(mark)).Prepend(sums.missed));

    /// <summary>Older games have kept no more than means: what these come to.</summary>
    public static void Estimate(ChartSums sums)
    {
        if (sums.latest.Length > 0 || sums.answers <= 0)
            return;

        const double AfterMistakes = 0.4; // the accuracy of an answer that took some tries, on average
        var isLesson = sums.activityName == nameof(MetricsActivities.SpellLearning); // a mean of three doors, in half seconds
        var right = Math.Clamp((sums.rateOfAccuracy / sums.answers - AfterMistakes) / (1 - AfterMistakes), 0, 1);
        var soon = Math.Min(1, TimeToAnswer * sums.answers / Math.Max(1, sums.speedOfResponse * (isLesson ? 2 : 1)));
        var answered = Math.Min(Remembered, sums.answers * (isLesson ? 3 : 1));
        var known = (int)Math.Round(right * answered);
        var read = known - (int)Math.Round(known * sums.rightHeard / Math.Max(1.0, sums.rightAtOnce));
        var quick = (int)Math.Round(soon * read);
        sums.latest = $"{0:D6} {new string(Quick, quick)}{new string(Slow, read - quick)}{new string(Heard, known - read)}{new string(Missed, answered - known)}";
    }

    private static List<string> LatestOf(ChartSums sums) => [.. sums.latest.Split('\n', StringSplitOptions.RemoveEmptyEntries)];

    private static string MarkOf(TestObjectProperties test, MetricsInfo attempt) => $"[{attempt.activityID} {attempt.testObjProps.IndexOf(test)}]";

    private static char SignOf(TestObjectProperties test)
    {
        var isSlow = test.speedOfResponse > TimeToAnswer;
        return test.IsBuilt ? test.IsMissed ? BuiltWithMistakes : isSlow ? BuiltSlowly : BuiltQuickly
            : test.IsMissed ? Missed : test.IsHeard ? Heard : isSlow ? Slow : Quick;
    }

    private float Count(params ReadOnlySpan<char> signs)
    {
        var count = 0;
        foreach (var answer in Answers)
            count += signs.Contains(answer) ? 1 : 0;
        return count;
    }

    private float Share(float count, float answers) => Answers.Length < Doubt ? Unknown : MathF.Round(100 * count / (answers + Doubt));
}
