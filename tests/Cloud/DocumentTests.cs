/*
 * Runs scenarios against the cloud's document store: reading and writing, listing, commits,
 * recovery after a broken commit, and who may touch what. Theories marked Clouds take a kind that
 * picks the TestCloud, while tests that tamper with the files in its Folder use the default one.
 * Player signs somebody in and gives their store and the path of their own document, so a scenario
 * with several people holds one store per person and acts through the right one. Refusals go
 * through Fails and Denied, which compare the exception's Word. Family, friends, tribes and
 * letters depend on order: the same write is refused, then allowed once another document exists,
 * then refused again.
 */
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;

namespace Lumenwise.Tests.Cloud;

public sealed class DocumentTests
{
    [Theory, Clouds]
    public async Task Keeps_texts_and_numbers_apart(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        Assert.Null(await documents.Get(own));

        // The numbers go in as they are and come back as long, so 0 is expected as 0L and stays
        // apart from the text "0". 9007199254740993 is 2^53 + 1, which a double can't hold: on a
        // way through one it would come back as ...992.
        await documents.Set(own, Fields(("text", "0"), ("number", 0), ("large", 9007199254740993), ("empty", ""), ("odd", "é \" \\ \n ||")));

        var read = (await documents.Get(own))!;
        Assert.Equal(own.Id, read.Id);
        Assert.Equal(Fields(("text", "0"), ("number", 0L), ("large", 9007199254740993), ("empty", ""), ("odd", "é \" \\ \n ||")), read.Fields);
    }

    [Theory, Clouds]
    public async Task Setting_replaces_and_updating_leaves_the_rest(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);

        // An update needs a document that exists. The refused one must not leave an empty or
        // partial document behind, so the next line still reads null.
        await Fails("NOT_FOUND", () => documents.Update(own, Fields(("a", "1"))));
        Assert.Null(await documents.Get(own));

        await documents.Set(own, Fields(("a", "1"), ("b", "1")));
        // Update merges field by field: a stays "1", b goes from "1" to "2", c is added. The Set
        // below drops all three, as d alone is left.
        await documents.Update(own, Fields(("b", "2"), ("c", "2")));
        Assert.Equal(Fields(("a", "1"), ("b", "2"), ("c", "2")), (await documents.Get(own))!.Fields);

        await documents.Set(own, Fields(("d", "3")));
        Assert.Equal(Fields(("d", "3")), (await documents.Get(own))!.Fields);
    }

    [Theory, Clouds]
    public async Task Lists_what_exists_and_not_what_only_has_something_below(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        var profiles = own.Collection("profiles");
        Assert.Empty(await documents.List(profiles));

        // These names are hard on a store that keeps documents as files: some characters are
        // reserved in file names on some systems, and 400 letters are longer than common file
        // systems allow. The Id that comes back must still be the name that was given.
        foreach (var name in new[] { "Brave Knight", "a+b", "50% *?:\"<>|", "é", new string('x', 400) })
            await documents.Set(profiles.Document(name), Fields(("name", name)));
        // Only the save slot is written here, never the ghost itself, so the list must hold the 5
        // named documents and not 6.
        await documents.Set(profiles.Document("ghost").Collection("acData").Document("saveSlot_0"), Fields());

        var listed = await documents.List(profiles);
        Assert.Equal(5, listed.Count);
        Assert.All(listed, document => Assert.Equal(document.Id, document.Fields["name"]));
    }

    /// <summary>
    /// Playing it in Frames puts the continuations of all 301 writes on one thread, so a store that
    /// blocks this thread while it waits would hang here.
    /// </summary>
    [Theory, Clouds]
    public void Lists_any_number(string kind) => Frames.Play(async () =>
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        var scenes = own.Collection("saveData");

        await Task.WhenAll(Enumerable.Range(0, 301).Select(number => documents.Set(scenes.Document($"sceneData_{number}"), Fields())));

        // Counting distinct ids keeps a document that is given twice from making up for one that
        // is missing.
        Assert.Equal(301, (await documents.List(scenes)).DistinctBy(scene => scene.Id).Count());
    });

    [Theory, Clouds]
    public async Task Finds_documents_with_a_field_that_is_not_empty(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        var profiles = own.Collection("profiles");
        await documents.Set(profiles.Document("full"), Fields(("data", "x")));
        await documents.Set(profiles.Document("number"), Fields(("data", 0)));
        await documents.Set(profiles.Document("empty"), Fields(("data", "")));
        await documents.Set(profiles.Document("without"), Fields(("other", "x")));

        var found = await documents.ListWith(profiles, "data");

        // The result is ordered by the field's value, with numbers before texts: 0 comes before
        // "x". By name, "full" would be first. The empty text and the document without the field
        // are left out, but the number 0 counts as a value.
        Assert.Equal(["number", "full"], found.Select(document => document.Id));
        Assert.Empty(await documents.ListWith(own.Collection("nothing"), "data"));
    }

    [Theory, Clouds]
    public async Task Deleting_leaves_what_lies_below(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        // This path lies below own, so the test can see whether deleting own takes it along.
        var below = own.Collection("profiles").NewDocument();
        await documents.Set(own, Fields(("a", "1")));
        await documents.Set(below, Fields(("b", "1")));

        await documents.Delete(own);
        // Deleting what is already gone must succeed, so a caller may repeat a delete without
        // looking first.
        await documents.Delete(own);

        Assert.Null(await documents.Get(own));
        Assert.NotNull(await documents.Get(below));
    }

    [Theory, Clouds]
    public async Task Changes_together_are_made_all_or_none(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        var (old, fresh, missing) = (own.Collection("a").Document("old"), own.Collection("a").Document("é b"), own.Collection("a").Document("missing"));
        await documents.Set(own, Fields(("a", "1"), ("b", "1")));
        await documents.Set(old, Fields(("a", "1")));

        // The first two changes would be allowed by themselves. The update of a missing document
        // comes last, so a store that applies changes one by one would already have written fresh
        // and deleted old.
        await Fails("NOT_FOUND", () => documents.Commit([Change.Set(fresh, Fields(("c", "1"))), Change.Delete(old), Change.Update(missing, Fields(("a", "2")))]));
        // The middle value is false because old must still exist. The other two must read as null.
        Assert.Equal((null, false, null), (await documents.Get(fresh), await documents.Get(old) is null, await documents.Get(missing)));

        // What is read here goes along with the update as its condition: the commit holds only
        // while own is still as it was read.
        var read = await documents.Get(own);
        // This commit changes own, so the same read is out of date for the next one, which is
        // refused for it.
        await documents.Commit([Change.Set(fresh, Fields(("c", 1))), Change.Delete(old), Change.Update(own, Fields(("b", "2")), read)]);
        Assert.Equal(Fields(("c", 1L)), (await documents.Get(fresh))!.Fields);
        Assert.Null(await documents.Get(old));
        Assert.Equal(Fields(("a", "1"), ("b", "2")), (await documents.Get(own))!.Fields);

        // Somebody else was faster.
        await Fails("FAILED_PRECONDITION", () => documents.Commit([Change.Delete(fresh), Change.Update(own, Fields(("b", "3")), read)]));
        // The delete of fresh stood first in the refused commit and must have had no effect.
        Assert.NotNull(await documents.Get(fresh));

        // One change without permission refuses the whole commit, even though the player may
        // delete fresh by itself.
        var (_, other) = await Player(cloud);
        await Denied(() => documents.Commit([Change.Delete(fresh), Change.Set(other, Fields())]));
        Assert.NotNull(await documents.Get(fresh));
    }

    [Theory, Clouds]
    public async Task What_is_changed_together_is_of_one_moment(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        var below = own.Collection("profiles").Document("Ann");
        await documents.Set(own, Fields(("a", "1")));
        await documents.Commit([Change.Set(below, Fields(("a", "1"))), Change.Set(own, Fields(("a", "2")))]);
        // Both documents carry the version of their common commit, although one is new and the
        // other was replaced.
        Assert.Equal((await documents.Get(own))!.Version, (await documents.Get(below))!.Version);
    }

    /// <summary>The program is ended in the middle, or the disk fails: nobody ever sees one half.</summary>
    [Fact]
    public async Task A_commit_that_has_broken_off_is_brought_to_its_end()
    {
        using var cloud = new TestCloud();
        var (documents, own) = await Player(cloud);
        var (first, second) = (own.Collection("profiles").Document("Ann"), own.Collection("profiles").Document("Ben"));
        await documents.Commit([Change.Set(first, Fields(("a", "1"))), Change.Set(second, Fields(("a", "1")))]);
        // Single also makes sure that exactly one file belongs to Ben, so the next steps break the
        // right document.
        var file = Directory.GetFiles(cloud.Folder, "Ben.json", SearchOption.AllDirectories).Single();
        File.Delete(file);
        // A folder in the place of the file makes writing Ben fail, while Ann can still be
        // written. That leaves the commit half done.
        Directory.CreateDirectory(file);
        await Fails("INTERNAL", () => documents.Commit([Change.Set(first, Fields(("a", "2"))), Change.Set(second, Fields(("a", "2")))]));

        // With the obstacle gone nobody commits again: the reads below must be enough to bring the
        // commit to its end.
        Directory.Delete(file);
        Assert.Empty(Directory.GetFiles(cloud.Folder, "*.new", SearchOption.AllDirectories));
        // Ben is read first because his file is gone altogether. A store that finished the commit
        // only on reading Ann would give null for him.
        foreach (var document in new[] { second, first })
            Assert.Equal(Fields(("a", "2")), (await documents.Get(document))!.Fields);
    }

    /// <summary>What would break off there would take the room of the child's next save. Who deletes makes room.</summary>
    [Fact]
    public async Task On_a_disk_that_is_nearly_full_nothing_new_begins()
    {
        using var cloud = new TestCloud();
        var (documents, own) = await Player(cloud);
        await documents.Commit([Change.Set(own, Fields(("a", "1")))]);
        File.CreateSymbolicLink(Path.Combine(cloud.Folder, "cloud", "room"), "/dev/full"); // its length is granted, as by a quota
        // Writing to /dev/full fails for lack of space, so the commit must stop before it touches
        // the document, which still reads "1" afterwards.
        await Fails("INTERNAL", () => documents.Commit([Change.Set(own, Fields(("a", "2")))]));
        Assert.Equal(Fields(("a", "1")), (await documents.Get(own))!.Fields);

        // The link is still in place. A commit that only deletes must get through, or a full disk
        // could never be emptied.
        await documents.Commit([Change.Delete(own)]);
        Assert.Null(await documents.Get(own));
    }

    /// <summary>Somebody has edited what is left of it. None of it is done.</summary>
    [Theory]
    [InlineData("""{ "OWN": null, "../../outside": {} }""")]
    [InlineData("""{ "OWN": null, "OWN/a/b": "no document" }""")]
    [InlineData("""{ "OWN": null, "OWN": null }""")]
    public async Task A_commit_that_makes_no_sense_is_put_aside(string left)
    {
        // The three notes fail in different ways: a path that leads out of the folder, a text
        // where fields should be, and the same document twice. The first entry of each would
        // delete own, so a store that applies entries before it has checked the whole note would
        // lose it.
        using var cloud = new TestCloud();
        var (documents, own) = await Player(cloud);
        await documents.Set(own, Fields(("a", "1")));
        var note = Path.Combine(cloud.Folder, "cloud", "underway.json");
        // OWN becomes the path of the player's document as text, which is how a note names its
        // documents.
        File.WriteAllText(note, left.Replace("OWN", $"{own}"));

        // This read makes the store look at the note, so it has to come before the check of the
        // files. That "1" is still there shows that the delete in the note was not carried out.
        Assert.Equal(Fields(("a", "1")), (await documents.Get(own))!.Fields);
        // The note is renamed from underway.json to underway.damaged: it is out of the way of the
        // next commit and can still be looked at.
        Assert.Equal((false, true), (File.Exists(note), File.Exists(Path.ChangeExtension(note, ".damaged"))));
    }

    [Theory, Clouds]
    public async Task A_document_can_be_too_long(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);

        // The limit lies somewhere between the two lengths. The test fixes only that a million
        // letters fit and 1,100,000 are refused.
        await documents.Set(own, Fields(("data", new string('a', 1_000_000))));
        await Fails("INVALID_ARGUMENT", () => documents.Set(own, Fields(("data", new string('a', 1_100_000)))));
    }

    [Theory]
    [InlineData("")]
    [InlineData(".")]
    [InlineData("..")]
    [InlineData("ann@example.com/profiles/Ann")]
    [InlineData("__all__")]
    public void A_name_never_leads_to_another_place(string name)
    {
        using var cloud = new TestCloud();
        var players = cloud.Device.Documents.Collection("players");

        // The refusal comes from building the path, before a store is asked, so it is thrown at
        // once and needs no await. Documents and collections keep the same rule.
        Assert.Throws<CloudException>(() => players.Document(name));
        Assert.Throws<CloudException>(() => players.Document("ann@example.com").Collection(name));
    }

    /// <summary>Else one letter with such a name would stay for ever, and the account with it.</summary>
    [Theory, Clouds]
    public async Task What_the_service_takes_for_a_name_can_also_be_deleted(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        var letters = own.Collection("invitesInfo");
        // The line break at the end makes this name differ from the form __all__, which is refused
        // when a path is built. So it can be stored, and must then be reachable again.
        await documents.Commit([Change.Set(letters.Document("__a__\n"), Fields())]);

        var letter = Assert.Single(await documents.List(letters));
        // The path is built from the Id that the list gave, not from the text above, so the name
        // has to survive the way to the service and back.
        await documents.Commit([Change.Delete(letters.Document(letter.Id))]);
        Assert.Empty(await documents.List(letters));
    }

    [Theory, Clouds]
    public async Task Finds_what_lies_below_documents_that_are_gone(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (documents, own) = await Player(cloud);
        var (others, other) = await Player(cloud);
        // Only the rows at the very bottom are written. Neither the players' document nor the
        // children nor the tribes exist, so a search that walks from document to document would
        // find nothing.
        foreach (var (child, tribe) in new[] { ("Ann", "owls"), ("Ben", "a b") })
            await documents.Set(own.Collection("profiles").Document(child).Collection("tribesInfo").Document(tribe).Collection("playersInfo").Document(other.Id), Fields(("a", child)));
        // Here playersInfo is the name of a document and not of a collection, so it must not turn
        // up in the result.
        await documents.Set(own.Collection("profiles").Document("playersInfo"), Fields());

        var found = await documents.ListBelow(own, "playersInfo");

        // A row's Names begin with players, the address, profiles, the child, tribesInfo and the
        // tribe, so 3 is the child and 5 the tribe.
        Assert.Equal(["Ann owls", "Ben a b"], found.Select(row => $"{row.Names[3]} {row.Names[5]}"));
        Assert.Single(await documents.ListBelow(own.Collection("profiles").Document("Ann"), "playersInfo"));
        Assert.Empty(await documents.ListBelow(own, "friends"));
        // Whose address the rows bear doesn't matter: only the owner may search below own.
        await Denied(() => others.ListBelow(own, "playersInfo"));
    }

    [Theory, Clouds]
    public async Task A_child_is_seen_by_those_whom_her_family_has_named_as_long_as_it_wants(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (family, home) = await Player(cloud);
        var (friends, friend) = await Player(cloud);
        var (strangers, _) = await Player(cloud);
        var child = home.Collection("profiles").Document("Ann");
        var face = child.Collection("profileInfo").Document("avatarData");
        // This entry is the whole permission: its name is the friend's address, and while it
        // exists he can read the child and her face.
        var entry = child.Collection("friends").Document(friend.Id);
        await family.Set(child, Fields(("spells", "3")));
        await family.Set(face, Fields(("data", "{}")));
        await IsHidden(friends);

        // An empty tribeId is enough to be seen. It takes a tribe's name to be let into one, as
        // the test about joining shows.
        await family.Set(entry, Fields(("tribeId", "")));
        Assert.NotNull(await friends.Get(child));
        Assert.NotNull(await friends.Get(face));
        await IsHidden(strangers);

        // More than that is nobody's business, and nothing of it is his to change.
        await Denied(() => friends.Get(home));
        await Denied(() => friends.Get(entry));
        await Denied(() => friends.Get(child.Collection("profileInfo").Document("spellsData")));
        await Denied(() => friends.Get(home.Collection("profiles").Document("Ben")));
        await Denied(() => friends.List(home.Collection("profiles")));
        await Denied(() => friends.ListWith(home.Collection("profiles"), "spells"));
        await Denied(() => friends.Set(child, Fields(("spells", "0"))));
        await Denied(() => friends.Delete(child));

        // It ends when either side wants it, and only the family can begin it again.
        await Denied(() => strangers.Delete(entry));
        // The friend may delete the entry but not write it again, so he can give up his access and
        // can't restore it by himself.
        await friends.Delete(entry);
        await IsHidden(friends);
        await Denied(() => friends.Set(entry, Fields(("tribeId", ""))));
        await family.Set(entry, Fields(("tribeId", "")));
        // The family ends it from its side this time, with the same result.
        await family.Delete(entry);
        await IsHidden(friends);

        // Nobody is anybody without signing in.
        await Denied(() => cloud.Device.Documents.Get(child));

        // Looks at the child and the face separately, as one of them could stay open when the
        // other is closed.
        async Task IsHidden(DocumentStore from)
        {
            await Denied(() => from.Get(child));
            await Denied(() => from.Get(face));
        }
    }

    [Theory, Clouds]
    public async Task Whoever_has_only_typed_an_address_sees_nobody_and_reads_no_letters(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (family, home) = await Player(cloud);
        var (child, gran) = (home.Collection("profiles").Document("Ann"), TestCloud.NewMail("gran")); // she has no account yet
        // The entry names an address that has no account yet, so whoever gets hold of that address
        // would be let in if the address alone counted.
        await family.Commit([Change.Set(child, Fields(("spells", "3"))), Change.Set(child.Collection("friends").Document(gran), Fields(("tribeId", "owls")))]);

        var stranger = cloud.NewDevice();
        // Whether this is refused may differ between the clouds, so the outcome is caught and
        // ignored. What counts is that he can read nothing afterwards.
        await Record.ExceptionAsync(() => stranger.Accounts.Create(gran, "garden42")); // inside the program he gets no account at all
        await IsNobody(stranger);

        // Nor does he if she clicks on a mail of the service's own, which asks for no key.
        if (stranger.Accounts.Mail is not null)
            await stranger.Accounts.Delete();
        // He starts again with an account of his own and then changes its address to gran's. That
        // is another way to the same address than creating an account with it.
        stranger = await cloud.NewPlayer("eve");
        await TestCloud.TakeAddress(stranger, gran);
        await IsNobody(stranger);

        async Task IsNobody(CloudServices device)
        {
            // Both things that hang on an address are tried: seeing a child who has named it, and
            // reading the letters sent to it.
            await Denied(() => device.Documents.Get(child));
            await Denied(() => device.Documents.List(device.Documents.Collection("players").Document(gran).Collection("invitesInfo")));
        }
    }

    [Theory, Clouds]
    public async Task Only_who_was_asked_into_a_tribe_joins_it_and_as_himself(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (family, home) = await Player(cloud);
        // The guest needs a document of his own: an account without one can't write to others, as
        // the test about deleting shows.
        var (guests, guest) = await Player(cloud, hasPlayed: true);
        var child = home.Collection("profiles").Document("Ann");
        var (tribe, entry) = (child.Collection("tribesInfo").Document("owls"), child.Collection("friends").Document(guest.Id));
        var (row, me) = (tribe.Collection("playersInfo").Document(guest.Id), ("emailId", (object)guest.Id));
        await family.Set(tribe, Fields(("tribeName", "Wise Owls")));
        // The conditions are met one after another. First there is no entry, then one for another
        // tribe, and only then one for owls. From there on it is the row itself that is wrong.
        await Denied(() => guests.Set(row, Row(me)));
        await family.Set(entry, Fields(("tribeId", "larks")));
        await Denied(() => guests.Set(row, Row(me)));
        await family.Set(entry, Fields(("tribeId", "owls")));
        await Denied(() => guests.Set(row, Row(("emailId", "cat@example.com"))));
        await Denied(() => guests.Set(row, Row(me, ("starProfileName", new string('a', 41)))));
        await Denied(() => guests.Set(row, Row(me, ("more", "Hello!"))));
        // Here the row's name and its emailId agree with each other, but neither is the guest's
        // own address.
        await Denied(() => guests.Set(tribe.Collection("playersInfo").Document("cat@example.com"), Row(("emailId", "cat@example.com"))));
        await guests.Set(row, Row(me));

        // Both can end it. Then the old letter is worth nothing, nor is one to a tribe that is gone.
        await guests.Delete(row);
        // The entry still stands after the guest has left, so he can come back without being asked
        // again.
        await guests.Set(row, Row(me));
        // Row and entry go in one commit. If only the row went, the guest could write it again at
        // once.
        await family.Commit([Change.Delete(row), Change.Delete(entry)]);
        await Denied(() => guests.Set(row, Row(me)));
        // The entry is back and names the right tribe, but the tribe itself is deleted in the same
        // commit, so it opens nothing.
        await family.Commit([Change.Set(entry, Fields(("tribeId", "owls"))), Change.Delete(tribe)]);
        await Denied(() => guests.Set(row, Row(me)));

        // Gives a row that is right except for its emailId, so a test names only what it wants to
        // be different.
        static Dictionary<string, object> Row(params (string, object)[] changes) => With(Fields(("starProfileName", "Brave Golden Pear"), ("avatarData", "{}")), changes);
    }

    [Theory, Clouds]
    public async Task There_is_one_letter_from_each_sender_and_he_can_take_it_back(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (family, home) = await Player(cloud);
        var (senders, sender) = await Player(cloud, hasPlayed: true);
        var (strangers, stranger) = await Player(cloud, hasPlayed: true);
        var me = sender.Id;
        await Send(senders, me, "owls");
        // The same sender may write again for the same tribe: it replaces his letter instead of
        // adding one.
        await Send(senders, me, "owls", ("tribeName", "Wise Larks"));
        Assert.Equal("owls", (await senders.Get(SignOf(me)))!.Fields["tribeId"]);

        // A second one takes its place, however it is tried.
        await Denied(() => senders.Set(LetterOf("larks"), Letter(me, "larks")));
        // Letter and sign are refused one by one, because each must match the other once the
        // commit is done. If the sign could move or go alone, the old letter would stay without a
        // trace of its sender.
        await Denied(() => senders.Set(SignOf(me), Fields(("tribeId", "larks"))));
        await Denied(() => senders.Delete(SignOf(me)));
        // Sign and letter match here, but the letter for owls would be left over, which would make
        // two from one sender.
        await Denied(() => Send(senders, me, "larks"));
        // The way to change tribes is one commit that deletes the old letter, moves the sign and
        // writes the new letter. The count below stays at one.
        await senders.Commit([Change.Delete(LetterOf("owls")), Change.Set(SignOf(me), Fields(("tribeId", "larks"))), Change.Set(LetterOf("larks"), Letter(me, "larks"))]);
        Assert.Single(await family.List(home.Collection("invitesInfo")));

        // It comes in his own name, and has room for nothing else.
        await Denied(() => Send(strangers, me, "foxes"));
        // The letter for larks is another sender's. Letters are named after the tribe, so this one
        // would overwrite it.
        await Denied(() => Send(strangers, stranger.Id, "larks"));
        await Denied(() => strangers.Delete(LetterOf("larks")));
        await Denied(() => strangers.Get(SignOf(me)));
        await Denied(() => strangers.Get(LetterOf("larks")));
        // Each pair spoils one field of a letter that would otherwise be accepted: another tribe
        // than its name says, texts that are too long, a number for a text, or a field that
        // doesn't belong there.
        foreach (var (name, value) in new (string, object)[]
        {
            ("tribeId", "other"), ("tribeName", new string('a', 41)), ("tribeName", 5), ("ownerStarProfileName", new string('a', 41)), ("avatarData", new string('a', 401)), ("more", "Hello!"),
        })
            await Denied(() => Send(senders, me, "larks", (name, value)));
        // The stranger has sent nothing yet, so only the tribe's name can be the reason for the
        // refusal.
        foreach (var name in new[] { "__a__\n", "a b", "é" })
            await Denied(() => Send(strangers, stranger.Id, name));

        // He takes it back, also if it was answered meanwhile.
        await family.Delete(LetterOf("larks"));
        // The letter is gone already and the sign is deleted twice. The commit must still succeed,
        // since the sender can't know what the family did meanwhile.
        await senders.Commit([Change.Delete(LetterOf("larks")), Change.Delete(SignOf(me)), Change.Delete(SignOf(me))]);
        await Send(strangers, stranger.Id, "foxes");
        await Send(senders, me, "owls");
        // There are two letters now, so "most" really cuts the list short, and the next line finds
        // both without it.
        Assert.Single(await family.List(home.Collection("invitesInfo"), most: 1));
        Assert.Equal(2, (await family.List(home.Collection("invitesInfo"))).Count);

        // A letter is found by its tribe and a sign by its sender. The sign is what limits a
        // sender to one letter, as letters for different tribes would not collide.
        DocumentPath LetterOf(string tribe) => home.Collection("invitesInfo").Document(tribe);
        DocumentPath SignOf(string mail) => home.Collection("senders").Document(mail);
        Task Send(DocumentStore from, string mail, string tribe, params (string, object)[] changes) => Write(from, home, mail, tribe, changes);
    }

    [Theory, Clouds]
    public async Task Whoever_got_a_no_writes_again_when_the_family_lets_him(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (family, home) = await Player(cloud);
        var (senders, sender) = await Player(cloud, hasPlayed: true);
        var (letter, sign) = (home.Collection("invitesInfo").Document("owls"), home.Collection("senders").Document(sender.Id));
        await Write(senders, home, sender.Id, "owls");
        // This is how the family says no: the letter goes, and the sign stays with an empty
        // tribeId. As long as it is there it blocks its sender.
        await family.Commit([Change.Delete(letter), Change.Set(sign, Fields(("tribeId", "")))]);

        // The block holds for the sender and not for one tribe, so another tribe's name doesn't
        // help him.
        foreach (var tribe in new[] { "owls", "larks" })
            await Denied(() => Write(senders, home, sender.Id, tribe));
        // The sender could take back a sign that stood for a letter of his, but this one is the
        // family's answer, so he can neither remove nor rewrite it.
        await Denied(() => senders.Delete(sign));
        await Denied(() => senders.Set(sign, Fields(("tribeId", "larks"))));
        Assert.Empty(await family.List(home.Collection("invitesInfo")));

        // Only now does the sender count as somebody who has never written, and the same letter as
        // before is accepted.
        await family.Delete(sign);
        await Write(senders, home, sender.Id, "owls");
    }

    /// <summary>They would lie there for ever: when the account has looked for what others have of it, they were still on their way.</summary>
    [Theory, Clouds]
    public async Task Nothing_of_an_account_reaches_others_while_it_is_deleted(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (family, home) = await Player(cloud);
        var (leavers, leaver) = await Player(cloud, hasPlayed: true);
        var (child, sign) = (home.Collection("profiles").Document("Ann"), home.Collection("senders").Document(leaver.Id));
        var tribe = child.Collection("tribesInfo").Document("owls");
        var row = tribe.Collection("playersInfo").Document(leaver.Id);
        await family.Commit([Change.Set(tribe, Fields()), Change.Set(child.Collection("friends").Document(leaver.Id), Fields(("tribeId", "owls")))]);
        await Join();
        // An empty endingDeviceId doesn't count as deleting, so the letter below is still
        // accepted.
        await leavers.Set(leaver, Fields(("endingDeviceId", "")));
        await Write();

        // There are two stages: first the document names the device that is ending the account,
        // then the document itself is gone. In both nothing new may reach others.
        foreach (var device in new[] { "laptop", "" })
        {
            if (device == "")
                await leavers.Delete(leaver);
            else
                await leavers.Update(leaver, Fields(("endingDeviceId", device)));
            await Denied(Join);
            await Denied(Write);
            // Moves the sign by itself, so the changed sign is tried without a letter as well.
            await Denied(() => leavers.Set(sign, Fields(("tribeId", "larks"))));
        }

        // What is there can go.
        await leavers.Commit([Change.Delete(row), Change.Delete(home.Collection("invitesInfo").Document("larks")), Change.Delete(sign)]);

        // Both start a fresh write at each call, so they can be handed to Denied as they are. The
        // class name before Write is needed, because the local function hides the method of that
        // name.
        Task Join() => leavers.Set(row, Fields(("emailId", leaver.Id), ("starProfileName", "Brave Golden Pear")));
        Task Write() => DocumentTests.Write(leavers, home, leaver.Id, "larks");
    }

    /// <summary>
    /// Sends a letter as it has to be sent: sign and letter in one commit, since either alone is
    /// refused. The changes go only into the letter, so a changed tribeId no longer fits the sign
    /// or the letter's name.
    /// </summary>
    private static Task Write(DocumentStore from, DocumentPath home, string sender, string tribe, params (string, object)[] changes) => from.Commit(
    [
        Change.Set(home.Collection("senders").Document(sender), Fields(("tribeId", tribe))),
        Change.Set(home.Collection("invitesInfo").Document(tribe), Letter(sender, tribe, changes)),
    ]);

    private static Task Denied(Func<Task> call) => Fails("PERMISSION_DENIED", call);

    /// <summary>
    /// ThrowsAsync wants exactly a CloudException and gives it back, so the service's word can be
    /// compared. A call that succeeds fails the test too.
    /// </summary>
    private static async Task Fails(string word, Func<Task> call) =>
        Assert.Equal(word, (await Assert.ThrowsAsync<CloudException>(call)).Word);

    /// <summary>
    /// A name that is given twice throws here, so a slip in a test doesn't silently lose a field.
    /// </summary>
    private static Dictionary<string, object> Fields(params (string Name, object Value)[] fields) =>
        fields.ToDictionary(field => field.Name, field => field.Value);

    /// <summary>
    /// Builds a letter that the rules accept and then applies the changes, so that a test can spoil
    /// one field at a time.
    /// </summary>
    private static Dictionary<string, object> Letter(string owner, string tribe, params (string, object)[] changes) =>
        With(Fields(("ownerEmailId", owner), ("ownerStarProfileName", "Brave Golden Pear"), ("tribeId", tribe), ("tribeName", "Wise Owls"), ("avatarData", "{}")), changes);

    /// <summary>
    /// Changes the given dictionary itself and returns it. A known name is replaced, as in
    /// ("tribeName", 5), and an unknown one is added, as in ("more", "Hello!").
    /// </summary>
    private static Dictionary<string, object> With(Dictionary<string, object> fields, (string Name, object Value)[] changes)
    {
        foreach (var (name, value) in changes)
            fields[name] = value;
        return fields;
    }

    /// <summary>
    /// Signs in a new player and gives the path of their document, which is named after their mail
    /// address. Nothing is stored there unless hasPlayed is set: then an empty document is written,
    /// which writing to other players requires.
    /// </summary>
    private static async Task<(DocumentStore Documents, DocumentPath Own)> Player(TestCloud cloud, bool hasPlayed = false)
    {
        var player = await cloud.NewPlayer();
        var own = player.Documents.Collection("players").Document(player.Accounts.Mail!);
        if (hasPlayed)
            await player.Documents.Set(own, Fields());
        return (player.Documents, own);
    }
}
