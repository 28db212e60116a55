/*
 * Lists members and people asked in, and sends an invitation to the typed address. A click passes
 * the address check, then the check for a chosen tribe, then the grown-up's question on
 * TribesSettingsPanel, and ends in Send. Ask and Send both run through WhenTribesAreKnown because
 * each reads LeaderboardManager.CurrentTribe.
 */
using Lumenwise.Game.Accounts;

namespace Lumenwise.Game.Interface.Tribes;

/// <summary>Asks somebody into the chosen tribe, by the e-mail address of his account, when a grown-up has said so. Members can be taken out.</summary>
public sealed class PlayersSettingsPanel : Component
{
    public required InputLine emailInputField;
    public required Button sendInviteButton;
    public required Label tribeName;

    /// <summary>Holds the members of all tribes, the child first, and all who were asked in: whoever may see her can be taken out here.</summary>
    public required GameObject contentPanelObject;

    public required GameObject playerRow;

    private static LeaderboardUI Page => LeaderboardUI.Instance;

    public void GeneratePlayerDetailsPanel()
    {
        tribeName.text = LeaderboardManager.CurrentTribe?.tribeName ?? "";
        var players = LeaderboardManager.PlayersDetailedInfoList;
        // If the child's row under his present star name is missing, it is added at the end and
        // swapped with the first: [A, B] becomes [child, B, A]. In an empty list the swap changes
        // nothing.
        if (!players.Exists(player => player.emailId == FirebaseManager.UserName && player.starProfileName == LeaderboardManager.StarProfileName))
        {
            players.Add(LeaderboardManager.GetCurrentPlayerDetailedInfo(""));
            (players[0], players[^1]) = (players[^1], players[0]);
        }

        var hidden = LeaderboardManager.HiddenPlayersList;
        contentPanelObject.Fill(playerRow, players.Concat(hidden), (row, player) =>
        {
            var panel = row.Get<PlayerDetailsPanel>()!;
            if (hidden.Contains(player))
                panel.ShowAddress(player);
            else
                panel.Show(player, isStation: false);
        });
    }

    protected override void OnCreated()
    {
        emailInputField.Changed += _ => emailInputField.isDone = emailInputField.HasAddress();
        sendInviteButton.Clicked += OnSendInviteButtonClicked;
    }

    protected override void OnEnabled()
    {
        emailInputField.Text = "";
        GeneratePlayerDetailsPanel();
    }

    private void OnSendInviteButtonClicked()
    {
        // His own address is refused in any casing, with the same message as a malformed one.
        if (!emailInputField.HasAddress() || emailInputField.Address().Equals(FirebaseManager.UserName, StringComparison.OrdinalIgnoreCase))
        {
            Page.Say("Invalid email !");
            return;
        }

        Page.WhenTribesAreKnown(Ask);
    }

    private void Ask()
    {
        if (LeaderboardManager.CurrentTribe is not { } tribe)
        {
            Page.Say("Create a new tribe first!");
            return;
        }

        // Address and tribe are held from here on, so that what is sent is what the grown-up read,
        // even if the field changes meanwhile.
        var mail = emailInputField.Address();
        Page.tribesSettingsPanel.AskToInvite(mail, tribe, () => Page.WhenTribesAreKnown(() => Send(mail, tribe.tribeId)));
    }

    private static async void Send(string mail, string tribe)
    {
        Page.Announce("Sending invite in progress");
        // SendInvite isn't told the tribe, so another choice made during the question must stop it
        // here; that counts as a failed sending.
        var isSent = LeaderboardManager.CurrentTribe?.tribeId == tribe && await LeaderboardManager.SendInvite(mail);
        if (isSent)
            LeaderboardUI.Open?.ShowAllMembers();
        LeaderboardUI.Open?.Say(isSent ? "Tribe invitation sent successfully" : "Tribe invitation sending failed");
    }
}
