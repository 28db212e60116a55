using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts;

/// <summary>
/// The account of whoever plays here, if a grown-up has made one. Without it everything stays on the device, and nobody is asked for anything.
/// </summary>
public sealed partial class FirebaseManager : Component
{
    /// <summary>Begins the names of many events.</summary>
    public const string Prefix = Chronicle.Prefix;

    /// <summary>What the event log is told the game runs on. Only the two that phones have are logged.</summary>
    public string platform = "Android";

    /// <summary>Without it the game is played alone, and nothing is logged.</summary>
    public bool firebaseLogin = true;

    /// <summary>This version's number in the store, for each platform.</summary>
    public int currentPlayStoreVersion;

    public int currentAppStoreVersion;

    /// <summary>A new account needs its first child.</summary>
    public ActionList? userRegistrationCompleteActionList;

    public ActionList? userLoginCompleteActionList;
    public ActionList? enableUserAuthenticationUIActionList;
    public ActionList? disableUserAuthenticationUIActionList;
    public ActionList? enableSaveProgressUIActionList;
    public ActionList? disableSaveProgressUIActionList;
    public ActionList? enableCloudSyncUIActionList;
    public ActionList? disableCloudSyncUIActionList;

    private CredentialInfo? credentialInfo;

    /// <summary>What the account is busy with, in words for the start screen. An empty text: it is over.</summary>
    public event Action<string>? Told;

    /// <summary>The start has nothing more to wait for. Whoever has no account, or no network, never waits.</summary>
    public event Action? Settled;

    /// <summary>Only a grown-up can put the account right. The way to it may glow; nothing opens by itself.</summary>
    public event Action? GrownUpWanted;

    /// <summary>Whether the store has a newer game than this.</summary>
    public event Action<bool>? VersionCompared;


    /// <summary>The account that is signed in; none for whoever plays without one.</summary>
    public static CredentialInfo? CredentialInfo => Run.Current.Newest<FirebaseManager>()?.credentialInfo;

    /// <summary>The e-mail address of the account that is signed in, or an empty text.</summary>
    public static string UserName => CredentialInfo?.userName ?? "";

    /// <summary>From then on saves go to the cloud, and timed events happen.</summary>
    public static ref bool IsLoginCompleted => ref Chronicle.IsLoginCompleted;

    /// <summary>Nobody has played on this device since it was wiped.</summary>
    public static ref bool IsFreshGame => ref Chronicle.IsFreshGame;

    /// <summary>Logs a step of the player.</summary>
    public static void SetFirebaseData(string activityName, string activityID, string currentstate, string spellsUsed, string eventDetails, EventTypes eventType) =>
        Chronicle.Tell(activityName, activityID, currentstate, spellsUsed, eventDetails, eventType);

    /// <summary>Logs a measurement, as its record stands now.</summary>
    public static void SetFirebaseMetricsData(string activityName, string activityID, string currentState, MetricsCategories metricsCategories) =>
        Chronicle.Tell(activityName, activityID, currentState, metricsCategories);

    /// <summary>Logs what the game runs on. Done once for each profile.</summary>
    public static void SetDeviceSpecificationData() => Chronicle.TellOfDevice();

    /// <summary>The game stays on this device as it is, but is no longer sent. Does nothing if nobody is signed in.</summary>
    public static void SignOutUser()
    {
        if (Run.Current.Newest<FirebaseManager>() is not { credentialInfo: not null } manager)
            return;

        manager.Run.Cloud.Accounts.SignOut();
        manager.credentialInfo = null;
        IsLoginCompleted = manager.Run.Story.IsLoginCompleted = false;
        manager.Run.Preferences.Set("IsUserSignedOut", 1);
        manager.disableSaveProgressUIActionList?.Play();
        manager.enableUserAuthenticationUIActionList?.Play();
    }

    protected override void OnCreated() => Chronicle.Platform = firebaseLogin ? platform : "";

    protected override void OnFirstFrame()
    {
        Chronicle.IsOpen = firebaseLogin;
        Begin();
    }
}
