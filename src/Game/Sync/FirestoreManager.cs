using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Sync;

/// <summary>Keeps the cloud's copy of the progress like the device's.</summary>
public sealed partial class FirestoreManager : Component
{
    private const string PLAYERS_COLLECTION = "players";
    internal const string PROFILES_COLLECTION = "profiles";
    internal const string PROFILE_INFO_COLLECTION = "profileInfo";
    private const string AC_DATA_COLLECTION = "acData";
    private const string SAVE_DATA_COLLECTION = "saveData";

    internal const string FACES = "avatarData"; // among the lists of a child: the one that friends may read
    private const string OWN_COPY = "ownCopy"; // beside it: what friends may read, as it is while somebody holds on to that

    private const string CREDENTIAL_INFO = "credentialInfo";
    private const string DELEGATE_EMAIL = "delegateEmail";
    private const string CURRENT_PROFILE_NAME = "currentProfileName";
    private const string PROFILE_LIST = "profileList";
    private const string AC_PLAYER_PREF_SAVE_DATA = "acPlayerPrefSaveData";
    private const string LAST_LOGGED_IN_DEVICE_ID = "lastLoggedInDeviceId";
    private const string STAR_PROFILE_NAME = "starProfileName";
    private const string ENDING_DEVICE_ID = "endingDeviceId"; // it is deleting the account
    private const string GAME_STATES = "gameStates";

    private const string PROFILE_NAME = "profileName";
    private const string PROFILE_ICON = "profileIcon";
    private const string SAVE_SLOT_LIST = "saveSlotList";
    private const string IS_ANY_PROFILE_DATA_EXIST = "isAnyProfileDataExist";

    // One thing at a time: whatever is sent, fetched or deleted is one account's whole game.
    private readonly SemaphoreSlim turn = new(1);

    private bool canChangeLastLoggedInDeviceId;

    /// <summary>Something is on its way to the cloud, or no longer.</summary>
    public event Action<bool>? Sending;

    /// <summary>What was to be sent has not gone: it tells why.</summary>
    internal event Action<CloudAnswer>? Refused;

    /// <summary>A child who has just joined is in the cloud.</summary>
    public event Action? ChildSent;

    /// <summary>Something is being sent, fetched or deleted.</summary>
    public static bool IsBusy => FirestoreManager.Instance.turn.CurrentCount == 0;

    /// <summary>Options of profiles that the cloud keeps too, by their key.</summary>
    public static Dictionary<string, string> ACPlayerPrefSaveData =>
        Profiles.Instance.All.ToDictionary(Profiles.Instance.KeyOf, profile => Run.Current.Preferences.GetText(Profiles.Instance.KeyOf(profile)));

    /// <summary>Which kinds the active child has changed since they were last sent, by number.</summary>
    public static IReadOnlyList<bool> FirestoreDataStateChangeList
    {
        get
        {
            var names = UnsentNotes.Kinds.All;
            return [.. Enum.GetNames<FirestoreData>().Select(names.Contains)];
        }
    }

    /// <summary>The player wants to go on here, with what the account has: the next fetch takes it over from the device that plays with it now.</summary>
    public static ref bool CanChangeLastLoggedInDeviceId => ref FirestoreManager.Instance.canChangeLastLoggedInDeviceId;

    /// <summary>Notes that a kind has changed, or that it was sent.</summary>
    public static void SetFirestoreDataState(FirestoreData fireStoreData, bool state) => UnsentNotes.Note(fireStoreData, state);

    protected override void OnCreated()
    {
        SaveSystem.Instance.Written += SaveToFirestore; // to the end: the last save is written when the game is over
        ProfileSystemManager.Joined += SendNewChild;
    }

    protected override void OnEnabled()
    {
        if (Run.Newest<Profiles>() is { } profiles)
            profiles.ProfileSwitched += TellWhoPlays;
    }

    protected override void OnDisabled()
    {
        if (Run.Newest<Profiles>() is { } profiles)
            profiles.ProfileSwitched -= TellWhoPlays;
    }

    private void TellWhoPlays(int profile)
    {
        if (Chronicle.IsLoginCompleted)
            SendSoon();
    }

    private static DocumentStore Documents => Run.Current.Cloud.Documents;
    internal static string Own => Run.Current.Cloud.Accounts.Mail ?? "";
    internal static DocumentPath GetUserDataDocumentReference(string userName) => Documents.Collection(PLAYERS_COLLECTION).Document(userName);
    internal static DocumentPath ProfileOf(string userName, string profileName) => GetUserDataDocumentReference(userName).Collection(PROFILES_COLLECTION).Document(profileName);
}
