using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

// Nothing lies below a document that is gone, unless it is deleted by itself. So all of it is looked for.
public sealed partial class FirestoreManager
{
    private const int MostTogether = 200; // changes

    /// <summary>Deletes all that the signed-in account has in the cloud, and what others have of it; then, before anything can be sent again, the account itself.</summary>
    /// <exception cref="CloudException">Some of it may still be there.</exception>
    internal async Task DeleteUserData(Func<Task> deleteAccount)
    {
        await turn.WaitAsync();
        await tribesTurn.WaitAsync();
        try
        {
            Run.Log.Write("Deleting user data... ");
            (known, isEnding, Chronicle.IsSilent) = (null, true, true);
            sent.Value.Clear();
            var path = GetUserDataDocumentReference(Own);
            var changes = new List<Change>();
            var profiles = await Run.Cloud.Documents.List(path.Collection(PROFILES_COLLECTION));
            foreach (var profile in profiles)
                await FindAll(path.Collection(PROFILES_COLLECTION).Document(profile.Id), Records.Read<List<string>>(TextOf(profile, SAVE_SLOT_LIST)) ?? AllSlots, changes);
            foreach (var name in (await ListChildren(path)).Except(profiles.Select(profile => profile.Id)))
                await FindAll(path.Collection(PROFILES_COLLECTION).Document(name), AllSlots, changes); // his own document is damaged
            foreach (var letter in await Documents.List(path.Collection(INVITES_COLLECTION)))
                changes.AddRange([.. TryDelete(() => FriendOf(TextOf(letter, "ownerEmailId"), TextOf(letter, "ownerStarProfileName"), Own)), Change.Delete(path.Collection(INVITES_COLLECTION).Document(letter.Id))]);
            await FindIn(path.Collection(SENDERS_COLLECTION), changes);
            changes.Add(Change.Delete(path)); // last: as long as it is there, somebody can try again

            // If only some of it goes, and the player stays, all is sent anew: from now on the account says that it has nothing.
            if (await Documents.Get(path) is not null)
                await Documents.Update(path, new Dictionary<string, object> { [LAST_LOGGED_IN_DEVICE_ID] = Device.Id, [GAME_STATES] = Records.ToText(new GameStates { device = Device.Id }) });
            foreach (var together in changes.Chunk(MostTogether))
                await Run.Cloud.Documents.Commit(together);
            Run.Log.Write("Deleting user firestore data completed");
            await Chronicle.Finish();
            await deleteAccount();
        }
        finally
        {
            Chronicle.IsSilent = false;
            tribesTurn.Release();
            turn.Release();
        }
    }

    // A child whose documents are damaged, or gone: his name stands in the account, or above what lies below him.
    private static async Task<IEnumerable<string>> ListChildren(DocumentPath path)
    {
        var below = new List<string>();
        foreach (var collection in (string[])[TRIBES_INFO_COLLECTION, PLAYERS_INFO_COLLECTION, FRIENDS_COLLECTION])
            below.AddRange((await Documents.ListBelow(path, collection)).Select(document => document.Names[3]));
        return await Documents.Get(path) is { } account ? KeptList.ListOf<ProfileElementsData>(TextOf(account, PROFILE_LIST)).Select(child => child.profileName).Union(below) : below.Distinct();
    }

    private static async Task FindAll(DocumentPath profile, List<string> slots, List<Change> found)
    {
        await FindIn(profile.Collection(PROFILE_INFO_COLLECTION), found);
        foreach (var slot in (await List(profile.Collection(AC_DATA_COLLECTION))).Union(slots))
        {
            var place = profile.Collection(AC_DATA_COLLECTION).Document(slot);
            await FindIn(place.Collection(SAVE_DATA_COLLECTION), found);
            found.Add(Change.Delete(place));
        }

        // Without a tribe nobody is a friend.
        var circle = await Circle.Find(profile.Id);
        await Task.WhenAll(circle.Friends.Select(friend => TakeBack(friend.Id)));
        found.AddRange((circle with { Tribes = [] }).Mend());
        found.AddRange(circle.Tribes.Select(tribe => Change.Delete(circle.Tribe(tribe.Id))));
        found.Add(Change.Delete(profile));
    }

    private static async Task FindIn(CollectionPath collection, List<Change> found) => found.AddRange((await List(collection)).Select(name => Change.Delete(collection.Document(name))));

    private static async Task<IEnumerable<string>> List(CollectionPath collection) => (await Documents.List(collection)).Select(document => document.Id);
}
