using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.Sync;
using Lumenwise.Game.Sync.Tribes;

namespace Lumenwise.Game.Accounts;

/// <summary>
/// The account of whoever plays here, if a grown-up has made one. Without it everything stays on the device, and nobody is asked for anything.
/// </summary>
public sealed partial class FirebaseManager : Component
{
    /// <summary>Begins the names of many events.</summary>
    public const string Prefix = Chronicle.Prefix;

    internal const string Title = "QEV_Existence";

    private const string AddressKey = "EmailAddress";
    private const string FirstTimeKey = "IsFirstTime";
    private const string RegisteredKey = "IsUserRegistered";
    private const string SignedOutKey = "IsUserSignedOut";
    private const double ShortSave = 0.4; // real seconds

    private static readonly PerRun<Action?> deletionComplete = new();

    /// <summary>What the event log is told the game runs on. Only the two that phones have are logged.</summary>
    public string platform = "Android";

    /// <summary>Without it the game is played alone, and nothing is logged.</summary>
    public bool firebaseLogin = true;

    /// <summary>Real seconds from one try to the next, if there is no network for signing in.</summary>
    public double pause = 30;

    /// <summary>This version's number in the store, for each platform.</summary>
    public int currentPlayStoreVersion = Edition.Number;

    public int currentAppStoreVersion = Edition.Number;

    /// <summary>A new account needs its first child.</summary>
    public ActionList? userRegistrationCompleteActionList;

    public ActionList? userLoginCompleteActionList;
    public ActionList? enableUserAuthenticationUIActionList;
    public ActionList? disableUserAuthenticationUIActionList;
    public ActionList? enableSaveProgressUIActionList;
    public ActionList? disableSaveProgressUIActionList;
    public ActionList? enableCloudSyncUIActionList;
    public ActionList? disableCloudSyncUIActionList;

    /// <summary>The game on this device is another one now, and begins at the title.</summary>
    public ActionList? gameReplacedActionList;

    private Standing standing = new Standing.Out(NextTry.Online);

    /// <summary>What the account is busy with, in words for the start screen. An empty text: it is over.</summary>
    public event Action<string>? Told;

    /// <summary>The start has nothing more to wait for. Whoever has no account, or no network, never waits.</summary>
    public event Action? Settled;

    /// <summary>An account is signed in.</summary>
    public event Action? LoginCompleted;

    /// <summary>Whether the store has a newer game than this.</summary>
    public event Action<bool>? VersionCompared;

    /// <summary>Whether <see cref="Settled"/> has been told: for a title that opens later.</summary>
    public bool IsSettled { get; private set; }

    /// <summary>Only a grown-up can put the account right. The way to it glows until somebody has signed in, and the account takes what is played; nothing opens by itself.</summary>
    public bool IsGrownUpWanted => NeedsGrownUp || IsLoginCompleted && FirestoreManager.IsRefused;

    /// <summary>The account and all that belonged to it are gone, from this device too.</summary>
    public static ref Action? OnFirebaseAccountDeletionComplete => ref deletionComplete.Value;

    /// <summary>The account that is signed in; none for whoever plays without one.</summary>
    public static CredentialInfo? CredentialInfo => Run.Current.Newest<FirebaseManager>()?.standing.Account;

    /// <summary>The e-mail address of the account that is signed in, or an empty text.</summary>
    public static string UserName => CredentialInfo?.userName ?? "";

    /// <summary>From then on saves go to the cloud, and timed events happen.</summary>
    public static ref bool IsLoginCompleted => ref Chronicle.IsLoginCompleted;

    /// <summary>Nobody has played on this device since it was wiped.</summary>
    public static ref bool IsFreshGame => ref Chronicle.IsFreshGame;

    /// <summary>Whether there is a child in the list of those who play here.</summary>
    internal static bool HasChildren => ProfileSystemManager.ProfileElementsDataProperty.Count > 0;

    /// <summary>Somebody has signed out, until the game next starts.</summary>
    internal static bool HasSignedOut => Run.Current.Preferences.GetInt(SignedOutKey) != 0;

    private bool NeedsGrownUp => standing is Standing.Out { NeedsGrownUp: true };

    /// <summary>Logs a step of the player.</summary>
    public static void SetFirebaseData(string activityName, string activityID, string currentstate, string spellsUsed, string eventDetails, EventTypes eventType) =>
        Chronicle.Tell(activityName, activityID, currentstate, spellsUsed, eventDetails, eventType);

    /// <summary>Logs a measurement, as its record stands now.</summary>
    public static void SetFirebaseMetricsData(string activityName, string activityID, string currentState, MetricsCategories metricsCategories) =>
        Chronicle.Tell(activityName, activityID, currentState, metricsCategories);

    /// <summary>Logs what the game runs on. Done once for each profile.</summary>
    public static void SetDeviceSpecificationData() => Chronicle.TellOfDevice();

    /// <summary>The game stays on this device as it is, but is no longer sent, and the sign-in form opens. Does nothing if nobody is signed in.</summary>
    public static void SignOutUser()
    {
        if (Run.Current.Newest<FirebaseManager>() is not { standing.Account: not null } manager)
            return;

        manager.Run.Preferences.Set(SignedOutKey, 1);
        manager.disableSaveProgressUIActionList?.Play();
        manager.SayFarewell();
        manager.enableUserAuthenticationUIActionList?.Play();
    }

    protected override void OnCreated() => Chronicle.Platform = firebaseLogin ? platform : "";

    protected override void OnEnabled()
    {
        Run.Scenes.Loaded += ComeToTitle;
        if (Run.Newest<FirestoreManager>() is not { } cloud)
            return;

        cloud.Sending += ShowSending;
        cloud.Refused += GiveWay;
        cloud.ChildSent += WelcomeChild;
    }

    protected override void OnDisabled()
    {
        Run.Scenes.Loaded -= ComeToTitle;
        if (Run.Newest<FirestoreManager>() is not { } cloud)
            return;

        cloud.Sending -= ShowSending;
        cloud.Refused -= GiveWay;
        cloud.ChildSent -= WelcomeChild;
    }

    protected override void OnFirstFrame()
    {
        Chronicle.IsOpen = firebaseLogin;
        if (firebaseLogin)
            Begin();
        else
            Settle();
    }

    private void Settle()
    {
        IsSettled = true;
        Settled?.Invoke();
    }

    // Most saves are there before anybody could see the sign.
    private void ShowSending(bool isSending)
    {
        Stop(nameof(ShowSoon));
        if (isSending)
            Start(ShowSoon());
        else
            disableSaveProgressUIActionList?.Play();
    }

    private IEnumerator<Wait> ShowSoon()
    {
        yield return Wait.RealSeconds(ShortSave);
        enableSaveProgressUIActionList?.Play();
    }

    // A new account is complete with its first child.
    private void WelcomeChild()
    {
        if (standing is Standing.Entered)
            OnLoginSuccessful();
    }

    // What the cloud still lacks goes first: perhaps nobody plays here again.
    private async void SayFarewell()
    {
        Become(new Standing.Out(NextTry.AtStart));
        await FirestoreManager.Instance.Send();
        if (!IsDestroyed && !isBusy && standing.Account is null)
            Run.Cloud.Accounts.SignOut();
    }

    // Who hasn't signed out himself is signed in again. What waits for the title still does.
    private void Leave() => Leave(standing is Standing.Out { Next: NextTry.OnTitle } ? standing : new Standing.Out(HasSignedOut ? NextTry.AtStart : NextTry.Online, NeedsGrownUp));

    private void Leave(Standing next)
    {
        Become(next);
        Run.Cloud.Accounts.SignOut();
    }

    /// <summary>The only way from one standing to another.</summary>
    private void Become(Standing next)
    {
        if (next.Account?.userName != standing.Account?.userName)
            TribeDocuments.Current.Forget();
        standing = next;
        IsLoginCompleted = Run.Story.IsLoginCompleted = next is Standing.In;
    }

    private async void CheckForUpdates()
    {
        if (platform is not ("Android" or "IPhonePlayer"))
            return; // there is no store

        var (name, current) = platform == "Android" ? ("playStoreID", currentPlayStoreVersion) : ("appStoreID", currentAppStoreVersion);
        try
        {
            var values = await Run.Cloud.RemoteValues.Fetch();
            if (!int.TryParse(values.GetValueOrDefault(name), NumberStyles.None, CultureInfo.InvariantCulture, out var latest))
                return;

            Run.Log.Write($"currentVersion:{current} latestUpdateVersion:{latest}");
            VersionCompared?.Invoke(current < latest);
        }
        catch (CloudException refusal)
        {
            Run.Log.Write($"From Firebase: Failed to fetch config data !\n{refusal.Message}", LogType.Error);
        }
    }
}
