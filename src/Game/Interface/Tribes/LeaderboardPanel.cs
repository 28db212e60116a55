using Lumenwise.Game.Media;
using Lumenwise.Game.Sync.Tribes;

namespace Lumenwise.Game.Interface.Tribes;

/// <summary>The child's tribes, and the members of the chosen one. The tribe that everybody has comes first.</summary>
public sealed class LeaderboardPanel : Component
{
    private const int FewPlayers = 2;

    public string defaultTribeName = "Default Tribe";
    public required Art defaultTribeFlag;

    public required GameObject tribeButton;
    public required Label tribesInfoPanelTitleText;
    public required Image flag;

    /// <summary>Holds the signs of what is counted, and below them the members.</summary>
    public required GameObject signs;

    public required GameObject sign;
    public required GameObject tribeInfoContentPanel;
    public required GameObject playerRow;

    /// <summary>Keeps small tribes company, below their rows.</summary>
    public required GameObject company;

    private TribeInfo chosen = new();
    private Toggle? chosenButton;

    private static LeaderboardUI Page => LeaderboardUI.Instance;

    /// <summary>The name of a tribe that is on its way. It is chosen when it comes.</summary>
    internal string Expected { get; set; } = "";

    /// <summary>The one that was chosen stays chosen, if it is still there.</summary>
    public void GenerateTribeButtons()
    {
        List<TribeInfo> all = [new() { tribeName = defaultTribeName }, .. LeaderboardManager.TribeInfoList];
        if (all.Find(tribe => tribe.tribeName == Expected) is { } comer)
            (chosen, Expected) = (comer, "");
        chosen = all.Find(tribe => tribe.tribeId == chosen.tribeId) ?? all[0];
        if (all.IndexOf(chosen) is > 0 and var place)
            LeaderboardManager.Instance.CurrentTribeInfoIndex = place - 1;
        Page.myTribesContentPanel.Fill(tribeButton, all.Index(), (button, tribe) =>
        {
            button.Get<Label>()!.text = tribe.Item.tribeName;
            button.Find("Flag")!.Get<Image>()!.art = FlagOf(tribe.Item);
            var toggle = button.Get<Toggle>()!;
            if (tribe.Item == chosen)
                (chosenButton, toggle.IsOn) = (toggle, Object.Shown);
            toggle.Changed = isChosen =>
            {
                if (isChosen)
                    Choose(toggle, tribe.Item, tribe.Index - 1);
            };
        });
        ShowChosen();
        CheckAndAnimateMessageNotification();
    }

    /// <summary>While another panel is open no tribe is marked, so that any of them leads back.</summary>
    public void MarkChosen(bool isOn) => chosenButton?.IsOn = isOn;

    public void CheckAndAnimateMessageNotification() => Page.messageNotificationImage.Shown = LeaderboardManager.InviteInfoList.Count > 0;

    /// <summary>Draws the members anew, as far as they are known.</summary>
    public void ShowChosen()
    {
        var manager = LeaderboardManager.Instance;
        (tribesInfoPanelTitleText.text, flag.art) = (chosen.tribeName, FlagOf(chosen));
        signs.Fill(sign, manager.metricCategories, (picture, category) =>
        {
            picture.Get<Image>()!.art = category.sign;
            picture.Get<TextToSpeechButton>()!.text = category.say;
        });
        manager.SortPlayers(chosen.tribeId);
        company.Shown = manager.SortedPlayersList.Count <= FewPlayers;
        var isWay = chosen.tribeId.Length == 0;
        var here = isWay ? manager.SortedPlayersList.Find(station => station.metricsInfo.adventure <= LeaderboardManager.GetPlayerLeaderboardMetricsInfo().adventure) : null;
        tribeInfoContentPanel.Fill(playerRow, manager.SortedPlayersList, (row, player) => row.Get<PlayerDetailsPanel>()!.Show(player, isWay, isHere: player == here));
    }

    private Art FlagOf(TribeInfo tribe) => tribe.tribeId.Length == 0 ? defaultTribeFlag : LeaderboardManager.Instance.FlagOf(tribe.tribeName);

    private void Choose(Toggle button, TribeInfo tribe, int index)
    {
        (chosenButton, chosen) = (button, tribe);
        if (index >= 0)
            LeaderboardManager.Instance.CurrentTribeInfoIndex = index;
        Page.ShowMembers();
        ShowChosen();
    }
}
