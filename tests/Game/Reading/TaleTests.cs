/*
 * Plays the wizard's tales in a simulated game and checks what a reading leaves behind: pages,
 * gifts, the look of crystals and the numbers in Metrics. Most tests start a run with Pupil.Start
 * or Story.Start, wrap it in a TaleReader, call Open with the index of a tale and, for halves, a
 * screen, and then Read. Read takes an optional condition at which it stops, so a test can halt at
 * a chosen deed, do something odd there and read on. TaleReader collects Pages and Deeds on the
 * way, and the checks compare them with the loaded content. Metrics is looked at inside run.Do,
 * and run.Advance lets game time pass between taps.
 */
using Lumenwise.Game.Playing;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Game;

public sealed class TaleTests
{
    /// <summary>Each tale, and the first of its screens on which halves are put together; -1 where there is a quiz.</summary>
    public static TheoryData<int, int> Tales
    {
        get
        {
            var tales = new TheoryData<int, int>();
            // Screens are counted on through all tales made of halves and their beginnings lie
            // three apart: 3 => 0, 7 => 3, 11 => 6, 14 => 9. So tale 7 has to be opened at screen
            // 3, not at 0; the twelve others get -1.
            for (var tale = 0; tale < 16; tale++)
                tales.Add(tale, tale switch { 3 => 0, 7 => 3, 11 => 6, 14 => 9, _ => -1 });
            return tales;
        }
    }

    [Theory]
    [MemberData(nameof(Tales))]
    public void Every_tale_can_be_read_to_its_gift(int index, int screen)
    {
        using var run = Pupil.Start();
        var (child, told) = (new TaleReader(run), new List<(int, int, bool)>());
        // Subscribed before the tale is opened, so that no completion is missed. As a list is
        // compared below, a tale that is announced twice fails just like one that is not
        // announced.
        run.Do(() => WizardsTaleManager.OnWizardsTaleCompleted += (set, tale, isRead) => told.Add((set, tale, isRead)));
        child.Open(index, screen);
        child.Read();

        // What is expected comes from the loaded content, so the words, gifts and questions of a
        // tale can change without a change here.
        var tale = run.Content.Find<WizardsTales>("wizards-tales")!.wizardsTaleData[index].wizardsTale[0];
        Assert.Equal(tale.panelInformation.Select(page => page.text), child.Pages);
        // A tale with onlyPanel has to end without being announced; any other is announced once,
        // as read, under its own index.
        Assert.Equal(tale.onlyPanel ? [] : [(index, 0, true)], told);
        Assert.Equal(tale.hasReward ? [tale.inventoryItemIdentifier] : [], RuntimeInventory.Instance.Carried.Select(item => item.id));
        Assert.Equal(tale.questionSet.Count, child.Deeds.Count(deed => deed == "Correct"));
        run.Do(() =>
        {
            // One attempt is expected where there is something to solve, be it questions or
            // halves, and none for a tale that has neither. This line counts the attempts with a
            // result above 0 and the next one counts all, so an additional attempt worth 0 can't
            // slip through.
            Assert.Equal(tale.questionSet.Count > 0 || screen >= 0 ? 1 : 0, Metrics.MetricInfo.Count(attempt => attempt.averageQualityOfComprehension > 0));
            Assert.Equal(tale.questionSet.Count > 0 || screen >= 0 ? 1 : 0, Metrics.MetricInfo.Count);
            Assert.Empty(Metrics.ReadingComprehensionV2List);
            // Halves put together without a mistake give a mastery of 1 in the last entry. For the
            // other tales an empty list counts as 0, because the missing entry falls through to
            // the 0 at the end.
            Assert.Equal(screen < 0 ? 0 : 1, Metrics.ReadingComprehensionV2DebugList.LastOrDefault()?.wizardsTaleMastery ?? 0);
        });
    }

    [Fact]
    public void The_check_finds_a_page_that_could_not_be_opened()
    {
        // None of the three pages has a picture. Layout 1 passes without a word, 3 needs two
        // pictures and 5 is no known layout. The unknown layout is reported first, though its page
        // comes last.
        var tales = new WizardsTales { wizardsTaleData = [new() { wizardsTale = [new() { crystalID = "Tale", panelInformation = [new() { panelInformation = 1 }, new() { panelInformation = 3 }, new() { panelInformation = 5 }] }] }], wizardsTaleVariationV2Info = [] };

        Assert.Equal(["Tale: no page is laid out like 5", "Tale: a page lacks its second picture"], tales.FindMistakes());
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(3, 2)]
    [InlineData(4, 2)]
    public void A_page_can_have_no_picture_or_two(int layout, int pictures)
    {
        using var run = Pupil.Start();
        var tale = run.Content.Find<WizardsTales>("wizards-tales")!.wizardsTaleData[2].wizardsTale[0];
        // The loaded content itself is changed, and before Open, so that the tale is shown with
        // the changed page. Take counts pages, not pictures: with 2, the pictures of the first two
        // pages are joined into one list, with 0 the list is empty.
        var page = tale.panelInformation[1];
        (page.panelInformation, page.imageSpriteLoaderInfo) = (layout, [.. tale.panelInformation.Take(pictures).SelectMany(other => other.imageSpriteLoaderInfo)]);
        var child = new TaleReader(run);
        child.Open(2);
        child.Read();

        Assert.Equal(tale.panelInformation.Select(other => other.text), child.Pages);
    }

    [Fact]
    public void Without_its_words_a_tale_stays_shut()
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run);
        child.Open(0, knowsWords: false);
        // TryTap returns the name of what it could tap. WordsDone is asked for first, so the
        // answer WordsBack shows that the way into the tale is barred and only the way back is
        // open.
        Assert.Equal((true, "WordsBack"), (run.Root.Find("WordsAsleep")!.IsActive, child.TryTap("WordsDone", "WordsBack")));
        run.Advance(0.2);
        // Both have to be false: a tale that has closed but still blocks the ActionRunner would
        // fail here too.
        Assert.False(child.IsReading || ActionRunner.Instance.IsBlocked);
        run.Do(() => Assert.Empty(Metrics.MetricInfo));
    }

    /// <summary>However far a tale was read: it is left quietly, its crystal waits, and the next one begins clean.</summary>
    [Theory]
    [InlineData("WordsDone")]
    [InlineData("rub")]
    [InlineData("TaleNext")]
    [InlineData("TaleQuiz")]
    [InlineData("Correct")]
    [InlineData("InCorrect")]
    public void A_tale_that_is_left_leaves_nothing_behind(string last)
    {
        // The room gets a crystal that holds tale 2, the one that is left and later read to its
        // end, so its look can be followed from awake to done.
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "crystal", "id": 90, "Crystal": { "wizardsTaleDataindex": 2 } }"""));
        run.Story.IsGameInProgress = true;
        run.Call("Crystal.Crystal.EnableTale");
        run.Advance(1.2);
        // Without a mistake the deed InCorrect would not come up, and Read would not stop where
        // that row wants it to.
        var child = new TaleReader(run) { Mistakes = last == "InCorrect" ? 1 : 0 };
        child.Open(2);
        // The row decides how deep in the tale the child is when he leaves, from the list of words
        // to a given answer.
        child.Read(until: () => child.Deeds.LastOrDefault() == last);
        Assert.Equal("LeaveTale", child.TryTap("LeaveTale"));
        run.Advance(0.3);
        Assert.False(child.IsReading || ActionRunner.Instance.IsBlocked);
        // The crystal has to stay usable and must not look done, as the tale was not finished; for
        // the same reason no attempt is recorded.
        Assert.Equal((true, "awake"), (run.Get<Hotspot>("Crystal").Enabled, run.Get<Guise>("Crystal").Now));
        run.Do(() => Assert.Empty(Metrics.MetricInfo));

        // Another tale is read in between, to show that no page, question or gift of the one that
        // was left gets into it. Tale 1 gives no gift itself, so the bag has to stay empty.
        var other = new TaleReader(run);
        other.Open(1);
        other.Read();
        Assert.Equal("A drum. Do we drum? We do.", other.Pages[0]);
        Assert.Equal(1, other.Deeds.Count(deed => deed == "ShowOptions"));
        Assert.Empty(RuntimeInventory.Instance.Carried);

        // Tale 2 has six pages, so six rubs are one for each; a page still free from the first
        // visit would make them fewer.
        var again = new TaleReader(run);
        again.Open(2);
        again.Read();
        Assert.Equal((6, "done"), (again.Deeds.Count(deed => deed == "rub"), run.Get<Guise>("Crystal").Now)); // all of it was under mist again
    }

    /// <summary>Trying again asks the same; reading again begins with the first page, and then asks the same.</summary>
    [Theory]
    [InlineData("TryAgain", 6)]
    [InlineData("ReadAgain", 12)]
    public void Whoever_is_wrong_at_the_last_question_finds_a_way_back(string way, int pages)
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run);
        child.Open(2);
        // After two times NextQuestion the child stands before the third and last question, with
        // two right answers behind him.
        child.Read(until: () => child.Deeds.Count(deed => deed == "NextQuestion") == 2);
        run.Advance(7);
        // The focus goes before the long wait and comes back after it, so that these 60 seconds
        // fall into a time when nobody plays.
        run.Take(new FocusEvent(false));
        run.Advance(60); // somebody calls him to lunch
        run.Take(new FocusEvent(true));
        // Set only now, so that the mistake falls on the last question and leads to the choice
        // between TryAgain and ReadAgain.
        child.Mistakes = 1;
        child.Read(until: () => run.Root.Find("TaleAgain")!.IsActive);
        run.Advance(30); // nobody is timed while he thinks about what to do
        child.TryTap(way);
        run.Advance(0.5);
        child.Read();

        // Trying again adds no page to the six already read; reading again goes through all of
        // them once more, 6 + 6 = 12.
        Assert.Equal(pages, child.Pages.Count);
        run.Do(() =>
        {
            var last = Metrics.MetricInfo[0].testObjProps[2];
            // The wrong try and the right one after it make two tries, of which one was right: 1 /
            // 2 = 0.5.
            Assert.Equal((2, 0.5f), (last.numberOfRepeats, last.rateOfAccuracy));
            // Of the three waits, 7, 60 and 30 seconds, only the first is thinking time. Either of
            // the others would push the value far above 9; the room above 7 is for the taps.
            Assert.InRange(last.speedOfResponse, 7, 9);
            Assert.Equal("TapTapTap #3", Metrics.ReadingComprehensionList[^1].identity);
        });
    }

    /// <summary>Small children tap wherever they can while somebody cheers, also on the way out.</summary>
    [Theory]
    [InlineData(2, -1, "Correct", 3)]
    [InlineData(3, 2, "MatchDone", 1)]
    public void Whoever_has_answered_all_of_it_can_not_leave_without_his_gift(int tale, int screen, string answer, int answers)
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run);
        child.Open(tale, screen);
        // By now all is solved: three right answers end the quiz of tale 2, and screen 2 is the
        // last one of tale 3.
        child.Read(until: () => child.Deeds.Count(deed => deed == answer) == answers);
        run.Advance(0.3);
        // The result of the tap is left unchecked on purpose of the rule: whether it lands or not,
        // reading on has to end with exactly one gift.
        child.TryTap("LeaveTale");
        run.Advance(0.3);
        child.Read();

        Assert.Single(RuntimeInventory.Instance.Carried);
    }

    /// <summary>Nobody reads a whole tale twice because it was time for dinner.</summary>
    [Theory]
    [InlineData(2, -1, "Correct", 3, 0.3)]
    [InlineData(2, -1, "Correct", 3, 4)] // the gift waits
    [InlineData(3, 2, "MatchDone", 1, 0.3)]
    public void Whoever_closes_the_game_before_he_has_taken_his_gift_finds_it_in_his_bag(int tale, int screen, string answer, int answers, double seconds)
    {
        // Both runs use this folder, so the second one finds what the first has saved.
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var run = Pupil.Start(folder))
        {
            var child = new TaleReader(run);
            child.Open(tale, screen);
            child.Read(until: () => child.Deeds.Count(deed => deed == answer) == answers);
            run.Advance(seconds);
            // The frame after the goodbye has a length of 0, so no game time passes in which the
            // gift could still be handed over in the usual way.
            SaveSystem.SayGoodbye(run);
            run.Frame(0);
        }

        using (var run = Pupil.Start(folder))
        {
            run.Load(0);
            run.Advance(1);
            Assert.Single(RuntimeInventory.Instance.Carried);
            // The pattern also fails to match when there is no manager at all, so a tale that was
            // never opened is as good as one that is shut. Either way nothing may be left blocked.
            Assert.False(run.Newest<WizardsTaleManager>() is { Object.IsActive: true } || ActionRunner.Instance.IsBlocked);
        }

        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Whoever_reads_the_first_tale_again_is_shown_once_more_how_to_rub()
    {
        // One wrong answer is enough to reach the choice where ReadAgain is offered.
        using var run = Pupil.Start();
        var child = new TaleReader(run) { Mistakes = 1 };
        child.Open(0);
        child.Read(until: () => run.Root.Find("TaleAgain")!.IsActive);
        run.Advance(0.5);
        child.TryTap("ReadAgain");
        run.Advance(0.5);
        child.Read();

        // Every page has to be there twice. If the second reading got stuck on the first page,
        // where rubbing is shown, the count would stay short.
        Assert.Equal(2 * run.Content.Find<WizardsTales>("wizards-tales")!.wizardsTaleData[0].wizardsTale[0].panelInformation.Count, child.Pages.Count);
    }

    /// <summary>Nothing is written beside them that says so.</summary>
    [Fact]
    public void Whoever_begins_with_a_right_half_is_shown_the_left_ones()
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run);
        child.Open(3, 1);
        run.Advance(1);
        // Questions holds the left halves and Answers the right ones; the test begins on the side
        // where a child is not expected to begin.
        var (questions, answers) = (run.Root.Find("Questions")!.FindAll<WizardsTaleVariation_V2Button>(), run.Root.Find("Answers")!.FindAll<WizardsTaleVariation_V2Button>());
        run.TapOn(answers[0].button.Object);
        run.Advance(0.1);

        // Looked at a tenth of a second after the tap, while the left halves are still moving. A
        // second later they have to be back at 0, so the hint must not leave them askew.
        Assert.All(questions, half => Assert.NotEqual(0, half.Object.Turn));
        run.Advance(1);
        Assert.All(questions, half => Assert.Equal(0, half.Object.Turn));
    }

    [Fact]
    public void Halves_that_do_not_fit_are_dealt_again_and_count_nothing()
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run);
        child.Open(3, 1);
        child.Mistakes = 1;
        child.Read(until: () => child.Deeds.LastOrDefault() == "MatchDone");
        // These seconds give the game time to take the wrong pairs apart. After that no half may
        // still be connected, and nothing may have been written down.
        run.Advance(4);
        Assert.All(run.Root.Find("WizardsTale")!.FindAll<WizardsTaleVariation_V2Button>(), half => Assert.False(half.IsConnected));
        run.Do(() => Assert.Empty(Metrics.ReadingComprehensionV2List));

        child.Read(until: () => run.Story.TaleScreenIndex == 2);
        // Two rounds on this screen still make a single entry, and the mistake shows in its
        // mastery of a third. The tolerance is there because a third has no exact float.
        run.Do(() => Assert.Equal(1 / 3f, Assert.Single(Metrics.ReadingComprehensionV2List).wizardsTaleMastery, 0.001f));
    }

    /// <summary>Whoever puts halves together quickly and surely is as good a reader as one who answers questions.</summary>
    [Theory]
    [InlineData(0, 0, 90, 100)]
    [InlineData(0, 30, 50, 75)]
    [InlineData(2, 30, 50, 75)]
    public void Halves_put_together_count_in_the_chart_like_answers(int mistakes, double thinking, float least, float most)
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run);
        child.Open(3, 0);
        // Screen 0 is solved without delay or mistake, so that the row's thinking time and
        // mistakes fall on screen 1.
        child.Read(until: () => run.Story.TaleScreenIndex == 1 && child.IsReading);
        run.Advance(thinking);
        child.Mistakes = mistakes;
        child.Read();
        run.Do(() =>
        {
            var attempt = Assert.Single(Metrics.MetricInfo);
            // Three screens are played but only two tests are named. The mistakes made on screen 1
            // are looked for in the first test, so screen 0 is not counted among them.
            Assert.Equal(("ItIsAHat", "ItIsAHat #1 ItIsAHat #2"), (attempt.activityID, string.Join(' ', attempt.testObjProps.Select(test => test.testName))));
            Assert.Equal(mistakes > 0, attempt.testObjProps[0].numberOfRepeats > 1);
            // Thirty seconds of thinking are enough to bring the result from at least 90 down to
            // between 50 and 75, with or without two mistakes.
            Assert.InRange(attempt.averageQualityOfComprehension, least, most);
            Assert.Equal(attempt.averageQualityOfComprehension, Metrics.KnightsChartInfo.spellsMastery);
        });

        // The same tale is left on its last screen this time, and the only attempt has to be the
        // one from the full reading before.
        child.Open(3, 0);
        child.Read(until: () => run.Story.TaleScreenIndex == 2 && child.IsReading);
        child.TryTap("LeaveTale");
        run.Advance(0.3);
        run.Do(() => Assert.Single(Metrics.MetricInfo));
    }

    [Fact]
    public void A_page_that_was_rubbed_free_stays_so_and_a_new_word_can_be_looked_up()
    {
        using var run = Pupil.Start();
        // The reader is told not to rub, so that the mist stays until the test rubs it away by
        // hand.
        var child = new TaleReader(run) { Rubs = false };
        child.Open(0);
        child.Read(until: () => child.Deeds.LastOrDefault() == "StartTale");
        run.Advance(0.5);
        Assert.Equal("", child.TryTap("TaleNext", "TaleBack")); // first it is shown how to rub
        run.Play(new Hand(run).Rub(run.Root.Find("PageMist")!));
        run.Advance(0.8);
        Assert.Equal("It is a bear!<br>Turn the page.", run.Get<Label>("TaleText").text);
        // On to the next page, which has to be under mist, and back to the first, which has to be
        // free without another rub.
        Assert.Equal("TaleNext", child.TryTap("TaleNext"));
        run.Advance(0.5);
        Assert.True(run.Root.Find("PageMist")!.Shown);
        Assert.Equal("TaleBack", child.TryTap("TaleBack"));
        run.Advance(0.5);
        Assert.Equal((false, "It is a bear!<br>Turn the page."), (run.Root.Find("PageMist")!.Shown, run.Get<Label>("TaleText").text));
        child.TryTap("LeaveTale");
        run.Advance(0.2);

        child.Open(2);
        child.Read(until: () => child.Deeds.LastOrDefault() == "StartTale");
        run.Advance(0.5);
        // Counting starts afresh here, so the words of the pages read so far don't get into the
        // sum checked below.
        run.Do(() => Metrics.NumberOfWordsExposedTo = new());
        for (var times = 1; times <= 2; times++)
        {
            Assert.Equal("TaleGlossary", child.TryTap("TaleGlossary"));
            run.Advance(3);
            Assert.Equal(("NewWordEar", "NewWordEar"), (child.TryTap("NewWordEar"), child.TryTap("NewWordEar")));
            // The empty answer means that LeaveTale can't be reached while the new words are open.
            // Escape then closes the words alone, and the tale goes on.
            Assert.Equal("", child.TryTap("LeaveTale")); // who closes the words goes on reading
            run.Take(new KeyEvent(Keys.Escape, IsDown: true));
            run.Advance(0.2);
            Assert.Equal((false, true), (run.Root.Find("TaleNewWords")!.Shown, child.IsReading));
        }

        run.Do(() =>
        {
            var usage = Metrics.GlossaryUsage;
            // Two rounds with two taps on the ear each make 4. The same word counts each time it
            // is heard.
            Assert.Equal((4, 4), (usage.numberOfWordsLookedUp, usage.wordsLookedUp.Count));
            // The words are open for 3 seconds in each of two rounds, and the time is kept in
            // thousandths of a second: 2 * 3000 = 6000, with some room for the taps.
            Assert.InRange(usage.totalTimeTaken, 6000, 8000);
            // The explanation splits into 8 words at its spaces, and it was heard 4 times: 4 * 8 =
            // 32.
            Assert.Equal(4 * "tap: To tap is to knock, but softly.".Split(' ').Length, Metrics.NumberOfWordsExposedTo.wordsExposedCount);
        });

        // The ear beside the page reads the page again.
        var read = "";
        run.Do(() => TextToSpeechManager.OnRead += text => read = text);
        Assert.Equal("TaleEar", child.TryTap("TaleEar"));
        // The voice need not have begun when the tap returns, so the test waits for the text
        // instead of looking at once.
        run.Until(() => read.Length > 0);
        Assert.Equal("Tap, tap, tap. Was it the box?", read);
    }

    [Fact]
    public void A_double_click_turns_one_page_only()
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run) { Rubs = false };
        child.Open(2);
        Assert.Equal(("WordsDone", "StartTale"), (child.TryTap("WordsDone"), child.TryTap("StartTale")));
        run.Advance(0.5);
        Assert.Equal(("StartTale", "TaleNext"), (child.TryTap("StartTale"), child.TryTap("TaleNext"))); // its title is still there to be read
        run.Advance(0.5);
        Assert.Equal(("TaleNext", "TaleNext"), (child.TryTap("TaleNext"), child.TryTap("TaleNext")));
        // TaleNext was tapped three times, once right after StartTale and twice in a row later.
        // Were each tap to turn a page, the index would be 3.
        Assert.Equal(1, WizardsTalePanel.Instance.TaleIndex);
    }

    /// <summary>The answers are dealt where the way to them was.</summary>
    [Fact]
    public void A_double_click_is_no_answer()
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run);
        child.Open(2);
        foreach (var next in new[] { "ShowOptions", "NextQuestion" })
        {
            child.Read(until: () => run.Root.Find(next)!.IsActive);
            run.Advance(0.5);
            // What is tapped here makes way for the answers, so the second click comes down where
            // an answer is about to be.
            run.DoubleClick(next);
            run.Advance(1.5);
            // All four answers must still be usable; one that had been taken by the second click
            // would be missing from the count.
            Assert.Equal(4, run.Root.Find("TaleOptions")!.FindAll<Button>().Count(button => button.Object.Name == "TaleOption" && button.CanBeUsed));
        }

        // The first question was answered once by Read on the way to NextQuestion. The second is
        // on show but untouched and the third has not come up, hence 1, 0, 0.
        run.Do(() => Assert.Equal([1, 0, 0], Metrics.MetricInfo.Single().testObjProps.Select(test => test.numberOfRepeats)));
    }

    [Fact]
    public void After_a_double_click_the_marks_beside_the_halves_are_still_there()
    {
        using var run = Pupil.Start();
        var child = new TaleReader(run);
        child.Open(3, 0);
        child.Read(until: () => run.Root.Find("MatchDone")!.IsActive);
        run.Advance(0.5);
        run.DoubleClick("MatchDone");
        run.Advance(0.5);
        // The second click must not have reached MatchNext: the screen is still 0, and it takes a
        // tap of its own to get to screen 1.
        Assert.Equal((0, "MatchNext"), (run.Story.TaleScreenIndex, child.TryTap("MatchNext")));
        run.Advance(0.5);
        Assert.Equal(1, run.Story.TaleScreenIndex);
    }

    [Fact]
    public void The_wizard_plays_about_when_he_is_touched()
    {
        using var run = Pupil.Start();
        new TaleReader(run).Open(0);
        List<string> seen = [];
        // Each tap is followed by a short look at what he is doing. All three states have to
        // differ, so he may not repeat himself within three taps.
        for (var i = 0; i < 3; i++)
        {
            run.TapOn("GnomeTickle");
            run.Advance(0.2);
            seen.Add(run.Get<Animator>("TaleGnome").State);
        }

        Assert.Equal(3, seen.Distinct().Count());
        run.Advance(3);
        Assert.Equal("idle", run.Get<Animator>("TaleGnome").State);
    }

    /// <summary>Whoever comes back from before it stood there, or learned its words elsewhere, need not learn them again.</summary>
    [Fact]
    public void A_crystal_wakes_for_whoever_knows_its_words()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""), ("QEV_KnightsYard", """{ "template": "crystal", "id": 90, "Crystal": { "wizardsTaleDataindex": 1 } }"""));
        // Words stay learned from one call to the next, and the room is opened anew each time,
        // because the crystal has to find out on arrival.
        bool IsAwakeFor(Spells word)
        {
            run.Do(() => ActivityManager.AddSpellToList(word));
            run.Open("QEV_KnightsYard");
            run.Advance(2.5);
            return run.Get<Hotspot>("Crystal").Enabled;
        }

        // The calls run from left to right: the first finds only We and the crystal sleeps, the
        // second finds We and Do together and it wakes.
        Assert.Equal((false, true), (IsAwakeFor(Spells.We), IsAwakeFor(Spells.Do)));
    }

    /// <summary>Else the lamp would say for ever that a tale waits.</summary>
    [Fact]
    public void The_tale_by_the_bed_does_not_wait_any_more_once_it_was_read()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "crystal", "name": "CrystalNight", "id": 1294, "Crystal": { "wizardsTaleDataindex": 8 } }"""));
        run.Story.IsGameInProgress = true;
        run.Call("CrystalNight.Crystal.EnableTale");
        run.Advance(1.5);
        var (crystal, child) = (run.Get<Crystal>("CrystalNight"), new TaleReader(run));

        // First the tale is only opened and left, which must not count as read; the crystal stops
        // waiting after the full reading below.
        child.Open(8);
        child.TryTap("LeaveTale");
        run.Advance(0.5);
        Assert.True(crystal.IsWaiting);

        child.Open(8);
        child.Read();
        Assert.False(crystal.IsWaiting);
    }

    [Fact]
    public void A_first_crystal_wakes_at_its_number_of_words_and_all_with_the_same_tale_are_marked()
    {
        using var run = Story.Start(("QEV_PlayerHome", """
            { "template": "crystal", "name": "Passed", "id": 90, "Crystal": { "isFirstCrystal": true, "spellCountRequirement": 0 } }, { "template": "crystal", "name": "Due", "id": 91, "Crystal": { "isFirstCrystal": true, "spellCountRequirement": 1 } },
            { "template": "crystal", "name": "Later", "id": 92, "Crystal": { "spellCountRequirement": 1, "wizardsTaleDataindex": 4 } }
            """));
        string[] names = ["Passed", "Due", "Later"];
        run.Do(() => ActivityManager.IncrementActivityCount(ActivityNames.Spell));
        foreach (var name in names)
            run.Call($"{name}.Crystal.EnableTaleAfterDelay");
        // The delay is checked from both sides: after 0.9 seconds no crystal may be awake, after
        // 2.5 in all the right one has to be.
        run.Advance(0.9);
        Assert.All(names, name => Assert.False(run.Get<Crystal>(name).isWizardsTaleActivated));
        run.Advance(1.6);
        // One spell has been counted. Passed wanted 0, so having more than the number is not
        // enough; Later wants 1 as well but is no first crystal. Only Due wakes.
        Assert.Equal([false, true, false], names.Select(name => run.Get<Hotspot>(name).Enabled));

        // Tale 0 is announced by hand. Passed and Due name no tale and both answer to 0, even
        // though Passed never woke; Later holds tale 4 and sleeps on.
        run.Do(() => WizardsTaleManager.OnWizardsTaleCompleted?.Invoke(0, 0, true));
        Assert.Equal(["done", "done", "asleep"], names.Select(name => run.Get<Guise>(name).Now));
    }
}
