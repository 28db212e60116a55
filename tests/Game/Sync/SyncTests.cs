/*
 * Checks how games go between devices and an account: signing up and in, taking over, joining two
 * states, deleting, signing out, and playing without a network. The runs of a test belong to one
 * household and share its cloud, and a device keeps its files from one run to the next. Some tests
 * keep two runs open at once; others close one, so that the next start shows what was really kept.
 * The outcome is often read as a line such as Ann: The A, on a device or, by KnownElsewhere, from
 * the account.
 */
namespace Lumenwise.Tests.Game;

public sealed class SyncTests : IDisposable
{
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    [Fact]
    public void A_family_plays_on_two_devices()
    {
        // Weeks without an account, then a parent makes one.
        using var tablet = family.Start("tablet");
        tablet.Join("Ann");
        tablet.Learn(Spells.The);
        tablet.Join("Bob");
        tablet.Learn(Spells.A);
        // And is saved in slot 2, so Known doesn't show it in the check below. It turns up after
        // Bob's next save, as A And Of.
        tablet.Learn(Spells.And, slot: 2);
        tablet.SignUp(family);
        tablet.Until(() => tablet.IsSignedIn());
        Assert.Equal(("Ann: The, Bob: A", "70%"), (tablet.Known(), tablet.Get<Label>("SyncPercentage").text));

        // In the evening the game is on the laptop, too.
        using var laptop = family.Start("laptop");
        laptop.SignIn(family.Key());
        Assert.Equal("Ann: The, Bob: A", laptop.Known());
        laptop.Advance(1);
        Assert.Equal("QEV_Existence", laptop.Scenes.Current.Name);
        laptop.Open("QEV_KnightsYard");
        laptop.Do(() => Profiles.Instance.Switch(0));
        laptop.Learn(Spells.Is);

        // The tablet still lies there as it was. Its next save tells that the account is elsewhere, and changes nothing there. What Bob has learned meanwhile comes along.
        tablet.Learn(Spells.Of);
        Assert.Equal((false, true), (tablet.IsSignedIn(), tablet.IsElsewhere()));
        // Learned after the tablet was told of the other device, so TakeOver has to fetch the
        // account anew to get To.
        laptop.Learn(Spells.To);
        tablet.TakeOver();
        Assert.Equal(("Ann: The Is To, Bob: A And Of", true), (tablet.Known(), tablet.IsSignedIn()));
        Assert.Equal("Bob", tablet.Story.ProfileName); // he has played here, and Ann on the laptop
        tablet.Let("Ann");
        Assert.Equal("QEV_KnightsYard", tablet.Scenes.Current.Name);
    }

    [Fact]
    public void No_key_stands_anywhere_in_the_clear()
    {
        string key;
        using (var run = family.Start("tablet"))
        {
            run.Join("Ann");
            run.Learn(Spells.The);
            run.SignUp(family);
            run.Learn(Spells.A);
            key = family.Key();
            Assert.DoesNotContain(run.Log.Lines, line => line.Contains(key));
        }

        // The outbox is the one place where the key may stand. The list must hold the file
        // secrets, or the search would prove little; and the last lines show that the device still
        // gets in without anybody typing the key.
        var all = family.Files("").Except(family.Files("cloud/outbox")).ToList();
        Assert.Contains(all, file => file.EndsWith("secrets", StringComparison.Ordinal));
        Assert.All(all, file => Assert.DoesNotContain(key, File.ReadAllText(file)));
        using var again = family.Start("tablet");
        Assert.True(again.IsSignedIn());
    }

    [Fact]
    public void A_new_account_waits_for_its_first_child_who_may_have_played_without_a_name()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
            // Half a second is given to show that nothing more happens: without a child the game
            // stays on the title, not signed in. Joining later gives Ann the word learned without
            // a name, and then the sign-in is finished.
            tablet.Advance(0.5);
            Assert.Equal(("QEV_Existence", false), (tablet.Scenes.Current.Name, tablet.IsSignedIn()));
            tablet.GoOn();
            tablet.Join("Ann");
            tablet.Until(tablet.IsSignedIn);
        }

        Assert.Equal("Ann: The", family.KnownElsewhere());
    }

    [Fact]
    public void A_game_that_begins_anew_does_so_on_every_device()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
            tablet.Learn(Spells.A);
            // The save carries the emptied game to the account, and Rest gives it the time to get
            // there. Ann herself stays, without a word.
            tablet.Do(PersistentEngineManager.DeletePersistentEngineData);
            tablet.Save(0);
            tablet.Rest();
        }

        Assert.Equal("Ann: ", family.KnownElsewhere());
    }

    [Fact]
    public void A_game_that_was_begun_anew_elsewhere_does_not_come_back()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
            tablet.Do(() => tablet.Story.CurrentGoal = 5);
            tablet.Learn(Spells.A);
        }

        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            laptop.Open("QEV_PlayerHome");
            laptop.Let("Ann");
            laptop.Do(PersistentEngineManager.DeletePersistentEngineData);
            // The goal goes back from 5 to 1, and A is missing. Joining both games by the higher
            // goal and all words would give 5 and A Of, so the last check tells whether the new
            // beginning was respected.
            laptop.Do(() => laptop.Story.CurrentGoal = 1);
            laptop.Learn(Spells.Of);
        }

        using var again = family.Start("tablet", isOnTitle: true);
        again.TakeOver();
        again.GoOn();
        Assert.Equal((1, "Ann: Of"), (again.Story.CurrentGoal, again.Known()));
    }

    [Fact]
    public void The_event_log_is_told_of_each_child_who_goes_to_the_cloud()
    {
        using var tablet = family.Start("tablet");
        tablet.Join("Ann");
        tablet.Join("Ben");
        tablet.SignUp(family);
        tablet.Advance(0.2);
        Assert.Equal(2, Children());
        tablet.Join("Cat");
        tablet.Until(() => Children() == 3);

        // Counts anew at each call, since the log grows. Only the begun saves are taken, and one
        // child gives one of them here: 2 after the sign-up, 3 when Cat has joined.
        int Children() => family.Events().Count(told => ($"{told["activityID"]}", $"{told["currentState"]}") == ("CloudSyncSave", "SaveInProgress"));
    }

    /// <summary>Disks fail, and people tidy up. The account has what was played here, also if nobody can ask it at first.</summary>
    [Theory]
    [InlineData("damaged", false)]
    [InlineData("gone", false)]
    [InlineData("gone", true)]
    public void A_game_that_the_device_has_lost_comes_back_from_the_account(string trouble, bool playsOffline)
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
            tablet.Do(() => tablet.Story.CurrentGoal = 5);
            tablet.Learn(Spells.A);
        }

        // Only the files of games are hit; preferences.json stays. Jso is no valid JSON, so in the
        // damaged case the file exists and can't be parsed.
        foreach (var file in family.Files("tablet").Where(file => Path.GetFileName(file).StartsWith("Lumenwise_", StringComparison.Ordinal)))
            if (trouble == "gone")
                File.Delete(file);
            else
                File.WriteAllText(file, "Jso");
        // In the third case she plays before the account can be asked, so a new game with Of lies
        // on the device. Later it must be joined with the old one: The A Of, with the old goal 5.
        if (playsOffline)
            using (var tablet = family.Start("tablet", connection => connection.IsOff = true, isOnTitle: true))
            {
                tablet.Open("QEV_PlayerHome");
                tablet.Learn(Spells.Of);
            }

        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            tablet.WaitForSignIn();
            tablet.GoOn();
            Assert.Equal((playsOffline ? "Ann: The A Of" : "Ann: The A", 5, true), (tablet.Known(), tablet.Story.CurrentGoal, tablet.IsSignedIn()));
        }

        Assert.StartsWith("Ann: The A", family.KnownElsewhere());
    }

    [Fact]
    public void What_was_learned_without_a_network_is_sent_though_the_notes_of_it_are_lost()
    {
        string notes, before;
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
            // What was played so far gets time to be sent and written before the notes are read.
            // The text in before then says nothing of A, which is learned afterwards without a
            // network.
            tablet.Advance(1.5);
            tablet.Disk.Finish();
            notes = family.Files("tablet").Single(file => file.EndsWith("preferences.json", StringComparison.Ordinal));
            before = File.ReadAllText(notes);
            tablet.Cloud.Connection.IsOff = true;
            tablet.Learn(Spells.A);
        }

        // The notes are emptied, and beside them lies preferences.before with the older text. So
        // neither tells that A is still to be sent, and yet the next sign-in must send it.
        File.WriteAllText(notes, "");
        File.WriteAllText(Path.ChangeExtension(notes, ".before"), before);
        using (var tablet = family.Start("tablet", isOnTitle: true))
            tablet.WaitForSignIn();
        Assert.Equal("Ann: The A", family.KnownElsewhere());
    }

    [Fact]
    public void A_deleted_account_leaves_no_trace_of_its_children()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Wilhelmina");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
        }

        // Here nobody but the laptop's own child has played before, and no mail was sent from it.
        using var laptop = family.Start("laptop");
        laptop.Join("Theodora");
        laptop.Learn(Spells.I);
        laptop.SignIn(family.Key());
        laptop.Learn(Spells.A);
        // A report lies in the same folder as the preferences and holds a name, so it must go with
        // the account, too.
        var report = Path.Combine(Path.GetDirectoryName(family.Files("laptop").First(file => file.EndsWith("preferences.json")))!, "report_1.pdf");
        File.WriteAllText(report, "The log of Wilhelmina");

        laptop.GoOn(); // he is at home
        Assert.True(laptop.DeleteAccount());
        laptop.Advance(0.5);
        laptop.Take(new FocusEvent(false)); // the answer isn't read yet, and somebody closes the lid
        laptop.Advance(2); // until all is written
        laptop.Disk.Finish();

        string[] names = ["Wilhelmina", "Theodora", Household.Mail];
        // The laptop and the cloud are searched, not the tablet, which hasn't been started since.
        // Each file is read once and then asked for the three texts; those that hold one are
        // listed in the failure.
        Assert.Empty(from file in family.Files("laptop").Concat(family.Files("cloud")) where !file.Contains("outbox") && names.Any(File.ReadAllText(file).Contains) select file);
        Assert.False(SaveSystem.Instance.HasSave(0)); // or the next child would begin in the middle of the village, and hear of no goal
    }

    /// <summary>Under the tablet's fingers, while the laptop is at it and later.</summary>
    [Fact]
    public void A_device_that_plays_on_brings_nothing_back_into_a_deleted_account()
    {
        using var tablet = family.Start("tablet");
        tablet.Join("Ann");
        tablet.Learn(Spells.The);
        tablet.SignUp(family);
        using var laptop = family.Start("laptop");
        laptop.SignIn(family.Key());

        Task<bool> work = null!;
        laptop.Do(() => work = FirebaseManager.DeleteUserAccount());
        Spells[] words = [Spells.A, Spells.Of, Spells.I, Spells.Is];
        // Both devices go on by turns in steps of 0.02 seconds, so the tablet's saves fall into
        // the middle of the deletion. The fifth round takes A again, by the remainder. CreateTribe
        // is a second kind of writing beside the saves.
        for (var word = 0; !work.IsCompleted; word++)
        {
            laptop.Frame(0.02);
            tablet.Do(() =>
            {
                ActivityManager.AddSpellToList(words[word % words.Length]);
                FirestoreManager.CreateTribe("Wise Owls");
            });
            tablet.Save(0);
            tablet.Frame(0.02);
        }

        Assert.True(work.IsCompletedSuccessfully);
        Assert.Empty(family.Files("cloud/accounts").Skip(1)); // the other file is the cloud's own
        tablet.Do(() => FirestoreManager.CreateTribe("Wise Owls"));
        tablet.Save(0);
        tablet.Advance(2);
        Assert.Empty(family.Files("cloud/documents"));
        Assert.Equal((false, ""), (tablet.IsSignedIn(), tablet.Preferences.GetText("EmailAddress")));
        Assert.StartsWith("Ann: The", tablet.Known()); // her game stays hers
    }

    /// <summary>It is the family's word that counts, not a device's habit.</summary>
    [Fact]
    public void A_deletion_that_broke_off_is_taken_back_by_whoever_types_the_key_again()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
        }

        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            // The first commit fails, so the deletion breaks off and DeleteAccount gives false.
            laptop.Cloud.Connection.Fail(1, "commit");
            Assert.False(laptop.DeleteAccount());
        }

        using var again = family.Start("tablet");
        again.WaitForSignIn();
        again.Learn(Spells.A);
        // After the broken deletion the stored key is no longer enough: the tablet stays out and
        // asks for a grown-up. A, learned meanwhile, gets to the account when the key is typed.
        Assert.Equal((false, true), (again.IsSignedIn(), again.Is(() => FirebaseManager.Instance.IsGrownUpWanted)));
        again.SignIn(family.Key());
        Assert.Equal((true, "Ann: The A"), (again.IsSignedIn(), again.Known()));
        Assert.Equal("Ann: The A", family.KnownElsewhere());
    }

    [Fact]
    public void Nothing_is_lost_when_somebody_signs_out_and_plays_on()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
            tablet.Do(FirebaseManager.SignOutUser);
            tablet.Learn(Spells.A);
        }

        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
        {
            // No key is typed in this run. The sign-in has to happen by itself once the network is
            // there, though the run began without one, and must take along A, which was learned
            // signed out.
            tablet.Advance(5);
            tablet.Cloud.Connection.IsOff = false; // the network is later than the game
            tablet.Until(tablet.IsSignedIn);
            Assert.Equal("Ann: The A", tablet.Known());
        }

        Assert.Equal("Ann: The A", family.KnownElsewhere());
    }

    [Fact]
    public void Whoever_signs_out_while_he_is_still_on_his_way_in_is_out()
    {
        using var tablet = family.Start("tablet");
        tablet.Join("Ann");
        tablet.Learn(Spells.The);
        tablet.SignUp(family);
        tablet.Do(FirebaseManager.SignOutUser);
        tablet.Rest();

        // This answer is held back for 3 seconds, so the sign-out falls between CredentialInfo
        // being set and the sign-in being finished. After 5 seconds the late answer must not have
        // signed anybody in. The mail address stays, unlike after a deleted account.
        tablet.Cloud.Connection.Delay(1, "players", TimeSpan.FromSeconds(3));
        tablet.Do(() => FirebaseManager.Login(Household.Mail, family.Key()));
        tablet.Until(() => tablet.Is(() => FirebaseManager.CredentialInfo is not null));
        tablet.Do(FirebaseManager.SignOutUser);
        tablet.Advance(5);
        Assert.Equal((false, null, 1, Household.Mail), (tablet.IsSignedIn(), tablet.Cloud.Accounts.Mail, tablet.Preferences.GetInt("IsUserSignedOut"), tablet.Preferences.GetText("EmailAddress")));
    }

    [Fact]
    public void Whoever_closes_the_form_in_the_middle_keeps_the_game_that_is_here()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
        }

        using var laptop = family.Start("laptop");
        laptop.Join("Zoe");
        laptop.Learn(Spells.I);
        laptop.Do(() =>
        {
            laptop.Root.Find("SignIn")!.Get<Panel>()!.Open();
            FirebaseManager.Login(Household.Mail, family.Key());
        });
        laptop.Until(laptop.IsElsewhere);
        // The sign-in has stopped to ask about the other device. OK lets it go on, and a frame
        // later the form is closed under it. Waiting until nothing is busy lets the rest run out
        // before the check.
        laptop.Call("OtherDevice.LoggedInAnotherDevicePanel.OnOkButtonClicked");
        laptop.Frame(0.02);
        laptop.Call("SignIn.UserAuthenticationUI.DisableUserAuthenticationUI");
        laptop.Until(() => !FirebaseManager.IsBusy);
        Assert.Equal(("Zoe: I", false), (laptop.Known(), laptop.IsSignedIn()));

        // It can still have an account of its own.
        laptop.Register("dad@home.example");
        laptop.Until(laptop.IsSignedIn);
        Assert.Equal("Zoe: I", laptop.Known());
    }

    [Fact]
    public void Without_a_network_a_child_plays_on()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
            tablet.Learn(Spells.The);

            // It goes in the middle of the game. That is told once.
            tablet.Cloud.Connection.IsOff = true;
            tablet.Until(() => !NetworkStatusManager.IsInternetConnected);
            tablet.Learn(Spells.A);
            Assert.True(tablet.Root.Find("OfflineNotice")!.Shown);
            tablet.Call("OfflineOn.Button.Click");
            tablet.Learn(Spells.I);
            Assert.False(tablet.Root.Find("OfflineNotice")!.Shown);

            // When it is back, what was learned meanwhile is sent, without another save.
            tablet.Cloud.Connection.IsOff = false;
            tablet.Until(() => NetworkStatusManager.IsInternetConnected);
            // A true in the list stands for something not sent yet. It must be there before Rest
            // and gone after it, or the second check would also pass if nothing had been waiting.
            Assert.True(tablet.Is(() => FirestoreManager.FirestoreDataStateChangeList.Contains(true)));
            tablet.Rest();
            Assert.False(tablet.Is(() => FirestoreManager.FirestoreDataStateChangeList.Contains(true)));
        }

        // The next day begins without one.
        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
        {
            // A start without a network shows no notice; in the run before it came because the
            // network went in the middle.
            tablet.Learn(Spells.And);
            Assert.Equal(("Ann: The A I And", false, false), (tablet.Known(), tablet.IsSignedIn(), tablet.Root.Find("OfflineNotice")!.Shown));

            tablet.Cloud.Connection.IsOff = false;
            tablet.Until(() => NetworkStatusManager.IsInternetConnected);
            tablet.WaitForSignIn();
            Assert.True(tablet.IsSignedIn());
        }

        Assert.Equal("Ann: The A I And", family.KnownElsewhere());
    }

    [Fact]
    public void What_was_saved_at_the_end_is_found_elsewhere()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
            tablet.Do(() =>
            {
                // Word, save and end come with no frame in between, so the sending has only the
                // single frame below and the closing of the run to finish.
                ActivityManager.AddSpellToList(Spells.The);
                SaveSystem.SaveAutoSave();
                tablet.End();
            });
            tablet.Frame(0.02);
        }

        Assert.Equal("Ann: The", family.KnownElsewhere());
    }

    /// <summary>While he is told of it the story may go on: the knight comes to where he was sent, and does there what he was to do.</summary>
    [Fact]
    public void Whoever_leaves_because_there_is_no_network_finds_all_as_it_was()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
            tablet.Cloud.Connection.IsOff = true;
            tablet.Until(() => !NetworkStatusManager.IsInternetConnected);
            tablet.Learn(Spells.The);
            // A is known but not saved, unlike The. So OfflineOk has to keep it before the game
            // ends, or the next run would know only The.
            tablet.Do(() => ActivityManager.AddSpellToList(Spells.A));
            tablet.Call("OfflineOk.Button.Click");
            tablet.Frame(0.02);
            Assert.True(tablet.IsOver);
        }

        using var again = family.Start("tablet");
        Assert.Equal("Ann: The A", again.Known());
    }

    [Fact]
    public void A_place_that_was_left_just_before_the_network_came_back_reaches_the_cloud_with_the_next_save()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
            var kettle = tablet.Root.Find("Kettle")!;
            kettle.Add(new RememberShown());
            tablet.Learn(Spells.The);

            tablet.Cloud.Connection.IsOff = true;
            tablet.Until(() => !NetworkStatusManager.IsInternetConnected);
            tablet.Learn(Spells.I);
            // Hidden after the save with I, so no save has it yet. The network returns and Rest
            // sends what is waiting; this change must outlast that and go out with A, though the
            // yard is the current place by then.
            kettle.Shown = false;
            tablet.Open("QEV_KnightsYard");
            tablet.Cloud.Connection.IsOff = false;
            tablet.Until(() => NetworkStatusManager.IsInternetConnected);
            tablet.Rest();
            tablet.Learn(Spells.A);
        }

        var home = family.Files("cloud/documents").Single(file => file.Contains("saveSlot_0") && file.Contains("sceneData_1"));
        Assert.Matches(@"isOn\W+false", File.ReadAllText(home));
    }

    [Fact]
    public void The_game_can_end_at_any_moment()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
        }

        foreach (var device in new[] { "tablet", "laptop" })
            foreach (var frames in new[] { 0, 1, 2, 3, 5, 8, 13 })
            {
                // Each case gets its own copy, so that what one leaves behind doesn't change the
                // next.
                using var world = family.Copy();
                using (var run = world.Start(device))
                {
                    if (device == "tablet")
                    {
                        run.Do(() => ActivityManager.AddSpellToList(Spells.A));
                        run.Do(SaveSystem.SaveAutoSave);
                    }
                    else
                        run.Do(() => FirebaseManager.Login(Household.Mail, world.Key()));
                    // The run is closed after so many steps of 0.02 seconds, 13 of them making
                    // 0.26, wherever the save or the sign-in may be by then.
                    for (var frame = 0; frame < frames; frame++)
                        run.Frame(0.02);
                }

                using var again = world.Start("tablet");
                again.TakeOver();
                // With no frame after the save, A isn't kept and The alone is right; one frame is
                // enough for it. A laptop that broke off its sign-in changes no word, but may hold
                // the account, hence TakeOver.
                Assert.Equal(device == "tablet" && frames > 0 ? "Ann: The A" : "Ann: The", again.Known());
                Assert.True(again.IsSignedIn());
            }
    }
}
