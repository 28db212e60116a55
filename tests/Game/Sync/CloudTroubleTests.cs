/*
 * Puts a family's devices through failures of the cloud and checks that no child loses what she
 * has learned. Each device is a run that the household starts on its own folder, and disposing it
 * closes the game, so the order of the using blocks is the order in which the devices are used.
 * Most tests end by comparing what the device knows with what another one gets from the cloud. One
 * theory goes further: Play repeats a step in fresh copies of the family's world, with a different
 * call failing each time.
 */
namespace Lumenwise.Tests.Game;

public sealed class CloudTroubleTests : IDisposable
{
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    /// <summary>All that a family can do in the cloud, with all that can happen to a call.</summary>
    public static IEnumerable<object[]> Troubles() =>
        from step in new[] { "sign up", "save", "start", "come from elsewhere", "delete" }
        from trouble in new[] { "is refused", "is cut off" }
        select new object[] { step, trouble };

    /// <summary>
    /// Five steps with two kinds of trouble make ten cases, and each of them goes through all of
    /// its calls.
    /// </summary>
    [Theory, MemberData(nameof(Troubles))]
    public void Whichever_call_fails_nothing_is_lost_and_the_next_try_mends_it(string step, string trouble)
    {
        // The tablet has to be closed before the world is copied. Ann knows one word by then, and
        // has an account unless signing up is itself the step.
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            if (step != "sign up")
                tablet.SignUp(family);
        }

        // Zoe plays on a laptop that has never seen the account, so signing in there has to bring
        // two children together.
        if (step == "come from elsewhere")
            using (var laptop = family.Start("laptop"))
            {
                laptop.Join("Zoe");
                laptop.Learn(Spells.I);
            }

        // Calls are numbered from 0, so -1 troubles none: this round only counts them.
        var calls = Play(step, trouble, troubled: -1);
        // With no calls the loop below would pass without testing anything; far too many would
        // point to a device that keeps asking.
        Assert.InRange(calls, 2, 40);
        for (var call = 0; call < calls; call++)
            Play(step, trouble, call);
    }

    [Fact]
    public void A_call_that_hangs_holds_up_no_child_and_the_next_save_takes_all_along()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
            // The first commit hangs for longer than the three saves take, so each of them finds
            // the cloud busy and must still finish on the device.
            tablet.Cloud.Connection.Delay(1, "commit", TimeSpan.FromMinutes(5));
            foreach (var word in new[] { Spells.The, Spells.A, Spells.I })
            {
                tablet.Do(() => ActivityManager.AddSpellToList(word));
                tablet.Save(0);
                Assert.True(FirestoreManager.IsBusy);
            }

            Assert.Equal("ProfileInfo", tablet.Preferences.GetText("ChangedProgress_0")); // an older version that comes back looks there for what it has to send
            Assert.Equal("Ann: The A I", tablet.Known());
            tablet.Rest();
        }

        // Only one commit was held up, and all three words have arrived: what was saved in the
        // meantime was sent after it.
        Assert.Equal("Ann: The A I", family.KnownElsewhere());
    }

    [Fact]
    public void A_game_that_is_closed_while_it_is_being_sent_is_sent_to_the_end()
    {
        // Not in a using block: the test closes the tablet itself, in the middle of sending.
        var (tablet, isUnderWay) = (family.Start("tablet"), false);
        tablet.Join("Ann");
        tablet.SignUp(family);
        // The request for the family's own document shows that sending has begun but not ended.
        // Closing the game at that moment is the case that is tested.
        tablet.Cloud.Connection.Called += call => isUnderWay |= call.StartsWith("GET", StringComparison.Ordinal) && call.EndsWith(Household.Mail, StringComparison.Ordinal); // it looks before it sends
        tablet.Cloud.Connection.Delay(1, "runQuery", TimeSpan.FromHours(1));
        tablet.Do(LeaderboardManager.GetTribesInfoList); // so the end waits for a moment, and hears of whatever goes wrong
        tablet.Do(() => ActivityManager.AddSpellToList(Spells.The));
        tablet.Do(() => SaveSystem.Instance.Save(0));
        tablet.Until(() => isUnderWay);
        tablet.Dispose();
        Assert.Equal("Ann: The", family.KnownElsewhere());
    }

    /// <summary>He reads what friends may see, and doesn't come to an end: nobody can change it then. Nothing else waits for that.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_holds_on_to_a_child_keeps_none_of_her_games_from_the_account(bool isAccountNew)
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            if (!isAccountNew)
                tablet.SignUp(family);
            tablet.Learn(Spells.The);
            tablet.Do(() => AvatarManager.AvatarData[0].hairID = 3);
            // From here one commit is held and doesn't end. With a new account the hold is in
            // place before signing up, so it meets the first sending of all her games.
            tablet.Cloud.Connection.Hold(1, "commit");
            tablet.Learn(Spells.A, slot: 2);
            if (isAccountNew)
                tablet.SignUp(family);
        }

        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            laptop.Load(2);
            // Both games have to arrive: slot 2 holds the second word, and the hair is what
            // friends would see of her.
            laptop.Do(() => Assert.Equal((2, 3), (ActivityManager.CompletedSpells.Count, AvatarManager.AvatarData[0].hairID)));
            laptop.Learn(Spells.Of); // friends see her as she is again
        }

        // The, A and Of make 3. The number friends see has caught up, though it couldn't be
        // written while it was held.
        Assert.Matches(@"spells\W+stringValue\W+3", File.ReadAllText(family.Files("cloud/documents").Single(file => file.EndsWith("profiles/Ann.json", StringComparison.Ordinal))));
    }

    /// <summary>A game from elsewhere has brought him: his name can't be one of the cloud's. Nobody can mend that; so his brother isn't kept waiting, on any device.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_child_whom_the_account_refuses_keeps_no_brother_out(bool isAccountNew)
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            if (!isAccountNew)
                tablet.SignUp(family);
            tablet.Learn(Spells.The);
            // The slash parts the pieces of a document's path, so this name can't be the name of
            // one document.
            tablet.Join("Tom/Ann");
            tablet.Learn(Spells.A);
            tablet.Join("Ben");
            tablet.Learn(Spells.I);
            if (isAccountNew)
                tablet.SignUp(family);
            Assert.True(tablet.IsSignedIn());
            Assert.Equal("Ann: The, Tom/Ann: A, Ben: I", tablet.Known());
        }

        // Elsewhere he is known by name but without his word, while his brother and sister have
        // theirs.
        Assert.Equal("Ann: The, Tom/Ann: , Ben: I", family.KnownElsewhere());
        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            tablet.TakeOver();
            // On his own device he keeps his word even after the account is taken over again: what
            // the cloud couldn't take isn't wiped by what it has.
            Assert.Equal((true, "Ann: The, Tom/Ann: A, Ben: I"), (tablet.IsSignedIn(), tablet.Known()));
        }

        using (var tablet = family.Start("tablet"))
        {
            // Used as a loop: it checks nothing, but opens both pages, so that the notice about
            // unsent games can appear.
            tablet.Do(() => Assert.All(["GrownUpsMenu", "AccountInfo"], page => tablet.Root.Find(page)!.Shown = true));
            // Waits for either notice, so that a wrong one fails the next line at once instead of
            // running out of time.
            tablet.Until(() => tablet.Root.Find("Unsent")!.Shown || tablet.Root.Find("AllSent")!.Shown);
            Assert.True(tablet.Root.Find("Unsent")!.Shown); // nobody gives the device away
            // A child who can't be sent must not stop the family from deleting the account.
            Assert.True(tablet.DeleteAccount());
        }
    }

    /// <summary>The cloud inside the program lies on a disk, too: a power failure can leave an empty file.</summary>
    [Theory]
    [InlineData("players/mum@home.example.json")]
    [InlineData("profiles/Ann.json")]
    [InlineData("spellsData.json")]
    [InlineData("mainData.json")]
    [InlineData("accounts/mum@home.example.json")]
    public void A_family_s_cloud_mends_itself_where_a_file_of_it_is_damaged(string damaged)
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.SignUp(family);
        }

        // Exactly one file has to match; if the layout of the cloud changes, this fails here
        // instead of damaging nothing.
        File.WriteAllText(family.Files("cloud").Single(file => file.EndsWith(damaged, StringComparison.Ordinal)), "");
        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            tablet.WaitForSignIn();
            // Depending on the damaged file the device may still sign in by itself. If not, the
            // account is made again with the same address and key, and the device has to fill it
            // from its own games.
            if (!tablet.IsSignedIn())
                tablet.Do(() => FirebaseManager.CreateNewUserAccount(Household.Mail, family.Key()));
            tablet.Until(tablet.IsSignedIn);
            tablet.Open("QEV_PlayerHome");
            tablet.GoOn();
            tablet.Learn(Spells.A);
        }

        // The was learned before the damage and A after it. Both have to be there, so the old
        // games were sent again and new ones still go through.
        Assert.Equal("Ann: The A", family.KnownElsewhere());
    }

    /// <summary>So it is on the device itself. The newer save's places go with it: what was taken there would be gone for good.</summary>
    [Fact]
    public void Where_the_cloud_s_last_save_is_damaged_a_new_device_goes_on_with_the_one_before_it()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
            // With this the kettle's being shown is saved with its place, which gives the test
            // something to recognise each save by.
            tablet.Root.Find("Kettle")!.Add(new RememberShown());
            tablet.Learn(Spells.The);
            // Going to another place and saving there makes a save between the first and the last:
            // the one to fall back to, with The and A.
            tablet.Open("QEV_KnightsYard");
            tablet.Learn(Spells.A);
            tablet.Open("QEV_PlayerHome");
            var kettle = tablet.Root.Find("Kettle")!;
            // The place was opened anew, so the kettle is a new object and has to be given this
            // again.
            kettle.Add(new RememberShown());
            kettle.Shown = false;
            // This save holds both the third word and the hidden kettle. If it is lost, both have
            // to go together.
            tablet.Learn(Spells.I);
        }

        Assert.Matches(@"isOn\W+false", File.ReadAllText(InCloud("sceneData_1.json")));
        File.WriteAllText(InCloud("mainData.json"), "");
        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            // The third word is missing because it stood only in the damaged save.
            Assert.Equal("Ann: The A", laptop.Known());
            laptop.GoOn();
            laptop.Learn(Spells.Of);
        }

        // The kettle is shown again. Had the place been kept from the newer save, the child would
        // have neither the word nor the kettle.
        Assert.Matches(@"isOn\W+true", File.ReadAllText(InCloud("sceneData_1.json")));
        Assert.Equal("Ann: The A Of", family.KnownElsewhere());

        // Looks only in the first slot, and expects a single file of that name there.
        string InCloud(string part) => family.Files("cloud/documents").Single(file => file.Contains("saveSlot_0") && file.EndsWith(part, StringComparison.Ordinal));
    }

    /// <summary>The other device would go on with what she begins there: all that she has played would be gone on both.</summary>
    [Fact]
    public void A_child_whose_own_document_is_damaged_does_not_begin_anew_on_a_new_device()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.SignUp(family);
            // A second slot with one word, to show later that the other slot came through
            // unchanged.
            tablet.Learn(Spells.The, slot: 2);
            tablet.Learn(Spells.A);
        }

        File.WriteAllText(family.Files("cloud").Single(file => file.EndsWith("profiles/Ann.json", StringComparison.Ordinal)), "");
        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            laptop.Open("QEV_PlayerHome");
            laptop.Let("Ann");
            // Played on top of what the laptop found. Had Ann begun anew there, the tablet would
            // end up with Of alone.
            laptop.Learn(Spells.Of);
        }

        using var again = family.Start("tablet", isOnTitle: true);
        again.TakeOver();
        // The words from before the damage and the one from the laptop are together again on the
        // first device.
        Assert.Equal("Ann: The A Of", again.Known());
        again.Load(2);
        Assert.Equal([Spells.The], ActivityManager.CompletedSpells);
    }

    [Fact]
    public void A_child_whose_own_document_is_damaged_goes_with_the_account()
    {
        using var tablet = family.Start("tablet");
        tablet.Join("Ann");
        tablet.SignUp(family);
        tablet.Learn(Spells.The);
        File.WriteAllText(family.Files("cloud").Single(file => file.EndsWith("profiles/Ann.json", StringComparison.Ordinal)), "");

        Assert.True(tablet.DeleteAccount());
        // Her other documents have to be found and deleted even though the one that leads to them
        // can't be read.
        Assert.Empty(family.Files("cloud/documents"));
    }

    /// <summary>Does it in a copy of the family's world, with trouble in one of the calls, and then again without. Gives the number of calls.</summary>
    private int Play(string step, string trouble, int troubled)
    {
        // Starting makes its calls before Start returns, so for that step the watch is on from the
        // beginning. For the others it begins after the start.
        var (calls, isWatched, which) = (0, step == "start", "none");
        // The copy keeps the family's own world untouched for the next round. It is declared
        // before the run, so the run is closed first and the folder goes after it.
        using var world = family.Copy();
        using var run = world.Start(step == "come from elsewhere" ? "laptop" : "tablet", connection => connection.Called += call =>
        {
            // The order matters: calls are counted only while the watch is on and only if they
            // belong to the step, since the last condition isn't reached otherwise. With troubled
            // at 2 the third such call is hit, and the count then moves past it, so no second one
            // is.
            if (!isWatched || call.Contains("eventLog") || call.Contains("probe") || call.Contains("remoteValues") || calls++ != troubled)
                return;

            which = call;
            // Cut off or refused, just once, so that the next try of the same call gets through.
            if (trouble == "is cut off")
                connection.CutOff(1, call);
            else
                connection.Fail(1, call);
        });
        isWatched = true;
        switch (step)
        {
            case "sign up":
                run.SignUp(world);
                // Whether or not signing up worked, the device must still know what it knew.
                Expect("Ann: The");
                isWatched = false;
                // The watch is off by now, so the second try is neither counted nor troubled.
                if (!run.IsSignedIn())
                    run.SignUp(world);
                break;
            case "save":
                run.Learn(Spells.A);
                // There is no second try here: the next save, at the end of this method, has to
                // take the missed one along.
                Expect("Ann: The A");
                isWatched = false;
                break;
            case "start":
                Expect("Ann: The");
                isWatched = false;
                run.WaitForSignIn();
                break;
            case "come from elsewhere":
                run.SignIn(world.Key());
                // Either both children are there or only the laptop's own. A half-made sign-in
                // that shows Ann without an account would fail here.
                Expect(run.IsSignedIn() ? "Ann: The, Zoe: I" : "Zoe: I");
                isWatched = false;
                if (!run.IsSignedIn())
                    run.SignIn(world.Key());
                break;
            case "delete":
                if (!run.DeleteAccount())
                {
                    // A deletion that failed must not have taken anything from the device.
                    Expect("Ann: The");
                    isWatched = false;
                    run.WaitForSignIn();
                    // The account may be gone already or still be there. If it is, Ann must be
                    // able to play on with it and be seen elsewhere, as if nobody had tried to
                    // delete it.
                    if (run.IsSignedIn())
                    {
                        run.Learn(Spells.Of);
                        Assert.Equal("Ann: The Of", world.KnownElsewhere());
                        run.TakeOver();
                    }

                    Assert.True(run.DeleteAccount(), which);
                }

                Expect("");
                Assert.False(run.Is(() => FirebaseManager.Instance.IsGrownUpWanted), which);
                Assert.Empty(world.Files("cloud/documents"));
                Assert.Single(world.Files("cloud/accounts"));
                // Returns here because the checks below need an account, and there is none any
                // more.
                return calls;
        }

        Assert.True(run.IsSignedIn(), which);
        run.GoOn();
        run.Learn(Spells.Is);
        // After one more save, device and cloud have to agree on everything, whichever call had
        // failed.
        Assert.Equal(run.Known(), world.KnownElsewhere());
        // Guards against the two agreeing only because both lack the new word.
        Assert.Contains(" Is", run.Known());
        return calls;

        // The troubled call stands on both sides, so it can't make a difference, but the failure
        // message names it.
        void Expect(string known) => Assert.Equal((which, known), (which, run.Known()));
    }
}
