namespace Lumenwise.Game.Journal;

/// <summary>
/// What the knight's chart tells of a child, in percent. All questions about words count alike, and only what was right at once is praised:
/// so nobody guesses his way up, whoever takes his time is right all the same, and no single chat or dinner changes much. Old answers fade:
/// who was helped at the beginning, or has learned since, is seen as he is now.
/// </summary>
/// <param name="Answers">All that he has answered.</param>
/// <param name="Right">Those that were right at once.</param>
/// <param name="Read">Those of them that nobody had read aloud to him: whoever compares sounds may not read at all.</param>
/// <param name="Soon">Those of these that took no long thinking.</param>
internal readonly record struct Knowledge(float Answers, float Right, float Read, float Soon)
{
    private const float Unknown = -1;

    // Praise wants proof: everybody begins with so many wrong answers, and with as many of his own he is told something.
    private const int Doubt = 3;

    // So many answers of a kind are remembered; then each counts half.
    private const int Remembered = 40;

    // So many words that were right at once count again only when others have been learned since, or when they are missed.
    private const int KnownLately = 5;

    // Game seconds in which a child listens, looks at all that it can choose, and takes one.
    private const float TimeToAnswer = 15;

    // Being right counts for each measure, or the careful would have nothing at all for their speed. What took long thinking is known, but not quite by heart.
    public float Speed => Share((Right + 2 * Soon) / 3);
    public float Accuracy => Share(Right);
    public float Mastery => Share((2 * Read + Soon) / 3);

    /// <summary>Locks are left out: their letters are turned until they fit.</summary>
    public static Knowledge Of(IEnumerable<ChartSums> activities)
    {
        var asking = activities.Where(sums => sums.activityName != nameof(MetricsActivities.Lock)).Select(Of).ToList();
        return new(asking.Sum(one => one.Answers), asking.Sum(one => one.Right), asking.Sum(one => one.Read), asking.Sum(one => one.Soon));
    }

    /// <summary>Adds what was answered in an attempt.</summary>
    public static void Count(MetricsInfo attempt, ChartSums sums)
    {
        var right = attempt.testObjProps.FindAll(test => test is { rateOfAccuracy: > 0, IsMissed: false } && !sums.missed.Contains(MarkOf(test, attempt)));
        attempt.testObjProps.ForEach(test => sums.missed = sums.missed.Replace(MarkOf(test, attempt), ""));
        var answered = attempt.testObjProps.Count(test => test.rateOfAccuracy > 0);
        if (attempt.activityName == nameof(MetricsActivities.SpellLearning) && IsOldNews(attempt.activityID, right.Count == answered, sums))
            return;

        sums.answered += answered;
        sums.rightAtOnce += right.Count;
        sums.rightHeard += right.Count(test => test.IsHeard);
        sums.rightSoon += right.Count(test => !test.IsHeard && test.speedOfResponse <= TimeToAnswer);
        while (sums.answered > Remembered)
            (sums.answered, sums.rightAtOnce, sums.rightHeard, sums.rightSoon) = (sums.answered / 2, sums.rightAtOnce / 2, sums.rightHeard / 2, sums.rightSoon / 2);
    }

    // Some children love one word, and learn it again each day. That tells nothing of all the others.
    private static bool IsOldNews(string word, bool isRight, ChartSums sums)
    {
        List<string> known = [.. sums.knownWords.Split('\n', StringSplitOptions.RemoveEmptyEntries)];
        var wasKnown = known.Remove(word);
        if (isRight)
            known.Add(word);
        sums.knownWords = string.Join('\n', known.TakeLast(KnownLately));
        return isRight && wasKnown;
    }

    /// <summary>Remembers what was missed in an attempt that is given up, until it is brought to its end: who has only looked in isn't judged.</summary>
    public static void NoteMissed(MetricsInfo attempt, ChartSums sums) =>
        sums.missed = string.Concat(attempt.testObjProps.Where(test => test.IsMissed).Select(test => MarkOf(test, attempt)).Where(mark => !sums.missed.Contains(mark)).Prepend(sums.missed));

    /// <summary>Older games have kept no more than means: what these come to.</summary>
    public static void Estimate(ChartSums sums)
    {
        if (sums.answered > 0 || sums.answers == 0)
            return;

        const double AfterMistakes = 0.4; // the accuracy of an answer that took some tries, on average
        var isLesson = sums.activityName == nameof(MetricsActivities.SpellLearning); // a mean of three doors, in half seconds
        var right = Math.Clamp((sums.rateOfAccuracy / sums.answers - AfterMistakes) / (1 - AfterMistakes), 0, 1);
        var soon = Math.Min(1, TimeToAnswer * sums.answers / Math.Max(1, sums.speedOfResponse * (isLesson ? 2 : 1)));
        sums.answered = sums.answers * (isLesson ? 3 : 1);
        sums.rightAtOnce = (int)Math.Round(right * sums.answered);
        sums.rightSoon = (int)Math.Round(soon * sums.rightAtOnce);
    }

    private static string MarkOf(TestObjectProperties test, MetricsInfo attempt) => $"[{attempt.activityID} {attempt.testObjProps.IndexOf(test)}]";

    private static Knowledge Of(ChartSums sums) => new(sums.answered, sums.rightAtOnce, sums.rightAtOnce - sums.rightHeard, sums.rightSoon);

    private float Share(float count) => Answers < Doubt ? Unknown : MathF.Round(100 * count / (Answers + Doubt));
}
