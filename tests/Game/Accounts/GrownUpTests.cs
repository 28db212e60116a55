/*
 * Plays the grown-ups' pages of the game from the outside and checks what they answer, store, mail
 * and show: addresses confirmed by key, accounts deleted, devices given away or emptied, and
 * warnings when the cloud refuses. Some tests start a run in the temporary folder, with a cloud
 * made of files beside it, and read the mails from its outbox. The others take a Household, whose
 * devices are started again and again by name, so that what one run leaves behind is what the next
 * one finds. Pages are driven through the run, and time passes there when a test advances it or
 * waits for a condition, so the order of the steps is part of what is tested.
 */
using System.Text.RegularExpressions;
using Lumenwise.Game.Accounts.GrownUps;

namespace Lumenwise.Tests.Game;

/// <summary>What parents do behind their door.</summary>
public sealed class GrownUpTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object of this class for each test case, so each case gets an empty folder
    /// and no mail or preference of another one.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// Holds one file for each mail sent, so counting files counts mails. The path must agree with
    /// the cloud folder that Start hands to the game.
    /// </summary>
    private string Outbox => Path.Combine(folder, "cloud", "outbox");

    /// <summary>
    /// Comes after the test method, whose own using has closed the run by then, so the folder is
    /// deleted when the game is done with it.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_parents_address_is_taken_once_the_key_has_come_back_from_it()
    {
        using var run = Start("GrownUpsMenu", "ParentMailButton");
        Assert.Equal("Please enter your email", Press("SendKey"));
        Type("KeyMail", "mum");
        // ConfirmKey judges the address before the key: while the address is wrong, nothing is
        // said about the key line, which is still empty here.
        Assert.Equal("Entered e-mail is not valid", Press("ConfirmKey"));
        Type("KeyMail", "Mum@Home.example");
        Assert.Equal("Please Enter Your Secret Key", Press("ConfirmKey"));
        Type("TypedKey", "12");
        Assert.Equal("Invalid Secret Key", Press("ConfirmKey"));

        // A mail that failed must not start the waiting time: the next press, a tenth of a second
        // later, has to send. After a mail that did leave, the same quick press sends nothing.
        run.Cloud.Connection.IsOff = true;
        Assert.Equal("Please Try Again", Press("SendKey"));
        run.Cloud.Connection.IsOff = false;
        Assert.Equal("Mail sent to Mum@Home.example", Press("SendKey"));
        var key = LastKey();
        Press("SendKey"); // too soon
        Assert.Single(Directory.GetFiles(Outbox));
        // Together with the tenth of a second in each Press this is long enough for another mail.
        run.Advance(3.1);
        Press("SendKey");
        // Two mails, one key: a second mail to the same address repeats it, so a parent may copy
        // it from either.
        Assert.Equal((2, key), (Directory.GetFiles(Outbox).Length, LastKey()));

        // Whoever has read one mailbox doesn't own another one.
        Type("KeyMail", "other@home.example");
        Type("TypedKey", key);
        Assert.StartsWith("This key went to another address", Press("ConfirmKey"));
        // The refusal must come before anything is stored, not after.
        Assert.Equal("", run.Preferences.GetText("DelegateEmailAddress"));

        Type("KeyMail", "Mum@Home.example");
        // The address is typed again first, since the key counts for the address it was mailed to.
        // Capitals in a mailed key make no difference.
        Type("TypedKey", key.ToUpperInvariant());
        Press("ConfirmKey");
        Assert.Equal("Mum@Home.example", run.Preferences.GetText("DelegateEmailAddress"));
        Assert.Equal(("Mum@Home.example", false), (run.Get<Label>("ParentAddress").text, run.Root.Find("ParentMailForm")!.Shown));
        // Whoever can read the log could otherwise confirm an address without its mailbox.
        Assert.DoesNotContain(run.Log.Lines, line => $"{line}".Contains(key));
        run.Advance(0.2);
        // The event reaches the file a moment after the press, hence the wait. Single also fails
        // if the refused tries before had left an event, or if the accepted one had left two.
        Assert.Contains("\"delegateEmailID\":\"Mum@Home.example\"", File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl")).Single(line => line.Contains("EmailVerified")));

        // The class name is needed: inside this method a plain Press means this local function,
        // which takes the button alone.
        string Press(string button) => GrownUpTests.Press(run, button);
        void Type(string line, string text) => run.Get<InputLine>(line).Text = text;
    }

    [Fact]
    public void An_address_is_confirmed_without_an_account_once_the_terms_are_accepted()
    {
        // Address and key come from this file, written before the game starts. SendKey isn't
        // pressed in this test, so no mail is involved.
        File.WriteAllText(Path.Combine(folder, "cloud.json"), """{ "credential_id": "maker@home.example", "credential_key": "Open Sesame" }""");
        using var run = Start("ConfirmMail");
        run.Get<InputLine>("KeyMail").Text = "maker@home.example";
        // Differs from the key in the file by its capitals alone and is refused. This key is
        // compared exactly, unlike a mailed one.
        run.Get<InputLine>("TypedKey").Text = "open sesame";
        Assert.Equal("Invalid Secret Key", Press(run, "ConfirmKey"));
        run.Get<InputLine>("TypedKey").Text = "Open Sesame";
        // The terms are asked for after the key has proved right; with the wrong key above, the
        // answer was about the key although the terms weren't accepted then either.
        Assert.Equal("Please Accept Our Terms and Conditions ", Press(run, "ConfirmKey"));
        Assert.Equal((false, ""), (run.Story.IsEmailConfirmed, run.Story.EmailAddress));

        run.Get<Toggle>("AcceptConditions").IsOn = true;
        Press(run, "ConfirmKey");
        // The address has to be in the running story and in the preferences as well.
        Assert.Equal((true, "maker@home.example", "maker@home.example"), (run.Story.IsEmailConfirmed, run.Story.EmailAddress, run.Preferences.GetText("EmailAddress")));
        Assert.False(run.Root.Find("ConfirmMail")!.Shown);
        // Shown a second time, the page must fill in the confirmed address by itself and say what
        // it is worth.
        run.Do(() => run.Root.Find("ConfirmMail")!.Shown = true);
        Assert.Equal(("maker@home.example", "maker@home.example is confirmed. That is no account: without one, the game is on this device alone."), (run.Get<InputLine>("KeyMail").Text, run.Get<Label>("AnswerText").text));
    }

    [Fact]
    public void Where_no_mail_can_be_sent_nobody_waits_for_one()
    {
        // Started without the cloud that Start would pass in. SendKey then answers with the path
        // of the outbox, so the key can be fetched from the folder by hand.
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Do(() => run.Root.Find("ConfirmMail")!.Shown = true);
        run.Get<InputLine>("KeyMail").Text = "mum@home.example";
        var answer = Press(run, "SendKey");
        Assert.Contains(Outbox, answer);
        run.Do(() => GrownUpLock.Open("mum@home.example", "Delete it?", "Delete", () => { }));
        run.Call("LockKey/SendKey.Button.Click");
        // The lock, and the sign-in form further down, must give word for word the answer of the
        // first page. They need time for it, so the test waits instead of reading at once.
        run.Until(() => run.Get<Label>("LockAnswer/AnswerText").text == answer);

        run.Do(() => run.Root.Find("SignIn")!.Shown = true);
        Assert.StartsWith("This game has no cloud yet.", run.Get<Label>("SignInWhyText").text);
        // Assert.All serves as a loop here: it opens the pages in this order and names the one
        // that fails.
        run.Do(() => Assert.All(["GrownUpsMenu", "AccountInfo", "SignOutQuestion", "GiveAway"], page => run.Root.Find(page)!.Shown = true));
        Assert.False(run.Root.Find("EmptyDevice")!.Shown); // its account lies beside the game, with the mails: only the whole folder has all of it
        run.Do(() => run.Root.Find("GrownUpsMenu")!.Shown = false);
        run.Get<InputLine>("SignInMail").Text = "mum@home.example";
        run.Call("SignInNext.Button.Click");
        run.Until(() => run.Get<Label>("SignInAnswer").text == answer);
        run.Advance(5);
        Assert.Equal(answer, run.Get<Label>("SignInAnswer").text); // somebody has to copy it
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_without_accounts_offers_none(bool hasAccounts)
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        // Set before the pages are shown, so that they open with the value under test.
        run.Newest<FirebaseManager>()!.firebaseLogin = hasAccounts;
        run.Do(() => Assert.All(["GrownUpsMenu", "AdventuresMenu", "TribesPage"], page => run.Root.Find(page)!.Shown = true));

        Assert.All(["AccountButton", "ParentMailButton", "ConfirmMailButton"], offer => Assert.Equal(hasAccounts, run.Root.Find(offer)!.Shown));
        Assert.Equal(hasAccounts, run.Get<Label>("OptionsAnswers").text!.Contains("An account can be deleted."));
        // The pattern is false for null as well as for an empty text, so either counts as saying
        // nothing.
        Assert.Equal((hasAccounts, hasAccounts), (run.Get<Label>("WayText").text is { Length: > 0 }, run.Root.Find("WayEar")!.Shown)); // nor is a child sent to ask for one
    }

    /// <summary>
    /// Without a host there are no pages to link to, so the text speaks of the address alone. With
    /// one it has to begin with the link. Both forms that ask for consent are checked.
    /// </summary>
    [Theory]
    [InlineData("", "I agree: this address")]
    [InlineData("www.example.com", "I accept the <link=Terms and conditions>")]
    public void Nobody_agrees_to_pages_that_can_not_be_read(string host, string text)
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Newest<WebSite>()!.host = host;
        run.Do(() => Assert.All(["ConfirmMail", "SignIn"], screen => run.Root.Find(screen)!.Shown = true));
        Assert.All(["ConfirmConditions", "ConditionText"], label => Assert.StartsWith(text, run.Get<Label>(label).text));
    }

    [Fact]
    public void The_page_of_an_account_hides_the_one_behind_it()
    {
        // No button is named, so Start opens the menu and presses nothing; the account's page then
        // opens over it.
        using var run = Start("GrownUpsMenu");
        run.Do(() => run.Root.Find("AccountInfo")!.Shown = true);
        run.Advance(0.1);

        // A point near the corner, beside the page. What is found there must be the shade that
        // belongs to AccountInfo; otherwise a tap next to the page would reach the menu behind.
        var beside = run.Pointing.Find(new Vector2(20, 20))!;
        Assert.Equal(("AccountInfo", true), (beside.Parent!.Name, beside.Get<Shade>() is not null));
    }

    [Fact]
    public void The_question_before_an_account_goes_has_room_for_a_whole_party()
    {
        // Twelve long names besides Ann's. The question names her and the guests 1 to 4 and only
        // counts the rest: 12 - 4 = 8 more.
        const int guests = 12;
        using var family = new Household();
        using var run = family.Start("tablet");
        run.Join("Ann");
        for (var guest = 1; guest <= guests; guest++)
            run.Do(() => ProfileSystemManager.AddProfileToList(new() { profileName = $"Amazing Strawberry Pomegranate {guest}" }));
        run.Do(() => run.Root.Find("DeleteAccount")!.Shown = true);

        Assert.Contains("the games of Ann, ", run.Get<Label>("DeleteText").text);
        Assert.Contains(" Pomegranate 4 and 8 more are gone", run.Get<Label>("DeleteText").text);
    }

    [Fact]
    public void An_account_is_deleted_only_by_who_reads_its_mail()
    {
        using var family = new Household();
        using var run = family.Start("tablet");
        run.Join("Ann");
        run.SignUp(family);
        // The key that made the account. It is tried on the lock below and must not open it,
        // because deleting needs a key mailed for that purpose.
        var accountsKey = family.Key();
        run.Do(() => run.Root.Find("GrownUpsMenu")!.Shown = true);
        Ask();
        var line = run.Get<InputLine>("LockKey/TypedKey");
        Assert.False(run.Get<InputLine>("LockKey/KeyMail").CanBeUsed); // or a friend's mail would do
        // Nothing, half an address, the whole address and the sign-up key. The entry is also the
        // message of the assertion, so a failure tells which one opened the lock.
        foreach (var typed in new[] { "", "mum", Household.Mail, accountsKey })
            Assert.False(Opens(typed), typed);

        // A sister has looked on as the key was typed. It is worth nothing for her.
        var lost = run.Cloud.Connection;
        // One failing commit lets the lock open but the deletion fail. The account is still there
        // afterwards, with a key that has been used.
        lost.Fail(1, "commit");
        run.Unlock(family);
        var key = family.Key();
        Answer("The account could not be deleted. Please try again later.");
        // Closing the menu ends what the key allowed. The next Ask therefore meets the lock again,
        // and the used key no longer opens it.
        run.Do(() => run.Root.Find("GrownUpsMenu")!.Shown = false);
        run.Advance(0.1);
        Ask();
        Assert.False(Opens(key));
        run.Press("CloseLock");
        run.Press("DeleteNow");
        Assert.Equal("", line.Text); // nor does anybody find a key there

        // Her mother isn't asked again while she is there, even if it fails.
        lost.Fail(1, "commit");
        run.Do(() => run.Root.Find("GrownUpsMenu")!.Shown = true);
        run.Unlock(family);
        Answer("The account could not be deleted. Please try again later.");
        // No Unlock between this Ask and its answer: the menu has stayed open since the last key,
        // so the second try goes straight to the deletion.
        Ask();
        Answer("Account deletion has been completed successfully");
        run.Do(() => run.Root.Find("GrownUpsMenu")!.Shown = true);
        // With the account gone there is nothing left to protect, so the answer comes without a
        // key. The question still names Ann, whose game is on the device.
        Ask();
        Answer("There is no account to delete");

        // Goes from the question to the last button. What follows depends on the moment: the lock,
        // or the answer if a key still counts or no account is left.
        void Ask()
        {
            run.Do(() => run.Root.Find("DeleteAccount")!.Shown = true);
            Assert.Contains("Ann", run.Get<Label>("DeleteText").text); // whose game goes
            run.Press("DeleteYes");
            run.Press("DeleteNow");
        }

        // A wrong key leaves the lock on the screen, ready for the next entry, so the lock's
        // absence is the sign of success.
        bool Opens(string typed)
        {
            line.Text = typed;
            run.Press("LockKey/ConfirmKey");
            return !run.Root.Find("GrownUpLock")!.IsActive;
        }

        // Waits, since the answer can come some time after the press, and then closes it for the
        // next step.
        void Answer(string text)
        {
            run.Until(() => run.Get<Label>("DeleteAnswer").text == text);
            run.Press("DeleteAnswerOk");
        }
    }

    [Fact]
    public void A_family_with_an_account_writes_to_the_makers_from_its_address()
    {
        using var family = new Household();
        using var run = family.Start("tablet");
        run.Join("Ann");
        run.SignUp(family);
        // The account's address must go on counting for this device when nobody is signed in.
        run.Do(FirebaseManager.SignOutUser); // the child has been there, too
        run.Do(() => run.Root.Find("BugReport")!.Shown = true);
        run.Press("WriteReport");
        var (line, photos) = (run.Get<InputLine>("ReporterMail"), run.Get<Button>("OtherPicture"));
        run.Get<InputLine>("ReportText").Text = "k w";
        run.Do(() => line.Text = "x3@2.jp"); // as a child has typed it who drummed on the keys
        run.Press("SendReport");
        Assert.Equal((false, true), (photos.CanBeUsed, run.Root.Find("NoAddress")!.IsActive));
        run.Do(() => run.Preferences.Set("DelegateEmailAddress", "dad@home.example"));
        run.Do(() => line.Text = "dad@home.example"); // a confirmed one: hers may be dead, and somebody has to write that
        Assert.True(photos.CanBeUsed);
        // Other capitals and a blank at the end must not turn the account's address into an
        // unknown one.
        run.Do(() => line.Text = "Mum@Home.example "); // as a child does who has read it on the page of the account
        Assert.True(photos.CanBeUsed);
        run.Press("OtherPicture");
        // A usable button is not yet an open page: the pictures stay hidden until the lock has
        // been opened with a mailed key.
        Assert.False(run.Root.Find("ReportPictures")!.Shown);
        run.Unlock(family);
        Assert.True(run.Root.Find("ReportPictures")!.Shown);
    }

    [Fact]
    public void Whoever_makes_an_account_for_her_address_keeps_that_of_the_other_parent()
    {
        using var family = new Household();
        using var run = family.Start("tablet");
        run.Join("Ann");
        // The capitals differ from those of the address that signs up, so a comparison letter by
        // letter would take them for two people.
        run.Do(() => run.Preferences.Set("EmailAddress", "Mum@Home.example")); // as she has typed it when she confirmed it
        run.Do(() => run.Preferences.Set("DelegateEmailAddress", "dad@home.example"));
        run.SignUp(family);
        // Read any earlier, the preference could look untouched just because the sign-up hadn't
        // finished.
        run.Until(run.IsSignedIn);
        Assert.Equal("dad@home.example", run.Preferences.GetText("DelegateEmailAddress"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_door_glows_only_for_an_account_that_needs_a_grown_up(bool hasAccount)
    {
        using var family = new Household();
        using (var run = family.Start("tablet"))
        {
            run.Join("Ann");
            if (hasAccount)
                run.SignUp(family);
        }

        Assert.False(IsWanted());
        // A run of its own that loses the secrets and ends, so that the next start has to do
        // without them. Where there was no account, the same loss must not call for anybody.
        using (var run = family.Start("tablet"))
            run.Cloud.Secrets.Clear();
        Assert.Equal(hasAccount, IsWanted()); // its key is lost

        // Starts the device anew for each question, so the answer rests on what was kept, not on
        // what an earlier run had in memory.
        bool IsWanted()
        {
            using var run = family.Start("tablet");
            return run.Is(() => FirebaseManager.Instance.IsGrownUpWanted);
        }
    }

    /// <summary>The project's own key was changed, or its bill isn't paid: nothing that is played here goes to the account any more.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)] // a summer without a network
    [InlineData(true, false)] // and a bad moment of the cloud's before it
    public void The_door_glows_when_the_cloud_has_let_nobody_in_for_days(bool hadNetwork, bool hasNetwork)
    {
        using var family = new Household();
        using (var run = family.Start("tablet"))
        {
            run.Join("Ann");
            run.SignUp(family);
        }

        // The first failure never calls for a grown-up, with or without a network. Four days later
        // it does if there is a network, for then it is the cloud that refuses. Without one,
        // waiting may still help.
        Assert.False(IsWantedAfter(days: 0, hadNetwork));
        Assert.Equal(hasNetwork, IsWantedAfter(days: 4, hasNetwork));

        bool IsWantedAfter(int days, bool isOnline)
        {
            // This is passed to Start, whose result isn't assigned to run yet, so the clock is
            // reached through Run.Current. The count is so high that the refusals last for the
            // whole run.
            using var run = family.Start("tablet", connection =>
            {
                Run.Current.Clock.UtcNow += TimeSpan.FromDays(days);
                connection.IsOff = !isOnline;
                connection.Fail(int.MaxValue, "accounts");
            });
            run.Advance(10);
            return run.Is(() => FirebaseManager.Instance.IsGrownUpWanted);
        }
    }

    /// <summary>One home has got a new key. In the other one the form says which account it is about.</summary>
    [Theory]
    [InlineData(true, "This game belongs to mum@home.example.")]
    [InlineData(false, "This device still belongs to mum@home.example")] // and whoever wants to sell it doesn't read that nobody is signed in
    public void The_form_names_the_account_whose_game_is_here(bool isKeyLost, string expected)
    {
        using var family = new Household();
        using (var run = family.Start("tablet"))
        {
            run.Join("Ann");
            run.SignUp(family);
            if (isKeyLost)
                run.Cloud.Secrets.Clear();
        }

        // Two ways of not being signed in: online with the key gone, or offline with the key still
        // there. The form has to tell them apart.
        using var again = family.Start("tablet", connection => connection.IsOff = !isKeyLost);
        again.Do(() => again.Root.Find("SignIn")!.Shown = true);
        Assert.Equal("", again.Get<InputLine>("SignInMail").Text); // a child who only taps has no mail sent
        Assert.StartsWith(expected, again.Get<Label>("SignInWhyText").text);
        if (isKeyLost)
            return;

        // The form is closed before the device is emptied and shown again after it, so that the
        // text checked is that of a newly opened form.
        again.Do(() => again.Root.Find("SignIn")!.Shown = false);
        again.Do(FirebaseManager.EmptyDevice); // the next guest reads nothing of her
        again.Do(() => again.Root.Find("SignIn")!.Shown = true);
        Assert.DoesNotContain(Household.Mail, again.Get<Label>("SignInWhyText").text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the game lies open beside the folder, so that its name can be read
    public void Whoever_gives_a_device_away_is_told_what_to_delete_and_it_knows_nobody_any_more(bool isOpen)
    {
        using var family = new Household();
        string folder;
        using (var run = family.Start("tablet"))
        {
            run.Join("Ann");
            run.Learn(Spells.The);
            run.SignUp(family);
            run.Do(() => Assert.All(["GrownUpsMenu", "AccountInfo"], page => run.Root.Find(page)!.Shown = true));
            run.Press("SignOut");
            // Taken from the page itself: the folder that the parent is told to delete is the one
            // that the test deletes.
            folder = run.Get<Label>("GameFolder").text!;
            run.Press(isOpen ? "SignOutNo" : "SignOutYes");
            run.Rest();
            if (isOpen)
            {
                // Deleted under the running game, which is then made to save. That save must not
                // bring the folder back, as the check after the run shows.
                Directory.Delete(folder, recursive: true);
                run.Save(0);
            }
        }

        // After SignOutYes the folder is still there, for the game leaves the deleting to the
        // parent; the test does it next. Either way it is gone before the device starts again.
        Assert.Equal(isOpen, !Directory.Exists(folder));
        if (!isOpen)
            Directory.Delete(folder, recursive: true);
        using (var run = family.Start("tablet"))
            Assert.Equal(("", false), (run.Known(), run.IsSignedIn()));
        // The account must still hold the game, so that another device of the family gets it.
        Assert.Equal("Ann: The", family.KnownElsewhere());
    }

    /// <summary>A hospital's computer. Its next guests can reach no folder, nor can she.</summary>
    [Fact]
    public void Who_empties_a_device_leaves_nothing_there_and_loses_nothing()
    {
        using var family = new Household();
        string key;
        using (var run = family.Start("hospital"))
        {
            run.Join("Ann");
            run.Learn(Spells.The);
            run.SignUp(family);
            // Taken now, because Unlock has another mail sent and Key would then give the key of
            // that one. This one signs her in at home later.
            key = family.Key();
            run.Do(() => Assert.All(["GrownUpsMenu", "AccountInfo"], page => run.Root.Find(page)!.Shown = true));
            run.Press("SignOut");
            run.Until(() => run.Root.Find("EmptyDevice")!.IsActive);
            run.Press("EmptyDevice");
            run.Unlock(family);
            // Emptying ends in this scene, so reaching it shows that the work is done and the disk
            // can be searched.
            run.Until(() => run.Scenes.Current.Name == "QEV_Existence");
            run.Rest();
            Assert.Null(run.Disk.GivenAway); // the next child may begin at once
            Assert.DoesNotContain(run.Log.Lines, line => line.Contains(Household.Mail, StringComparison.Ordinal));
        }

        // Searches what is stored for the device, not what the game shows: neither the child's
        // name nor the address may be left over.
        Assert.DoesNotContain("Ann", family.OnDisk("hospital"));
        Assert.DoesNotContain(Household.Mail, family.OnDisk("hospital"));
        using (var run = family.Start("hospital"))
            Assert.Equal(("", false), (run.Known(), run.IsSignedIn()));
        using var home = family.Start("home");
        home.SignIn(key);
        Assert.Equal("Ann: The", home.Known());
    }

    /// <summary>The line lets the sign-in through, but not the games: for an evening, and then for days.</summary>
    [Fact]
    public void Nobody_is_told_to_empty_a_device_whose_games_the_account_has_not_taken()
    {
        using var family = new Household();
        using (var run = family.Start("tablet"))
        {
            run.Join("Ann");
            run.SignUp(family);
            run.Do(() => ActivityManager.AddSpellToList(Spells.The)); // just now
            Assert.Equal((true, false), Look(run));
            // Proves that the offer just made was right: the new spell can already be read from
            // the account on another device.
            Assert.Equal("Ann: The", family.KnownElsewhere());

            // From here on the documents fail for the rest of the run. The spell A stays on the
            // device alone, so emptying it would lose something, and the page must advise keeping
            // it.
            run.Cloud.Connection.Fail(int.MaxValue, "documents");
            run.Do(() => ActivityManager.AddSpellToList(Spells.A));
            Assert.Equal((false, true), Look(run));
            // One bad evening is no reason to fetch a grown-up. After four days of it, in the next
            // run, it is.
            Assert.False(run.Is(() => FirebaseManager.Instance.IsGrownUpWanted));
        }

        using (var run = family.Start("tablet", connection => connection.Fail(int.MaxValue, "documents")))
        {
            run.Clock.UtcNow += TimeSpan.FromDays(4);
            Assert.Equal((false, true), Look(run));
            Assert.True(run.Is(() => FirebaseManager.Instance.IsGrownUpWanted));
        }

        // The documents get through again: the held-back game is taken, the device may be emptied
        // and the call for a grown-up ends, although more days have passed.
        using (var run = family.Start("tablet"))
        {
            run.Clock.UtcNow += TimeSpan.FromDays(5);
            Assert.Equal((true, false), Look(run));
            Assert.False(run.Is(() => FirebaseManager.Instance.IsGrownUpWanted));
        }

        // Gives whether the page offers to give the device away and whether it says to keep it, in
        // that order. Either may take a while to appear, so it waits for one and then reads both,
        // which would also reveal the two at once. Closing the menu lets the next Look begin
        // afresh.
        static (bool, bool) Look(Run run)
        {
            run.Do(() => run.Root.Find("GrownUpsMenu")!.Shown = true);
            run.Do(() => run.Root.Find("AccountInfo")!.Shown = true);
            run.Press("SignOut");
            var (giveAway, keep) = (run.Root.Find("GiveAway")!, run.Root.Find("KeepDevice")!);
            run.Until(() => giveAway.Shown || keep.Shown);
            var shown = (giveAway.IsActive, keep.IsActive);
            run.Do(() => run.Root.Find("GrownUpsMenu")!.Shown = false);
            return shown;
        }
    }

    /// <summary>
    /// Clicks by the button's name and lets a tenth of a second pass, so that the answer is there
    /// to be read. That time counts towards waiting times such as the one between two mails.
    /// </summary>
    private static string Press(Run run, string button)
    {
        run.Call($"{button}.Button.Click");
        run.Advance(0.1);
        return run.Get<Label>("AnswerText").text!;
    }

    /// <summary>
    /// Takes the last file by name as the newest mail, so the names must sort in the order of
    /// sending. The key is a line of four blanks and a single word: "    abc12" gives abc12, while
    /// "    two words" doesn't match. Without such a line the result is empty.
    /// </summary>
    private string LastKey() => Regex.Match(File.ReadAllText(Directory.GetFiles(Outbox).Order().Last()), @"^ {4}(\w+)\s*$", RegexOptions.Multiline).Groups[1].Value; // other lines have letters and digits by chance

    /// <summary>
    /// Starts a game whose cloud lies in the folder that Outbox looks into, opens the given menu
    /// and, if a button is named, clicks it. The caller has to dispose the run.
    /// </summary>
    private Run Start(string menu, string? button = null)
    {
        var run = Story.StartIn(folder, _ => GameCloud.LiveIn(Path.Combine(folder, "cloud")), ("QEV_PlayerHome", ""));
        run.Do(() => run.Root.Find(menu)!.Get<Panel>()!.Open());
        run.Advance(0.1);
        if (button is not null)
            run.Call($"{button}.Button.Click");
        return run;
    }
}
