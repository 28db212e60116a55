using Lumenwise.Game.Media;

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

    private string chosen = "";
    private Toggle? chosenButton;

    private static LeaderboardUI Page => LeaderboardUI.Instance;

    /// <summary>The name of a tribe that is on its way. It is chosen when it comes.</summary>
    internal string Expected { get; set; } = "";

    /// <summary>The one that was chosen stays chosen, if it is still there.</summary>
    public void GenerateTribeButtons()
    {
        var tribes = LeaderboardManager.TribeInfoList;
        var all = tribes.Select(tribe => (tribe.tribeId, tribe.tribeName)).Prepend((tribeId: "", tribeName: defaultTribeName)).ToList();
        if (tribes.Find(tribe => tribe.tribeName == Expected) is { } comer)
            (chosen, Expected) = (comer.tribeId, "");
        if (!all.Exists(tribe => tribe.tribeId == chosen))
            chosen = "";
        if (tribes.FindIndex(tribe => tribe.tribeId == chosen) is >= 0 and var current)
            LeaderboardManager.Instance.CurrentTribeInfoIndex = current;
        Page.myTribesContentPanel.Fill(tribeButton, all.Index(), (button, tribe) =>
        {
            var (id, name) = tribe.Item;
            button.Get<Label>()!.text = name;
            button.Find("Flag")!.Get<Image>()!.art = FlagOf(id, name);
            var toggle = button.Get<Toggle>()!;
            if (id == chosen)
                (chosenButton, toggle.IsOn) = (toggle, Object.Shown);
            toggle.Changed = isChosen =>
            {
                if (isChosen)
                    Choose(toggle, id, tribe.Index - 1);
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
        var tribe = LeaderboardManager.TribeInfoList.Find(tribe => tribe.tribeId == chosen);
        var name = tribe?.tribeName ?? defaultTribeName;
        (tribesInfoPanelTitleText.text, flag.art) = (name, FlagOf(chosen, name));
        signs.Fill(sign, manager.metricCategories, (picture, category) =>
        {
            picture.Get<Image>()!.art = category.sign;
            picture.Get<TextToSpeechButton>()!.text = category.say;
        });
        manager.SortPlayers(chosen);
        company.Shown = manager.SortedPlayersList.Count <= FewPlayers;
        var isWay = chosen.Length == 0;
        var here = isWay ? manager.SortedPlayersList.Find(station => station.metricsInfo.adventure <= LeaderboardManager.GetPlayerLeaderboardMetricsInfo().adventure) : null;
        tribeInfoContentPanel.Fill(playerRow, manager.SortedPlayersList, (row, player) => row.Get<PlayerDetailsPanel>()!.Show(player, isWay, isHere: player == here));
    }

    private Art FlagOf(string id, string name) => id.Length == 0 ? defaultTribeFlag : LeaderboardManager.Instance.FlagOf(name);

    private void Choose(Toggle button, string id, int index)
    {
        (chosenButton, chosen) = (button, id);
        if (index >= 0)
            LeaderboardManager.Instance.CurrentTribeInfoIndex = index;
        Page.ShowMembers();
        ShowChosen();
    }
}
