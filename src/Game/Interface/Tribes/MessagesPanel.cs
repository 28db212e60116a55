using Lumenwise.Game.Avatar;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Interface.Tribes;

/// <summary>Letters from other tribes: join them, or not.</summary>
public sealed class MessagesPanel : Component
{
    /// <summary>Holds a row for each letter.</summary>
    public required GameObject contentPanelObject;

    /// <summary>With a face, the tribe's name, the knight who asks, and two answers. His address is a text that anybody can choose: it stands in the question to the grown-up.</summary>
    public required GameObject invitePanel;

    /// <summary>Seen while there is no letter.</summary>
    public required GameObject quiet;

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
            row.Find("AcceptInvite")!.Get<Button>()!.Clicked = () => LeaderboardUI.Instance.tribesSettingsPanel.AskToJoin(invitation, () =>
            {
                LeaderboardUI.Instance.leaderboardPanel.Expected = invitation.tribeName;
                Answer(LeaderboardManager.AcceptInvite, invitation, "Failed to join ");
            });
            row.Find("RejectInvite")!.Get<Button>()!.Clicked = () => Answer(LeaderboardManager.RejectInvite, invitation, "Rejection failed");
        });
    }

    protected override void OnEnabled() => GenerateInvitePanels();

    // The letters may just be fetched anew.
    private static void Answer(Func<string, bool> send, InviteInfo invitation, string failed)
    {
        LeaderboardUI.Instance.ToggleResponsePanel("Processing your response. . .", closePanelAutomatically: false);
        if (send(invitation.tribeId))
            return;

        LeaderboardUI.Instance.leaderboardPanel.Expected = "";
        LeaderboardUI.Instance.ToggleResponsePanel(failed, closePanelAutomatically: true);
    }
}
