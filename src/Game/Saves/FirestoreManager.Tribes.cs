using System.Globalization;
using System.Net;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Avatar;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

// Children of several accounts play as a tribe: its founder has a document for it, and each member a copy.
public sealed partial class FirestoreManager
{
    private const string TRIBES_INFO_COLLECTION = "tribesInfo";
    private const string INVITES_COLLECTION = "invitesInfo";
    private const string PLAYERS_INFO_COLLECTION = "playersInfo";

    /// <summary>So many are read. There is one from each account, so nobody has more by chance.</summary>
    private const int MostLetters = 1000;

    /// <summary>Who has the star. Nobody, as long as it was neither given to a child nor has any of them a tribe.</summary>
    internal const string StarKey = "StarProfile";

    private static readonly PerRun<List<TribeInfo>> tribeInfoList = new(() => []);
    private static readonly PerRun<List<PlayerDetailedInfo>> playersDetailedInfoList = new(() => []);
    private static readonly PerRun<List<PlayerDetailedInfo>> hiddenPlayersList = new(() => []);
    private static readonly PerRun<List<InviteInfo>> inviteInfoList = new(() => []);

    // A whole game is long: it is read once for each save, and beside the game with each fetch of the tribes.
    private static readonly PerRun<SavedStar?> savedStar = new();

    // Of two fetches under way only the later one counts.
    private static readonly PerRun<int> tribesFetch = new();
    private static readonly PerRun<int> invitesFetch = new();

    // Invitations whose answer is on its way.
    private static readonly PerRun<HashSet<string>> answered = new(() => []);

    // Who wants to hear how each thing ends. Whoever has asked for it awaits its answer: whether it is done.
    private static readonly PerRun<(Action? Success, Action? Fail)> tribeCreation = new();
    private static readonly PerRun<(Action? Success, Action? Fail)> tribeDeletion = new();
    private static readonly PerRun<(Action? Success, Action? Fail)> tribesInfoListFetch = new();
    private static readonly PerRun<(Action? Success, Action? Fail)> playerInfoListFetch = new();
    private static readonly PerRun<(Action? Success, Action? Fail)> inviteSending = new();
    private static readonly PerRun<(Action? Success, Action? Fail)> invitesInfoListFetch = new();
    private static readonly PerRun<(Action<InviteResponseInfo, bool>? Success, Action<InviteResponseInfo, bool>? Fail)> inviteAnswer = new();
    private static readonly PerRun<(Action? Success, Action? Fail)> playerRemoval = new();

    public static ref Action? OnTribeCreationSuccess => ref tribeCreation.Value.Success;
    public static ref Action? OnTribeCreationFail => ref tribeCreation.Value.Fail;
    public static ref Action? OnTribeDeletionSuccess => ref tribeDeletion.Value.Success;
    public static ref Action? OnTribeDeletionFail => ref tribeDeletion.Value.Fail;
    public static ref Action? OnTribesInfoListFetchSuccess => ref tribesInfoListFetch.Value.Success;
    public static ref Action? OnTribesInfoListFetchFail => ref tribesInfoListFetch.Value.Fail;

    /// <summary>The members of the last fetch are there, with their faces: all who could be read.</summary>
    public static ref Action? OnPlayerInfoListFetchSuccess => ref playerInfoListFetch.Value.Success;

    /// <summary>A member could not be read. He is left out.</summary>
    public static ref Action? OnPlayerInfoListFetchFail => ref playerInfoListFetch.Value.Fail;

    public static ref Action? OnSendInviteSuccess => ref inviteSending.Value.Success;
    public static ref Action? OnSendInviteFail => ref inviteSending.Value.Fail;
    public static ref Action? OnInvitesInfoListFetchSuccess => ref invitesInfoListFetch.Value.Success;
    public static ref Action? OnInvitesInfoListFetchFail => ref invitesInfoListFetch.Value.Fail;

    /// <summary>An answer has arrived. It tells whether the child has joined.</summary>
    public static ref Action<InviteResponseInfo, bool>? OnSendInvitesResponseInfoSuccess => ref inviteAnswer.Value.Success;

    public static ref Action<InviteResponseInfo, bool>? OnSendInvitesResponseInfoFail => ref inviteAnswer.Value.Fail;
    public static ref Action? OnPlayerRemovedFromTribeSuccess => ref playerRemoval.Value.Success;
    public static ref Action? OnPlayerRemovedFromTribeFail => ref playerRemoval.Value.Fail;

    /// <summary>The child who plays for the account in all tribes: they lie with him. He stays it until somebody gives the star away. Before there is one, it is whoever plays.</summary>
    public static string StarProfileName
    {
        get => HasStar ? Star : ProfileSystemManager.NameOf(Profiles.Instance.Active);
        set
        {
            Run.Current.Preferences.Set(StarKey, value);
            if (Chronicle.IsLoginCompleted)
                FirestoreManager.Instance.SendSoon();
        }
    }

    /// <summary>The star as his last save has him: how far he has come, and his face. Without a save he has done nothing yet. None if he plays now.</summary>
    internal static PlayerDetailedInfo? RestingStar
    {
        get
        {
            if (RestingStarPath is not { } path)
                return null;

            if (savedStar.Value is not { } star || star.Path != path || star.Time != File.GetLastWriteTimeUtc(path))
                savedStar.Value = star = SavedStar.Read(path);
            return new() { metricsInfo = star.Metrics, avatarData = star.Face };
        }
    }

    /// <summary>What was fetched last.</summary>
    public static ref List<TribeInfo> TribeInfoList => ref tribeInfoList.Value;

    public static ref List<PlayerDetailedInfo> PlayersDetailedInfoList => ref playersDetailedInfoList.Value;

    /// <summary>Of whom nothing but the address is known: he hasn't answered his letter yet, can't be read now, or plays with a brother or sister of the star. He may see a child all the same, and can be taken out.</summary>
    internal static ref List<PlayerDetailedInfo> HiddenPlayersList => ref hiddenPlayersList.Value;

    /// <summary>What was fetched last, the oldest first: whoever writes again and again stands behind all others.</summary>
    public static ref List<InviteInfo> InviteInfoList => ref inviteInfoList.Value;

    private static DocumentStore Documents => Run.Current.Cloud.Documents;
    private static string Own => Run.Current.Cloud.Accounts.Mail ?? "";
    private static string Star => Run.Current.Preferences.GetText(StarKey);
    private static string? RestingStarPath => ProfileSystemManager.FindByName(StarProfileName) is >= 0 and var star && star != Profiles.Instance.Active ? SaveSystem.Instance.PathOf(0, star) : null;
    private static bool HasStar => ProfileSystemManager.GetProfileID(Star) >= 0; // one of the children who are here

    /// <summary>An answer is on its way: whoever taps again meanwhile has answered already.</summary>
    internal static bool IsAnswered(string tribeId) => answered.Value.Contains(tribeId);

    /// <summary>For an account that is no longer signed in here. What it has still asked for comes too late.</summary>
    internal static void ForgetTribes()
    {
        (TribeInfoList, PlayersDetailedInfoList, HiddenPlayersList, InviteInfoList) = ([], [], [], []);
        tribesFetch.Value++;
        invitesFetch.Value++;
    }

    public static Task<bool> CreateTribe(string tribeName) => Tell(tribeCreation, () =>
    {
        var tribe = GetTribesCollectionReference(StarProfileName).NewDocument();
        return Documents.Set(tribe, new Dictionary<string, object> { ["tribeId"] = tribe.Id, ["tribeName"] = tribeName, ["isCreated"] = 1 });
    });

    /// <summary>Its members keep their copies, but neither side sees the other any more. Letters that nobody has answered go, too.</summary>
    public static Task<bool> DeleteTribe(string tribeId) => Tell(tribeDeletion, async () =>
    {
        var circle = await Circle.Find();
        var copies = circle.Copies(tribeId);
        await Part(circle, copies, circle.In(copies), [.. copies.Select(copy => Change.Delete(Circle.PlaceOf(copy)))]);
    });

    /// <summary>Asks somebody into a tribe: from now on he may see the child. A second letter to him replaces the first.</summary>
    public static Task<bool> SendInvite(string emailId, InviteInfo inviteInfo) => Tell(inviteSending, async () =>
    {
        var (mail, tribe, child, circle) = (Mail(emailId), inviteInfo.tribeId, inviteInfo.fromStarProfileName, await Circle.Find());
        var place = Circle.TribeOf(circle.Of(child).Copies(tribe).Single());
        if (circle.Rows.Any(row => row.Id == mail && Circle.TribeOf(row) == place))
            throw new CloudException(HttpStatusCode.Conflict, "ALREADY_EXISTS", $"{mail} is in this tribe.");

        // The letter that it replaces may show another child.
        var replaced = circle.Tribes.Where(one => Circle.ChildOf(one) != child && circle.Waiting.Any(friend => friend.Id == mail && Circle.TribeOf(friend) == Circle.TribeOf(one))).ToList();
        var (hisSign, ownSign) = (Documents.Get(SignOf(mail)), Documents.Get(SignOf(Own, mail)));
        var last = await hisSign is { } sign ? TextOf(sign, ASKED) : "";
        await Documents.Commit(
        [
            .. replaced.Count == 0 ? [] : circle.Part(replaced, mail),
            .. last == tribe || last.Length == 0 ? Array.Empty<Change>() : [Change.Delete(InvitesOf(mail).Document(last))],
            .. await ownSign is { } no && TextOf(no, ASKED).Length == 0 ? [Change.Delete(SignOf(Own, mail))] : Array.Empty<Change>(), // whoever is asked in may write again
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
        HiddenPlayersList.RemoveAll(known => known.emailId == mail && (known.tribeId == last || !TribeInfoList.Exists(shown => shown.tribeId == known.tribeId)));
        HiddenPlayersList.Add(new() { tribeId = tribe, emailId = mail });
    });

    /// <summary>The child joins: both sides learn of it, or neither.</summary>
    public static Task<bool> AcceptInvite(InviteResponseInfo inviteResponseInfo) => Answer(inviteResponseInfo, isAccepted: true, async (member, owner) =>
    {
        var (answer, tribe) = (inviteResponseInfo, GetTribesCollectionReference(inviteResponseInfo.starProfileName).Document(inviteResponseInfo.tribeId));
        var known = (await Circle.Find()).Tribes.Where(one => one.Id == tribe.Id).ToList();
        if (known.Exists(one => TextOf(one, "isCreated") == "1"))
            throw new CloudException(HttpStatusCode.Conflict, "ALREADY_EXISTS", "The letter has the id of a tribe that the family has founded itself.");

        return
        [
            Change.Set(GetTribesPlayerInfoDocumentReference(owner, answer.ownerStarProfileName, answer.tribeId, member), new Dictionary<string, object>
            {
                ["emailId"] = member, ["starProfileName"] = answer.starProfileName, ["avatarData"] = Records.ToText(answer.avatarData ?? new()),
            }),
            Change.Set(tribe, new Dictionary<string, object> { ["isCreated"] = "0", ["tribeId"] = tribe.Id, ["tribeName"] = known.Select(one => TextOf(one, "tribeName")).FirstOrDefault(answer.tribeName) }),
            Change.Set(GetTribesPlayerInfoDocumentReference(member, answer.starProfileName, answer.tribeId, owner), new Dictionary<string, object>
            {
                ["ownerEmailId"] = owner, ["ownerStarProfileName"] = answer.ownerStarProfileName,
            }),
            Change.Set(FriendOf(member, answer.starProfileName, owner), Into("")),
        ];
    });

    /// <summary>The letter goes, and with it the right to see who has sent it; unless both are in another tribe.</summary>
    public static Task<bool> RejectInvite(InviteResponseInfo inviteResponseInfo) => Answer(inviteResponseInfo, isAccepted: false, async (member, owner) =>
        (await Circle.Find()).Meets(owner, inviteResponseInfo.ownerStarProfileName) ? [] : TryDelete(() => FriendOf(owner, inviteResponseInfo.ownerStarProfileName, member)));

    /// <summary>Neither sees the other any more, unless both are in another tribe of the star's. Who hasn't answered yet can be taken out, too.</summary>
    public static Task<bool> RemovePlayerFromTribe(string tribeId, string emailId) => Tell(playerRemoval, async () =>
    {
        var (mail, circle) = (Mail(emailId), await Circle.Find());
        var tribes = circle.Copies(tribeId);
        if (circle.In(circle.Of(StarProfileName).Tribes.Except(tribes)).Contains(mail))
            await Part(circle, tribes, [mail]);
        else // nobody would look for him among her brothers and sisters; and once he has been there, he can't write again
            await Part(circle, circle.Tribes, [mail], circle.Rows.Any(row => row.Id == mail) ? [Change.Set(SignOf(Own, mail), Into(""))] : []);
    });

    /// <summary>Fetches the tribes, then the invitations.</summary>
    public static async void GetLeaderboardInfo()
    {
        await FetchTribes();
        await FetchInvites();
    }

    public static async void GetTribesInfoList() => await FetchTribes();

    public static async void GetInvites() => await FetchInvites();

    internal static bool Tell(PerRun<(Action? Success, Action? Fail)> listeners, bool isDone)
    {
        (isDone ? listeners.Value.Success : listeners.Value.Fail)?.Invoke();
        return isDone;
    }

    private static CollectionPath GetTribesCollectionReference(string profileName) => ProfileOf(Own, profileName).Collection(TRIBES_INFO_COLLECTION);

    private static DocumentPath GetTribesPlayerInfoDocumentReference(string userName, string userStarProfileName, string tribeId, string emailId) =>
        ProfileOf(Mail(userName), userStarProfileName).Collection(TRIBES_INFO_COLLECTION).Document(tribeId).Collection(PLAYERS_INFO_COLLECTION).Document(emailId);

    private static CollectionPath InvitesOf(string emailId) => GetUserDataDocumentReference(Mail(emailId)).Collection(INVITES_COLLECTION);

    // Accounts are written in small letters, however somebody types them.
    private static string Mail(string typed) => typed.Trim().ToLowerInvariant();

    private static async Task<bool> Answer(InviteResponseInfo answer, bool isAccepted, Func<string, string, Task<IEnumerable<Change>>> changes)
    {
        var underWay = answered.Value;
        if (!underWay.Add(answer.tribeId))
            return false;

        var isDone = await TryChangeTribes(async () =>
        {
            var owner = Mail(answer.ownerEmailId);
            List<Change> all = [.. await changes(Own, owner), Change.Delete(InvitesOf(Own).Document(answer.tribeId)), .. TryDelete(() => SignOf(Own, owner))];
            await (isAccepted ? Documents.Commit(all) : EndAll(all));
        });
        underWay.Remove(answer.tribeId);
        (isDone ? OnSendInvitesResponseInfoSuccess : OnSendInvitesResponseInfoFail)?.Invoke(answer, isAccepted);
        return isDone;
    }

    private static async Task<bool> Tell(PerRun<(Action? Success, Action? Fail)> listeners, Func<Task> work) => Tell(listeners, await TryChangeTribes(work));

    private static async Task<bool> TryChangeTribes(Func<Task> work)
    {
        try
        {
            await ChangeTribes(work);
            return true;
        }
        catch (CloudException refusal)
        {
            Run.Current.Log.Write($"The tribes stay as they are: {refusal.Message}");
            return false;
        }
    }

    private static async Task FetchTribes()
    {
        var (log, members, found, number) = (Run.Current.Log, new List<Task>(), new List<TribeInfo>(), ++tribesFetch.Value);
        var (rowsFound, hidden, star, circle) = (new List<PlayerDetailedInfo>(), new List<PlayerDetailedInfo>(), "", (Circle?)null);
        try
        {
            (star, circle) = await FindTribes();
            var saved = RestingStarPath is { } path ? await Run.Current.Disk.ReadInTurn(() => SavedStar.Read(path)) : null;
            savedStar.Value = saved;
            foreach (var document in circle.Of(star).Tribes)
            {
                var tribe = new TribeInfo();
                foreach (var (key, value) in document.Fields)
                    SetTribeInfo(key, value, tribe);
                tribe.tribeId = document.Id;
                foreach (var row in circle.Rows.Where(row => Circle.TribeOf(row) == Circle.TribeOf(document)))
                {
                    var member = new PlayerDetailedInfo();
                    foreach (var (key, value) in row.Fields)
                        SetPlayersInfo(key, value, member);
                    (member.tribeId, member.emailId) = (document.Id, row.Id); // whatever he has written there
                    members.Add(SetPlayersDetailedInfo(member, rowsFound, hidden));
                    tribe.hasFriends = true;
                }

                found.Add(tribe);
            }

            // Her brothers and sisters have friends, too.
            var (hers, theirs) = (circle.Of(star), circle.Seeing.Where(friend => Circle.ChildOf(friend) != star).DistinctBy(friend => friend.Id));
            hidden.AddRange(hers.Waiting.Concat(theirs.ExceptBy(hers.Seeing.Select(friend => friend.Id), friend => friend.Id)).Select(friend => new PlayerDetailedInfo { tribeId = Circle.TribeOf(friend).Tribe, emailId = friend.Id }));
        }
        catch (CloudException refusal)
        {
            if (number != tribesFetch.Value)
                return;

            log.Write($"Failed to fetch tribes info - {refusal.Message}");
            OnTribesInfoListFetchFail?.Invoke();
            return;
        }

        if (number != tribesFetch.Value)
            return;

        (TribeInfoList, PlayersDetailedInfoList, HiddenPlayersList) = (found, rowsFound, hidden);
        if (found.Count > 0 && !HasStar)
            StarProfileName = star; // or his tribes would seem to be gone when another child has played
        OnTribesInfoListFetchSuccess?.Invoke();
        if (members.Count > 0)
            TellOfMembers(members);
        await NameFriends(circle);
    }

    // An older version let each child have tribes. As long as nobody has the star, it is for the first who has some; whoever plays comes before the others.
    private static async Task<(string Star, Circle Circle)> FindTribes()
    {
        var circle = await Circle.Find(); // nowhere, if the account has just been signed out
        var children = ProfileSystemManager.ProfileElementsDataProperty.Select(child => child.profileName).Prepend(StarProfileName);
        return (HasStar ? Star : children.FirstOrDefault(child => circle.Of(child).Tribes.Count > 0, StarProfileName), circle);
    }

    private static async void TellOfMembers(List<Task> members)
    {
        await Task.WhenAll(members);
        OnPlayerInfoListFetchSuccess?.Invoke();
    }

    private static async Task FetchInvites()
    {
        var number = ++invitesFetch.Value;
        try
        {
            var letters = await Documents.List(InvitesOf(Own), MostLetters);
            if (number != invitesFetch.Value)
                return;

            InviteInfoList.Clear();
            foreach (var document in letters.Where(letter => TryDelete(() => InvitesOf(Own).Document(letter.Id)) is [_]).OrderBy(letter => letter.Version, StringComparer.Ordinal)) // nobody could answer the others
            {
                var invitation = new InviteInfo();
                foreach (var (key, value) in document.Fields)
                    SetInviteInfo(key, value, invitation);
                invitation.tribeId = document.Id; // whatever stands in it: an answer takes the letter away by its name
                InviteInfoList.Add(invitation);
            }
        }
        catch (CloudException refusal)
        {
            if (number != invitesFetch.Value)
                return;

            Run.Current.Log.Write($"Failed to fetch tribes info - {refusal.Message}");
            OnInvitesInfoListFetchFail?.Invoke();
            return;
        }

        OnInvitesInfoListFetchSuccess?.Invoke();
    }

    /// <summary>Adds how far a member has come, and his face. Who can't be read is left out of the rows.</summary>
    private static async Task SetPlayersDetailedInfo(PlayerDetailedInfo member, List<PlayerDetailedInfo> rows, List<PlayerDetailedInfo> hidden)
    {
        try
        {
            var profile = ProfileOf(Mail(member.emailId), member.starProfileName);
            var face = SetPlayersAvatar(member, profile);
            foreach (var (key, value) in (await Documents.Get(profile))?.Fields ?? throw new FormatException("There is no such player."))
                SetPlayersDetailedInfo(key, value, member.metricsInfo);
            await face;
            rows.Add(member);
        }
        catch (Exception wrong) when (wrong is CloudException or FormatException or OverflowException)
        {
            hidden.Add(member);
            Run.Current.Log.Write($"Players info fetch failed - {wrong.Message}");
            OnPlayerInfoListFetchFail?.Invoke();
        }
    }

    private static async Task SetPlayersAvatar(PlayerDetailedInfo member, DocumentPath profile)
    {
        try
        {
            // The face of the autosave: the document has a text for each slot.
            var document = await Documents.Get(profile.Collection(PROFILE_INFO_COLLECTION).Document("avatarData"));
            var autosave = KeptList.ListOf<string>(document is null ? "" : TextOf(document, "data")).FirstOrDefault() ?? ""; // perhaps he has written nothing into his list
            member.avatarData = KeptList.ListOf<AvatarData>(autosave).FirstOrDefault();
        }
        catch (CloudException refusal)
        {
            Run.Current.Log.Write($"Failed to fetch player avatar - {refusal.Message}");
        }
    }

    private static void SetTribeInfo(string key, object value, TribeInfo tribeInfo)
    {
        switch (key)
        {
            case "isCreated": tribeInfo.isCreated = $"{value}" == "1" ? 1 : 0; break;
            case "tribeId": tribeInfo.tribeId = $"{value}"; break;
            case "tribeName": tribeInfo.tribeName = $"{value}"; break;
        }
    }

    private static void SetPlayersInfo(string key, object value, PlayerDetailedInfo playerDetailedInfo)
    {
        switch (key)
        {
            case "tribeId": playerDetailedInfo.tribeId = $"{value}"; break;
            case "emailId" or "ownerEmailId": playerDetailedInfo.emailId = $"{value}"; break;
            case "starProfileName" or "ownerStarProfileName": playerDetailedInfo.starProfileName = $"{value}"; break;
        }
    }

    private static void SetPlayersDetailedInfo(string key, object value, LeaderboardMetricsInfo metricsInfo)
    {
        switch (key)
        {
            case "adventure": metricsInfo.adventure = Count(); break;
            case "spells": metricsInfo.spells = Count(); break;
            case "wizardTales": metricsInfo.wizardTales = Count(); break;
            case "murals": metricsInfo.murals = Count(); break;
        }

        int Count() => value is "" ? 0 : short.Parse($"{value}", NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
    }

    private static void SetInviteInfo(string key, object value, InviteInfo inviteInfo)
    {
        switch (key)
        {
            case "tribeId": inviteInfo.tribeId = $"{value}"; break;
            case "tribeName": inviteInfo.tribeName = $"{value}"; break;
            case "ownerEmailId": inviteInfo.fromEmailId = $"{value}"; break;
            case "ownerStarProfileName": inviteInfo.fromStarProfileName = $"{value}"; break;
            case "avatarData": inviteInfo.avatarData = Records.Read<AvatarData>($"{value}"); break;
        }
    }

    /// <summary>What others see of a saved game. Without a time it couldn't be read now: perhaps it can soon.</summary>
    private sealed record SavedStar(string Path, DateTime Time, LeaderboardMetricsInfo Metrics, AvatarData? Face)
    {
        public static SavedStar Read(string path)
        {
            var (time, metrics, game) = (File.GetLastWriteTimeUtc(path), new LeaderboardMetricsInfo(), SaveSystem.TryRead(path)?.Data);
            if (game is not null)
                foreach (var (key, value) in SlotParts.Count(game))
                    SetPlayersDetailedInfo(key, value, metrics);
            return new(path, game is null ? default : time, metrics, KeptList.ListOf<AvatarData>(game?.progress?.GetValueOrDefault("AvatarData") ?? "").FirstOrDefault());
        }
    }
}
