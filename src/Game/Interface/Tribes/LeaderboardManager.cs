using Lumenwise.Game.Accounts;
using Lumenwise.Game.Accounts.Players;
using Lumenwise.Game.Avatar;
using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Sync;
using Lumenwise.Game.Sync.Tribes;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Interface.Tribes;

/// <summary>Children of several accounts are a tribe, and see how far each has come. One child plays for his account: its star.</summary>
public sealed class LeaderboardManager : Component
{
    private const double StarDelay = 1; // real seconds, until everybody hears who the star is

    /// <summary>So many are shown at a time.</summary>
    internal const int ManyLetters = 50;

    private static readonly PerRun<Action<string>?> starProfileChanged = new();
    private static readonly PerRun<(Action? Success, Action? Fail)> tribeRequestAccepted = new();
    private static readonly PerRun<(Action? Success, Action? Fail)> tribeRequestRejected = new();

    /// <summary>Real seconds from one look for invitations to the next.</summary>
    public double fetchingInviteInfoTimeDelay = 300;

    /// <summary>A tribe's name is one word of each.</summary>
    public List<string> firstTribeNameList = [];

    public List<TribeWord> secondTribeNameList = [];

    /// <summary>What a row counts, in this order.</summary>
    public List<MetricCategory> metricCategories = [];

    /// <summary>Rows of the tribe that everybody has: stations of the story.</summary>
    public List<PlayerDetailedInfo> defaultPlayersDetailedInfoList = [];

    public static ref Action<string>? OnStarProfileChanged => ref starProfileChanged.Value;
    public static ref Action? OnTribeRequestAcceptedSuccessfully => ref tribeRequestAccepted.Value.Success;
    public static ref Action? OnTribeRequestRejectedSuccessfully => ref tribeRequestRejected.Value.Success;
    public static ref Action? OnTribeRequestAcceptFailed => ref tribeRequestAccepted.Value.Fail;
    public static ref Action? OnTribeRequestRejectFailed => ref tribeRequestRejected.Value.Fail;

    /// <summary>The child who plays for the account.</summary>
    public static string StarProfileName => StarProfile.Name;

    public static List<TribeInfo> TribeInfoList { get => TribeDocuments.Current.Tribes; set => TribeDocuments.Current.Tribes = value; }
    public static List<InviteInfo> InviteInfoList { get => TribeDocuments.Current.Invites; set => TribeDocuments.Current.Invites = value; }
    public static List<PlayerDetailedInfo> PlayersDetailedInfoList { get => TribeDocuments.Current.Players; set => TribeDocuments.Current.Players = value; }

    /// <summary>Who may see the child, though she can't see him: he was asked in, and hasn't answered yet.</summary>
    public static List<PlayerDetailedInfo> HiddenPlayersList => TribeDocuments.Current.HiddenPlayers;

    // Whether the list of tribes can be trusted: all have come, they are on their way, one is being made or deleted.
    private bool isWhole;
    private bool isFetching;
    private bool isChanging;

    private bool areInvitesKnown;

    /// <summary>In the tribe that was chosen last, the one that is ahead comes first.</summary>
    public List<PlayerDetailedInfo> SortedPlayersList { get; private set; } = [];

    /// <summary>The tribe that invitations are for.</summary>
    public int CurrentTribeInfoIndex { get; set; }

    /// <summary>All tribes are in the list. While it is fetched, or one is being made or deleted, nobody can tell.</summary>
    public static bool AreTribesKnown => LeaderboardManager.Instance is { isWhole: true, isFetching: false, isChanging: false };

    /// <summary>They will be known soon, or it will be told that they couldn't be fetched.</summary>
    public static bool AreTribesComing => LeaderboardManager.Instance is { isFetching: true } or { isChanging: true };

    /// <summary>All letters are in their list.</summary>
    public static bool AreInvitesKnown { get => LeaderboardManager.Instance.areInvitesKnown; private set => LeaderboardManager.Instance.areInvitesKnown = value; }

    internal static TribeInfo? CurrentTribe => TribeInfoList.ElementAtOrDefault(LeaderboardManager.Instance.CurrentTribeInfoIndex);

    /// <summary>Gives the star to this child. He keeps it, whoever plays, until it is given away.</summary>
    public static void SetStarProfile(string profileName)
    {
        StarProfile.Name = profileName;
        TellOfStar();
    }

    /// <summary>Fetches tribes with their members, then invitations.</summary>
    public static void GetLeaderboardInfo()
    {
        (TribeInfoList, PlayersDetailedInfoList, InviteInfoList) = ([], [], []);
        (LeaderboardManager.Instance.isFetching, AreInvitesKnown) = (true, false);
        FirestoreManager.GetLeaderboardInfo();
    }

    public static void GetTribesInfoList()
    {
        if (Run.Current.Newest<LeaderboardManager>() is not { } manager)
            return; // the game has ended while a tribe was on its way

        (TribeInfoList, manager.isFetching) = ([], true);
        FirestoreManager.GetTribesInfoList();
    }

    public static void GetInvites()
    {
        (InviteInfoList, AreInvitesKnown) = ([], false);
        FirestoreManager.GetInvites();
    }

    /// <summary>Founds a tribe, and fetches all anew. False if that can't be done now.</summary>
    public static async Task<bool> CreateTribe(string tribeName)
    {
        var isCreated = await Change(FirestoreManager.CreateTribe(tribeName));
        if (isCreated)
            GetTribesInfoList();
        return isCreated;
    }

    /// <summary>False if that can't be done now.</summary>
    public static async Task<bool> DeleteTribe(int tribeIndex)
    {
        if (TribeInfoList.ElementAtOrDefault(tribeIndex) is not { tribeId: var id })
            return false;

        LeaderboardManager.Instance.CurrentTribeInfoIndex = tribeIndex;
        var isDeleted = await Change(FirestoreManager.DeleteTribe(id));
        if (isDeleted)
            TribeInfoList.RemoveAll(tribe => tribe.tribeId == id); // the list may have been fetched anew meanwhile
        return isDeleted;
    }

    public static Task<bool> RemovePlayerFromTribe(string tribeId, string emailId) => FirestoreManager.RemovePlayerFromTribe(tribeId, emailId);

    /// <summary>Asks somebody into the current tribe. False if there is none, or if that can't be done now.</summary>
    public static Task<bool> SendInvite(string emailId) => CurrentTribe is not { } tribe ? Task.FromResult(false) : FirestoreManager.SendInvite(emailId, new InviteInfo
    {
        tribeId = tribe.tribeId, tribeName = tribe.tribeName, fromEmailId = FirebaseManager.UserName, fromStarProfileName = StarProfileName, avatarData = GetCurrentPlayerDetailedInfo("").avatarData,
    });

    /// <summary>Joins the tribe of an invitation, and fetches all anew. False if it is gone, or if that can't be done now.</summary>
    public static async Task<bool> AcceptInvite(string tribeId)
    {
        var hasJoined = await Answer(tribeId, FirestoreManager.AcceptInvite, tribeRequestAccepted);
        if (hasJoined)
            GetTribesInfoList();
        return hasJoined;
    }

    /// <summary>False if there is no such invitation any more, or if that can't be done now.</summary>
    public static Task<bool> RejectInvite(string tribeId) => Answer(tribeId, FirestoreManager.RejectInvite, tribeRequestRejected);

    /// <summary>The account's star, as a row.</summary>
    public static PlayerDetailedInfo GetCurrentPlayerDetailedInfo(string tribeId)
    {
        var star = StarProfile.Resting ?? new() { metricsInfo = GetPlayerLeaderboardMetricsInfo(), avatarData = AvatarManager.AvatarData[0] };
        (star.tribeId, star.emailId, star.starProfileName) = (tribeId, FirebaseManager.UserName, StarProfileName);
        return star;
    }

    public static LeaderboardMetricsInfo GetPlayerLeaderboardMetricsInfo() => new()
    {
        adventure = Run.Current.Story.CurrentAdventure + 1,
        spells = ActivityManager.CompletedSpells.Count,
        wizardTales = ActivityManager.GetCompletedActivityCount(ActivityNames.WizardsTale),
        murals = ActivityManager.GetCompletedActivityCount(ActivityNames.Mural),
    };

    /// <summary>Who is in the later adventure stands higher. Without a tribe these are the stations of the story.</summary>
    public void SortPlayers(string tribeId)
    {
        List<PlayerDetailedInfo> rows = tribeId.Length == 0
            ? [.. defaultPlayersDetailedInfoList]
            : [GetCurrentPlayerDetailedInfo(tribeId), .. PlayersDetailedInfoList.Where(row => row.tribeId == tribeId)];

        // Not by a library's sort: those who are equally far would stand in another order.
        for (var i = 0; i < rows.Count; i++)
            for (var j = i + 1; j < rows.Count; j++)
                if (rows[i].metricsInfo.adventure < rows[j].metricsInfo.adventure)
                    (rows[i], rows[j]) = (rows[j], rows[i]);
        SortedPlayersList = rows;
    }

    /// <summary>Whether the two lists of words can make this name.</summary>
    public bool CanMake(string tribeName) => tribeName.Split(' ') is [var first, var second] && firstTribeNameList.Contains(first) && secondTribeNameList.Exists(word => word.word == second);

    /// <summary>By the last word of its name.</summary>
    public Art FlagOf(string tribeName) => (secondTribeNameList.Find(word => tribeName.EndsWith($" {word.word}")) ?? secondTribeNameList[0]).flag;

    protected override void OnEnabled()
    {
        FirestoreManager.OnTribesInfoListFetchSuccess += OnTribesFetched;
        FirestoreManager.OnTribesInfoListFetchFail += OnTribesMissing;
        FirestoreManager.OnInvitesInfoListFetchSuccess += TellOfInvites;
    }

    protected override void OnDisabled()
    {
        FirestoreManager.OnTribesInfoListFetchSuccess -= OnTribesFetched;
        FirestoreManager.OnTribesInfoListFetchFail -= OnTribesMissing;
        FirestoreManager.OnInvitesInfoListFetchSuccess -= TellOfInvites;
    }

    protected override void OnFirstFrame()
    {
        if (Run.Newest<Profiles>() is { } profiles)
            profiles.ProfileSwitched += _ => Start(AnnounceStar());
        if (Run.Newest<FirebaseManager>() is { } account)
            account.LoginCompleted += TellOfStar;
        Start(AnnounceStar());
        Start(LookForInvites());
    }

    // Until it is done nobody can tell which tribes there are.
    private static async Task<bool> Change(Task<bool> change)
    {
        var manager = LeaderboardManager.Instance;
        manager.isChanging = true;
        var isDone = await change;
        manager.isChanging = false;
        return isDone;
    }

    private static async Task<bool> Answer(string tribeId, Func<InviteResponseInfo, Task<bool>> send, PerRun<(Action? Success, Action? Fail)> listeners)
    {
        if (InviteInfoList.Find(invitation => invitation.tribeId == tribeId) is not { } invitation)
            return false;

        var isDone = await send(new()
        {
            tribeId = tribeId, tribeName = invitation.tribeName, ownerEmailId = invitation.fromEmailId, ownerStarProfileName = invitation.fromStarProfileName,
            emailId = FirebaseManager.UserName, starProfileName = StarProfileName, avatarData = GetCurrentPlayerDetailedInfo("").avatarData,
        });
        if (isDone && InviteInfoList.FindIndex(known => known.tribeId == tribeId) is >= 0 and var answered)
            InviteInfoList.RemoveAt(answered);
        (isDone ? listeners.Value.Success : listeners.Value.Fail)?.Invoke();
        return isDone;
    }

    // Anybody with an account can write to a child. Only what the game itself could have written is shown. The rest stays where it is: whose letter goes by itself learns when she plays.
    private static void TellOfInvites()
    {
        InviteInfoList.RemoveAll(letter => !LeaderboardManager.Instance.CanMake(letter.tribeName) || !KnightNames.CanMake(letter.fromStarProfileName) || !Util.IsValidEmail(letter.fromEmailId));
        AreInvitesKnown = true;
        if (InviteInfoList.Count > 0)
            InGameUI.TurnOnNotificationPanel(InGameUINotifications.Leaderboard);
    }

    private void OnTribesFetched() => (isWhole, isFetching) = (true, false);
    private void OnTribesMissing() => (isWhole, isFetching) = (false, false);

    // Another child may be chosen meanwhile.
    private static IEnumerator<Wait> AnnounceStar()
    {
        yield return Wait.RealSeconds(StarDelay);
        TellOfStar();
    }

    private static void TellOfStar()
    {
        Run.Current.Log.Write($"Current star profile name: {StarProfileName}");
        OnStarProfileChanged?.Invoke(StarProfileName);
    }

    // The first time tribes come, too: friends from older versions wait to be named.
    private IEnumerator<Wait> LookForInvites()
    {
        for (var look = GetLeaderboardInfo; ;)
        {
            yield return Wait.RealSeconds(fetchingInviteInfoTimeDelay);
            if (!FirebaseManager.IsLoginCompleted || Run.Newest<LeaderboardUI>() is { Object.IsActive: true })
                continue;

            look();
            look = GetInvites;
        }
    }
}

/// <summary>A word that ends a tribe's name, and the flag of such tribes.</summary>
public sealed class TribeWord
{
    public required string word;
    public required Art flag;
}

/// <summary>Something that the members of a tribe are compared by.</summary>
public sealed class MetricCategory
{
    public required string name;

    /// <summary>What a child hears for it, after the number.</summary>
    public string say = "";

    /// <summary>The same after a one.</summary>
    public string sayOne = "";

    public required Art sign;
}
