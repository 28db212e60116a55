/*
 * Plays one family account on several devices and checks what is left once their games have met:
 * words, goals, saved games and chart rows. Every test begins with BeginOnBoth, after which both
 * devices know the same word and the laptop had the account last. A Run is one sitting at one
 * device; the Household outlives the runs, so what a sitting leaves behind is found by the next
 * one. Most tests play apart, often with the connection off, then start a device with a network,
 * answer the question with TakeOver and compare the result. ActivityManager and
 * SaveSystem.Instance are static, so they are read while the run in question is open.
 */
using System.Text.Json;
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Game;

/// <summary>What was learned where, in whichever order the devices come back: it is there afterwards.</summary>
public sealed class TwoDevicesTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test and each row of data, so no household carries
    /// devices or an account over into another case.
    /// </summary>
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    /// <summary>
    /// Ann knows "The" on both devices; the laptop had the account last. "tablet- Ann A" is a day on which Ann learns "A" on the tablet, without a network;
    /// on "tablet+" there is one, and whoever is asked wants to play here.
    /// </summary>
    [Theory]
    [InlineData("tablet- Ann A, tablet+", "Ann: A The")]
    [InlineData("tablet- Ann A, laptop+ Ann I, tablet+, laptop+", "Ann: A I The")]
    [InlineData("tablet- Ann A, laptop- Ann I, tablet+, laptop+", "Ann: A I The")]
    [InlineData("tablet- Ann A, laptop- Ann I, laptop+, tablet+", "Ann: A I The")]
    [InlineData("laptop- Ann I, tablet- Ann A, tablet+ Ann Of, laptop+ Ann To, tablet+ Ann And", "Ann: A And I Of The To")]
    [InlineData("tablet- Zoe A, tablet+", "Ann: The, Zoe: A")]
    [InlineData("tablet- Zoe A, laptop- Tom I, laptop+, tablet+, laptop+ Zoe Of", "Ann: The, Tom: I, Zoe: A Of")]
    [InlineData("tablet- Zoe A, laptop+ Zoe I, tablet+", "Ann: The, Zoe: A I")]
    [InlineData("laptop+ Zoe I, tablet- Ann A, tablet+, laptop+", "Ann: A The, Zoe: I")]
    public void Each_word_that_somebody_has_learned_is_there_afterwards(string days, string known)
    {
        // The rows rely on this beginning: "The" in their results comes from here and from no
        // entry of their own.
        BeginOnBoth();
        var device = "";
        foreach (var day in days.Split(", "))
        {
            var words = day.Split(' ');
            // The last character is the network and the rest is the device: "tablet-" gives
            // "tablet" and a connection that is off.
            device = words[0][..^1];
            using var run = family.Start(device, connection => connection.IsOff = words[0].EndsWith('-'));
            run.TakeOver();
            // Taking over without a network must not sign the device in, and with one it must. So
            // each entry is checked by itself, not only the end.
            Assert.Equal(words[0].EndsWith('+'), run.IsSignedIn());
            // An entry such as "tablet+" has one part and only meets the account. "tablet- Ann A"
            // has three, so the child is chosen and learns the word after the meeting.
            if (words is not [_, var child, var word])
                continue;

            run.Let(child);
            run.Learn(Enum.Parse<Spells>(word));
        }

        // The last device of the row is started once more with a network, so the words must have
        // been kept on it and not only shown in the sitting before. The account is asked
        // separately below.
        using (var run = family.Start(device))
            Assert.Equal((known, true), (Sorted(run.Known()), run.IsSignedIn()));
        Assert.Equal(known, Sorted(family.KnownElsewhere()));
    }

    /// <summary>Three devices, three children, any order, with a bad line: each fourth call fails, or its answer is lost.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(50)]
    [InlineData(67)]
    public void Whatever_a_family_does_no_word_is_lost(int seed)
    {
        // All choices come from one seeded generator, so a seed that fails can be played again. An
        // additional draw anywhere shifts each draw after it and makes the seeds stand for other
        // stories.
        BeginOnBoth();
        var (chance, isBad) = (new Random(seed), false);
        string[] children = ["Ann", "Tom", "Zoe"], devices = ["tablet", "laptop", "phone"];
        // This is the expected result, kept beside the game. Ordinal order matches the way Sorted
        // orders the words, and "The" is there from the beginning.
        var learned = new SortedDictionary<string, SortedSet<string>>(StringComparer.Ordinal) { ["Ann"] = new(StringComparer.Ordinal) { "The" } };
        for (var day = 0; day < 12; day++)
        {
            var (device, isOff) = (devices[chance.Next(devices.Length)], chance.Next(2) == 0);
            // Listen captures this variable itself, not its value, so the handler sees what holds
            // at the moment of a call. isOff is handed over as a parameter and stays fixed for the
            // sitting.
            isBad = chance.Next(3) == 0;
            using var run = family.Start(device, connection => Listen(connection, isOff), isOnTitle: true);
            // The phone was not part of the beginning. As long as a device has no profiles it has
            // nobody to play with the account, so it signs in on the first day with a network.
            if (!isOff && run.Is(() => ProfileSystemManager.ProfileElementsDataProperty is []))
                run.SignIn(family.Key());
            run.TakeOver();
            run.Open("QEV_PlayerHome");
            // The count runs down to zero inclusive, so a draw of 0, 1 or 2 gives one, two or
            // three words: no day passes without learning.
            for (var words = chance.Next(3); words >= 0; words--)
            {
                // The upper bound is exclusive: the values are 1 to 35. A word may come twice for
                // the same child, and the set below then keeps it once.
                var (child, word) = (children[chance.Next(children.Length)], (Spells)chance.Next(1, 36));
                run.Let(child);
                run.Learn(word);
                learned.TryAdd(child, new(StringComparer.Ordinal));
                learned[child].Add($"{word}");
            }
        }

        // What was learned on a bad or missing line may still lie on one device only. So each
        // device signs in once more on a good line before the account is compared.
        isBad = false;
        foreach (var device in devices)
        {
            using var run = family.Start(device, isOnTitle: true);
            run.SignIn(family.Key());
            Assert.True(run.IsSignedIn());
        }

        // The expected text is built in the form that Sorted gives, "Ann: A The, Zoe: I", so that
        // one comparison covers children and words alike.
        Assert.Equal(string.Join(", ", learned.Select(child => $"{child.Key}: {string.Join(' ', child.Value)}")), Sorted(family.KnownElsewhere()));

        void Listen(Connection connection, bool isOff)
        {
            connection.IsOff = isOff;
            connection.Called += call =>
            {
                // The generator is drawn from only while the line is bad. One call in four is then
                // hit, and a second draw decides between Fail and CutOff. The cast gives both
                // methods one delegate type, so that the chosen one can be called at once.
                if (isBad && chance.Next(4) == 0)
                    (chance.Next(2) == 0 ? (Action<int, string>)connection.Fail : connection.CutOff)(1, call);
            };
        }
    }

    [Fact]
    public void The_game_that_has_come_further_goes_on_and_the_other_one_is_among_the_saved_games()
    {
        // The laptop reaches goal 5 and the tablet goal 3, and each has a scene and a word of its
        // own. Coins and the feedback value are set on the tablet only, which shows what is joined
        // and what stays with its game.
        BeginOnBoth();
        using (var laptop = family.Start("laptop"))
        {
            laptop.Do(() => laptop.Story.CurrentGoal = 5);
            laptop.Do(() => ActivityManager.UnlockedScenes.Add("QEV_TheWell"));
            laptop.Learn(Spells.I);
        }

        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
        {
            tablet.Do(() => tablet.Story.CurrentGoal = 3);
            tablet.Do(() => ActivityManager.UnlockedScenes.Add("QEV_KnightsYard"));
            tablet.Do(() => tablet.Preferences.Set("Ann_Coins", 12));
            tablet.Do(() => ActivityManager.SetFeedbackValue(true));
            tablet.Learn(Spells.A);
        }

        using var run = family.Start("tablet");
        run.TakeOver();
        run.GoOn();
        // The laptop's goal wins, 5 against 3, and its feedback value comes with it. The 12 coins
        // were set on the tablet and are kept although its game does not go on.
        Assert.Equal((5, 12, false), (run.Story.CurrentGoal, run.Preferences.GetInt("Ann_Coins"), run.Is(ActivityManager.CurrentSceneFeedbackState)));
        // Scenes are joined from both sides: one from the laptop, one from the tablet and the one
        // both had.
        Assert.Equal(["QEV_KnightsYard", "QEV_PlayerHome", "QEV_TheWell"], ActivityManager.UnlockedScenes.Order());
        run.Load(2);
        // Slot 2 holds the tablet's game with its own goal and feedback value. The words belong to
        // the child and not to the game, so loading it takes none away.
        Assert.Equal((3, true), (run.Story.CurrentGoal, run.Is(ActivityManager.CurrentSceneFeedbackState)));
        Assert.Equal([Spells.The, Spells.A, Spells.I], ActivityManager.CompletedSpells.Order());

        // That was a child's finger. The other one has changed places with it, and comes back in the same way.
        run.Learn(Spells.Of);
        run.Learn(Spells.To);
        // Loading has put the game with goal 5 into slot 2, so its label is checked before it is
        // loaded back.
        Assert.StartsWith("PlayerHome (", SaveSystem.Instance.Slots.Find(slot => slot.slot == 2)!.label);
        run.Load(2);
        Assert.Equal((5, false), (run.Story.CurrentGoal, run.Is(ActivityManager.CurrentSceneFeedbackState)));
    }

    /// <summary>Each day both are played without a network, and meet in the evening: then one of two games goes on, on one device or on both.</summary>
    [Theory]
    [InlineData("tablet laptop")]
    [InlineData("tablet laptop tablet")]
    public void A_game_of_a_third_device_and_one_that_a_child_has_saved_are_still_there_after_weeks(string evening)
    {
        // The phone's game gets goal 1 and the one saved in slot 5 gets goal 2. The later days use
        // goals from 4 to 23, so neither number can come from any other game.
        BeginOnBoth();
        using (var phone = family.Start("phone"))
            phone.SignIn(family.Key());
        PlayOn("phone", goal: 1);
        PlayOn("laptop", goal: 2, slot: 5);
        PlayOn("laptop", goal: 3);
        Meet("phone laptop");
        // Ten days follow, with goals 4 and 5 on the first and 22 and 23 on the last. Each meeting
        // has a game to put aside, which would push out the two old ones if places were given away
        // carelessly.
        for (var day = 2; day < 12; day++)
        {
            PlayOn("tablet", 2 * day);
            PlayOn("laptop", 2 * day + 1);
            Meet(evening);
        }

        using var run = family.Start("laptop", isOnTitle: true);
        var goals = new SortedDictionary<int, string?>();
        // The goal is read from the saved data, where it stands as text. Loading the slots instead
        // would make games change places while they are being looked at.
        run.Do(() => SaveSystem.Instance.Slots.ForEach(slot => goals[slot.slot] = SaveFileManager.Instance.GetACSaveSlotData(slot.slot)!.saveData.mainData.variables[12]));
        Assert.Equal((true, "2"), (goals.ContainsValue("1"), goals[5]));

        void PlayOn(string device, int goal, int slot = 0)
        {
            using var run = family.Start(device, connection => connection.IsOff = true);
            run.Do(() => run.Story.CurrentGoal = goal);
            run.Save(slot);
            run.Rest();
        }

        // The order of the names matters: each device meets what those before it have left in the
        // account. With the tablet named twice, it also gets what the laptop brought that evening.
        void Meet(string devices)
        {
            foreach (var device in devices.Split(' '))
                using (var run = family.Start(device, isOnTitle: true))
                    run.TakeOver();
        }
    }

    [Fact]
    public void Nobody_goes_on_in_an_old_game_because_the_newer_one_could_not_be_asked_for()
    {
        BeginOnBoth();
        using (var laptop = family.Start("laptop"))
            laptop.Learn(Spells.I);

        using var tablet = family.Start("tablet", isOnTitle: true);
        // The question must be open before the failure is set, so that the failure falls on the
        // fetching that TakeOver begins and not on an earlier call.
        tablet.Until(tablet.IsElsewhere);
        tablet.Cloud.Connection.Fail(1, "GET documents");
        tablet.TakeOver();
        Assert.Equal((false, true), (tablet.IsSignedIn(), tablet.Root.Find("SignIn")!.IsActive)); // there it says so

        // The failure was for one call only. Signing in by hand now fetches the newer game, and
        // "I" from the laptop is there.
        tablet.SignIn(family.Key());
        Assert.Equal((true, "Ann: The I"), (tablet.IsSignedIn(), tablet.Known()));
    }

    [Fact]
    public void The_chart_keeps_the_fuller_row_of_each_activity()
    {
        // The laptop does SpellLearning twice; the tablet does it once and WizardsTale once. The
        // fuller row wins, so the result is 2 and 1: adding the rows up would give 3 for
        // SpellLearning.
        BeginOnBoth();
        PlayOn("laptop", isOff: false, "SpellLearning", "SpellLearning");
        PlayOn("tablet", isOff: true, "SpellLearning", "WizardsTale");

        using var run = family.Start("tablet");
        run.TakeOver();
        run.GoOn();
        using var chart = JsonDocument.Parse(run.Preferences.GetText("Ann_0_KnightChartData"));
        // Single also demands that the chart has exactly one entry at its root, so the rows of
        // both devices must have come together in the same one.
        Assert.Equal(["SpellLearning 2", "WizardsTale 1"], chart.RootElement.EnumerateObject().Single().Value.EnumerateArray().Select(row => $"{row.GetProperty("activityName")} {row.GetProperty("numberOfTimesActivityDone")}").Order(StringComparer.Ordinal));

        void PlayOn(string device, bool isOff, params string[] activities)
        {
            using var run = family.Start(device, connection => connection.IsOff = isOff);
            foreach (var activity in activities)
                run.Do(() => ChartTests.Play(activity, 3, 1));
            // Each device learns a different word, so both sides have something of their own when
            // they meet.
            run.Learn(device == "laptop" ? Spells.I : Spells.A);
        }
    }

    [Fact]
    public void Where_only_one_side_was_played_its_game_goes_on_and_nothing_is_left_over()
    {
        // The tablet takes the laptop's game over and plays nothing. When the laptop comes back,
        // its own game has simply gone on, so there is no second game to keep.
        BeginOnBoth();
        using (var laptop = family.Start("laptop"))
        {
            laptop.Do(() => laptop.Story.CurrentGoal = 5);
            laptop.Learn(Spells.I);
        }

        using (var tablet = family.Start("tablet", isOnTitle: true))
            tablet.TakeOver();

        // She begins anew in the car, and has not come far.
        using (var laptop = family.Start("laptop", connection => connection.IsOff = true))
        {
            laptop.Do(() => laptop.Story.CurrentGoal = 1);
            laptop.Learn(Spells.A);
        }

        using var run = family.Start("laptop", isOnTitle: true);
        run.TakeOver();
        run.GoOn();
        // Goal 1 stands although 5 was reached before: the further game wins only between two that
        // were both played. The words of both beginnings remain.
        Assert.Equal((1, "Ann: The I A"), (run.Story.CurrentGoal, run.Known()));
        Assert.DoesNotContain(SaveSystem.Instance.Slots, slot => slot.slot > 1);
    }

    [Fact]
    public void A_game_that_has_changed_places_with_a_chosen_one_is_still_there_after_the_meeting()
    {
        // Goal 5 lies in slot 2 and goal 6 is being played. Loading slot 2 in the car swaps them,
        // and the chosen game goes on to 7. After the meeting, slot 2 must therefore give 6, and
        // loading it again must bring 7 back.
        BeginOnBoth();
        using (var laptop = family.Start("laptop"))
        {
            PlayTo(laptop, 5, slot: 2);
            PlayTo(laptop, 6);
        }

        using (var tablet = family.Start("tablet", isOnTitle: true))
            tablet.TakeOver();

        // In the car she chooses the older game, and plays on in it.
        using (var laptop = family.Start("laptop", connection => connection.IsOff = true))
        {
            laptop.Load(2);
            PlayTo(laptop, 7);
        }

        using var run = family.Start("laptop", isOnTitle: true);
        run.TakeOver();
        run.Load(2);
        Assert.Equal(6, run.Story.CurrentGoal);
        run.Load(2);
        Assert.Equal(7, run.Story.CurrentGoal);
        // The tablet has only taken over and not played, so the meeting may not leave a further
        // copy in another slot.
        Assert.DoesNotContain(SaveSystem.Instance.Slots, slot => slot.slot > 2);
    }

    /// <summary>There are eight places. In the last one lies a game of hers, or what a finger has left there that has tapped the backup.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Where_all_places_are_taken_the_other_game_waits_unless_a_finger_has_slipped(bool hasSlipped)
    {
        BeginOnBoth();
        using (var laptop = family.Start("laptop"))
        {
            // Without a slip, slots 2 to 9 are filled, which are all eight places. With one, the
            // loop stops at 8 and leaves the last place to what Load(1) puts there.
            for (var slot = 2; slot < (hasSlipped ? 9 : 10); slot++)
                PlayTo(laptop, 2, slot);
            PlayTo(laptop, 3);
            PlayTo(laptop, 3);
            if (hasSlipped)
                laptop.Load(1);
            PlayTo(laptop, 9);
        }

        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
            PlayTo(tablet, 5);

        // The second start repeats the meeting with nothing new played: the waiting game must
        // neither get lost nor be put away twice.
        for (var start = 0; start < 2; start++)
        {
            using (var tablet = family.Start("tablet", isOnTitle: true))
                tablet.TakeOver();
            // Slot 1 is left out. What remains is nine games: the one being played, which comes
            // first with goal 9, and the eight places.
            var goals = family.Games("tablet").Where(static game => game.Slot != 1).Select(static game => game.Data.mainData.variables[12]).ToList();
            Assert.Equal((9, "9", hasSlipped), (goals.Count, goals[0], goals.Contains("5")));
            // The tablet's game with goal 5 is in exactly one of two spots: among the places if a
            // finger has slipped, otherwise in a file of its own that ends in Disk.Apart.
            Assert.Equal(hasSlipped ? [] : ["5"], family.Files("tablet").Where(static file => file.EndsWith(Disk.Apart, StringComparison.Ordinal)).Select(static file => Disk.TryRead(file, SlotFile.Read)!.Data.mainData.variables[12]));
        }
    }

    [Fact]
    public void The_power_can_fail_at_any_moment_of_the_meeting()
    {
        BeginOnBoth();
        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
        {
            tablet.Learn(Spells.A);
            tablet.Join("Zoe");
            tablet.Learn(Spells.Of);
        }

        using (var laptop = family.Start("laptop"))
            laptop.Learn(Spells.I);

        using var run = family.Start("tablet");
        Assert.True(run.IsElsewhere());
        // The button is clicked directly instead of through TakeOver, so that the meeting can be
        // followed frame by frame.
        run.Call("OtherOk.Button.Click");
        var moments = 0;
        for (var isOver = false; !isOver; moments++)
        {
            // One frame at a time, and whether it is over is noted before the copy is made. So the
            // state after the last frame is tried as well.
            run.Frame(0.02);
            isOver = run.IsSignedIn();
            run.Disk.Finish();
            // The copy is started in place of the real household, which goes on undisturbed to the
            // next frame. Each copy must reach the full result by itself, however far the meeting
            // had come.
            using var world = family.Copy(); // as it lies on the disks now
            using var again = world.Start("tablet", isOnTitle: true);
            again.TakeOver();
            if (!again.IsSignedIn()) Assert.Fail(string.Join('\n', again.Log.Lines.TakeLast(60)));
            // The number of the moment stands on both sides only so that a failure shows at which
            // frame it happened.
            Assert.Equal((moments, "Ann: A I The, Zoe: Of", true), (moments, Sorted(again.Known()), again.IsSignedIn()));
        }

        // If the meeting were over within a frame or two, hardly any moment in between would have
        // been tried, and the test would show nothing.
        Assert.InRange(moments, 3, 1000);
    }

    [Fact]
    public void A_copied_data_folder_is_another_device()
    {
        BeginOnBoth();
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.TakeOver();
        tablet.GoOn();
        tablet.Learn(Spells.A);
        // The run has to be closed before its folder is copied, so that the copy has all that was
        // played. The using closes it again at the end of the test.
        tablet.Dispose();
        family.CopyDevice("tablet", "copy");

        // Perhaps the family has moved to it. Nobody has played elsewhere since: so nobody is asked.
        using (var copy = family.Start("copy", isOnTitle: true))
        {
            Assert.Equal(("Ann: The A", true, false), (copy.Known(), copy.IsSignedIn(), copy.IsElsewhere()));
            copy.GoOn();
            copy.Learn(Spells.I);
        }

        // Whoever plays on the old one after all is asked, and finds all of it there.
        using var old = family.Start("tablet", isOnTitle: true);
        // The copy has played on with the same account, so the old tablet must count as a
        // different device, although their folders were alike.
        Assert.True(old.IsElsewhere());
        old.TakeOver();
        Assert.Equal("Ann: The A I", old.Known());
    }

    [Fact]
    public void A_child_in_the_middle_of_his_game_is_told_and_plays_on()
    {
        BeginOnBoth();
        using (var laptop = family.Start("laptop"))
            laptop.Learn(Spells.I);
        using var tablet = family.Start("tablet", connection => connection.IsOff = true);
        tablet.Learn(Spells.A);
        // The network comes back in the middle of the game. Here the question is only a notice:
        // the button for playing on is there, the one for taking over is not.
        tablet.Cloud.Connection.IsOff = false;
        tablet.Until(tablet.IsElsewhere);
        Assert.Equal((false, true), (tablet.Root.Find("OtherOk")!.IsActive, tablet.Root.Find("OtherPlayOn")!.IsActive));

        // Escape does the same as the only button.
        tablet.Take(new KeyEvent(Microsoft.Xna.Framework.Input.Keys.Escape, IsDown: true));
        tablet.Advance(0.3);
        Assert.Equal((false, "Ann: The A"), (tablet.IsElsewhere(), tablet.Known()));
        tablet.Learn(Spells.Of);
        // The tablet plays on and learns, and the notice does not come back for it.
        Assert.False(tablet.IsElsewhere());

        // On the title he, or his mother, can answer. "Not now" leaves all as it is.
        tablet.Open("QEV_Existence");
        tablet.Until(tablet.IsElsewhere);
        Assert.True(tablet.Root.Find("OtherOk")!.IsActive);
        tablet.Take(new KeyEvent(Microsoft.Xna.Framework.Input.Keys.Escape, IsDown: true));
        tablet.Advance(0.3);
        Assert.Equal((false, false, "Ann: The A Of"), (tablet.IsElsewhere(), tablet.IsSignedIn(), tablet.Known()));

        // Once is enough for a day.
        tablet.GoOn();
        tablet.Open("QEV_Existence");
        // Time has to pass before the check, otherwise a question that was merely slow to open
        // would go unnoticed.
        tablet.Advance(5);
        Assert.False(tablet.IsElsewhere());
    }

    /// <summary>The notice has promised that both games come together there.</summary>
    [Fact]
    public void Whoever_comes_to_the_title_without_a_network_is_asked_as_soon_as_there_is_one()
    {
        // The tablet had the account last before the laptop takes it over, so it is told during
        // its game. Playing on there does not count as an answer for the title, and without a
        // network the question has to wait.
        BeginOnBoth();
        using var tablet = family.Start("tablet");
        tablet.TakeOver();
        tablet.GoOn();
        using (var laptop = family.Start("laptop"))
        {
            laptop.TakeOver();
            laptop.Learn(Spells.I);
        }

        tablet.Learn(Spells.A);
        tablet.Until(tablet.IsElsewhere);
        tablet.Call("OtherPlayOn.Button.Click");
        tablet.Cloud.Connection.IsOff = true;
        tablet.Open("QEV_Existence");
        tablet.Advance(5);
        Assert.False(tablet.IsElsewhere());

        tablet.Cloud.Connection.IsOff = false;
        tablet.Until(tablet.IsElsewhere);
        tablet.TakeOver();
        Assert.Equal((true, "Ann: The A I"), (tablet.IsSignedIn(), tablet.Known()));
    }

    /// <summary>The game begins just as the question opens: nobody has answered it.</summary>
    [Fact]
    public void Who_was_asked_as_his_game_began_is_asked_again_on_the_title()
    {
        BeginOnBoth();
        using (var laptop = family.Start("laptop"))
            laptop.Learn(Spells.I);
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Until(tablet.IsElsewhere);
        tablet.GoOn();
        // This click comes after the game has begun, so it only closes a notice. On the title, the
        // same wish would have counted as an answer for the day.
        tablet.Call("OtherPlayOn.Button.Click");
        tablet.Advance(5);
        Assert.False(tablet.IsElsewhere());

        tablet.Open("QEV_Existence");
        tablet.Until(tablet.IsElsewhere);
    }

    /// <summary>That the account is in use elsewhere was found out while the form was open.</summary>
    [Fact]
    public void Whoever_closes_the_form_and_opens_it_again_can_type_an_address()
    {
        BeginOnBoth();
        // The laptop stays open while the tablet signs in and plays, so it learns of this only
        // when it next turns to the account, with the form already open.
        using var laptop = family.Start("laptop");
        using (var tablet = family.Start("tablet"))
        {
            tablet.SignIn(family.Key());
            tablet.Learn(Spells.A);
        }

        laptop.Enter("dad@home.example");
        laptop.Call("SignIn.UserAuthenticationUI.DisableUserAuthenticationUI");
        laptop.Advance(0.5);
        laptop.Do(() => laptop.Root.Find("SignIn")!.Get<Panel>()!.Open());
        // The button for going on with an address must be there again: what was found out during
        // the first opening may not shape the form for good.
        Assert.True(laptop.Root.Find("SignInNext")!.IsActive);
    }

    /// <summary>
    /// Sets the goal, saves and lets the run come to rest, so that the game is stored before the
    /// next step. It works on an open run, so several games can be played in one sitting.
    /// </summary>
    private static void PlayTo(Run run, int goal, int slot = 0)
    {
        run.Do(() => run.Story.CurrentGoal = goal);
        run.Save(slot);
        run.Rest();
    }

    /// <summary>
    /// Words stand in the order in which they were learned or joined, which differs between
    /// devices. "Zoe: A, Ann: The I" becomes "Ann: I The, Zoe: A". A child without words has no ":
    /// " and passes through as it is.
    /// </summary>
    private static string Sorted(string known) => string.Join(", ", known.Split(", ").Order().Select(child => child.Split(": ") is [var name, var words] ? $"{name}: {string.Join(' ', words.Split(' ').Order(StringComparer.Ordinal))}" : child));

    /// <summary>
    /// The tablet has to come first, since it creates the account that the laptop then signs in to.
    /// Because the laptop is last, a tablet that starts with a network is asked whether to play
    /// here. Both runs are closed on return, so a test can start either device.
    /// </summary>
    private void BeginOnBoth()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
        }

        using var laptop = family.Start("laptop");
        laptop.SignIn(family.Key());
        Assert.Equal("Ann: The", laptop.Known());
    }
}
