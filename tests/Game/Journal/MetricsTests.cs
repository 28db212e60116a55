/*
 * Checks how a child's play is measured: averages per attempt, the knight's chart, play time,
 * words met, and the formulas in Util beneath them. Some tests fill Metrics directly and compare
 * its fields, others play a scene and compare the lines that ReadLog makes of the event log.
 * Metrics is reached through shared members, so values set by one step remain for the next within
 * a test. ReadLog doesn't advance the game: a test must let time pass or dispose the run before it
 * reads.
 */
using System.Text.Json.Nodes;

namespace Lumenwise.Tests.Game;

public sealed class MetricsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Each_attempt_is_averaged_into_the_knight_s_chart()
    {
        using var run = Start();
        // The speeds 8 and 4 have a mean of 6, yet 3 is expected: for a tale the mean is halved.
        // Accuracy and mastery are plain means, 0.75 and 50.
        var tale = Attempt("WizardsTale", "", new() { mastery = 40, speedOfResponse = 8, rateOfAccuracy = 1 }, new() { mastery = 60, speedOfResponse = 4, rateOfAccuracy = 0.5f });
        Assert.Equal((3, 0.75f, 50, 50, 99.5f), (tale.averageSpeedOfResponse, tale.averageRateOfAccuracy, tale.averageMastery, tale.averageQualityOfComprehension, tale.individualMastery));

        // The same speeds, 4 and 6, give 2.5 for a FlipperLock and 5 for a DyslexicLock, so only
        // the first of these is halved.
        Assert.Equal(2.5f, Attempt("Lock", "FlipperLock", new() { speedOfResponse = 4, mastery = 10 }, new() { speedOfResponse = 6, mastery = 20 }).averageSpeedOfResponse);
        Assert.Equal(5, Attempt("Lock", "DyslexicLock", new() { speedOfResponse = 4 }, new() { speedOfResponse = 6 }).averageSpeedOfResponse);
        Attempt("Lock", "BoltLock", new TestObjectProperties { speedOfResponse = 90, mastery = 90 }); // no lock of the chart
        // A chat leaves its own averages at 0, but its values still reach the chart below: 7 in
        // the speed, 0.25 in the accuracy and 5 in the mastery.
        var chat = Attempt("ComplexChat", "", new TestObjectProperties { speedOfResponse = 7, rateOfAccuracy = 0.25f, mastery = 5 });
        Assert.Equal((0, 0), (chat.averageSpeedOfResponse, chat.averageMastery));

        run.Do(() => ActivityManager.AddSpellToList(Spells.The));
        var lesson = Attempt("SpellLearning", "", new TestObjectProperties { speedOfResponse = 6, rateOfAccuracy = 1, mastery = 30 });
        Assert.Equal(3, lesson.averageSpeedOfResponse);
        // No SpellCaster was attempted, one lesson was, and of three locks the BoltLock doesn't
        // count, which leaves 0, 1 and 2. Order makes the check independent of how the sums are
        // arranged.
        Assert.Equal([0, 1, 2], lesson.sumOfAverageTestObjectProperties.Where(sum => sum.activityName is "SpellCaster" or "SpellLearning" or "Lock").Select(sum => sum.numberOfTimesActivityDone).Order());

        // Lessons, locks and chats; quality of comprehension comes from the tale.
        var chart = Metrics.KnightsChartInfo;
        // The sums are written out by source. Mastery is 30 from the lesson, 15 from the
        // FlipperLock's 10 and 20, 50 from the tale and 5 from the chat. The BoltLock's 90 would
        // show at once if it were let in.
        Assert.Equal((1, 3 + 10 + 7, 1 + 0 + 0.25f, 30 + 15 + 50 + 5), (chart.spellsCollected, chart.spellsCastingSpeed, chart.spellsCastingAccuracy, chart.spellsMastery));

        MetricsInfo Attempt(string name, string id, params List<TestObjectProperties> tests)
        {
            run.Do(() =>
            {
                // This must come first: the lines after it fill in and average the last entry,
                // which would otherwise still be that of the previous attempt.
                Metrics.Instance.InitMetricsInfo();
                (Metrics.MetricInfo[^1].activityName, Metrics.MetricInfo[^1].activityID, Metrics.MetricInfo[^1].testObjProps) = (name, id, tests);
                Metrics.Instance.FindAverageOfTestObjectProperties(tests.Count, skipAverage: false);
            });
            return Metrics.MetricInfo[^1];
        }
    }

    [Fact]
    public void Words_met_are_reported_once_and_play_time_when_the_child_leaves()
    {
        using var run = Start();
        run.Clock.JumpTo(100_000); // a loaded game's time was not spent now
        run.Variables.Set(18, "Ann");
        Metrics.NumberOfWordsExposedTo.wordsExposedCount = 12;
        Metrics.CheckAndAddActivityNameForNumberOfWordsExposedTo("StoryCard");
        Metrics.CheckAndAddActivityNameForNumberOfWordsExposedTo("StoryCard");
        run.Advance(130);
        // Losing focus reports the time so far, 130 seconds or 00:02:10. The hour without focus
        // isn't counted, so the 60 seconds after it lead to 00:03:10: the figure goes on growing
        // and doesn't restart with each report.
        run.Take(new FocusEvent(false));
        run.Advance(3600); // mum reads her mails
        run.Take(new FocusEvent(true));

        run.Advance(60);
        run.Do(() => Profiles.Instance.Create("Ann"));
        // Changing to another child reports as well, without any loss of focus.
        run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ben")));
        run.Advance(0.2);

        Assert.Equal(
            ["StoryCard NumberOfWordsExposedTo Analytics 12", "ImageBypassSessionLength SessionLength ExitGame 00:02:10", "ImageBypassSessionLength SessionLength ExitGame 00:03:10"],
            ReadLog());
    }

    [Fact]
    public void Each_day_has_its_own_time_also_if_the_game_is_never_closed()
    {
        using (var run = Start())
        {
            run.Variables.Set(18, "Ann");
            run.Advance(121);
            // Only the date on the wall moves here, not the time played, so the 20 hours may
            // appear in neither figure. The day before the jump and the day after it each get a
            // record, a second below the 121 and 31 seconds advanced.
            run.Clock.UtcNow = run.Clock.UtcNow.AddHours(20); // the lid was shut
            run.Advance(31);
        }

        // Read after the run is disposed, since closing the game is what reports the second day.
        Assert.Equal(["00:02:00", "00:00:30"], ReadLog().Select(line => line.Split(' ')[^1]));
    }

    [Fact]
    public void What_a_child_does_is_in_the_log_up_to_the_goodbye()
    {
        using (var run = Start("""{ "name": "Tablet", "ActivityType": { "activityName": "Spell" }, "SpellLearningTemplate": { "spellName": "Comma" } }"""))
        {
            run.Variables.Set(18, "Ann");
            run.Call("Tablet.SpellLearningTemplate.ActivateSpell");
            // The line has four words, which is the 4 expected for NumberOfWordsExposedTo.
            run.Play(new ActionSpeech { text = "Good morning, little house!", isPlayerLine = true });
            run.Advance(1);
            run.Call("ReadAloud.Button.Click");
            run.Advance(60);
        }

        // One of three ears was used: the goal on screen has one before the line and after it.
        Assert.Equal(
            ["Spell Comma SpellAwakened ", "Dialogue TextToSpeechButtonUsage Analytics 33", "Dialogue NumberOfWordsExposedTo Analytics 4", "ImageBypassSessionLength SessionLength ExitGame 00:01:01"],
            ReadLog());
    }

    [Fact]
    public void A_stone_that_still_waits_is_logged_whenever_its_place_is_entered()
    {
        // The stone is already awake in the scene and ActivateSpell isn't called, so the record
        // can only come from entering the place.
        using (var run = Start("""{ "name": "Tablet", "ActivityType": { "activityName": "Spell" }, "SpellLearningTemplate": { "spellName": "Comma", "isSpellActivated": true } }"""))
            run.Advance(1);

        Assert.Contains("Spell Comma SpellAwakened ", ReadLog());
    }

    [Fact]
    public void A_lesson_logs_each_of_its_steps()
    {
        using (var run = Start())
        {
            var pupil = new Pupil(run) { Mistakes = 1 };
            pupil.Open(Spells.A);
            pupil.Learn();
        }

        // One mistake per question shows as three pairs of IncorrectAnswer and CorrectAnswer. The
        // third word of a line is the state, which holds as long as no name or ID in it contains a
        // space.
        Assert.Equal(
            "SpellDiscovered IntroductionComplete ExplanationComplete ExampleComplete GameStarted "
            + "IncorrectAnswer CorrectAnswer IncorrectAnswer CorrectAnswer IncorrectAnswer CorrectAnswer SealOfApproval SealOfApproval SealOfApproval Metrics",
            string.Join(' ', ReadLog().Where(line => line.Contains("Spell") && !line.Contains("Analytics")).Select(line => line.Trim().Split(' ')[2])));
    }

    /// <summary>
    /// Accuracy 1 in 2 seconds and accuracy 0.5 in 1 second have the same ratio and the same
    /// result, 71.43. Just below 2 seconds the result steps up to 100. Zero seconds is a valid
    /// input and gives 100 or 0, depending on the accuracy.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 71.43)]
    [InlineData(1, 1.9, 100)]
    [InlineData(1, 10, 33.33)]
    [InlineData(1, 20, 33.33)]
    [InlineData(1, 19.8, 0)]
    [InlineData(0.5, 1, 71.43)]
    [InlineData(1, 0, 100)]
    [InlineData(0, 0, 0)]
    public void Mastery_falls_with_time_and_wrong_answers(float accuracy, float seconds, float mastery) => Assert.Equal(mastery, Util.Mastery(accuracy, seconds));

    [Fact]
    public void An_answer_takes_as_long_as_it_was_on_screen()
    {
        using var run = Start();
        // 3.125 becomes 3.12, so the half isn't rounded up; 250 is cut to 100; and the 5 seconds
        // before an interruption are added to the 3 after it.
        Assert.Equal([3.12f, 100, 8, 3], [Answer(3.125f), Answer(250), Answer(3, before: 5), Answer(3)]);

        float Answer(float seconds, float before = 0)
        {
            // All four fields are set each time because the instance is shared: the last answer
            // would otherwise keep the interruption of the one before. Starting at 10 shows that
            // the difference counts, not the end time.
            var metrics = Metrics.Instance;
            (metrics.StartTime, metrics.EndTime, metrics.BeforeInterruptTime, metrics.isTimeInterrupt) = (10, 10 + seconds, before, before > 0);
            return Util.SpeedOfResponse();
        }
    }

    [Fact]
    public void Formulas_of_the_whole_game()
    {
        // Percentages are cut, not rounded: two of three is 66. A total of 0 gives 0 and doesn't
        // throw.
        Assert.Equal([33, 66, 0, 0], [Util.RateOfButtonUsage(1, 3), Util.RateOfButtonUsage(2, 3), Util.RateOfButtonUsage(5, 0), Util.RateOfButtonUsage(0, 5)]);
        Assert.Equal([40, 80, 0], [Util.AccuracyOfResponse([80], [20, 10]), Util.AccuracyOfResponse([80], []), Util.AccuracyOfResponse([], [5])]);
        // The double space counts as one more word, so three words give 4.
        Assert.Equal((1 / 15f, 4, "The,Comma"), (Util.RateOfAccuracy(20), Util.GetWordCount("one two  three"), Util.SpellsUsed([Spells.The, Spells.Comma], "")));
        Assert.Equal([true, true, false, false], [Util.IsValidEmail("Ann@Home.example"), Util.IsValidEmail("a.b+c@x-y.example"), Util.IsValidEmail("ann@home"), Util.IsValidEmail("ann@home.example x")]);
    }

    [Fact]
    public void Moments_are_kept_as_milliseconds_and_measured_in_the_largest_unit_asked_for()
    {
        using var run = Start();
        run.Clock.Zone = TimeZones.Find("Pacific Standard Time");
        run.Clock.UtcNow = new DateTime(2026, 1, 2, 12, 0, 0);
        var start = new DateTime(2026, 1, 2, 9, 30, 0);
        Assert.Equal("1767355200000", Util.GetCurrentUnixTimeMilliseconds());
        // The number is noon UTC, which is 4:00 in this zone. "0" and an empty text both mean the
        // start of Unix time, 16:00 on the day before there.
        Assert.Equal([new(2026, 1, 2, 4, 0, 0), new(1969, 12, 31, 16, 0, 0), new(1969, 12, 31, 16, 0, 0)], new[] { "1767355200000", "0", "" }.Select(Util.ConvertMillisecondsToDateTime));
        // A date without a zone is taken as it stands; one with Z is moved to local time, seven
        // hours back in July. With slashes, 07/04 is read as month first.
        Assert.Equal([new(2025, 7, 4, 9, 30, 0), new(2025, 7, 4, 2, 30, 0)], new[] { "07/04/2025 09:30:00", "2025-07-04T09:30:00Z" }.Select(Util.ConvertMillisecondsToDateTime));
        foreach (var old in new[] { "20.12.2026 06:35:21", "20.12.2026 6:35:21", "20/12/2026 06:35:21", "20-12-2026 06:35:21", "12/20/2026 06:35:21 AM", "12/20/2026 06:35:21" })
            Assert.Equal(new DateTime(2026, 12, 20, 6, 35, 21), Util.ConvertMillisecondsToDateTime(old));
        // With dots the day comes first, so this is the 4th of May.
        Assert.Equal(new DateTime(2026, 5, 4), Util.ConvertMillisecondsToDateTime("04.05.2026"));
        // From 9:30 to noon UTC is 2.5 hours. That is over a limit of 2.4 but not of 2.5, so the
        // limit itself is still allowed. Hours win over minutes when both are asked for, and with
        // no unit the answer is false even for a limit of 0.
        Assert.Equal((true, false, false), (IsOver(start, 2.4f), IsOver(start, 2.5f), Util.IsDeviceTimerExceeded(false, false, false, false, start, 0)));
        // This one compares with local time: from 3:59 to 4:00 is 60 seconds, more than 59.
        Assert.True(Util.IsCurrentDeviceTimerExceeded(false, false, false, true, new DateTime(2026, 1, 2, 3, 59, 0), 59));

        static bool IsOver(DateTime since, float hours) => Util.IsDeviceTimerExceeded(days: false, hours: true, minutes: true, seconds: false, since, hours);
    }

    private Run Start(string objects = "") => Story.StartIn(folder, ("QEV_PlayerHome", objects));

    /// <summary>
    /// Activities and measurements spell the state differently, so both names are tried. The last
    /// three members are written side by side, and missing ones leave nothing, which is why lines
    /// without a measurement end in a space. The file is read anew whenever the result is
    /// enumerated.
    /// </summary>
    private IEnumerable<string> ReadLog() =>
        from line in File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl"))
        let record = JsonNode.Parse(line)!.AsObject().Single().Value!
        select $"{record["activityName"]} {record["activityID"]} {record["currentState"] ?? record["currentstate"]} {record["rateOfButtonUsage"]}{record["wordsExposedCount"]}{record["timeSpentInTheDay"]}";
}
