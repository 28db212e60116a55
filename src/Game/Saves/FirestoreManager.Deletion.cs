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
        try
        {
            Run.Log.Write("Deleting user data... ");
            sent.Value.Clear();
            var userName = Run.Cloud.Accounts.Mail ?? "";
            var path = GetUserDataDocumentReference(userName);
            var documents = new List<DocumentPath>();
            var profiles = await Run.Cloud.Documents.List(path.Collection(PROFILES_COLLECTION));
            foreach (var profile in profiles)
                await FindAll(path.Collection(PROFILES_COLLECTION).Document(profile.Id), Records.Read<List<string>>(TextOf(profile, SAVE_SLOT_LIST)) ?? AllSlots, userName, documents);
            foreach (var name in (await ListChildren(path)).Except(profiles.Select(profile => profile.Id)))
                await FindAll(path.Collection(PROFILES_COLLECTION).Document(name), AllSlots, userName, documents); // his own document is damaged
            await FindIn(path.Collection(INVITES_COLLECTION), documents);
            documents.Add(path); // last: as long as it is there, somebody can try again

            // If only some of it goes, and the player stays, all is sent anew: from now on the account says that it has nothing.
            ForgetAccount();
            if (await Documents.Get(path) is not null)
                await Documents.Update(path, new Dictionary<string, object> { [LAST_LOGGED_IN_DEVICE_ID] = Device.Id, [GAME_STATES] = Records.ToText(new GameStates { device = Device.Id }) });
            foreach (var together in documents.Select(Change.Delete).Chunk(MostTogether))
                await Run.Cloud.Documents.Commit(together);
            Run.Log.Write("Deleting user firestore data completed");
            await deleteAccount();
        }
        finally
        {
            turn.Release();
        }
    }

    private static async Task<IEnumerable<string>> ListChildren(DocumentPath path) =>
        await Run.Current.Cloud.Documents.Get(path) is { } account ? KeptList.ListOf<ProfileElementsData>(TextOf(account, PROFILE_LIST)).Select(child => child.profileName) : [];

    private async Task FindAll(DocumentPath profile, List<string> slots, string userName, List<DocumentPath> found)
    {
        await FindIn(profile.Collection(PROFILE_INFO_COLLECTION), found);
        foreach (var slot in (await List(profile.Collection(AC_DATA_COLLECTION))).Union(slots))
        {
            var place = profile.Collection(AC_DATA_COLLECTION).Document(slot);
            await FindIn(place.Collection(SAVE_DATA_COLLECTION), found);
            found.Add(place);
        }

        foreach (var name in await List(profile.Collection(TRIBES_INFO_COLLECTION)))
        {
            var tribe = profile.Collection(TRIBES_INFO_COLLECTION).Document(name);
            found.AddRange(await FindRows(tribe, userName));
            found.Add(tribe);
        }

        found.Add(profile);
    }

    /// <summary>Of all members, or of one: his row in the account's copy of the tribe, and the account's row in his, by which he sees its child.</summary>
    private static async Task<List<DocumentPath>> FindRows(DocumentPath tribe, string userName, string? member = null)
    {
        List<DocumentPath> found = [];
        var rows = tribe.Collection(PLAYERS_INFO_COLLECTION);
        foreach (var document in await Documents.List(rows))
        {
            if (member is not null && document.Id != member)
                continue;

            found.Add(rows.Document(document.Id));
            var row = new PlayerDetailedInfo();
            foreach (var (key, value) in document.Fields)
                SetPlayersInfo(key, value, row);
            if (TryFindRow(row, tribe.Id, userName) is { } own)
                found.Add(own);
        }

        return found;
    }

    // The account's own row in a member's copy of the tribe. None if the member's name, which somebody else has written, is no place.
    private static DocumentPath? TryFindRow(PlayerDetailedInfo member, string tribe, string userName)
    {
        try
        {
            return GetTribesPlayerInfoDocumentReference(member.emailId, member.starProfileName, tribe, userName);
        }
        catch (CloudException)
        {
            return null;
        }
    }

    private async Task FindIn(CollectionPath collection, List<DocumentPath> found) => found.AddRange((await List(collection)).Select(collection.Document));

    private async Task<IEnumerable<string>> List(CollectionPath collection) => (await Run.Cloud.Documents.List(collection)).Select(document => document.Id);
}
