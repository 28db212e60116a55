using System.Net;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using static Lumenwise.Game.Sync.Tribes.TribePlaces;

namespace Lumenwise.Game.Sync.Tribes;

/// <summary>With whom the children of the account play: whom the family has named for each, and who is in which of their tribes.</summary>
internal sealed record Circle(IReadOnlyList<Document> Friends, IReadOnlyList<Document> Rows, IReadOnlyList<Document> Tribes)
{
    /// <summary>Who was asked into a tribe, and hasn't come yet.</summary>
    public IEnumerable<Document> Waiting => Friends.Where(friend => IsThere(friend) && !Rows.Any(row => row.Id == friend.Id && TribeOf(row) == TribeOf(friend)));

    /// <summary>Who may see a child, and by which tribe.</summary>
    public IEnumerable<Document> Seeing => Rows.Where(IsThere).Concat(Waiting);

    public IEnumerable<string> Children => Friends.Concat(Rows).Concat(Tribes).Select(ChildOf).Distinct();

    /// <summary>In this order nobody who has just come is taken for one who is gone.</summary>
    public static async Task<Circle> Find()
    {
        var home = FirestoreManager.GetUserDataDocumentReference(Own);
        var friends = await Documents.ListBelow(home, FRIENDS_COLLECTION);
        var rows = await Documents.ListBelow(home, PLAYERS_INFO_COLLECTION);
        return new(friends, rows, await Documents.ListBelow(home, TRIBES_INFO_COLLECTION));
    }

    public static string ChildOf(Document document) => document.Names[3];

    /// <summary>The tribe itself, that of a row, or the one that a friend was asked into. Two children can have copies of the same.</summary>
    public static (string Child, string Tribe) TribeOf(Document document) => (ChildOf(document), document.Names[4] == FRIENDS_COLLECTION ? document.Text(ASKED) : document.Names[5]);

    /// <summary>As far as it is about this child.</summary>
    public Circle Of(string child) => Where(document => ChildOf(document) == child);

    /// <summary>This tribe, with whichever child it lies.</summary>
    /// <exception cref="CloudException">There is none any more: another device was faster.</exception>
    public List<Document> Copies(string tribe) => Tribes.Where(one => one.Id == tribe).ToList() is [_, ..] copies ? copies : throw new CloudException(HttpStatusCode.NotFound, "NOT_FOUND", $"There is no tribe {tribe}.");

    /// <summary>Who is in one of these tribes, or was asked into it.</summary>
    public List<string> In(IEnumerable<Document> tribes) => [.. Seeing.Where(one => tribes.Any(tribe => TribeOf(tribe) == TribeOf(one))).Select(one => one.Id).Distinct()];

    /// <summary>These people and the children are in these tribes together no longer, on both sides, and have no letter to them. It is one change, or a broken line could leave a letter that nobody knows of.</summary>
    /// <param name="last">What changes with it, but not before nobody of them sees a child any more.</param>
    /// <exception cref="CloudException">Somebody may still see one.</exception>
    public async Task Part(IReadOnlyList<Document> tribes, IReadOnlyList<string> people, params Change[] last)
    {
        var left = Tribes.Except(tribes).ToList();
        var letters = await Task.WhenAll(people.Select(mail => FindLetter(mail, left)));
        var isWhole = await HeldDocuments.TryCommit([.. people.SelectMany(mail => Parting(tribes, mail)), .. letters.SelectMany(letter => letter), .. last]);
        if (!isWhole)
        {
            await Task.WhenAll(people.Select(mail => HeldDocuments.TryPart(Parting(tribes, mail)))); // first: whoever sees his letter vanish is out already
            await Task.WhenAll(people.Select(async mail => await HeldDocuments.TryCommit(await FindLetter(mail, left))));
        }

        // Another device may have ended the rest at the same moment, and each has taken the other's tribe for a reason to stay friends.
        var now = await Find();
        var still = now.Tribes.Where(one => tribes.Any(tribe => TribeOf(tribe) == TribeOf(one))).ToList();
        if ((await Task.WhenAll(people.Select(mail => HeldDocuments.TryPart(now.Mend(still, mail))))).Contains(false))
            throw new CloudException(HttpStatusCode.Conflict, HeldDocuments.HELD, "Somebody holds on to what lets him see a child.");
        if (!isWhole)
            await HeldDocuments.EndAll(last);
    }

    /// <summary>What ends when somebody is no longer in these tribes.</summary>
    public IEnumerable<Change> Parting(IReadOnlyList<Document> tribes, string mail) =>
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
            else if (friend.Text(ASKED).Length > 0)
                changes.Add(Change.Update(place, Into(""), friend));
        }

        return changes;
    }

    /// <summary>The same for this one alone, as if these tribes were gone.</summary>
    public List<Change> Mend(IReadOnlyList<Document> tribes, string mail) => (Where(document => document.Id == mail) with { Tribes = [.. Tribes.Except(tribes)] }).Mend();

    /// <summary>What ends with the account. Without a tribe nobody is a friend.</summary>
    public async Task<IEnumerable<Change>> FindAll() =>
    [
        .. (await Task.WhenAll(Friends.Select(friend => friend.Id).Distinct().Select(mail => FindLetter(mail, [])))).SelectMany(letter => letter),
        .. (this with { Tribes = [] }).Mend(),
        .. Tribes.Select(tribe => Change.Delete(PlaceOf(tribe))),
    ];

    /// <summary>All letters to the account, and what lets it see who has written them.</summary>
    public static async Task<IEnumerable<Change>> FindLetters()
    {
        var letters = new List<Change>();
        foreach (var letter in await Documents.List(InvitesOf(Own)))
            letters.AddRange([.. HeldDocuments.TryDelete(() => FriendOf(letter.Text("ownerEmailId"), letter.Text("ownerStarProfileName"), Own)), .. HeldDocuments.TryDelete(() => InvitesOf(Own).Document(letter.Id))]);
        foreach (var sign in await Documents.List(SignsOf(Own)))
            letters.AddRange(HeldDocuments.TryDelete(() => SignOf(Own, sign.Id)));
        return letters;
    }

    /// <summary>Whether a child of the account plays with this one of another.</summary>
    public bool Meets(string mail, string name) => Rows.Any(row => row.Id == mail && IsThere(row) && NameIn(row) == name);

    /// <summary>Which child stands in a row, or has founded the tribe.</summary>
    public static string NameIn(Document row) => $"{row.Fields.GetValueOrDefault("starProfileName") ?? row.Fields.GetValueOrDefault("ownerStarProfileName")}";

    public static DocumentPath PlaceOf(Document tribe) => GetTribesCollectionReference(ChildOf(tribe)).Document(TribeOf(tribe).Tribe);

    /// <summary>What takes back the letter to somebody, unless it is to one of the tribes that are left.</summary>
    private static async Task<Change[]> FindLetter(string mail, IEnumerable<Document> left) =>
        await Documents.Get(SignOf(mail)) is { } sign && sign.Text(ASKED) is { Length: > 0 } last && left.All(tribe => tribe.Id != last)
            ? [.. HeldDocuments.TryDelete(() => InvitesOf(mail).Document(last)), Change.Delete(SignOf(mail))]
            : [];

    private static DocumentPath RowOf(Document tribe, string mail) => PlaceOf(tribe).Collection(PLAYERS_INFO_COLLECTION).Document(mail);


    // A member's row, the child's own in his copy of the tribe, and what he lets her family see.
    private IEnumerable<Change> TakeOut(Document row) =>
    [
        Change.Delete(RowOf(row, row.Id)),
        .. HeldDocuments.TryDelete(() => GetTribesPlayerInfoDocumentReference(row.Id, NameIn(row), TribeOf(row).Tribe, Own)),
        .. Meets(row.Id, NameIn(row)) ? [] : HeldDocuments.TryDelete(() => FriendOf(row.Id, NameIn(row), Own)),
    ];

    private Circle Where(Func<Document, bool> isMeant) => new([.. Friends.Where(isMeant)], [.. Rows.Where(isMeant)], [.. Tribes.Where(isMeant)]);

    private bool IsThere(Document document) => Tribes.Any(tribe => TribeOf(tribe) == TribeOf(document));
}
