/*
 * Tests the casters, hands or stones that ask for missing words, from the first touch to the saved
 * state. Charge wakes a caster with a tap and presses on it until the question screen opens;
 * Answer waits for the words, finds the right one in the records by the sentence that is shown,
 * taps a word and confirms it. AnswerAll needs no caster: the index fields of the story pick the
 * record, and the screen is shown directly. Tests about saving start a second run in the same
 * folder once the first is disposed, so that what they find there comes from the save.
 */
namespace Lumenwise.Tests.Game;

public sealed class CasterTests : IDisposable
{
    /// <summary>
    /// Index 0 picks the first single record, which has three locks. The four words are the spells
    /// that the hand asks for, so Start marks all spells as completed.
    /// </summary>
    private const string Hand = """{ "template": "caster", "id": 1398, "at": [6, 2], "SpellCaster": { "singleSpellCastingDataIndex": 0, "spellCastingData": [ "The", "A", "I", "Do" ] } }""";

    /// <summary>
    /// One caster with three parts that are charged one by one; the tests press on the `StonePart`
    /// of a bell, not on the caster itself.
    /// </summary>
    private const string Bells = """
        {
          "template": "stones", "at": [6, 2], "SpellCaster": { "announceDistance": 20, "spellCastingData": [ "With" ] },
          "children": [ { "template": "caster/stone", "name": "Bell0", "at": [-3, 0] }, { "template": "caster/stone", "name": "Bell1", "at": [-1.5, 0] }, { "template": "caster/stone", "name": "Bell2", "at": [1.5, 0] } ]
        }
        """;

    /// <summary>
    /// xUnit makes a new instance for each test case, so no two cases share a folder. Dispose
    /// deletes it with all that was saved.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public static TheoryData<int> Singles => [.. Enumerable.Range(0, 12)];

    public static TheoryData<int, int> Parts => new() { { 0, 0 }, { 0, 1 }, { 0, 2 }, { 1, 0 }, { 1, 1 }, { 1, 2 }, { 1, 3 } };

    [Theory]
    [MemberData(nameof(Singles))]
    public void Each_question_of_a_hand_can_be_read_heard_and_answered(int caster)
    {
        using var run = Start();
        var record = run.Content.Find<SpellCasterTable>("spell-casters")!.singleSpellCasterQuestionsData[caster];
        run.Do(() => (run.Story.IsSpellCasterSingle, run.Story.SingleSpellCasterIndex) = (true, caster));
        AnswerAll(run, [.. record.spellCasterQuestionSetData.Select(set => (set.questionSet.question, set.correctAnswer.correctAnswer))]);
        Assert.Equal(12, record.spellCasterQuestionSetData.Sum(set => set.questionSet.question.Count));
    }

    [Theory]
    [MemberData(nameof(Parts))]
    public void Each_question_of_a_part_can_be_read_heard_and_answered(int caster, int part)
    {
        using var run = Start();
        var record = run.Content.Find<SpellCasterTable>("spell-casters")!.multipleSpellCasterQuestionsData[caster].multipleSpellCasterData[part];
        run.Do(() => (run.Story.IsSpellCasterSingle, run.Story.MultipleSpellCasterIndex, run.Story.SpellCasterPartIndex) = (false, caster, part));
        AnswerAll(run, [(record.questions, record.correctAnswer)]);
    }

    [Fact]
    public void A_hand_is_touched_held_and_answered_and_stays_glad()
    {
        using (var run = Start(folder, Hand))
        {
            Charge(run);
            Answer(run, isRight: true);
            Answer(run, isRight: false);
            Answer(run, isRight: true);
            Answer(run, isRight: false); // at the last lock
            Assert.Equal([true, true, false], AreOpen(run));
            Answer(run, isRight: true);
            run.Await(() => !Screen(run).IsActive);
            run.Advance(1);

            // 60 at the start, 5 for the cast and 2 less for each of the two wrong words make 61.
            Assert.Equal((60 + 5 - 2 - 2, "done", false), (run.Story.Energy, run.Get<Guise>("Caster").Now, run.Get<Hotspot>("Caster").Enabled));
            run.Do(() =>
            {
                Assert.Equal(1, ActivityManager.ReturnIndividualActivityCount(ActivityNames.SpellCaster));
                // Tries for each lock: right at once, then twice a wrong word before the right
                // one.
                Assert.Equal([1, 2, 2], Metrics.MetricInfo.Single().testObjProps.Select(test => test.numberOfRepeats));
                Assert.Equal(["The", "A", "I"], Metrics.AbstractWordsUsageTestList.Select(test => test.identity));
            });
            run.Save(1);
        }

        using var again = Start(folder, Hand);
        Assert.Equal("asleep", again.Get<Guise>("Caster").Now);
        again.Load(1);
        Assert.Equal((true, "done", false), (again.Get<SpellCaster>("Caster").spellCasterComplete, again.Get<Guise>("Caster").Now, again.Get<Hotspot>("Caster").Enabled));
    }

    [Fact]
    public void What_a_wrong_word_costs_is_seen_while_it_still_stands_there()
    {
        using var run = Start("", Hand);
        Charge(run);
        AwaitWords(run);
        var (energy, ended) = (run.Story.Energy, false);
        run.Do(() => SpellCasterUI_QuestionPanel.OnSpellCasterAnswerChanged += (_, _, _) => ended = true);
        run.TapOn(Screen(run).FindAll<SpellCasterAnswerOption>().First(option => option.Displaytext != "the").Object);
        var sentence = Sentence(run);
        run.TapOn("CasterConfirm");
        // Waits for both the event and the loss of energy. The sentence must then still be the one
        // that was answered, not the next question.
        run.Await(() => ended && run.Story.Energy < energy);
        Assert.Equal(sentence, Sentence(run));
    }

    [Fact]
    public void Whoever_lacks_a_spell_is_told_which_one()
    {
        using var run = Start("", Hand);
        // Start has given all spells, so this is the one gap. `Do` is the fourth word of the hand,
        // hence the fourth row below is the one without its mark.
        run.Do(() => ActivityManager.CompletedSpells.Remove(Spells.Do));
        run.TapOn("Caster");
        run.Await(() => Screen(run).IsActive);
        run.Advance(0.2);

        Assert.Equal([true, true, true, false], Screen(run).FindAll<RequiredSpell>().Select(row => row.requirementCompleteImage.Object.Shown));
        run.TapOn("CasterWantsDone");
        run.Advance(0.2);
        Assert.False(Screen(run).IsActive || ActionRunner.Instance.IsBlocked);
    }

    [Theory]
    [InlineData(50, true)]
    [InlineData(51, false)]
    public void Only_the_hands_up_to_number_50_ask_for_their_spells(int caster, bool asks)
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        var casters = run.Content.Find<SpellCasterTable>("spell-casters")!.singleSpellCasterQuestionsData;
        // Copies of the first record fill the list until the index exists: 51 entries added to a
        // list that has at least one make index 51 valid.
        casters.AddRange(Enumerable.Repeat(casters[0], caster));

        run.Do(() =>
        {
            (run.Story.IsSpellCasterSingle, run.Story.SingleSpellCasterIndex) = (true, caster);
            Screen(run).Shown = true;
        });

        Assert.Equal(asks, run.Root.Find("CasterWantsDone")!.IsActive);
    }

    [Theory]
    [InlineData(true, 0.5, false)]
    [InlineData(false, 0.5, true)] // slipped off
    public void A_hand_is_charged_only_if_it_is_held(bool isReleasedOnIt, double seconds, bool opens)
    {
        using var run = Start("", Hand);
        run.TapOn("Caster");
        run.Await(() => run.Get<SpellCaster>("Caster").introductionComplete);
        run.Advance(0.1);
        run.PressOn(run.Root.Find("Caster")!);
        run.Advance(seconds);
        // The same half second ends in two ways. A finger lifted on the hand stops the charge and
        // leaves the hand asleep; one lifted elsewhere does not count as letting go, and the
        // screen opens within the next 2 s.
        run.Take(new ReleaseEvent(0, isReleasedOnIt ? run.At(run.Root.Find("Caster")!) : new Vector2(100, 400)));
        run.Advance(2);

        Assert.Equal((opens, opens ? "awake" : "asleep"), (Screen(run).IsActive, run.Get<Guise>("Caster").Now));
    }

    /// <summary>It comes down beside the finger, taps the ground, and leaves again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_holds_a_hand_need_not_mind_the_rest_of_his_own(bool isOnIt)
    {
        using var run = Start("", Hand);
        var caster = run.Root.Find("Caster")!;
        // With 3 s to hold, the second finger (id 1) comes and goes in between. The first has 1.5
        // + 0.5 + 1.2 = 3.2 s, which is just enough if the other touch does not break the charge.
        run.Do(() => run.Get<SpellCaster>("Caster").holdTimer = 3);
        run.TapOn("Caster");
        run.Await(() => run.Get<SpellCaster>("Caster").introductionComplete);
        run.Advance(0.1);
        run.PressOn(caster);
        run.Advance(1.5);
        var palm = isOnIt ? run.At(caster) : new Vector2(200, 650);
        run.Take(new PressEvent(1, palm));
        run.Advance(0.5);
        run.Take(new ReleaseEvent(1, palm));
        run.Advance(1.2);

        Assert.Equal((true, false), (Screen(run).IsActive, Player.Instance.IsWalking));
    }

    [Fact]
    public void Time_that_is_over_costs_nothing()
    {
        using var run = Start("", Hand);
        Charge(run);
        Answer(run, isRight: true);
        // The limit lies between the two steps: there is still time after these 50 s, and none
        // after 20 more.
        run.Advance(50); // the first try is in no hurry
        Assert.NotEqual("Try again!", Sentence(run));
        run.Advance(20);
        Assert.Equal(("Try again!", 60), (Sentence(run), run.Story.Energy));

        run.TapOn("CasterAgain");
        run.Await(() => run.Root.Find("CasterConfirm")!.Shown);
        Assert.Equal([true, false, false], AreOpen(run));
        Answer(run, isRight: true);
        Answer(run, isRight: true);
        run.Await(() => !Screen(run).IsActive);
        // The answer time of the second word includes the try that ran out, which is why it is
        // above 60 s.
        run.Do(() => Assert.True(Metrics.MetricInfo.Single().testObjProps[1].speedOfResponse > 60));
    }

    [Fact]
    public void Only_the_last_ticks_are_heard_before_the_time_is_over()
    {
        using var run = Start("", Hand);
        Charge(run);
        AwaitWords(run);
        // Collects each new pitch until the time is over. Five must be found, each higher than the
        // one before and the last at 3; a tick that repeats a pitch would not add to the count.
        var (source, heard) = (run.Get<Source>("SpellCasting"), new List<float>());
        run.Await(() =>
        {
            if (source.IsPlaying && !heard.Contains(source.pitch))
                heard.Add(source.pitch);
            return Sentence(run) == "Try again!";
        });

        Assert.Equal((5, 3), (heard.Count, heard[^1]));
        Assert.Equal(heard.Order(), heard);
    }

    /// <summary>Whoever only looks for something to tap has not answered wrongly.</summary>
    [Fact]
    public void The_hand_itself_takes_the_word_and_nothing_happens_without_one()
    {
        using var run = Start("", Hand);
        Charge(run);
        AwaitWords(run);
        foreach (var thing in new[] { "CasterConfirm", "CasterHand", "CasterConfirm" })
        {
            run.TapOn(thing);
            run.Advance(1);
        }

        Assert.Equal((60, true), (run.Story.Energy, run.Get<SpellCasterUI_Manager>("SpellCasting").EnableTimer));
        Answer(run, isRight: true, confirm: "CasterHand");
        Assert.Equal([true, false, false], AreOpen(run));
    }

    [Fact]
    public void A_hand_that_is_left_begins_clean()
    {
        using var run = Start("", Hand);
        foreach (var answers in new[] { 0, 1, 2 })
        {
            Charge(run);
            Assert.Equal([false, false, false], AreOpen(run));
            for (var i = 0; i < answers; i++)
                Answer(run, isRight: true, seconds: 1); // the magic is still on its way
            run.TapOn("LeaveCaster");
            run.Advance(0.3);

            Assert.False(Screen(run).IsActive || ActionRunner.Instance.IsBlocked);
            Assert.Equal((60, "asleep"), (run.Story.Energy, run.Get<Guise>("Caster").Now));
            run.Do(() => Assert.Equal((0, 0), (Metrics.MetricInfo.Count, Metrics.ChartSums.Count))); // nothing was wrong
        }
    }

    /// <summary>Small children tap wherever they can, also on the way out.</summary>
    [Theory]
    [InlineData(true, 0.1)]
    [InlineData(true, 0.8)]
    [InlineData(false, 0.8)] // but he changes his mind at once
    public void A_hand_casts_as_soon_as_the_last_word_is_right(bool isRight, double seconds)
    {
        using var run = Start("", Hand);
        Charge(run);
        Answer(run, isRight: true);
        Answer(run, isRight: true);
        AwaitWords(run);
        Choose(isRight);
        run.TapOn("CasterConfirm");
        // The right word is chosen after the confirming tap and is not confirmed again; the hand
        // must cast all the same.
        if (!isRight)
            Choose(isRight: true);
        run.Advance(seconds);
        // Taps the point where the way out lies, whatever may cover it by then; the cast must not
        // be broken off by that.
        var wayOut = run.At(run.Root.Find("LeaveCaster")!);
        run.Tap(wayOut.X, wayOut.Y);
        run.Await(() => !Screen(run).IsActive);

        Assert.True(run.Get<SpellCaster>("Caster").spellCasterComplete);

        // Reads as (text == "I") == isRight: true picks the right word, false the first of the
        // others.
        void Choose(bool isRight) => run.TapOn(Screen(run).FindAll<SpellCasterAnswerOption>().First(option => option.Displaytext == "I" == isRight).Object);
    }

    /// <summary>The magic may still be on its way to the last lock, or the hand may be glad already.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2.5)]
    public void Whoever_closes_the_game_after_the_last_answer_has_cast_the_spells_of_a_hand(double later)
    {
        using (var run = Start(folder, Hand))
        {
            Charge(run);
            for (var i = 0; i < 3; i++)
                Answer(run, isRight: true, seconds: i < 2 ? 2 : later);
            // The cast is not booked yet when the game is closed, but the next run must find it
            // done, with 60 + 5 energy. So the goodbye has to bring what is still under way into
            // slot 0.
            Assert.False(run.Get<SpellCaster>("Caster").spellCasterComplete);
            SaveSystem.SayGoodbye(run);
            run.Frame(0);
        }

        using var next = Start(folder, Hand);
        next.Load(0);
        next.Advance(1);
        Assert.Equal((65, "done", false), (next.Story.Energy, next.Get<Guise>("Caster").Now, ActionRunner.Instance.IsBlocked));
    }

    /// <summary>Whoever closes the window before an awake hand can charge it when he comes back; if it has asked, it asks again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hand_that_was_left_awake_still_casts(bool isAsking)
    {
        using (var run = Start(folder, Hand))
        {
            if (isAsking)
                Charge(run);
            else
                run.TapOn("Caster");
            run.Await(() => run.Get<SpellCaster>("Caster").introductionComplete);
            SaveSystem.SayGoodbye(run);
            run.Advance(0.1);
        }

        using var again = Start(folder, Hand);
        again.Load(0);
        again.Advance(0.5);
        // The screen comes back by itself if the hand had already asked; a hand that was merely
        // awake waits to be charged.
        Assert.Equal(isAsking, Screen(again).IsActive);
        if (!isAsking)
            Charge(again);
        for (var i = 0; i < 3; i++)
            Answer(again, isRight: true);
        again.Await(() => !Screen(again).IsActive);
        Assert.True(again.Get<SpellCaster>("Caster").spellCasterComplete);
    }

    /// <summary>Also while the knight is still on his way to it.</summary>
    [Fact]
    public void An_awake_hand_asks_its_own_questions_whatever_was_touched_since()
    {
        using var run = Start("", $$"""{{Hand.Replace("\"id\"", "\"Hotspot\": { \"walkTo\": \"Here\" }, \"id\"")}}, { "name": "Here", "at": [6, 1], "Marker": {} }""");
        run.TapOn("Caster");
        run.Await(() => run.Get<SpellCaster>("Caster").introductionComplete);
        run.Advance(0.1);
        // Two things change after the waking: the story points to record 3, and the knight is put
        // far away. The hand must still ask from its own record 0, even though he has to come back
        // first.
        run.Do(() => (run.Story.SingleSpellCasterIndex, Player.Instance.Object.Position) = (3, new Vector3(-20, 1, 0)));
        Charge(run);
        Assert.Equal(0, run.Get<SpellCasterUI_Manager>("SpellCasting").CurrentIndex);
    }

    /// <summary>A finger has slipped off the hand, and taps a card on the wall while the ring still fills.</summary>
    [Fact]
    public void A_charged_hand_waits_until_a_card_is_read()
    {
        using var run = Start("", $$"""{{Hand}}, { "template": "card-pinned", "id": 5146, "at": [3, 4], "SimpleCardHotspot": { "cardType": "StoryCard", "cardIndex": 2 } }""");
        run.TapOn("Caster");
        run.Await(() => run.Get<SpellCaster>("Caster").introductionComplete);
        run.Advance(0.1);
        run.PressOn(run.Root.Find("Caster")!);
        run.Advance(0.3);
        run.Take(new ReleaseEvent(0, new Vector2(100, 400)));
        run.TapOn("Card");
        // Lifted beside the hand, the finger does not stop the ring, and 3 s are long enough for
        // it to fill. The open card alone keeps the questions away until it is left.
        run.Advance(3);
        Assert.Equal((true, false), (run.Root.Find("StoryCards")!.IsActive, Screen(run).IsActive));

        run.TapOn("LeaveCard");
        run.Advance(0.5);
        Assert.Equal((false, true), (run.Root.Find("StoryCards")!.IsActive, Screen(run).IsActive));
    }

    [Fact]
    public void Each_part_of_a_caster_lets_its_bar_rise()
    {
        using var run = Start("", Bells);
        var caster = run.Get<SpellCaster>("Stones");
        run.Advance(0.1);
        // A part is worth a third, and a wrong word takes back the third of its own part: part 1
        // raises the bar to 2/3, brings it down to 1/3 when answered wrongly, and is charged once
        // more at the end to reach 1. A mistake on a part that has given nothing yet leaves the
        // bar at 0.
        foreach (var (part, isRight, height) in new[] { (0, false, 0f), (0, true, 1 / 3f), (1, true, 2 / 3f), (1, false, 1 / 3f), (2, true, 2 / 3f), (1, true, 1) })
        {
            Charge(run, $"Bell{part}/StonePart");
            Assert.Single(AreOpen(run));
            Answer(run, isRight);
            run.Advance(2);
            if (!isRight)
                run.TapOn("LeaveCaster");
            run.Await(() => !Screen(run).IsActive);
            run.Advance(0.2);
            Assert.Equal(height, caster.currentHealthBarScale, 0.001f);
        }

        // A full bar hides the parts, though the caster does not count as complete yet at this
        // point.
        Assert.DoesNotContain(caster.ChildGameObjects, part => part.Shown);
        Assert.False(caster.spellCasterComplete);
    }

    [Fact]
    public void The_knight_stands_beside_the_stones_that_he_touches()
    {
        using var run = Start("", $$"""{{Bells.Replace("\"announceDistance\": 20", "\"announceDistance\": 20, \"standAt\": \"Aside\"")}}, { "name": "Aside", "at": [1.5, 1.3], "Marker": {} }""");
        run.Advance(0.1);
        run.TapOn("Bell1/StonePart");
        run.Await(() => run.Get<SpellCaster>("Stones").introductionComplete);
        Assert.Equal(1.5f, Player.Instance.Object.Position.X, 0.01f);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private static Run Start(string folder = "", string objects = """{ "name": "Nothing" }""")
    {
        var run = Story.StartIn(folder, ("QEV_PlayerHome", objects));
        run.Do(() => ActivityManager.CompletedSpells.AddRange(Enum.GetValues<Spells>()));
        return run;
    }

    private static GameObject Screen(Run run) => run.Root.Find("SpellCasting")!;

    private static string Sentence(Run run) => run.Get<TextToSpeechButton>("CasterEar").text;

    /// <summary>
    /// One value for each lock: true if its picture is one of the three open ones. The number of
    /// values is thus the number of locks, three for the hand and one for a bell.
    /// </summary>
    private static IEnumerable<bool> AreOpen(Run run) =>
        run.Root.Find("CasterLocks")!.Children.Select(one => Enumerable.Range(1, 3).Any(number => one.Get<Image>()!.art == run.Content.Find<Art>($"magic/caster#lock-{number}-open")));

    private static void Charge(Run run, string hand = "Caster")
    {
        // A caster that is already awake is not tapped again. The state is read from the first
        // caster of the scene, so there has to be one.
        if (!run.Scenes.Current.FindAll<SpellCaster>()[0].introductionComplete)
            run.TapOn(hand);
        run.Await(() => run.Scenes.Current.FindAll<SpellCaster>()[0].introductionComplete);
        run.Advance(0.1);
        run.PressOn(run.Root.Find(hand)!);
        // The finger stays down until the screen opens, for a release on the hand before that
        // would stop the charge.
        run.Await(() => Screen(run).IsActive);
        run.Take(new ReleaseEvent(0, run.At(run.Root.Find(hand)!)));
        run.Advance(0.2);
    }

    private static void AwaitWords(Run run) => run.Await(() => run.Get<SpellCasterUI_Manager>("SpellCasting").EnableTimer);

    /// <summary>Waits for the options, and knows the answer from the records alone.</summary>
    private static void Answer(Run run, bool isRight, string confirm = "CasterConfirm", double seconds = 2)
    {
        AwaitWords(run);
        var table = run.Content.Find<SpellCasterTable>("spell-casters")!;
        // Single and multiple casters keep their questions in different shapes. Both are brought
        // into pairs of questions and right word, so that the lookup need not know which caster is
        // asking.
        var sets = table.singleSpellCasterQuestionsData.SelectMany(caster => caster.spellCasterQuestionSetData).Select(set => (Questions: set.questionSet.question, Right: set.correctAnswer.correctAnswer))
            .Concat(table.multipleSpellCasterQuestionsData.SelectMany(caster => caster.multipleSpellCasterData).Select(part => (Questions: part.questions, Right: part.correctAnswer)));
        // The sentence is looked up before a word is tapped, while it is still the two parts
        // joined. First throws if no record has it, for instance while `Try again!` stands there.
        var right = sets.First(set => set.Questions.Exists(question => question.questionPart1 + question.questionPart2 == Sentence(run))).Right;
        run.TapOn(Screen(run).FindAll<SpellCasterAnswerOption>().First(option => option.Displaytext == right == isRight).Object);
        run.TapOn(confirm);
        run.Advance(seconds);
    }

    // Wrong answers bring another question of the same lock, until all were seen.
    private static void AnswerAll(Run run, List<(List<SpellCasterQuestionsData> Questions, string Right)> locks)
    {
        run.Do(() => Screen(run).Shown = true);
        foreach (var (questions, right) in locks)
        {
            HashSet<string> seen = [];
            // As long as a question of this lock is unseen, a wrong word is given to bring up
            // another one; the right word follows once all were seen. With four questions that is
            // at least three wrong answers and then a right one.
            do
            {
                AwaitWords(run);
                seen.Add(Sentence(run));
                foreach (var option in Screen(run).FindAll<SpellCasterAnswerOption>())
                {
                    Check(run);
                    run.TapOn(option.Object);
                    Check(run);
                    Assert.NotNull(run.Content.FindLine(option.Answertext));
                }

                var isLast = seen.Count == questions.Count;
                run.TapOn(Screen(run).FindAll<SpellCasterAnswerOption>().First(option => option.Displaytext == right == isLast).Object);
                run.TapOn("CasterConfirm");
                run.Advance(1.5);
            }
            while (seen.Count < questions.Count);
        }

        Assert.All(AreOpen(run), Assert.True);
    }

    private static void Check(Run run)
    {
        var label = run.Get<Label>("CasterQuestion");
        // A question must fit into a height of 140 without a cut word, and no space may stand
        // between the coloured word and a mark such as a full stop.
        Assert.False(label.Layout.HasCutWord || label.Layout.Size.Y > 140, Sentence(run));
        Assert.DoesNotMatch("</color> +[.,!?;]", label.text);
        if (!Sentence(run).Contains("  ")) // only the right word makes a sentence that was recorded
            Assert.NotNull(run.Content.FindLine(Sentence(run)));
    }
}
