/*
 * Plays word lessons from start to end as a child would and checks what the scene, the records and
 * the story make of it. A test starts a run, lets a Pupil open the lesson of a word and calls
 * Learn, which goes on until its condition holds or, without one, until the lesson is over. In
 * between the test may tap, drag, let time pass or close the game, and then it compares scene
 * objects, the list of the pupil's Deeds, or Metrics. Metrics are read inside run.Do. The class
 * has no fields, so what a test changes lives in its own run, which is disposed at the end.
 */
using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

public sealed class LessonTests
{
    /// <summary>
    /// Three questions make up the lesson, and the eye has to be held once for each, hence 3.
    /// Mistakes counts per question: four wrong answers and then the right one make numberOfRepeats
    /// 5, where a child without mistakes has 1.
    /// </summary>
    [Theory]
    [InlineData(Spells.The, false)]
    [InlineData(Spells.The, true)]
    [InlineData(Spells.Are, false)]
    public void Whoever_is_wrong_again_and_again_is_helped_and_learns_the_word(Spells word, bool restsHand)
    {
        using var run = Pupil.Start();
        // Finger 4 goes down at the lower edge and is never released, so the whole lesson has to
        // work while another touch is still going on.
        if (restsHand)
            run.Take(new PressEvent(4, new Vector2(640, 712)));
        var pupil = new Pupil(run) { Mistakes = 4 };
        pupil.Open(word);
        pupil.Learn();

        Assert.Equal(3, pupil.Deeds.Count(deed => deed == "hold MindEye"));
        run.Do(() => Assert.All(Metrics.MetricInfo[0].testObjProps, test => Assert.Equal(5, test.numberOfRepeats)));
    }

    /// <summary>It shows the sentence, but not everybody tries it.</summary>
    [Fact]
    public void After_the_second_rest_the_lamp_hops()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run) { Mistakes = 6 };
        var (lamp, puzzle) = (run.Root.Find("ShowSolution")!, run.Get<FractureSpell>("Fracture"));
        pupil.Open(Spells.Are);
        List<bool> hops = [];
        // The value of rests is also the number of holds that must lie behind the pupil: Learn
        // stops at a sentence with the lamp showing after exactly 0, 1 and 2 of them. The scale is
        // looked at 1.5 s later, so the hops come out as false, false, true.
        for (var rests = 0; rests < 3; rests++)
        {
            pupil.Learn(until: () => puzzle.FractureSentance && lamp.IsActive && pupil.Deeds.Count(deed => deed == "hold MindEye") == rests);
            run.Advance(1.5);
            hops.Add(lamp.Scale.X > 1);
        }

        Assert.Equal([false, false, true], hops);
    }

    /// <summary>The friend only tells how it is done, and there was no other way on. Whoever holds it as he is told has to hold it long enough, though.</summary>
    [Theory]
    [InlineData(4, 1, true)]
    [InlineData(4, 2, true)]
    [InlineData(0.15, 3, true)]
    [InlineData(0.15, 8, false)]
    public void Who_only_taps_the_eye_because_he_does_not_know_what_hold_means_is_not_stuck(double seconds, int tries, bool isThere)
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run) { Mistakes = 4 };
        pupil.Open(Spells.The);
        var panel = run.Get<DivivFocusPanel>("FocusPanel");
        // Tapping starts when the instruction has been given in full, so that the tries meet a
        // panel that is ready for them.
        pupil.Learn(until: () => panel.IsInstructionFinished && panel.Object.IsActive);
        // Time alone can't be what closes the panel. Eight taps of 0.15 s, with pauses of 0.5 s,
        // take 5.2 s and close it, while two holds of 4 s take 9 s and leave it open. Three short
        // taps are too few.
        for (var i = 0; i < tries; i++)
        {
            run.Take(new PressEvent(0, Hand.MiddleOf(panel.mindEyeImage)));
            run.Advance(seconds);
            run.Take(new ReleaseEvent(0, Hand.MiddleOf(panel.mindEyeImage)));
            run.Advance(0.5);
        }

        Assert.Equal(isThere, panel.Object.IsActive);
    }

    /// <summary>
    /// Thinking for 61 is long enough to be sent back at each of the three questions, so
    /// BackToDoors is done three times. The lesson must still come to its end, and just once.
    /// </summary>
    [Fact]
    public void Whoever_thinks_for_long_is_shown_the_word_once_more()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run) { Thinking = 61 };
        pupil.Open(Spells.And);
        pupil.Learn();

        Assert.Equal(3, pupil.Deeds.Count(deed => deed == "BackToDoors"));
        Assert.Equal(1, pupil.Deeds.Count(deed => deed == "LessonDone"));
    }

    [Fact]
    public void Whoever_has_turned_to_another_window_meanwhile_has_not_thought_for_long()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.And);
        pupil.Learn(until: () => run.Root.Find("LessonOption")?.IsActive == true);
        // Between the two focus events 100 s go by, more than the 61 that bring BackToDoors in the
        // test above. The lesson may therefore not count the time in which its window has no
        // focus.
        run.Take(new FocusEvent(false));
        run.Advance(100);
        run.Take(new FocusEvent(true));
        pupil.Learn();

        Assert.DoesNotContain("BackToDoors", pupil.Deeds);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_told_to_rub_and_rubs_gets_the_word_free_without_a_button(bool restsHand)
    {
        using var run = Pupil.Start();
        if (restsHand)
            run.Take(new PressEvent(4, new Vector2(640, 712)));
        var pupil = new Pupil(run);
        pupil.Open(Spells.The);
        pupil.Learn(until: () => run.Get<ScratchCardManager>("LessonStone").CanScratch);
        run.Advance(9); // lost in thought: the reminder holds the leaves
        // Makes sure that the reminder has really locked the stone. Otherwise the rubbing below
        // would not show that the lock is opened again.
        Assert.False(run.Get<ScratchCardManager>("LessonStone").CanScratch);

        // From here on the pupil does nothing but rub. If a button had to be pressed to end the
        // reminder, nobody would press it and WordPanel would stay closed.
        for (var i = 0; i < 15; i++)
            run.Play(new Hand(run).Rub(run.Get<ScratchCardManager>("LessonStone").Object));

        Assert.True(run.Root.Find("WordPanel")!.IsActive);
    }

    [Fact]
    public void An_ear_says_its_line_again_and_does_not_take_the_next_one()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.The);
        pupil.Learn(until: () => run.Root.Find("StoneNext")!.IsActive);
        // Gives the line time to be spoken to its end. Were the voice still busy with the first
        // reading, IsBusy would say nothing about the tap on the ear.
        run.Advance(8);
        var line = run.Get<LessonCaption>("StoneCaption").Text;
        pupil.Tap(run.Root.Find("StonePanel")!.FindAll<LessonEar>()[0].Object);
        run.Advance(0.5);

        // The text shows that the lesson has not gone on to its next line, and the busy voice that
        // the tap was answered at all.
        Assert.Equal((line, true), (run.Get<LessonCaption>("StoneCaption").Text, run.Get<LessonVoice>("Lesson").IsBusy));
    }

    [Fact]
    public void Whoever_taps_the_lamp_and_an_answer_at_once_is_asked_by_all_three_doors()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.The);
        pupil.Learn(until: () => run.Root.Find("LessonOption")?.IsActive == true);
        run.Advance(1);
        var answer = run.Root.Find("LessonOptions")!.FindAll<OptionsObjectData>().Single(option => option.Response == ResponseType.Correct);
        Vector2[] places = [Hand.MiddleOf(run.Root.Find("HelpLamp")!), Hand.MiddleOf(answer.Object)];
        // Index pairs each place with its position, which serves as the finger: 0 presses the lamp
        // and 1 the right answer. A single short frame lies between pressing and releasing, and
        // none between the two releases, so both taps arrive together.
        foreach (var (finger, at) in places.Index())
            run.Take(new PressEvent(finger, at));
        run.Frame(0.02);
        foreach (var (finger, at) in places.Index())
            run.Take(new ReleaseEvent(finger, at));
        run.Advance(4);
        pupil.Learn();

        // Three entries with one repeat each mean that no door was skipped and none was counted
        // twice, although the lamp and the answer both wanted to lead on.
        run.Do(() => Assert.Equal([1, 1, 1], Metrics.MetricInfo[0].testObjProps.Select(test => test.numberOfRepeats)));
    }

    [Fact]
    public void A_lesson_ends_with_its_place_whatever_leads_away()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""), ("QEV_Basement", ""));
        run.Story.IsGameInProgress = true;
        var pupil = new Pupil(run);
        pupil.Open(Spells.The);
        pupil.Learn(until: () => run.Root.Find("LessonOption")?.IsActive == true);
        // The place changes while a question is open, without LeaveLesson being touched. The
        // lesson has to close by itself, lift the block on actions and leave no record of a lesson
        // half done.
        run.Open("QEV_Basement");
        run.Advance(0.5);

        Assert.False(run.Root.Find("Lesson")!.IsActive || ActionRunner.Instance.IsBlocked);
        run.Do(() => Assert.Empty(Metrics.MetricInfo));
    }

    /// <summary>
    /// The word gets into the list through AddSpellToList and not through a lesson. Goal 2 is the
    /// one that waits for The, so the lesson opens at the seal and can be confirmed; at goal 3 that
    /// is over, and the child is offered to learn it again.
    /// </summary>
    [Theory]
    [InlineData(2, "SealOfApproval")]
    [InlineData(3, "LearnAgain")]
    public void A_word_that_came_from_another_device_is_sealed_where_the_story_waits_for_it(int goal, string panel)
    {
        using var run = Pupil.Start();
        run.Story.CurrentGoal = goal;
        run.Do(() => ActivityManager.AddSpellToList(Spells.The));
        new Pupil(run).Open(Spells.The);
        Assert.True(run.Root.Find(panel)!.IsActive);
    }

    [Fact]
    public void A_lesson_that_is_left_begins_clean_however_far_it_was()
    {
        using var run = Pupil.Start();
        var lesson = run.Root.Find("Lesson")!;
        var objects = 0;
        // The rounds share one run and leave the lesson at a later step each time, so whatever one
        // round fails to tidy up meets the next one.
        foreach (var last in new[] { "StoneButton", "StoneNext", "rub", "PageForward", "PageNext", "ToDoors", "WizardNext", "WizardDoor", "LessonOption", "EnergyPickup", "FocusNext" })
        {
            // The eye is offered to a child who is wrong repeatedly, so FocusNext would never be
            // reached without mistakes. The other steps are on the way of a child who makes none.
            var pupil = new Pupil(run) { Mistakes = last == "FocusNext" ? 4 : 0 };
            pupil.Open(Spells.The);
            // Right after opening, the stone is the one panel of these five that may show. A panel
            // left open by the round before would appear in the list.
            Assert.Equal(["StonePanel"], new[] { "StonePanel", "WordPanel", "WizardChamber", "SealOfApproval", "LearnAgain" }.Where(panel => lesson.Find(panel)!.IsActive));
            pupil.Learn(until: () => pupil.Deeds.LastOrDefault() == last);
            pupil.Leave();

            Assert.False(lesson.IsActive || ActionRunner.Instance.IsBlocked);
            run.Do(() => Assert.Empty(Metrics.MetricInfo));
            // The first round sets the measure, the later ones are compared with it. One object
            // left behind per round would make 10 too many after the eleventh, which is more than
            // the 6 allowed.
            objects = objects == 0 ? lesson.Branch().Count : objects;
            Assert.InRange(lesson.Branch().Count, 0, objects + 6); // and a holder for effects, here and there
        }

        // A new pupil starts with an empty list of deeds, so LessonDone can't stem from the rounds
        // before. It shows that the lesson can still be finished after being left so often.
        var patient = new Pupil(run);
        patient.Open(Spells.The);
        patient.Learn();
        Assert.Contains("LessonDone", patient.Deeds);
    }

    /// <summary>A lesson that is left begins anew, and small fingers slip.</summary>
    [Fact]
    public void Whoever_touches_the_way_out_of_a_lesson_by_mistake_can_stay()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.The);
        pupil.Learn(until: () => pupil.Deeds.LastOrDefault() == "PageForward");
        pupil.Tap(run.Root.Find("LeaveLesson")!);
        pupil.Learn();
        // Whoever stays goes on where he was. Had the lesson begun anew, the word would have been
        // rubbed free a second time and the count of rub would be 2.
        Assert.Equal((1, 1), (pupil.Deeds.Count(deed => deed == "StayHere"), pupil.Deeds.Count(deed => deed == "rub")));
        Assert.Contains("LessonDone", pupil.Deeds);
    }

    /// <summary>Small children tap wherever they can while somebody cheers. Who thought for long is told of the word once more before.</summary>
    [Theory]
    [InlineData(Spells.The, "LessonOption", 0.2, 0)]
    [InlineData(Spells.The, "LessonOption", 0.9, 0)]
    [InlineData(Spells.The, "LessonOption", 2.5, 0)]
    [InlineData(Spells.The, "LessonOption", 4, 70)]
    [InlineData(Spells.We, "SentenceDone", 0.2, 0)]
    [InlineData(Spells.We, "SentenceDone", 4, 0)]
    public void Whoever_taps_on_the_way_out_after_the_last_answer_has_learned_the_word(Spells word, string answer, double seconds, double thinking)
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run) { Thinking = thinking };
        pupil.Open(word);
        // The third answer is the last one, so from here on the word counts as learned, even if
        // the cheering and the seal are still to come.
        pupil.Learn(until: () => pupil.Deeds.Count(deed => deed == answer) == 3);
        run.Advance(seconds);
        pupil.Tap(run.Root.Find("LeaveLesson")!);
        run.Advance(1);
        // StopHere may be missing from the scene or be inactive, and the pattern accepts both.
        // Neither the question whether to stop nor another puzzle may come up after the last
        // answer.
        Assert.False(run.Root.Find("StopHere") is { IsActive: true } || run.Root.Find("Fracture")!.IsActive);
        pupil.Learn();

        // One rub shows that the lesson was not started again, and the energy is the same as for a
        // child who closes the game at this point. The repeats stay at 1 even where the pupil
        // thought for 70, so being shown the word once more is not a wrong answer.
        Assert.Equal(("LessonDone", 1, 72), (pupil.Deeds[^1], pupil.Deeds.Count(deed => deed == "rub"), run.Story.Energy));
        run.Do(() => Assert.Equal([1, 1, 1], Metrics.MetricInfo[0].testObjProps.Select(test => test.numberOfRepeats)));
    }

    /// <summary>It is measured, too, and he has gained as much as if he had stayed.</summary>
    [Theory]
    [InlineData(Spells.The, "LessonOption", 0.1)]
    [InlineData(Spells.We, "SentenceDone", 0.1)] // his sentence is still admired
    [InlineData(Spells.We, "SentenceDone", 6)]
    [InlineData(Spells.We, "EnergyPickup", 0.1)]
    public void Whoever_closes_the_game_after_the_last_answer_has_learned_the_word(Spells word, string last, double seconds)
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(word);
        pupil.Learn(until: () => pupil.Deeds.Count(deed => deed == last) == (last == "EnergyPickup" ? 2 : 3));
        run.Advance(seconds);
        SaveSystem.SayGoodbye(run);
        // A frame of no length lets the run act on the goodbye without any time going by. The seal
        // and the full energy must therefore be there at once and not after the cheering has
        // played out.
        run.Frame(0);
        Assert.Equal((true, 72), (run.Root.Find("SealOfApproval")!.IsActive, run.Story.Energy));
        run.Do(() => Assert.Equal([1, 1, 1], Metrics.MetricInfo[0].testObjProps.Select(test => test.numberOfRepeats)));
    }

    /// <summary>Somebody closes the window while the new word is celebrated: the story must go on all the same.</summary>
    [Theory]
    [InlineData(Spells.The, 2, true)]
    [InlineData(Spells.Not, 48, true)]
    [InlineData(Spells.The, 2, false)] // the last answer is still cheered
    public void Closed_on_the_seal_a_lesson_opens_there_again_and_the_next_goal_comes(Spells word, int goal, bool isSealed)
    {
        // With two dollar signs a single brace is plain JSON, and just {{word}} is filled in. Both
        // runs get the same stone, so that the saved lesson finds its place again.
        var stone = $$"""{ "template": "tablet", "name": "Stone", "id": 9001, "SpellLearningTemplate": { "spellName": "{{word}}", "isSpellActivated": true, "isDiscovered": true }, "Hotspot": { "enabled": true } }""";
        // The folder carries the saved game from the first run to the second. Each case makes its
        // own, so no case loads what another has saved.
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", stone)))
        {
            run.Story.IsGameInProgress = true;
            run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, goal));
            run.Call("Stone.Hotspot.Tap");
            run.Advance(1.5);
            var eager = new Pupil(run);
            // Sealed means that the button LessonDone is showing but has not been pressed. In the
            // other case the pupil stops right after the third answer, before there is a seal.
            eager.Learn(until: () => isSealed ? run.Root.Find("LessonDone")!.IsActive : eager.Deeds.Count(deed => deed == "LessonOption") == 3);
            run.Advance(1);
            SaveSystem.SayGoodbye(run);
            run.Frame(0);
        }

        // The first run has been disposed by now, so whatever is known here about the lesson comes
        // from the folder.
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", stone)))
        {
            run.Load(0);
            run.Advance(0.5);
            Assert.True(run.Root.Find("SealOfApproval")!.IsActive);

            var pupil = new Pupil(run);
            pupil.Learn();
            run.Advance(1.5);
            // The comparison takes in the whole list: confirming the seal is all that is left to
            // do, and nothing of the lesson is repeated. After that the story goes on by one goal,
            // from 2 to 3 or from 48 to 49.
            Assert.Equal(["LessonDone"], pupil.Deeds);
            Assert.Equal(goal + 1, run.Story.CurrentGoal);
            run.Do(() => Assert.Equal((0, 0), (Metrics.MetricInfo.Count, Metrics.AbstractWordsTrainedList.Count))); // it was measured before
        }

        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Random_taps_neither_break_a_lesson_nor_trap_the_child()
    {
        using var run = Pupil.Start();
        // The seed is fixed, so the same taps come in every run of the test and a failure can be
        // repeated.
        var (chance, lesson) = (new Random(7), run.Root.Find("Lesson")!);
        var pupil = new Pupil(run);
        // The loop has no step of its own. It ends because the taps and the lessons move the game
        // clock on, until 600 s have gone by.
        for (var end = run.Clock.GameTime + 600; run.Clock.GameTime < end;)
        {
            if (!lesson.IsActive)
                pupil.Open((Spells)chance.Next(36));
            // In about one round of twelve the pupil does something sensible. Random taps alone
            // might hang about on the first panels and hardly reach the later ones.
            if (chance.Next(12) == 0)
                pupil.TryAct();
            run.Tap(chance.Next(1280), chance.Next(120, 720), chance.Next(1280));
        }

        // Whatever state the taps have left behind, a pupil who goes on properly must find a way
        // to the end of the lesson.
        pupil.Learn();
        Assert.False(lesson.IsActive);
    }

    [Fact]
    public void A_hint_shows_the_sentence_for_a_moment_and_then_its_pieces_fly_again()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        var puzzle = run.Get<FractureSpell>("Fracture");
        pupil.Open(Spells.We);
        pupil.Learn(until: () => pupil.Deeds.Contains("drag"));
        pupil.Tap(run.Root.Find("ShowSolution")!);
        run.Advance(4);
        Assert.Equal("We see a frog.", string.Join(' ', puzzle.GridForWord.FindAll<ButtonPositionAdjuster>().Select(piece => piece.Content)));

        run.Advance(4);
        // We stands in the sentence without having been placed, as the case of three touches
        // further down shows. The other words were put there by the hint and have to be gone
        // again.
        Assert.Equal(["We"], puzzle.GridForWord.FindAll<ButtonPositionAdjuster>().Select(piece => piece.Content));
        pupil.Learn();
        Assert.Contains("LessonDone", pupil.Deeds);
    }

    [Fact]
    public void The_letters_of_a_word_are_shown_once()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        var puzzle = run.Get<FractureSpell>("Fracture");
        pupil.Open(Spells.We);
        pupil.Learn(until: () => puzzle.FractureWord && run.Root.Find("ShowSolution")!.IsActive);
        pupil.Tap(run.Root.Find("ShowSolution")!);
        run.Until(() => !puzzle.IsHintRunning);
        run.Advance(8); // the letters have fallen again
        // The first value guards the second: if the puzzle had moved on in the meantime, a hidden
        // lamp would prove nothing. The same fallen word must still be waiting, now without an
        // offer of help.
        Assert.Equal((true, false), (puzzle.FractureWord, run.Root.Find("ShowSolution")!.IsActive));
    }

    /// <summary>That it has to be pulled, and where to, is written nowhere.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_only_taps_a_word_that_flies_or_lets_it_go_in_the_air_is_shown_how_to_catch_it(bool carriesIt)
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.I);
        pupil.Learn(until: () => run.Get<FractureSpell>("Fracture").FractureSentance);
        var (hand, word) = (run.Root.Find("PuzzleHandInside")!, run.Get<FractureSpell>("Fracture").Spawner_obj.Children[0]);
        // Either way the word gets into no slot: it is dropped on the button for reading aloud, or
        // merely tapped. After both the hand has to show how it is done.
        if (carriesIt)
            run.Play(new Hand(run).Drag(word, run.Root.Find("ReadSentence")!));
        else
            pupil.Tap(word);
        run.Advance(2);
        Assert.True(hand.Shown);

        // Two steps are needed, because FractureSentance still holds for the present sentence and
        // the second call would return at once. The first leads past it to the praise, the second
        // to the next sentence.
        pupil.Learn(until: () => run.Root.Find("RightAnswer")!.IsActive);
        pupil.Learn(until: () => run.Get<FractureSpell>("Fracture").FractureSentance);
        run.Advance(5);
        Assert.False(hand.Shown); // it knows how
    }

    /// <summary>Not every hand can hold and move at once. In what order they stand is still up to the child.</summary>
    [Theory]
    [InlineData(3, "We")]
    [InlineData(4, "We frog. see")]
    [InlineData(5, "We frog. see")] // the last one stops it on its way
    public void The_fourth_touch_has_the_helping_hand_carry_a_word_into_the_first_gap(int touches, string sentence)
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        var puzzle = run.Get<FractureSpell>("Fracture");
        pupil.Open(Spells.We);
        pupil.Learn(until: () => puzzle.FractureSentance);
        // The list is made once, before anything is touched. The words leave the spawner when they
        // are placed, but can still be found here.
        var words = puzzle.Spawner_obj.FindAll<ButtonPositionAdjuster>();
        for (var i = 0; i < touches; i++)
            pupil.Tap(words.Find(word => word.Content == "frog.")!.Object);
        run.Advance(0.5);
        // Three touches are too few to call the hand, and with the fifth it has gone again, so it
        // shows after exactly four.
        Assert.Equal(touches == 4, run.Root.Find("PuzzleHandInside")!.Shown);

        // Once the hand has helped, a single tap on another word is enough. It goes into the next
        // gap, even though "We frog. see" is not the right order.
        if (touches > 3)
            pupil.Tap(words.Find(word => word.Content == "see")!.Object);
        run.Advance(2);
        var placed = puzzle.GridForWord.FindAll<ButtonPositionAdjuster>();
        Assert.Equal(sentence, string.Join(' ', placed.Select(word => word.Content)));
        // At zero a word lies exactly in its slot. This matters most after five touches, where the
        // hand was stopped on its way and the word must not be left hanging between two places.
        Assert.All(placed, word => Assert.Equal(Vector3.Zero, word.Object.Position));
    }

    [Fact]
    public void A_word_that_is_dropped_on_one_that_stands_fast_goes_into_the_gap_beside_it()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        var puzzle = run.Get<FractureSpell>("Fracture");
        pupil.Open(Spells.I);
        pupil.Learn(until: () => puzzle.FractureSentance);
        // The second slot holds a word that can't be pushed aside. SentenceDone appears when no
        // slot is left empty, so it tells that the dropped word has slipped into the free one.
        run.Play(new Hand(run).Drag(puzzle.Spawner_obj.Children[0], puzzle.GridForWord.Children[1]));
        Assert.True(run.Root.Find("SentenceDone")!.IsActive);
    }

    [Fact]
    public void A_puzzle_counts_the_help_that_it_offers_and_the_words_of_its_sentence()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.We);
        pupil.Learn(until: () => run.Get<FractureSpell>("Fracture").FractureWord);
        // Help has been offered twice up to here, for the sentence and for the word that fell. The
        // next puzzle adds the third, which is checked below.
        run.Do(() => Assert.Equal(2, Metrics.HintButtonUsage.opportunitiesToClickButton));

        var before = 0;
        pupil.Learn(until: () => run.Root.Find("ChamberCaption")!.IsActive);
        run.Do(() => before = Metrics.NumberOfWordsExposedTo.wordsExposedCount);
        pupil.Learn(until: () => pupil.Deeds[^1] == "WizardDoor");
        run.Advance(0.5);
        // The words of the caption and of the sentence are counted with Util.GetWordCount, so the
        // test holds that both are added once, whatever that method takes for a word.
        run.Do(() => Assert.Equal((3, before + Util.GetWordCount("Catch them all!") + Util.GetWordCount("We see a frog.")), (Metrics.HintButtonUsage.opportunitiesToClickButton, Metrics.NumberOfWordsExposedTo.wordsExposedCount)));
    }

    [Fact]
    public void A_child_is_told_to_fix_what_fell_and_can_read_what_it_has_built()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        var puzzle = run.Get<FractureSpell>("Fracture");
        pupil.Open(Spells.To);
        pupil.Learn(until: () => run.Root.Find("ShowSolution")!.IsActive);
        run.Advance(6);
        Assert.Equal("Fix the spell!", run.Get<LessonCaption>("PageCaption").Text);
        run.Until(() => run.Root.Find("PuzzleHandInside")!.Shown); // and how, if it does nothing

        pupil.Learn(until: () => pupil.Deeds[^1] == "SentenceDone");
        // The finished sentence must stay whole for as long as the praise has not come, so it is
        // looked at every 0.2 s. When RightAnswer shows, the slots have to be empty.
        while (!run.Root.Find("RightAnswer")!.IsActive)
        {
            Assert.Equal("I run to the kite.", string.Join(' ', puzzle.GridForWord.FindAll<ButtonPositionAdjuster>().Select(piece => piece.Content)));
            run.Advance(0.2);
        }

        Assert.Empty(puzzle.GridForWord.Children);
    }

    /// <summary>It has one tile: nobody can tell which letter looks the wrong way.</summary>
    [Fact]
    public void A_word_that_falls_as_a_whole_is_called_so()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.Was);
        pupil.Learn(until: () => run.Root.Find("ShowSolution")!.IsActive);
        // The caption has to be read early: 6 s after the lamp appears it has changed to "Fix the
        // spell!", as the test above shows.
        run.Advance(0.2);
        Assert.Equal("Crack! The spell fell over.", run.Get<LessonCaption>("PageCaption").Text);
    }

    /// <summary>A little dot is a period, and one with a tail a comma: so they are taught.</summary>
    [Theory]
    [InlineData(Spells.Period, ".,?!:;")]
    [InlineData(Spells.Comma, ",;")]
    public void Who_looks_for_a_mark_finds_it_in_the_right_answer_alone(Spells mark, string alike)
    {
        using var run = Pupil.Start();
        var door = run.Content.Find<SpellTable>("spells")!.listOfSpells[(int)mark].spellContents[0];
        // Assert.All is content with an empty list, so it is made sure first that there are wrong
        // answers to look at. No lesson is played here, the table itself is checked.
        Assert.True(door.inCorrectResponses.Count >= 2);
        Assert.All(door.inCorrectResponses, answer => Assert.Equal(-1, answer.IndexOfAny(alike.ToCharArray())));
    }

    [Fact]
    public void A_mark_can_be_taught_with_sentences_to_build_and_shines_at_their_ends()
    {
        using var run = Pupil.Start();
        // Changes the table of this run alone, and before the lesson is opened: the mark gets a
        // puzzle and, at each door, one sentence that can be built.
        run.Do(() =>
        {
            var lesson = run.Content.Find<SpellTable>("spells")!.listOfSpells[(int)Spells.Period];
            lesson.FractureDetails = new FractureGameDetails();
            lesson.spellContents.ForEach(door => door.correctResponses = ["I see a cat."]);
        });
        var pupil = new Pupil(run);
        var puzzle = run.Get<FractureSpell>("Fracture");
        pupil.Open(Spells.Period);
        pupil.Learn(until: () => puzzle.Spawner_obj.FindAll<FractureLetter>().Count > 0);

        // Of all the letters that fly, exactly one has the highlight colour, and it is the full
        // stop of "cat." and no letter beside it.
        Assert.Equal(["."], puzzle.Spawner_obj.FindAll<FractureLetter>().Where(letter => letter.label.colour == puzzle.Highlight).Select(letter => letter.Text));
        pupil.Learn();
        Assert.Contains("LessonDone", pupil.Deeds);
    }

    [Fact]
    public void Each_line_and_each_answer_of_a_lesson_is_one_chance_to_use_an_ear()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.The);
        pupil.Learn(until: () => run.Root.Find("PageNext")!.IsActive);
        var (chances, times) = Usage();
        pupil.Tap(run.Root.Find("PageNext")!);
        pupil.Tap(run.Root.Find("WordPanel")!.FindAll<LessonEar>()[0].Object);
        run.Advance(0.2);
        Assert.Equal((chances + 1, times + 1), Usage());

        pupil.Learn(until: () => run.Root.Find("WizardDoor")?.IsActive == true);
        // Lets the line at the door be counted before the new starting values are taken. Otherwise
        // it would be added to the four chances of the question.
        run.Advance(3);
        (chances, times) = Usage();
        pupil.Learn(until: () => run.Root.Find("LessonOption") is not null);
        run.Advance(0.5);
        pupil.Tap(run.Get<OptionsObjectData>("LessonOption").ear!.Object);
        Assert.Equal((chances + 4, times + 1), Usage()); // a question with three answers

        (int, int) Usage()
        {
            // The counters are read inside run.Do, which hands nothing back here, so the values
            // come out through the variable.
            var usage = (0, 0);
            run.Do(() => usage = (Metrics.TextToSpeechButtonUsage.opportunitiesToClickButton, Metrics.TextToSpeechButtonUsage.timesButtonIsClicked));
            return usage;
        }
    }

    [Fact]
    public void A_hint_puts_a_fallen_piece_back_whole()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        var fallen = LetFall(run, pupil);
        var letters = fallen.Object.FindAll<FractureLetter>();
        // Choosing a letter first makes the case harder: the hint has to take away the ring of the
        // chosen letter as well as set the letters upright.
        pupil.Tap(letters[1].Object);
        pupil.Tap(run.Root.Find("ShowSolution")!);
        run.Advance(3.6);

        Assert.Equal((true, fallen.SlotHolder), (fallen.IsNormal, fallen.Object.Parent));
        Assert.All(letters, letter => Assert.True(letter.IsUpright && letter.ring?.Shown != true));
        // The slot must be as wide as the piece again, and the letters must stand without gaps, or
        // the sentence would keep a hole where the piece fell apart.
        Assert.Equal(fallen.Object.Frame!.Size.X, fallen.SlotHolder!.Frame!.Size.X);
        Assert.Equal(0, fallen.letters.Get<RowLayout>()!.spacing.X);
    }

    [Fact]
    public void A_sentence_with_a_fallen_piece_can_be_handed_in_and_is_wrong()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        LetFall(run, pupil);
        Assert.True(run.Root.Find("SentenceDone")!.IsActive);

        pupil.Tap(run.Root.Find("SentenceDone")!);
        run.Advance(1);
        run.Do(() => Assert.Equal(1, Metrics.MetricInfo[0].testObjProps[0].numberOfRepeats));
        pupil.Learn();
        Assert.Contains("LessonDone", pupil.Deeds);
        // The sentence handed in with its fallen piece counts as the first try and the mended one
        // as the second, which gives 2 for the first question and 1 for the others.
        run.Do(() => Assert.Equal([2, 1, 1], Metrics.MetricInfo[0].testObjProps.Select(test => test.numberOfRepeats)));
    }

    [Fact]
    public void A_finger_that_slips_chooses_a_fallen_letter_all_the_same()
    {
        using var run = Pupil.Start();
        var letter = LetFall(run, new Pupil(run)).Object.FindAll<FractureLetter>()[0];
        var at = Hand.MiddleOf(letter.Object);

        run.Take(new PressEvent(0, at));
        run.Advance(0.1);
        // The finger moves by 20 and is released there, away from the middle of the letter. This
        // must still count as a tap that chooses the letter and offers to flip it, and not as a
        // drag.
        run.Take(new MoveEvent(0, at + new Vector2(0, 20)));
        run.Advance(0.1);
        run.Take(new ReleaseEvent(0, at + new Vector2(0, 20)));
        run.Advance(0.5);

        Assert.True(run.Root.Find("FlipAcross")!.IsActive);
    }

    // All pieces are in their slots, and then the clock runs out.
    private static ButtonPositionAdjuster LetFall(Run run, Pupil pupil)
    {
        pupil.Open(Spells.Are);
        // SentenceDone shows when the slots are full. Learn stops before the pupil presses it, so
        // the sentence stays on the page and time can run out. Single then demands that exactly
        // one piece has fallen.
        pupil.Learn(until: () => run.Root.Find("SentenceDone")!.IsActive);
        run.Advance(8);
        return run.Get<FractureSpell>("Fracture").GridForWord.FindAll<ButtonPositionAdjuster>().Single(piece => piece.HasFallen);
    }

    [Theory]
    [InlineData("i")]
    [InlineData("s")]
    [InlineData("a")]
    [InlineData("o")] // looks the same whichever way it lies
    public void A_letter_that_falls_never_looks_right(string text)
    {
        using var run = Pupil.Start();
        new Pupil(run).Open(Spells.We);
        var puzzle = run.Get<FractureSpell>("Fracture");
        run.Do(() =>
        {
            puzzle.Object.Shown = true;
            var letter = run.Content.Template("lesson/tile")!.Copy(puzzle.GridForLetter).Get<FractureLetter>()!;
            letter.Text = text;
            // One round might come out right by luck, so the letter is stood up and let fall 50
            // times. An i looks the same when mirrored left to right, and an s when turned by
            // half, so a fall must not pick these for them. An o can't look wrong, and IsUpright
            // stays true.
            for (var i = 0; i < 50; i++)
            {
                letter.StandUp();
                puzzle.FissureWord(letter);
                Assert.Equal(text == "o", letter.IsUpright);
            }
        });
    }

    /// <summary>Where a device feels something, words are shaken, lifted and turned free, alone or one after the other.</summary>
    [Theory]
    [InlineData(Spells.And, MotionSensors.Accelerometer | MotionSensors.Gyroscope, "Shake it free!")]
    [InlineData(Spells.To, MotionSensors.Accelerometer, "Lift it up to the sky!")]
    [InlineData(Spells.To, MotionSensors.Gyroscope, "")]
    [InlineData(Spells.Do, MotionSensors.Gyroscope, "Turn it like a key!")]
    [InlineData(Spells.With, MotionSensors.Accelerometer | MotionSensors.Gyroscope, "Turn it like a key!")]
    public void A_word_can_be_moved_free(Spells word, MotionSensors sensors, string title)
    {
        using var run = Pupil.Start();
        // The sensors are set before the lesson opens, since its first caption already depends on
        // them.
        run.Sensors = sensors;
        var pupil = new Pupil(run);
        pupil.Open(word);
        // With a gyroscope alone, To has an empty title, and yet the word has to be freed by
        // moving the device and not by rubbing, as the checks below demand of all cases.
        Assert.Equal(title, run.Get<LessonCaption>("StoneCaption").Text);
        pupil.Learn(until: () => pupil.Deeds.Contains("PageForward"));

        Assert.Contains("move device", pupil.Deeds);
        Assert.DoesNotContain("rub", pupil.Deeds);
    }

    [Fact]
    public void Whoever_can_t_move_the_device_rubs_the_word_free_and_the_next_child_may_shake_it()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""), ("QEV_Basement", ""));
        run.Story.IsGameInProgress = true;
        run.Sensors = MotionSensors.Accelerometer;
        var pupil = new Pupil(run);
        pupil.Open(Spells.And);
        pupil.Learn(until: () => pupil.Deeds.Contains("MotionStart"));
        // After 16 s without any movement the child must have a way out, the button RatherRub,
        // which the next line taps.
        run.Advance(16); // it lies still
        pupil.Tap(run.Root.Find("RatherRub")!);
        pupil.Learn(until: () => pupil.Deeds.Contains("PageForward"));
        Assert.Contains("rub", pupil.Deeds);

        pupil.Leave();
        pupil.Open(Spells.And);
        Assert.False(run.Root.Find("MoveDevice")!.IsActive); // the same child knows what it wants
        // The wish to rub outlasts leaving and reopening the lesson, but not a change of place: in
        // the basement the device may be moved again.
        run.Open("QEV_Basement");
        pupil.Open(Spells.And);
        Assert.True(run.Root.Find("MoveDevice")!.IsActive);
    }

    [Fact]
    public void Whoever_has_done_all_movements_sees_all_of_them_ticked()
    {
        using var run = Pupil.Start();
        run.Sensors = MotionSensors.Accelerometer | MotionSensors.Gyroscope;
        var pupil = new Pupil(run);
        pupil.Open(Spells.With);
        pupil.Learn(until: () => run.Get<ScrapePanel>("StonePanel").ComboInit == 3);
        run.Advance(0.9); // the last one was up to 1.2 s ago
        // The art is turned into text by the interpolation, so a step without a picture gives an
        // empty string and is not counted. All three ticks have to be seen while the cover is
        // still on the stone.
        Assert.Equal((3, true), (run.Root.Find("MotionSteps")!.Children.Count(step => $"{step.Get<Image>()!.art}".EndsWith("row-done")), run.Root.Find("StoneCover")!.Shown));

        run.Advance(1.4);
        Assert.Equal((0, false), (run.Root.Find("MotionSteps")!.Children.Length, run.Root.Find("StoneCover")!.Shown));
        pupil.Learn(until: () => pupil.Deeds.Contains("PageForward"));
    }

    [Fact]
    public void A_child_who_can_t_read_hears_what_the_lamp_asks_and_what_Dozu_adds_to_the_wizard_s_words()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.Period);
        pupil.Learn(until: () => run.Root.Find("WizardCaption")!.IsActive);
        Assert.True(HasHeard("giggle", within: 8));

        pupil.Learn(until: () => run.Root.Find("HelpLamp")!.IsActive);
        run.Advance(0.5);
        pupil.Tap(run.Root.Find("HelpLamp")!);
        Assert.True(HasHeard(SpokenLine.NameOf(null, "Shall I help you?"), within: 1));

        // A voice can be found only while it plays, so the sounds are looked through frame by
        // frame, every 0.05 s, and not once at the end. If the time runs out first, the clock has
        // reached end and the answer is false.
        bool HasHeard(string clip, double within)
        {
            var end = run.Clock.GameTime + within;
            while (run.Clock.GameTime < end && !run.Sound.Voices.ToArray().Any(voice => voice.Clip == run.Content.Find<Clip>(clip)))
                run.Frame(0.05);
            return run.Clock.GameTime < end;
        }
    }

    [Fact]
    public void Two_hands_can_build_one_sentence_and_no_slot_holds_two_pieces()
    {
        using var run = Pupil.Start();
        var pupil = new Pupil(run);
        pupil.Open(Spells.We);
        pupil.Learn(until: () => run.Root.Find("SentenceDone")!.IsActive);
        var slots = run.Get<FractureSpell>("Fracture").GridForWord.Children;
        // The places are measured before any piece moves, so they stay the middles of the slots as
        // they were at the start.
        var places = slots.Select(Hand.MiddleOf).ToArray();

        // The first hand takes one piece, the second another, and puts it back. Then the first one swaps.
        Do(finger => new PressEvent(finger, places[1 + finger]));
        Do(finger => new MoveEvent(finger, new Vector2(600, 300)));
        // Finger 0 took its piece from place 1 and goes to 3, finger 1 took its own from 2 and
        // goes back to 2. Finger 1 lets go first, so that the other piece then lands on a slot
        // that is taken and both must change places.
        Do(finger => new MoveEvent(finger, places[3 - finger]));
        run.Take(new ReleaseEvent(1, places[2]));
        run.Advance(0.1);
        run.Take(new ReleaseEvent(0, places[3]));
        run.Advance(0.1);

        Assert.All(slots, slot => Assert.InRange(slot.FindAll<ButtonPositionAdjuster>().Count, 0, 1));
        pupil.Learn();
        Assert.Contains("LessonDone", pupil.Deeds);

        // Both fingers act before time goes on, so their events fall into the same moment and the
        // two drags really overlap.
        void Do(Func<int, InputEvent> act)
        {
            run.Take(act(0));
            run.Take(act(1));
            run.Advance(0.1);
        }
    }
}
