using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

// From the cloud to the device. Nothing here changes until all of it has come; and until the cloud has all that only the device had.
public sealed partial class FirestoreManager
{
    // The other device may be in the middle of a save.
    private const int MostTries = 5;

    /// <summary>Fetches the signed-in account's whole game into memory. What was played here without it comes in, and is in the cloud before anything here changes.</summary>
    /// <param name="isWanted">Asked at the last moment before this device takes the account over. If not, all is as it was.</param>
    /// <exception cref="CloudException">Not all of it came.</exception>
    internal async Task<(CloudAnswer Answer, FetchedGame? Game)> GetUserData(Whose here, Func<bool> isWanted)
    {
        await turn.WaitAsync();
        try
        {
            Run.Log.Write("Fetching game data from firestore... ");
            sent.Value.Clear();
            for (var tries = 1; ; tries++)
            {
                try
                {
                    return await GetPlayerInfoFromFirestore(here, isWanted);
                }
                catch (CloudException refusal) when (refusal.Word == "FAILED_PRECONDITION" && tries < MostTries)
                {
                    Run.Log.Write("The game was saved elsewhere meanwhile.");
                }
            }
        }
        catch (CloudException refusal)
        {
            Run.Log.Write($"Failed to get player info from firebase - {refusal.Message}");
            throw;
        }
        finally
        {
            turn.Release();
        }
    }

    private static List<string> AllSlots => [.. Enumerable.Range(0, SaveSystem.Instance.SlotsEnd).Select(SaveFileManager.NameOf)];

    private static CloudException Unreadable(string what) => new(System.Net.HttpStatusCode.OK, "UNREADABLE", $"The account's {what} can't be read.");

    private static string TextOf(Document document, string field) => document.Fields.GetValueOrDefault(field)?.ToString() ?? "";

    private async Task<(CloudAnswer, FetchedGame?)> GetPlayerInfoFromFirestore(Whose here, Func<bool> isWanted)
    {
        var path = GetUserDataDocumentReference(Run.Cloud.Accounts.Mail ?? throw Unreadable("address"));
        if (await Run.Cloud.Documents.Get(path) is not { } account)
        {
            Run.Log.Write("Fetched player data is empty");
            return (CloudAnswer.Nothing, null);
        }

        var holder = TextOf(account, LAST_LOGGED_IN_DEVICE_ID);
        var isHere = holder == Device.Id;
        Run.Log.Write(isHere ? "Same device Id" : "Different device Id");
        if (!isHere && !canChangeLastLoggedInDeviceId && holder != Device.FormerId)
            return (CloudAnswer.Elsewhere, null);

        var children = KeptList.ReadAll<ProfileElementsData>(TextOf(account, PROFILE_LIST)) ?? throw Unreadable("list of players");
        var games = new List<FetchedChild>();
        foreach (var profile in await Run.Cloud.Documents.ListWith(path.Collection(PROFILES_COLLECTION), PROFILE_NAME))
            games.Add(await GetProfileInfoDataFromFirestore(path.Collection(PROFILES_COLLECTION).Document(profile.Id), profile));
        foreach (var name in children.Select(child => child.profileName).Except(games.Select(child => child.Name)).ToList())
            if (await FindGames(path.Collection(PROFILES_COLLECTION).Document(name)) is { } lost)
                games.Add(lost);

        var options = Records.Read<List<KeyValue>>(TextOf(account, AC_PLAYER_PREF_SAVE_DATA)) ?? [];
        var game = new FetchedGame(children, TextOf(account, CURRENT_PROFILE_NAME), options, games) { Star = TextOf(account, STAR_PROFILE_NAME) };
        var lacking = here == Whose.Others ? [] : game.TakeIn(
            await FetchedGame.ReadDevice(),
            child => here == Whose.Nobodys || IsNoted(ProfileSystemManager.GetProfileID(child.Name)),
            child => here == Whose.Own && Run.Preferences.GetText($"{SeenKey}_{ProfileSystemManager.GetProfileID(child.Name)}") == child.Mark);
        if (!isWanted())
            return (CloudAnswer.None, null);

        if (!isHere || lacking.Count > 0)
            await TakeOver(path, account, game, lacking);
        return (CloudAnswer.Done, game);
    }

    // From here on the other device sends nothing more, and this one only what is new. If that one was faster, all begins anew.
    private async Task TakeOver(DocumentPath path, Document account, FetchedGame game, List<FetchedChild> lacking)
    {
        NoteBehind(account.Id);
        Run.Preferences.Save();
        await Run.Disk.ReadInTurn(() => true); // or a game that ends now would send its own state over this one, at the next start

        var documented = PersistentEngineManager.Documented.Select(list => list.Name).ToHashSet();
        var first = Change.Update(path, Describe(game.Children, game.Current, game.Options, game.Star), account);
        if (lacking is [])
            await Run.Cloud.Documents.Commit([first]);
        foreach (var (place, child) in lacking.Index())
        {
            var slots = await Run.Cloud.Helper.Do(() => child.Slots.ToDictionary(slot => slot.Key, slot => SlotParts.Of(new SlotContent(slot.Value.saveData, slot.Value.levelData), documented)));
            var parcel = Pack(account.Id, game.Children.Find(one => one.profileName == child.Name)!, new SavedGames(-1, ([], [], []), new(slots)), isWhole: true);
            await Run.Cloud.Documents.Commit(place == 0 ? [first, .. parcel.Changes] : parcel.Changes); // all of a child, or nothing
        }

        canChangeLastLoggedInDeviceId = false;
        Device.ForgetFormerId();
    }

    // A child's own document can be damaged. His saved games lie below it all the same.
    private async Task<FetchedChild?> FindGames(DocumentPath path)
    {
        var found = await GetProfileInfoDataFromFirestore(path, new Document(path.Id, new Dictionary<string, object>
        {
            [SAVE_SLOT_LIST] = Records.ToText(AllSlots),
            [IS_ANY_PROFILE_DATA_EXIST] = "1",
        }));
        return found.Slots.Count == 0 ? null : found;
    }

    private async Task<FetchedChild> GetProfileInfoDataFromFirestore(DocumentPath path, Document profile)
    {
        var documents = Run.Cloud.Documents;
        var slots = Records.Read<List<string>>(TextOf(profile, SAVE_SLOT_LIST)) ?? throw Unreadable("list of saved games");
        var lists = documents.List(path.Collection(PROFILE_INFO_COLLECTION));
        var parts = await Task.WhenAll(slots.Select(slot =>
            documents.ListWith(path.Collection(AC_DATA_COLLECTION).Document(slot).Collection(SAVE_DATA_COLLECTION), "data")));
        var texts = (await lists).ToDictionary(document => document.Id, document => TextOf(document, "data"));
        Run.Log.Write($"Fetched {texts.Count} data out of 42");

        var games = new Dictionary<int, ACSaveSlotData>();
        foreach (var (name, slot) in slots.Zip(parts))
            if (SaveFileManager.NumberOf(name) is { } number && number < SaveSystem.Instance.SlotsEnd && SlotParts.Read(slot.ToDictionary(part => part.Id, part => TextOf(part, "data"))) is { } game)
                games[number] = game;
        foreach (var list in PersistentEngineManager.Documented)
            SetPlayerPrefsDataForAllSaveSlots(list, texts.GetValueOrDefault(list.Document!, ""), games);

        // A damaged autosave gives way to its backup, as on the device. Whoever has begun anew has no autosave in the list.
        var isOlder = !games.ContainsKey(0) && slots.Contains(SaveFileManager.NameOf(0)) && games.Remove(1, out var backup) && games.TryAdd(0, backup);

        _ = int.TryParse(TextOf(profile, IS_ANY_PROFILE_DATA_EXIST), CultureInfo.InvariantCulture, out var exists);
        Run.Log.Write($"Firestore profile data retrieved successfully - {profile.Id}");
        if (isOlder)
            Run.Log.Write($"The autosave of {profile.Id} came damaged. Its backup takes its place.", LogType.Warning);
        return new FetchedChild(profile.Id, exists, games) { IsOlder = isOlder };
    }

    // A list that can't be read is left out: better one list less than no game at all.
    private void SetPlayerPrefsDataForAllSaveSlots(KeptList list, string value, Dictionary<int, ACSaveSlotData> games)
    {
        if (value is "" or "null")
            return;

        var texts = KeptList.ListOf<string>(value);
        foreach (var (slot, game) in games)
            if (texts.ElementAtOrDefault(slot) is { Length: > 0 } text)
                if (list.IsWhole(text))
                    game.saveData.progress![list.Name] = text;
                else
                    Run.Log.Write($"{list.Name} of slot {slot} came damaged.", LogType.Warning);
    }
}
