/*
 * Tests what one family can see of another in the tribes, and what ends that. Ann's side uses the
 * game's own managers and pages, while Ben writes and reads documents directly through his cloud,
 * so that the rules of the service are tested and not just the game. Both play in one household of
 * files, which some tests read or change on disk. Events of Ann's game add words to heard, and
 * Wait plays her game until the wanted word has come. Some tests delay, hold or fail commits to
 * bring about races.
 */
using Lumenwise.Cloud.Documents;

namespace Lumenwise.Tests.Game;

/// <summary>Ben has been asked into Ann's tribe, and speaks to the cloud by hand instead of playing.</summary>
public sealed class StrangerTests : IDisposable
{
    private const string Ann = "Kind Golden Apple";
    private const string Ben = "Brave Blue Pear";
    private const string Cat = "Brave Golden Pear"; // Ann's sister

    /// <summary>
    /// Keeps the files of the devices and of the cloud they share, so what one run commits the
    /// other can read.
    /// </summary>
    private readonly Household neighbours = new();
    /// <summary>
    /// Filled by the handlers on FirestoreManager's events and emptied by Wait before each new
    /// step.
    /// </summary>
    private readonly List<string> heard = [];
    private readonly Run ann;
    private readonly Run ben;
    /// <summary>
    /// The tribe that Row writes into. Row reads the field when it is called, so a test that turns
    /// to another tribe has to set this first.
    /// </summary>
    private string tribe = "";

    /// <summary>
    /// The order matters: both accounts must exist before anybody is asked, and the tribe's id is
    /// known only after the list has been fetched. At the end Ben has been asked into the tribe but
    /// hasn't said yes.
    /// </summary>
    public StrangerTests()
    {
        ann = Join(Ann, "ann@home.example");
        ben = Join(Ben, "ben@home.example");
        // The handlers for successful removals and answers are added by the tests that need them,
        // with words of their own.
        ann.Do(() =>
        {
            FirestoreManager.OnTribeCreationSuccess += () => heard.Add("created");
            FirestoreManager.OnTribesInfoListFetchSuccess += () => heard.Add("tribes");
            FirestoreManager.OnPlayerInfoListFetchSuccess += () => heard.Add("members");
            FirestoreManager.OnSendInviteSuccess += () => heard.Add("invited");
            FirestoreManager.OnTribeDeletionSuccess += () => heard.Add("deleted");
            FirestoreManager.OnTribeDeletionFail += () => heard.Add("not deleted");
            FirestoreManager.OnPlayerRemovedFromTribeFail += () => heard.Add("not removed");
        });
        Wait(() => FirestoreManager.CreateTribe("Wise Owls"), "created");
        Wait(FirestoreManager.GetTribesInfoList, "tribes");
        ann.Do(() => tribe = LeaderboardManager.TribeInfoList.Single().tribeId);
        Ask(tribe, Ann);
    }

    /// <summary>
    /// Built on Ben's connection, Hers included, because Try sends them from his game and the
    /// service must judge them as his.
    /// </summary>
    private DocumentPath His => ben.Cloud.Documents.Collection("players").Document("ben@home.example");
    private DocumentPath Hers => ben.Cloud.Documents.Collection("players").Document("ann@home.example");
    private DocumentPath Child => ChildOf(Ann);

    public void Dispose()
    {
        // The games end before the household whose files they use.
        ann.Dispose();
        ben.Dispose();
        neighbours.Dispose();
    }

    /// <summary>
    /// The faces are JSON text inside JSON: the first list holds null instead of a face, the second
    /// has ids that are negative or as large as an int can be.
    /// </summary>
    [Theory]
    [InlineData("""{"Items":[null]}""")]
    [InlineData("""{"Items":["{\"Items\":[{\"hairID\":-7,\"eyeID\":99999,\"noseID\":2147483647,\"outfitID\":-1}]}"]}""")]
    public void A_member_without_a_true_face_ends_nobodys_game(string faces)
    {
        const int tribesPage = 5;
        // Ben may write what he likes into his own profile, so this must succeed. It is Ann's game
        // that has to cope with it.
        Assert.True(Try(Change.Set(His.Collection("profiles").Document(Ben).Collection("profileInfo").Document("avatarData"), new Dictionary<string, object> { ["data"] = faces })));
        // Both changes go in one commit, so the friend's entry and the row in the tribe take
        // effect together or not at all.
        Assert.True(Try(Change.Set(His.Collection("profiles").Document(Ben).Collection("friends").Document("ann@home.example"), new Dictionary<string, object> { ["tribeId"] = "" }), Row()));

        // Waits for the members and not just the tribes, since reading the members is what brings
        // the bad face into her game.
        Wait(FirestoreManager.GetTribesInfoList, "members");
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        ann.Do(() => ann.Root.Find("TribeRows")!.Children[1].Get<Toggle>()!.IsOn = true);
        ann.Advance(1);
        // He must still be listed by name; leaving him out would hide from the family who is in
        // the tribe.
        Assert.Contains(ann.Root.Find("MemberRows")!.Children, row => row.Find("PlayerName")!.Get<Label>()!.text == Ben);
    }

    /// <summary>He watches what stands beside his letter: it goes with the letter.</summary>
    [Fact]
    public void Whoever_is_taken_out_stays_out()
    {
        ann.Do(() => FirestoreManager.OnPlayerRemovedFromTribeSuccess += () => heard.Add("removed"));
        // He hasn't said yes yet: being asked in is enough to let him read her profile.
        Assert.True(Sees(Ann));

        // Her game has looked who is in the tribe. He comes in before it says that he is out, and again as soon as he learns of it.
        heard.Clear();
        ann.Do(() =>
        {
            // The next three commits take 0.2 seconds each. That leaves a gap between what her
            // game has read and what it writes, and his row arrives 0.1 seconds into it.
            ann.Cloud.Connection.Delay(3, "commit", TimeSpan.FromSeconds(0.2));
            FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example");
        });
        ann.Advance(0.1);
        Assert.True(Try(Row()));
        while (!heard.Contains("removed"))
        {
            ann.Advance(0.02);
            // He looks for the letter from her again and again. As soon as it's gone he tries to
            // write his row once more, which is the moment at which a removal in several steps
            // could be undone.
            if (!Try(documents => Letter(documents)))
                Try(Row());
        }

        Assert.False(Sees(Ann));
        // A later fetch must not bring him back either, for instance by mending a friend's entry
        // from an old row.
        Wait(FirestoreManager.GetTribesInfoList, "tribes"); // as her game does every few minutes
        ann.Advance(1);
        Assert.False(Sees(Ann));

        // A failed assertion here doesn't end the test. It makes the task fail, and Try turns that
        // into false.
        async Task Letter(DocumentStore documents) => Assert.NotNull(await documents.Get(His.Collection("senders").Document("ann@home.example")));
    }

    /// <summary>The star has gone on to her, and the page shows her tribes. Whoever can see any child stands there all the same.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_taken_out_sees_no_sister_either(bool isInHers)
    {
        const int tribesPage = 5;
        Assert.True(Try(Row()));
        GiveTheStarToCat();
        if (isInHers)
        {
            // The star is Cat's by now, so this tribe becomes hers and the letter below shows Cat
            // to him.
            Wait(() => FirestoreManager.CreateTribe("Wise Foxes"), "created");
            Wait(FirestoreManager.GetTribesInfoList, "tribes");
            Ask(Read(() => LeaderboardManager.TribeInfoList.Single().tribeId), Cat);
        }

        // He sees Cat only where he was asked into her tribe. Ann he sees in both cases, through
        // the first tribe.
        Assert.Equal((true, isInHers), (Sees(Ann), Sees(Cat)));
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        ann.Call("InviteKnight.Button.Click");
        ann.Until(() => ann.Root.Find("PlayersSettings")!.IsActive);
        // Single requires that just one row shows a mail address, and that must be Ben's.
        var row = ann.Root.Find("AllMembers")!.Children.Single(row => row.Find("PlayerMail")!.Shown);
        Assert.Equal("ben@home.example", row.Find("PlayerMail")!.Get<Label>()!.text);
        ann.Do(row.Find("TakeOut")!.Get<Button>()!.Click);
        ann.Do(ann.Root.Find("TribesSettings")!.Find("DeleteYes")!.Get<Button>()!.Click);
        // A removal needs a grown-up, so the lock has to be opened before the yes takes effect.
        ann.Unlock(neighbours);
        // One row is left once he is out. The pattern is also false while the list isn't there, so
        // waiting doesn't fail on null.
        ann.Until(() => ann.Root.Find("AllMembers") is { Children.Length: 1 });
        // Taken out on the page with Cat's star, he must lose sight of Ann too, although her tribe
        // isn't shown there.
        Assert.Equal((false, false), (Sees(Ann), Sees(Cat)));
    }

    /// <summary>There is one letter from each family.</summary>
    [Fact]
    public void A_letter_that_shows_her_sister_takes_the_place_of_hers()
    {
        GiveTheStarToCat();
        Wait(() => FirestoreManager.CreateTribe("Wise Foxes"), "created");
        Wait(FirestoreManager.GetTribesInfoList, "tribes");
        // A new tribe shows him nothing until he is asked into it.
        Assert.Equal((true, false), (Sees(Ann), Sees(Cat)));
        Ask(Read(() => LeaderboardManager.TribeInfoList.Single().tribeId), Cat);
        // The second letter replaces the first, and with it what he may see: Ann goes out of sight
        // as Cat comes into it.
        Assert.Equal((false, true), (Sees(Ann), Sees(Cat)));
    }

    /// <summary>The page was open while her sister got the star on another device.</summary>
    [Fact]
    public void A_tribe_ends_whoever_has_the_star_and_only_if_it_is_there()
    {
        Assert.True(Try(Row()));
        GiveTheStarToCat();
        // The tribe was made while Ann had the star. It has to be found although the star is Cat's
        // now.
        Wait(() => FirestoreManager.DeleteTribe(tribe), "deleted");
        Assert.False(Sees(Ann));
        // The tribe has gone, so a second deletion and a removal from it must report failure and
        // not a success that did nothing.
        Wait(() => FirestoreManager.DeleteTribe(tribe), "not deleted");
        Wait(() => FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example"), "not removed");
    }

    /// <summary>He reads what both can read, in a transaction that he leaves open: the service lets nobody change it then.</summary>
    [Theory]
    [InlineData("a no")]
    [InlineData("a member")]
    [InlineData("an account")]
    public void Nothing_ends_later_because_somebody_holds_on_to_it(string what)
    {
        ann.Do(() =>
        {
            FirestoreManager.OnSendInvitesResponseInfoSuccess += (_, _) => heard.Add("ended");
            FirestoreManager.OnPlayerRemovedFromTribeSuccess += () => heard.Add("ended");
        });
        Assert.True(Write("larks"));
        // Deleting the account gives its result directly, so this case returns before the wait for
        // "ended" and the look at the files.
        if (what == "an account")
        {
            ann.Do(() =>
            {
                // The rules queue up: one commit is held, one passes and five are held, then one
                // is held, one passes and seven are held. The account must end in spite of these
                // sixteen.
                HoldShared(passing: 1, held: 5);
                HoldShared(passing: 1, held: 7); // at the end, too
            });
            Assert.True(ann.DeleteAccount());
            return;
        }

        // A refused letter needs one commit to pass, a removed member two. The hundred held after
        // them prove that the end doesn't wait for the rest.
        ann.Do(() => HoldShared(passing: what == "a member" ? 2 : 1, held: 100)); // what is hers alone, and what lets him see her
        Wait(
            () =>
            {
                if (what == "a member")
                    FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example");
                else
                    FirestoreManager.RejectInvite(Answer("larks"));
            },
            "ended");
        // The event alone isn't enough: the documents in question must have left the cloud's files
        // as well.
        Assert.DoesNotContain(neighbours.Files("cloud/documents/players/ann@home.example"), file => file.Contains(what == "a member" ? "friends" : "invitesInfo"));
    }

    [Fact]
    public void Nobody_is_called_taken_out_who_still_sees_her()
    {
        ann.Do(() => FirestoreManager.OnPlayerRemovedFromTribeSuccess += () => heard.Add("removed"));
        Assert.True(Try(Row()));
        // Eight commits in a row are held. The next two tries must fail within them and say so,
        // and the third gets through.
        ann.Do(() => ann.Cloud.Connection.Hold(8, "commit"));
        Wait(() => FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example"), "not removed");
        Wait(() => FirestoreManager.DeleteTribe(tribe), "not deleted");
        // This is why both had to report failure: he can still read her profile.
        Assert.True(Sees(Ann));
        Wait(() => FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example"), "removed"); // he has let go
        Assert.False(Sees(Ann));
    }

    /// <summary>One after the other, and the line can break between them.</summary>
    [Fact]
    public void Whoever_is_taken_out_keeps_no_letter()
    {
        ann.Do(() =>
        {
            FirestoreManager.OnPlayerRemovedFromTribeSuccess += () => heard.Add("removed");
            // A delay of zero lets the first commit pass, and the ten after it fail.
            ann.Cloud.Connection.Delay(1, "commit", TimeSpan.Zero);
            ann.Cloud.Connection.Fail(10, "commit");
        });
        Wait(() => FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example"), "removed");
        // Even with the line broken after the first commit, the letter and the sender's entry must
        // be gone from his side.
        Assert.DoesNotContain(neighbours.Files("cloud/documents/players/ben@home.example"), file => file.Contains("invitesInfo") || file.Contains("senders"));
    }

    /// <summary>He is in two of her tribes. Dad takes him out of one, while Mum does so with the other.</summary>
    [Fact]
    public void Taken_out_on_two_devices_at_once_he_is_out()
    {
        Assert.True(Try(Row()));
        Wait(() => FirestoreManager.CreateTribe("Wise Foxes"), "created");
        Wait(FirestoreManager.GetTribesInfoList, "tribes");
        // Keeps the first tribe's id in owls, because the field is turned to the second one below.
        var (owls, foxes) = (tribe, Read(() => LeaderboardManager.TribeInfoList.Single(one => one.tribeName == "Wise Foxes").tribeId));
        Ask(foxes, Ann);
        // Row writes into the tribe that this field names, so it has to change before he joins the
        // second one.
        tribe = foxes;
        Assert.True(Try(Row()));
        Wait(FirestoreManager.GetTribesInfoList, "tribes");
        ann.Advance(1); // he is named as a friend

        using var tablet = neighbours.Start("tablet");
        // The same account on a second device, which takes over so that both can change the
        // family's tribes.
        tablet.Do(() => FirebaseManager.Login("ann@home.example", "garden42"));
        tablet.TakeOver();
        foreach (var run in new[] { ann, tablet })
            run.Do(() =>
            {
                // Added in each game, since each tells of its own removal. The loop below waits
                // for two words.
                FirestoreManager.OnPlayerRemovedFromTribeSuccess += () => heard.Add("removed");
                // The first commit of each device takes a second, so each has looked at the tribes
                // before the other's change arrives. Each could then believe that he is still in
                // the other tribe and leave him his sight of her.
                run.Cloud.Connection.Delay(1, "commit", TimeSpan.FromSeconds(1));
                FirestoreManager.RemovePlayerFromTribe(run == ann ? owls : foxes, "ben@home.example");
            });
        for (var i = 0; heard.Count(word => word == "removed") < 2; i++)
        {
            // Ends the test after about 20 seconds of game time, 1000 turns of 0.02, if one of the
            // two never reports.
            Assert.InRange(i, 0, 1000);
            // Both games go on in turn in small steps, so that their commits overlap.
            ann.Advance(0.02);
            tablet.Advance(0.02);
        }

        Assert.False(Sees(Ann));
    }

    /// <summary>A letter comes whenever her game looks, and one has a name that no document can have.</summary>
    [Fact]
    public void Whoever_goes_on_writing_keeps_no_account_from_ending()
    {
        Assert.True(Write("larks"));
        var (number, letter) = (0, Assert.Single(neighbours.Files("cloud/documents/players/ann@home.example/invitesInfo")));
        var text = File.ReadAllText(letter);
        // A copy of the letter under a name with underscores on both sides, put straight into the
        // files because it couldn't be written through the service.
        File.WriteAllText(letter.Replace("larks", "__larks__"), text.Replace("larks", "__larks__"));
        ann.Do(() => ann.Cloud.Connection.Called += _ =>
        {
            // Each call to the cloud adds a letter: larks1, larks2 and so on. The path is
            // evaluated first and raises the number, so the text gets the same one. Once the
            // folder has gone nothing is written, as WriteAllText would throw.
            if (Directory.Exists(Path.GetDirectoryName(letter)))
                File.WriteAllText(letter.Replace("larks", $"larks{++number}"), text.Replace("larks", $"larks{number}"));
        });
        Assert.True(ann.DeleteAccount());
    }

    /// <summary>He can't write again before her family has asked him in. A child's finger on "no" only throws a letter away.</summary>
    [Fact]
    public void Whoever_is_taken_out_stays_out_until_she_asks_him_in()
    {
        ann.Do(() =>
        {
            FirestoreManager.OnSendInvitesResponseInfoSuccess += (_, _) => heard.Add("answered");
            FirestoreManager.OnPlayerRemovedFromTribeSuccess += () => heard.Add("removed");
        });
        // A letter that was refused may be followed by another: both calls of Write succeed as
        // long as he hasn't been taken out.
        Assert.True(Write("larks"));
        Wait(() => FirestoreManager.RejectInvite(Answer("larks")), "answered");
        Assert.True(Write("larks"));
        Wait(() => FirestoreManager.RejectInvite(Answer("larks")), "answered");

        Assert.True(Try(Row()));
        Wait(() => FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example"), "removed");
        // The removal has left a sign in her senders, and while it is there his letter is refused.
        Assert.False(Write("larks"));
        Assert.Matches(@"""tribeId"":\s*{\s*""stringValue"":\s*""""", File.ReadAllText(Assert.Single(Signs())));
        // Asking him in again takes the sign away, and after that he can write.
        Ask(tribe, Ann);
        Assert.Empty(Signs());
        Assert.True(Write("larks"));

        string[] Signs() => neighbours.Files("cloud/documents/players/ann@home.example/senders");
    }

    /// <summary>Gran's letter goes while a grown-up reads the question, and his has the same name.</summary>
    [Fact]
    public void A_yes_goes_to_nobody_but_whom_the_question_has_named()
    {
        const int tribesPage = 5;
        Assert.True(Write("larks"));
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        Hear("Fetched invites info successfully");
        ann.Call("TribeMail.Button.Click");
        Hear("Fetched invites info successfully");
        ann.Do(() =>
        {
            // Changes just the list in her game's memory. The cloud still holds Ben's letter under
            // the same tribe id, and the fetch below brings it back while the question is open.
            LeaderboardManager.InviteInfoList[0].fromEmailId = "gran@home.example"; // hers was there first
            ann.Newest<MessagesPanel>()!.GenerateInvitePanels();
        });
        // The question is now about Gran. The yes comes after the list has changed, so it has to
        // be tied to the sender named here and not to the id of the tribe.
        ann.Call("AcceptInvite.Button.Click");
        Assert.Contains("gran@home.example", ann.Get<Label>("TribesSettings/DeleteQuestion/DeleteText").text);
        Assert.Contains(Read(() => LeaderboardManager.StarProfileName), ann.Get<Label>("TribesSettings/DeleteQuestion/DeleteText").text); // who will be seen, whoever plays
        ann.Do(LeaderboardManager.GetInvites);
        Hear("Fetched invites info successfully");
        // The list must have been read anew before the yes, or the test would answer the changed
        // entry and prove nothing.
        ann.Until(() => Read(() => LeaderboardManager.AreInvitesKnown));
        ann.Do(ann.Root.Find("TribesSettings")!.Find("DeleteYes")!.Get<Button>()!.Click);
        ann.Unlock(neighbours);
        Hear("Failed to join ");

        void Hear(string text) => ann.Until(() => ann.Get<Label>("TribeResponseText").text == text);
    }

    /// <summary>Whoever was asked into her tribe knows its id.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_letter_with_the_id_of_her_own_tribe_leaves_it_as_it_is(bool isToHerSister)
    {
        ann.Do(() => FirestoreManager.OnSendInvitesResponseInfoFail += (_, _) => heard.Add("refused"));
        // The letter is allowed, so it is up to the answer to notice that the tribe is her own.
        Assert.True(Write(tribe));
        if (isToHerSister)
            GiveTheStarToCat();
        Wait(() => FirestoreManager.AcceptInvite(Answer(tribe)), "refused");
        // The fetch reads the tribes of whoever has the star, so it goes back to Ann in case it
        // was given to Cat.
        ann.Do(() => LeaderboardManager.SetStarProfile(Ann));
        Wait(FirestoreManager.GetTribesInfoList, "tribes");
        // The letter calls the tribe "Wise Foxes". It must still be "Wise Owls", and still be
        // marked as created by her.
        Assert.Equal(("Wise Owls", 1), Read(() => LeaderboardManager.TribeInfoList.Select(one => (one.tribeName, one.isCreated)).Single()));
    }

    [Fact]
    public void A_second_letter_to_her_tribe_gives_it_no_other_name()
    {
        ann.Do(() => FirestoreManager.OnSendInvitesResponseInfoSuccess += (_, _) => heard.Add("joined"));
        foreach (var name in new[] { "Wise Foxes", "Wise Bees" })
        {
            // Written anew in each round, because the first answer has used up the letter.
            Assert.True(Write("foxes"));
            var answer = Answer("foxes");
            // Both answers carry the same tribe id and differ in the name. The second one
            // succeeds, but the list below must still show the first name.
            answer.tribeName = name;
            Wait(() => FirestoreManager.AcceptInvite(answer), "joined");
        }

        Wait(FirestoreManager.GetTribesInfoList, "tribes");
        Assert.Equal(["Wise Foxes", "Wise Owls"], Read(() => LeaderboardManager.TribeInfoList.Select(one => one.tribeName).Order()));
    }

    /// <summary>A thousand accounts have written to her. Their letters lie before the true one, and come again as soon as they are answered.</summary>
    [Fact]
    public void However_many_write_to_her_a_true_letter_is_among_the_first()
    {
        const int tribesPage = 5;
        Assert.True(Write("zebras"));
        var letter = Assert.Single(neighbours.Files("cloud/documents/players/ann@home.example/invitesInfo"));
        // Makes 999 copies named a0 to a998, each from another sender. They sort before "zebras",
        // and the first digit of their time goes from 2 to 3, which makes them later than the true
        // letter.
        foreach (var number in Enumerable.Range(0, 999))
            File.WriteAllText(letter.Replace("zebras", $"a{number}"), File.ReadAllText(letter).Replace("zebras", $"a{number}").Replace("ben@", $"a{number}@").Replace("\"updateTime\": \"2", "\"updateTime\": \"3"));

        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        // All thousand are known and the oldest comes first, so neither names nor numbers can push
        // Ben's letter back.
        Assert.Equal((1000, "ben@home.example"), Read(() => (LeaderboardManager.InviteInfoList.Count, LeaderboardManager.InviteInfoList[0].fromEmailId)));

        // Somebody whom the family has asked in comes before all others, however late he writes.
        File.WriteAllText(letter, File.ReadAllText(letter).Replace("\"updateTime\": \"2", "\"updateTime\": \"4").Replace("Wise Foxes", "Wise Owls"));
        // His letter now has the latest time of all, but Ann's family has asked him in, and that
        // must weigh more than the time.
        ann.Call("TribeMail.Button.Click");
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        // Fifty rows are shown out of a thousand letters.
        Assert.Equal((50, "Wise Owls"), Rows());
        ann.Call("RejectInvite.Button.Click");
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Successfully rejected");
        // The refused letter has gone from the top and the next one has moved up, so there are
        // still fifty rows.
        Assert.Equal((50, "Wise Foxes"), Rows());

        (int, string) Rows() => (ann.Root.Find("LetterRows")!.Children.Length, ann.Root.Find("LetterRows")!.Children[0].Find("InviteTribe")!.Get<Label>()!.text!);
    }

    /// <summary>Not all can change together: somebody reads some of it. Then so many changes go through by themselves, and the next ones don't.</summary>
    private void HoldShared(int passing, int held)
    {
        // The three rules are used up in the order in which they are set. With 1 passing and 5
        // held, the first commit is held, the second goes through and the next five are held. The
        // delay of zero is there to let commits pass between the two holds.
        ann.Cloud.Connection.Hold(1, "commit");
        ann.Cloud.Connection.Delay(passing, "commit", TimeSpan.Zero);
        ann.Cloud.Connection.Hold(held, "commit");
    }

    /// <summary>
    /// Her answer to a letter of Ben's. A new object each time, so a test can change a field
    /// without touching another answer.
    /// </summary>
    private static InviteResponseInfo Answer(string tribe) =>
        new() { tribeId = tribe, tribeName = "Wise Foxes", ownerEmailId = "ben@home.example", ownerStarProfileName = Ben, emailId = "ann@home.example", starProfileName = Ann };

    /// <summary>A letter to her, and all that lets her say yes to it.</summary>
    private bool Write(string tribe) => Try(
        Change.Set(His.Collection("profiles").Document(Ben).Collection("tribesInfo").Document(tribe), new Dictionary<string, object> { ["tribeId"] = tribe }),
        Change.Set(His.Collection("profiles").Document(Ben).Collection("friends").Document("ann@home.example"), new Dictionary<string, object> { ["tribeId"] = tribe }),
        Change.Set(Hers.Collection("senders").Document("ben@home.example"), new Dictionary<string, object> { ["tribeId"] = tribe }),
        Change.Set(Hers.Collection("invitesInfo").Document(tribe), new Dictionary<string, object> { ["tribeId"] = tribe, ["tribeName"] = "Wise Foxes", ["ownerEmailId"] = "ben@home.example", ["ownerStarProfileName"] = Ben }));

    /// <summary>As if he had said yes to the letter.</summary>
    private Change Row() => Change.Set(
        Child.Collection("tribesInfo").Document(tribe).Collection("playersInfo").Document("ben@home.example"), new Dictionary<string, object> { ["emailId"] = "ben@home.example", ["starProfileName"] = Ben });

    private DocumentPath ChildOf(string name) => Hers.Collection("profiles").Document(name);

    /// <summary>
    /// True means that Ben's own game could read the profile. A read that is refused makes the task
    /// fail and gives false.
    /// </summary>
    private bool Sees(string name) => Try(documents => documents.Get(ChildOf(name)));

    /// <summary>The family asks him into a tribe of this child.</summary>
    private void Ask(string tribe, string name) =>
        Wait(() => FirestoreManager.SendInvite("ben@home.example", new() { tribeId = tribe, tribeName = "Wise Owls", fromEmailId = "ann@home.example", fromStarProfileName = name }), "invited");

    private void GiveTheStarToCat()
    {
        // Her run goes on as Cat, who gets the star. Tribes made or fetched after this are Cat's
        // until the star is set back.
        ann.Join(Cat);
        ann.Rest();
        ann.Do(() => LeaderboardManager.SetStarProfile(Cat));
    }

    /// <summary>
    /// Looks at the game's state inside Do, as the other steps do, and hands the value out to the
    /// test.
    /// </summary>
    private T Read<T>(Func<T> question)
    {
        T answer = default!;
        ann.Do(() => answer = question());
        return answer;
    }

    /// <summary>
    /// One commit for all the changes: if one of them is refused, none takes effect and the result
    /// is false.
    /// </summary>
    private bool Try(params Change[] changes) => Try(documents => documents.Commit(changes));

    private bool Try(Func<DocumentStore, Task> act)
    {
        Task work = null!;
        // Do starts the work and Until plays Ben's game until it has ended. A failure is returned
        // as false and not thrown, so the tests can expect a refusal.
        ben.Do(() => work = act(ben.Cloud.Documents));
        ben.Until(() => work.IsCompleted);
        return work.IsCompletedSuccessfully;
    }

    private void Wait(Action act, string word)
    {
        // Emptied before the act, so that a word from an earlier step can't end the wait too soon.
        // Other words may come in between and are passed over.
        heard.Clear();
        ann.Do(act);
        ann.Until(() => heard.Contains(word));
    }

    private Run Join(string name, string mail)
    {
        // The child's name also serves as the name of the device. The child has to exist before
        // the account is registered, and the run is handed out once it is signed in.
        var run = neighbours.Start(name);
        run.Join(name);
        run.Register(mail);
        run.Until(run.IsSignedIn);
        return run;
    }
}
