/*
 * Plays the spell arcade from the theatre in the world through its signs, turns and levels, and
 * checks bells, energy, timing and what is left behind after leaving. Each test has its own run:
 * Start puts a theatre with the chosen game into the scene, Open taps through the signs up to a
 * given point, and TryCast or Win plays on from there. Win needs the sign of a level in front of
 * it, since its first tap is on the button that starts the level. The right words come from the
 * same records the game is filled with, so the tests need no answers of their own.
 */
using Regex = System.Text.RegularExpressions.Regex;

namespace Lumenwise.Tests.Game;

public sealed class ArcadeTests
{
    /// <summary>
    /// Pairs of indexes, first into the games and then into the levels of that game.
    /// </summary>
    public static TheoryData<int, int> Levels => new() { { 0, 0 }, { 0, 1 }, { 0, 2 }, { 1, 0 }, { 1, 1 }, { 1, 2 }, { 2, 0 }, { 2, 1 }, { 2, 2 } };

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_child_who_reads_slowly_wins_each_level(int game, int level)
    {
        using var run = Start(game);
        var record = run.Content.Find<SpellArcadeTable>("spell-arcade")!.spellArcadeData[game].arcadeLevelData[level];
        // Each sentence needs a line both with its gap and with the answer filled in.
        foreach (var question in record.questionsData)
            Assert.All([question.Sentence.WithGap, question.Sentence.With(question.answerText)], text => Assert.NotNull(run.Content.FindLine(text)));

        Open(run);
        // The levels come one after another, so the earlier ones are won first to reach the sign
        // of the one under test.
        for (var i = 0; i < level; i++)
            Win(run);
        Assert.Equal(record.levelName, run.Get<Label>("ArcadeLevelName").text);
        run.TapOn("ArcadeGo");
        // Only the first level is tried with errors. From 2 the count gives wrong, wrong, then
        // right for good. It also goes down when TryCast finds nothing to choose, so two is the
        // upper limit.
        var mistakes = level == 0 ? 2 : 0;
        // Taunt is the state of a won level and Death that of a lost one. Six seconds of reading
        // go before each try.
        for (var start = run.Clock.GameTime; Arcade(run).CurrentState != SpellArcadeState.Taunt;)
        {
            Assert.True(run.Clock.GameTime < start + 240 && Arcade(run).CurrentState != SpellArcadeState.Death, $"{run.Clock.GameTime - start} s");
            run.Advance(6);
            TryCast(run, isRight: mistakes-- <= 0);
        }
    }

    /// <summary>The bells hang on the theatre from then on. Each gives energy, but only once.</summary>
    [Fact]
    public void Three_bells_and_a_bow()
    {
        using var run = Start(0);
        Open(run);
        Win(run);
        run.TapOn("LeaveArcade");
        run.Advance(1);
        Assert.Equal(("1", 65), (run.Get<Guise>("Theatre").Now, run.Story.Energy));

        // The second visit starts at the first level again. Its bell is won a second time and adds
        // nothing, so the rise from 65 to 75 is 5 for each of the two new bells.
        Open(run);
        for (var level = 0; level < 3; level++)
            Win(run);
        Assert.Equal(("3", 75), (run.Get<Guise>("Theatre").Now, run.Story.Energy));

        run.Advance(4);
        Assert.Empty(Arcade(run).Object.FindAll<Particles>()); // no leaf flies on
        run.TapOn("ArcadeBow");
        run.Await(() => !Arcade(run).Object.IsActive);
        // A little more time after the stage has closed, to see that it stays closed and that the
        // runner blocks nothing any more.
        run.Advance(0.2);
        Assert.False(Arcade(run).Object.IsActive || ActionRunner.Instance.IsBlocked);
    }

    /// <summary>It asks for nothing that the stones of the story teach later. Until then Choko sleeps.</summary>
    [Theory]
    [InlineData("QEV_KnightsYardSouth", 0, 26)]
    [InlineData("QEV_TreasureRoom", 1, 37)]
    [InlineData("QEV_SmittysYardArena", 2, 49)]
    public void A_theatre_waits_for_its_words(string place, int game, int goal)
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        var words = run.Content.Find<SpellArcadeTable>("spell-arcade")!.spellArcadeData[game].arcadeLevelData.SelectMany(level => level.questionsData).SelectMany(question => question.answers);
        // A word taught at the goal itself would come too late: with goal 26, its stone must stand
        // at 25 or earlier.
        Assert.All(words, word => Assert.InRange(TaughtAt(word.displayAnswer), 0, goal - 1));

        // One goal too early and then exactly the right one, so the test pins the border itself.
        Visit(goal - 1);
        Assert.Equal("Death", run.Root.Find("TheatreChoko")!.Get<Animator>()!.State);
        run.Await(() => run.Newest<SubtitlePanel>()?.Current?.text.StartsWith("Not yet") == true);
        Visit(goal);
        Assert.Equal("idle", run.Root.Find("TheatreChoko")!.Get<Animator>()!.State);
        run.Await(() => Arcade(run).Object.IsActive);

        // Sets the goal before it opens the place, so that the theatre is built with it, and then
        // calls the hotspot directly instead of using a finger.
        void Visit(int now)
        {
            run.Story.IsGameInProgress = true;
            run.Story.CurrentGoal = now;
            run.Open(place);
            run.Advance(1);
            run.Call("Theatre.Hotspot.Tap");
        }
    }

    /// <summary>By the way out, or because the window is closed.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_while_the_big_spell_flies_has_won_his_bell(bool closes)
    {
        using var run = Start(0);
        Open(run, until: "ArcadeBigSpell");
        if (closes)
            SaveSystem.SayGoodbye(run);
        else
            run.TapOn("LeaveArcade");
        // After the goodbye only 0.02 s pass, far too little for the spell to land, so the bell
        // has to be counted without waiting for its flight.
        run.Advance(closes ? 0.02 : 1);
        Assert.Equal(("1", 65), (run.Get<Guise>("Theatre").Now, run.Story.Energy));
    }

    /// <summary>All ways on lie in the same place.</summary>
    [Fact]
    public void A_double_click_skips_no_sign()
    {
        using var run = Start(0);
        run.TapOn("Theatre");
        run.Await(() => Arcade(run).Object.IsActive);
        foreach (var (button, next) in new[] { ("ArcadePlay", "ArcadeHelp"), ("ArcadeGotIt", "ArcadeLevel") })
        {
            run.Advance(0.8);
            // If the second click also counted, it would press the button of the sign that has
            // just come up, and that sign would no longer be shown.
            run.DoubleClick(button);
            Assert.True(run.Root.Find(next)!.Shown);
        }
    }

    [Fact]
    public void Nobody_throws_before_the_first_word_is_chosen()
    {
        using var run = Start(2);
        Open(run);
        run.TapOn("ArcadeGo");
        run.Advance(60);
        // 40 is where the bar starts. After a minute without a choice it has not moved, and
        // nothing is in the air.
        Assert.Equal((40, 0), (Bar(run).Value, Arcade(run).Object.FindAll<SpellArcadeProjectile>().Count));

        // Even a wrong word counts as the first choice, and from then on the bar moves.
        TryCast(run, isRight: false);
        run.Advance(4);
        Assert.NotEqual(40, Bar(run).Value);
    }

    /// <summary>Then they go on as before, and it costs nothing.</summary>
    [Fact]
    public void Whoever_is_on_the_stage_can_be_tickled()
    {
        using var run = Start(0);
        Open(run);
        run.TapOn("ArcadeGo");
        run.Advance(4);
        // Name, state while tickled, and the state to which the animator must return within about
        // a second.
        foreach (var (name, tickled, usual) in new[] { ("Burr", "Tickled", "Idle"), ("Choko", "chokoTakeHit5", "chokoFear"), ("Thistle", "Tickled", "Idle") })
        {
            var animator = run.Root.Find("ArcadeStage")!.Find(name)!.Get<Animator>()!;
            run.TapOn($"{name}Tickle");
            run.Advance(0.1);
            Assert.Equal(tickled, animator.State);
            run.Advance(1);
            Assert.Equal(usual, animator.State);
        }

        Assert.Equal(40, Bar(run).Value);
    }

    [Fact]
    public void A_shield_stops_all_thorns()
    {
        using var run = Start(2);
        Open(run);
        run.TapOn("ArcadeGo");
        run.Advance(4);
        TryCast(run, isRight: true);
        run.Advance(0.5);
        // Compares each sample with the one 0.1 s before, over 5 s. Comparing only the start with
        // the end would miss a loss that is made up for later.
        for (var (before, i) = (Bar(run).Value, 0); i < 50; i++, before = Bar(run).Value)
        {
            run.Advance(0.1);
            Assert.True(Bar(run).Value >= before);
        }
    }

    [Fact]
    public void A_wrong_word_at_the_end_of_a_turn_opens_no_word_of_the_next_one_too_early()
    {
        using var run = Start(2);
        Open(run);
        run.TapOn("ArcadeGo");
        run.Advance(4);
        var first = Options(run);
        run.TapOn(first.First(option => option.Displaytext != RightWord(run)).Object);
        // Confirming now leaves about 0.35 s of the turn, so whatever follows from the wrong word
        // reaches into the next turn.
        run.Advance(8.4); // the turn lasts 8.75 s from here
        run.TapOn("ArcadeConfirm");
        // The first option of the old turn is gone once the new turn has dealt its own.
        run.Await(() => !Options(run).Contains(first[0]));
        // Over 1.2 s an option must take a finger exactly when it is fully visible, neither sooner
        // nor later.
        for (var i = 0; i < 12; i++, run.Advance(0.1))
            Assert.All(Options(run), option => Assert.Equal(option.Object.Get<Group>()!.opacity == 1, option.AnswerButton.isInteractive));
    }

    [Fact]
    public void Choko_falls_asleep_and_can_be_woken()
    {
        using var run = Start(0);
        Open(run);
        run.TapOn("ArcadeGo");
        run.Advance(4);
        TryCast(run, isRight: false);
        // Almost empties the bar, so that the next loss ends the level without a long wait.
        run.Do(() => Bar(run).Value = 1);
        run.Await(() => Arcade(run).CurrentState == SpellArcadeState.Death);
        run.Advance(12); // no turn goes on behind the sign
        Assert.Equal((SpellArcadeState.Death, 0), (Arcade(run).CurrentState, Arcade(run).Object.FindAll<SpellCasterAnswerOption>().Count));

        run.TapOn("ArcadeWake");
        run.Advance(1);
        // Win begins with the button on the level's sign, so this also shows that waking leads
        // back to that sign. The name checked next is on the sign that follows the win.
        Win(run);
        Assert.Equal("The Blue Bell", run.Get<Label>("ArcadeLevelName").text);
    }

    [Theory]
    [InlineData("ArcadePlay")]
    [InlineData("ArcadeGotIt")]
    [InlineData("ArcadeGo")]
    [InlineData("CasterOption")]
    [InlineData("ArcadeConfirm")]
    [InlineData("ArcadeBigSpell")]
    public void A_game_that_is_left_begins_with_the_curtain(string last)
    {
        using var run = Start(0);
        var objects = 0;
        // The first visit only takes the count of objects; the second must leave the same number,
        // or something of the game has stayed behind.
        for (var visit = 0; visit < 2; visit++)
        {
            Open(run, until: last);
            run.TapOn("LeaveArcade");
            run.Advance(0.3);
            Assert.False(Arcade(run).Object.IsActive || ActionRunner.Instance.IsBlocked);
            Assert.True(objects == 0 || Arcade(run).Object.Branch().Count == objects);
            objects = Arcade(run).Object.Branch().Count;
        }

        // After two broken visits the game must still open at its first sign and be won.
        Open(run);
        Win(run);
    }

    [Theory]
    [InlineData(2, 4, "")]
    [InlineData(0, 4, "")]
    [InlineData(2, 4, """, { "name": "Wall", "at": [1, 0], "BoxCollider": { "size": [0.2, 9] } }""")]
    public void The_way_of_a_throw_is_shown_and_taken(float x, float y, string wall)
    {
        using var run = TestRun.Scene($$"""
            { "name": "Place", "children": [ { "name": "Hand", "Trajectory": { "line": "Way", "rb": "Ball", "velocity": [{{x}}, {{y}}], "yLimit": -1 } }, { "name": "Way", "Line": {} }, { "name": "Ball", "Body": { "movedBy": "Object" } }{{wall}} ] }
            """);
        run.Advance(0.1);
        var way = run.Get<Line>("Way").points.ToArray();
        Assert.Equal(21, way.Length);
        // The wall is centred at 1 and 0.2 wide, so its near side is at 0.9, where the way has to
        // end. Without a wall it ends at the yLimit of -1.
        if (wall.Length > 0)
            Assert.Equal(0.9f, way[^1].X, 0.02f);
        else
            Assert.Equal(-1, way[^1].Y, 0.02f);

        run.Call("Hand.Trajectory.RenderPath");
        var ball = run.Root.Find("Ball")!;
        // Follows the ball for at most 2 s and stops just above the limit. Without a wall it must
        // stay within 0.25 of some point of the line that was shown.
        for (var i = 0; i < 100 && ball.Position.Y > -0.9f; i++)
        {
            run.Advance(0.02);
            if (wall.Length == 0)
                Assert.InRange(way.Min(point => Vector2.Distance(point, new Vector2(ball.Position.X, ball.Position.Y))), 0, 0.25f);
        }
    }

    // The goal whose stone teaches a word, as the places of the story tell.
    /// <summary>With dyslexia, and mostly at six, a child knows every word, but needs half a minute for a sentence. It wins its bell as others do.</summary>
    [Theory]
    [InlineData(13, 0)]
    [InlineData(16, 0)]
    [InlineData(20, 1)]
    [InlineData(30, 1)]
    [InlineData(20, 2)]
    [InlineData(30, 2)]
    public void No_sentence_is_taken_from_who_still_reads_it(double seconds, int game)
    {
        using var run = Start(game);
        Open(run, until: "ArcadeGo");

        var begin = run.Clock.GameTime;
        // What is on show now, since when, whether a word was cast for it, and how many sets
        // vanished before that.
        var (shown, since, hasCast, taken) = ("", begin, false, 0);
        while (run.Clock.GameTime < begin + 400 && Arcade(run).CurrentState is not (SpellArcadeState.Death or SpellArcadeState.Taunt))
        {
            run.Advance(0.1);
            var options = Arcade(run).Object.FindAll<SpellCasterAnswerOption>();
            // The identity of the option objects stands for the turn, for the same words could
            // come again in another one.
            var ids = string.Join(",", options.Select(option => option.Object.GetHashCode()));
            if (ids != shown)
            {
                // A set counts as taken if other options replace it before a word was cast. The
                // very first set replaces nothing and is not counted.
                taken += !hasCast && shown.Length > 0 && options.Count > 0 ? 1 : 0;
                (shown, since, hasCast) = (ids, run.Clock.GameTime, false);
                continue;
            }

            // Casts once for each set, and only after the full reading time. At 30 s a sentence,
            // no more than 13 casts fit into the 400 s, so the level must be winnable with that
            // few.
            if (hasCast || options.Count < 3 || run.Clock.GameTime < since + seconds || !options.TrueForAll(option => option.AnswerButton.isInteractive))
                continue;

            run.TapOn(options.First(option => option.Displaytext == RightWord(run)).Object);
            run.Advance(1);
            if (run.Root.Find("ArcadeConfirm")!.Shown)
                run.TapOn("ArcadeConfirm");
            hasCast = true;
        }

        Assert.Equal((SpellArcadeState.Taunt, 0), (Arcade(run).CurrentState, taken));
    }

    /// <summary>
    /// Searches the scene files for the stone of this word, ignoring case, and takes the first goal
    /// written after it. Single throws if no stone teaches the word or if more than one does.
    /// </summary>
    private static int TaughtAt(string word) =>
        (from file in Directory.EnumerateFiles(Path.Combine(TestRun.ContentFolder(), "scenes"))
         from stone in Regex.Matches(File.ReadAllText(file), """SpellLearningTemplate": \{ "spellName": "(\w+)"[\s\S]*?"GoalSign": \{ "goal": (\d+)""")
         where stone.Groups[1].Value.Equals(word, StringComparison.OrdinalIgnoreCase)
         select int.Parse(stone.Groups[2].Value)).Single();

    private static SpellArcadeManager Arcade(Run run) => run.Get<SpellArcadeManager>("Arcade");

    private static Slider Bar(Run run) => run.Get<Slider>("ArcadeBar");

    /// <summary>
    /// Adds a theatre for the chosen game to the player's home, so that each game can be played
    /// without going to its own place in the story.
    /// </summary>
    private static Run Start(int game) => Story.Start(("QEV_PlayerHome", $$"""{ "template": "theatre", "id": 90, "at": [6, 2], "SpellArcadeHotspot": { "spellArcadeIndex": {{game}} } }"""));

    /// <summary>From the theatre in the world to the first level, or until this was touched.</summary>
    private static void Open(Run run, string until = "ArcadeGotIt")
    {
        run.TapOn("Theatre");
        run.Await(() => Arcade(run).Object.IsActive);
        run.Advance(0.8);
        // Stops after the tap named in until. The later names are not in this list, so for them
        // all three signs are passed and the first turn begins.
        foreach (var next in new[] { "ArcadePlay", "ArcadeGotIt", "ArcadeGo" })
        {
            run.TapOn(next);
            run.Advance(1.2);
            if (next == until)
                return;
        }

        run.Advance(3);
        // CasterOption leaves a word chosen but not confirmed; any other name that gets this far
        // has a right word cast.
        if (until == "CasterOption")
            run.TapOn(Options(run)[0].Object);
        else
            TryCast(run, isRight: true);
        if (until != "ArcadeBigSpell")
            return;

        // A full bar brings up the big spell. One second after the tap it is still on its way,
        // which is what the tests of leaving need.
        run.Do(() => Bar(run).Value = 100);
        CastBigSpell(run);
        run.Advance(1);
    }

    private static List<SpellCasterAnswerOption> Options(Run run) => Arcade(run).Object.FindAll<SpellCasterAnswerOption>();

    /// <summary>From the sign of a level to that of the next.</summary>
    private static void Win(Run run)
    {
        run.TapOn("ArcadeGo");
        run.Advance(4);
        TryCast(run, isRight: true);
        // Fills the bar by hand instead of casting until it is full, which keeps the tests short.
        run.Do(() => Bar(run).Value = 100);
        CastBigSpell(run);
        // After the last level there is no further sign, so the end counts as well.
        run.Await(() => run.Root.Find("ArcadeLevel")!.Shown || run.Root.Find("ArcadeEnd")!.Shown);
        run.Advance(1);
    }

    private static void CastBigSpell(Run run)
    {
        run.Await(() => run.Root.Find("ArcadeBigSpell")!.Shown);
        run.Advance(0.3);
        run.TapOn("ArcadeBigSpell");
    }

    /// <summary>Knows the word from the records alone. Between two turns there is nothing to choose.</summary>
    private static void TryCast(Run run, bool isRight)
    {
        var options = Options(run);
        // Returns without a word when fewer than three options are there or one does not answer
        // yet, so callers may try at any time but cannot tell whether a word was cast.
        if (options.Count < 3 || !options.TrueForAll(option => option.AnswerButton.isInteractive))
            return;

        var right = RightWord(run);
        // Reads as (text == right) == isRight: true picks the right word, false the first that
        // differs from it.
        run.TapOn(options.First(option => option.Displaytext == right == isRight).Object);
        run.Advance(1);
        // The button is tapped only if it has come up, as a choice need not lead to it.
        if (run.Root.Find("ArcadeConfirm")!.Shown)
            run.TapOn("ArcadeConfirm");
    }

    /// <summary>
    /// Finds the question by its sentence with the gap and by the set of words on offer, in any
    /// order, so that questions sharing a sentence are told apart. Needs the options on the stage;
    /// without a matching record, First throws.
    /// </summary>
    private static string RightWord(Run run)
    {
        var words = Options(run).Select(option => option.Displaytext).ToHashSet();
        var sentence = run.Get<TextToSpeechButton>("ArcadeEar").text;
        var questions = run.Content.Find<SpellArcadeTable>("spell-arcade")!.spellArcadeData.SelectMany(game => game.arcadeLevelData).SelectMany(level => level.questionsData);
        return questions.First(question => question.Sentence.WithGap == sentence && words.SetEquals(question.answers.Select(answer => answer.correctAnswer))).answerText;
    }
}
