using System.Net;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.Sync.Tribes;

namespace Lumenwise.Game.Sync;

// Nothing lies below a document that is gone, unless it is deleted by itself. So all of it is looked for.
public sealed partial class FirestoreManager
{
    /// <summary>Deletes all that the signed-in account has in the cloud, and what others have of it; then, before anything can be sent again, the account itself.</summary>
    /// <exception cref="CloudException">Some of it may still be there.</exception>
    internal async Task DeleteUserData(Func<Task> deleteAccount)
    {
        var tribes = TribeDocuments.Current.Turn;
        await turn.WaitAsync();
        await tribes.WaitAsync();
        try
        {
            Run.Log.Write("Deleting user data... ");
            (known, stage, Chronicle.IsSilent) = (null, AccountStage.Ending, true);
            var path = GetUserDataDocumentReference(Own);

            // If only some of it goes, and the player stays, all is sent anew: from now on the account says that it has nothing.
            var account = await Documents.Get(path);
            if (account is not null)
                await Documents.Update(path, new Dictionary<string, object>
                {
                    [LAST_LOGGED_IN_DEVICE_ID] = Device.Id, [GAME_STATES] = Records.ToText(new GameStates { device = Device.Id, options = MarkOf(account.Text(AC_PLAYER_PREF_SAVE_DATA)) }), [ENDING_DEVICE_ID] = Device.Id,
                });

            // Another device may be in the middle of a save: so all is looked through once more. A child whose own document is damaged is known by his name.
            var names = account is null ? [] : KeptList.ListOf<ProfileElementsData>(account.Text(PROFILE_LIST)).ConvertAll(child => child.profileName);
            var left = new List<Change>();
            for (var tries = 0; (await FindAll(path, names, isFirst: tries == 0)).ExceptBy(left.Select(PlaceOf), PlaceOf).ToList() is [_, ..] changes; tries++)
            {
                if (tries == MostTries)
                    throw new CloudException(HttpStatusCode.Conflict, "ABORTED", "Another device sends everything again.");
                left.AddRange(await HeldDocuments.EndAll(changes));
                names = [];
            }

            // Once, as anybody can go on writing. What somebody holds on to even now is for the project's function: nobody keeps an account from ending.
            await HeldDocuments.EndAll([.. left, .. await Circle.FindLetters()]);

            await Chronicle.Finish();
            await Documents.Delete(path); // last: as long as it is there, somebody can try again, and no other device sends anything
            Run.Log.Write("Deleting user firestore data completed");
            await deleteAccount();
        }
        finally
        {
            Chronicle.IsSilent = false;
            tribes.Release();
            turn.Release();
        }
    }

    /// <summary>Whether this account is still signed in, and nobody is deleting it.</summary>
    internal async Task<bool> IsStaying(string owner) =>
        stage != AccountStage.Ending && Own == owner && await Documents.Get(GetUserDataDocumentReference(owner)) is { } account && account.Text(ENDING_DEVICE_ID).Length == 0;

    // The first time damaged documents go, too: nobody can see whether they are there.
    private static async Task<List<Change>> FindAll(DocumentPath path, List<string> names, bool isFirst)
    {
        var (found, place) = (new List<Change>(), path.Collection(PROFILES_COLLECTION));
        var (profiles, circle) = (await Documents.List(place), await Circle.Find());
        foreach (var profile in profiles)
            await FindAll(place.Document(profile.Id), Records.Read<List<string>>(profile.Text(SAVE_SLOT_LIST)) ?? AllSlots, found, isFirst);
        found.AddRange(profiles.Select(profile => Change.Delete(place.Document(profile.Id))));
        foreach (var name in names.Union(circle.Children).Where(CollectionPath.CanHold).Except(profiles.Select(profile => profile.Id)))
            await FindAll(place.Document(name), AllSlots, found, isFirst);

        found.AddRange(await circle.FindAll());
        return found;
    }

    private static async Task FindAll(DocumentPath profile, List<string> slots, List<Change> found, bool isFirst)
    {
        await FindIn(profile.Collection(PROFILE_INFO_COLLECTION), found);
        var games = profile.Collection(AC_DATA_COLLECTION);
        foreach (var slot in (await List(games)).Union(slots))
            await FindIn(games.Document(slot).Collection(SAVE_DATA_COLLECTION), found);
        await FindIn(games, found);
        if (isFirst)
            found.AddRange([.. slots.Select(slot => Change.Delete(games.Document(slot))), Change.Delete(profile)]);
    }

    private static async Task FindIn(CollectionPath collection, List<Change> found) => found.AddRange((await List(collection)).SelectMany(name => HeldDocuments.TryDelete(() => collection.Document(name))));

    private static string PlaceOf(Change change) => $"{change.Path}";

    private static async Task<IEnumerable<string>> List(CollectionPath collection) => (await Documents.List(collection)).Select(document => document.Id);
}
