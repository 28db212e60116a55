using System.Collections.Frozen;
using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.Sync.Tribes;

namespace Lumenwise.Game.Sync;

// From the device to the cloud: one child's games after another, each as a whole. What lies there is only replaced by what was played on from it.
public sealed partial class FirestoreManager
{
    /// <summary>When the cloud has first refused what it still lacks.</summary>
    private const string RefusedKey = "RefusedSince";

    private static readonly TimeSpan longestRefusal = TimeSpan.FromDays(3); // by itself it may pass as quickly

    // A child who has saved nothing yet.
    private static readonly FrozenDictionary<string, object> noCounters =
        new[] { "adventure", "spells", "wizardTales", "murals" }.ToFrozenDictionary(name => name, _ => (object)"");

    private KnownAccount? known; // none: what the account has must be found out
    private AccountStage stage;
    private bool isAsked;

    /// <summary>The cloud lets this account have no documents: nobody has opened a mail for it since its rules ask for that.</summary>
    internal bool IsShutOut { get; private set; }

    // The account had no documents when this device last signed in by itself: perhaps it was just about to go. The next time it is still there, and gets them again.
    private bool wasEmpty;

    /// <summary>For days the account has not taken all that is played here.</summary>
    internal static bool IsRefused => DateTime.TryParse(Run.Current.Preferences.GetText(RefusedKey), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var since) && Run.Current.Clock.UtcNow > since + longestRefusal;

    /// <summary>Somebody has signed in: what his account has is to be looked at.</summary>
    /// <param name="isByItself">Nobody has typed a key.</param>
    internal void ForgetAccount(bool isByItself = false) => (known, stage) = (null, isByItself ? AccountStage.Entered : AccountStage.Typed);

    /// <summary>Makes the documents of a new account, for all children who have played here without one. True when all of it is there.</summary>
    internal async Task<bool> CreateUserData()
    {
        if (await Send() is not (CloudAnswer.Done or CloudAnswer.Partly))
            return false;

        ProfileSystemManager.ProfileElementsDataProperty.ForEach(_ => TellOfChild());
        CloudSyncUI.CanAnimateResponseText = false;
        CloudSyncUI.AddProgressBarValue(10, "profile creation complete");
        CloudSyncUI.AddProgressBarValue(40, "upload file complete");
        Chronicle.Tell("Cloudsync", "Cloudsync", $"{EventCloudSyncSave.Completed}");
        return true;
    }

    // He is the last of the list. With him a new account is ready.
    private async void SendNewChild()
    {
        if (ProfileSystemManager.Newcomer >= 0)
            return; // until he has come to the village

        if (ProfileSystemManager.ProfileElementsDataProperty.Count is var children and > 0)
            UnsentNotes.NoteAll(children - 1);
        var answer = await Send();
        if (answer is CloudAnswer.Done or CloudAnswer.Partly)
        {
            TellOfChild();
            ChildSent?.Invoke();
        }
        else
            Refused?.Invoke(answer);
    }

    /// <summary>Sends what has changed, as soon as nothing else is under way. Who asks again before that gets one sending for both.</summary>
    internal async void SendSoon()
    {
        if (isAsked)
            return;

        isAsked = true;
        if (await Send() is not CloudAnswer.Done and var answer)
            Refused?.Invoke(answer);
    }

    /// <summary>Sends what was saved, if somebody is signed in. Before the story nothing is worth it.</summary>
    private void SaveToFirestore(int slotIndex)
    {
        if (!Chronicle.IsLoginCompleted || Run.Scenes.Current.Name is "QEV_Existence" or "QEV_Introduction")
            return;

        Run.Log.Write($"Saving data to firestore...{slotIndex}");
        if (NetworkStatusManager.IsOut)
        {
            NetworkStatusManager.TellOnce();
            return;
        }

        if (!PersistentEngineManager.IsAnyProfileDataExist)
        {
            PersistentEngineManager.IsAnyProfileDataExist = true;
            UnsentNotes.Note(FirestoreData.ProfileInfo);
        }

        Chronicle.Tell("CloudsyncSave", "CloudsyncSave", $"{EventCloudSyncSave.Initialized}");
        if (SaveSystem.Instance.Object.IsActive)
            SendSoon();
        else
            SendLast(); // the game has ended
    }

    /// <summary>Sends all that the account lacks, of all children. What can't be sent now goes with the next save, or after the next sign-in.</summary>
    internal async Task<CloudAnswer> Send()
    {
        await turn.WaitAsync();
        isAsked = false;
        try
        {
            if (IsDestroyed || stage == AccountStage.Ending || Run.Cloud.Accounts.Mail is not { } userName)
                return CloudAnswer.None;

            Sending?.Invoke(true);
            IsShutOut = false;
            known?.Refused.Remove(Profiles.Instance.Active); // his game is another one now
            var isSent = false;
            do
            {
                var (answer, account) = known is null ? await Compare(userName) : (CloudAnswer.Done, null);
                if (IsDestroyed || answer != CloudAnswer.Done)
                    return IsDestroyed ? CloudAnswer.None : answer;

                answer = await SendNext(userName, account);
                if (answer is not (CloudAnswer.Done or CloudAnswer.Partly))
                    return answer;

                isSent |= answer == CloudAnswer.Done;
            }
            while (known is null || !isSent || Next is not null);
            if (Noted is not [])
            {
                NoteRefusal();
                return CloudAnswer.Partly;
            }

            Run.Preferences.Delete(RefusedKey);
            return StrayGames.AreWaiting ? CloudAnswer.Partly : CloudAnswer.Done;
        }
        catch (Exception refusal) when (refusal is CloudException or IOException or UnauthorizedAccessException)
        {
            Tell(refusal);
            NoteRefusal();
            IsShutOut = refusal is CloudException { IsForbidden: true };
            return CloudAnswer.None;
        }
        finally
        {
            Sending?.Invoke(false);
            turn.Release();
        }
    }

    // What the account lacks of one child, and who plays here. If his games are refused for themselves, it is the next one's turn.
    private async Task<CloudAnswer> SendNext(string userName, Document? account)
    {
        var next = Next;
        try
        {
            var parcel = next is { } profile ? Pack(userName, await ReadGames(profile)) : null;
            if (IsDestroyed)
                return CloudAnswer.None;
            if (StrayGames.HaveCome)
                return CloudAnswer.Apart;

            var isThere = await TrySetUserData(userName, Description, parcel, account);
            return IsDestroyed ? CloudAnswer.None : isThere ? CloudAnswer.Done : CloudAnswer.Nothing;
        }
        catch (CloudException refusal) when (next is not null && IsForItself(refusal))
        {
            Tell(refusal);
            known?.Refused.Add(next.Value);
            return CloudAnswer.Partly;
        }
    }

    /// <summary>The game ends, and its last save is to be found elsewhere tonight. If the cloud takes too long it comes with the next start.</summary>
    internal async void SendLast()
    {
        if (known is null || StrayGames.HaveCome || Run.Cloud.Accounts.Mail is not { } userName || !turn.Wait(0))
            return;

        try
        {
            // After the first question to the cloud the game has ended: all that is to be sent is ready before.
            await TrySetUserData(userName, Description, Next is { } profile ? Pack(userName, ReadGames(profile).GetAwaiter().GetResult()) : null);
        }
        catch (Exception refusal) when (refusal is CloudException or IOException or UnauthorizedAccessException)
        {
            Tell(refusal);
        }
    }

    // All that there is of a child has gone to the cloud.
    private static void TellOfChild() => Chronicle.Tell("CloudSyncSave", "CloudSyncSave", $"{EventCloudSyncSave.SaveInProgress}");

    private static Dictionary<string, object> Data(string text) => new() { ["data"] = text };

    private static void Tell(Exception refusal) =>
        Run.Current.Log.Write($"Failed to fetch lastLoggedInDeviceId or sending user data - {refusal.Message}");

    private static bool IsForItself(CloudException refusal) => refusal.Word == "INVALID_ARGUMENT";

    /// <summary>What is played here doesn't reach the account. The first time counts, until all of it does.</summary>
    internal void NoteRefusal()
    {
        if (!Run.Preferences.Has(RefusedKey))
            Run.Preferences.Set(RefusedKey, $"{Run.Clock.UtcNow:o}");
    }

    private int? Next => Noted.Except(known?.Refused ?? []).Select(profile => (int?)profile).FirstOrDefault();

    /// <summary>The children of whom the cloud lacks something.</summary>
    private static List<int> Noted =>
    [
        .. Enumerable.Range(0, ProfileSystemManager.ProfileElementsDataProperty.Count)
            .Where(profile => profile != ProfileSystemManager.Newcomer && (UnsentNotes.Kinds.In(profile) is not [] || UnsentNotes.Slots.In(profile) is not [])),
    ];

    // All of it each time: it is short, and whatever was missed before comes right.
    private static Dictionary<string, object> Description => Describe(
        [.. ProfileSystemManager.ProfileElementsDataProperty.Where((_, profile) => profile != ProfileSystemManager.Newcomer)], ProfileSystemManager.CurrentName, FetchedGame.OptionsOfAll, StarProfile.Given);

    private static Dictionary<string, object> Describe(List<ProfileElementsData> children, string current, List<KeyValue> options, string star) => new()
    {
        [CURRENT_PROFILE_NAME] = current,
        [PROFILE_LIST] = KeptList.TextOf(children),
        [AC_PLAYER_PREF_SAVE_DATA] = Records.ToText(options),
        [LAST_LOGGED_IN_DEVICE_ID] = Device.Id,
        [STAR_PROFILE_NAME] = star,
        [ENDING_DEVICE_ID] = "",
    };

    // What differs as soon as anybody sends something.
    private static string LookAt(IReadOnlyDictionary<string, object> account) => $"{account.GetValueOrDefault(LAST_LOGGED_IN_DEVICE_ID)} {account.GetValueOrDefault(GAME_STATES)}";

    /// <summary>Which state of each child's games the account has. None if an older version has sent something since that was written.</summary>
    private static Dictionary<string, string>? StatesIn(Document account) =>
        Records.Read<GameStates>(account.Text(GAME_STATES)) is { } states && states.device == account.Text(LAST_LOGGED_IN_DEVICE_ID)
            && (states.options.Length == 0 || states.options == MarkOf(account.Text(AC_PLAYER_PREF_SAVE_DATA))) ? states.children : null;

    private static string MarkOf(string options) => Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(options)))[..12];

    // Nobody plays elsewhere, as far as the account knows.
    private static bool IsHere(Document account) => account.Text(LAST_LOGGED_IN_DEVICE_ID) is var holder && (holder.Length == 0 || holder == Device.Id);

    /// <summary>Has this device all that lies in the account? If so, what the account lacks is noted.</summary>
    private async Task<(CloudAnswer Answer, Document? Account)> Compare(string userName)
    {
        var path = GetUserDataDocumentReference(userName);
        if (await Documents.Get(path) is not { } account)
        {
            if (stage == AccountStage.Seen || stage == AccountStage.Entered && !wasEmpty)
            {
                (stage, wasEmpty) = (AccountStage.Seen, stage == AccountStage.Entered);
                return (CloudAnswer.Nothing, null);
            }

            await Documents.Set(path, new Dictionary<string, object>(Description)
            {
                [CREDENTIAL_INFO] = Records.ToText(new Dictionary<string, string> { ["userName"] = userName }),
                [DELEGATE_EMAIL] = "",
                [GAME_STATES] = Records.ToText(new GameStates { device = Device.Id }),
            });
            return await Compare(userName);
        }

        var isTyped = stage == AccountStage.Typed;
        (stage, wasEmpty) = (AccountStage.Seen, false);
        if (!isTyped && account.Text(ENDING_DEVICE_ID) is { Length: > 0 } ending && ending != Device.Id)
            return (CloudAnswer.Nothing, null);

        var (here, there) = (await FetchedGame.ReadGames(), StatesIn(account));
        if (IsDestroyed)
            return (CloudAnswer.None, null);
        if (there is null || !there.All(child => here.Find(games => games.Name == child.Key)?.HasAllOf(child.Value) == true))
        {
            Run.Log.Write("The account has a game that was not played on here.");
            return (IsHere(account) ? CloudAnswer.Apart : CloudAnswer.Elsewhere, null);
        }

        TakeLaterOptions(account);
        foreach (var (profile, child) in here.Index())
            if (there.GetValueOrDefault(child.Name) != child.States)
                UnsentNotes.NoteAll(profile);
        known = new() { State = LookAt(account.Fields) };
        return (CloudAnswer.Done, account);
    }

    // How loud each child likes things, what his slots are called, and the picture by which he finds himself: the file with it can be older than the games, too.
    private static void TakeLaterOptions(Document account)
    {
        foreach (var there in KeptList.ListOf<ProfileElementsData>(account.Text(PROFILE_LIST)))
            ProfileSystemManager.ProfileElementsDataProperty.Find(child => child.profileName == there.profileName)?.profileIconIndex = there.profileIconIndex;
        PersistentEngineManager.SaveProfilesData(isFetchingLoginData: true);

        var (profiles, isAny) = (Profiles.Instance, false);
        foreach (var option in Records.Read<List<KeyValue>>(account.Text(AC_PLAYER_PREF_SAVE_DATA)) ?? [])
            if (Profiles.Parse(option.Value) is { } there && ProfileSystemManager.GetProfileID(there.label) is >= 0 and var number
                && there.changes > (Profiles.Parse(Run.Current.Preferences.GetText(profiles.KeyOf(number)))?.changes ?? 0))
            {
                Run.Current.Preferences.Set(profiles.KeyOf(number), option.Value);
                isAny = true;
            }

        if (isAny)
            profiles.ReadAgain();
    }

    // False if the account's documents are gone: whoever has deleted them wants none of them back.
    private async Task<bool> TrySetUserData(string userName, Dictionary<string, object> about, Parcel? parcel, Document? account = null)
    {
        var (run, path) = (Run.Current, GetUserDataDocumentReference(userName));
        account ??= await run.Cloud.Documents.Get(path);
        if (account is null)
            return false;

        if (LookAt(account.Fields) != known?.State)
            known = null;
        else
        {
            run.Log.Write($"Uploading firestore data... {userName} {about[CURRENT_PROFILE_NAME]}");
            await Commit(run, path, account, about, StatesIn(account)!, parcel);
            run.Log.Write("Player data uploaded successfully");
        }

        return true;
    }

    // A child's games, and what the account says of them, are there together or not at all.
    private async Task Commit(Run run, DocumentPath path, Document account, Dictionary<string, object> about, Dictionary<string, string> states, Parcel? parcel)
    {
        if (parcel is not null)
            states = new(states) { [parcel.Child] = parcel.States };
        about[GAME_STATES] = Records.ToText(new GameStates { device = $"{about[LAST_LOGGED_IN_DEVICE_ID]}", children = states, options = MarkOf($"{about[AC_PLAYER_PREF_SAVE_DATA]}") });
        List<Change> own = [Change.Update(path, about, account), .. parcel?.Changes ?? []];
        try
        {
            await run.Cloud.Documents.Commit([.. own, .. parcel?.Shared ?? []]);
        }
        catch (CloudException refusal) when (parcel is not null && refusal.Word is HeldDocuments.HELD or "DEADLINE_EXCEEDED" or "UNAVAILABLE")
        {
            run.Log.Write($"Friends see the last save later: {refusal.Message}");
            await run.Cloud.Documents.Commit([.. own, parcel.OwnCopy]);
        }

        known ??= new();
        known.State = LookAt(about);
        parcel?.NoteSent(known);
    }

    /// <summary>Puts together what the cloud lacks of a child.</summary>
    private Parcel Pack(string userName, SavedGames saved)
    {
        var (child, games, (kinds, slots, scenes)) = (saved.Child, saved.Games, saved.Notes);
        var isWhole = kinds.ContainsKey($"{FirestoreData.ProfileInfo}");
        var own = ProfileOf(userName, child.profileName);
        var lists = own.Collection(PROFILE_INFO_COLLECTION);
        var faces = Data(KeptList.TextOf(TextsOf(PersistentEngineManager.Documented.Single(list => list.Document == FACES).Name, games)));
        var profile = new Dictionary<string, object>(games.GetValueOrDefault(0)?.Counters ?? noCounters)
        {
            [PROFILE_NAME] = child.profileName,
            [PROFILE_ICON] = child.profileIconIndex.ToString(CultureInfo.InvariantCulture),
            [SAVE_SLOT_LIST] = Records.ToText(games.Keys.Select(SaveFileManager.NameOf).ToList()),
            [IS_ANY_PROFILE_DATA_EXIST] = Run.Current.Preferences.GetInt($"{child.profileName}_0_IsAnyProfileDataExist").ToString(CultureInfo.InvariantCulture),
        };
        var parcel = new Parcel(child.profileName, saved.States, saved.TickOff)
        {
            Shared = [Change.Set(own, profile), Change.Set(lists.Document(FACES), faces)],
            OwnCopy = Change.Set(lists.Document(OWN_COPY), new Dictionary<string, object>([.. profile, .. faces])),
        };
        foreach (var list in PersistentEngineManager.Documented)
            if (list.Document != FACES && (isWhole || kinds.ContainsKey($"{list.Kind}")))
                parcel.Changes.Add(Change.Set(lists.Document(list.Document!), Data(KeptList.TextOf(TextsOf(list.Name, games)))));
        foreach (var (slot, game) in games)
        {
            if (!isWhole && !slots.ContainsKey($"{slot}"))
                continue;

            var place = own.Collection(AC_DATA_COLLECTION).Document(SaveFileManager.NameOf(slot));
            foreach (var (part, text) in game.Texts)
                if (isWhole || slot != 0 || SlotParts.SceneOf(part) is not { } scene || scenes.ContainsKey(scene))
                    parcel.Add(place.Collection(SAVE_DATA_COLLECTION).Document(part), text, isWhole ? null : known);
            parcel.Changes.Add(Change.Set(place, new Dictionary<string, object> { ["lastUpdate"] = new DateTimeOffset(Run.Current.Clock.UtcNow).ToUnixTimeMilliseconds() }));
        }

        return parcel;
    }

    // What is noted and what lies in the files is of the same moment.
    private static Task<SavedGames> ReadGames(int profile)
    {
        var (child, documented) = (ProfileSystemManager.ProfileElementsDataProperty[profile], PersistentEngineManager.DocumentedNames);
        var notes = (UnsentNotes.Kinds.Take(profile), UnsentNotes.Slots.Take(profile), UnsentNotes.Scenes.Take(profile));
        var read = FetchedChild.Reader(child.profileName, profile);
        return Run.Current.Disk.ReadInTurn(() => new SavedGames(child, read(), documented) { Profile = profile, Notes = notes });
    }

    private static List<string> TextsOf(string list, SortedDictionary<int, SlotParts> games) =>
        [.. Enumerable.Range(0, SaveSystem.Instance.SlotsEnd).Select(slot => games.GetValueOrDefault(slot)?.Progress.GetValueOrDefault(list) ?? "")];

    /// <summary>A child's saved games in the cloud's words. To find them takes a while: it is done beside the game.</summary>
    private sealed class SavedGames(ProfileElementsData child, FetchedChild games, IReadOnlySet<string> documented)
    {
        public ProfileElementsData Child => child;
        public SortedDictionary<int, SlotParts> Games { get; } = new(games.Slots.ToDictionary(slot => slot.Key, slot => SlotParts.Of(slot.Value, documented)));
        public string States { get; } = games.States;

        /// <summary>-1 for games that don't come from the device.</summary>
        public int Profile { get; init; } = -1;

        /// <summary>What the cloud lacks of them: kinds, slots and scenes. All of it, if nothing else is said.</summary>
        public (Dictionary<string, int> Kinds, Dictionary<string, int> Slots, Dictionary<string, int> Scenes) Notes { get; init; } = (new() { [$"{FirestoreData.ProfileInfo}"] = 0 }, [], []);

        public void TickOff()
        {
            UnsentNotes.Kinds.TickOff(Profile, Notes.Kinds);
            UnsentNotes.Slots.TickOff(Profile, Notes.Slots);
            UnsentNotes.Scenes.TickOff(Profile, Notes.Scenes);
        }
    }

    /// <summary>What goes to the cloud of one child, and what is ticked off when it is there.</summary>
    private sealed class Parcel(string child, string states, Action tickOff)
    {
        private readonly Dictionary<string, (int, int)> parts = [];

        public string Child => child;
        public string States => states;
        public List<Change> Changes { get; } = [];

        /// <summary>What friends may read, too. So somebody can hold on to it, and nobody can change it then.</summary>
        public required List<Change> Shared { get; init; }

        /// <summary>The same for the family alone: it takes the place of what is held.</summary>
        public required Change OwnCopy { get; init; }

        /// <summary>Adds a part of a saved game, unless the cloud is known to have it.</summary>
        public void Add(DocumentPath place, string text, KnownAccount? known)
        {
            var (name, mark) = ($"{place}", (text.Length, text.GetHashCode()));
            if (known?.Sent.GetValueOrDefault(name) == mark)
                return;

            parts[name] = mark;
            Changes.Add(Change.Set(place, Data(text)));
        }

        public void NoteSent(KnownAccount known)
        {
            foreach (var (name, mark) in parts)
                known.Sent[name] = mark;
            tickOff();
        }
    }
}

internal enum CloudAnswer
{
    /// <summary>The cloud could not be asked. All is as it was.</summary>
    None,

    /// <summary>Everything is there.</summary>
    Done,

    /// <summary>Everything but what stays on this device: a child's games that the cloud refuses for themselves, or one that has found no place.</summary>
    Partly,

    /// <summary>The account has nothing in the cloud.</summary>
    Nothing,

    /// <summary>It has a game that was not played on here, and another device plays with it: somebody has to say where to go on.</summary>
    Elsewhere,

    /// <summary>The same, but nobody plays elsewhere: this device has got an older state of its files. Both sides are brought together, and nobody has to be asked.</summary>
    Apart,
}
