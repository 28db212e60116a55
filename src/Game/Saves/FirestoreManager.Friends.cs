using System.Net;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;

namespace Lumenwise.Game.Saves;

// A child is seen by her friends alone: the cloud's rules ask for a document below her that has a friend's address. Only her own family writes one, with a letter to him or a yes to his.
public sealed partial class FirestoreManager
{
    private const string FRIENDS_COLLECTION = "friends";
    private const string SENDERS_COLLECTION = "senders";

    /// <summary>Into which tribe somebody was asked, and hasn't come yet. An empty text: he is in all that he was asked into.</summary>
    private const string ASKED = "tribeId";

    /// <summary>What the service says of a document that somebody else is reading for too long.</summary>
    private const string HELD = "ABORTED";

    // Tribes change one after another. An account that is being deleted has to wait for what is under way, and gets nothing after that.
    private readonly SemaphoreSlim tribesTurn = new(1);

    private static DocumentPath FriendOf(string userName, string profileName, string friend) => ProfileOf(userName, profileName).Collection(FRIENDS_COLLECTION).Document(friend);

    /// <summary>Beside somebody's letters: which one is from this account.</summary>
    private static DocumentPath SignOf(string mail) => GetUserDataDocumentReference(mail).Collection(SENDERS_COLLECTION).Document(Own);

    private static Dictionary<string, object> Into(string tribe) => new() { [ASKED] = tribe };

    private static async Task ChangeTribes(Func<Task> work)
    {
        var (manager, owner) = (FirestoreManager.Instance, Own);
        await manager.tribesTurn.WaitAsync();
        try
        {
            if (manager.isEnding || Own != owner || await Documents.Get(GetUserDataDocumentReference(owner)) is not { } account || TextOf(account, ENDING_DEVICE_ID).Length > 0)
                throw new CloudException(HttpStatusCode.Forbidden, "PERMISSION_DENIED", "This account is no longer signed in, or was deleted on another device.");

            await work();
        }
        finally
        {
            manager.tribesTurn.Release();
        }
    }

    /// <summary>These people and the child are in this tribe together no longer, on both sides. Her own goes first: whoever sees his letter vanish is out already.</summary>
    private static async Task Part(Circle circle, string tribe, IEnumerable<string> people, Change[] more)
    {
        var all = people.ToList();
        await EndAll([.. all.SelectMany(mail => circle.Part(tribe, mail)), .. more]);
        await Task.WhenAll(all.Select(mail => TakeBack(mail, tribe)));
    }

    /// <summary>What nobody else can read changes at once, all or nothing. Each of the others may be held by somebody who is reading it: that one stays, and keeps nothing else from ending.</summary>
    private static async Task EndAll(IReadOnlyCollection<Change> changes)
    {
        var shared = changes.ToLookup(change => IsShared($"{change.Path}".Split('/')));
        if (shared[false].ToList() is [_, ..] own)
            await Documents.Commit(own);
        await Task.WhenAll(shared[true].Select(change => Try(change)));

        static async Task Try(Change change)
        {
            try
            {
                await Documents.Commit([change]);
            }
            catch (CloudException refusal) when (refusal.Word == HELD)
            {
                Run.Current.Log.Write($"Somebody holds a document: {refusal.Message}");
            }
        }
    }

    private static bool IsShared(string[] path) =>
        path[1] != Own || path is [_, _, SENDERS_COLLECTION, _] or [_, _, PROFILES_COLLECTION, _] or [_, _, PROFILES_COLLECTION, _, PROFILE_INFO_COLLECTION, "avatarData"];

    /// <summary>Takes back the letter to this tribe; or to any, if none is named.</summary>
    private static async Task TakeBack(string mail, string? tribe = null)
    {
        try
        {
            if (await Documents.Get(SignOf(mail)) is { } sign && TextOf(sign, ASKED) is var last && (tribe ?? last) == last)
                await Documents.Commit([Change.Delete(InvitesOf(mail).Document(last)), Change.Delete(SignOf(mail))]);
        }
        catch (CloudException refusal) when (refusal.Word is "PERMISSION_DENIED" or "INVALID_ARGUMENT" or HELD)
        {
            Run.Current.Log.Write($"There is no letter to take back: {refusal.Message}"); // its reader has put something of his own in its place, or holds it
        }
    }

    // What others have written is perhaps no place. Then there is nothing to end.
    private static Change[] TryDelete(Func<DocumentPath> place)
    {
        try
        {
            return [Change.Delete(place())];
        }
        catch (CloudException)
        {
            return [];
        }
    }

    /// <summary>Names friends whom nobody has named yet: they came under an older version. Whoever is in no tribe of hers any more, nor asked into one, is no friend; and below tribes that are gone there is nobody.</summary>
    private static async Task NameFriends(Circle circle)
    {
        try
        {
            if (circle.Mend() is [_, ..])
                await ChangeTribes(async () => await EndAll((await Circle.Find(circle.Child.Id)).Mend())); // somebody may have been taken out since
        }
        catch (CloudException refusal)
        {
            Run.Current.Log.Write($"Friends can't be named now - {refusal.Message}");
        }
    }

    /// <summary>With whom a child plays: whom her family has named, and who is in which of her tribes.</summary>
    private sealed record Circle(DocumentPath Child, IReadOnlyList<Document> Friends, IReadOnlyList<Document> Rows, IReadOnlyList<Document> Tribes)
    {
        /// <summary>In this order nobody who has just come is taken for one who is gone.</summary>
        public static async Task<Circle> Find(string profileName)
        {
            var child = ProfileOf(Own, profileName);
            var friends = await Documents.List(child.Collection(FRIENDS_COLLECTION));
            var rows = await Documents.ListBelow(child, PLAYERS_INFO_COLLECTION);
            return new(child, friends, rows, await Documents.List(child.Collection(TRIBES_INFO_COLLECTION)));
        }

        public static string TribeOf(Document row) => row.Names[^3];

        public DocumentPath Tribe(string id) => Child.Collection(TRIBES_INFO_COLLECTION).Document(id);

        /// <summary>Who is in a tribe, or was asked into it.</summary>
        public IEnumerable<string> In(string tribe) => Members(tribe).Union(WaitingFor(tribe));

        /// <summary>Who was asked into a tribe, and hasn't come yet.</summary>
        public IEnumerable<string> WaitingFor(string tribe) => Friends.Where(friend => TextOf(friend, ASKED) == tribe).Select(friend => friend.Id).Except(Members(tribe));

        /// <summary>What ends when somebody and the child are no longer in this tribe together.</summary>
        public IEnumerable<Change> Part(string tribe, string mail)
        {
            var asked = Friends.Where(friend => friend.Id == mail).Select(friend => TextOf(friend, ASKED)).FirstOrDefault("");
            var isAskedElsewhere = asked != tribe && IsThere(asked);
            Change[] friendship = !MeetElsewhere(tribe, mail) && !isAskedElsewhere ? [Change.Delete(Friend(mail))] : asked == tribe ? [Change.Set(Friend(mail), Into(""))] : [];
            return [Change.Delete(Row(tribe, mail)), .. friendship, .. Rows.Where(row => row.Id == mail && TribeOf(row) == tribe).SelectMany(TakeOut)]; // he may have come just now
        }

        /// <summary>What is to be changed so that friends are those who are in a tribe of hers, or were asked into one.</summary>
        public List<Change> Mend()
        {
            var changes = Rows.Where(row => !IsThere(TribeOf(row))).SelectMany(TakeOut).ToList();
            var members = Rows.Where(row => IsThere(TribeOf(row))).ToLookup(row => row.Id, TribeOf);
            changes.AddRange(members.Select(member => member.Key).Except(Friends.Select(friend => friend.Id)).Select(mail => Change.Set(Friend(mail), Into(""))));
            foreach (var friend in Friends)
            {
                var asked = TextOf(friend, ASKED);
                var isWaiting = IsThere(asked) && !members[friend.Id].Contains(asked);
                if (!isWaiting && !members.Contains(friend.Id))
                    changes.Add(Change.Delete(Friend(friend.Id)));
                else if (!isWaiting && asked.Length > 0)
                    changes.Add(Change.Update(Friend(friend.Id), Into(""), friend));
            }

            return changes;
        }

        private IEnumerable<string> Members(string tribe) => Rows.Where(row => TribeOf(row) == tribe).Select(row => row.Id);

        private DocumentPath Friend(string mail) => Child.Collection(FRIENDS_COLLECTION).Document(mail);

        private DocumentPath Row(string tribe, string mail) => Tribe(tribe).Collection(PLAYERS_INFO_COLLECTION).Document(mail);

        // A member's row, the child's own in his copy of the tribe, and what he lets her family see.
        private IEnumerable<Change> TakeOut(Document row)
        {
            var (tribe, name) = (TribeOf(row), NameIn(row));
            return
            [
                Change.Delete(Row(tribe, row.Id)),
                .. TryDelete(() => GetTribesPlayerInfoDocumentReference(row.Id, name, tribe, Own)),
                .. MeetElsewhere(tribe, row.Id) ? [] : TryDelete(() => FriendOf(row.Id, name, Own)),
            ];
        }

        private bool MeetElsewhere(string tribe, string mail) => Rows.Any(row => row.Id == mail && TribeOf(row) != tribe && IsThere(TribeOf(row)));

        private static string NameIn(Document row)
        {
            var member = new PlayerDetailedInfo();
            foreach (var (key, value) in row.Fields)
                SetPlayersInfo(key, value, member);
            return member.starProfileName;
        }

        private bool IsThere(string tribe) => Tribes.Any(one => one.Id == tribe);
    }
}
