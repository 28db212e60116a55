/*
 * Plays the game from its title as two or more children who share one computer, and checks that
 * each comes to his own name, face, settings and saves. Start opens the title on a folder that
 * belongs to the test, and a second run on the same folder is the next time the game is opened:
 * what it knows was stored there by the run before. A run that ends without SaveSystem.SayGoodbye
 * is like a computer that lost its power, and several results depend on that difference. Press
 * works the buttons by name, ComeHome goes through the beginning to a first save, and BeginTwo and
 * LetTwoBegin prepare two children, numbered 0 and 1 in the order they began.
 */
using Lumenwise.Game.Accounts.Players;

namespace Lumenwise.Tests.Game;

/// <summary>Children on the title, each with a name and a game of his own.</summary>
public sealed class WhoPlaysTests : IDisposable
{
    /// <summary>
    /// xunit makes a new object of this class for each test and each row of data, so no two of them
    /// share a folder, while the runs within one test do.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// The runs are held in using declarations or blocks, so they are disposed before this is
    /// called. Links that a test has put into the folder are removed themselves, and not what they
    /// point to.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_name_is_there_once_only_and_the_next_child_is_offered_another_one()
    {
        // Declared outside the block because the next run has to compare its names with it.
        string first;
        using (var run = Start())
        {
            Press(run, "Play");
            Assert.False(run.Root.Find("WhoPlays")!.Shown);
            // Takes one step for each entry of the list, so the choice moves as far as the list is
            // long. The grade expected below is the one it then stands on.
            run.Do(() => run.Get<ProfileManager>("ProfileManager").gradeLevelDropdownList.ForEach(_ => run.Get<DropDown>("Grade").Value++));
            Press(run, "Start", "Start"); // many a child taps twice
            // The first tap has already taken the name. The second must not find that very name
            // and complain that it exists.
            Assert.False(run.Root.Find("SameName")!.Shown);
            first = run.Story.ProfileName;
            // One word from each of the three wheels, for a word, a colour and a fruit. The second
            // run splits the name at its spaces again to set the wheels, so a word with a space in
            // it would break both.
            Assert.Equal(3, first.Split(' ').Length);
            Assert.Equal((1, "Grade 4"), (run.Preferences.GetInt("IsFirstTime"), run.Story.Grade));
            run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
        }

        using (var run = Start())
        {
            // Nobody has chosen a child in this run yet, so the name on the label comes from the
            // folder.
            Assert.Equal((first, true), (run.Get<Label>("WhoPlays").text, run.Root.Find("WhoPlays")!.Shown));
            var title = run.Get<ProfileManager>("ProfileManager");
            // The offered name is drawn by chance, so a single look could pass by luck even if the
            // taken name were among those offered.
            for (var i = 0; i < 20; i++) // whatever chance says
            {
                run.Do(title.BeginProfile);
                Assert.NotEqual(first, title.newProfileNameText.text);
            }

            run.Do(title.firstTimeProfileCreation.Play);
            run.Frame(0.02);
            // Sets the wheels to the taken name by hand, as a child could. Zip pairs them in the
            // order of the words: the first word goes to the word wheel, the second to the
            // colours, the third to the fruits. FindIndex would give -1 for a word that a wheel
            // doesn't have.
            foreach (var (wheel, word) in new[] { title.wordDropdown, title.colorDropdown, title.fruitNameDropdown }.Zip(first.Split(' ')))
                run.Do(() => wheel.Value = wheel.choices.FindIndex(choice => choice.text == word));
            Press(run, "Start");
            Assert.Equal(("Profile Name or Icon Exists", true), (title.consoleMessage.text, run.Root.Find("SameName")!.Shown));
            // The refused name must not have left a second entry behind.
            Assert.Single(ProfileSystemManager.ProfileElementsDataProperty);

            // Turning one wheel by one step is enough, as only the whole name has to differ from
            // the first.
            Press(run, "TurnAgain", "WordWheel/WheelDown", "Start");
            // The list keeps the order in which the children began, and the new one, number 1, is
            // the active one at once.
            Assert.Equal([first, run.Story.ProfileName], ProfileSystemManager.ProfileElementsDataProperty.Select(child => child.profileName));
            Assert.Equal((1, run.Story.ProfileName), (Profiles.Instance.Active, Profiles.Instance.Options.label));

            // The time that was played until now is the first child's.
            run.Advance(0.2);
            Assert.Contains($"\"{first}\"", File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl")).Last(line => line.Contains("SessionLength")));
        }
    }

    /// <summary>Or the little brother plays on in his sister's game for an afternoon, and nothing brings hers back.</summary>
    [Fact]
    public void Where_two_play_here_play_asks_who_it_is_and_a_tap_on_a_face_begins_his_game()
    {
        // Ben began last, so a game that asked nobody would lead into his. That is why Ann, number
        // 0, is the one chosen first.
        var (ann, ben) = BeginTwo();
        using (var run = Start())
        {
            Press(run, "Play");
            AssertIsAsked(run, true);
            // Closing the list, or leaving the form for a new knight, names nobody. If either
            // counted as an answer, the next Play would lead into the game of whoever played last.
            Press(run, "CloseProfiles", "Play"); // that was no answer
            AssertIsAsked(run, true);
            Press(run, "NewKnight", "LeaveProfile", "Play"); // nor that
            AssertIsAsked(run, true);
            run.PressFace(0);
            AssertPlays(run, ann);
        }

        using (var run = Start())
        {
            // The list is closed and opened again by the button with the name. A face tapped there
            // only changes who plays, while a face tapped after Play also begins his game.
            Press(run, "Play", "CloseProfiles", "WhoPlays");
            run.PressFace(1); // he may want one of his saved games
            // Long enough to show that the title isn't left after all.
            run.Advance(1);
            Assert.Equal(("QEV_Existence", ben), (run.Scenes.Current.Name, run.Get<Label>("WhoPlays").text));
            // Ben has just said who he is, so Play leads straight on. The answer holds until the
            // title is opened anew, as below.
            Press(run, "Play");
            AssertIsAsked(run, false);
            AssertPlays(run, ben);

            run.Open("QEV_Existence");
            run.Advance(1);
            Press(run, "Play");
            AssertIsAsked(run, true); // perhaps it is her turn now
        }

        // Looks at the list as it is now and doesn't wait for it. Press lets one frame pass after
        // each button, so the list has to be open by then.
        static void AssertIsAsked(Run run, bool isAsked) => Assert.Equal(isAsked, run.Root.Find("Profiles")!.IsActive);
    }

    [Fact]
    public void Whose_game_cannot_be_opened_now_hears_it_before_he_begins_anew()
    {
        var (ann, _) = BeginTwo();
        // The save of the first child, whom the test taps later on.
        var path = Path.Combine(folder, "Lumenwise_0_0.savj");
        File.Delete(path);
        // The link can be found, but reading it from its start fails. So the game meets a save
        // that is there and can't be read, which is another case than a save that is missing. Such
        // a path exists on Linux only.
        File.CreateSymbolicLink(path, "/proc/self/mem");

        using var run = Start();
        Press(run, "Play");
        run.PressFace(0);
        run.Advance(1);
        // She stays on the title and is already the active child, so the message is for her and
        // the next Play is hers.
        Assert.Equal(("QEV_Existence", ann), (run.Scenes.Current.Name, run.Get<Label>("WhoPlays").text));
        Assert.Equal("Your saved game can't be opened now, but it will come back.", run.Newest<SubtitlePanel>()!.Current?.text);

        Press(run, "Play");
        // Waits for whatever place comes after the title, since the test only asks that she can go
        // on and that she is still Ann there.
        run.Until(() => run.Scenes.Current.Name != "QEV_Existence");
        Assert.Equal(ann, run.Story.ProfileName);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_gets_another_ones_game_if_an_account_brings_other_children_while_he_is_asked(bool isStillHere)
    {
        var (ann, _) = BeginTwo();
        using var run = Start();
        Press(run, "Play");
        // Changes the stored children beneath the open list, whose faces were drawn before. Number
        // 0 now holds Ben's text, and number 1 holds Ann's, or that of a child with another name.
        run.Do(() =>
        {
            var profiles = Profiles.Instance;
            // Both texts are read before either is written, or the second would be read after it
            // had been overwritten.
            var (first, second) = (run.Preferences.GetText(profiles.KeyOf(0)), run.Preferences.GetText(profiles.KeyOf(1)));
            run.Preferences.Set(profiles.KeyOf(0), second);
            // When Ann isn't here any more, her text stays the same but for the name. So only the
            // name can tell the game that this is somebody else.
            run.Preferences.Set(profiles.KeyOf(1), isStillHere ? first : first.Replace(ann, "Quick Red Pear"));
            profiles.ReadAgain();
        });

        // The face was Ann's when it was drawn. The tap must follow the child and not her number:
        // if she has moved to number 1 she still gets her own game, and if she is gone nobody's
        // game begins.
        run.PressFace(0);
        run.Advance(1);
        Assert.Equal(isStillHere ? "QEV_PlayerHome" : "QEV_Existence", run.Scenes.Current.Name);
        if (isStillHere)
        {
            Assert.Equal(ann, run.Story.ProfileName);
            return;
        }

        // As the tap has named nobody, Play has to ask again.
        Press(run, "Play");
        Assert.True(run.Root.Find("Profiles")!.IsActive);
    }

    [Theory]
    [InlineData("WhoPlays", "Profiles")]
    [InlineData("SavedGames", "Slots")]
    public void What_was_opened_after_play_stays_on_the_title(string button, string menu)
    {
        // He begins but comes to no save, and so Play leads to the introduction once more in the
        // second run.
        using (var run = Start())
        {
            Press(run, "Play", "Start");
            run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
        }

        using (var run = Start())
        {
            // The button comes one frame after Play, while the way to the next scene is already
            // taken. The menu may open for that moment, but it must neither hold him back nor
            // still be open where he arrives.
            Press(run, "Play", button);
            Assert.True(run.Root.Find(menu)!.IsActive);
            run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
            Assert.False(run.Root.Find(menu)!.IsActive);
        }
    }

    [Fact]
    public void Whoever_stopped_before_his_first_save_keeps_his_face_and_grades_and_his_time_is_told()
    {
        // Neither child comes to a save, so face and grade must have been stored without one.
        // Different hair and grades for the two show whose are found again.
        Begin(hair: 5, grade: 3, "Play", "Start");
        Begin(hair: 7, grade: 0, "WhoPlays", "NewKnight", "Start");

        using (var run = Start())
        {
            // Opening the form and leaving it again must not give the child a new face or grade.
            // The second child was active last, and his hair and empty grade are looked at next.
            Press(run, "WhoPlays", "NewKnight", "LeaveProfile"); // a look at the form changes nothing
            AssertGoesOn(run, child: 1, hair: 7, "");
        }

        using (var run = Start())
            AssertGoesOn(run, child: 0, hair: 5, "Grade 2");

        // Begin and AssertGoesOn say goodbye twice each, which makes four, and the time on the
        // title is the fifth.
        Assert.Equal(5, CountSessions()); // the first child's time on the title is one, too

        void Begin(int hair, int grade, params string[] buttons)
        {
            using var run = Start();
            // All buttons but the last open the form, and the last one takes what it holds. Grade
            // and face therefore have to be set between the two: for "WhoPlays", "NewKnight",
            // "Start" the first two are pressed here. Grade 3 on the wheel is "Grade 2", and 0 is
            // an empty grade.
            Press(run, buttons[..^1]);
            run.Do(() =>
            {
                run.Get<DropDown>("Grade").Value = grade;
                AvatarManager.Wear(new() { hairID = hair });
            });
            Press(run, buttons[^1]);
            run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
            run.Do(() => SaveSystem.SayGoodbye(run)); // there is nothing to save yet
        }

        static void AssertGoesOn(Run run, int child, int hair, string grade)
        {
            // There are two children by now, so Play asks. With no save to open, the tapped child
            // comes to the introduction, and what is compared there can only be what was stored
            // when he began.
            Press(run, "Play");
            run.PressFace(child);
            run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
            Assert.Equal((hair, grade), (AvatarManager.AvatarData[0].hairID, run.Story.Grade));
            run.Do(() => SaveSystem.SayGoodbye(run));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_begins_on_a_title_that_was_left_open_overnight_plays_on(bool isNew)
    {
        using var run = Start();
        LetTwoBegin(run);
        run.Open("QEV_Existence");
        // A movement before the hours pass and one after them, so that the game sees somebody
        // there at both ends of the pause.
        run.Take(new MoveEvent(0, new Vector2(600, 300)));
        run.Advance(1);
        run.Clock.UtcNow += TimeSpan.FromHours(20);
        run.Take(new MoveEvent(0, new Vector2(600, 400)));
        run.Advance(1);
        // A new child has no game that was open before the night, and the other one goes on with a
        // stored game. The long pause must not count against either of them.
        if (isNew)
        {
            Press(run, "WhoPlays", "NewKnight", "Start");
            ComeHome(run);
        }
        else
        {
            Press(run, "Play");
            run.PressFace(1);
            run.Until(() => run.Scenes.Current.Name == "QEV_PlayerHome");
        }

        // The pause was over before he began. If it were still noted, he would be led back to the
        // title within these seconds.
        run.Advance(10);
        Assert.Equal("QEV_PlayerHome", run.Scenes.Current.Name);
    }

    /// <summary>He is nine, reads by himself, and has turned the storyteller off. She is four, and can't read.</summary>
    [Fact]
    public void A_new_sister_hears_the_storyteller_whom_her_brother_has_switched_off()
    {
        using (var run = Start())
        {
            Press(run, "Play", "Start");
            ComeHome(run);
            run.Do(() =>
            {
                // Stored with his own options, as the game was saved before. The silence must stay
                // his and not pass to the next child who begins on this computer.
                Profiles.Instance.Options.speechVolume = 0;
                Profiles.Instance.StoreOptions();
            });
            run.Do(() => SaveSystem.SayGoodbye(run));
        }

        using (var run = Start())
        {
            // She begins while the brother who turned the voice off is still the active child,
            // which is when his options could become hers.
            Press(run, "WhoPlays", "NewKnight", "Start");
            ComeHome(run);
            run.Advance(2);
            run.Do(() => SaveSystem.SayGoodbye(run));
        }

        using var later = Start(); // and so it stays
        Press(later, "Play");
        later.PressFace(1);
        later.Until(() => later.Scenes.Current.Name == "QEV_PlayerHome");
        // All three volumes are compared, so she begins with nothing of his, and the third run
        // shows that her own values were stored.
        Assert.Equal((1f, 1f, 1f), (later.Sound.MusicVolume, later.Sound.EffectsVolume, later.Sound.SpeechVolume));
    }

    /// <summary>The lid was shut in the middle of Ann's game, and the next day somebody opens it. Or she plays on, and the computer's clock is put right.</summary>
    [Theory]
    [InlineData(1, 20, true, "QEV_Existence")] // his sister has never played
    [InlineData(2, 0.5, true, "QEV_PlayerHome")]
    [InlineData(2, 20, true, "QEV_Existence")]
    [InlineData(2, 20, false, "QEV_PlayerHome")]
    public void Whoever_finds_a_game_open_is_asked_who_he_is_if_it_may_be_another_one(int children, double hours, bool isPause, string expected)
    {
        using var run = Start();
        Press(run, "Play", "Start");
        ComeHome(run);
        if (children > 1)
        {
            run.Open("QEV_Existence");
            Press(run, "WhoPlays", "NewKnight", "Start");
            ComeHome(run);
        }

        run.Take(new MoveEvent(0, new Vector2(600, 300)));
        run.Advance(1);
        // Set after the last save, so finding it again at the end proves that the game was saved
        // before the title took its place.
        run.Variables.Set(0, 77);
        run.Clock.UtcNow += TimeSpan.FromHours(hours);
        // When UtcNow jumps alone, the game takes it for a pause. When SwitchedOn moves by the
        // same hours, it is a clock that was put right, and she plays on. The rows with two
        // children and 20 hours differ in this only.
        if (!isPause)
            run.Clock.SwitchedOn += TimeSpan.FromHours(hours);
        run.Take(new MoveEvent(0, new Vector2(600, 400)));
        run.Advance(3);
        Assert.Equal(expected, run.Scenes.Current.Name);
        if (expected != "QEV_Existence")
            return;

        Press(run, "Play");
        // The child whose game was open is the last to have begun: number 0 if there is one,
        // number 1 if there are two.
        run.PressFace(children - 1);
        run.Until(() => run.Scenes.Current.Name == "QEV_PlayerHome");
        Assert.Equal(77, run.Variables.GetInt(0));
    }

    /// <summary>"Dinner!" Ann pauses the game, as she has learned, or has her book open, and shuts the lid. The next day Ben opens it, and taps on.</summary>
    [Fact]
    public void Whoever_finds_a_paused_game_is_asked_too()
    {
        using var run = Start();
        LetTwoBegin(run);
        run.Take(new MoveEvent(0, new Vector2(600, 300)));
        run.Advance(1);
        Press(run, "PauseButton");
        // Makes sure that the game really stands still, for the hours are to pass during a pause
        // that she chose herself.
        Assert.True(run.Clock.IsHeld);
        run.Clock.UtcNow += TimeSpan.FromHours(20);
        run.Take(new MoveEvent(0, new Vector2(600, 400)));
        run.Advance(1);
        // PlayOn ends her pause, but not the question who is there. Whoever taps on must still
        // come to the title within the next seconds.
        Press(run, "PlayOn");
        run.Take(new MoveEvent(0, new Vector2(600, 300)));
        run.Advance(3);

        Assert.Equal(("QEV_Existence", false), (run.Scenes.Current.Name, run.Root.Find("FadePicture")!.IsActive)); // nor is it dark
    }

    /// <summary>The disk is full just as the title would ask. Nobody is asked, then, and the next save leads nobody away.</summary>
    [Fact]
    public void Whoever_plays_on_after_a_pause_that_could_not_be_saved_is_left_in_peace()
    {
        using var run = Start();
        LetTwoBegin(run);
        run.Take(new MoveEvent(0, new Vector2(600, 300)));
        run.Advance(1);
        var written = Path.Combine(folder, "Lumenwise_0_1.new");
        // Writing to this device fails as on a full disk. The link is made only after both
        // children have saved, so their games are whole and just the save after the pause fails.
        // It needs Linux, too.
        File.CreateSymbolicLink(written, "/dev/full");
        run.Clock.UtcNow += TimeSpan.FromHours(2);
        run.Take(new MoveEvent(0, new Vector2(600, 400)));
        run.Advance(1);
        // The disk has room again, and the next save succeeds. It must not make up for the
        // question that was dropped when the first one failed.
        File.Delete(written);
        run.Save(0);
        run.Advance(3);

        Assert.Equal("QEV_PlayerHome", run.Scenes.Current.Name);
    }

    /// <summary>An hour's pause, and then the game is saved for a second reason while the title is about to ask who plays.</summary>
    [Theory]
    [InlineData("nothing else")]
    [InlineData("the story saves")]
    [InlineData("another window comes to the front")]
    public void Whoever_says_who_he_is_after_a_pause_can_play(string meanwhile)
    {
        using (var run = Start())
        {
            LetTwoBegin(run);
            run.Take(new MoveEvent(0, new Vector2(600, 300)));
            run.Advance(1);
            run.Clock.UtcNow += TimeSpan.FromHours(2);
            run.Take(new MoveEvent(0, new Vector2(600, 400)));
            // One short frame, so that the game has met the movement after the pause but hasn't
            // yet had the time to lead to the title. What happens next falls between the two.
            run.Frame(0.016);
            if (meanwhile == "the story saves")
                run.Do(SaveSystem.SaveAutoSave);
            else if (meanwhile != "nothing else")
            {
                // Loses the front and gets it back a frame later, so this comes in the middle of
                // the same way to the title.
                run.Take(new FocusEvent(false));
                run.Frame(0.016);
                run.Take(new FocusEvent(true));
            }

            run.Advance(3);
            Assert.Equal("QEV_Existence", run.Scenes.Current.Name);
            run.Do(() => SaveSystem.SayGoodbye(run));
            run.Frame(0);
        }

        // Each turn is a new start on the same folder. If a trace of the pause had been saved with
        // the game, he would be sent back to the title after saying who he is, and on each day
        // again.
        for (var day = 0; day < 3; day++)
        {
            using var next = Start();
            Press(next, "Play");
            next.PressFace(1);
            next.Until(() => next.Scenes.Current.Name == "QEV_PlayerHome");
            next.Advance(5);
            Assert.Equal("QEV_PlayerHome", next.Scenes.Current.Name);
        }
    }

    /// <summary>The arrow lies over two other children.</summary>
    [Fact]
    public void The_ninth_child_finds_himself_by_the_arrow_below_the_list()
    {
        using var family = new Household();
        using var run = family.Start("tablet");
        // Nine children make the list longer than its view, so there is something below for the
        // arrow to lead to.
        for (var guest = 1; guest <= 9; guest++)
            run.Join($"Guest {guest}");
        run.Let("Guest 1");
        run.Open("QEV_Existence");
        run.Advance(0.5);
        Press(run, "Play");
        run.Advance(1);
        var arrow = run.Root.Find("ScrollMore")!;
        var (x, y) = arrow.Frame!.InView.Middle;
        // Beside the middle, yet still on the arrow. A tap that went through it would choose the
        // child there and leave the title.
        run.Tap(x - 20, y); // where another child stands below it
        run.Advance(1);

        // The tap has moved the list and chosen nobody, and the arrow is gone as nothing more lies
        // below.
        Assert.Equal(("QEV_Existence", false), (run.Scenes.Current.Name, arrow.Shown));
        // Counted from zero, so this is the ninth.
        run.TapOn(run.Root.Find("ProfilesRows")!.Children[8]);
        run.Advance(0.1);
        Assert.Equal("Guest 9", run.Story.ProfileName);
    }

    /// <summary>"My turn!" Whoever has the mouse next would play on in Ann's game.</summary>
    [Fact]
    public void Where_two_play_here_the_next_child_comes_to_his_own_game_and_hers_waits()
    {
        using var run = Start();
        Press(run, "Play", "Start");
        var ann = ComeHome(run);
        Press(run, "PauseButton", "Leave", "NextChild");
        run.Until(() => run.Scenes.Current.Name == "QEV_Existence");
        run.Advance(1);
        // There is one child only, but the turn was handed on, so Play opens the list and a new
        // knight can begin from there.
        Press(run, "Play", "NewKnight", "Start");
        var ben = ComeHome(run);

        foreach (var (turn, name) in new[] { ann, ben, ann, ben }.Index())
        {
            // Written into the game of the child who plays now, before the next one takes over. At
            // turn 0 that is Ben with 70. Turn 1 writes 71 for Ann and hands over to Ben, who must
            // find his 70. Turn 2 writes 72 for Ben, and Ann must find 71.
            run.Variables.Set(0, 70 + turn);
            Press(run, "PauseButton", "Leave", "NextChild");
            run.Until(() => run.Scenes.Current.Name == "QEV_Existence");
            run.Advance(1);
            Press(run, "Play");
            run.PressFace(turn % 2);
            AssertPlays(run, name);
            // At turn 0 Ann comes back to a game in which no number was set yet, so there is
            // nothing to compare.
            if (turn > 0)
                Assert.Equal(70 + turn - 1, run.Variables.GetInt(0)); // as this child has left it
            run.Advance(1);
            // The page of the chart names a child as well, and must follow each change of turns.
            run.Call("AdventuresMenu.Pages.OpenAt", 2);
            run.Frame(0.02);
            Assert.Equal(name, run.Get<Label>("ChartTitle").text); // for a parent who looks in
            run.Call("AdventuresMenu.Panel.Close");
            run.Advance(0.5);
        }
    }

    /// <summary>She sees the yellow "Play", and knows nothing of the face in the corner.</summary>
    [Theory]
    [InlineData("QEV_PlayerHome", true)]
    [InlineData("QEV_Existence", true)] // as in a small game, nothing is saved there
    [InlineData("QEV_PlayerHome", false)] // the battery was empty
    public void Where_one_has_closed_his_game_his_first_sister_is_asked_who_she_is(string place, bool hasClosedIt)
    {
        using (var run = Start())
        {
            Press(run, "Play", "Start");
            ComeHome(run);
            run.Do(SaveSystem.SaveAutoSave);
            // The game first has to be sure that the same child plays on. From then on only a
            // goodbye can open the question again.
            run.Until(() => !Handover.MayBeAnother);
            run.Do(() => run.Scenes.Open(place));
            run.Until(() => run.Scenes.Current.Name == place);
            // With a goodbye the game was closed on purpose, and the next one to open it may be
            // anybody. Without it the run just breaks off, and the one who was playing is taken to
            // go on.
            if (hasClosedIt)
            {
                SaveSystem.SayGoodbye(run);
                run.Frame(0);
            }
        }

        using (var run = Start())
        {
            Assert.Equal(!hasClosedIt, run.Root.Find("SavedGames")!.Shown); // it leads into his game, too
            Press(run, "Play");
            Assert.Equal(hasClosedIt, run.Root.Find("Profiles")!.IsActive);
        }
    }

    /// <summary>His sister didn't want to play after all.</summary>
    [Fact]
    public void Whoever_goes_on_after_all_has_not_ended_his_turn()
    {
        using (var run = Start())
        {
            Press(run, "Play", "Start");
            ComeHome(run);
            // A whole minute, so that his time can be recognised in the log by its minutes.
            run.Advance(60);
            Press(run, "PauseButton", "Leave", "NextChild");
            run.Advance(3);
            Press(run, "Play");
            // He hands over and then taps his own face, so his turn goes on.
            run.PressFace(0);
            run.Until(() => run.Scenes.Current.Name == "QEV_PlayerHome");
            run.Do(SaveSystem.SaveAutoSave);
            // By now it must be stored that he is playing again. The run then ends without a
            // goodbye.
            run.Until(() => !Handover.MayBeAnother); // then the battery is empty
        }

        Assert.Contains(File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl")), line => line.Contains("\"00:01:", StringComparison.Ordinal)); // his minute counts

        using (var run = Start())
        {
            Press(run, "Play");
            // Had the handover stayed in the folder, Play would ask although he went on.
            Assert.False(run.Root.Find("Profiles")!.IsActive);
        }
    }

    /// <summary>A gate opens just as she pauses: she would be led through it, with the next child in her game.</summary>
    [Fact]
    public void Whoever_is_next_is_not_led_back_into_the_game_of_the_one_before()
    {
        using var run = Start();
        LetTwoBegin(run);
        // The journey has begun when she pauses, but hasn't arrived. Left running, it would open
        // its scene after the title and take the next child along.
        run.Do(() => run.Content.Template("travel")!.Get<ActionList>()!.Play(["QEV_KnightsYard", ""]));
        Press(run, "PauseButton", "Leave", "NextChild");
        run.Advance(3);

        Assert.Equal("QEV_Existence", run.Scenes.Current.Name);
    }

    /// <summary>A list shows it for a while, and is stopped: it must not lie over the next child's game for ever.</summary>
    [Theory]
    [InlineData("showSunCells", "SunCells")]
    [InlineData("foundPiece", "FoundPiece")]
    public void Whoever_is_next_sees_nothing_that_was_shown_to_the_one_before(string list, string shown)
    {
        using var run = Start();
        LetTwoBegin(run);
        run.Do(() => run.Content.Template(list)!.Get<ActionList>()!.Play());
        run.Advance(0.2);
        // Without this look, the last line would also pass if the list had never shown anything.
        Assert.True(run.Root.Find(shown)!.Shown);
        Press(run, "PauseButton", "Leave", "NextChild");
        run.Until(() => run.Scenes.Current.Name == "QEV_Existence");

        Assert.False(run.Root.Find(shown)!.Shown);
    }

    /// <summary>Dinner is ready before the first film has ended.</summary>
    [Fact]
    public void A_sisters_new_knight_with_a_face_of_her_own_waits_for_her()
    {
        using (var run = Start())
        {
            Press(run, "Play", "Start");
            ComeHome(run);
            run.Do(() => SaveSystem.SayGoodbye(run));
        }

        using (var run = Start())
        {
            Press(run, "WhoPlays", "NewKnight");
            // She never comes home, so there is no save to keep her. In the next test a knight
            // without a face of his own, who stops at the same place, is gone at the next start.
            run.Do(() => AvatarManager.Wear(new() { hairID = 5 }));
            Press(run, "Start");
            run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
            run.Do(() => SaveSystem.SayGoodbye(run));
        }

        using var next = Start();
        Assert.Equal(2, ProfileSystemManager.ProfileElementsDataProperty.Count);
    }

    [Fact]
    public void A_knight_begun_by_a_slip_is_gone_at_the_next_start_and_one_who_has_come_to_the_village_stays()
    {
        string ann, ben;
        using (var run = Start())
        {
            Press(run, "Play", "Start");
            ann = ComeHome(run);
            run.Register("mum@home.example");
            run.Until(run.IsSignedIn);
        }

        using (var run = Start())
        {
            run.Until(run.IsSignedIn);
            // The slip goes as far as the introduction and chooses no face.
            Press(run, "WhoPlays", "NewKnight", "Start");
            var slip = run.Story.ProfileName;
            run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
            run.Rest();
            // Ann has come home and is stored in the cloud. The slip must not be, or he would come
            // back from there after this computer has dropped him.
            Assert.Contains(ann, Documents());
            Assert.DoesNotContain(slip, Documents());
            run.Do(() => SaveSystem.SayGoodbye(run));
        }

        using (var run = Start())
        {
            Assert.Equal([ann], ProfileSystemManager.ProfileElementsDataProperty.Select(child => child.profileName));
            // With the slip gone the numbers must fit again: Ann is the active child, and her save
            // is still found.
            run.Do(() => Assert.Equal((ann, true), (run.Get<Label>("WhoPlays").text, SaveSystem.Instance.HasSave(0))));

            run.Until(run.IsSignedIn);
            Press(run, "WhoPlays", "NewKnight", "Start");
            ben = ComeHome(run);
            // Coming home is what makes him stay, so now the cloud knows him, too.
            Assert.Contains(ben, Documents());
        }

        // The two names of the list and then the name on the label, which is Ben's because he
        // played last.
        using (var run = Start())
            Assert.Equal([ann, ben, ben], [.. ProfileSystemManager.ProfileElementsDataProperty.Select(child => child.profileName), run.Get<Label>("WhoPlays").text!]);

        // Puts the path of each file before its text, so a name is found whether it stands in the
        // one or in the other.
        string Documents() => string.Join('\n', Directory.GetFiles(Path.Combine(folder, "cloud", "documents"), "*", SearchOption.AllDirectories).Select(file => file + File.ReadAllText(file)));
    }

    [Fact]
    public void The_first_name_is_for_whoever_has_played_without_one()
    {
        // Made without Start, because that opens the title. Here the game is played at home at
        // once, before any child has a name.
        using (var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder })
        {
            run.Open("QEV_PlayerHome");
            run.Advance(0.5);
            run.Do(() => ActivityManager.AddSpellToList(Spells.The));
            run.Do(() => Profiles.Instance.Options.musicVolume = 0.25f);
            run.Save(0);
            run.Save(2);
            // A key begins with the child's name, and where there is none it begins with the
            // underscore. The check on "_" below relies on this.
            run.Preferences.Set("_2_MapsData", """{"Items":["QEV_Loft"]}"""); // a game of an older version had such texts beside it
        }

        using (var run = Start())
        {
            Press(run, "Play");
            Assert.False(run.Root.Find("ChooseFace")!.Shown); // he has one
            run.Do(() => run.Get<DropDown>("ReadingGrade").Value = 3);
            Press(run, "Start");
            // He comes home and not to the introduction, as he has a game already. Spells, volume
            // and both saves must have passed to his new name.
            run.Until(() => run.Scenes.Current.Name == "QEV_PlayerHome");

            Assert.Equal([Spells.The], ActivityManager.CompletedSpells);
            Assert.Equal(("Grade 2", 0.25f), (run.Story.PerceivedLevel, run.Sound.MusicVolume));
            Assert.Equal([0, 2], SaveSystem.Instance.Slots.Select(slot => slot.slot));
            // Nothing may stay under the empty name, or the next nameless game could find it.
            Assert.Empty(run.Preferences.KeysFrom("_"));
            run.Advance(1);
        }

        // Two runs have used the folder, and just one length of play may be told.
        Assert.Equal(1, CountSessions());
    }

    /// <summary>As a virus scanner does: neither the title nor the game stands still meanwhile, and a child who has a game isn't told the beginning.</summary>
    [Fact]
    public void The_picture_moves_on_while_another_program_holds_the_disk()
    {
        using (var run = Start())
        {
            Press(run, "Play", "Start");
            // ComeHome is called while the key is being built, so he is home and saved before the
            // value is set. The save after it is the one with a backup.
            run.Preferences.Set($"{ComeHome(run)}_0_IsAnyProfileDataExist", 1); // from now on there is a backup, too
            run.Save(0);
        }

        using var next = Start();
        WhileHeld(() => Press(next, "Play"));
        // A hundred frames have passed and his game still can't be read. The title waits for it
        // and doesn't take him for a child who has none.
        Assert.Equal("QEV_Existence", next.Scenes.Current.Name);
        next.Advance(0.1);
        Assert.Equal("QEV_PlayerHome", next.Scenes.Current.Name);
        WhileHeld(() => next.Do(SaveSystem.SaveAutoSave));

        void WhileHeld(Action deed)
        {
            using var free = new ManualResetEventSlim();
            // Empties the queue first, so that the held read is the one that runs now and whatever
            // the deed wants from the disk has to stand behind it.
            next.Disk.Finish();
            // Ten seconds at the most, so that a frame that did wait for the disk would end in a
            // failed check instead of a test that hangs.
            _ = next.Disk.ReadInTurn(() => free.Wait(TimeSpan.FromSeconds(10)));
            deed();
            for (var frame = 0; frame < 100; frame++)
                next.Frame(0.02);
            // The disk has been held all along, which proves that none of the hundred frames
            // waited for it.
            Assert.True(next.Disk.IsBusy);
            free.Set();
        }
    }

    [Fact]
    public void A_newer_game_is_told_of_only_where_it_can_be_fetched()
    {
        using var run = Start();
        var update = run.Get<InAppUpdatePanel>("NewerGame");
        run.Do(() => update.Object.Shown = true);
        // Without a page to fetch it from, the panel stays hidden even when it is told to show
        // itself.
        Assert.False(update.Object.Shown);

        (update.playStorePage, update.canSkipInAppUpdate) = ("https://example.com/game", false);
        run.Do(() => update.Object.Shown = true);
        List<Uri> pages = [];
        run.PageAsked += pages.Add;
        // As long as it can't be skipped, PlayOlder closes nothing and asks for no page.
        // FetchNewer asks for the page once, and the panel stays open after it.
        Press(run, "PlayOlder", "FetchNewer");
        Assert.Equal((true, "https://example.com/game"), (update.Object.Shown, pages.Single().AbsoluteUri));

        update.canSkipInAppUpdate = true; // as it is: nobody is kept from his game
        Press(run, "PlayOlder");
        Assert.False(update.Object.Shown);
    }

    /// <summary>How often the log was told how long a child has played.</summary>
    private int CountSessions() => File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl")).Count(line => line.Contains("SessionLength"));

    /// <summary>
    /// Calls the click by the name of the button and not by a tap at a place, so it doesn't matter
    /// what lies above it. One frame follows each click, as the next button may depend on what this
    /// one opened. It doesn't wait for a change of scene.
    /// </summary>
    private static void Press(Run run, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            run.Call($"{button}.Button.Click");
            run.Frame(0.02);
        }
    }

    /// <summary>
    /// Waits only until the title is left. A child who was led to the introduction instead of his
    /// saved game therefore fails here at once.
    /// </summary>
    private static void AssertPlays(Run run, string name)
    {
        run.Until(() => run.Scenes.Current.Name != "QEV_Existence");
        Assert.Equal(("QEV_PlayerHome", name, name), (run.Scenes.Current.Name, run.Story.ProfileName, run.Story.CreatedProfile));
    }

    /// <summary>Two children, each with a saved game. Tells their names.</summary>
    private (string First, string Second) BeginTwo()
    {
        // The two calls run from left to right, so Ann is number 0 and Ben number 1. Each has a
        // run of his own that ends without a goodbye.
        return (Begin("Play", "Start"), Begin("WhoPlays", "NewKnight", "Start"));

        string Begin(params string[] buttons)
        {
            using var run = Start();
            Press(run, buttons);
            return ComeHome(run);
        }
    }

    /// <summary>
    /// The same two children within one run. Afterwards the second is at home in his game, is
    /// number 1 and has saved.
    /// </summary>
    private static void LetTwoBegin(Run run)
    {
        Press(run, "Play", "Start");
        ComeHome(run);
        run.Open("QEV_Existence");
        Press(run, "WhoPlays", "NewKnight", "Start");
        ComeHome(run);
    }

    /// <summary>Through the beginning to his first save. Tells his name.</summary>
    private static string ComeHome(Run run)
    {
        // Start must have been pressed before, or this scene never comes.
        run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
        run.Advance(1);
        Press(run, "Skip");
        run.Until(() => run.Scenes.Current.Name == "QEV_PlayerHome");
        run.Advance(2);
        run.Save(0);
        run.Rest();
        return run.Story.ProfileName;
    }

    /// <summary>
    /// The caller has to dispose the run before he starts another on this folder. The second on the
    /// title lets it settle before a button is pressed.
    /// </summary>
    private Run Start()
    {
        var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        run.Open("QEV_Existence");
        run.Advance(1);
        return run;
    }
}
