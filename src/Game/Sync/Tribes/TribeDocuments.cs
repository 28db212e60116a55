using System.Net;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Avatar;
using Lumenwise.Game.Saves;
using static Lumenwise.Game.Sync.Tribes.TribePlaces;

namespace Lumenwise.Game.Sync.Tribes;

/// <summary>Children of several accounts play as a tribe: its founder has a document for it, and each member a copy.</summary>
internal sealed class TribeDocuments
{
    /// <summary>So many are read. There is one from each account, so nobody has more by chance.</summary>
    private const int MostLetters = 1000;

    private static readonly PerRun<TribeDocuments> current = new(() => new());

    // Invitations whose answer is on its way.
    private readonly HashSet<string> answered = [];

    // Of two fetches under way only the later one counts.
    private int tribesFetch;
    private int invitesFetch;

    /// <summary>What was fetched last.</summary>
    public List<TribeInfo> Tribes { get; set; } = [];

    /// <summary>Who plays in them, as far as he could be read.</summary>
    public List<PlayerDetailedInfo> Players { get; set; } = [];

    /// <summary>Of whom nothing but the address is known: he hasn't answered his letter yet, can't be read now, or plays with a brother or sister of the star. He may see a child all the same, and can be taken out.</summary>
    public List<PlayerDetailedInfo> HiddenPlayers { get; private set; } = [];

    /// <summary>What was fetched last, the oldest first: whoever writes again and again stands behind all others.</summary>
    public List<InviteInfo> Invites { get; set; } = [];

    // Who wants to hear how each thing ends. Whoever has asked for it awaits its answer: whether it is done.
    public (Action? Success, Action? Fail) Creation;
    public (Action? Success, Action? Fail) Deletion;
    public (Action? Success, Action? Fail) TribesFetch;
    public (Action? Success, Action? Fail) PlayersFetch; // all who could be read are there, with their faces; or one could not, and is left out
    public (Action? Success, Action? Fail) Invitation;
    public (Action? Success, Action? Fail) InvitesFetch;
    public (Action<InviteResponseInfo, bool>? Success, Action<InviteResponseInfo, bool>? Fail) Response; // to a letter: it tells whether the child has joined
    public (Action? Success, Action? Fail) Removal;

    public static TribeDocuments Current => current.Value;

    /// <summary>Tribes change one after another. An account that is being deleted has to wait for what is under way, and gets nothing after that.</summary>
    public SemaphoreSlim Turn { get; } = new(1);

    /// <summary>An answer is on its way: whoever taps again meanwhile has answered already.</summary>
    public bool IsAnswered(string tribeId) => answered.Contains(tribeId);

    /// <summary>For an account that is no longer signed in here. What it has still asked for comes too late.</summary>
    public void Forget()
    {
        (Tribes, Players, HiddenPlayers, Invites) = ([], [], [], []);
        tribesFetch++;
        invitesFetch++;
    }

    public Task<bool> CreateTribe(string tribeName) => Tell(() => Creation, () =>
    {
        var tribe = GetTribesCollectionReference(StarProfile.Name).NewDocument();
        return Documents.Set(tribe, new Dictionary<string, object> { ["tribeId"] = tribe.Id, ["tribeName"] = tribeName, ["isCreated"] = 1 });
    });

    /// <summary>Its members keep their copies, but neither side sees the other any more. Letters that nobody has answered go, too.</summary>
    public Task<bool> DeleteTribe(string tribeId) => Tell(() => Deletion, async () =>
    {
        var circle = await Circle.Find();
        var copies = circle.Copies(tribeId);
        await circle.Part(copies, circle.In(copies), [.. copies.Select(copy => Change.Delete(Circle.PlaceOf(copy)))]);
    });

    /// <summary>Asks somebody into a tribe: from now on he may see the child. A second letter to him replaces the first.</summary>
    public Task<bool> SendInvite(string emailId, InviteInfo inviteInfo) => Tell(() => Invitation, async () =>
    {
        var (mail, tribe, child, circle) = (Mail(emailId), inviteInfo.tribeId, inviteInfo.fromStarProfileName, await Circle.Find());
        var place = Circle.TribeOf(circle.Of(child).Copies(tribe).Single());
        if (circle.Rows.Any(row => row.Id == mail && Circle.TribeOf(row) == place))
            throw new CloudException(HttpStatusCode.Conflict, "ALREADY_EXISTS", $"{mail} is in this tribe.");

        // The letter that it replaces may show another child.
        var replaced = circle.Tribes.Where(one => Circle.ChildOf(one) != child && circle.Waiting.Any(friend => friend.Id == mail && Circle.TribeOf(friend) == Circle.TribeOf(one))).ToList();
        var (hisSign, ownSign) = (Documents.Get(SignOf(mail)), Documents.Get(SignOf(Own, mail)));
        var last = await hisSign is { } sign ? sign.Text(ASKED) : "";
        await Documents.Commit(
        [
            .. replaced.Count == 0 ? [] : circle.Parting(replaced, mail),
            .. last == tribe || last.Length == 0 ? Array.Empty<Change>() : [Change.Delete(InvitesOf(mail).Document(last))],
            .. await ownSign is { } no && no.Text(ASKED).Length == 0 ? [Change.Delete(SignOf(Own, mail))] : Array.Empty<Change>(), // whoever is asked in may write again
            Change.Set(SignOf(mail), Into(tribe)),
            Change.Set(InvitesOf(mail).Document(tribe), new Dictionary<string, object>
            {
                ["tribeId"] = tribe,
                ["tribeName"] = inviteInfo.tribeName,
                ["ownerEmailId"] = Mail(inviteInfo.fromEmailId),
                ["ownerStarProfileName"] = inviteInfo.fromStarProfileName,
                ["avatarData"] = Records.ToText(inviteInfo.avatarData ?? new()),
            }),
            Change.Set(FriendOf(Own, child, mail), Into(tribe)),
        ]);
        HiddenPlayers.RemoveAll(known => known.emailId == mail && (known.tribeId == last || !Tribes.Exists(shown => shown.tribeId == known.tribeId)));
        HiddenPlayers.Add(new() { tribeId = tribe, emailId = mail });
    });

    /// <summary>The child joins: both sides learn of it, or neither.</summary>
    public Task<bool> AcceptInvite(InviteResponseInfo inviteResponseInfo) => Answer(inviteResponseInfo, isAccepted: true, async (member, owner) =>
    {
        var (answer, tribe) = (inviteResponseInfo, GetTribesCollectionReference(inviteResponseInfo.starProfileName).Document(inviteResponseInfo.tribeId));
        var known = (await Circle.Find()).Tribes.Where(one => one.Id == tribe.Id).ToList();
        if (known.Exists(one => one.Text("isCreated") == "1"))
            throw new CloudException(HttpStatusCode.Conflict, "ALREADY_EXISTS", "The letter has the id of a tribe that the family has founded itself.");

        return
        [
            Change.Set(GetTribesPlayerInfoDocumentReference(owner, answer.ownerStarProfileName, answer.tribeId, member), new Dictionary<string, object>
            {
                ["emailId"] = member, ["starProfileName"] = answer.starProfileName, ["avatarData"] = Records.ToText(answer.avatarData ?? new()),
            }),
            Change.Set(tribe, new Dictionary<string, object> { ["isCreated"] = "0", ["tribeId"] = tribe.Id, ["tribeName"] = known.Select(one => one.Text("tribeName")).FirstOrDefault(answer.tribeName) }),
            Change.Set(GetTribesPlayerInfoDocumentReference(member, answer.starProfileName, answer.tribeId, owner), new Dictionary<string, object>
            {
                ["ownerEmailId"] = owner, ["ownerStarProfileName"] = answer.ownerStarProfileName,
            }),
            Change.Set(FriendOf(member, answer.starProfileName, owner), Into("")),
        ];
    });

    /// <summary>The letter goes, and with it the right to see who has sent it; unless both are in another tribe.</summary>
    public Task<bool> RejectInvite(InviteResponseInfo inviteResponseInfo) => Answer(inviteResponseInfo, isAccepted: false, async (member, owner) =>
        (await Circle.Find()).Meets(owner, inviteResponseInfo.ownerStarProfileName) ? [] : HeldDocuments.TryDelete(() => FriendOf(owner, inviteResponseInfo.ownerStarProfileName, member)));

    /// <summary>Neither sees the other any more, unless both are in another tribe of the star's. Who hasn't answered yet can be taken out, too.</summary>
    public Task<bool> RemovePlayerFromTribe(string tribeId, string emailId) => Tell(() => Removal, async () =>
    {
        var (mail, circle) = (Mail(emailId), await Circle.Find());
        var tribes = circle.Copies(tribeId);
        if (circle.In(circle.Of(StarProfile.Name).Tribes.Except(tribes)).Contains(mail))
            await circle.Part(tribes, [mail]);
        else // nobody would look for him among her brothers and sisters; and once he has been there, he can't write again
            await circle.Part(circle.Tribes, [mail], circle.Rows.Any(row => row.Id == mail) ? [Change.Set(SignOf(Own, mail), Into(""))] : []);
    });

    public async Task FetchTribes()
    {
        var (log, members, found, number) = (Run.Current.Log, new List<Task>(), new List<TribeInfo>(), ++tribesFetch);
        var (rowsFound, hidden, star, circle) = (new List<PlayerDetailedInfo>(), new List<PlayerDetailedInfo>(), "", (Circle?)null);
        try
        {
            (star, circle) = await FindTribes();
            await StarProfile.ReadResting();
            foreach (var document in circle.Of(star).Tribes)
            {
                var rows = circle.Rows.Where(row => Circle.TribeOf(row) == Circle.TribeOf(document)).ToList();
                members.AddRange(rows.Select(row => SetPlayersDetailedInfo(new() { tribeId = document.Id, emailId = row.Id, starProfileName = Circle.NameIn(row) }, rowsFound, hidden)));
                found.Add(TribeInfo.Read(document, hasFriends: rows.Count > 0));
            }

            // Her brothers and sisters have friends, too.
            var (hers, theirs) = (circle.Of(star), circle.Seeing.Where(friend => Circle.ChildOf(friend) != star).DistinctBy(friend => friend.Id));
            hidden.AddRange(hers.Waiting.Concat(theirs.ExceptBy(hers.Seeing.Select(friend => friend.Id), friend => friend.Id)).Select(friend => new PlayerDetailedInfo { tribeId = Circle.TribeOf(friend).Tribe, emailId = friend.Id }));
        }
        catch (CloudException refusal)
        {
            if (number != tribesFetch)
                return;

            log.Write($"Failed to fetch tribes info - {refusal.Message}");
            TribesFetch.Fail?.Invoke();
            return;
        }

        if (number != tribesFetch)
            return;

        (Tribes, Players, HiddenPlayers) = (found, rowsFound, hidden);
        if (found.Count > 0 && !StarProfile.IsGiven)
            StarProfile.Name = star; // or his tribes would seem to be gone when another child has played
        TribesFetch.Success?.Invoke();
        if (members.Count > 0)
            TellOfMembers(members);
        await NameFriends(circle);
    }

    public async Task FetchInvites()
    {
        var number = ++invitesFetch;
        try
        {
            var letters = await Documents.List(InvitesOf(Own), MostLetters);
            if (number != invitesFetch)
                return;

            Invites.Clear();
            foreach (var document in letters.Where(letter => HeldDocuments.TryDelete(() => InvitesOf(Own).Document(letter.Id)) is [_]).OrderBy(letter => letter.Version, StringComparer.Ordinal)) // nobody could answer the others
                Invites.Add(InviteInfo.Read(document));
        }
        catch (CloudException refusal)
        {
            if (number != invitesFetch)
                return;

            Run.Current.Log.Write($"Failed to fetch tribes info - {refusal.Message}");
            InvitesFetch.Fail?.Invoke();
            return;
        }

        InvitesFetch.Success?.Invoke();
    }

    private async Task<bool> Answer(InviteResponseInfo answer, bool isAccepted, Func<string, string, Task<IEnumerable<Change>>> changes)
    {
        if (!answered.Add(answer.tribeId))
            return false;

        var isDone = await Try(() => ChangeTribes(async () =>
        {
            var owner = Mail(answer.ownerEmailId);
            List<Change> all = [.. await changes(Own, owner), Change.Delete(InvitesOf(Own).Document(answer.tribeId)), .. HeldDocuments.TryDelete(() => SignOf(Own, owner))];
            await (isAccepted ? Documents.Commit(all) : HeldDocuments.EndAll(all));
        }));
        answered.Remove(answer.tribeId);
        (isDone ? Response.Success : Response.Fail)?.Invoke(answer, isAccepted);
        return isDone;
    }

    private async Task<bool> Tell(Func<(Action? Success, Action? Fail)> listeners, Func<Task> work)
    {
        var isDone = await Try(() => ChangeTribes(work));
        (isDone ? listeners().Success : listeners().Fail)?.Invoke();
        return isDone;
    }

    private static async Task<bool> Try(Func<Task> work)
    {
        try
        {
            await work();
            return true;
        }
        catch (CloudException refusal)
        {
            Run.Current.Log.Write($"The tribes stay as they are: {refusal.Message}");
            return false;
        }
    }

    private async Task ChangeTribes(Func<Task> work)
    {
        var (manager, owner) = (FirestoreManager.Instance, Own);
        await Turn.WaitAsync();
        try
        {
            if (!await manager.IsStaying(owner))
                throw new CloudException(HttpStatusCode.Forbidden, "PERMISSION_DENIED", "This account is no longer signed in, or was deleted on another device.");

            await work();
        }
        finally
        {
            Turn.Release();
        }
    }

    // An older version let each child have tribes. As long as nobody has the star, it is for the first who has some; whoever plays comes before the others.
    private static async Task<(string Star, Circle Circle)> FindTribes()
    {
        var circle = await Circle.Find(); // nowhere, if the account has just been signed out
        var children = ProfileSystemManager.ProfileElementsDataProperty.Select(child => child.profileName).Prepend(StarProfile.Name);
        return (StarProfile.IsGiven ? StarProfile.Given : children.FirstOrDefault(child => circle.Of(child).Tribes.Count > 0, StarProfile.Name), circle);
    }

    private async void TellOfMembers(List<Task> members)
    {
        await Task.WhenAll(members);
        PlayersFetch.Success?.Invoke();
    }

    /// <summary>Adds how far a member has come, and his face. Who can't be read is left out of the rows.</summary>
    private async Task SetPlayersDetailedInfo(PlayerDetailedInfo member, List<PlayerDetailedInfo> rows, List<PlayerDetailedInfo> hidden)
    {
        try
        {
            var profile = FirestoreManager.ProfileOf(Mail(member.emailId), member.starProfileName);
            var face = SetPlayersAvatar(member, profile);
            member.metricsInfo = LeaderboardMetricsInfo.Read((await Documents.Get(profile))?.Fields ?? throw new FormatException("There is no such player."));
            await face;
            rows.Add(member);
        }
        catch (Exception wrong) when (wrong is CloudException or FormatException or OverflowException)
        {
            hidden.Add(member);
            Run.Current.Log.Write($"Players info fetch failed - {wrong.Message}");
            PlayersFetch.Fail?.Invoke();
        }
    }

    private static async Task SetPlayersAvatar(PlayerDetailedInfo member, DocumentPath profile)
    {
        try
        {
            // The face of the autosave: the document has a text for each slot.
            var document = await Documents.Get(profile.Collection(FirestoreManager.PROFILE_INFO_COLLECTION).Document(FirestoreManager.FACES));
            var autosave = KeptList.ListOf<string>(document?.Text("data") ?? "").FirstOrDefault() ?? ""; // perhaps he has written nothing into his list
            member.avatarData = KeptList.ListOf<AvatarData>(autosave).FirstOrDefault();
        }
        catch (CloudException refusal)
        {
            Run.Current.Log.Write($"Failed to fetch player avatar - {refusal.Message}");
        }
    }

    /// <summary>Names friends whom nobody has named yet: they came under an older version. Whoever is in no tribe of a child any more, nor asked into one, is no friend of hers; and below tribes that are gone there is nobody.</summary>
    private Task NameFriends(Circle circle) => Try(async () =>
    {
        if (circle.Mend() is [_, ..])
            await ChangeTribes(async () => await HeldDocuments.EndAll((await Circle.Find()).Mend())); // somebody may have been taken out since
    });
}
