using Lumenwise.Game.Accounts;
using Lumenwise.Game.Saves;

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
        ToggleResponsePanel("Fetching invites . . .", closePanelAutomatically: false);
        LeaderboardManager.GetInvites();
        CurrentLeaderboardUIPanel = LeaderboardUIPanels.MessagesPanel;
    }

    /// <summary>Looks whether anything is new.</summary>
    [Callable]
    public void Refresh()
    {
        ToggleResponsePanel("Fetching Leaderboard info . . .", closePanelAutomatically: false);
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
        ToggleResponsePanel("Fetching tribes info . . .", closePanelAutomatically: false);
        if (!LeaderboardManager.AreTribesComing)
            LeaderboardManager.GetTribesInfoList();
    }

    protected override void OnEnabled()
    {
        Listen(isOn: true);
        var isMember = FirebaseManager.UserName.Length > 0;
        (memberButtons.Shown, wayToAccount.Shown) = (isMember, !isMember);
        CurrentLeaderboardUIPanel = LeaderboardUIPanels.LeaderboardPanel;
        leaderboardPanel.GenerateTribeButtons();
        leaderboardPanel.Expected = ""; // while nobody looked it has come, or got lost
        ToggleResponsePanel(isMember ? "Fetching tribes data . . ." : "", closePanelAutomatically: false);
        if (isMember)
            Start(Fetch());
    }

    protected override void OnDisabled()
    {
        Listen(isOn: false);
        waiting = null;
    }

    private void Listen(bool isOn)
    {
        Hear(ref FirestoreManager.OnTribeCreationSuccess, TribeCreated);
        Hear(ref FirestoreManager.OnTribeCreationFail, TribeNotCreated);
        Hear(ref FirestoreManager.OnTribeDeletionSuccess, TribeDeleted);
        Hear(ref FirestoreManager.OnTribeDeletionFail, TribeNotDeleted);
        Hear(ref FirestoreManager.OnTribesInfoListFetchSuccess, TribesFetched);
        Hear(ref FirestoreManager.OnTribesInfoListFetchFail, TribesNotFetched);
        Hear(ref FirestoreManager.OnSendInviteSuccess, InviteSent);
        Hear(ref FirestoreManager.OnSendInviteFail, InviteNotSent);
        Hear(ref FirestoreManager.OnInvitesInfoListFetchSuccess, InvitesFetched);
        Hear(ref FirestoreManager.OnInvitesInfoListFetchFail, InvitesNotFetched);
        Hear(ref FirestoreManager.OnPlayerInfoListFetchSuccess, PlayersFetched);
        Hear(ref FirestoreManager.OnPlayerInfoListFetchFail, PlayersNotFetched);
        Hear(ref FirestoreManager.OnPlayerRemovedFromTribeSuccess, PlayerRemoved);
        Hear(ref FirestoreManager.OnPlayerRemovedFromTribeFail, PlayerNotRemoved);
        Hear(ref LeaderboardManager.OnTribeRequestAcceptedSuccessfully, Joined);
        Hear(ref LeaderboardManager.OnTribeRequestRejectedSuccessfully, Rejected);
        Hear(ref LeaderboardManager.OnTribeRequestAcceptFailed, NotJoined);
        Hear(ref LeaderboardManager.OnTribeRequestRejectFailed, NotRejected);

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

    private void Say(string text) => ToggleResponsePanel(text, closePanelAutomatically: true);

    private void GoOn()
    {
        if (!LeaderboardManager.AreTribesKnown)
            return;

        var next = waiting;
        waiting = null;
        next?.Invoke();
    }

    private void TribeCreated()
    {
        var next = waiting;
        ShowMembers();
        waiting = next;
        if (LeaderboardManager.AreTribesComing)
            ToggleResponsePanel("Fetching tribes info . . .", closePanelAutomatically: false);
    }

    private void TribeNotCreated()
    {
        leaderboardPanel.Expected = "";
        Say("Tribe creation failed");
        GoOn();
    }

    private void TribeDeleted()
    {
        ShowTribes();
        Say("Tribe deleted successfully");
        GoOn();
    }

    private void TribeNotDeleted()
    {
        Say("Tribe deletion failed");
        GoOn();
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

    private void InviteSent()
    {
        ShowAllMembers();
        Say("Tribe invitation sent successfully");
    }

    private void InviteNotSent() => Say("Tribe invitation sending failed");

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

    private void PlayerRemoved()
    {
        LeaderboardManager.GetTribesInfoList(); // his row goes with it
        Say("Player removed from tribe successfully");
    }

    private void PlayerNotRemoved() => Say("Removing player from tribe failed");

    private void Joined()
    {
        ShowInvites();
        if (LeaderboardManager.InviteInfoList.Count == 0)
            ShowMembers();
        ToggleResponsePanel("Fetching tribes info . . .", closePanelAutomatically: false);
    }

    private void Rejected()
    {
        ShowInvites();
        Say("Successfully rejected");
    }

    private void NotJoined()
    {
        leaderboardPanel.Expected = "";
        Say("Failed to join ");
    }

    private void NotRejected() => Say("Rejection failed");

    private void ShowTribes()
    {
        leaderboardPanel.GenerateTribeButtons();
        tribesSettingsPanel.GenerateTribePanels();
        ShowAllMembers();
    }

    private void ShowAllMembers()
    {
        if (CurrentLeaderboardUIPanel == LeaderboardUIPanels.PlayersSettingsPanel)
            playersSettingsPanel.GeneratePlayerDetailsPanel();
    }

    private void ShowInvites()
    {
        messagesPanel.GenerateInvitePanels();
        leaderboardPanel.CheckAndAnimateMessageNotification();
    }
}
