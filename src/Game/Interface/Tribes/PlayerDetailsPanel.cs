using Lumenwise.Game.Accounts;
using Lumenwise.Game.Accounts.Players;
using Lumenwise.Game.Avatar;
using Lumenwise.Game.Media;
using Lumenwise.Game.Sync.Tribes;

namespace Lumenwise.Game.Interface.Tribes;

/// <summary>A member of a tribe: his face, his name, and how far he has come.</summary>
public sealed class PlayerDetailsPanel : Component
{
    public required Label starProfileName;

    /// <summary>Stands beside the child's own name.</summary>
    public required GameObject starImage;

    public required Image background;
    public required Art ownBackground;
    public required AvatarPortrait leaderboardAvatar;

    /// <summary>Holds a number for each thing that is counted.</summary>
    public required GameObject contentPanelObject;

    public required GameObject metric;

    /// <summary>Writes his address into the invitation to the chosen tribe.</summary>
    public Button? addButton;

    /// <summary>Takes the member out of the tribe, after a question.</summary>
    public Button? removeButton;

    /// <summary>In place of the child, if nothing else is known: her family hasn't answered its letter yet, say.</summary>
    public Label? address;

    public GameObject? letter;

    private PlayerDetailedInfo? player;

    /// <summary>How much he has of something.</summary>
    public static int GetMetricValue(LeaderboardMetricsInfo metrics, string metricCategories)
    {
        switch (metricCategories)
        {
            case "Adventures": return metrics.adventure;
            case "Spells": return metrics.spells;
            case "WizardsTales": return metrics.wizardTales;
            case "Murals": return metrics.murals;
            default:
                Run.Current.Log.Write("There is no metrics categories");
                return 0;
        }
    }

    /// <param name="who">The member.</param>
    /// <param name="isStation">It is the child himself, somewhere in the story.</param>
    /// <param name="isHere">So far he has come: with what he has really done.</param>
    public void Show(PlayerDetailedInfo who, bool isStation, bool isHere = false)
    {
        var isOwn = !isStation && who.emailId == FirebaseManager.UserName;
        var name = isOwn || isStation || KnightNames.CanMake(who.starProfileName) ? who.starProfileName : ""; // a member writes it himself: only what the game could have written is shown
        (player, starProfileName.text, starImage.Shown) = (who, name, isOwn || isHere);
        ShowAddress(isOn: false);
        if (isOwn || isHere)
            background.art = ownBackground;
        foreach (var button in new[] { addButton, removeButton })
            button?.Object.Shown = !isOwn && !isStation;
        if ((isStation ? AvatarManager.AvatarData[0] : who.avatarData) is { } face)
            leaderboardAvatar.Draw(face, emoteIndex: 0);
        var counts = isHere ? LeaderboardManager.GetPlayerLeaderboardMetricsInfo() : who.metricsInfo;
        var categories = isStation && !isHere ? [] : LeaderboardManager.Instance.metricCategories; // of other places nobody has counted anything
        contentPanelObject.Fill(metric, categories, (line, category) => line.Get<Label>()!.text = $"{GetMetricValue(counts, category.name)}");
        Object.Get<TextToSpeechButton>()?.text = string.Join(TextToSpeechManager.Gap, categories.Select(category => Say(GetMetricValue(counts, category.name), category)).Prepend(name));
    }

    /// <summary>Somebody whom the family has asked in, and of whom it can't see more.</summary>
    public void ShowAddress(PlayerDetailedInfo who)
    {
        (player, address!.text, starImage.Shown, addButton!.Object.Shown) = (who, who.emailId, false, false);
        ShowAddress(isOn: true);
    }

    protected override void OnCreated()
    {
        addButton?.Clicked += () => LeaderboardUI.Instance.playersSettingsPanel.emailInputField.Text = player!.emailId;
        removeButton?.Clicked += () => LeaderboardUI.Instance.tribesSettingsPanel.AskAbout(player!, address is { Object.Shown: true } ? "" : starProfileName.text!);
    }

    private void ShowAddress(bool isOn)
    {
        address?.Object.Shown = isOn;
        letter?.Shown = isOn;
        (starProfileName.Object.Shown, leaderboardAvatar.Object.Shown, contentPanelObject.Shown) = (!isOn, !isOn, !isOn);
    }

    private static string Say(int count, MetricCategory category) => $"{count} {(count == 1 ? category.sayOne : category.say)}";
}
