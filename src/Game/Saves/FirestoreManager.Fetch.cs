using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

// From the cloud to the device. Nothing here changes until all of it has come.
public sealed partial class FirestoreManager
{
    // The other device may be in the middle of a save.
    private const int MostTries = 5;

    /// <summary>Fetches the signed-in account's whole game into memory.</summary>
    /// <exception cref="CloudException">Not all of it came.</exception>
    internal async Task<(CloudAnswer Answer, FetchedGame? Game)> GetUserData()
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
                    return await GetPlayerInfoFromFirestore();
                }
                catch (CloudException refusal) when (refusal.Word == "FAILED_PRECONDITION" && tries < MostTries)
                {
                    Run.Log.Write("The game was saved elsewhere meanwhile.");
                }
            }
        }
        finally
        {
            turn.Release();
        }
    }

    private static CloudException Unreadable(string what) => new(System.Net.HttpStatusCode.OK, "UNREADABLE", $"The account's {what} can't be read.");

    private static string TextOf(Document document, string field) => document.Fields.GetValueOrDefault(field)?.ToString() ?? "";

    private async Task<(CloudAnswer, FetchedGame?)> GetPlayerInfoFromFirestore()
    {
        var path = GetUserDataDocumentReference(Run.Cloud.Accounts.Mail ?? throw Unreadable("address"));
        if (await Run.Cloud.Documents.Get(path) is not { } account)
        {
            Run.Log.Write("Fetched player data is empty");
            return (CloudAnswer.Nothing, null);
        }

        var isHere = TextOf(account, LAST_LOGGED_IN_DEVICE_ID) == Device.Id;
        if (!isHere && !canChangeLastLoggedInDeviceId)
            return (CloudAnswer.Elsewhere, null);

        var children = KeptList.ReadAll<ProfileElementsData>(TextOf(account, PROFILE_LIST)) ?? throw Unreadable("list of players");
        var games = new List<FetchedChild>();
        foreach (var profile in await Run.Cloud.Documents.ListWith(path.Collection(PROFILES_COLLECTION), PROFILE_NAME))
            games.Add(await GetProfileInfoDataFromFirestore(path.Collection(PROFILES_COLLECTION).Document(profile.Id), profile));

        if (!isHere)
        {
            // From here on the other device sends nothing more, and what this one has not sent is out of date. If it was faster, all begins anew.
            NoteBehind(true);
            await Run.Cloud.Documents.Commit([Change.Update(path, new Dictionary<string, object> { [LAST_LOGGED_IN_DEVICE_ID] = Device.Id }, account)]);
            canChangeLastLoggedInDeviceId = false;
        }

        var options = Records.Read<List<KeyValue>>(TextOf(account, AC_PLAYER_PREF_SAVE_DATA)) ?? [];
        return (CloudAnswer.Done, new FetchedGame(children, TextOf(account, CURRENT_PROFILE_NAME), options, games));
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

        _ = int.TryParse(TextOf(profile, IS_ANY_PROFILE_DATA_EXIST), CultureInfo.InvariantCulture, out var exists);
        return new FetchedChild(profile.Id, exists, games);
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
