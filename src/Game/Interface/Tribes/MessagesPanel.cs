using Lumenwise.Game.Avatar;
using Lumenwise.Game.Sync.Tribes;

namespace Lumenwise.Game.Interface.Tribes;

/// <summary>Letters from other tribes: join them, or not.</summary>
public sealed class MessagesPanel : Component
{
    private const string Processing = "Processing your response. . .";

    /// <summary>Holds a row for each letter.</summary>
    public required GameObject contentPanelObject;

    /// <summary>With a face, the tribe's name, the knight who asks, and two answers. His address is a text that anybody can choose: it stands in the question to the grown-up.</summary>
    public required GameObject invitePanel;

    /// <summary>Seen while there is no letter.</summary>
    public required GameObject quiet;

    private static LeaderboardUI Page => LeaderboardUI.Instance;

    /// <summary>Those of friends come first, and of whoever was asked in. Where there are very many, the others wait until some are answered.</summary>
    public void GenerateInvitePanels()
    {
        quiet.Shown = LeaderboardManager.AreInvitesKnown && LeaderboardManager.InviteInfoList.Count == 0;
        var known = LeaderboardManager.PlayersDetailedInfoList.Concat(LeaderboardManager.HiddenPlayersList).Select(friend => friend.emailId).ToHashSet();
        var letters = LeaderboardManager.InviteInfoList.OrderByDescending(letter => known.Contains(letter.fromEmailId)).Take(LeaderboardManager.ManyLetters);
        contentPanelObject.Fill(invitePanel, letters, (row, invitation) =>
        {
            row.Find("InviteTribe")!.Get<Label>()!.text = invitation.tribeName;
            row.Find("InviteFrom")!.Get<Label>()!.text = invitation.fromStarProfileName;
            row.Find("Flag")!.Get<Image>()!.art = LeaderboardManager.Instance.FlagOf(invitation.tribeName);
            if (invitation.avatarData is { } face)
                row.Find("InviteFace")!.Get<AvatarPortrait>()!.Draw(face, emoteIndex: 0);
            row.Find("AcceptInvite")!.Get<Button>()!.Clicked = () => Page.tribesSettingsPanel.AskToJoin(invitation, () => Accept(invitation));
            row.Find("RejectInvite")!.Get<Button>()!.Clicked = () => Reject(invitation);
        });
    }

    protected override void OnEnabled() => GenerateInvitePanels();

    // Another family's letter may have taken its place: the answer isn't for that one.
    private static bool IsThere(InviteInfo letter) => LeaderboardManager.InviteInfoList.Exists(known => known.tribeId == letter.tribeId && known.fromEmailId == letter.fromEmailId);

    private static async void Accept(InviteInfo invitation)
    {
        Page.Announce(Processing);
        Page.leaderboardPanel.Expected = invitation.tribeName;
        if (TribeDocuments.Current.IsAnswered(invitation.tribeId))
            return;

        var hasJoined = IsThere(invitation) && await LeaderboardManager.AcceptInvite(invitation.tribeId);
        if (LeaderboardUI.Open is not { } page)
            return;

        if (!hasJoined)
        {
            page.leaderboardPanel.Expected = "";
            page.Say("Failed to join ");
            return;
        }

        page.ShowInvites();
        if (LeaderboardManager.InviteInfoList.Count == 0)
            page.ShowMembers();
        page.AnnounceTribes();
    }

    private static async void Reject(InviteInfo invitation)
    {
        Page.Announce(Processing);
        if (TribeDocuments.Current.IsAnswered(invitation.tribeId))
            return;

        var isRejected = IsThere(invitation) && await LeaderboardManager.RejectInvite(invitation.tribeId);
        if (isRejected)
            LeaderboardUI.Open?.ShowInvites();
        LeaderboardUI.Open?.Say(isRejected ? "Successfully rejected" : "Rejection failed");
    }
}
