using System.Collections.Frozen;
using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

// From the device to the cloud. Each sending is one save: the cloud has all of it, or still the one before.
public sealed partial class FirestoreManager
{
    /// <summary>Whose documents this device has yet to make: the address of a new account.</summary>
    private const string UnmadeKey = "UnmadeAccount";

    private const string BehindKey = "BehindAccount";

    /// <summary>What the cloud had of a child when both sides were last the same: see <see cref="FetchedChild.Mark"/>.</summary>
    private const string SeenKey = "SeenGames";

    // So many changes are made together, and far less than the ten megabytes that the service takes.
    private const int MostTogether = 200;

    // A child who has saved nothing yet.
    private static readonly FrozenDictionary<string, object> noCounters =
        new[] { "adventure", "spells", "wizardTales", "murals" }.ToFrozenDictionary(name => name, _ => (object)"");

    // What the cloud has of saved games, by document: a backup, for instance, hardly differs from the one before.
    private static readonly PerRun<Dictionary<string, (int Length, int Hash)>> sent = new(() => []);

    private bool isAsked;

    /// <summary>Whether anything of any child was never sent.</summary>
    internal static bool HasUnsent => Enumerable.Range(0, ProfileSystemManager.ProfileElementsDataProperty.Count).Any(IsNoted);

    /// <summary>Whether the cloud has a newer game of this account than the device, so that nothing of here may replace it.</summary>
    internal static bool IsBehind(string userName) => userName.Length > 0 && Run.Current.Preferences.GetText(BehindKey) == userName;

    /// <summary>Notes it; with an empty text, that both are the same again. It outlives a new start.</summary>
    internal static void NoteBehind(string userName) => Run.Current.Preferences.Set(BehindKey, userName);

    /// <summary>
    /// Whether the account may have more than this device: the disk has lost a child's game, or notes of what was sent. Then both sides are brought together.
    /// </summary>
    internal static async Task<bool> HasLostSomething()
    {
        var (run, areNotesLost, isAnyLost) = (Run.Current, Run.Current.Preferences.WasDamaged, false);
        for (var profile = 0; profile < ProfileSystemManager.ProfileElementsDataProperty.Count; profile++)
        {
            var (path, seen) = (SaveSystem.Instance.PathOf(0, profile), run.Preferences.GetText($"{SeenKey}_{profile}"));
            var isGameLost = seen.Length > 0 && seen != FetchedChild.MarkOf([]) && !await run.Disk.ReadInTurn(() => Disk.TryRead(path, SlotFile.Read) is not null);
            if (areNotesLost)
                NoteAll(profile);
            if (isGameLost)
                NoteSeen(profile, ""); // what begins here now doesn't follow on what the cloud has
            isAnyLost |= areNotesLost || isGameLost;
        }

        return isAnyLost;
    }

    internal static void NoteSeen(int profile, string mark) => Run.Current.Preferences.Set($"{SeenKey}_{profile}", mark);

    /// <summary>Whether a preference belongs to the children's story, and goes when another one takes its place.</summary>
    internal static bool IsOfStory(string key) =>
        key is UnmadeKey or StarKey || Array.Exists(["AC_", changed.Name, SaveFileManager.Slots.Name, SaveFileManager.Scenes.Name, SeenKey], start => key.StartsWith(start, StringComparison.Ordinal));

    /// <summary>Makes the documents of a new account, for all children who have played here without one. True when all of it is there.</summary>
    internal async Task<bool> CreateUserData()
    {
        for (var profile = 0; profile < ProfileSystemManager.ProfileElementsDataProperty.Count; profile++)
            NoteAll(profile);
        if (await Send() != CloudAnswer.Done)
            return false;

        ProfileSystemManager.ProfileElementsDataProperty.ForEach(_ => TellOfChild());
        CloudSyncUI.CanAnimateResponseText = false;
        CloudSyncUI.AddProgressBarValue(10, "profile creation complete");
        CloudSyncUI.AddProgressBarValue(40, "upload file complete");
        Chronicle.Tell("Cloudsync", "Cloudsync", $"{EventCloudSyncSave.Completed}");
        return true;
    }

    /// <summary>Somebody has joined the children who play here, at the end of their list. With him a new account is ready.</summary>
    internal async void SendNewChild()
    {
        if (ProfileSystemManager.Newcomer >= 0)
            return; // until he has come to the village

        if (ProfileSystemManager.ProfileElementsDataProperty.Count is var children and > 0)
            NoteAll(children - 1);
        var answer = await Send();
        if (answer == CloudAnswer.Done)
        {
            TellOfChild();
            ChildSent?.Invoke();
        }
        else if (answer == CloudAnswer.Elsewhere)
            HeldElsewhere?.Invoke();
    }

    /// <summary>The signed-in account is new: the first that is sent makes its documents.</summary>
    internal static void NoteNewAccount() => Run.Current.Preferences.Set(UnmadeKey, Run.Current.Cloud.Accounts.Mail ?? "");

    /// <summary>Sends what has changed, as soon as nothing else is under way. Who asks again before that gets one sending for both.</summary>
    internal async void SendSoon()
    {
        if (isAsked)
            return;

        isAsked = true;
        if (await Send() == CloudAnswer.Elsewhere)
            HeldElsewhere?.Invoke();
    }

    /// <summary>Sends all that has changed since it was last sent, of all children. What can't be sent stays noted.</summary>
    internal async Task<CloudAnswer> Send()
    {
        await turn.WaitAsync();
        isAsked = false;
        try
        {
            if (IsDestroyed || Run.Cloud.Accounts.Mail is not { } userName)
                return CloudAnswer.None;

            Sending?.Invoke(true);
            var reading = Noted(userName).Select(ReadGames).ToList();
            await Task.WhenAll(reading);
            return IsDestroyed ? CloudAnswer.None : await CheckLoggedInDeviceIdAndSetUserData(userName, reading.ConvertAll(games => games.Result));
        }
        catch (CloudException refusal)
        {
            Tell(refusal);
            return CloudAnswer.None;
        }
        finally
        {
            Sending?.Invoke(false);
            turn.Release();
        }
    }

    /// <summary>The game ends, and its last save is to be found elsewhere tonight. If the cloud takes too long it comes with the next start.</summary>
    internal async void SendLast()
    {
        if (Run.Cloud.Accounts.Mail is not { } userName || !turn.Wait(0))
            return;

        try
        {
            await CheckLoggedInDeviceIdAndSetUserData(userName, [.. Noted(userName).Select(profile => ReadGames(profile).GetAwaiter().GetResult())]);
        }
        catch (CloudException refusal)
        {
            Tell(refusal);
        }
    }

    // All that there is of a child has gone to the cloud.
    private static void TellOfChild() => Chronicle.Tell("CloudSyncSave", "CloudSyncSave", $"{EventCloudSyncSave.SaveInProgress}");

    /// <summary>The cloud may lack anything of this child.</summary>
    internal static void NoteAll(int profile) => changed.Set(profile, $"{FirestoreData.ProfileInfo}", isUnsent: true);

    private static Dictionary<string, object> Data(string text) => new() { ["data"] = text };

    private static void Tell(CloudException refusal) =>
        Run.Current.Log.Write($"Failed to fetch lastLoggedInDeviceId or sending user data - {refusal.Message}");

    private static bool IsUnmade(string userName) => Run.Current.Preferences.GetText(UnmadeKey) == userName;

    /// <summary>The children of whom the cloud lacks something.</summary>
    private static List<int> Noted(string userName) =>
    [
        .. Enumerable.Range(0, ProfileSystemManager.ProfileElementsDataProperty.Count)
            .Where(profile => profile != ProfileSystemManager.Newcomer && (IsUnmade(userName) || IsNoted(profile))),
    ];

    private static bool IsNoted(int profile) => changed.In(profile).Count > 0 || SaveFileManager.Slots.In(profile).Count > 0;

    // After the first question to the cloud the game may have ended: all that is to be sent is ready before.
    private static async Task<CloudAnswer> CheckLoggedInDeviceIdAndSetUserData(string userName, List<SavedGames> saved)
    {
        var (run, path, isUnmade) = (Run.Current, GetUserDataDocumentReference(userName), IsUnmade(userName));
        var children = ProfileSystemManager.ProfileElementsDataProperty;
        var known = children.Where((_, profile) => profile != ProfileSystemManager.Newcomer).ToList();
        var about = Describe(known, ProfileSystemManager.CurrentName, OptionsOfAll, Star);
        var parcels = saved.ConvertAll(games => Pack(userName, children[games.Profile], games, isUnmade));
        var account = await run.Cloud.Documents.Get(path);
        var isNew = account is null && isUnmade;
        if (!isNew && account?.Fields.ContainsKey(LAST_LOGGED_IN_DEVICE_ID) != true)
            return CloudAnswer.Nothing;
        if (!isNew && !Device.Id.Equals(account!.Fields[LAST_LOGGED_IN_DEVICE_ID]) || IsBehind(userName))
        {
            sent.Value.Clear();
            return CloudAnswer.Elsewhere;
        }

        run.Log.Write($"Uploading firestore data... {userName} {about[CURRENT_PROFILE_NAME]}");

        // A new account is there when all else is. An old one is asked first whether it is still this device's.
        var changes = parcels.SelectMany(parcel => parcel.Changes);
        if (isNew)
            (about[CREDENTIAL_INFO], about[DELEGATE_EMAIL]) = (Records.ToText(new Dictionary<string, string> { ["userName"] = userName }), "");
        foreach (var together in (isNew ? changes.Append(Change.Set(path, about)) : changes.Prepend(Change.Update(path, about, account))).Chunk(MostTogether))
            await run.Cloud.Documents.Commit(together);

        run.Log.Write("Player data uploaded successfully");
        run.Preferences.Delete(UnmadeKey);
        parcels.ForEach(parcel => parcel.NoteSent());
        return CloudAnswer.Done;
    }

    // All of it each time: it is short, and whatever was missed before comes right.
    private static Dictionary<string, object> Describe(List<ProfileElementsData> children, string current, List<KeyValue> options, string star) => new()
    {
        [CURRENT_PROFILE_NAME] = current,
        [PROFILE_LIST] = KeptList.TextOf(children),
        [AC_PLAYER_PREF_SAVE_DATA] = Records.ToText(options),
        [LAST_LOGGED_IN_DEVICE_ID] = Device.Id,
        [STAR_PROFILE_NAME] = star,
    };

    /// <summary>Puts together what the cloud lacks of a child.</summary>
    private static Parcel Pack(string userName, ProfileElementsData child, SavedGames saved, bool isWhole)
    {
        var (profile, games) = (saved.Profile, saved.Games);
        var (kinds, slots, scenes) = saved.Notes;
        isWhole |= kinds.Contains($"{FirestoreData.ProfileInfo}");
        var own = ProfileOf(userName, child.profileName);
        var parcel = new Parcel(() =>
        {
            changed.TickOff(profile, kinds);
            SaveFileManager.Slots.TickOff(profile, slots);
            SaveFileManager.Scenes.TickOff(profile, scenes);
            NoteSeen(profile, FetchedChild.MarkOf(games.Select(game => (game.Key, game.Value.Main))));
        });

        parcel.Changes.Add(Change.Set(own, new Dictionary<string, object>(games.GetValueOrDefault(0)?.Counters ?? noCounters)
        {
            [PROFILE_NAME] = child.profileName,
            [PROFILE_ICON] = child.profileIconIndex.ToString(CultureInfo.InvariantCulture),
            [SAVE_SLOT_LIST] = Records.ToText(games.Keys.Select(SaveFileManager.NameOf).ToList()),
            [IS_ANY_PROFILE_DATA_EXIST] = Run.Current.Preferences.GetInt($"{child.profileName}_0_IsAnyProfileDataExist").ToString(CultureInfo.InvariantCulture),
        }));
        foreach (var list in PersistentEngineManager.Documented)
            if (isWhole || kinds.Contains($"{list.Kind}"))
                parcel.Changes.Add(Change.Set(own.Collection(PROFILE_INFO_COLLECTION).Document(list.Document!), Data(KeptList.TextOf(TextsOf(list.Name, games)))));
        foreach (var (slot, game) in games)
        {
            if (!isWhole && !slots.Contains($"{slot}"))
                continue;

            var place = own.Collection(AC_DATA_COLLECTION).Document(SaveFileManager.NameOf(slot));
            foreach (var (part, text) in game.Texts)
                if (isWhole || slot != 0 || SlotParts.SceneOf(part) is not { } scene || scenes.Contains(scene))
                    parcel.Add(place.Collection(SAVE_DATA_COLLECTION).Document(part), text, isWhole);
            parcel.Changes.Add(Change.Set(place, new Dictionary<string, object> { ["lastUpdate"] = new DateTimeOffset(Run.Current.Clock.UtcNow).ToUnixTimeMilliseconds() }));
        }

        return parcel;
    }

    // What is noted and what lies in the files is of the same moment.
    private static Task<SavedGames> ReadGames(int profile)
    {
        var saves = SaveSystem.Instance;
        var paths = Enumerable.Range(0, saves.SlotsEnd).Select(slot => (Slot: slot, Path: saves.PathOf(slot, profile))).ToList();
        var documented = PersistentEngineManager.Documented.Select(list => list.Name).ToHashSet();
        var notes = (changed.Take(profile), SaveFileManager.Slots.Take(profile), SaveFileManager.Scenes.Take(profile));
        return Run.Current.Disk.ReadInTurn(() =>
        {
            var games = new SortedDictionary<int, SlotParts>();
            foreach (var (slot, path) in paths)
                if (SaveSystem.TryRead(path) is { } game)
                    games[slot] = SlotParts.Of(game, documented);
            return new SavedGames(profile, notes, games);
        });
    }

    private static List<string> TextsOf(string list, SortedDictionary<int, SlotParts> games) =>
        [.. Enumerable.Range(0, SaveSystem.Instance.SlotsEnd).Select(slot => games.GetValueOrDefault(slot)?.Progress.GetValueOrDefault(list) ?? "")];

    /// <summary>All saved games of a child, by slot, and what the cloud lacks of them: kinds, slots and scenes.</summary>
    private sealed record SavedGames(int Profile, (List<string> Kinds, List<string> Slots, List<string> Scenes) Notes, SortedDictionary<int, SlotParts> Games);

    /// <summary>What goes to the cloud of one child, and what is ticked off when it is there.</summary>
    private sealed class Parcel(Action tickOff)
    {
        private readonly Dictionary<string, (int, int)> parts = [];

        public List<Change> Changes { get; } = [];

        /// <summary>Adds a part of a saved game, unless the cloud has it.</summary>
        public void Add(DocumentPath place, string text, bool isWhole)
        {
            var (name, mark) = ($"{place}", (text.Length, text.GetHashCode()));
            if (!isWhole && sent.Value.GetValueOrDefault(name) == mark)
                return;

            parts[name] = mark;
            Changes.Add(Change.Set(place, Data(text)));
        }

        public void NoteSent()
        {
            foreach (var (name, mark) in parts)
                sent.Value[name] = mark;
            tickOff();
        }
    }
}

/// <summary>How the players' document lists options. Stored: names stay.</summary>
internal sealed class KeyValue
{
    public string Key = "";
    public string Value = "";
}

/// <summary>Whose game lies on this device, as seen by the account that comes to it.</summary>
internal enum Whose
{
    /// <summary>The account's own. What it lacks of it comes in.</summary>
    Own,

    /// <summary>It was played without an account, or has lost its own. It comes in as a whole.</summary>
    Nobodys,

    /// <summary>Another account has all of it, so it can make room. Or there is none.</summary>
    Others,
}

internal enum CloudAnswer
{
    /// <summary>The cloud could not be asked. All is as it was.</summary>
    None,

    /// <summary>Everything is there.</summary>
    Done,

    /// <summary>The account has nothing in the cloud.</summary>
    Nothing,

    /// <summary>Another device plays with this account, or did and left a newer game.</summary>
    Elsewhere,
}
