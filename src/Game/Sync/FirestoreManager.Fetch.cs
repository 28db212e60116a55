using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Sync;

// From the cloud to the device. Nothing here changes until all of it has come; and until the cloud has all that only the device had.
public sealed partial class FirestoreManager
{
    // The other device may be in the middle of a save.
    private const int MostTries = 5;

    /// <summary>Fetches the signed-in account's whole game into memory. What was played here without it comes in, and is in the cloud before anything here changes.</summary>
    /// <param name="comesAlong">The game that lies here. If not, it makes room.</param>
    /// <param name="tellApart">Gives another name to whoever comes along, and isn't the child of the account who has the same one.</param>
    /// <param name="isWanted">Asked at the last moment before this device takes the account over. If not, all is as it was.</param>
    /// <exception cref="CloudException">Not all of it came.</exception>
    internal async Task<(CloudAnswer Answer, FetchedGame? Game)> GetUserData(bool comesAlong, Func<FetchedGame, FetchedGame, Task> tellApart, Func<bool> isWanted)
    {
        await turn.WaitAsync();
        try
        {
            Run.Log.Write("Fetching game data from firestore... ");
            known = null;
            for (var tries = 1; ; tries++)
            {
                try
                {
                    return await GetPlayerInfoFromFirestore(comesAlong, tellApart, isWanted);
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

    /// <summary>Whether the signed-in account has all that was played here, also if another device has taken it over and played on.</summary>
    internal async Task<bool> HasAll()
    {
        await turn.WaitAsync();
        try
        {
            if (await Documents.Get(GetUserDataDocumentReference(Own)) is not { } account)
                return false;

            var there = await ReadAccount(account);
            return !StrayGames.AreWaiting && (await FetchedGame.ReadGames()).TrueForAll(child => there.Games.Find(known => known.Name == child.Name)?.HasAllOf(child.States) == true);
        }
        finally
        {
            turn.Release();
        }
    }

    private static List<string> AllSlots => [.. Enumerable.Range(0, SaveSystem.Instance.SlotsEnd).Select(SaveFileManager.NameOf)];

    private static CloudException Unreadable(string what) => new(System.Net.HttpStatusCode.OK, "UNREADABLE", $"The account's {what} can't be read.");

    private async Task<(CloudAnswer, FetchedGame?)> GetPlayerInfoFromFirestore(bool comesAlong, Func<FetchedGame, FetchedGame, Task> tellApart, Func<bool> isWanted)
    {
        if (await Documents.Get(GetUserDataDocumentReference(Own)) is not { } account)
        {
            Run.Log.Write("Fetched player data is empty");
            return (CloudAnswer.Nothing, null);
        }

        Run.Log.Write(IsHere(account) ? "Same device Id" : "Different device Id");
        if (!IsHere(account) && !canChangeLastLoggedInDeviceId)
            return (CloudAnswer.Elsewhere, null);

        var game = await ReadAccount(account);
        var states = game.Games.ToDictionary(child => child.Name, child => child.States);
        var lacking = game.Games.FindAll(child => child.IsOlder); // or the account would wait for ever for a game that nobody can read
        if (comesAlong)
        {
            var device = await FetchedGame.ReadDevice();
            await tellApart(game, device);
            lacking = [.. lacking.Union(game.TakeIn(device))];
        }

        if (!isWanted())
            return (CloudAnswer.None, null);

        await StrayGames.Keep(game);
        await TakeOver(account, game, states, lacking);
        return (CloudAnswer.Done, game);
    }

    // From here on the other device sends nothing more, and this one only what is new. If that one was faster, all begins anew.
    private async Task TakeOver(Document account, FetchedGame game, Dictionary<string, string> states, List<FetchedChild> lacking)
    {
        var (path, documented) = (GetUserDataDocumentReference(account.Id), PersistentEngineManager.DocumentedNames);
        var about = Describe(game.Children, game.Current, game.Options, game.Star);
        var (isHere, isRefused) = (false, false);
        foreach (var child in lacking)
        {
            var saved = await Run.Cloud.Helper.Do(() => new SavedGames(game.Children.Find(one => one.profileName == child.Name)!, child, documented));
            try
            {
                await Commit(Run, path, isHere ? await Documents.Get(path) ?? throw Unreadable("document") : account, about, states, Pack(account.Id, saved));
                (isHere, states[child.Name]) = (true, child.States);
            }
            catch (CloudException refusal) when (IsForItself(refusal))
            {
                Tell(refusal); // his game goes on here, and his brothers' in the account
                isRefused = true;
            }
        }

        if (!isHere)
            await Commit(Run, path, account, about, states, parcel: null);
        if (isRefused)
            known = null; // the next sending finds out what is missing
        canChangeLastLoggedInDeviceId = false;
    }

    private async Task<FetchedGame> ReadAccount(Document account)
    {
        var path = GetUserDataDocumentReference(account.Id);
        var children = KeptList.ReadAll<ProfileElementsData>(account.Text(PROFILE_LIST)) ?? throw Unreadable("list of players");
        var games = new List<FetchedChild>();
        foreach (var profile in await Documents.ListWith(path.Collection(PROFILES_COLLECTION), PROFILE_NAME))
            games.Add(await GetProfileInfoDataFromFirestore(path.Collection(PROFILES_COLLECTION).Document(profile.Id), profile));
        foreach (var name in children.Select(child => child.profileName).Where(CollectionPath.CanHold).Except(games.Select(child => child.Name)).ToList())
            if (await FindGames(path.Collection(PROFILES_COLLECTION).Document(name)) is { } lost)
                games.Add(lost);

        var options = Records.Read<List<KeyValue>>(account.Text(AC_PLAYER_PREF_SAVE_DATA)) ?? [];
        return new FetchedGame(children, account.Text(CURRENT_PROFILE_NAME), options, games) { Star = account.Text(STAR_PROFILE_NAME) };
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
        var slots = Records.Read<List<string>>(profile.Text(SAVE_SLOT_LIST)) ?? throw Unreadable("list of saved games");
        var lists = documents.List(path.Collection(PROFILE_INFO_COLLECTION));
        var parts = await Task.WhenAll(slots.Select(slot =>
            documents.ListWith(path.Collection(AC_DATA_COLLECTION).Document(slot).Collection(SAVE_DATA_COLLECTION), "data")));
        var found = await lists;
        if (found.FirstOrDefault(document => document.Id == OWN_COPY) is { } ownCopy && found.Where(document => document.Id == FACES).Prepend(profile).All(known => string.CompareOrdinal(ownCopy.Version, known.Version) > 0))
            return await GetProfileInfoDataFromFirestore(path, ownCopy); // somebody held on to the child's own document when she was saved last

        var texts = found.ToDictionary(document => document.Id, document => document.Text("data"));
        if (profile.Id == OWN_COPY)
            texts[FACES] = texts[OWN_COPY];
        Run.Log.Write($"Fetched {texts.Count} data out of 42");

        var games = new Dictionary<int, ACSaveSlotData>();
        foreach (var (name, slot) in slots.Zip(parts))
            if (SaveFileManager.NumberOf(name) is { } number && number < SaveSystem.Instance.SlotsEnd && SlotParts.Read(slot.ToDictionary(part => part.Id, part => part.Text("data"))) is { } game)
                games[number] = game;
        foreach (var list in PersistentEngineManager.Documented)
            SetPlayerPrefsDataForAllSaveSlots(list, texts.GetValueOrDefault(list.Document!, ""), games);

        // A damaged autosave gives way to its backup, as on the device. Whoever has begun anew has no autosave in the list.
        var isOlder = !games.ContainsKey(0) && slots.Contains(SaveFileManager.NameOf(0)) && games.Remove(1, out var backup) && games.TryAdd(0, backup);

        _ = int.TryParse(profile.Text(IS_ANY_PROFILE_DATA_EXIST), CultureInfo.InvariantCulture, out var exists);
        Run.Log.Write($"Firestore profile data retrieved successfully - {path.Id}");
        if (isOlder)
            Run.Log.Write($"The autosave of {path.Id} came damaged. Its backup takes its place.", LogType.Warning);
        return new FetchedChild(path.Id, exists, games) { IsOlder = isOlder };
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
