/*
 * Plays short scripted runs of the game and checks what the hud, the book, the bag and the menus
 * then show, say and log. Each test starts a run in one or more named scenes, changes the game
 * through Do, Call, Tap or its numbered variables, lets simulated time pass with Advance, Frame or
 * Until, and then reads the scene tree, the sound or the files. The order matters, because a
 * change shows up in the checks after the clock has moved. The folder carries saves, settings and
 * the event log, so two runs within one test can hand things on through it.
 */
using System.Text.Json.Nodes;
using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

public sealed class HudTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so each case, including each row of a theory,
    /// has a folder of its own. Runs within one case share it, which is what lets a second run find
    /// the settings of the first.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("hud").FullName;

    /// <summary>
    /// Comes after the test method has ended and its run has been disposed, so the run has let go
    /// of the folder before it is deleted. A symbolic link in it is removed as a link; its target
    /// stays.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Goal 3 goes through its whole life: absent, dropped in, rolled up, called back by its flag,
    /// withdrawn. The times leave room for each movement to end, so a check doesn't fall into the
    /// middle of one.
    /// </summary>
    [Fact]
    public void A_goal_drops_in_glows_and_rolls_up_into_its_flag()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Advance(0.5);
        Assert.False(IsInView(run, "GoalLine"));

        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(1.5);
        Assert.True(IsInView(run, "GoalLine"));
        Assert.Equal(("Light the oven", "Go down the ladder"), (run.Get<Label>("GoalLine").text, run.Get<Label>("ClueLine").text));

        // That makes 9.5 seconds since the announcement. The line has left the view by itself,
        // while the goal still stands and its flag can bring it back.
        run.Advance(8);
        Assert.False(IsInView(run, "GoalLine"));
        run.Call("GoalFlag.Button.Click");
        run.Advance(1.5);
        Assert.True(IsInView(run, "GoalLine"));

        // The line would have rolled up in this time anyway. What shows that the goal is gone is
        // the flag, which would otherwise stay active.
        run.Do(() => AnnouncementManager.DenounceGoal(3));
        run.Advance(8);
        Assert.Equal((false, false), (IsInView(run, "GoalLine"), run.Root.Find("GoalFlag")!.IsActive));
    }

    [Fact]
    public void Each_child_sees_his_own_goal_and_news_and_not_those_of_the_child_before()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Join("Ben");
        // Ben's game is written before anything is announced, so it holds neither goal nor news
        // when he comes back to it.
        run.Save(0);
        run.Join("Ann");
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Play(new ActionAnnounceNotification { goalIndex = 5 });
        run.Advance(10);
        // Both must be there for Ann first, or their absence for Ben below would prove nothing.
        Assert.Equal((true, true), (run.Root.Find("GoalFlag")!.IsActive, run.Is(() => InGameUI.IsNotificationAdded)));

        run.Let("Ben");
        run.Advance(2);
        Assert.Equal((false, false), (run.Root.Find("GoalFlag")!.IsActive, run.Is(() => InGameUI.IsNotificationAdded)));

        // Coming back must restore Ann's own goal. Wiping the hud at each change of child would
        // pass the check for Ben and fail here.
        run.Let("Ann");
        run.Advance(3);
        Assert.True(IsInView(run, "GoalLine"));
    }

    [Fact]
    public void The_knight_speaks_of_the_goal_and_offers_to_go_there()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""), ("QEV_Basement", ""));
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(1.5);
        // He is sent far away so that there is a walk to break off; without it the check after the
        // click would hold in any case.
        run.Do(() => Player.Instance.WalkTo(new Vector3(50, 1, 0)));
        run.Call("GoalLine.Button.Click");
        run.Do(() => Assert.False(Player.Instance.IsWalking)); // he would leave, and the question would come along
        run.Advance(0.6);
        Assert.Equal("Brrr. The house has cold feet.", run.Newest<SubtitlePanel>()!.Current?.text);
        Assert.False(run.Root.Find("HudScreen")!.IsActive); // it makes room for him

        // The goal's friend walks along.
        run.Call("YesGo.Button.Click");
        run.Until(() => run.Scenes.Current.Name == "QEV_LoadingScreen");
        run.Advance(0.1);
        // Single throws unless there is exactly one walker, so this checks both who comes along
        // and that nobody else does.
        Assert.Equal("Lance", run.Root.Find("Walker")!.Children.Single().Name);
        run.Until(() => run.Scenes.Current.Name != "QEV_LoadingScreen");
        Assert.Equal("QEV_Basement", run.Scenes.Current.Name);

        // The same message is asked for again, now in the goal's own scene, where the offer to go
        // there must be missing.
        run.Call("Hud.InGameUI.GoalMessageButton");
        Assert.False(run.Root.Find("GoThere")!.IsActive); // he is there
    }

    [Fact]
    public void Whoever_sets_out_for_another_place_comes_to_no_door_any_more()
    {
        // Story.Counter brings what the door's "Count" needs, and Counted reads it at the end. The
        // door acts after the knight has reached its marker at (9, 2), which leaves a moment to
        // interrupt him.
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", Story.Counter + """
            { "name": "AtDoor", "at": [9, 2], "Marker": {} }, { "name": "Door", "Hotspot": { "label": "Door", "walkTo": "AtDoor", "use": [ { "run": "Count" } ] } }
            """), ("QEV_Basement", ""));
        run.Call("Door.Hotspot.Tap");
        // Goes frame by frame to within 0.05 of the marker. A coarse Advance could carry him past
        // the moment at which the door is about to act but hasn't yet.
        while (Vector2.Distance(run.Newest<Player>()!.Object.WorldPosition.Flat, new Vector2(9, 2)) > 0.05f) // one more step
            run.Frame(1 / 60.0);
        run.Do(() => LoadingScreenManager.Go(AnnouncementManager.Instance.mapInfo.Find(map => map.sceneName == "QEV_Basement")!, 0, InGameUI.Instance.sceneSwitcherActionList));
        run.Until(() => run.Scenes.Current.Name == "QEV_LoadingScreen");

        // If his walk to the door outlived the departure, he would arrive while the scene changes
        // and the count would be 1.
        Assert.Equal(0, run.Counted());
    }

    /// <summary>
    /// The last three names belong to a goal, so the test announces one and gives its line two
    /// seconds to drop in before it looks for a place to tap.
    /// </summary>
    [Theory]
    [InlineData("SpellLamp")]
    [InlineData("TaleLamp")]
    [InlineData("GoalDisc")]
    [InlineData("GoalLine")]
    [InlineData("ClueLine")]
    public void A_tap_on_the_hud_never_sends_the_knight_away(string name)
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(2);
        var thing = run.Root.Find(name)!;
        // The tap goes through the view at the thing's middle instead of calling its button,
        // because the question is whether the ground behind it gets the tap as well.
        var at = thing.Frame!.InView.Middle;
        run.Tap(at.X, at.Y);
        Assert.False(run.Newest<Player>()!.IsWalking);
    }

    /// <summary>
    /// Brackets the reminder from both sides: nothing at 20 seconds after the announcement, line
    /// and voice at 27, and silence again at 57.
    /// </summary>
    [Fact]
    public void Who_does_nothing_for_a_while_hears_the_goal_once_more()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Story.IsGameInProgress = true;
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(20);
        Assert.Equal((false, false), (IsInView(run, "GoalLine"), run.Sound.IsAnyoneSpeaking));

        run.Advance(7);
        Assert.Equal((true, true), (IsInView(run, "GoalLine"), run.Sound.IsAnyoneSpeaking));
        run.Advance(30);
        Assert.Equal((false, false), (IsInView(run, "GoalLine"), run.Sound.IsAnyoneSpeaking)); // it doesn't nag
    }

    [Fact]
    public void The_book_opens_where_something_is_new()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Advance(1);
        run.Call("MenuButton.Button.Click"); // the first place is new on the map
        run.Frame(0.02);
        Assert.Equal((true, false), (run.Root.Find("MapsPage")!.IsActive, run.Root.Find("NewsPage")!.IsActive));

        // Tapped on the screen and not called by name, so the mark must really lie where a child
        // can reach it, uncovered by the page that is open.
        var mark = run.Root.Find("NewsMark")!;
        var at = mark.Frame!.InView.Middle;
        run.Tap(at.X, at.Y);
        Assert.Equal((false, true), (run.Root.Find("MapsPage")!.IsActive, run.Root.Find("NewsPage")!.IsActive));

        run.Call("CloseMenu.Button.Click");
        // The map has been looked at and the flag for news is now off, so nothing pulls the book
        // to a page. It opens where it was closed, on the news.
        run.Do(() => InGameUI.IsNotificationAdded = false);
        run.Call("MenuButton.Button.Click");
        run.Frame(0.02);
        Assert.True(run.Root.Find("NewsPage")!.IsActive);
    }

    [Fact]
    public void Parents_are_told_once_that_the_book_was_opened_whichever_page_it_shows()
    {
        const int mapsPage = 1;
        const int storiesPage = 3;
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        // LiveIn puts the cloud's files below the test's folder, where Told looks for
        // events.jsonl. It has to come before the book is opened, or the events would not be in
        // that file.
        run.Do(() =>
        {
            GameCloud.LiveIn(Path.Combine(folder, "cloud"));
            Chronicle.IsOpen = run.Story.IsGameInProgress = true;
        });
        // Two pages are opened one after the other without closing the book between them, and this
        // must still count as one opening.
        foreach (var page in new[] { mapsPage, storiesPage })
        {
            run.Call("AdventuresMenu.Pages.OpenAt", page);
            run.Advance(0.1);
        }

        run.Call("CloseMenu.Button.Click");
        run.Advance(0.1);
        // Told reads the log from the disk, so writes still under way have to be finished first.
        run.Disk.Finish();
        // Told gives the field's values in the order of the log's lines, so this checks the order
        // as well as the number. A line without the field would give an empty text and not be
        // skipped.
        Assert.Equal(["DashboardOpened", "DashboardClosed"], Told("ImageBypassTableOfAdventures", "activityID"));
    }

    /// <summary>With the last one the badge is complete. The gifts come between "Play on" and playing on.</summary>
    [Fact]
    public void The_log_tells_once_that_a_child_went_on_and_of_each_gift_that_was_taken()
    {
        const int storiesPage = 3;
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Do(() =>
        {
            GameCloud.LiveIn(Path.Combine(folder, "cloud"));
            Chronicle.IsOpen = true;
        });
        run.Clock.UtcNow += TimeSpan.FromHours(25);
        run.Call("AdventuresMenu.Pages.OpenAt", storiesPage);
        run.Advance(0.1);
        run.Call("StoryCard/PlayStory.Button.Click");
        run.Advance(0.1);
        // Takes gifts until none is left. The loop relies on a taken gift being gone after a tenth
        // of a second; the number of gifts is settled by the expected log below.
        while (run.Newest<BadgeRewardButton>() is { } gift)
        {
            run.Do(gift.OnRewardItemButtonClicked);
            run.Advance(0.1);
        }

        run.Advance(1);
        run.Call("BadgeStory/PlayStory.Button.Click");
        run.Advance(0.1);
        run.Disk.Finish();
        // Five gifts are taken. The badge is logged as completed between the fourth and the fifth
        // "Collected", so completion is written before the last gift's own entry.
        Assert.Equal(["Collected", "Collected", "Collected", "Collected", "Completed", "Collected"], Told("BadgeReward", "currentState"));
        // Play was pressed twice, on the story's card and again after the gifts, yet going on is
        // logged once.
        Assert.Equal(["KnightsCottage"], Told("AdventureData", "currentState"));
    }

    [Fact]
    public void No_game_shows_the_goal_or_the_news_of_another()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""), ("QEV_Basement", ""));
        run.Do(() => Profiles.Instance.Create("Ann"));
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Play(new ActionAnnounceNotification { goalIndex = 1 });
        run.Advance(1.5);
        Assert.Equal((true, true), (IsInView(run, "GoalLine"), run.Root.Find("NewNews")!.IsActive));

        // Ben's game is created and entered in one step, while Ann's goal line is still in view.
        // That is the moment at which something of hers could stay behind.
        run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ben")));
        run.Advance(1.5);
        Assert.Equal((false, false, false), (IsInView(run, "GoalLine"), run.Root.Find("GoalDisc")!.IsActive, run.Root.Find("NewNews")!.IsActive));
        Assert.False(InGameUI.IsNotificationAdded);
        // A goal's flag comes up when its line rolls up, some seconds later. A forgotten goal
        // could therefore show itself this late, although line and disc were gone at once.
        run.Advance(8);
        Assert.False(run.Root.Find("GoalFlag")!.IsActive);

        // Nor does an older game show the goal of a newer one.
        run.Save(2);
        // Slot 2 was saved without this goal, so loading it must take the line and the disc away
        // again.
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(1.5);
        run.Load(2);
        run.Advance(1.5);
        Assert.Equal((false, false), (IsInView(run, "GoalLine"), run.Root.Find("GoalDisc")!.IsActive));
    }

    [Fact]
    public void A_lamp_wakes_when_a_tablet_can_teach_here()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "Stone", "SpellLearningTemplate": { "spellName": "The" } }"""), ("QEV_Basement", ""));
        run.Advance(0.5);
        Assert.Equal("ui/hud#spell-lamp-asleep", $"{run.Get<Image>("SpellLamp").art}");

        // The tablet wakes the spell lamp and leaves the tale lamp asleep, which shows that the
        // two are lit separately.
        run.Call("Stone.SpellLearningTemplate.ActivateSpell");
        run.Advance(0.5);
        Assert.Equal("ui/hud#spell-lamp-awake", $"{run.Get<Image>("SpellLamp").art}");
        Assert.Equal("ui/hud#tale-lamp-asleep", $"{run.Get<Image>("TaleLamp").art}");

        // The tablet stays behind in the first scene, so the lamp must fall asleep again instead
        // of keeping its last picture.
        run.Open("QEV_Basement");
        run.Advance(0.5);
        Assert.Equal("ui/hud#spell-lamp-asleep", $"{run.Get<Image>("SpellLamp").art}");
    }

    [Fact]
    public void An_ear_reads_all_that_stands_beside_it_until_it_is_tapped_again()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(1.5);
        run.Call("GoalEar.Button.Click");
        run.Advance(0.1);
        // Variable 53 holds the text to be read. Goal and clue are joined by an empty line, so one
        // tap reads both.
        Assert.Equal("Light the oven\n\nGo down the ladder", run.Variables.GetText(53));
        Assert.True(run.Sound.IsAnyoneSpeaking);
        // The ear's tint is the sign that it is reading. It differs from white during the reading
        // and must be white again after the second tap.
        Assert.NotEqual(Color.White, run.Get<Button>("GoalEar").colour);

        run.Call("GoalEar.Button.Click");
        run.Advance(0.1);
        Assert.False(run.Sound.IsAnyoneSpeaking);
        Assert.Equal(Color.White, run.Get<Button>("GoalEar").colour);
    }

    [Fact]
    public void What_nobody_has_recorded_is_read_by_the_cloud()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        var (asked, isDone) = ("", false);
        // Replaces the voice by a function that notes what it was asked to say, so the text can be
        // checked in the form in which it leaves the game.
        run.Do(() => run.Cloud.Local.Speaker = text =>
        {
            asked = text;
            return Task.FromResult(new byte[48000]);
        });
        run.Do(() => TextToSpeechManager.OnCompleteTextToSpeech += () => isDone = true);
        // The text has tags to drop and signs to keep. The link and underline tags vanish around
        // "Tom", "<3" stays because it is no tag, the gap " __" turns into "…", and a full stop is
        // added: "Ann & Tom <3… cake."
        run.Variables.Set(53, """Ann & <link="is"><u>Tom</u></link> <3 __ cake""");
        run.Call("Managers.TextToSpeechManager.ConvertTextToSpeech");
        run.Advance(1);
        Assert.Equal(("Ann & Tom <3… cake.", true), (asked, run.Sound.IsAnyoneSpeaking));

        // Long enough for the clip to end, after which the completion event must have been raised.
        run.Advance(5);
        Assert.True(isDone);
    }

    [Fact]
    public void What_a_child_types_is_spoken_at_the_same_moment_in_each_run()
    {
        // The two runs follow one another in the same folder. ToList makes them happen here, once
        // each; a lazy query could not be indexed below.
        var heard = Enumerable.Range(0, 2).Select(_ =>
        {
            using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
            run.Variables.Set(53, "Well done, Mateo!");
            run.Call("Managers.TextToSpeechManager.ConvertTextToSpeech");
            // Goes on in equal frames of 0.02 seconds, so the moment is found to the frame. The
            // limit of five seconds ends the wait if no voice comes.
            while (!run.Sound.IsAnyoneSpeaking && run.Clock.RealTime < 5)
                run.Frame(0.02);
            return (run.Clock.RealTime, run.Sound.Voices[^1].Clip.Length);
        }).ToList();

        // Checks that a clip of sensible length was made. Two equally empty clips would satisfy
        // the comparison below.
        Assert.InRange(heard[0].Length, 1, 2.5);
        // Compares moment and length without any tolerance. A start that hung on how fast the
        // machine makes the voice would differ between the runs.
        Assert.Equal(heard[0], heard[1]);
    }

    [Fact]
    public void A_machine_without_a_voice_says_so_once()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Do(() => run.Cloud.Local.Speaker = _ => throw new PlatformNotSupportedException("no library"));
        run.Variables.Set(53, "Well done, Mateo!");
        for (var press = 0; press < 3; press++)
        {
            run.Call("Managers.TextToSpeechManager.ConvertTextToSpeech");
            run.Advance(1);
        }

        // The exception says "no library", so the line counted here is the game's own message and
        // not the exception's text. Three presses may leave one such line.
        Assert.Single(run.Log.Lines, line => line.Contains("no voice"));
    }

    /// <summary>Its round badge lies on the left end of the meter.</summary>
    [Fact]
    public void Little_energy_is_seen_too()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Drawing += () => { };
        run.Advance(1);
        // The list begins with the right edge of the badge, so even the smallest fill has to reach
        // out beyond it to be seen.
        List<float> ends = [EndOf("energy-badge") - 12]; // its rim and its shadow
        foreach (var energy in new[] { 5, 15, 40, 100 })
        {
            run.Do(() => run.Get<Slider>("EnergyMeter").Value = energy);
            run.Frame(0.02);
            ends.Add(EndOf("energy-fill"));
        }

        // Sorting and dropping doubles leaves the list as it is only if each end lies further
        // right than the one before. If 5 and 15 ended at the same place, Distinct would shorten
        // the list and the check would fail.
        Assert.Equal(ends.Order().Distinct(), ends);

        float EndOf(string art)
        {
            // Takes the rightmost corner of all strokes painted with this art. Max throws when
            // there are none, so art that isn't painted fails the test instead of counting as
            // zero.
            var painting = run.Stage.Painting;
            var corners = painting.Strokes.ToArray().Where(stroke => stroke.Look is Art { Group: var group } && group == art).SelectMany(stroke => painting.Corners.Slice(stroke.FirstCorner, stroke.Corners).ToArray());
            return corners.Max(corner => corner.At.X);
        }
    }

    /// <summary>A lesson ends just then.</summary>
    [Fact]
    public void What_was_won_at_the_end_of_a_lesson_is_told_and_goes_again()
    {
        using var run = Story.StartIn(folder, ("QEV_Loft", ""));
        run.Variables.Set(0, 50);
        // Input is suppressed during the lesson. The gain falls into its last 2.5 seconds, so its
        // display meets the moment at which input comes back.
        run.Story.IsInputSuppressed = true;
        run.Call("EnergyDisplay.EnergyDisplay.EnergyLoss", 1);
        run.Advance(5);
        run.Call("EnergyDisplay.EnergyDisplay.EnergyGain", 6);
        run.Advance(2.5);
        run.Story.IsInputSuppressed = false;
        // The gain is 2.6 seconds old now and must be glowing. Two seconds later the glow must
        // have ended, so the end of a lesson may not leave it hanging.
        run.Advance(0.1);
        Assert.True(run.Root.Find("EnergyGlow")!.IsActive);

        run.Advance(2);
        Assert.False(run.Root.Find("EnergyGlow")!.IsActive);
    }

    [Fact]
    public void The_bar_tells_of_gains_and_losses_and_the_knight_of_little_energy()
    {
        using var run = Story.StartIn(folder, ("QEV_Loft", ""));
        run.Variables.Set(0, 50);
        run.Call("EnergyDisplay.EnergyDisplay.EnergyGain", 8);
        run.Advance(0.5);
        // Comes while the gain is still being told. The label must then speak of the newer change,
        // "-3", and not of the sum or of the gain.
        run.Call("EnergyDisplay.EnergyDisplay.EnergyLoss", 3);
        run.Advance(2.1);
        Assert.Equal(("-3", true), (run.Get<Label>("EnergyChange").text, run.Root.Find("EnergyArrow")!.IsActive));
        run.Advance(2.5);
        // 50 + 8 - 3 = 55: the meter ends at the sum of both changes although their displays
        // overlapped.
        Assert.Equal((55, false), (run.Get<Slider>("EnergyMeter").Value, run.Root.Find("EnergyArrow")!.IsActive));

        run.Story.IsInputSuppressed = true; // he reads
        // 55 - 70 would be below zero; the energy stops at 0. The knight keeps silent about it for
        // as long as input is suppressed.
        run.Call("EnergyDisplay.EnergyDisplay.EnergyLoss", 70);
        run.Advance(8);
        Assert.Null(run.Newest<SubtitlePanel>()!.Current);
        run.Story.IsInputSuppressed = false;
        run.Advance(0.1);
        Assert.Equal((0, "I am getting sleepy. A snack would be nice."), (run.Variables.GetInt(0), run.Newest<SubtitlePanel>()!.Current?.text));

        // The sleepy screen waits until his line is over, so skipping the line is what lets it
        // come.
        run.Call("Line.SubtitlePanel.Skip");
        run.Advance(0.1);
        Assert.True(run.Root.Find("SleepyScreen")!.IsActive);
        run.Call("ToBed.Button.Click");
        run.Advance(0.1);
        // Going to bed lifts the energy from 0 to 30 and closes the screen.
        Assert.Equal((30, false), (run.Variables.GetInt(0), run.Root.Find("SleepyScreen")!.IsActive));
    }

    /// <summary>Time stands still while he sleeps, and nothing else could take a loading screen away.</summary>
    [Fact]
    public void The_knight_falls_asleep_when_he_is_somewhere()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Variables.Set(0, 5);
        // With the loading screen up, the call to sleep must neither hold the clock nor get lost:
        // once the screen is gone it takes effect without a second call.
        run.Root.Find("MinigameLoading")!.Shown = true;
        run.Call("Hud.InGameUI.CheckPlayerIsSleepy");
        run.Advance(1);
        Assert.False(run.Clock.IsHeld);

        run.Root.Find("MinigameLoading")!.Shown = false;
        run.Advance(0.1);
        Assert.True(run.Root.Find("SleepyScreen")!.IsActive);
    }

    /// <summary>It would stand still, and the way to bed leads out of nowhere.</summary>
    [Fact]
    public void Nobody_is_called_to_bed_in_the_middle_of_a_small_game()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Do(() => run.Newest<SceneSettings>()!.Remove()); // as in a game's scene
        run.Variables.Set(0, 5);
        run.Call("Hud.InGameUI.CheckPlayerIsSleepy");
        run.Advance(1);
        Assert.False(run.Clock.IsHeld);

        // Once the scene has its settings again, the call made earlier is carried out. It was put
        // off, not dropped.
        run.Do(() => run.Scenes.Current.Add(new SceneSettings { number = 1 }));
        run.Advance(0.1);
        Assert.True(run.Root.Find("SleepyScreen")!.IsActive);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(20, false)] // he has eaten something meanwhile
    public void Nobody_is_called_to_bed_in_the_middle_of_the_story(int eaten, bool sleeps)
    {
        // The list blocks play for two seconds. The first check falls at 1.5 seconds, inside it,
        // and the second at 2.5, after its end.
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "ride", "ActionList": { "isBlocking": true, "actions": [ { "ActionWait": { "seconds": 2 } } ] } }"""));
        run.Variables.Set(0, 5);
        run.Call("ride.ActionList.Play");
        run.Call("Hud.InGameUI.CheckPlayerIsSleepy");
        run.Advance(1.5);
        Assert.False(run.Root.Find("SleepyScreen")!.IsActive);

        // The energy is judged again when the story lets go: 5 + 0 = 5 still sends him to bed, 5 +
        // 20 = 25 doesn't.
        run.Variables.Set(0, 5 + eaten);
        run.Advance(1);
        Assert.Equal(sleeps, run.Root.Find("SleepyScreen")!.IsActive);
    }

    [Fact]
    public void A_new_map_and_news_call_once_and_can_be_looked_at()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""), ("QEV_Basement", ""));
        run.Advance(1);
        Assert.Equal((true, true), (IsShown("NewMap"), IsShown("MenuMark"))); // the first place is new, too

        run.Advance(3);
        Assert.False(IsShown("NewMap"));
        run.Open("QEV_Basement");
        run.Do(() =>
        {
            AnnouncementManager.Instance.SetNotificationSaveDataInfo();
            foreach (var news in AnnouncementManager.NotificationSaveData.Take(6))
                news.displayNotification = true;
            InGameUI.CheckForNotification();
        });
        run.Advance(1);
        run.Call("NewNews.Button.Click");
        run.Frame(0.02);
        // Six pieces of news were marked, but the list has four rows.
        Assert.Equal(4, run.Root.Find("NewsRows")!.Children.Length);
        Assert.Equal("A knight has come", run.Get<Label>("LetterTitle").text);

        // Game time must stand exactly still while the book is open, though a second of the run
        // goes by.
        var time = run.Clock.GameTime;
        run.Advance(1);
        Assert.Equal((time, false), (run.Clock.GameTime, IsShown("HudScreen")));

        run.Do(() => run.Get<Toggle>("MapsMark").IsOn = true);
        Assert.Equal(["Home", "Basement"], run.Root.Find("Maps")!.FindAll<Label>().Select(name => name.text));
        // The path finds the first tile, which is Home in the list above, so the journey leads
        // back from the basement.
        run.Call("Maps/MapTile.Button.Click");
        run.Advance(4); // a friend walks along
        Assert.Equal(("QEV_PlayerHome", false, false), (run.Scenes.Current.Name, IsShown("AdventuresMenu"), IsShown("MenuMark")));

        // Who finds its own way to a new map isn't called any more.
        run.Do(() => InGameUI.IsMapUnlocked = true);
        run.Do(() => InGameUI.TurnOnNotificationPanel(InGameUINotifications.Map));
        run.Advance(0.5);
        Assert.True(IsShown("NewMap"));
        // Opening and closing the book by hand must silence the call. The hud is checked with it,
        // so the call isn't merely missing along with everything else.
        run.Call("MenuButton.Button.Click");
        run.Call("CloseMenu.Button.Click");
        run.Advance(1);
        Assert.Equal((true, false), (IsShown("HudScreen"), IsShown("NewMap")));

        bool IsShown(string name) => run.Root.Find(name)!.IsActive;
    }

    [Fact]
    public void The_list_shows_what_there_is_to_do_here()
    {
        using var run = Story.StartIn(folder, ("QEV_KnightsYard", ""), ("QEV_PlayerHome", ""));
        run.Advance(0.5);
        run.Variables.Set(59, 4);
        run.Call("Announcements.AnnouncementManager.UpdateTaskList", 1);
        run.Call("TaskList.Panel.Toggle");
        var rows = run.Root.Find("TaskRows")!.FindAll<TaskPanel>();
        // Each row shows how much is done of how much is wanted. Only 1/1 is complete, so only the
        // second row has its tick.
        Assert.Equal(["0/1", "1/1", "0/3", "0/25"], rows.Select(row => row.taskInfoText.text)); // the last one stands in another list
        Assert.Equal([false, true, false, false], rows.Select(row => row.completedTaskImage.Object.IsActive));

        run.Call("PauseMenu.Panel.Open");
        run.Advance(0.5);
        run.Call("PauseMenu.Panel.Close");
        run.Advance(0.5);
        Assert.Equal((true, false), (run.Root.Find("TasksButton")!.IsActive, run.Root.Find("TaskList")!.IsActive));

        run.Call("TaskList.Panel.Toggle");
        run.Advance(0.5);
        // A tap on one of its rows leaves the list open, while the next tap, beside it, closes it.
        run.TapOn(run.Root.Find("TaskRows")!.Children[0]);
        Assert.True(run.Root.Find("TaskList")!.IsActive);
        run.Tap(1000, 600); // what he wants may lie below it
        Assert.False(run.Root.Find("TaskList")!.IsActive);

        run.Call("TaskList.Panel.Toggle");
        run.Open("QEV_PlayerHome"); // there are other things to do
        run.Advance(0.5);
        Assert.False(run.Root.Find("TaskList")!.IsActive);
    }

    [Fact]
    public void Volumes_are_kept_and_goodbye_ends_the_game()
    {
        // The block ends the first run before the second one starts, so the volume can reach the
        // second only through the folder.
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", "")))
        {
            run.Call("PauseMenu.Panel.Open");
            run.Call("SoundOptions.Panel.Open");
            run.Call("MusicVolume.Slider.Set", 0.25);
            // 0.25 is exact as a float, so it can be compared without a tolerance, here and after
            // the restart.
            Assert.Equal(0.25f, run.Sound.MusicVolume);

            run.Call("ExitPanel.ExitPanel.OnExitButtonClicked");
            run.Frame(0.02);
            Assert.True(run.IsOver);
        }

        using var next = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        next.Call("SoundOptions.Panel.Open");
        next.Call("PauseMenu.Panel.Open");
        Assert.Equal((0.25f, 0.25f), (next.Sound.MusicVolume, next.Get<Slider>("MusicVolume").Value));
    }

    [Theory]
    [InlineData(false, "All is saved. We will wait for you.")]
    [InlineData(true, "There is no room to save. Please tell a grown-up. You can play on.")]
    public void Who_leaves_is_told_what_is_so(bool isDiskFull, string told)
    {
        // Set after the save, so at first it exists only in memory. Finding it in the autosave
        // later proves that opening the exit panel has written the game.
        const int hour = 77;

        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Save(0);
        run.Variables.Set(0, hour);
        var autosave = Path.Combine(folder, "Lumenwise_0_0.savj");
        // On Linux every write to /dev/full fails for want of space. The link stands where the new
        // save is first written, so saving fails there without filling a real disk.
        if (isDiskFull)
            File.CreateSymbolicLink(Path.ChangeExtension(autosave, ".new"), "/dev/full");
        run.Call("PauseMenu.Panel.Open");
        run.Call("ExitPanel.Panel.Open");
        // Nothing is claimed before the outcome of saving is known; the text comes a moment later.
        Assert.Equal("", run.Get<Label>("ExitText").text);
        run.Advance(0.05);

        Assert.Equal((told, isDiskFull), (run.Get<Label>("ExitText").text, run.Is(() => TextToSpeechManager.Instance.IsReading)));
        // With a full disk the earlier autosave must still be readable and hold its old value. A
        // failed save may not harm the one before it.
        Assert.Equal(!isDiskFull, SaveSystem.TryRead(autosave)!.Data.mainData.variables[0] == $"{hour}");
        Assert.Null(run.Newest<SubtitlePanel>()!.Current); // it would lie behind the question
    }

    [Fact]
    public void What_comes_into_the_hand_can_be_seen_in_the_bag_however_much_there_is()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        run.Advance(0.5);
        var hand = new Hand(run);
        // Index pairs each item with its place in the row. The bag keeps the order in which things
        // came, so the newest item lies at the place just counted.
        foreach (var (place, item) in new[] { 1, 3, 5, 9, 13, 20, 50, 53, 56, 58, 64, 71 }.Index())
        {
            run.Do(() => RuntimeInventory.Instance.Add(item, selectAfter: true));
            run.Advance(0.1);
            Assert.True(hand.CanTap(run.Root.Find("BagPlaces")!.Children[place]));
        }

        // Item 1 came first and lies at place 0. After twelve items the row has moved on to its
        // end, so choosing it must bring the beginning back.
        run.Do(() => RuntimeInventory.Instance.Selected = 1);
        run.Advance(0.1);
        Assert.True(hand.CanTap(run.Root.Find("BagPlaces")!.Children[0]));
    }

    [Fact]
    public void Whoever_sets_how_loud_the_friends_are_hears_one_of_them_at_a_time()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Call("PauseMenu.Panel.Open");
        run.Call("SoundOptions.Panel.Open");
        // Both sliders set the same speech volume, so each must follow the other. The volumes
        // differ, so the second round can't pass on what the first left behind.
        foreach (var (slider, other, volume) in new[] { ("KnightVolume", "SpeechVolume", 0.5f), ("SpeechVolume", "KnightVolume", 0.25f) })
        {
            run.Call($"{slider}.Slider.Set", (double)volume);
            run.Advance(0.4);
            // The sample from the slider before may not go on beside the new one.
            Assert.Single(Speaking());
            Assert.Equal((volume, volume), (run.Sound.SpeechVolume, run.Get<Slider>(other).Value)); // as it is after the next start
        }

        run.Call("PauseMenu.Panel.Close");
        run.Advance(0.1);
        Assert.Empty(Speaking());

        IEnumerable<Voice> Speaking() => run.Sound.Voices.ToArray().Where(voice => voice.Kind == SoundKind.Speech);
    }

    [Fact]
    public void The_bag_shows_what_the_knight_carries_and_gives_it_into_his_hand()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Advance(0.5);
        Assert.Equal((false, false), (run.Root.Find("Bag")!.IsActive, run.Root.Find("HandPlate")!.IsActive));

        // Item 3 is added twice and must share one place with the count 2, so there are two places
        // for three things.
        foreach (var item in new[] { 37, 3, 3 })
            run.Call("Knight.HandableSpawner.AddHandable", item);
        run.Advance(0.1);
        Assert.Equal(("Watering can", true), (run.Get<Label>("ItemName").text, run.Root.Find("Bag")!.IsActive));
        Assert.Equal(["1", "2"], run.Root.Find("BagPlaces")!.Branch().Where(thing => thing.Name == "Count").Select(count => count.Get<Label>()!.text));

        run.Do(() => run.Get<Toggle>("BagPlaces/BagPlace").IsOn = true);
        run.Advance(0.1);
        // Variable 23 names the chosen item and variable 22 tells whether it is in his hand.
        Assert.Equal((37, true), (run.Variables.GetInt(23), run.Variables.GetBool(22)));

        // He says so the first two times.
        for (var time = 1; time <= 3; time++)
        {
            // The item is taken up again in each round, because the tap on the plate puts it away
            // and clears variable 22.
            run.Do(() => RuntimeInventory.Instance.Selected = 37);
            run.Advance(0.1);
            run.Call("HandPlate.Button.Click");
            run.Advance(0.1);
            Assert.Equal((false, time <= 2), (run.Variables.GetBool(22), run.Newest<SubtitlePanel>()!.Current is not null));
            // Closes the line before the next round, or an old one could pass for a new one there.
            run.Call("Line.SubtitlePanel.Skip");
            run.Advance(1);
        }
    }

    [Fact]
    public void What_a_friend_has_said_can_be_heard_again_in_his_own_voice()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Call("Hud.InGameUI.GoalMessageButton");
        run.Advance(0.3);
        Assert.True(run.Sound.IsAnyoneSpeaking);

        run.Call("ReadAloud.Button.Click");
        run.Advance(0.1);
        // The first reading was still going on when it was asked for again, so it must stop before
        // the second begins.
        Assert.Equal((1, 1), (Speaking(), run.Root.Find("Waves")!.IsActive ? 1 : 0)); // one voice at a time
        Assert.NotNull(run.Newest<SubtitlePanel>()!.Current);
        run.Advance(5);
        Assert.Equal((0, null), (Speaking(), run.Newest<SubtitlePanel>()!.Current));

        int Speaking() => run.Sound.Voices.ToArray().Count(voice => voice.Kind == SoundKind.Speech);
    }

    /// <summary>What the cloud's event log has of an activity.</summary>
    private IEnumerable<string> Told(string activity, string field) =>
        from line in File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl"))
        let told = JsonNode.Parse(line)!.AsObject().Single().Value!
        where $"{told["activityName"]}" == activity
        select $"{told[field]}";

    /// <summary>
    /// Being active isn't enough, because the goal's line can be active and yet lie out of sight. A
    /// height of 3.9 gives 390 and counts as in view, 4 gives 400 and doesn't; a missing or
    /// inactive thing gives false.
    /// </summary>
    private static bool IsInView(Run run, string name) => run.Root.Find(name) is { IsActive: true } thing && thing.WorldPosition.Y * 100 < 400;
}
