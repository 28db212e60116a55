using System.Net;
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

            // If only some of it goes, and the player stays, all is sent anew: from now on the account says that it has nothing.
            var account = await Documents.Get(path);
            if (account is not null)
                await Documents.Update(path, new Dictionary<string, object>
                {
                    [LAST_LOGGED_IN_DEVICE_ID] = Device.Id, [GAME_STATES] = Records.ToText(new GameStates { device = Device.Id }), [ENDING_DEVICE_ID] = Device.Id,
                });

            // Another device may be in the middle of a save: so all is looked through once more. A child whose own document is damaged is known by his name.
            var names = account is null ? [] : KeptList.ListOf<ProfileElementsData>(TextOf(account, PROFILE_LIST)).ConvertAll(child => child.profileName);
            for (var tries = 0; await FindAll(path, names) is { Count: > 0 } changes; tries++)
            {
                if (tries == MostTries)
                    throw new CloudException(HttpStatusCode.Conflict, "ABORTED", "Another device sends everything again.");
                foreach (var together in changes.Chunk(MostTogether))
                    await EndAll(together);
                names = [];
            }

            var signs = new List<Change>();
            await FindIn(path.Collection(SENDERS_COLLECTION), signs);
            await EndAll(signs);

            await Chronicle.Finish();
            await Documents.Delete(path); // last: as long as it is there, somebody can try again, and no other device sends anything
            Run.Log.Write("Deleting user firestore data completed");
            await deleteAccount();
        }
        finally
        {
            Chronicle.IsSilent = false;
            tribesTurn.Release();
            turn.Release();
        }
    }

    private static async Task<List<Change>> FindAll(DocumentPath path, List<string> names)
    {
        var (found, place) = (new List<Change>(), path.Collection(PROFILES_COLLECTION));
        var (profiles, circle) = (await Documents.List(place), await Circle.Find());
        foreach (var profile in profiles)
            await FindAll(place.Document(profile.Id), Records.Read<List<string>>(TextOf(profile, SAVE_SLOT_LIST)) ?? AllSlots, found);
        foreach (var name in names.Union(circle.Children).Except(profiles.Select(profile => profile.Id)))
            await FindAll(place.Document(name), AllSlots, found);

        // Without a tribe nobody is a friend.
        await Task.WhenAll(circle.Friends.Select(friend => friend.Id).Distinct().Select(mail => TakeBack(mail)));
        found.AddRange((circle with { Tribes = [] }).Mend());
        found.AddRange(circle.Tribes.Select(tribe => Change.Delete(Circle.PlaceOf(tribe))));
        foreach (var letter in await Documents.List(path.Collection(INVITES_COLLECTION)))
            found.AddRange([.. TryDelete(() => FriendOf(TextOf(letter, "ownerEmailId"), TextOf(letter, "ownerStarProfileName"), Own)), Change.Delete(path.Collection(INVITES_COLLECTION).Document(letter.Id))]);
        return found;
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
        found.Add(Change.Delete(profile));
    }

    private static async Task FindIn(CollectionPath collection, List<Change> found) => found.AddRange((await List(collection)).Select(name => Change.Delete(collection.Document(name))));

    private static async Task<IEnumerable<string>> List(CollectionPath collection) => (await Documents.List(collection)).Select(document => document.Id);
}
