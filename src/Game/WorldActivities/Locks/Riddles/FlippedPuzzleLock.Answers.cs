/*
 * Judges the picked options, shows the result and keeps the measurements of an attempt. In a lock,
 * Judge goes on through Accept to Open, or flashes the panel and builds anew, or clears the
 * options if there was only one attempt. On a test page, TakeChoice records the choice and offers
 * the next page instead. ShowResult runs the flash and then calls whatever it was given to do
 * next. The record in attempt lives from BeginAttempt to Measure or DropAttempt and is null
 * otherwise, so the measuring steps have to cope without it.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

// What becomes of an answer, and what it says about the child.
public sealed partial class FlippedPuzzleLock
{
    private const float LongestResponse = 10000;
    private const float FlashScale = 0.98f;
    private const double FlashTime = 0.25;

    private static readonly Color rightColour = Colours.Of(0x7fdcc6ff);
    private static readonly Color wrongColour = Colours.Of(0xa8a2c4ff);

    // Its own record: those of other activities are never touched.
    private MetricsInfo? attempt;
    /// <summary>
    /// True while ShowResult flashes; Judge, BeginAnew and Leave do nothing meanwhile. OnDisabled
    /// clears it too, so that a flash cut short cannot block the next opening.
    /// </summary>
    private bool isAnimate;

    /// <summary>
    /// Null when nothing is measured. Otherwise testObjPropsIndex must lie within the list, to
    /// which BeginAttempt adds an entry.
    /// </summary>
    private TestObjectProperties? Test => attempt?.testObjProps[testObjPropsIndex];

    private static void Tell(EventLocks step, string spellsUsed = "None") =>
        Chronicle.Tell($"{MetricsActivities.Lock}", $"{LockType.DyslexicLock}", $"{step}", spellsUsed);

    private void Play(Clip? clip) => Run.Sound.Play(clip);

    // The pages of a test are measured by themselves.
    private void BeginAttempt()
    {
        if (Info.canBypass || Run.Story.IsInputSuppressed)
            return;

        var metrics = Metrics.Instance;
        metrics.InitMetricsInfo();
        attempt = metrics.Current;
        (attempt.activityName, attempt.activityID, attempt.sceneName) = ($"{MetricsActivities.Lock}", $"{LockType.DyslexicLock}", Run.Scenes.Current.Name);
        attempt.testObjProps.Add(new TestObjectProperties());
        (metrics.StartTime, metrics.isTimeInterrupt) = (metrics.Now, false);
    }

    /// <summary>A lock that was left counts nothing.</summary>
    private void DropAttempt()
    {
        // Measure has already let go of a finished attempt, so only one without a right answer is
        // taken out of the list here.
        if (attempt is not null)
            Metrics.MetricInfo.Remove(attempt);
        attempt = null;
    }

    private void CountRepeat()
    {
        if (Test is { } test)
            test.numberOfRepeats++;
    }

    /// <summary>All right ones and no wrong one: then the lock opens.</summary>
    private void Judge()
    {
        if (isAnimate)
            return;

        var metrics = Metrics.Instance;
        metrics.EndTime = metrics.Now;
        // A tenth of the elapsed time, cut at 10000: a difference of 300 gives 30, and with
        // isTimeInterrupt set and 60 in BeforeInterruptTime it gives 90. Without an attempt
        // nothing is written.
        Test?.speedOfResponse = Math.Min((metrics.EndTime - metrics.StartTime) / 10 + (metrics.isTimeInterrupt ? metrics.BeforeInterruptTime : 0), LongestResponse);
        // The picked options must be exactly the right ones. With A and C right and B wrong, A
        // alone fails because of C, and all three fail because of B.
        if (flippedPuzzleLockButtonList.TrueForAll(option => option.IsSelected == option.IsCorrectAnswer))
        {
            Accept();
            return;
        }

        Tell(EventLocks.IncorrectAnswer);
        Play(wrongAnswerAudioClip);
        Stage.padlock.ShakeHead();
        if (Info.multipleAttempt)
        {
            // Build waits for the flash to end, then lays out unpicked options and restarts the
            // clock. It leaves StartTime alone, so the measured time runs on over the tries.
            Start(ShowResult(wrongColour, Build));
            return;
        }

        // ShowResult, which stops the clock in the other cases, is not used on this way.
        Stop(nameof(CountDown));
        // TrueForAll holds for an empty list, so a press after the clearing below would count as a
        // right answer.
        okButton.Withdraw();
        foreach (var option in flippedPuzzleLockButtonList)
            option.Object.Destroy();
        flippedPuzzleLockButtonList.Clear();
        Info.actionListOnSingleAttempt?.Play();
    }

    private void Accept()
    {
        // Nobody can leave, reset or answer again while the lock opens. Build makes the close and
        // reset buttons work again at the next opening.
        okButton.isInteractive = Stage.closeButton.isInteractive = Stage.resetButton.isInteractive = false;
        Play(correctAnswerAudioClip);
        Stage.Hand.Rest();
        Stage.padlock.Open();
        foreach (var option in flippedPuzzleLockButtonList)
            if (option.IsCorrectAnswer)
                option.Mark(correctOptionSprite, incorrectOptionSprite);
        Start(ShowResult(rightColour, Open));
        // Measure sets attempt to null, and a CountRepeat that runs later counts nothing.
        Measure();
        // With spellLock, three spells make three counts and three events, and an empty list makes
        // none. Without it there is one event and no count.
        if (!Info.spellLock)
            Tell(EventLocks.CorrectAnswer);
        else
            foreach (var spell in Info.spell)
            {
                WordSkills.Count(LockType.DyslexicLock);
                Tell(EventLocks.CorrectAnswer, $"{spell}");
            }
    }

    private void Open()
    {
        optionPanelBackgroundImage.Object.Shown = false;
        Stage.Celebrate("", unlockAudioClip, removeUnlockPanel: false);
    }

    private void Measure()
    {
        if (attempt is not null && Test is { } test)
        {
            test.testName = $"{LockType.DyslexicLock}";
            // Relies on the speedOfResponse that Judge wrote just before it called Accept.
            test.Rate(test.speedOfResponse);
            Metrics.AddToChart(attempt);
            Metrics.Instance.CalculateKnightChartInfo();
        }

        // Letting go keeps the record in the list, because DropAttempt then finds nothing to
        // remove.
        attempt = null;
    }

    /// <summary>No hurry: it begins anew when the child wants it.</summary>
    private void TimeOut()
    {
        var metrics = Metrics.Instance;
        (metrics.isTimeInterrupt, metrics.EndTime) = (true, metrics.Now);
        metrics.BeforeInterruptTime = (metrics.EndTime - metrics.StartTime) / 10;
        okButton.Withdraw();
        tryAgainButton.Offer();
    }

    private IEnumerator<Wait> ShowResult(Color colour, Action then)
    {
        isAnimate = true;
        // Otherwise the time could run out during the flash and start a second one.
        Stop(nameof(CountDown));
        Stage.Hand.Rest();
        CountRepeat();
        foreach (var option in flippedPuzzleLockButtonList)
            option.Close();
        optionPanelBackgroundImage.colour = colour;
        // An earlier flash may have left the panel between two sizes, so it is stopped and set to
        // full size before the new one begins.
        optionPanelBackgroundImage.Object.StopTweens();
        optionPanelBackgroundImage.Object.Scale = Vector3.One;
        yield return optionPanelBackgroundImage.Object.TweenScale(new Vector3(FlashScale, FlashScale, 1), FlashTime).Yoyo(4);
        isAnimate = false;
        then();
    }

    /// <summary>In a test every choice is taken, and marked.</summary>
    private void TakeChoice()
    {
        Play(unlockAudioClip);
        var selected = flippedPuzzleLockButtonList.FindAll(option => option.IsSelected);
        var accuracy = Util.AccuracyOfResponse(Accuracies(isRight: true), Accuracies(isRight: false));
        // If nothing was picked, all options are handed over, so the page still leaves a trace.
        // Every entry carries the same accuracy, worked out from the whole page.
        foreach (var option in selected.Count > 0 ? selected : flippedPuzzleLockButtonList)
            Metrics.AddToSpellRecognitionList(Info.testSiteId, Info.screenNumber, Info.totalSpellScore, option.SpellsUsed, accuracy, 0, Util.ShortDate(Run.Clock.Now));
        // Comes after the entries above, so that the last page is sent along with the others.
        if (Info.isLastPage)
            SendTest();
        foreach (var option in flippedPuzzleLockButtonList)
            option.Mark(correctOptionSprite, incorrectOptionSprite);
        nextButton.Offer();
        okButton.Withdraw();
        Stage.resetButton.Object.Shown = Stage.closeButton.Object.Shown = false; // the next page has a way out, too

        List<int> Accuracies(bool isRight) => [.. selected.Where(option => option.IsCorrectAnswer == isRight).Select(option => option.Accuracy)];
    }

    /// <summary>All pages at once; the last one carries what the whole test came to.</summary>
    private static void SendTest()
    {
        var pages = Metrics.SpellRecognitionList;
        foreach (var page in pages)
        {
            Metrics.SpellRecognition = page;
            // The sums are divided, rather than the results of the pages averaged, so a page with
            // a higher totalSpellScore weighs more. An empty list never gets here, so there is a
            // last page to compare with.
            if (page == pages[^1])
                page.spellRecognitionMastery = pages.Sum(one => one.accuracyOfResponse) / pages.Sum(one => one.totalSpellScore) * 100;
            Chronicle.Tell($"{MetricsActivities.Lock}", $"{LockType.DyslexicLock}", $"{EventLocks.Completed}", MetricsCategories.SpellRecognition);
        }

        // The next test has to begin with an empty list, or these pages would be sent and summed
        // again.
        pages.Clear();
    }
}
