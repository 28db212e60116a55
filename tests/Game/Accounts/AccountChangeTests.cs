/*
 * Plays through what happens to the children's games when a device changes, loses or joins an
 * account. A test builds on one Household, which holds named devices and the cloud that they
 * share; starting a device again under the same name goes on from what its last run left on the
 * disk. Many tests open with Begin, which leaves Ann with the word The on "tablet" under
 * Household.Mail, then cause some trouble and fill in the form with the extensions of FormFilling.
 * Results are compared as text such as "Ann: The A", first on the device, then often through
 * KnownTo or KnownElsewhere, to show that the cloud has them too.
 */
namespace Lumenwise.Tests.Game;

/// <summary>Another account comes to a device. All of it goes through the form, as a parent fills it in.</summary>
public sealed class AccountChangeTests : IDisposable
{
    /// <summary>
    /// Begin makes no account under this address, so a test that wants one there has to make it
    /// first.
    /// </summary>
    private const string Other = "dad@home.example";

    /// <summary>
    /// xUnit makes a new instance of the class for every test case, so no case sees the devices or
    /// mails of another.
    /// </summary>
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    /// <summary>In each case the account lacks what Ann has learned last, and this device can't send it there.</summary>
    [Theory]
    [InlineData("account deleted", Household.Mail)]
    [InlineData("account deleted", Other)]
    [InlineData("key changed", Other)]
    [InlineData("taken over", Other)]
    [InlineData("key file lost", Other)]
    public void What_only_this_device_has_comes_along_into_the_new_account(string trouble, string address)
    {
        Begin();
        using (var laptop = family.Start("laptop"))
        {
            // The laptop only causes the trouble. Where the key file is lost nothing has to happen
            // in the cloud, so it does not sign in.
            if (trouble is not "key file lost")
                laptop.SignIn(family.Key());
            if (trouble == "account deleted")
                Assert.True(laptop.DeleteAccount());
            if (trouble == "taken over")
            {
                // Going on with Ann's game and saving it here makes the laptop the device that
                // plays last, while the tablet is off.
                laptop.GoOn();
                laptop.Save(0);
                laptop.Rest();
            }

            if (trouble == "key changed")
                ChangeKey(laptop);
        }

        // Single throws unless there is exactly one such file, so the case can't pass by deleting
        // nothing.
        if (trouble == "key file lost")
            File.Delete(family.Files("tablet").Single(file => Path.GetFileName(file) == "secrets"));
        // The line is off from the start, so the word A stays on this tablet. That is why "Ann:
        // The A" at the end proves that the games came from here and not from the old account.
        using (var tablet = family.Start("tablet", connection => connection.IsOff = true))
            tablet.Learn(Spells.A);

        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            // Only some of the troubles bring up the question about another device. It is put off,
            // because the form has to be filled in next.
            if (tablet.IsElsewhere())
                tablet.Press("OtherLater");
            tablet.Enter(address);
            // Enter returns either at the key or at this question, depending on the trouble. Where
            // it is asked, it has to name the old account.
            if (tablet.Root.Find("SignInQuestion")!.IsActive)
            {
                Assert.Contains(Household.Mail, tablet.Get<Label>("SignInQuestionText").text);
                tablet.Press("NewGame");
            }

            Assert.Equal("Ann: The A", tablet.Known());
            // This presses "NewAccount" in all five cases. With the first one, Household.Mail
            // itself is registered a second time, after its deletion.
            tablet.TypeMailedKey(family);
            tablet.Until(tablet.IsSignedIn);
            // The second half holds the address only if the game uses it, and is empty otherwise,
            // so one comparison covers the games and the account.
            Assert.Equal(("Ann: The A", address), (tablet.Known(), tablet.Is(() => FirebaseManager.UserName == address) ? address : ""));
        }

        // Read on a device that has not been used before, so the word A can only have come through
        // the cloud.
        Assert.Equal("Ann: The A", KnownTo(address));
    }

    /// <summary>The cloud takes a few seconds, and he thinks better of it meanwhile. The child plays on in his game, with the word that he learns now.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_closes_the_form_keeps_the_game_that_is_played(bool isElsewhere)
    {
        Begin();
        using var tablet = family.Start("tablet");
        tablet.WaitForSignIn();
        if (isElsewhere)
            using (var phone = family.Start("phone"))
            {
                phone.SignIn(family.Key());
                phone.GoOn();
                phone.Learn(Spells.And);
            }

        tablet.Do(() => tablet.Root.Find("SignIn")!.Get<Panel>()!.Open());
        tablet.Advance(0.5);
        // This has to be set before Register sends its request. The answer then takes 6 seconds:
        // the form is closed after 2, the word is learned just after that, and the 10 seconds at
        // the end reach well beyond the answer.
        tablet.Cloud.Connection.Delay(1, "signUp", TimeSpan.FromSeconds(6));
        tablet.Register(Other);
        tablet.Advance(2);
        tablet.Call("CloseSignIn.Button.Click");
        tablet.Advance(0.1);
        tablet.Learn(Spells.Of);
        if (isElsewhere)
            tablet.Do(() => tablet.Root.Find("SignIn")!.Get<Panel>()!.Open()); // it opens again, to tell that somebody plays elsewhere
        tablet.Advance(10);

        // The phone has learned And, yet the same text is expected in both cases: the tablet keeps
        // the game that is being played on it.
        Assert.Equal(("QEV_PlayerHome", "Ann: The Of"), (tablet.Scenes.Current.Name, tablet.Known()));
        // The late answer must not replace the stored account either, or the next start would use
        // the address that he gave up.
        Assert.Contains(Household.Mail, tablet.Preferences.GetText("CredentialInfo"));
    }

    /// <summary>Else it came with a classmate's coins, which lie in the same file, and the children here would move into his family's account.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_key_beside_the_name_is_taken_from_an_older_version(bool wasOlder)
    {
        Begin();
        var key = family.Key();
        using (var laptop = family.Start("laptop"))
        {
            laptop.Join("Tom");
            laptop.Save(0);
            laptop.Preferences.Set("CredentialInfo", $$"""{ "userName": "{{Household.Mail}}", "password": "{{key}}" }""");
        }

        // The laptop's files are put back without device.txt, and that absence alone makes them
        // count as those of an older version. In the other case the files stay as they are.
        if (wasOlder)
            family.Put("laptop", family.Take("laptop").Where(file => Path.GetFileName(file.Key) != "device.txt").ToDictionary());
        using var next = family.Start("laptop", isOnTitle: true);
        next.Rest();
        // With device.txt kept, both halves must fail: no credentials are taken over, and a
        // grown-up is wanted. Without it, one of them holding is enough.
        next.Do(() => Assert.Equal(wasOlder, FirebaseManager.CredentialInfo is not null || FirebaseManager.Instance.IsGrownUpWanted is false));
    }

    [Fact]
    public void A_child_who_stays_behind_goes_when_the_new_key_is_typed_and_has_all_her_coins_when_she_is_back()
    {
        Begin();
        var key = family.Key();
        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            // Both values are planted to be found again later: the coins belong to Ann and have to
            // return with her, the address belongs to the family and has to go.
            tablet.Preferences.Set("Ann coins", 3);
            tablet.Preferences.Set("DelegateEmailAddress", "gran@home.example");
            tablet.Enter(Other);
            Assert.All(["Ann", Household.Mail, Other], named => Assert.Contains(named, tablet.Get<Label>("SignInQuestionText").text));
            tablet.Press("LeaveThem");
            // "LeaveThem" alone removes nobody. Ann goes only when the mailed key has been typed,
            // so closing the game before that loses nothing.
            Assert.Equal("Ann: The", tablet.Known());
        }

        // He has closed the game instead: it was a slip. Another day he means it.
        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            Assert.Equal(("Ann: The", true), (tablet.Known(), tablet.IsSignedIn()));
            tablet.Enter(Other);
            tablet.Press("LeaveThem");
            tablet.TypeMailedKey(family);
            // An empty text means that no child is left on the device. Ann's departure is awaited
            // before Tom joins, so that the two steps don't mix.
            tablet.Until(() => tablet.Known().Length == 0);
            Assert.Equal((false, ""), (tablet.Is(() => Chronicle.IsAgreed), tablet.Preferences.GetText("DelegateEmailAddress"))); // that was the other family's
            tablet.Join("Tom");
            tablet.Until(tablet.IsSignedIn);
            // The key of the old account must be gone from the device as well, which is why it is
            // typed by hand further down.
            Assert.Null(tablet.Cloud.Secrets.Read(Household.Mail));
            tablet.Rest();

            tablet.Enter(Household.Mail);
            // The key kept from the beginning is used, since family.Key() would now give the one
            // mailed to the other address.
            tablet.Get<InputLine>("SignInKey").Text = key;
            tablet.Press("SignInButton");
            tablet.Press("LeaveThem");
            tablet.TakeOver();
            Assert.Equal(("Ann: The", 3), (tablet.Known(), tablet.Preferences.GetInt("Ann coins")));
        }

        // Tom has learned nothing, so the text ends after the colon and the blank. Ann must not
        // appear here, as she was left behind both times.
        Assert.Equal("Tom: ", KnownTo(Other));
    }

    /// <summary>Mum has a new address; or Ann has only been taken into an account by a guest, whose key nobody here has.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_child_comes_along_into_another_account_though_her_own_has_all_of_her_game(bool isNew)
    {
        Begin();
        if (!isNew)
            using (var phone = family.Start("phone"))
            {
                // This fills the other account with a child of its own, so that the tablet has to
                // join two families instead of opening an empty account.
                phone.Join("Tom");
                phone.Learn(Spells.I);
                phone.Register(Other);
                phone.Until(phone.IsSignedIn);
            }

        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            tablet.Enter(Other);
            if (!isNew)
            {
                // Register was called without a key on the phone, and the account then opens with
                // "garden42".
                tablet.Get<InputLine>("SignInKey").Text = "garden42";
                tablet.Press("SignInButton");
            }

            tablet.Press("NewGame");
            if (isNew)
                tablet.TypeMailedKey(family);
            tablet.TakeOver();
            tablet.Until(tablet.IsSignedIn);
            // Tom stands first in the joined list, yet Ann must still be the one who plays: the
            // order of the children doesn't decide that.
            Assert.Equal((isNew ? "Ann: The" : "Tom: I, Ann: The", "Ann"), (tablet.Known(), tablet.Story.ProfileName));
        }
    }

    [Fact]
    public void Who_has_played_without_an_account_joins_the_family_s()
    {
        Begin();
        using (var laptop = family.Start("laptop", isOnTitle: true))
        {
            laptop.Join("Zoe");
            laptop.Open("QEV_PlayerHome");
            laptop.Learn(Spells.I);
            laptop.Do(() => ActivityManager.AddSpellToList(Spells.Of)); // and the game was not saved since
            laptop.Enter(Household.Mail);
            laptop.Get<InputLine>("SignInKey").Text = family.Key();
            laptop.Press("SignInButton");
            // The question comes after the key and before any game is moved, so what she has here
            // is still untouched while it is shown.
            Assert.StartsWith($"Take Zoe along to {Household.Mail}?", laptop.Get<Label>("SignInQuestionText").text);
            Assert.False(laptop.Root.Find("LeaveThem")!.IsActive); // there is no other place for her
            laptop.Press("NewGame");
            laptop.TakeOver();
            Assert.Equal(("Ann: The, Zoe: I Of", true), (laptop.Known(), laptop.IsSignedIn()));
            Assert.Equal("Zoe", laptop.Get<Label>("WhoPlays").text); // she can't read: "Play" still leads into her own game
            laptop.Do(() => Assert.Distinct(ProfileSystemManager.ProfileElementsDataProperty.Select(child => child.profileIconIndex))); // nor would she find herself beside a sister with her picture
        }

        Assert.Equal("Ann: The, Zoe: I Of", family.KnownElsewhere());
    }

    /// <summary>He has a device of his own, and wanted the same knight as his sister. The first time his father thinks better of it, the second time the disk is full.</summary>
    [Fact]
    public void A_brother_who_has_chosen_his_sister_s_knight_stays_another_child()
    {
        Begin();
        using var laptop = BeginNamesake();
        // The coins and the settings file both carry the child's name in their own name. When he
        // is renamed, both have to move with him.
        laptop.Preferences.Set("Ann coins", 5);
        File.WriteAllText(Path.Combine(laptop.DataFolder, "Ann_settings.dat"), "what he has won in a small game");
        Join(laptop);
        Assert.Contains("Both have a Ann.", laptop.Get<Label>("NamesakesText").text);
        Assert.EndsWith("Words learned: 2", laptop.Get<Label>("NamesakeHere").text);
        laptop.Press("CloseNamesakes");
        // Closing the question ends the whole sign-in: his game is as before, nothing is left
        // running, and the account still has only its own Ann.
        Assert.Equal(("Ann: I Of", false, false), (laptop.Known(), laptop.IsSignedIn(), laptop.Is(() => FirebaseManager.IsBusy)));
        Assert.Equal("Ann: The", family.KnownElsewhere());

        // A folder of this name stands where the game would write its trial file, so the write
        // fails as on a full disk.
        var room = Directory.CreateDirectory(Path.Combine(laptop.DataFolder, "room")); // where the game tries whether there is any
        Join(laptop);
        laptop.Press("AnotherChild");
        laptop.Until(() => !laptop.Is(() => FirebaseManager.IsBusy));
        // He must not be renamed halfway: his words and his coins are still under "Ann" after the
        // failed try.
        Assert.Equal(("Ann: I Of", 5, false), (laptop.Known(), laptop.Preferences.GetInt("Ann coins"), laptop.IsSignedIn()));

        // Delete without an argument removes only an empty folder, and throws if anything was
        // written into it.
        room.Delete();
        laptop.Call("SignIn.UserAuthenticationUI.DisableUserAuthenticationUI");
        Join(laptop); // the account has him already: nobody is asked again
        // The game chooses the new name, so it is read from the screen and used in the checks
        // below. Only its length, three words, is fixed.
        var name = laptop.Get<Label>("WhoPlays").text;
        Assert.Equal(($"Ann: The, {name}: I Of", true), (laptop.Known(), laptop.IsSignedIn()));
        Assert.Equal((5, 0), (laptop.Preferences.GetInt($"{name} coins"), laptop.Preferences.GetInt("Ann coins")));
        Assert.Equal(3, name!.Split(' ').Length);
        // Files still being written have to reach the disk before the folder is listed. The list
        // must then hold the new name alone, without a leftover under the old one.
        laptop.Disk.Finish();
        Assert.Equal([$"{name}_settings.dat"], Directory.GetFiles(laptop.DataFolder, "*_settings.dat").Select(Path.GetFileName));
        laptop.Open("QEV_PlayerHome");
        laptop.GoOn();
        laptop.Learn(Spells.To);
        // The laptop is closed before the cloud is read from elsewhere. The using declaration
        // disposes it once more at the end, so Dispose has to bear a second call.
        laptop.Dispose();
        Assert.Equal($"Ann: The, {name}: I Of To", family.KnownElsewhere());
    }

    [Fact]
    public void A_child_who_has_begun_on_two_devices_goes_on_with_the_words_of_both()
    {
        Begin();
        using (var laptop = BeginNamesake())
        {
            Join(laptop);
            laptop.Press("SameChild");
            laptop.Until(laptop.IsSignedIn);
            // The order of the joined words is left open, so they are sorted before they are
            // compared. In ordinal order "Ann:" comes first, then I, Of and The.
            Assert.Equal("Ann: I Of The", string.Join(' ', laptop.Known().Split(' ').Order(StringComparer.Ordinal)));
        }

        // One colon follows each child's name, so two parts mean one child: the two Anns have
        // become one in the cloud as well.
        Assert.Equal(2, family.KnownElsewhere().Split(':').Length);
    }

    [Fact]
    public void On_a_full_disk_no_game_makes_room_for_one_that_can_t_be_written()
    {
        Begin();
        using var laptop = family.Start("laptop", isOnTitle: true);
        laptop.Join("Zoe");
        laptop.Open("QEV_PlayerHome");
        laptop.Learn(Spells.I);
        Directory.CreateDirectory(Path.Combine(laptop.DataFolder, "room")); // where the game tries whether there is any
        laptop.SignIn(family.Key());
        // The key is right, and still the sign-in fails as a whole. Zoe's game stays, because the
        // family's could not have been written in its place.
        Assert.Equal(("Zoe: I", false), (laptop.Known(), laptop.IsSignedIn()));
    }

    [Fact]
    public void Where_the_line_breaks_after_a_new_account_is_made_the_games_follow()
    {
        // Begin is not used here, since the sign-up itself has to break in the middle.
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            tablet.Cloud.Connection.Fail(2, "commit"); // the second is the one without what friends may read
            tablet.SignUp(family);
            tablet.Advance(0.1);
            Assert.Equal((false, "The account is made. The games follow as soon as the network is back."), (tablet.IsSignedIn(), tablet.Get<Label>("SignInAnswer").text));
            // Nothing is typed or tapped between the message and this wait: the device has to send
            // the games by itself.
            tablet.WaitForSignIn();
            Assert.True(tablet.IsSignedIn());
        }

        Assert.Equal("Ann: The", family.KnownElsewhere());
    }

    /// <summary>The old one has got a new key elsewhere. With the new one all is as on any device: the games follow after a broken line, and it finds out when that account is deleted.</summary>
    [Fact]
    public void A_device_that_its_old_account_refuses_lives_with_a_new_one()
    {
        Begin();
        using (var laptop = family.Start("laptop"))
        {
            // The key is changed on the laptop while the tablet is off, so the tablet starts with
            // a key that no longer opens the account.
            laptop.SignIn(family.Key());
            ChangeKey(laptop);
        }

        using var tablet = family.Start("tablet");
        tablet.WaitForSignIn();
        Assert.True(IsGrownUpWanted());
        tablet.Cloud.Connection.Fail(2, "commit");
        tablet.Register(Other);
        tablet.Until(() => !tablet.Is(() => FirebaseManager.IsBusy));
        Assert.False(tablet.IsSignedIn());
        // Forty seconds leave time for another try without anybody's help. Afterwards the device
        // must be signed in and must have stopped asking for a grown-up.
        tablet.Advance(40);
        Assert.Equal((true, false), (tablet.IsSignedIn(), IsGrownUpWanted()));

        using (var phone = family.Start("phone"))
        {
            // Another device deletes the new account, so the tablet can only learn of it from the
            // cloud's answers.
            phone.Do(() => FirebaseManager.Login(Other, "garden42"));
            phone.TakeOver();
            Assert.True(phone.DeleteAccount());
        }

        tablet.Learn(Spells.A);
        tablet.Advance(40);
        Assert.Equal((false, true), (tablet.IsSignedIn(), IsGrownUpWanted()));

        bool IsGrownUpWanted() => tablet.Is(() => FirebaseManager.Instance.IsGrownUpWanted);
    }

    [Fact]
    public void Where_the_cloud_takes_no_games_of_an_account_nobody_is_promised_that_they_follow()
    {
        using var tablet = family.Start("tablet");
        tablet.Join("Ann");
        // A refusal is no broken line: waiting doesn't help. So the answer has to name what to do,
        // and must not say that the games follow.
        tablet.Cloud.Connection.Forbid(1, "documents");
        tablet.SignUp(family);
        tablet.Advance(0.1);
        Assert.Equal((false, "This account needs a new key first. Type its address, and tap “Forgot the key?”."), (tablet.IsSignedIn(), tablet.Get<Label>("SignInAnswer").text));
    }

    [Fact]
    public void Who_types_a_key_before_its_mail_is_read_is_told_to_read_it()
    {
        using var tablet = family.Start("tablet");
        tablet.Do(() =>
        {
            tablet.Root.Find("SignIn")!.Get<Panel>()!.Open();
            // This goes past the form's buttons, with a key that no mail has brought.
            FirebaseManager.CreateNewUserAccount(Household.Mail, "garden42");
        });
        tablet.Until(() => !tablet.Is(() => FirebaseManager.IsBusy));
        Assert.StartsWith("Please open the link in the mail first.", tablet.Get<Label>("SignInAnswer").text);
    }

    [Fact]
    public void A_new_account_takes_the_key_of_its_mail_also_where_the_cloud_has_drawn_it()
    {
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Join("Ann");
        tablet.Enter(Household.Mail);
        // The account appears after the form has looked up the address and before the key is
        // typed, so "NewAccount" meets one that already exists.
        using (var cloud = family.Start("cloud itself"))
            cloud.Register(Household.Mail, "kd47pt93rx"); // behind the link

        // Typed with capitals and a blank, it still has to open the account whose key is
        // "kd47pt93rx".
        tablet.Get<InputLine>("SignInKey").Text = "KD47 pt93rx";
        tablet.Get<Toggle>("Conditions").IsOn = true;
        tablet.Press("NewAccount");
        tablet.TakeOver();
        Assert.Equal(("Ann: ", true, false), (tablet.Known(), tablet.IsSignedIn(), tablet.Is(() => MailedKeys.IsWaitedFor(EmailType.SecretKeyForNewUser, Household.Mail))));
    }

    [Fact]
    public void An_account_that_has_lost_its_documents_gets_them_again()
    {
        Begin();
        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            // Only the last step of the deletion fails. The documents are gone by then, while the
            // account and its key remain, and that is the state the tablet finds.
            laptop.Cloud.Connection.Fail(1, "accounts:delete");
            Assert.False(laptop.DeleteAccount());
        }

        Assert.Empty(family.Files("cloud/documents"));
        using (var tablet = family.Start("tablet"))
        {
            tablet.WaitForSignIn();
            Assert.True(tablet.IsSignedIn());
            tablet.Learn(Spells.A);
        }

        Assert.Equal("Ann: The A", family.KnownElsewhere());
    }

    [Fact]
    public void Nothing_more_is_logged_under_the_address_of_an_account_that_was_deleted_elsewhere()
    {
        Begin();
        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            Assert.True(laptop.DeleteAccount());
        }

        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.WaitForSignIn();
        tablet.Open("QEV_PlayerHome");
        // The account was deleted while the tablet was off, so its address may still be known here
        // when this event is told.
        tablet.Do(() => FirebaseManager.SetFirebaseData("Spell", "A", "SpellAwakened", "None", "None", EventTypes.Activity));
        tablet.Rest();
        // Inside the text a null becomes empty, so an event without an address and one with an
        // empty address both pass.
        Assert.Equal("", $"{family.Events()[^1]["emailID"]}");
        Assert.DoesNotContain(family.Events(), told => $"{told["emailID"]}" == Household.Mail);
    }

    [Fact]
    public void A_new_key_is_known_at_the_next_start_too()
    {
        Begin();
        // ChangeKey signs in with the new key, and then the run ends. The next one has only what
        // was stored, and the key from Begin would be refused.
        using (var tablet = family.Start("tablet"))
            ChangeKey(tablet);

        using var nextDay = family.Start("tablet");
        nextDay.WaitForSignIn();
        Assert.True(nextDay.IsSignedIn());
    }

    [Fact]
    public void Whoever_taps_again_while_a_game_is_on_its_way_gets_that_game()
    {
        Begin();
        using (var phone = family.Start("phone", isOnTitle: true))
        {
            phone.Join("Tom");
            phone.Open("QEV_PlayerHome");
            phone.Learn(Spells.I);
            phone.Enter(Other);
            phone.TypeMailedKey(family);
            phone.Until(phone.IsSignedIn);
            phone.Rest();
        }

        // The newest mail is the one that went to Other, so this is the key of Tom's account.
        var key = family.Key();
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Enter(Other);
        tablet.Get<InputLine>("SignInKey").Text = key;
        tablet.Press("SignInButton");
        // Press lets half a second pass. With a delay of 2 seconds, the second tap on
        // "SignInButton" therefore comes while the game asked for by the first is still on its
        // way.
        tablet.Cloud.Connection.Delay(1, $"players/{Other}", TimeSpan.FromSeconds(2));
        tablet.Press("LeaveThem");
        tablet.Press("SignInButton");
        tablet.TakeOver();
        Assert.Equal(("Tom: I", true, Other, false), (tablet.Known(), tablet.IsSignedIn(), tablet.Cloud.Accounts.Mail, tablet.Root.Find("SignInQuestion")!.IsActive));
    }

    /// <summary>Both ways look alike to her, and she takes the one for a new account.</summary>
    [Theory]
    [InlineData("types her key first")]
    [InlineData("types her key")]
    [InlineData("types the key of the newest mail")]
    public void Where_the_service_doesn_t_tell_who_has_an_account_the_form_still_leads_in(string how)
    {
        Begin();
        // Kept before the form is used, because family.Key() goes by the newest mail, and
        // "NewAccount" may send another. The cases below differ in which of the two keys is typed.
        var key = family.Key();
        using var laptop = family.Start("laptop", isOnTitle: true);
        laptop.Cloud.Local.IsDiscreet = true;
        laptop.Join("Zoe");
        laptop.Enter(Household.Mail);
        if (how != "types her key first")
            laptop.Press("NewAccount");
        laptop.Get<Toggle>("Conditions").IsOn = true;
        laptop.Get<InputLine>("SignInKey").Text = how == "types the key of the newest mail" ? family.Key() : key;
        laptop.Press("NewAccount");
        // Only on this way has "NewAccount" not been pressed before, so only here the question
        // about Zoe is still to be answered.
        if (how == "types her key first")
            laptop.Press("NewGame");
        laptop.TakeOver();
        Assert.Equal(("Ann: The, Zoe: ", true), (laptop.Known(), laptop.IsSignedIn()));

        // Nobody knows whether this address has an account. So nobody says it.
        laptop.Do(() => laptop.Root.Find("SignIn")!.Get<Panel>()!.Open());
        laptop.Enter(Other);
        laptop.Press("NewAccount");
        Assert.StartsWith("Take Ann and Zoe along", laptop.Get<Label>("SignInQuestionText").text);
        laptop.Press("CheckAddress");

        // The last answer of a deletion is lost: the next try brings it to its end.
        laptop.Cloud.Connection.CutOff(1, "accounts:delete");
        laptop.WaitForSignIn();
        Assert.False(laptop.DeleteAccount());
        // The first deletion was carried out although its answer got lost. The second therefore
        // meets an account that is already gone, and has to count that as success.
        Assert.True(laptop.DeleteAccount());
        Assert.Equal((0, 1), (family.Files("cloud/documents").Length, family.Files("cloud/accounts").Length));
    }

    [Fact]
    public void Where_the_service_doesn_t_tell_who_has_an_account_nothing_is_said_that_may_be_wrong()
    {
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Cloud.Local.IsDiscreet = true;
        tablet.Join("Ann");
        tablet.Enter(Household.Mail);
        Assert.True(tablet.Root.Find("NoAccountYet")!.IsActive);
        tablet.Get<InputLine>("SignInKey").Text = "her own password";
        Assert.StartsWith("No account opens with this", After("SignInButton"));
        tablet.Press("KeyForgotten");
        Assert.Contains("No account yet?", After("ForgotHelp"));
        tablet.Get<InputLine>("ForgotMail").Text = Household.Mail;
        Assert.StartsWith($"If {Household.Mail} has an account", After("SendKey"));
        // The answer says "if", and indeed nothing was mailed, as the address has no account. The
        // form must not tell the difference.
        Assert.Empty(family.Files("cloud/outbox"));

        tablet.Press("BackToSignIn");
        Assert.StartsWith("An email has been sent", After("NewAccount"));
        // "her own password" stood in the line when "NewAccount" was pressed. It was not taken as
        // a key: one mail went out and the line was emptied for the key that it brings.
        Assert.Equal(("", 1), (tablet.Get<InputLine>("SignInKey").Text, family.Files("cloud/outbox").Length));
        tablet.Get<Toggle>("Conditions").IsOn = true;
        tablet.Get<InputLine>("SignInKey").Text = "her own password";
        Assert.Equal("Entered secret key is invalid", After("NewAccount"));

        // She comes back from her mails, and takes the other button.
        tablet.Do(tablet.Root.Find("SignIn")!.Get<Panel>()!.Close);
        tablet.Advance(1);
        tablet.Do(() => tablet.Root.Find("SignIn")!.Get<Panel>()!.Open());
        tablet.Enter(Household.Mail);
        tablet.Get<InputLine>("SignInKey").Text = family.Key();
        Assert.StartsWith("We have mailed a key", After("SignInButton"));
        tablet.Get<Toggle>("Conditions").IsOn = true;
        tablet.Get<InputLine>("SignInKey").Text = "her own password";
        // The first of these requests passes and the second fails. The mailed key must still be
        // good after that, as the next lines use it again.
        tablet.Cloud.Connection.Fail(2, "signInWithPassword");
        Assert.Equal("Something went wrong", After("NewAccount"));
        tablet.TypeMailedKey(family);
        tablet.Until(tablet.IsSignedIn);

        string After(string button)
        {
            // Waits until the cloud has answered, so the text returned is the result and not a
            // message about work in progress.
            tablet.Press(button);
            tablet.Until(() => !tablet.Is(() => FirebaseManager.IsBusy));
            return tablet.Get<Label>("SignInAnswer").text!;
        }
    }

    /// <summary>At each moment at which something has changed on its disk, the device begins anew, and whoever is there plays on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_power_can_fail_at_any_moment_in_which_a_device_changes_its_account(bool makesRoom)
    {
        const string otherKey = "garden42";
        Begin();
        var key = family.Key();
        // The other account gets Tom with the word A, so that each of the two accounts has a game
        // that could be lost or mixed up.
        using (var laptop = family.Start("laptop"))
        {
            laptop.Join("Tom");
            laptop.Learn(Spells.A);
            laptop.Register(Other, otherKey);
            laptop.Until(laptop.IsSignedIn);
        }

        using var tablet = family.Start("tablet", isOnTitle: true);
        var moments = new HashSet<string>();
        // The same tablet goes from the family's account to the other one, back again, and at last
        // to an address without an account.
        foreach (var (address, itsKey) in new[] { (Other, otherKey), (Household.Mail, key), ("new@home.example", "meadow12") })
        {
            if (address == "new@home.example")
                tablet.Register(address, itsKey, makesRoom);
            else
                tablet.Do(() => FirebaseManager.Login(address, itsKey, makesRoom));
            for (var isOver = false; !isOver;)
            {
                tablet.Frame(0.02);
                // The disk is brought to rest after each short frame, so what is compared is a
                // finished state between two steps.
                tablet.Disk.Finish();
                if (tablet.IsElsewhere())
                    tablet.Call("OtherOk.Button.Click");
                // The end is noted before the state is examined, so the last state of a change is
                // still played on.
                isOver = !tablet.Is(() => FirebaseManager.IsBusy);
                // Add returns true only for a state not seen before, so the costly trial below
                // runs once for each.
                if (moments.Add(family.OnDisk("tablet")))
                    PlayOn(address);
            }
        }

        // At least 4 states prove that the loop has really caught the device between steps.
        // Without this the test could pass having tried nothing.
        Assert.InRange(moments.Count, 4, 200);

        void PlayOn(string address)
        {
            // The trial runs on a copy of the whole household, so the tablet in the loop goes on
            // undisturbed by what is learned or sent here.
            using var world = family.Copy();
            using (var again = world.Start("tablet", isOnTitle: true))
            {
                again.WaitForSignIn();
                if (!again.IsSignedIn())
                    again.SignIn(key);
                // The device may have come up without a child, and then there is nobody who could
                // go on.
                if (again.Known().Length > 0)
                {
                    again.Open("QEV_PlayerHome");
                    again.GoOn();
                    again.Learn(Spells.Of);
                }
            }

            // The number of the state and the address stand on both sides, only to show in a
            // failure where it happened. StartsWith allows for the word Of, which may have been
            // added just now.
            Assert.StartsWith($"{moments.Count} {address} Ann: The", $"{moments.Count} {address} {Known(Household.Mail, key)}");
            Assert.StartsWith($"{moments.Count} {address} Tom: A", $"{moments.Count} {address} {Known(Other, otherKey)}");

            string Known(string mail, string itsKey)
            {
                // The device is named after the address, so it has no files yet and shows what the
                // cloud alone knows.
                using var run = world.Start(mail);
                run.Do(() => FirebaseManager.Login(mail, itsKey));
                run.TakeOver();
                return run.Known();
            }
        }
    }

    /// <summary>
    /// Leaves the tablet switched off. A test that starts "tablet" again finds Ann, the word The
    /// and the stored sign-in on its disk.
    /// </summary>
    private void Begin()
    {
        using var tablet = family.Start("tablet");
        tablet.Join("Ann");
        tablet.Learn(Spells.The);
        tablet.SignUp(family);
    }

    /// <summary>
    /// Asks for a new key by mail, waits half a second for it and signs in with the newest one. It
    /// works for Household.Mail alone, and checks its own success so that a later failure isn't
    /// blamed on the test's subject.
    /// </summary>
    private void ChangeKey(Run run)
    {
        run.Do(() => FirebaseManager.CheckAuthAndFetchSecretKey(Household.Mail));
        run.Advance(0.5);
        run.SignIn(family.Key());
        Assert.True(run.IsSignedIn());
    }

    /// <summary>Somebody whose name is Ann, too, as far as the game knows.</summary>
    private Run BeginNamesake()
    {
        var laptop = family.Start("laptop", isOnTitle: true);
        laptop.Join("Ann");
        laptop.Open("QEV_PlayerHome");
        laptop.Learn(Spells.I);
        laptop.Learn(Spells.Of);
        laptop.Open("QEV_Existence");
        return laptop;
    }

    /// <summary>A parent takes who plays here along into the family's account, until he is asked about them.</summary>
    private void Join(Run run)
    {
        run.Enter(Household.Mail);
        run.Get<InputLine>("SignInKey").Text = family.Key();
        run.Press("SignInButton");
        run.Press("NewGame");
        // Three things can come first: the word that somebody plays elsewhere, the question who is
        // who, or the end of the sign-in. After the first is confirmed, the wait is repeated for
        // the other two, so the caller has to check which of them it got.
        run.Until(() => run.IsElsewhere() || run.IsAskedWhoIsWho() || !run.Is(() => FirebaseManager.IsBusy));
        if (run.IsElsewhere())
            run.Press("OtherOk");
        run.Until(() => run.IsAskedWhoIsWho() || !run.Is(() => FirebaseManager.IsBusy));
    }

    /// <summary>
    /// Signs in with the key of the newest mail, so it only works if that mail went to this
    /// address.
    /// </summary>
    private string KnownTo(string address)
    {
        using var run = family.Start("elsewhere");
        run.Do(() => FirebaseManager.Login(address, family.Key()));
        run.TakeOver();
        Assert.True(run.IsSignedIn());
        return run.Known();
    }

    /// <summary>She comes on Friday; on Wednesday her father says "Not now", as nobody plays there yet.</summary>
    [Fact]
    public void Who_prepares_a_device_has_signed_in_for_the_child_who_comes_later()
    {
        // Begin is not used, because this device has to stay on: that is why the father is told
        // that somebody plays elsewhere.
        using var home = family.Start("home");
        home.Join("Ann");
        home.Learn(Spells.The);
        home.SignUp(family);
        using (var dads = family.Start("dads", isOnTitle: true))
        {
            dads.Do(() => FirebaseManager.Login(Household.Mail, family.Key()));
            dads.Until(dads.IsElsewhere);
            dads.Press("OtherLater");
            dads.Advance(1);
        }

        // The same device starts again, and no key is typed this time: putting off the question
        // must have kept his sign-in.
        using var friday = family.Start("dads", isOnTitle: true);
        friday.WaitForSignIn();
        friday.TakeOver();
        Assert.Equal("Ann: The", friday.Known());
    }
}

/// <summary>
/// These steps do what a hand would do at the form, and wait for the cloud where the form does.
/// They let time pass, which counts in tests that delay an answer.
/// </summary>
internal static class FormFilling
{
    public static void Press(this Run run, string button)
    {
        run.Until(() => run.Root.Find(button)!.IsActive); // the cloud has asked for it, perhaps, and takes its time
        run.Call($"{button}.Button.Click");
        // Tests that time an answer have to reckon with this half second after a tap.
        run.Advance(0.5);
    }

    /// <summary>Somebody on the list of those who play here says that it is he.</summary>
    public static void PressFace(this Run run, int number)
    {
        // The number counts the rows from 0. Only one short frame passes here, so a caller can
        // still see what happens right after the tap.
        run.Do(() => run.Root.Find("ProfilesRows")!.Children[number].Get<Button>()!.Click());
        run.Frame(0.02);
    }

    /// <summary>Opens the form and types an address, until the form says what to do next.</summary>
    public static void Enter(this Run run, string address)
    {
        run.Do(() => run.Root.Find("SignIn")!.Get<Panel>()!.Open());
        // The address is typed only once the game knows that it is online, as the next step asks
        // the cloud.
        run.Until(() => NetworkStatusManager.IsInternetConnected);
        run.Get<InputLine>("SignInMail").Text = address;
        run.Press("SignInNext");
        // Either the key can be typed now, or the form first asks about the children here. The
        // caller has to be ready for both.
        run.Until(() => run.Root.Find("SignInKey")!.IsActive || run.Root.Find("SignInQuestion")!.IsActive);
        run.Advance(0.5);
    }

    /// <summary>The mail has come: the key is typed, the terms are accepted.</summary>
    public static void TypeMailedKey(this Run run, Household family)
    {
        // The key and the accepted terms have to be in place before the button is pressed. It
        // doesn't wait for the account, so callers follow it with a wait of their own.
        run.Get<InputLine>("SignInKey").Text = family.Key();
        run.Get<Toggle>("Conditions").IsOn = true;
        run.Press("NewAccount");
    }
}
