using Lumenwise.Game.Accounts;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Interface.Tribes;

public enum LeaderboardUIPanels { LeaderboardPanel, MyTribesSettingsPanel, MessagesPanel, PlayersSettingsPanel }

/// <summary>The tribes' page of the book. On the left stand the tribes, on the right one of four panels. A line tells how everything ends that the cloud was asked for.</summary>
public sealed class LeaderboardUI : Component
{
    private const double FetchDelay = 1; // real seconds: the book holds the game's time

    /// <summary>How long a line stays that goes by itself, in real seconds.</summary>
    public double responsePanelTime = 3;

    public required GameObject responsePanel;
    public required Label responseText;

    /// <summary>Holds a button for each tribe.</summary>
    public required GameObject myTribesContentPanel;

    /// <summary>On the button to the letters, while there are some.</summary>
    public required GameObject messageNotificationImage;

    public required LeaderboardPanel leaderboardPanel;
    public required TribesSettingsPanel tribesSettingsPanel;
    public required MessagesPanel messagesPanel;
    public required PlayersSettingsPanel playersSettingsPanel;

    /// <summary>From any other panel to the members.</summary>
    public required GameObject backButton;

    /// <summary>For members of an account only. Who has none is told how to get one.</summary>
    public required GameObject memberButtons;

    public required GameObject wayToAccount;

    /// <summary>Tells that another child than the one who plays has the star, and with it the tribes.</summary>
    public required GameObject starElsewhere;

    private LeaderboardUIPanels shown;
    private Action? waiting;
    private bool isMemberMissing;

    public LeaderboardUIPanels CurrentLeaderboardUIPanel
    {
        get => shown;
        set
        {
            (shown, waiting) = (value, null);
            foreach (var (panel, holder) in Panels)
                holder.Shown = panel == value;
            leaderboardPanel.MarkChosen(value == LeaderboardUIPanels.LeaderboardPanel);
            backButton.Shown = value != LeaderboardUIPanels.LeaderboardPanel;
        }
    }

    /// <summary>The page, if it is open now. An answer of the cloud can come when it is closed, or open again.</summary>
    internal static LeaderboardUI? Open => Run.Current.Newest<LeaderboardUI>() is { Object.IsActive: true } page ? page : null;

    private IEnumerable<(LeaderboardUIPanels Panel, GameObject Holder)> Panels =>
    [
        (LeaderboardUIPanels.LeaderboardPanel, leaderboardPanel.Object), (LeaderboardUIPanels.MyTribesSettingsPanel, tribesSettingsPanel.Object),
        (LeaderboardUIPanels.MessagesPanel, messagesPanel.Object), (LeaderboardUIPanels.PlayersSettingsPanel, playersSettingsPanel.Object),
    ];

    /// <summary>Tells how something goes. An empty text takes the line away.</summary>
    public void ToggleResponsePanel(string text, bool closePanelAutomatically)
    {
        Stop(nameof(CloseResponse));
        responsePanel.Shown = text.Length > 0;
        responseText.text = text;
        if (closePanelAutomatically)
            Start(CloseResponse());
    }

    /// <summary>Back to the members of the chosen tribe.</summary>
    [Callable]
    public void ShowMembers() => CurrentLeaderboardUIPanel = LeaderboardUIPanels.LeaderboardPanel;

    [Callable]
    public void ShowTribesSettings() => CurrentLeaderboardUIPanel = LeaderboardUIPanels.MyTribesSettingsPanel;

    [Callable]
    public void ShowPlayersSettings() => WhenTribesAreKnown(() =>
    {
        var (manager, tribes) = (LeaderboardManager.Instance, LeaderboardManager.TribeInfoList.Count);
        if (tribes == 0 && LeaderboardManager.HiddenPlayersList.Count == 0)
        {
            Say("Create a new tribe first!");
            return;
        }

        if (manager.CurrentTribeInfoIndex >= tribes) // the chosen one was deleted
            manager.CurrentTribeInfoIndex = 0;
        CurrentLeaderboardUIPanel = LeaderboardUIPanels.PlayersSettingsPanel;
    });

    [Callable]
    public void ShowMessages()
    {
        Announce("Fetching invites . . .");
        LeaderboardManager.GetInvites();
        CurrentLeaderboardUIPanel = LeaderboardUIPanels.MessagesPanel;
    }

    /// <summary>Looks whether anything is new.</summary>
    [Callable]
    public void Refresh()
    {
        Announce("Fetching Leaderboard info . . .");
        LeaderboardManager.GetLeaderboardInfo();
    }

    /// <summary>Does what depends on how many tribes there are, as soon as that is known. If the child goes elsewhere meanwhile it is forgotten.</summary>
    internal void WhenTribesAreKnown(Action act)
    {
        if (LeaderboardManager.AreTribesKnown)
        {
            act();
            return;
        }

        waiting = act;
        Announce("Fetching tribes info . . .");
        if (!LeaderboardManager.AreTribesComing)
            LeaderboardManager.GetTribesInfoList();
    }

    /// <summary>Tells how something has ended.</summary>
    internal void Say(string text) => ToggleResponsePanel(text, closePanelAutomatically: true);

    /// <summary>Tells that something is on its way. The line stays until it has ended.</summary>
    internal void Announce(string text) => ToggleResponsePanel(text, closePanelAutomatically: false);

    /// <summary>A tribe is new, so all are fetched; unless that has failed already.</summary>
    internal void AnnounceTribes()
    {
        if (LeaderboardManager.AreTribesComing)
            Announce("Fetching tribes info . . .");
    }

    /// <summary>Shows the members, though the child hasn't asked for them: what she has asked for goes on waiting.</summary>
    internal void ShowMembersMeanwhile()
    {
        var next = waiting;
        ShowMembers();
        waiting = next;
    }

    /// <summary>Does what has waited until the tribes are known.</summary>
    internal void GoOn()
    {
        if (!LeaderboardManager.AreTribesKnown)
            return;

        var next = waiting;
        waiting = null;
        next?.Invoke();
    }

    internal void ShowTribes()
    {
        leaderboardPanel.GenerateTribeButtons();
        tribesSettingsPanel.GenerateTribePanels();
        ShowAllMembers();
    }

    internal void ShowAllMembers()
    {
        if (CurrentLeaderboardUIPanel == LeaderboardUIPanels.PlayersSettingsPanel)
            playersSettingsPanel.GeneratePlayerDetailsPanel();
    }

    internal void ShowInvites()
    {
        messagesPanel.GenerateInvitePanels();
        leaderboardPanel.CheckAndAnimateMessageNotification();
    }

    protected override void OnEnabled()
    {
        Listen(isOn: true);
        var isMember = FirebaseManager.UserName.Length > 0;
        (memberButtons.Shown, wayToAccount.Shown) = (isMember, !isMember);
        starElsewhere.Shown = LeaderboardManager.StarProfileName != Run.Story.ProfileName;
        CurrentLeaderboardUIPanel = LeaderboardUIPanels.LeaderboardPanel;
        leaderboardPanel.GenerateTribeButtons();
        leaderboardPanel.Expected = ""; // while nobody looked it has come, or got lost
        Announce(isMember ? "Fetching tribes data . . ." : "");
        if (isMember)
            Start(Fetch());
    }

    protected override void OnDisabled()
    {
        Listen(isOn: false);
        waiting = null;
    }

    // What a button asks for is answered to it. The lists come at other times, too.
    private void Listen(bool isOn)
    {
        Hear(ref FirestoreManager.OnTribesInfoListFetchSuccess, TribesFetched);
        Hear(ref FirestoreManager.OnTribesInfoListFetchFail, TribesNotFetched);
        Hear(ref FirestoreManager.OnInvitesInfoListFetchSuccess, InvitesFetched);
        Hear(ref FirestoreManager.OnInvitesInfoListFetchFail, InvitesNotFetched);
        Hear(ref FirestoreManager.OnPlayerInfoListFetchSuccess, PlayersFetched);
        Hear(ref FirestoreManager.OnPlayerInfoListFetchFail, PlayersNotFetched);

        void Hear(ref Action? happened, Action answer) => happened = isOn ? happened + answer : happened - answer;
    }

    private IEnumerator<Wait> Fetch()
    {
        yield return Wait.RealSeconds(FetchDelay);
        LeaderboardManager.GetLeaderboardInfo();
    }

    private IEnumerator<Wait> CloseResponse()
    {
        yield return Wait.RealSeconds(responsePanelTime);
        responsePanel.Shown = false;
    }

    private void TribesFetched()
    {
        ShowTribes();
        Say("Fetched tribes info successfully");
        GoOn();
    }

    private void TribesNotFetched()
    {
        waiting = null;
        ShowTribes();
        Say("Fetching tribes info failed");
    }

    private void InvitesFetched()
    {
        ShowInvites();
        Say("Fetched invites info successfully");
    }

    private void InvitesNotFetched()
    {
        ShowInvites();
        Say("Fetching Invites info failed");
    }

    private void PlayersFetched()
    {
        leaderboardPanel.ShowChosen();
        ShowAllMembers();
        if (!isMemberMissing)
            Say("Players info fetched successfully");
        isMemberMissing = false;
    }

    private void PlayersNotFetched()
    {
        isMemberMissing = true;
        Say("Fetching players info failed");
    }
}
