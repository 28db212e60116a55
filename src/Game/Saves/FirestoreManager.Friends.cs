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

    private const int MostTogether = 200; // changes

    /// <summary>What the service says of a document that somebody else is reading for too long.</summary>
    private const string HELD = "ABORTED";

    // Tribes change one after another. An account that is being deleted has to wait for what is under way, and gets nothing after that.
    private readonly SemaphoreSlim tribesTurn = new(1);

    private static DocumentPath FriendOf(string userName, string profileName, string friend) => ProfileOf(userName, profileName).Collection(FRIENDS_COLLECTION).Document(friend);

    /// <summary>Beside somebody's letters: which one is from this account. An empty text: he has taken this family out, and gets none from here before he has asked it in himself.</summary>
    private static DocumentPath SignOf(string mail, string? sender = null) => GetUserDataDocumentReference(mail).Collection(SENDERS_COLLECTION).Document(sender ?? Own);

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

    /// <summary>These people and the children are in these tribes together no longer, on both sides, and have no letter to them. It is one change, or a broken line could leave a letter that nobody knows of.</summary>
    /// <param name="last">What changes with it, but not before nobody of them sees a child any more.</param>
    /// <exception cref="CloudException">Somebody may still see one.</exception>
    private static async Task Part(Circle circle, IReadOnlyList<Document> tribes, IReadOnlyList<string> people, params Change[] last)
    {
        var left = circle.Tribes.Except(tribes).ToList();
        var letters = await Task.WhenAll(people.Select(mail => FindLetter(mail, left)));
        var isWhole = await TryCommit([.. people.SelectMany(mail => circle.Part(tribes, mail)), .. letters.SelectMany(letter => letter), .. last]);
        if (!isWhole)
        {
            await Task.WhenAll(people.Select(mail => TryPart(circle.Part(tribes, mail)))); // first: whoever sees his letter vanish is out already
            await Task.WhenAll(people.Select(async mail => await TryCommit(await FindLetter(mail, left))));
        }

        // Another device may have ended the rest at the same moment, and each has taken the other's tribe for a reason to stay friends.
        var now = await Circle.Find();
        var still = now.Tribes.Where(one => tribes.Any(tribe => Circle.TribeOf(tribe) == Circle.TribeOf(one))).ToList();
        if ((await Task.WhenAll(people.Select(mail => TryPart(now.Mend(still, mail))))).Contains(false))
            throw new CloudException(HttpStatusCode.Conflict, HELD, "Somebody holds on to what lets him see a child.");
        if (!isWhole)
            await EndAll(last);
    }

    /// <summary>What lies with the family changes at once or not at all: whoever still sees a child stays in his tribe, where he can be taken out. What lies with him is his to hold.</summary>
    private static async Task<bool> TryPart(IEnumerable<Change> changes)
    {
        var sides = changes.ToLookup(change => PlaceOf(change).Split('/')[1] == Own);
        if (!await TryCommit([.. sides[true]]))
            return false;

        await Task.WhenAll(sides[false].Select(change => TryCommit([change])));
        return true;
    }

    /// <summary>All of it changes at once; or all but what somebody holds on to, by reading it. That stays, and keeps nothing else from ending.</summary>
    /// <returns>What stays.</returns>
    private static async Task<List<Change>> EndAll(IEnumerable<Change> changes)
    {
        var left = new List<Change>();
        foreach (var together in changes.Chunk(MostTogether))
            if (!await TryCommit(together))
                left.AddRange(await EndApart(together));
        return left;
    }

    private static async Task<IEnumerable<Change>> EndApart(IReadOnlyCollection<Change> changes)
    {
        var shared = changes.ToLookup(change => IsShared(PlaceOf(change).Split('/')));
        if (shared[false].ToList() is [_, ..] own)
            await Documents.Commit(own);
        var tries = await Task.WhenAll(shared[true].Select(async change => (Change: change, IsDone: await TryCommit([change]))));
        return tries.Where(one => !one.IsDone).Select(one => one.Change);
    }

    /// <summary>False: somebody holds on to one of these documents, or has put something of his own in its place.</summary>
    private static async Task<bool> TryCommit(IReadOnlyCollection<Change> changes)
    {
        try
        {
            if (changes.Count > 0)
                await Documents.Commit(changes);
            return true;
        }
        catch (CloudException refusal) when (refusal.Word is HELD or "PERMISSION_DENIED" or "INVALID_ARGUMENT")
        {
            Run.Current.Log.Write($"Not all can end together: {refusal.Message}");
            return false;
        }
    }

    // These can be read by others, or the cloud's rules look there when others ask.
    private static bool IsShared(string[] path) =>
        path[1] != Own || path is [_, _, SENDERS_COLLECTION, _] or [_, _, PROFILES_COLLECTION, _] or [_, _, PROFILES_COLLECTION, _, FRIENDS_COLLECTION, _] or [_, _, PROFILES_COLLECTION, _, PROFILE_INFO_COLLECTION, FACES];

    /// <summary>What takes back the letter to somebody, unless it is to one of the tribes that are left.</summary>
    private static async Task<Change[]> FindLetter(string mail, IEnumerable<Document> left) =>
        await Documents.Get(SignOf(mail)) is { } sign && TextOf(sign, ASKED) is { Length: > 0 } last && left.All(tribe => tribe.Id != last)
            ? [.. TryDelete(() => InvitesOf(mail).Document(last)), Change.Delete(SignOf(mail))]
            : [];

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

    /// <summary>Names friends whom nobody has named yet: they came under an older version. Whoever is in no tribe of a child any more, nor asked into one, is no friend of hers; and below tribes that are gone there is nobody.</summary>
    private static async Task NameFriends(Circle circle)
    {
        try
        {
            if (circle.Mend() is [_, ..])
                await ChangeTribes(async () => await EndAll((await Circle.Find()).Mend())); // somebody may have been taken out since
        }
        catch (CloudException refusal)
        {
            Run.Current.Log.Write($"Friends can't be named now - {refusal.Message}");
        }
    }

    /// <summary>With whom the children of the account play: whom the family has named for each, and who is in which of their tribes.</summary>
    private sealed record Circle(IReadOnlyList<Document> Friends, IReadOnlyList<Document> Rows, IReadOnlyList<Document> Tribes)
    {
        /// <summary>Who was asked into a tribe, and hasn't come yet.</summary>
        public IEnumerable<Document> Waiting => Friends.Where(friend => IsThere(friend) && !Rows.Any(row => row.Id == friend.Id && TribeOf(row) == TribeOf(friend)));

        /// <summary>Who may see a child, and by which tribe.</summary>
        public IEnumerable<Document> Seeing => Rows.Where(IsThere).Concat(Waiting);

        public IEnumerable<string> Children => Friends.Concat(Rows).Concat(Tribes).Select(ChildOf).Distinct();

        /// <summary>In this order nobody who has just come is taken for one who is gone.</summary>
        public static async Task<Circle> Find()
        {
            var home = GetUserDataDocumentReference(Own);
            var friends = await Documents.ListBelow(home, FRIENDS_COLLECTION);
            var rows = await Documents.ListBelow(home, PLAYERS_INFO_COLLECTION);
            return new(friends, rows, await Documents.ListBelow(home, TRIBES_INFO_COLLECTION));
        }

        public static string ChildOf(Document document) => document.Names[3];

        /// <summary>The tribe itself, that of a row, or the one that a friend was asked into. Two children can have copies of the same.</summary>
        public static (string Child, string Tribe) TribeOf(Document document) => (ChildOf(document), document.Names[4] == FRIENDS_COLLECTION ? TextOf(document, ASKED) : document.Names[5]);

        /// <summary>As far as it is about this child.</summary>
        public Circle Of(string child) => Where(document => ChildOf(document) == child);

        /// <summary>This tribe, with whichever child it lies.</summary>
        /// <exception cref="CloudException">There is none any more: another device was faster.</exception>
        public List<Document> Copies(string tribe) => Tribes.Where(one => one.Id == tribe).ToList() is [_, ..] copies ? copies : throw new CloudException(HttpStatusCode.NotFound, "NOT_FOUND", $"There is no tribe {tribe}.");

        /// <summary>Who is in one of these tribes, or was asked into it.</summary>
        public List<string> In(IEnumerable<Document> tribes) => [.. Seeing.Where(one => tribes.Any(tribe => TribeOf(tribe) == TribeOf(one))).Select(one => one.Id).Distinct()];

        /// <summary>What ends when somebody is no longer in these tribes.</summary>
        public IEnumerable<Change> Part(IReadOnlyList<Document> tribes, string mail) =>
        [
            .. tribes.Select(tribe => Change.Delete(RowOf(tribe, mail))), // he may have come just now
            .. Mend(tribes, mail),
        ];

        /// <summary>What is to be changed so that the friends of a child are those who are in a tribe of hers, or were asked into one.</summary>
        public List<Change> Mend()
        {
            var changes = Rows.Where(row => !IsThere(row)).SelectMany(TakeOut).ToList();
            var members = Rows.Where(IsThere).Select(row => (Child: ChildOf(row), Mail: row.Id)).ToHashSet();
            changes.AddRange(members.Except(Friends.Select(friend => (Child: ChildOf(friend), Mail: friend.Id))).Select(member => Change.Set(FriendOf(Own, member.Child, member.Mail), Into(""))));
            foreach (var friend in Friends.Except(Waiting))
            {
                var place = FriendOf(Own, ChildOf(friend), friend.Id);
                if (!members.Contains((ChildOf(friend), friend.Id)))
                    changes.Add(Change.Delete(place));
                else if (TextOf(friend, ASKED).Length > 0)
                    changes.Add(Change.Update(place, Into(""), friend));
            }

            return changes;
        }

        /// <summary>The same for this one alone, as if these tribes were gone.</summary>
        public List<Change> Mend(IReadOnlyList<Document> tribes, string mail) => (Where(document => document.Id == mail) with { Tribes = [.. Tribes.Except(tribes)] }).Mend();

        /// <summary>Whether a child of the account plays with this one of another.</summary>
        public bool Meets(string mail, string name) => Rows.Any(row => row.Id == mail && IsThere(row) && NameIn(row) == name);

        public static DocumentPath PlaceOf(Document tribe) => GetTribesCollectionReference(ChildOf(tribe)).Document(TribeOf(tribe).Tribe);

        private static DocumentPath RowOf(Document tribe, string mail) => PlaceOf(tribe).Collection(PLAYERS_INFO_COLLECTION).Document(mail);

        private static string NameIn(Document row)
        {
            var member = new PlayerDetailedInfo();
            foreach (var (key, value) in row.Fields)
                SetPlayersInfo(key, value, member);
            return member.starProfileName;
        }

        // A member's row, the child's own in his copy of the tribe, and what he lets her family see.
        private IEnumerable<Change> TakeOut(Document row) =>
        [
            Change.Delete(RowOf(row, row.Id)),
            .. TryDelete(() => GetTribesPlayerInfoDocumentReference(row.Id, NameIn(row), TribeOf(row).Tribe, Own)),
            .. Meets(row.Id, NameIn(row)) ? [] : TryDelete(() => FriendOf(row.Id, NameIn(row), Own)),
        ];

        private Circle Where(Func<Document, bool> isMeant) => new([.. Friends.Where(isMeant)], [.. Rows.Where(isMeant)], [.. Tribes.Where(isMeant)]);

        private bool IsThere(Document document) => Tribes.Any(tribe => TribeOf(tribe) == TribeOf(document));
    }
}
