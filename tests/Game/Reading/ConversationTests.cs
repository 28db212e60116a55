/*
 * Plays talks with friends and things in a running scene and checks what is heard, in which order,
 * and what follows from it: goals, variables, deeds counted, words counted, and which panels and
 * buttons can be used. Each test starts a run, taps or plays something, lets the clock advance and
 * then looks at the run's state. The tests of saving start two runs on one folder, the second only
 * after the first is disposed, so whatever the second knows has come through the save. Lines are
 * compared by their exact text, so a changed text in the templates must be changed here too.
 */
namespace Lumenwise.Tests.Game;

public sealed class ConversationTests : IDisposable
{
    private const string Guest = """{ "template": "talk/cubbs-home", "id": 51 }""";

    /// <summary>
    /// xUnit makes a new instance for each test case, so each case has its own folder, and saves
    /// pass only between runs of the same case.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// Without recursive, Delete throws as soon as a run has left a file in the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_friend_goes_on_where_he_stopped()
    {
        // Expected twice, before the save and after the load: he repeats this talk until the tea
        // is made.
        string[] askingForTea = ["Fill the yellow pot. Then we wait.", "It says ding! I love the ding."];
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Guest)))
        {
            Assert.Equal(["Good morning, Knight!", "I have a cake. Do you have tea?", "I have tea. I have two cups!"], run.TalkTo("MrCubbs"));
            Assert.Equal(("Make tea", 1), (AnnouncementManager.CurrentGoal, run.Variables.GetInt(12)));
            Assert.Equal(askingForTea, run.TalkTo("MrCubbs"));
            run.Save(2);
        }

        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Guest)))
        {
            run.Load(2);
            Assert.Equal(askingForTea, run.TalkTo("MrCubbs"));

            // Raising the count of this deed is what moves him on; by talking alone he would ask
            // for tea again, as he just did.
            run.Do(() => ActivityManager.IncrementActivityCount(ActivityNames.MakeTea));
            Assert.Equal("Ahh. Good tea. Good cake.", run.TalkTo("MrCubbs")[0]);
            Assert.Equal("I only came for one cup.", run.TalkTo("MrCubbs")[0]);
            // The last talk repeats instead of starting again from the first.
            Assert.Equal("I only came for one cup.", run.TalkTo("MrCubbs")[0]);
        }
    }

    /// <summary>
    /// The first run stops at index 2 of "one two three four", which is "three". The place is found
    /// again by name, so the index may change: 1 in "one three four", 3 in the list of five. Where
    /// "three" is gone, index 2 stays and now means "four".
    /// </summary>
    [Theory]
    [InlineData("one three four", "three")]
    [InlineData("one two new three four", "three")]
    [InlineData("one two four", "four")] // it is gone: what came after it stands in its place
    public void A_friend_who_has_more_or_less_to_say_since_goes_on_where_he_stopped(string talks, string next)
    {
        using (var run = Start("one two three four"))
        {
            // Counted from zero, so 2 is "three".
            run.Call("Tom.LinearDialogueSystem.OverrideDialogueIndex", 2);
            run.Save(2);
        }

        using (var run = Start(talks))
        {
            run.Load(2);
            // Compares the name at the index, as the index itself differs from case to case.
            Assert.Equal(next, talks.Split(' ')[run.Get<LinearDialogueSystem>("Tom").ConversationDataIndex]);
        }

        // Makes Tom with one talk for each name. The talks have names but no lines, as only the
        // index matters here. With $$ a single brace belongs to the JSON and a double one holds a
        // value.
        Run Start(string names) => Story.StartIn(folder, ("QEV_PlayerHome", $$"""
            { "name": "Tom", "id": 51, "RememberLinearDialogueSystem": {}, "LinearDialogueSystem": {
              "dialogueActionList": "startTalk", "dialogueDeliveryActionList": "sayLine", "dialogueCompletionActionList": "endTalk",
              "dialogueData": [ {{string.Join(", ", names.Split(' ').Select(name => $$"""{ "conversationName": "{{name}}" }"""))}} ] } }
            """));
    }

    [Fact]
    public void A_talk_that_was_the_goal_takes_it_back()
    {
        using var run = Story.Start(("QEV_MarshesFestival", """{ "template": "talk/zavi-feast", "id": 51 }"""));
        // Announced by hand, so the goal is there before the talk and only the talk is left to
        // take it back.
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 52));

        run.TalkTo("PapaZavi");

        Assert.False(AnnouncementManager.GoalAvailable);
    }

    [Fact]
    public void Closed_in_the_middle_he_goes_on_with_the_same_line()
    {
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Guest)))
        {
            // A bare tap starts the talk and leaves it open, so that the test can stop in the
            // middle of it.
            run.Call("MrCubbs.Hotspot.Tap");
            run.Until(() => run.Newest<SubtitlePanel>()!.Current?.text == "I have a cake. Do you have tea?");
            // No Save is called in this test: what Load(0) finds below has to come from this
            // goodbye.
            SaveSystem.SayGoodbye(run);
            run.Frame(0);
        }

        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Guest)))
        {
            run.Load(0);
            // No tap comes before this check, so loading alone has to bring the open line back.
            Assert.Equal("I have a cake. Do you have tea?", run.Newest<SubtitlePanel>()!.Current?.text);
            run.Do(run.Newest<SubtitlePanel>()!.Skip);
            // Between two lines Current can be null, so the next one is awaited before its text is
            // read.
            run.Until(() => run.Newest<SubtitlePanel>()!.Current is not null);
            Assert.Equal("I have tea. I have two cups!", run.Newest<SubtitlePanel>()!.Current?.text);
        }
    }

    /// <summary>Else it would flash at whoever taps quickly.</summary>
    [Fact]
    public void The_panel_stays_until_the_talk_is_over()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", Guest));
        run.Call("MrCubbs.Hotspot.Tap");
        run.Until(() => run.Newest<SubtitlePanel>()!.Current is not null);
        var panel = run.Newest<SubtitlePanel>()!;
        // The check comes before each skip and after each frame of 0.02 seconds, so it also covers
        // the frames between two lines, when Current is null. A panel hidden for just one of them
        // would fail.
        while (panel.Current?.text != "I have tea. I have two cups!")
        {
            Assert.True(panel.Object.IsActive);
            run.Do(panel.Skip);
            run.Frame(0.02);
        }

        // This skips the last line. Only now may the panel go, and within a tenth of a second.
        run.Do(panel.Skip);
        run.Advance(0.1);
        Assert.False(panel.Object.IsActive);
    }

    [Fact]
    public void The_ear_repeats_a_line_as_its_speaker_said_it()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", Guest));
        run.Call("MrCubbs.Hotspot.Tap");
        while (run.Newest<SubtitlePanel>()!.Current is null)
            run.Frame(0.02);
        // The newest voice is the friend's own, as nothing else has been read aloud yet.
        var said = run.Sound.Voices[^1].Clip;

        run.Call("Managers.TextToSpeechManager.ConvertTextToSpeech");
        run.Advance(0.1);

        // The same clip object, not merely an equal one: the ear plays the recording again and
        // makes no new speech.
        Assert.Same(said, run.Sound.Voices[^1].Clip);
        // Single also demands that the first playing is no longer among the voices; the line would
        // otherwise be heard twice at once.
        Assert.Equal(SoundKind.Speech, Assert.Single(run.Sound.Voices.ToArray(), voice => voice.Clip == said).Kind);
        Assert.Equal(run.Get<Source>("Managers"), run.Sound.Voices[^1].Source);

        run.Do(run.Newest<SubtitlePanel>()!.Skip);
        // Waits for a line with another clip, since the panel may still be empty or show the old
        // line just after the skip.
        run.Until(() => run.Newest<SubtitlePanel>()!.Current is { Clip: { } next } && next != said);
        run.Advance(0.2);

        Assert.False(run.Newest<TextToSpeechManager>()!.IsReading); // at once the ear can read the next one
        // The repeated line must have stopped with its own line, or it would talk over the next.
        Assert.Single(run.Sound.Voices.ToArray(), voice => voice.Kind == SoundKind.Speech);
    }

    /// <summary>Beside the first word that he meets: at the first stone.</summary>
    [Fact]
    public void A_child_is_shown_once_what_the_ear_is_for()
    {
        using var run = MeetStone();
        run.Advance(2.9);
        Assert.Equal((true, false, false), (run.Root.Find("EarArrow")!.IsActive, CanTap("TryEar"), CanTap("UpperSkip"))); // he looks and listens first

        run.Advance(4); // the line was heard long ago
        run.TapOn("TryEar");
        // Tapping the ear starts the reading, takes the arrow away and leaves the button that
        // reads aloud ready for use.
        Assert.Equal((true, false, true), (run.Newest<TextToSpeechManager>()!.IsReading, run.Root.Find("EarArrow")!.IsActive, CanTap("ReadAloud")));

        run.TapOn("UpperSkip");
        run.Play(new ActionSpeech { isPlayerLine = true, text = "Oh!" });
        run.Advance(0.1);
        // On a second line the arrow stays away and the skip answers after 0.1 seconds, while on
        // the first it was still locked after 2.9.
        Assert.Equal((false, true), (run.Root.Find("EarArrow")!.IsActive, CanTap("UpperSkip")));

        // Both are needed: a button may be visible and locked, or usable but hidden.
        bool CanTap(string button) => run.Root.Find(button)!.IsActive && run.Get<Button>(button).CanBeUsed;
    }

    [Fact]
    public void Whoever_does_not_try_the_ear_goes_on_all_the_same()
    {
        using var run = MeetStone();
        // Nothing is tapped in this time, so the line has to end by itself.
        run.Advance(8.2);
        Assert.Null(run.Newest<SubtitlePanel>()!.Current);

        run.Play(new SpeechAction { text = "Zzz ..." });
        run.Advance(0.1);
        Assert.Equal((false, true), (run.Root.Find("EarArrow")!.IsActive, run.Get<Button>("LowerSkip").CanBeUsed));
    }

    /// <summary>
    /// Plays the meeting with the stone, handing the list its two objects in this order. The caller
    /// owns the run and has to dispose it.
    /// </summary>
    private static Run MeetStone()
    {
        var run = Story.Start(("QEV_PlayerHome", """{ "template": "tablet", "name": "Stone" }"""));
        run.Do(() => run.Content.Template("meetStone")!.Get<ActionList>()!.Play([run.Root.Find("Stone")!, run.Root.Find("Lure")!]));
        return run;
    }

    [Fact]
    public void A_friend_who_asks_for_something_does_not_get_it_by_being_asked_again()
    {
        using var run = Story.Start(("QEV_KnightsYardEast", """{ "template": "talk/hen-yard", "id": 51, "ActivityType": { "activityName": "BlueHen" } }"""));
        run.Variables.Set(12, 17);
        run.TalkTo("BlueHen");
        for (var time = 0; time < 3; time++)
            Assert.Equal("Cluck?", run.TalkTo("BlueHen")[0]);

        // Four talks, yet a count of 1: the three repeats add nothing.
        Assert.Equal(1, ActivityManager.ReturnIndividualActivityCount(ActivityNames.BlueHen));
    }

    /// <summary>Who did it all before he asked for it isn't sent to do it.</summary>
    [Fact]
    public void A_friend_leaves_out_what_was_done_in_the_meantime()
    {
        using var run = Story.Start(("QEV_GardenaMajor", """{ "template": "talk/rurerid-glass", "id": 51 }"""));
        var friend = run.Get<LinearDialogueSystem>("Rurerid");
        Assert.False(friend.HasNews);

        run.Do(() =>
        {
            // Five deeds in all, done before he was spoken to even once.
            foreach (var (deed, times) in new[] { (ActivityNames.StoneFountainStones, 3), (ActivityNames.KeyAvailability, 1), (ActivityNames.FeedPlant, 1) })
                for (var time = 0; time < times; time++)
                    ActivityManager.IncrementActivityCount(deed);
        });

        Assert.True(friend.HasNews);
        // This is the first talk with him in this run, so the one that asks for the deeds has been
        // passed over.
        Assert.Equal("Splash! My beard has not been so clean since May.", run.TalkTo("Rurerid")[0]);
        Assert.Equal("Did you hear that? It said burp!", run.TalkTo("Rurerid")[0]);
    }

    [Fact]
    public void Each_word_that_is_heard_is_counted_unless_its_line_can_not_be_read_aloud()
    {
        using var run = Story.Start(("QEV_PlayerHome", Guest));
        Say("Come under me!");
        Assert.Equal((3, true), (Metrics.NumberOfWordsExposedTo.wordsExposedCount, run.Root.Find("TaleEar")!.IsActive));

        // Changed before the tap. The first line, "Good morning, Knight!", has three words, so the
        // count would be 6 if they were counted; it stays at 3 and the button is hidden.
        run.Get<LinearDialogueSystem>("MrCubbs").dialogueData[0].dialogueData[0].textToSpeech = false;
        run.Call("MrCubbs.Hotspot.Tap");
        run.Advance(1);
        Assert.Equal((3, false), (Metrics.NumberOfWordsExposedTo.wordsExposedCount, run.Root.Find("ReadAloud")!.IsActive));

        run.Call("Line.SubtitlePanel.Skip");
        run.Advance(1);
        Assert.Equal((3 + 8, true), (Metrics.NumberOfWordsExposedTo.wordsExposedCount, run.Root.Find("ReadAloud")!.IsActive));

        void Say(string text)
        {
            run.Play(new SpeechAction { text = text });
            run.Advance(1);
        }
    }

    [Fact]
    public void Every_friend_can_say_all_that_is_written()
    {
        // The talks are taken from the folder, so a new template is tested without a change here.
        // Its file name also serves as the name of the friend, by which he is found below.
        var talks = Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "templates/talk")).Select(file => Path.GetFileNameWithoutExtension(file)).ToList();
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", string.Join(",", talks.Select((talk, i) => $$"""{ "template": "talk/{{talk}}", "name": "{{talk}}", "id": {{i + 100}} }"""))));
        var panel = run.Newest<SubtitlePanel>()!;

        foreach (var talk in talks.Select(run.Get<LinearDialogueSystem>))
            for (var i = 0; i < talk.dialogueData.Count; i++)
            {
                List<string> lines = [];
                // Emptied, and the index set by hand, so that conversation i is played whatever
                // has been done in the game.
                talk.movesOn.Clear();
                talk.ConversationDataIndex = i;
                run.Do(talk.SetCameraAndRunActionList);
                // Runs frame by frame until the action list lets go. If it never blocked, no lines
                // would be gathered and the comparison below would fail.
                for (; ActionRunner.Instance.IsBlocked; run.Frame(0.02))
                    if (panel.Current is { } line)
                    {
                        lines.Add(line.text);
                        Assert.NotNull(panel.portrait.art);
                        // Skipped as soon as it is noted, so that the next frame does not add the
                        // same line again.
                        run.Do(panel.Skip);
                    }

                Assert.Equal(talk.dialogueData[i].dialogueData.Select(line => line.dialogue), lines);
            }
    }

    [Fact]
    public void Whatever_can_be_said_of_a_thing_alone_is_said_some_day()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Bell", "UniqueDialoguer": { "storyDotDialogue": [ "Ding!", "Dong!" ] } }"""));
        HashSet<string> said = [];
        // Twelve plays for two lines: if each were an even toss, one line would be missing in only
        // 2 of 4096 runs.
        for (var time = 0; time < 12; time++)
        {
            run.Play(new ActionSpeech { randomizeSpeech = true, uniqueActivity = true, objectToCheck = run.Root.Find("Bell") });
            said.Add(run.Newest<SubtitlePanel>()!.Current!.text);
            run.Do(run.Newest<SubtitlePanel>()!.Skip);
            run.Advance(0.5);
        }

        // A set has no order of its own, so it is sorted before it is compared.
        Assert.Equal(["Ding!", "Dong!"], said.Order());
    }

    [Fact]
    public void The_knight_never_says_the_same_of_a_thing_twice_in_a_row()
    {
        using var run = TestRun.Scene("""{ "name": "Room", "RandomDialogueManager": { "conditionTypeB": [ { "activityType": "Weeds", "activated": ["Pop!", "It giggled."] } ] } }""");

        // ToList makes the eight picks once. Left lazy, the sequence would be run through twice
        // below, and each pass would pick anew.
        var said = Enumerable.Range(0, 8).Select(_ => run.Get<RandomDialogueManager>("Room").Pick(RandomDialogueActivities.Weeds, default, default, default, default)).ToList();

        // Pairs each pick with the next, seven pairs in all. With only two lines to choose from,
        // they have to alternate.
        Assert.DoesNotContain(said.Zip(said.Skip(1)), two => two.First == two.Second);
    }
}
