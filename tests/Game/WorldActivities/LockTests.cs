/*
 * Plays the locks from the first touch to the open box and checks the reward, the records kept
 * about the child, and what remains after leaving, failing or closing the game. Most tests let a
 * Locksmith do the work: Knock starts the riddle, Solve brings it to its end, and Tap, Play and
 * Leave do less than that. The clicker locks, the small test and the gifts of a box are played in
 * runs of their own. Tests that close the game start a second run on the same folder and load slot
 * 0 there.
 */
namespace Lumenwise.Tests.Game;

public sealed class LockTests : IDisposable
{
    /// <summary>
    /// How many locks there are of each kind. Locks turns this into 5 + 5 + 5 + 4 + 4 = 23 cases,
    /// so a lock added to the game is tested here after its count has been raised.
    /// </summary>
    private static readonly (LockType Kind, int Count)[] kinds = [(LockType.BoltLock, 5), (LockType.ChaserLock, 5), (LockType.SpinnerLock, 5), (LockType.FlipperLock, 4), (LockType.DyslexicLock, 4)];

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// MemberData looks this up by name and needs it public and static.
    /// </summary>
    public static TheoryData<LockType, int> Locks
    {
        get
        {
            TheoryData<LockType, int> all = [];
            foreach (var (kind, count) in kinds)
                for (var index = 0; index < count; index++)
                    all.Add(kind, index);
            return all;
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [MemberData(nameof(Locks))]
    public void Every_lock_opens_to_what_its_record_says(LockType kind, int index)
    {
        using var smith = new Locksmith(kind, index);
        smith.Knock();
        smith.Solve();

        Assert.True(smith.IsOpen);
        // Neither may remain: the riddle has to be off the screen, and an opened box can't be
        // touched again.
        Assert.False(smith.Screen.IsActive || smith.run.Get<Hotspot>("TestBox").Enabled);
        smith.run.Do(() =>
        {
            var attempt = Assert.Single(Metrics.MetricInfo);
            // One knock and one solution make one attempt with one test, done once and without a
            // mistake, hence an accuracy of 1.
            var test = Assert.Single(attempt.testObjProps);
            Assert.Equal(("Lock", $"{kind}", "QEV_PlayerHome"), (attempt.activityName, attempt.activityID, attempt.sceneName));
            Assert.Equal(($"{kind}", 1, 1f), (test.testName, test.numberOfRepeats, test.rateOfAccuracy));
            Assert.True(test.mastery > 0);
        });
    }

    [Theory]
    [InlineData(LockType.ChaserLock, 4)]
    [InlineData(LockType.SpinnerLock, 2)]
    public void Who_pressed_a_wrong_lamp_sees_it_once_more_and_can_still_open_the_lock(LockType kind, int index)
    {
        using var smith = new Locksmith(kind, index);
        smith.Knock();
        // Pressing the shown lamps backwards gives a wrong answer as long as their order isn't the
        // same both ways, so the kind and index have to be chosen for that. AsEnumerable picks the
        // Reverse that returns a new sequence and leaves the watched list alone.
        foreach (var lamp in smith.Watch().AsEnumerable().Reverse())
            smith.Tap(lamp);
        // The lamps can't be used while the order is shown again. Solve must start within that
        // time, or it would miss the showing.
        smith.Until(() => !smith.Screen.FindAll<Button>().Exists(button => button.Object.Name == "LockLamp" && button.CanBeUsed));
        smith.Solve();

        Assert.True(smith.IsOpen);
        smith.run.Do(() => Assert.Equal(2, Metrics.MetricInfo[0].testObjProps[0].numberOfRepeats));
    }

    [Fact]
    public void A_bolt_whose_turn_has_come_slides_to_its_arrow_when_that_is_tapped()
    {
        using var smith = new Locksmith(LockType.BoltLock, 1);
        smith.Knock();
        var bolts = smith.Screen.FindAll<Bolt>();
        // The second bolt is tapped before the first has moved, so it has to stay. Taken in the
        // order of the list, each bolt has its turn when its arrow is tapped.
        smith.Tap(bolts[1].goal.Object);
        Assert.False(bolts[1].IsAtEnd);

        bolts.ForEach(bolt => smith.Tap(bolt.goal.Object));
        Assert.All(bolts, bolt => Assert.True(bolt.IsAtEnd));
    }

    [Fact]
    public void Letters_are_judged_once_for_each_press_and_fall_over_again_if_one_lies()
    {
        using var smith = new Locksmith(LockType.FlipperLock, 3);
        smith.Knock();
        var letters = smith.Screen.FindAll<FlipButton>();
        // The letters may happen to lie right from the start, and one tap may not be enough to
        // make a letter wrong, so this goes on until at least one is.
        while (letters.TrueForAll(letter => letter.IsRight))
        {
            smith.Tap(letters[0].Object);
            smith.run.Advance(0.3);
        }

        var done = smith.Usable("FlipperDone")!;
        // The second tap comes at once and must not be judged. One wrong try and one right one
        // make the 2 repeats below; a double judgement would make 3.
        smith.Tap(done);
        smith.Tap(done);
        // Time for the letters to fall into new positions, which Solve then has to put right.
        smith.run.Advance(2);
        smith.Solve();
        smith.run.Do(() =>
        {
            Assert.Equal(2, Metrics.MetricInfo[0].testObjProps[0].numberOfRepeats);
            Assert.Equal(1, Assert.Single(Metrics.WordSkillsPraticeSessionList).numberOfFlipperLocksCompleted);
            Assert.True(Metrics.KnightsChartInfo.spellsCastingAccuracy > 0);
        });
    }

    /// <summary>An "o" is one however it lies.</summary>
    [Fact]
    public void Letters_that_read_right_open_a_lock()
    {
        using var smith = new Locksmith(LockType.FlipperLock, 1);
        smith.Knock();
        var letters = smith.Screen.FindAll<FlipButton>();
        var round = letters.Find(letter => letter.letter.text == "o")!;
        // Brings the "o" to 90 degrees and every other letter to 0, so the lock opens only if a
        // turned "o" is accepted. Angles are compared exactly, and the 0.3 seconds after each tap
        // let a letter come to rest.
        while (round.Angle != 90 || letters.Exists(letter => letter != round && letter.Angle != 0))
        {
            smith.Tap(letters.Find(letter => letter.Angle != (letter == round ? 90 : 0))!.Object);
            smith.run.Advance(0.3);
        }

        smith.Tap(smith.Usable("FlipperDone")!);
        smith.Until(() => smith.Usable("OpenDone") is not null);
    }

    [Theory]
    [MemberData(nameof(Locks))]
    public void Whoever_plays_with_a_lock_and_leaves_it_finds_it_as_it_was(LockType kind, int index)
    {
        using var smith = new Locksmith(kind, index);
        // Plays and leaves up to three times, to show that remains of one visit don't spoil the
        // next. The loop ends early if the lock opens by luck.
        for (var i = 0; i < 3 && !smith.IsOpen; i++)
        {
            smith.Knock();
            smith.Play(12);
            // Once the lock is solved, there may be no button for leaving; then the open box waits
            // for "OpenDone" instead.
            if (smith.Usable("LeaveLock") is not null)
                smith.Leave();
            smith.Until(() => !smith.Screen.IsActive || smith.Usable("OpenDone") is not null);
            if (smith.Usable("OpenDone") is { } done)
                smith.Tap(done);
            smith.Until(() => !ActionRunner.Instance.IsBlocked);
        }

        if (smith.IsOpen)
            return; // by luck, and that is allowed

        // Visits that were broken off leave no record, and the lock can still be solved
        // afterwards.
        smith.run.Do(() => Assert.Empty(Metrics.MetricInfo));
        smith.Knock();
        smith.Solve();
        Assert.True(smith.IsOpen);
    }

    [Theory]
    [InlineData(LockType.BoltLock)]
    [InlineData(LockType.ChaserLock)]
    [InlineData(LockType.FlipperLock)]
    public void A_lock_that_was_begun_can_be_opened_though_the_story_went_back_to_an_older_game(LockType kind)
    {
        using var smith = new Locksmith(kind, 1);
        smith.Knock();
        // Takes away the index of the lock in the middle of the riddle, as loading an older game
        // would. The riddle must go by what it knew when it began.
        smith.run.Story.LockIndex = -1;
        smith.Solve();

        Assert.True(smith.IsOpen);
    }

    /// <summary>The open lock is still celebrated, or waits for a touch.</summary>
    [Theory]
    [InlineData(LockType.BoltLock, 1)]
    [InlineData(LockType.BoltLock, 8)]
    [InlineData(LockType.ChaserLock, 1)]
    [InlineData(LockType.SpinnerLock, 1)]
    [InlineData(LockType.FlipperLock, 0.5)]
    [InlineData(LockType.DyslexicLock, 0.5)]
    [InlineData(LockType.DyslexicLock, 8)]
    public void Whoever_closes_the_game_after_he_has_solved_a_lock_finds_the_box_open(LockType kind, double seconds)
    {
        using (var smith = new Locksmith(kind, 0, folder))
        {
            smith.Knock();
            // Gives the answer without waiting for the end as Solve does, so that the seconds
            // after it decide how far the celebration has come when the game closes.
            smith.Answer();
            smith.run.Advance(seconds);
            SaveSystem.SayGoodbye(smith.run);
            smith.run.Frame(0);
            // The attempt has to be recorded at closing, even though the celebration never came to
            // its end.
            smith.run.Do(() => Assert.True(Assert.Single(Metrics.MetricInfo).testObjProps[0].mastery > 0));
        }

        using (var smith = new Locksmith(kind, 0, folder))
        {
            // The first run is disposed by now, so the open box can come only from what was saved
            // in the folder.
            smith.run.Load(0);
            smith.Until(() => !ActionRunner.Instance.IsBlocked);
            Assert.True(smith.IsOpen);
        }
    }

    [Fact]
    public void Who_begins_anew_has_all_the_time_again()
    {
        using var smith = new Locksmith(LockType.DyslexicLock, 3);
        smith.Knock();
        // The time for this lock runs out somewhere between 50 and 90 seconds, as the next test
        // shows. Without a fresh start, 50 and 50 would be too long, and "LettersDone" would be
        // gone.
        smith.run.Advance(50);
        smith.Tap(smith.Usable("LockAgain")!);
        smith.run.Advance(50);
        Assert.NotNull(smith.Usable("LettersDone"));
    }

    [Fact]
    public void Who_runs_out_of_time_begins_anew_when_he_wants_to()
    {
        using var smith = new Locksmith(LockType.DyslexicLock, 3);
        smith.Knock();
        smith.run.Advance(90);
        Assert.Null(smith.Usable("LettersDone"));
        smith.Tap(smith.Usable("LettersTryAgain")!);
        smith.run.Advance(0.5);
        smith.Solve();

        Assert.True(smith.IsOpen);
        smith.run.Do(() =>
        {
            // The try that ran out of time counts as a repeat, but the activity and the lock are
            // counted as done once.
            Assert.Equal(2, Metrics.MetricInfo[0].testObjProps[0].numberOfRepeats);
            Assert.Equal(1, Metrics.ChartSums.Single().numberOfTimesActivityDone);
            Assert.Equal(1, Assert.Single(Metrics.WordSkillsPraticeSessionList).numberOfDyslexicLocksCompleted);
        });
    }

    /// <summary>
    /// Each case goes through four puzzles in a row, so 20 means puzzles 20 to 23. A child who
    /// knows picks the right word on each page, and the other picks nothing.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(20, false)]
    [InlineData(36, true)]
    public void A_small_test_takes_every_answer_and_tells_them_all_at_its_end(int first, bool knows)
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""
            { "template": "odd-page", "name": "TestPage", "hidden": false, "id": 71, "LockHotspot": { "lockIndex": {{first}} }, "LockedBox": { "found": "Oh!" } }
            """));
        run.Story.IsGameInProgress = true;
        var screen = run.Root.Find("Letters")!;
        run.Call("TestPage.LockHotspot.LockClicked");
        run.Advance(0.5);
        // Answers one page and goes on to the second before leaving. The next visit must begin at
        // the first puzzle again and keep nothing of this answer.
        run.Do(run.Get<Button>("LettersDone").Click);
        run.Do(run.Get<Button>("LettersNext").Click);
        run.Advance(0.5);
        run.TapOn(screen.Find("LeaveLock")!); // whoever has enough of it walks away
        run.Until(() => !ActionRunner.Instance.IsBlocked);
        Assert.False(screen.IsActive);

        run.Call("TestPage.LockHotspot.LockClicked");
        for (var page = 0; page < 4; page++)
        {
            run.Advance(0.5);
            Assert.Equal(first + page, run.Story.FlippedPuzzleIndex);
            // Each word has to fit on one line and be at least 40 narrower than its frame,
            // whatever puzzle is shown.
            Assert.All(screen.FindAll<FlippedPuzzleLockButton>().Select(option => option.optionButtonText), word => Assert.True(word.Layout.LineCount == 1 && word.Layout.Size.X < word.Object.Frame!.Size.X - 40, word.text));
            if (knows)
                run.Do(screen.FindAll<FlippedPuzzleLockButton>().Find(option => option.IsCorrectAnswer)!.optionButton.Click);
            run.Do(run.Get<Button>("LettersDone").Click);
            // A right answer adds one entry and a page without an answer adds four, so the counts
            // go 1, 2, 3 or 4, 8, 12. After the last page they have been summed up and the list is
            // empty.
            run.Do(() => Assert.Equal(page == 3 ? 0 : (page + 1) * (knows ? 1 : 4), Metrics.SpellRecognitionList.Count));
            run.Advance(0.5);
            run.Do(run.Get<Button>("LettersNext").Click);
        }

        run.Until(() => !ActionRunner.Instance.IsBlocked);
        // Unlike a box, the page itself is gone when all is done, and the player has control
        // again.
        Assert.False(screen.IsActive || run.Root.Find("TestPage") is not null || run.Story.IsInputSuppressed);
        run.Do(() =>
        {
            Assert.Equal(knows ? 100 : 0, Metrics.SpellRecognitionDebugList[^1].spellRecognitionMastery);
            Assert.Empty(Metrics.MetricInfo); // it is no lock
        });
    }

    [Theory]
    [InlineData("shed")]
    [InlineData("garden")]
    [InlineData("bells")]
    [InlineData("cod")]
    [InlineData("forest")]
    public void Boards_open_a_lock_when_all_that_fit_the_line_are_found_in_a_row(string record)
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""
            { "template": "clicker/{{record}}", "name": "TestBox", "id": 71, "LockedBox": { "inside": [ 101 ], "found": "Oh!" }, "children": [ { "name": "x-shut" }, { "name": "x-open", "hidden": true } ] }
            """));
        run.Story.IsGameInProgress = true;
        var box = run.Root.Find("TestBox")!;
        // In the first round the box is hidden while the boards are still coming, and this must
        // give the player his walking back. The second round starts from there and is played to
        // its end.
        foreach (var isSure in new[] { false, true }) // the first child goes away before it is done
        {
            run.Call("TestBox.ClickerLock.SpawnObjects");
            run.Advance(0.7);
            Assert.False(PlayerInput.Instance.canWalk);
            if (!isSure)
            {
                run.Do(() => box.Shown = false);
                Assert.True(PlayerInput.Instance.canWalk);
                run.Do(() => box.Shown = true);
                continue;
            }

            run.Advance(3);
            // Once the boards are up the player may walk, and a tap on the box puts them away. The
            // next tap brings them out again.
            Assert.True(PlayerInput.Instance.canWalk);
            run.Call("TestBox.Hotspot.Tap"); // he doesn't like to
            run.Advance(1);
            Assert.Empty(box.FindAll<ClickerLockButton>());
            run.Call("TestBox.Hotspot.Tap");
            run.Advance(4);
            var boards = box.FindAll<ClickerLockButton>();
            var right = boards.Where(board => board.correct).ToList();
            // A right board followed by a wrong one has to start the row anew. With a single right
            // board the first tap would already open the lock, so it is left out then.
            if (right.Count > 1)
                Tap(right[0]);
            Tap(boards.First(board => !board.correct));
            run.Advance(1);
            // Every right board is tapped, also the one found before the mistake, and Tap checks
            // that it can be tapped again. The gift must not be there before the last one.
            foreach (var board in right)
            {
                Assert.Equal(0, RuntimeInventory.Instance.Count(101));
                Tap(board);
            }
        }

        run.Until(() => !ActionRunner.Instance.IsBlocked && RuntimeInventory.Instance.Count(101) == 1);
        Assert.Equal(("open", 0), (run.Get<Guise>("TestBox").Now, box.FindAll<ClickerLockButton>().Count));
        run.Do(() => Assert.Equal(1, Assert.Single(Metrics.WordSkillsPraticeSessionList).numberOfClickerLocksCompleted));

        void Tap(ClickerLockButton board)
        {
            Assert.True(board.CanBeTapped);
            run.Do(board.clickerButton.Click);
        }
    }

    /// <summary>
    /// Closes the game before, between and after the gifts. Whatever was still to come has to be
    /// handed over, and nothing may be given twice.
    /// </summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(1.5)] // the first one has come
    [InlineData(5)]
    public void All_that_a_box_gives_stays_with_the_knight_once_also_if_the_game_is_closed_meanwhile(double closedAfter)
    {
        using (var before = Start())
        {
            before.Call("TestBox.LockedBox.Open");
            before.Advance(closedAfter);
            SaveSystem.SayGoodbye(before);
            before.Frame(0);
        }

        using var run = Start();
        run.Load(0);
        run.Advance(5);
        // Sorted by number, since the order in which things are carried doesn't matter here.
        Assert.Equal([(8, 1), (52, 1)], RuntimeInventory.Instance.Carried.Select(item => (item.id, item.count)).Order());
        // The last gift is the one held in the hand, and the list named in "afterwards" has run
        // exactly once over both runs.
        Assert.Equal((52, 1), (RuntimeInventory.Instance.Selected, run.Counted()));

        Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", Story.Counter + """
            { "template": "box/bolt", "name": "TestBox", "id": 71, "LockedBox": { "inside": [ 8, 52 ], "found": "A spade and a broom.", "afterwards": "Count" } }
            """));
    }

    [Theory]
    [InlineData("TestBox.LockedBox.Open", 113)]
    [InlineData("find.ActionList.Play", 26)]
    public void What_was_found_is_safe_though_the_power_fails(string find, int item)
    {
        using (var before = Start())
        {
            // Saved before the find, and the run ends without a goodbye. Loading slot 0 would
            // bring back the empty hands unless the find itself had saved the game.
            before.Save(0);
            before.Call(find);
            before.Until(() => !ActionRunner.Instance.IsBlocked);
            before.Advance(0.1);
        }

        using var run = Start();
        run.Load(0);
        Assert.Equal(1, RuntimeInventory.Instance.Count(item));

        Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", """
            { "template": "box/bolt", "name": "TestBox", "id": 71, "LockedBox": { "inside": [ 113 ], "found": "A fishing rod!" } },
            { "name": "find", "ActionList": { "actions": [ { "ActionPlayList": { "list": "foundPiece", "with": [ 26 ] } } ] } }
            """));
    }

    [Fact]
    public void Whoever_cannot_read_is_shown_the_first_boards_and_hears_each_that_he_touches()
    {
        using var run = Story.Start(("QEV_PlayerHome", """
            { "template": "clicker/shed", "name": "TestBox", "id": 71, "ClickerLock": { "buttonPositions": [ [3, 1], [6, 1], [9, 1] ] }, "LockedBox": { "found": "Oh!" }, "children": [ { "name": "x-shut" }, { "name": "x-open", "hidden": true } ] }
            """));
        run.Story.IsGameInProgress = true;
        var hand = run.Root.Find("ClickerHandInside")!;
        run.Call("TestBox.ClickerLock.SpawnObjects");
        run.Await(() => hand.IsActive);
        // The hand has to point at the first board in the list, so the order of the list matters
        // here.
        var dog = run.Root.Find("TestBox")!.FindAll<ClickerLockButton>()[0];
        Assert.Equal(dog.clickerButton.Object.WorldPosition, hand.WorldPosition);
        run.Advance(2);

        run.TapOn(dog.Object.Find("BoardStick")!); // its post is as good
        Assert.True(dog.IsFound);
        // The clip must be the very one that belongs to the touched board, not just any speech.
        Assert.Contains(run.Sound.Voices.ToArray(), voice => voice.Clip == dog.Word);
    }

    [Theory]
    [InlineData("shed")]
    [InlineData("cod")]
    [InlineData("forest")]
    public void Whoever_taps_boards_at_random_opens_the_lock_by_luck_or_finds_it_as_it_was(string record)
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""
            { "template": "clicker/{{record}}", "name": "TestBox", "id": 71, "LockedBox": { "inside": [ 101 ], "found": "Oh!" }, "children": [ { "name": "x-shut" }, { "name": "x-open", "hidden": true } ] }
            """));
        run.Story.IsGameInProgress = true;
        // A fixed seed gives the same choices on each run, so a failure can be played again.
        var (box, chance) = (run.Root.Find("TestBox")!, new Random(1));
        run.Call("TestBox.ClickerLock.SpawnObjects");
        for (var i = 0; i < 60; i++)
        {
            // Boards that can't be tapped at the moment are left out. If there are none, the turn
            // just lets 0.15 seconds pass, and 60 turns make 9 seconds.
            var boards = box.FindAll<ClickerLockButton>().FindAll(board => board.CanBeTapped);
            if (boards.Count > 0)
                run.Do(boards[chance.Next(boards.Count)].clickerButton.Click);
            run.Advance(0.15);
        }

        run.Until(() => !ActionRunner.Instance.IsBlocked);
        var isOpen = run.Get<Guise>("TestBox").Now == "open";
        Assert.Equal(isOpen ? 1 : 0, RuntimeInventory.Instance.Count(101));
        // Hiding and showing the box clears away boards that are still up. Afterwards the player
        // can walk, and the box can be touched again only if it is still shut.
        run.Do(() => box.Shown = false);
        run.Do(() => box.Shown = true);
        Assert.Equal((!isOpen, true, 0), (run.Get<Hotspot>("TestBox").Enabled, PlayerInput.Instance.canWalk, box.FindAll<ClickerLockButton>().Count));
    }
}
