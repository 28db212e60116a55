/*
 * Plays whole games against one shared cloud to check tribes: founding, inviting, answering,
 * leaving, ranking, and what goes when a tribe or an account ends. Each Run is a child's game on a
 * device, and the Runs of one test meet only in the document files of the Household they share.
 * Tests act inside a Run with Do or Call, let game time pass with Until or Advance, then look at
 * labels, at LeaderboardManager's lists or at the files themselves. Join brings a child as far as
 * being signed in, and Listen turns FirestoreManager's events into words that a test can wait for.
 */
using Lumenwise.Cloud.Documents;

namespace Lumenwise.Tests.Game;

public sealed class TribeDocumentTests : IDisposable
{
    // Names that the wheels can make: a letter with any other isn't shown.
    private const string Ann = "Kind Golden Apple";
    private const string Ben = "Brave Blue Pear";

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case finds the accounts,
    /// tribes or files of another one.
    /// </summary>
    private readonly Household neighbours = new();

    /// <summary>
    /// Runs are held by using inside the tests, so they end before xUnit calls this and the
    /// household below them goes.
    /// </summary>
    public void Dispose() => neighbours.Dispose();

    /// <summary>
    /// Goes through FirestoreManager without the pages: a letter, an answer, both children's lists,
    /// and then three ways to part. After each parting the same checks run, so a new way to end a
    /// tribe belongs between JoinAgain and AssertApart here.
    /// </summary>
    [Fact]
    public void Children_of_two_accounts_become_a_tribe_and_leave_it()
    {
        using var ann = Join(Ann, "ann@home.example", Spells.The, Spells.A);
        using var ben = Join(Ben, "ben@home.example", Spells.I);
        // Both games write into this one list. Wait empties it before each step, so a word found
        // there belongs to the step just begun or to something still running in either game.
        var heard = new List<string>();
        foreach (var run in new[] { ann, ben })
            run.Do(() => Listen(heard));

        // A tribe, and a letter to somebody who types his address with large letters.
        Wait(ann, () => FirestoreManager.CreateTribe("Wise Owls"), "created");
        // isCreated tells whose tribe it is: 1 in the list of the one who founded it, and 0
        // further down in Ben's list for the same tribe.
        var tribe = Fetch(ann).Single();
        Assert.Equal(("Wise Owls", 1), (tribe.tribeName, tribe.isCreated));
        var letter = new InviteInfo { tribeId = tribe.tribeId, tribeName = "Wise Owls", fromEmailId = "ann@home.example", fromStarProfileName = Ann, avatarData = new() { hairID = 3 } };
        // Sent twice, first with large letters in the address. Ben must still find exactly one
        // letter, because Single below throws on two as well as on none.
        Wait(ann, () => FirestoreManager.SendInvite("Ben@Home.example", letter), "invited");
        Wait(ann, () => FirestoreManager.SendInvite("ben@home.example", letter), "invited");

        Wait(ben, () => FirestoreManager.GetInvites(), "letters");
        InviteInfo invitation = null!;
        ben.Do(() => invitation = LeaderboardManager.InviteInfoList.Single());
        Assert.Equal(("Wise Owls", "ann@home.example", Ann, 3), (invitation.tribeName, invitation.fromEmailId, invitation.fromStarProfileName, invitation.avatarData!.hairID));

        // He joins: each sees the other, and how far he has come.
        var answer = new InviteResponseInfo
        {
            tribeId = invitation.tribeId, tribeName = invitation.tribeName, ownerEmailId = invitation.fromEmailId, ownerStarProfileName = invitation.fromStarProfileName,
            emailId = "ben@home.example", starProfileName = Ben, avatarData = new(),
        };
        // The first commit fails, so the answer must be reported as not given and leave no tribe
        // in his list. The same answer object is then used again, which shows that a failed try
        // doesn't use up the letter.
        ben.Do(() => ben.Cloud.Connection.Fail(1, "commit"));
        Wait(ben, () => FirestoreManager.AcceptInvite(answer), "not answered True");
        Assert.Empty(Fetch(ben));
        Wait(
            ben,
            () =>
            {
                // Both answers start within one action, so no reply can come between them. The
                // rejection must neither undo the acceptance nor report anything.
                FirestoreManager.AcceptInvite(answer);
                FirestoreManager.RejectInvite(answer); // a quick finger: the first answer counts
            },
            "answered True");
        // Time for a late second answer to show itself. The filter looks for "answered" anywhere
        // in a word, so it would also catch "answered False" and "not answered False".
        ben.Advance(0.2);
        Assert.Equal(["answered True"], heard.Where(word => word.Contains("answered")));
        Assert.Equal(("Wise Owls", 0), Fetch(ben, "members").Select(joined => (joined.tribeName, joined.isCreated)).Single());
        // Ann learnt two words before she signed in and Ben one, hence 2 and 1. The last number is
        // the adventure, 1 for both as neither has moved on.
        Assert.Equal(("ann@home.example", 2, 1), Member(ben));
        Fetch(ann, "members");
        Assert.Equal(("ben@home.example", 1, 1), Member(ann));
        ann.Do(() => Assert.NotNull(LeaderboardManager.PlayersDetailedInfoList.Single().avatarData));

        // A member who can't be read is left out, and the others are told of.
        ann.Do(() => ann.Cloud.Connection.Fail(2, $"profiles/{Ben}"));
        Wait(ann, FirestoreManager.GetLeaderboardInfo, "member missing");

        // She takes him out, he leaves, or her tribe goes: however it ends, neither sees any more what the other one learns.
        Wait(ann, () => FirestoreManager.RemovePlayerFromTribe(tribe.tribeId, "ben@home.example"), "removed");
        // Must follow each parting directly: JoinAgain sends a new letter and so writes new
        // documents into both accounts.
        AssertApart();
        JoinAgain();
        Wait(ben, () => FirestoreManager.DeleteTribe(tribe.tribeId), "deleted");
        Assert.Empty(Fetch(ben));
        AssertApart();
        JoinAgain();
        Wait(ann, () => FirestoreManager.DeleteTribe(tribe.tribeId), "deleted");
        Assert.Empty(Fetch(ann));
        Assert.Single(Fetch(ben)); // his copy stays
        AssertApart();

        // Brings both back to the joined state. It first tries the used letter, which must be
        // refused and leave nothing behind, and only then has Ann send a new one. Both fetch their
        // members at the end, so the next parting starts with filled lists that it has to empty.
        void JoinAgain()
        {
            // The old letter is worth nothing any more.
            Wait(ben, () => FirestoreManager.AcceptInvite(answer), "not answered True");
            AssertApart();
            Wait(ann, () => FirestoreManager.SendInvite("ben@home.example", letter), "invited");
            Wait(ben, () => FirestoreManager.AcceptInvite(answer), "answered True");
            Fetch(ben, "members");
            Fetch(ann, "members");
        }

        // Looks at the matter twice: in each game, where the list of members must be empty after a
        // new fetch, and in the files, where no document may be left that lets one read the other.
        void AssertApart()
        {
            foreach (var run in new[] { ann, ben })
            {
                Fetch(run);
                run.Do(() => Assert.Empty(LeaderboardManager.PlayersDetailedInfoList));
            }

            Assert.DoesNotContain(neighbours.Files("cloud/documents"), file => file.Contains("friends") || file.Contains("playersInfo") || file.Contains("senders/ann")); // beside Ann's letters it may say that Ben gets none
        }

        // The list is emptied before the action starts, since a word left from an earlier step
        // would end the wait at once. Contains compares whole words, so "not answered True"
        // doesn't pass for "answered True".
        void Wait(Run run, Action act, string word)
        {
            heard.Clear();
            run.Do(act);
            run.Until(() => heard.Contains(word));
        }

        // Empties the old list first, so that tribes from an earlier fetch can't pass for new
        // ones. With "tribes" it stops when the tribes are there, with "members" only when the
        // members have been read too, which a look at PlayersDetailedInfoList needs.
        List<TribeInfo> Fetch(Run run, string last = "tribes")
        {
            List<TribeInfo> found = [];
            run.Do(() => LeaderboardManager.TribeInfoList.Clear());
            Wait(run, FirestoreManager.GetTribesInfoList, last);
            run.Do(() => found = LeaderboardManager.TribeInfoList);
            return found;
        }
    }

    /// <summary>
    /// The same story as a family sees it, through buttons, labels and the lock for grown-ups. The
    /// steps build on each other: each one needs the page, the tribe or the open question that the
    /// one before has left.
    /// </summary>
    [Fact]
    public void On_the_page_of_tribes_two_knights_meet_and_overtake_each_other()
    {
        const int tribesPage = 5;
        using var ann = Join(Ann, "ann@home.example", Spells.The, Spells.A);
        using var ben = Join(Ben, "ben@home.example", Spells.The);
        foreach (var run in new[] { ann, ben })
        {
            // The text about invites is what the tests wait for before they touch the page.
            // Tapping earlier would mix the taps with answers that are still on their way.
            run.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
            run.Until(() => Says(run, "Fetched invites info successfully"));
        }

        // She invites him before there is a tribe, then founds one. No second one may have its name.
        ann.Call("InviteKnight.Button.Click");
        Assert.True(Says(ann, "Create a new tribe first!"));
        ann.Call("NewTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click");
        // One row stands there before any tribe is founded, so two rows mean one tribe, and index
        // 1 is the first real one.
        ann.Until(() => Tribes(ann).Length == 2);
        var name = Tribes(ann)[1];
        ann.Call("NewTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click");
        Assert.True(Says(ann, "Tribe name already exists"));

        ann.Call("InviteKnight.Button.Click");
        // Her own address with a large A: the comparison has to overlook large and small letters,
        // or she could invite herself.
        Type(ann, "InviteMail", "Ann@home.example"); // herself
        ann.Call("SendInvite.Button.Click");
        Assert.True(Says(ann, "Invalid email !"));
        // Large letters and a space at the end, as people type them. The question shows the
        // address in the letters she typed, while the letter itself must arrive under the address
        // in small ones.
        Type(ann, "InviteMail", "Ben@Home.example ");
        ann.Call("SendInvite.Button.Click");
        Assert.Contains("Ben@Home.example", ann.Get<Label>("TribesSettings/DeleteQuestion/DeleteText").text);
        ann.Do(Yes(ann).Click);
        Assert.True(IsLocked(ann)); // she would show herself to whoever has this address
        // "Yes" alone sends nothing. While the lock is up, no letter may lie in Ben's account, and
        // only after Unlock is the invitation reported as sent.
        Assert.DoesNotContain(neighbours.Files("cloud/documents/players/ben@home.example"), file => file.Contains("invitesInfo"));
        ann.Unlock(neighbours);
        ann.Until(() => Says(ann, "Tribe invitation sent successfully"));

        // He has the page open all the time, and looks once more.
        ben.Call("RefreshTribes.Button.Click");
        Assert.True(Says(ben, "Fetching Leaderboard info . . ."));
        ben.Until(() => ben.Root.Find("LetterSign")!.Shown);
        ben.Call("TribeMail.Button.Click");
        ben.Until(() => ben.Root.Find("AcceptInvite") is not null);

        // A grown-up has to say so before anybody else sees who he is. Whatever is fetched meanwhile, the question stays.
        ben.Call("AcceptInvite.Button.Click");
        // A fetch finishes while the question is open. If its answer drew the page anew, "Yes"
        // could go to another question than the one he has read, so the text must still name Ann's
        // address.
        ben.Do(LeaderboardManager.GetTribesInfoList);
        ben.Until(() => Says(ben, "Fetched tribes info successfully"));
        Assert.Contains("ann@home.example", ben.Get<Label>("TribesSettings/DeleteQuestion/DeleteText").text);
        ben.Do(Yes(ben).Click);
        Assert.Equal((true, true), (ben.Root.Find("TribeOwner")!.IsActive, IsLocked(ben)));
        // Shutting the lock and saying no must leave everything as it was. He can then ask again,
        // and until the lock is opened he still has only the one row that stands there without a
        // tribe.
        ben.Call("CloseLock.Button.Click");
        ben.Call("DeleteNo.Button.Click");
        ben.Call("AcceptInvite.Button.Click");
        ben.Do(Yes(ben).Click);
        Assert.Single(Tribes(ben));
        ben.Unlock(neighbours);
        ben.Until(() => Tribes(ben).Length == 2);
        Assert.Equal(name, Tribes(ben)[1]);
        Assert.Null(ben.Root.Find("AcceptInvite"));

        // He has answered: nothing calls him back to his letters.
        ben.Call("AdventuresMenu.Panel.Close");
        ben.Advance(1);
        Assert.Equal((true, false), (ben.Root.Find("HudScreen")!.IsActive, ben.Root.Find("NewInvitation")!.IsActive));
        ben.Call("AdventuresMenu.Panel.Open");

        // Who is in the later adventure stands higher.
        ben.Do(() => ben.Story.CurrentAdventure = 3);
        ben.Call("AdventuresMenu.Panel.Close");
        ben.Save(0);
        ben.Rest();
        Assert.Equal([$"{Ben} 4 1", $"{Ann} 1 2"], Members(ann));
        // For Ann no Save is called here. Her own row follows her running game, so she passes Ben
        // with 5 against 4 as soon as the list is built again.
        ann.Do(() => ann.Story.CurrentAdventure = 4);
        Assert.Equal([$"{Ann} 5 2", $"{Ben} 4 1"], Members(ann));

        // He calls himself something else in her tribe. She doesn't read it, and can still take him out.
        const string rude = "You are stupid";
        // Copies his profile and the entries about friends to the same places under the other
        // name. Without them the row changed below would point to a profile that can't be read,
        // and he would be missing instead of nameless.
        foreach (var file in neighbours.Files("cloud/documents/players/ben@home.example/profiles").Where(file => file.EndsWith($"{Ben}.json") || file.Contains("friends")))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file.Replace(Ben, rude))!);
            File.Copy(file, file.Replace(Ben, rude));
        }

        // Ann's account holds one row about a member, and this changes the name in it. The list
        // must then show an empty name with his numbers unchanged, hence the space before "4 1".
        var row = neighbours.Files("cloud/documents/players/ann@home.example/profiles").Single(file => file.Contains("playersInfo"));
        File.WriteAllText(row, File.ReadAllText(row).Replace(Ben, rude));
        Assert.Equal([$"{Ann} 5 2", " 4 1"], Members(ann));

        // The tribe can't go while he is in it, nor can he, unless a grown-up says so: no child could bring him back.
        ann.Call("NewTribe.Button.Click");
        // Between this tap and the answer the members aren't known. Deleting in that moment must
        // ask for a grown-up, as if somebody were in the tribe, rather than take an empty list to
        // mean that she is alone.
        ann.Call("RefreshTribes.Button.Click"); // for a moment nobody knows its members
        ann.Call("DeleteTribe.Button.Click");
        ann.Do(Yes(ann).Click);
        Assert.True(IsLocked(ann));
        ann.Call("CloseLock.Button.Click");
        ann.Until(() => Says(ann, "Fetched invites info successfully"));
        ann.Call("InviteKnight.Button.Click");
        // Her own row has no active button to take somebody out, so Single finds Ben's. The
        // question then names him by his address, which still tells who he is when his name isn't
        // shown.
        ann.Do(() => ann.Root.Find("AllMembers")!.Children.Select(row => row.Find("TakeOut")!).Single(button => button.IsActive).Get<Button>()!.Click());
        Assert.Equal("ben@home.example", ann.Get<Label>("TribesSettings/DeleteQuestion/DeleteName").text);
        ann.Do(Yes(ann).Click);
        ann.Unlock(neighbours);
        Assert.True(ann.Root.Find("AllMembers")!.IsActive);
        // Members shuts and opens the book at each check, so each one looks at a newly fetched
        // list until Ben is gone.
        ann.Until(() => Members(ann).Length == 1);

        // Then the tribe goes.
        ann.Call("NewTribe.Button.Click");
        ann.Call("DeleteTribe.Button.Click");
        ann.Do(Yes(ann).Click);
        Assert.False(IsLocked(ann));
        ann.Until(() => Tribes(ann).Length == 1);

        // Needs the whole text, and the line must be visible: a text left in a hidden label
        // doesn't count.
        static bool Says(Run run, string text) => run.Root.Find("TribeResponse") is { IsActive: true } && run.Get<Label>("TribeResponseText").text == text;
        static void Type(Run run, string line, string text) => run.Do(() => run.Get<InputLine>(line).Text = text);
        static Button Yes(Run run) => run.Root.Find("TribesSettings")!.Find("DeleteYes")!.Get<Button>()!;
        static bool IsLocked(Run run) => run.Root.Find("GrownUpLock")!.IsActive;
        static string[] Tribes(Run run) => [.. run.Root.Find("TribeRows")!.Children.Select(row => row.Get<Label>()!.text!)];
        // Opens the book anew, chooses the first real tribe and gives each member as name,
        // adventure and words, so "4 1" is the fourth adventure and one word. It needs a tribe to
        // be there, because it takes the row at index 1.
        static string[] Members(Run run)
        {
            run.Call("AdventuresMenu.Panel.Close");
            run.Advance(0.1); // the game goes on, and each lock is shut again
            run.Call("AdventuresMenu.Panel.Open");
            run.Until(() => Says(run, "Fetched invites info successfully"));
            run.Do(() => run.Root.Find("TribeRows")!.Children[1].Get<Toggle>()!.IsOn = true);
            return [.. run.Root.Find("MemberRows")!.Children.Select(row => $"{row.Find("PlayerName")!.Get<Label>()!.text} {string.Join(' ', row.Find("Counts")!.Children.Take(2).Select(count => count.Get<Label>()!.text))}")];
        }
    }

    /// <summary>
    /// Writes letters past the game, as files or straight into the cloud, to see that the page
    /// shows only those whose tribe, sender and address the game itself could have written.
    /// </summary>
    [Fact]
    public void A_stranger_puts_no_words_of_his_own_before_a_child()
    {
        const int tribesPage = 5;
        using var ann = Join(Ann, "ann@home.example", Spells.The);
        using var ben = Join(Ben, "ben@home.example", Spells.The);
        Write("good", "Wise Owls", Ben);
        // This one true letter serves as the pattern for the bad ones. Its text is kept as well,
        // since the file is deleted later and then written again.
        var good = Assert.Single(neighbours.Files("cloud/documents/players/ann@home.example/invitesInfo"));
        var text = File.ReadAllText(good);
        foreach (var (tribe, said, instead) in new[] { ("rude", "Wise Owls", "You are stupid"), ("odd", Ben, "a/b"), ("alike", "ben@home.example", "ben@h\u043eme.example") }) // a Russian o
            File.WriteAllText(good.Replace("good", tribe), File.ReadAllText(good).Replace("good", tribe).Replace(said, instead));

        // Four letters lie in the account by now. Three differ from the true one in a single point
        // each: the tribe's name, the sender's name, or one letter of the address that only looks
        // the same.
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        ann.Call("TribeMail.Button.Click");
        ann.Until(() => ann.Root.Find("RejectInvite") is not null);
        Assert.Equal(["Wise Owls"], ann.Root.Find("LetterRows")!.Children.Select(row => row.Find("InviteTribe")!.Get<Label>()!.text));
        // The page names the sender by the name the wheels make, and not by his address.
        Assert.Equal(Ben, ann.Get<Label>("InviteFrom").text); // an address is a text that anybody can choose

        // "No" takes the letter away, whatever it says about itself.
        var letter = Assert.Single(neighbours.Files("cloud/documents/players/ann@home.example/invitesInfo"), file => file.EndsWith("good.json"));
        // The letter now claims to belong to another tribe than its file name says. The rejection
        // has to go by the document's own name, or it would report success and leave the letter
        // lying there.
        File.WriteAllText(letter, File.ReadAllText(letter).Replace("\"good\"", "\"other\""));
        ann.Call("TribeMail.Button.Click");
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        ann.Call("RejectInvite.Button.Click");
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Successfully rejected");
        Assert.False(File.Exists(letter));

        // A thousand of the other kind don't keep a true one away.
        foreach (var number in Enumerable.Range(0, 120))
            File.WriteAllText(good.Replace("good", $"a{number}"), File.ReadAllText(good.Replace("good", "rude")).Replace("rude", $"a{number}"));
        // The 120 copies are named a0 to a119, which sort before "good", so a search that took
        // only the first few by name would meet nothing but them. The true letter is put back
        // last, with the text kept from the beginning.
        File.WriteAllText(good, text);
        // Looks several times and judges only what stands there after the last one, so the true
        // letter may take more than one look to appear.
        for (var looks = 0; looks < 4; looks++)
        {
            ann.Call("TribeMail.Button.Click");
            ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
            ann.Advance(0.5);
        }

        Assert.Equal(["Wise Owls"], ann.Root.Find("LetterRows")!.Children.Select(row => row.Find("InviteTribe")!.Get<Label>()!.text));
        // Three bad letters from the start, 120 copies and the true one make 124: letters that
        // aren't shown are left where they are.
        Assert.Equal(124, neighbours.Files("cloud/documents/players/ann@home.example/invitesInfo").Length); // whose letter goes by itself learns when she plays

        // Puts a letter into Ann's account through Ben's connection, without FirestoreManager, so
        // nothing checks the words beforehand. The entry under senders and the letter go in one
        // commit, so neither can be there without the other.
        void Write(string tribe, string tribeName, string sender)
        {
            Task work = null!;
            ben.Do(() =>
            {
                // Here ann is the document of her account, not her Run; inside this lambda the
                // name hides the outer one.
                var ann = ben.Cloud.Documents.Collection("players").Document("ann@home.example");
                work = ben.Cloud.Documents.Commit(
                [
                    Change.Set(ann.Collection("senders").Document("ben@home.example"), new Dictionary<string, object> { ["tribeId"] = tribe }),
                    Change.Set(ann.Collection("invitesInfo").Document(tribe), new Dictionary<string, object>
                    {
                        ["tribeId"] = tribe, ["tribeName"] = tribeName, ["ownerEmailId"] = "ben@home.example", ["ownerStarProfileName"] = sender, ["avatarData"] = "{}",
                    }),
                ]);
            });
            // Only a commit that succeeded ends the wait, so a refused letter can't go unnoticed.
            ben.Until(() => work.IsCompletedSuccessfully);
        }
    }

    /// <summary>
    /// An invitation sent to a mistyped address has to show up in the list at once, survive a
    /// refresh, and be possible to take back although nobody will ever answer it.
    /// </summary>
    [Fact]
    public void Whoever_was_asked_in_can_be_taken_out_before_he_has_answered()
    {
        const int tribesPage = 5;
        using var ann = Join(Ann, "ann@home.example", Spells.The);
        using var ben = Join(Ben, "ben@home.example", Spells.The);
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        Answers("Fetched invites info successfully");
        ann.Call("NewTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click");
        ann.Until(() => ann.Root.Find("TribeRows")!.Children.Length == 2);
        ann.Call("InviteKnight.Button.Click");
        ann.Do(() => ann.Get<InputLine>("InviteMail").Text = "bem@home.example"); // a slip of the finger
        ann.Call("SendInvite.Button.Click");
        ann.Do(() => ann.Root.Find("TribesSettings")!.Find("DeleteYes")!.Get<Button>()!.Click());
        ann.Unlock(neighbours);
        Answers("Tribe invitation sent successfully");
        // The first row is Ann herself, whose address isn't shown and counts as an empty text. The
        // second is the invited address, there before any answer.
        Assert.Equal(["", "bem@home.example"], Rows());
        ann.Call("RefreshTribes.Button.Click");
        Answers("Fetched invites info successfully");
        ann.Call("InviteKnight.Button.Click");
        Assert.Equal(["", "bem@home.example"], Rows());

        // Index 1 is the invited row, as the first one is hers.
        ann.Do(() => ann.Root.Find("AllMembers")!.Children[1].Find("TakeOut")!.Get<Button>()!.Click());
        Assert.Equal("bem@home.example", ann.Get<Label>("TribesSettings/DeleteQuestion/DeleteName").text);
        ann.Do(() => ann.Root.Find("TribesSettings")!.Find("DeleteYes")!.Get<Button>()!.Click()); // her mother still has the book open: nobody asks her twice
        ann.Until(() => Rows().Length == 1);
        // Taking the invitation back must clear the letter in the other account as well as Ann's
        // own notes about it, so no file name may hold the address any more.
        Assert.DoesNotContain(neighbours.Files("cloud/documents"), file => file.Contains("bem@") || file.Contains("friends"));

        void Answers(string text) => ann.Until(() => ann.Get<Label>("TribeResponseText").text == text);
        string[] Rows() => [.. ann.Root.Find("AllMembers")!.Children.Select(row => row.Find("PlayerMail")!.Shown ? row.Find("PlayerMail")!.Get<Label>()!.text! : "")];
    }

    /// <summary>Under older versions nobody was named, and rows could come to lie below a tribe that is gone.</summary>
    [Fact]
    public void Families_from_before_stay_friends_and_nobody_watches_by_a_tribe_that_is_gone()
    {
        // The state of old families is made by founding two tribes in the present way and then
        // deleting the files that name friends.
        using var ann = Join(Ann, "ann@home.example", Spells.The);
        using var ben = Join(Ben, "ben@home.example", Spells.The);
        var heard = new List<string>();
        foreach (var run in new[] { ann, ben })
            run.Do(() => Listen(heard));
        foreach (var name in new[] { "Wise Owls", "Brave Bears" })
        {
            Wait(ann, () => FirestoreManager.CreateTribe(name), "created");
            Wait(ann, FirestoreManager.GetTribesInfoList, "tribes");
            var tribe = Ask(ann, () => LeaderboardManager.TribeInfoList.Single(tribe => tribe.tribeName == name).tribeId);
            Wait(ann, () => FirestoreManager.SendInvite("ben@home.example", new() { tribeId = tribe, tribeName = name, fromEmailId = "ann@home.example", fromStarProfileName = Ann }), "invited");
            Wait(ben, () => FirestoreManager.AcceptInvite(new()
            {
                tribeId = tribe, tribeName = name, ownerEmailId = "ann@home.example", ownerStarProfileName = Ann, emailId = "ben@home.example", starProfileName = Ben,
            }), "answered True");
        }

        foreach (var file in neighbours.Files("cloud/documents").Where(file => file.Contains("friends")))
            File.Delete(file);
        Wait(ann, FirestoreManager.GetTribesInfoList, "member missing"); // he hasn't named her yet
        // The order matters: Ben's fetch writes anew whom he lets see him, and only after that can
        // Ann's fetch read him and end with "members".
        Wait(ben, FirestoreManager.GetTribesInfoList, "members");
        Wait(ann, FirestoreManager.GetTribesInfoList, "members");
        // Ben is one child but a member of both tribes, so he is counted once for each.
        Assert.Equal(2, Ask(ann, () => LeaderboardManager.PlayersDetailedInfoList.Count));

        // Each round takes one tribe away and gives what must be left: 1 tribe times 2 rows and
        // still 2 entries for friends, then nothing. The friendship has to last as long as one
        // tribe joins the two, and end with the last.
        foreach (var (tribes, friends) in new[] { (1, 2), (0, 0) })
        {
            // Takes a file that lies directly in tribesInfo, which is the tribe itself. What lies
            // deeper, such as the rows of its members, stays behind, and the next fetch has to
            // clear it.
            File.Delete(neighbours.Files("cloud/documents/players/ann@home.example").First(file => Path.GetFileName(Path.GetDirectoryName(file)) == "tribesInfo"));
            Wait(ann, FirestoreManager.GetTribesInfoList, "tribes");
            // The word "tribes" comes with the answer; this leaves time for the clearing that
            // follows it.
            ann.Advance(1);
            Assert.Equal((tribes * 2, friends), (neighbours.Files("cloud/documents").Count(file => file.Contains("playersInfo")), neighbours.Files("cloud/documents").Count(file => file.Contains("friends"))));
        }

        void Wait(Run run, Action act, string word)
        {
            heard.Clear();
            run.Do(act);
            run.Until(() => heard.Contains(word));
            // Some work goes on after the event, and the files are counted or changed right after
            // this returns, so it gets a little time to end.
            run.Advance(0.2);
        }
    }

    /// <summary>
    /// Gives a row a name that the wheels can't make. It must be missing in what is shown and also
    /// in what is read aloud, as the two texts are separate.
    /// </summary>
    [Fact]
    public void A_member_is_called_only_what_the_game_could_call_him()
    {
        using var ann = Join(Ann, "ann@home.example", Spells.The);
        ann.Call("AdventuresMenu.Pages.OpenAt", 5);
        ann.Advance(0.1);
        var row = ann.Root.Find("MemberRows")!.Children[0].Get<PlayerDetailsPanel>()!;
        ann.Do(() => row.Show(new PlayerDetailedInfo { emailId = "ben@home.example", starProfileName = "You are stupid" }, isStation: false));

        Assert.Equal("", row.starProfileName.text);
        Assert.DoesNotContain("stupid", row.Object.Get<TextToSpeechButton>()!.text);
    }

    [Fact]
    public void On_her_way_through_the_story_a_child_sees_what_she_has_done()
    {
        using var ann = Join(Ann, "ann@home.example", Spells.The);
        ann.Call("AdventuresMenu.Pages.OpenAt", 5);
        ann.Advance(0.1);
        // Only the child's own row shows the star here, and Single also makes sure that there is
        // just one.
        var here = ann.Root.Find("MemberRows")!.Children.Single(row => row.Find("PlayerStar")!.Shown);
        Assert.Equal(["1", "1", "0", "0"], here.Find("Counts")!.Children.Select(count => count.Get<Label>()!.text));
        Assert.Contains("1 adventure", here.Get<TextToSpeechButton>()!.text);
        // The check above would be met by "1 adventures" too, since that contains "1 adventure".
        // This one makes sure that one adventure is spoken of in the singular.
        Assert.DoesNotContain("1 adventures", here.Get<TextToSpeechButton>()!.text);
    }

    [Fact]
    public void Whoever_is_overtaken_changes_places()
    {
        using var ann = Join("Ann", "ann@home.example", Spells.The);
        // Ben is put in before Cat although she is further on, so the sorting really has to move
        // somebody. Ann isn't put in at all: SortPlayers adds the child of this game itself, and
        // here she comes last.
        ann.Do(() =>
        {
            foreach (var (name, adventure) in new[] { ("Ben", 1), ("Cat", 2) })
                LeaderboardManager.PlayersDetailedInfoList.Add(new() { tribeId = "owls", starProfileName = name, metricsInfo = new() { adventure = adventure } });
            LeaderboardManager.Instance.SortPlayers("owls");
            Assert.Equal(["Cat", "Ben", "Ann"], LeaderboardManager.Instance.SortedPlayersList.Select(row => row.starProfileName));
        });
    }

    /// <summary>
    /// The waits are the point: the star is given away shortly after two changes of player, and
    /// whatever those have started must not put the old star back within the next two seconds.
    /// </summary>
    [Fact]
    public void Whoever_gives_the_star_away_just_after_another_child_has_come_gives_it_away()
    {
        using var run = Join(Ann, "ann@home.example");
        run.Join(Ben);
        run.Advance(2);
        run.Do(() => Profiles.Instance.Switch(ProfileSystemManager.GetProfileID(Ann)));
        run.Advance(0.5);
        run.Do(() => LeaderboardManager.SetStarProfile(Ben));
        run.Advance(2);
        run.Do(() => Assert.Equal(Ben, LeaderboardManager.StarProfileName));
    }

    /// <summary>
    /// Ben plays while Ann is the star. What others see must be Ann's numbers, and the latest ones:
    /// 1 word at first, and 2 after she has played again and learnt another.
    /// </summary>
    [Fact]
    public void A_star_who_rests_shows_what_she_has_learnt_last()
    {
        using var run = Join(Ann, "ann@home.example", Spells.The);
        run.Do(() => LeaderboardManager.SetStarProfile(Ann));
        run.Let(Ben);
        Assert.Equal(1, Words());
        run.Let(Ann);
        run.Learn(Spells.A);
        run.Let(Ben);
        Assert.Equal(2, Words());

        // He finds no tribes in his book, and reads why.
        run.Call("AdventuresMenu.Pages.OpenAt", 5);
        run.Frame(0.02);
        // The hint shows when the child who plays isn't the star, and must be gone once Ann
        // herself opens the same page.
        Assert.True(run.Root.Find("StarElsewhere")!.IsActive);
        run.Call("AdventuresMenu.Panel.Close");
        run.Let(Ann);
        run.Call("AdventuresMenu.Pages.OpenAt", 5);
        run.Frame(0.02);
        Assert.False(run.Root.Find("StarElsewhere")!.IsActive);
        run.Call("AdventuresMenu.Panel.Close");

        // Asks for what the account shows to others, which belongs to the star, and not to the
        // child who is playing.
        int Words() => Ask(run, () => LeaderboardManager.GetCurrentPlayerDetailedInfo("").metricsInfo.spells);
    }

    /// <summary>
    /// One account with two children: Ann founds the tribe and Ben plays last. The star must still
    /// be Ann on the same device after a new start, and on a second device that knows only what the
    /// cloud holds.
    /// </summary>
    [Fact]
    public void A_child_keeps_her_tribe_when_her_brother_has_played_and_its_letters_show_her()
    {
        using (var run = Join(Ben, Household.Mail))
        {
            run.Advance(2);
            run.Join(Ann);
            run.Do(() => AvatarManager.Wear(new() { hairID = 3 }));
            run.Learn(Spells.The);
            run.Do(() => LeaderboardManager.CreateTribe("Wise Owls"));
            run.Until(() => run.Is(() => LeaderboardManager.TribeInfoList is [_]));
            // Ben has to be the last player before the game ends. With Ann as the last one, the
            // test couldn't tell the star from whoever played last.
            run.Let(Ben);
            run.Rest();
        }

        // Started under the same name as the first Run, so it finds that device's own memory. The
        // tablet below has none and must learn it by signing in.
        using (var run = neighbours.Start(Ben))
            AssertIsHers(run);
        using var tablet = neighbours.Start("tablet");
        tablet.SignIn("garden42");
        AssertIsHers(tablet);

        // The answer for Ann's tribes is still under way when Ben becomes the star. It must
        // neither make Ann the star again nor fill Ben's list with her tribe.
        tablet.Do(() =>
        {
            LeaderboardManager.GetTribesInfoList();
            LeaderboardManager.SetStarProfile(Ben); // while hers are on their way
        });
        tablet.Until(() => tablet.Is(() => LeaderboardManager.AreTribesKnown));
        tablet.Do(() => Assert.Equal(Ben, LeaderboardManager.StarProfileName));
        Assert.Empty(Tribes(tablet));

        // A family from the time when nobody kept the star.
        tablet.Preferences.Delete("StarProfile");
        // Tribes has to come before the check of the star: with no name kept, it is the fetch that
        // finds out which child has the tribe.
        Assert.Equal(["Wise Owls"], Tribes(tablet));
        tablet.Do(() => Assert.Equal(Ann, LeaderboardManager.StarProfileName));

        // A child who has only just come doesn't show what his sister has done.
        tablet.Join("Cat");
        tablet.Let(Ann);
        // Ann plays and Cat is the star, so the two questions get different answers: 1 word for
        // the one who plays, and 0 for the one who is shown.
        tablet.Do(() => LeaderboardManager.SetStarProfile("Cat"));
        tablet.Do(() => Assert.Equal((1, 0), (LeaderboardManager.GetPlayerLeaderboardMetricsInfo().spells, LeaderboardManager.GetCurrentPlayerDetailedInfo("").metricsInfo.spells)));

        void AssertIsHers(Run run)
        {
            run.Until(run.IsSignedIn);
            run.Do(() => Assert.Equal((Ben, Ann), (Profiles.Instance.Options.label, LeaderboardManager.StarProfileName))); // he has played last
            Assert.Equal(["Wise Owls"], Tribes(run));

            // SendInvite is awaited inside the game, so Do comes back before it is finished. The
            // flag carries the result out, and the wait ends only on true.
            var isSent = false;
            run.Do(async () => isSent = await LeaderboardManager.SendInvite("cat@mill.example"));
            run.Until(() => isSent);
            run.Until(() => neighbours.Files("cloud/documents/players/cat@mill.example/invitesInfo") is [_, ..]);
            run.Advance(0.2);
            var letter = neighbours.Files("cloud/documents/players/cat@mill.example/invitesInfo").Single();
            Assert.Contains(Ann, File.ReadAllText(letter));
            // The avatar is kept as a JSON text within the JSON document, so its quotation mark
            // stands in the file with a backslash before it. The 3 is the hair Ann chose, which
            // shows that the letter carries her picture and not Ben's.
            Assert.Contains("""hairID\":3,""", File.ReadAllText(letter));
            // This check runs twice, on two devices, and Single would find two letters the second
            // time.
            File.Delete(letter);
            run.Do(() => Assert.Equal(1, LeaderboardManager.GetCurrentPlayerDetailedInfo("").metricsInfo.spells));
        }

        // Fetches anew and waits until the list counts as known, so an empty result means that
        // there are no tribes and not that the answer is still missing.
        static List<string> Tribes(Run run)
        {
            List<string> names = [];
            run.Do(LeaderboardManager.GetTribesInfoList);
            run.Until(() => run.Is(() => LeaderboardManager.AreTribesKnown));
            run.Do(() => names = LeaderboardManager.TribeInfoList.ConvertAll(tribe => tribe.tribeName));
            return names;
        }
    }

    /// <summary>
    /// The two cases lie on either side of the limit: with 9 tribes a tenth is begun, and with 10
    /// the page refuses.
    /// </summary>
    [Theory]
    [InlineData(9, "Tribe creation in progress . . .")]
    [InlineData(10, "Tribes limit reached")]
    public void Nobody_founds_an_eleventh_tribe(int tribes, string answer)
    {
        const int tribesPage = 5;
        using var ann = Join("Ann", "ann@home.example", Spells.The);
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        // The list is filled by hand only after the first fetch has ended, because an answer
        // coming later would replace it.
        ann.Do(() => LeaderboardManager.TribeInfoList = [.. Enumerable.Range(1, tribes).Select(number => new TribeInfo { tribeId = $"{number}", tribeName = $"Owls {number}" })]);

        ann.Call("NewTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click");

        Assert.Equal(answer, ann.Get<Label>("TribeResponseText").text);
    }

    /// <summary>
    /// Answers that arrive while she is busy must not close the settings or lead her away, and a
    /// tribe that vanishes under an open question must end in a message rather than a stuck page.
    /// </summary>
    [Fact]
    public void What_is_fetched_disturbs_nobody()
    {
        const int tribesPage = 5;
        using var ann = Join("Ann", "ann@home.example", Spells.The);
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        ann.Call("NewTribe.Button.Click");
        Answers("Fetched invites info successfully");
        Assert.True(ann.Root.Find("TribesSettings")!.IsActive);
        ann.Call("CreateTribe.Button.Click");
        Answers("Fetched tribes info successfully"); // she is alone in it

        // The list is fetched anew while she is asked whether the tribe shall go.
        ann.Call("NewTribe.Button.Click");
        ann.Call("DeleteTribe.Button.Click");
        // Takes the tribe away between the question and "Yes", as a fetch could. The answer has to
        // be the failure text, and the way back to the list must still work.
        ann.Do(() => LeaderboardManager.TribeInfoList = []);
        ann.Call("DeleteYes.Button.Click");
        Answers("Tribe deletion failed");
        ann.Call("BackToMembers.Button.Click");
        Assert.True(ann.Root.Find("Leaderboard")!.IsActive);

        void Answers(string text) => ann.Until(() => ann.Get<Label>("TribeResponseText").text == text);
    }

    /// <summary>
    /// An empty list can mean "none" or "not known yet". The page may say that a tribe is needed
    /// only in the first case; in the second it has to wait, or fetch, and then open the settings.
    /// </summary>
    [Fact]
    public void Whoever_asks_before_her_tribes_have_come_is_not_told_that_there_are_none()
    {
        const int tribesPage = 5;
        using var ann = Join("Ann", "ann@home.example", Spells.The);
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        Answers("Fetched invites info successfully");
        ann.Call("NewTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click"); // two quick taps make one tribe
        Answers("Fetched tribes info successfully"); // she is alone in it
        Assert.Equal(2, ann.Root.Find("TribeRows")!.Children.Length);
        var name = ann.Get<Label>("NewName").text;

        List<string> said = [];
        // The fetch and the tap run in one action, so no answer can come between them. The text is
        // noted at that very moment, since later messages would cover it.
        ann.Do(() =>
        {
            LeaderboardManager.GetLeaderboardInfo();
            LeaderboardUI.Instance.ShowPlayersSettings();
            said.Add(ann.Get<Label>("TribeResponseText").text!);
        });
        ann.Until(() => ann.Root.Find("PlayersSettings")!.IsActive);
        Assert.DoesNotContain("Create a new tribe first!", said);
        // EndsWith takes the expected end first, so this asks whether the new tribe's name ends
        // with what InviteInto shows.
        Assert.EndsWith(ann.Get<Label>("InviteInto").text!, name);

        // No net: nobody knows. With the next tap it is looked up again.
        ann.Call("BackToMembers.Button.Click");
        ann.Do(() =>
        {
            ann.Cloud.Connection.Fail(1, "runQuery");
            LeaderboardManager.GetTribesInfoList();
        });
        Answers("Fetching tribes info failed");
        // After a failed fetch, the tap itself has to start a new one. The settings open when its
        // answer comes, with no refresh by hand.
        ann.Call("InviteKnight.Button.Click");
        ann.Until(() => ann.Root.Find("PlayersSettings")!.IsActive);

        void Answers(string text) => ann.Until(() => ann.Get<Label>("TribeResponseText").text == text);
    }

    /// <summary>
    /// The first try fails while the page is closed and can't show it. Whatever holds back a second
    /// tap while a tribe is being founded must be let go all the same, or she could found none
    /// afterwards.
    /// </summary>
    [Fact]
    public void A_tribe_that_got_lost_while_the_book_was_shut_can_be_founded_again()
    {
        const int tribesPage = 5;
        using var ann = Join("Ann", "ann@home.example", Spells.The);
        Open();
        ann.Do(() => ann.Cloud.Connection.Fail(1, "runQuery"));
        ann.Call("NewTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click");
        ann.Call("AdventuresMenu.Panel.Close");
        ann.Advance(1);

        Open();
        ann.Call("NewTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click");
        // Two rows are one tribe, so the second try has worked and the first hasn't come along as
        // well.
        ann.Until(() => ann.Root.Find("TribeRows")!.Children.Length == 2);

        void Open()
        {
            ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
            ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        }
    }

    /// <summary>
    /// Two hard moments for an answer: the book is shut and opened while it is on its way, and the
    /// game ends before it comes.
    /// </summary>
    [Fact]
    public void An_answer_may_find_the_book_opened_again_or_the_game_over()
    {
        const int tribesPage = 5;
        using (var ann = Join(Ann, "ann@home.example"))
        {
            Open(ann);
            // Tap and closing happen in one action, so the book is surely shut when the failure
            // comes. The message must still appear on the page that was opened again.
            ann.Do(() =>
            {
                ann.Cloud.Connection.Fail(1, "tribesInfo/");
                ann.Root.Find("CreateTribe")!.Get<Button>()!.Click();
                ann.Root.Find("AdventuresMenu")!.Get<Panel>()!.Close();
            });
            ann.Call("AdventuresMenu.Panel.Open");
            ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Tribe creation failed");

            Open(ann);
            var isSent = false;
            // Has to be listening before the tap below, or the call could go out unnoticed and the
            // loop would never end.
            ann.Cloud.Connection.Called += call => isSent |= call.Contains("tribesInfo/");
            ann.Do(() =>
            {
                ann.Cloud.Connection.Delay(1, "runQuery", TimeSpan.FromSeconds(9)); // they will not come before the game is over
                LeaderboardManager.GetInvites();
            });
            ann.Call("CreateTribe.Button.Click");
            // Runs frames only until the call for the tribe has gone out. Then the block ends and
            // the game with it, while the answers are still open.
            while (!isSent)
                ann.Frame(0);
        }

        using var later = neighbours.Start(Ann);
        Open(later);
        // The first founding failed and the second was sent just before the end, so one tribe
        // beside the fixed row makes 2.
        Assert.Equal(2, later.Root.Find("TribeRows")!.Children.Length);

        static void Open(Run run)
        {
            run.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
            run.Until(() => run.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
            run.Call("NewTribe.Button.Click");
        }
    }

    /// <summary>
    /// Signing out and deleting the account must look the same on the page afterwards: no tribe and
    /// no sign of letters, even if an answer for the old account comes later.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Tribes_and_letters_go_with_their_account(bool isDeleted)
    {
        const int tribesPage = 5;
        using var ann = Join("Ann", "ann@home.example", Spells.The);
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        ann.Call("NewTribe.Button.Click");
        ann.Call("CreateTribe.Button.Click");
        ann.Until(() => ann.Root.Find("TribeRows")!.Children.Length == 2);
        // One letter is put in by hand, so the sign has something to show. Otherwise its absence
        // at the end would prove nothing.
        ann.Do(() => LeaderboardManager.InviteInfoList = [new()]);
        ann.Call("AdventuresMenu.Panel.Close");
        ann.Do(FirestoreManager.GetTribesInfoList); // the answer comes too late
        if (isDeleted)
            Assert.True(ann.DeleteAccount());
        else
            ann.Do(FirebaseManager.SignOutUser);
        ann.Advance(2);
        AssertGone();

        ann.Call("AdventuresMenu.Panel.Close");
        // Asking once more without an account must not bring the old rows back.
        ann.Do(LeaderboardManager.GetLeaderboardInfo); // a tribe was just being founded, say
        AssertGone();

        void AssertGone()
        {
            ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
            ann.Advance(0.1);
            // One row stands there without any tribe, so 1 means that none is left.
            Assert.Equal((1, false), (ann.Root.Find("TribeRows")!.Children.Length, ann.Root.Find("TribesSign")!.IsActive));
        }
    }

    /// <summary>
    /// Ben leaves traces of two kinds before his account goes: he is a member of one tribe and
    /// hasn't answered a letter from another. Deleting has to clear both, also in Ann's account.
    /// </summary>
    [Fact]
    public void An_account_leaves_no_letters_and_nothing_of_itself_in_the_tribes_of_others()
    {
        using var ann = Join("Ann", "ann@home.example", Spells.The);
        using var ben = Join("Ben", "ben@home.example", Spells.The);
        var heard = new List<string>();
        foreach (var run in new[] { ann, ben })
            run.Do(() => Listen(heard));
        var tribe = Found("Owls");
        ann.Do(() => FirestoreManager.SendInvite("ben@home.example", new() { tribeId = tribe, tribeName = "Owls", fromEmailId = "ann@home.example", fromStarProfileName = "Ann" }));
        // Remove is true once the word is there, and takes it out in the same step.
        ann.Until(() => heard.Remove("invited"));
        ben.Do(() => FirestoreManager.AcceptInvite(new()
        {
            tribeId = tribe, tribeName = "Owls", ownerEmailId = "ann@home.example", ownerStarProfileName = "Ann", emailId = "ben@home.example", starProfileName = "Ben",
        }));
        ben.Until(() => heard.Contains("answered True"));
        // Makes sure that his address does stand in Ann's account beforehand; without this, the
        // search after the deletion could succeed on files that never named him.
        Assert.Contains(neighbours.Files("cloud/documents/players/ann@home.example"), file => File.ReadAllText(file).Contains("ben@home"));
        var second = Found("Foxes");
        ann.Do(() => FirestoreManager.SendInvite("ben@home.example", new() { tribeId = second, tribeName = "Foxes", fromEmailId = "ann@home.example", fromStarProfileName = "Ann" })); // he never answers
        ann.Until(() => heard.Contains("invited"));

        Assert.True(ben.DeleteAccount());

        // Looks for the address in each file's path as well as in its text, because documents are
        // also named after addresses. Files of the outbox are left out.
        Assert.All(neighbours.Files("cloud").Where(file => !file.Contains("outbox")), file => Assert.DoesNotContain("ben@home", file + File.ReadAllText(file)));
        // The lines of his own log may go a little later than the account, so this waits for them
        // instead of checking once.
        ben.Until(() => !ben.Log.Lines.Any(line => line.Contains("ben@home")));

        // Founds a tribe for Ann and gives back its id. The creation event brings no id along, so
        // the list is fetched and searched by name, which therefore has to be unique among her
        // tribes.
        string Found(string name)
        {
            heard.Clear();
            ann.Do(() => FirestoreManager.CreateTribe(name));
            ann.Until(() => heard.Contains("created"));
            ann.Do(FirestoreManager.GetTribesInfoList);
            ann.Until(() => heard.Contains("tribes"));
            return Ask(ann, () => LeaderboardManager.TribeInfoList.Single(tribe => tribe.tribeName == name).tribeId);
        }
    }

    /// <summary>
    /// Gives the other member's address, words and adventure. It reads the list as it stands, so
    /// the members must have been fetched before, and it throws unless there is exactly one.
    /// </summary>
    private static (string, int, int) Member(Run run)
    {
        (string, int, int) seen = default;
        run.Do(() => seen = LeaderboardManager.PlayersDetailedInfoList.Select(member => (member.emailId, member.metricsInfo.spells, member.metricsInfo.adventure)).Single());
        return seen;
    }

    /// <summary>
    /// Carries a value out of a Run. The answer is read straight after Do, so it relies on Do
    /// having run the question by then; it isn't for questions that have to be awaited.
    /// </summary>
    private static T Ask<T>(Run run, Func<T> question)
    {
        T answer = default!;
        run.Do(() => answer = question());
        return answer;
    }

    /// <summary>
    /// Has to be called inside Do for each game whose events are wanted. The flag becomes part of
    /// the word, so an accepted letter is heard as "answered True" and a rejected one as "answered
    /// False".
    /// </summary>
    private static void Listen(List<string> heard)
    {
        FirestoreManager.OnTribeCreationSuccess += () => heard.Add("created");
        FirestoreManager.OnTribeDeletionSuccess += () => heard.Add("deleted");
        FirestoreManager.OnTribesInfoListFetchSuccess += () => heard.Add("tribes");
        FirestoreManager.OnPlayerInfoListFetchSuccess += () => heard.Add("members");
        FirestoreManager.OnPlayerInfoListFetchFail += () => heard.Add("member missing");
        FirestoreManager.OnSendInviteSuccess += () => heard.Add("invited");
        FirestoreManager.OnInvitesInfoListFetchSuccess += () => heard.Add("letters");
        FirestoreManager.OnSendInvitesResponseInfoSuccess += (_, isAccepted) => heard.Add($"answered {isAccepted}");
        FirestoreManager.OnSendInvitesResponseInfoFail += (_, isAccepted) => heard.Add($"not answered {isAccepted}");
        FirestoreManager.OnPlayerRemovedFromTribeSuccess += () => heard.Add("removed");
    }

    /// <summary>A child with an account and a device of his own.</summary>
    private Run Join(string name, string mail, params Spells[] words)
    {
        // The words are learnt before the account is registered, so they are there from the start
        // for others to see. The Run comes back signed in, and the caller has to dispose of it.
        var run = neighbours.Start(name);
        run.Join(name);
        foreach (var word in words)
            run.Learn(word);
        run.Register(mail);
        run.Until(run.IsSignedIn);
        return run;
    }
}
