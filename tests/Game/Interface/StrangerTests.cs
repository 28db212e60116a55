using Lumenwise.Cloud.Documents;

namespace Lumenwise.Tests.Game;

/// <summary>Ben has been asked into Ann's tribe, and speaks to the cloud by hand instead of playing.</summary>
public sealed class StrangerTests : IDisposable
{
    private const string Ann = "Kind Golden Apple";
    private const string Ben = "Brave Blue Pear";

    private readonly Household neighbours = new();
    private readonly List<string> heard = [];
    private readonly Run ann;
    private readonly Run ben;
    private string tribe = "";

    public StrangerTests()
    {
        ann = Join(Ann, "ann@home.example");
        ben = Join(Ben, "ben@home.example");
        ann.Do(() =>
        {
            FirestoreManager.OnTribeCreationSuccess += () => heard.Add("created");
            FirestoreManager.OnTribesInfoListFetchSuccess += () => heard.Add("tribes");
            FirestoreManager.OnPlayerInfoListFetchSuccess += () => heard.Add("members");
            FirestoreManager.OnSendInviteSuccess += () => heard.Add("invited");
        });
        Wait(() => FirestoreManager.CreateTribe("Wise Owls"), "created");
        Wait(FirestoreManager.GetTribesInfoList, "tribes");
        ann.Do(() => tribe = FirestoreManager.TribeInfoList.Single().tribeId);
        Wait(() => FirestoreManager.SendInvite("ben@home.example", new() { tribeId = tribe, tribeName = "Wise Owls", fromEmailId = "ann@home.example", fromStarProfileName = Ann }), "invited");
    }

    private DocumentPath His => ben.Cloud.Documents.Collection("players").Document("ben@home.example");
    private DocumentPath Hers => ben.Cloud.Documents.Collection("players").Document("ann@home.example");
    private DocumentPath Child => Hers.Collection("profiles").Document(Ann);

    public void Dispose()
    {
        ann.Dispose();
        ben.Dispose();
        neighbours.Dispose();
    }

    [Theory]
    [InlineData("""{"Items":[null]}""")]
    [InlineData("""{"Items":["{\"Items\":[{\"hairID\":-7,\"eyeID\":99999,\"noseID\":2147483647,\"outfitID\":-1}]}"]}""")]
    public void A_member_without_a_true_face_ends_nobodys_game(string faces)
    {
        const int tribesPage = 5;
        Assert.True(Try(Change.Set(His.Collection("profiles").Document(Ben).Collection("profileInfo").Document("avatarData"), new Dictionary<string, object> { ["data"] = faces })));
        Assert.True(Try(Change.Set(His.Collection("profiles").Document(Ben).Collection("friends").Document("ann@home.example"), new Dictionary<string, object> { ["tribeId"] = "" }), Row()));

        Wait(FirestoreManager.GetTribesInfoList, "members");
        ann.Call("AdventuresMenu.Pages.OpenAt", tribesPage);
        ann.Until(() => ann.Get<Label>("TribeResponseText").text == "Fetched invites info successfully");
        ann.Do(() => ann.Root.Find("TribeRows")!.Children[1].Get<Toggle>()!.IsOn = true);
        ann.Advance(1);
        Assert.Contains(ann.Root.Find("MemberRows")!.Children, row => row.Find("PlayerName")!.Get<Label>()!.text == Ben);
    }

    /// <summary>He watches what stands beside his letter: it goes with the letter.</summary>
    [Fact]
    public void Whoever_is_taken_out_stays_out()
    {
        ann.Do(() => FirestoreManager.OnPlayerRemovedFromTribeSuccess += () => heard.Add("removed"));
        Assert.True(Sees());

        // Her game has looked who is in the tribe. He comes in before it says that he is out, and again as soon as he learns of it.
        heard.Clear();
        ann.Do(() =>
        {
            ann.Cloud.Connection.Delay(3, "commit", TimeSpan.FromSeconds(0.2));
            FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example");
        });
        ann.Advance(0.1);
        Assert.True(Try(Row()));
        while (!heard.Contains("removed"))
        {
            ann.Advance(0.02);
            if (!Try(documents => Letter(documents)))
                Try(Row());
        }

        Assert.False(Sees());
        Wait(FirestoreManager.GetTribesInfoList, "tribes"); // as her game does every few minutes
        ann.Advance(1);
        Assert.False(Sees());

        bool Sees() => Try(documents => documents.Get(Child));
        async Task Letter(DocumentStore documents) => Assert.NotNull(await documents.Get(His.Collection("senders").Document("ann@home.example")));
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
        if (what == "an account")
        {
            ann.Do(() => ann.Cloud.Connection.Hold(1, "commit")); // her letter to him
            Assert.True(ann.DeleteAccount());
            return;
        }

        ann.Do(() =>
        {
            ann.Cloud.Connection.Delay(1, "commit", TimeSpan.Zero); // what is hers alone
            ann.Cloud.Connection.Hold(100, "commit");
        });
        Wait(
            () =>
            {
                if (what == "a member")
                    FirestoreManager.RemovePlayerFromTribe(tribe, "ben@home.example");
                else
                    FirestoreManager.RejectInvite(Answer("larks"));
            },
            "ended");
        Assert.DoesNotContain(neighbours.Files("cloud/documents/players/ann@home.example"), file => file.Contains(what == "a member" ? "friends" : "invitesInfo"));
    }

    /// <summary>Whoever was asked into her tribe knows its id.</summary>
    [Fact]
    public void A_letter_with_the_id_of_her_own_tribe_leaves_it_as_it_is()
    {
        ann.Do(() => FirestoreManager.OnSendInvitesResponseInfoFail += (_, _) => heard.Add("refused"));
        Assert.True(Write(tribe));
        Wait(() => FirestoreManager.AcceptInvite(Answer(tribe)), "refused");
        Wait(FirestoreManager.GetTribesInfoList, "tribes");
        ann.Do(() => Assert.Equal(("Wise Owls", 1), FirestoreManager.TribeInfoList.Select(one => (one.tribeName, one.isCreated)).Single()));
    }

    private static InviteResponseInfo Answer(string tribe) =>
        new() { tribeId = tribe, tribeName = "Wise Larks", ownerEmailId = "ben@home.example", ownerStarProfileName = Ben, emailId = "ann@home.example", starProfileName = Ann };

    /// <summary>A letter to her, and all that lets her say yes to it.</summary>
    private bool Write(string tribe) => Try(
        Change.Set(His.Collection("profiles").Document(Ben).Collection("tribesInfo").Document(tribe), new Dictionary<string, object> { ["tribeId"] = tribe }),
        Change.Set(His.Collection("profiles").Document(Ben).Collection("friends").Document("ann@home.example"), new Dictionary<string, object> { ["tribeId"] = tribe }),
        Change.Set(Hers.Collection("senders").Document("ben@home.example"), new Dictionary<string, object> { ["tribeId"] = tribe }),
        Change.Set(Hers.Collection("invitesInfo").Document(tribe), new Dictionary<string, object> { ["tribeId"] = tribe, ["tribeName"] = "Wise Larks", ["ownerEmailId"] = "ben@home.example", ["ownerStarProfileName"] = Ben }));

    /// <summary>As if he had said yes to the letter.</summary>
    private Change Row() => Change.Set(
        Child.Collection("tribesInfo").Document(tribe).Collection("playersInfo").Document("ben@home.example"), new Dictionary<string, object> { ["emailId"] = "ben@home.example", ["starProfileName"] = Ben });

    private bool Try(params Change[] changes) => Try(documents => documents.Commit(changes));

    private bool Try(Func<DocumentStore, Task> act)
    {
        Task work = null!;
        ben.Do(() => work = act(ben.Cloud.Documents));
        ben.Until(() => work.IsCompleted);
        return work.IsCompletedSuccessfully;
    }

    private void Wait(Action act, string word)
    {
        heard.Clear();
        ann.Do(act);
        ann.Until(() => heard.Contains(word));
    }

    private Run Join(string name, string mail)
    {
        var run = neighbours.Start(name);
        run.Join(name);
        run.Register(mail);
        run.Until(run.IsSignedIn);
        return run;
    }
}
