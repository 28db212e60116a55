using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>The notice board: what is new in the village, four news at most. One of them can be read whole.</summary>
public sealed class DashboardPanel : Component
{
    private const int MostNews = 4;

    /// <summary>Holds the rows.</summary>
    public required GameObject dashboardContentPanel;

    /// <summary>A button with its label and a picture below it.</summary>
    public required GameObject dashboardRow;

    /// <summary>All that is seen of the chosen one.</summary>
    public required GameObject letter;

    /// <summary>Seen in its place while nothing is new.</summary>
    public required GameObject quiet;

    public required Label title;
    public required Label message;
    public required Image picture;

    protected override void OnEnabled()
    {
        InGameUI.IsNotificationAdded = false;
        letter.Shown = false;
        var shown = AnnouncementManager.NotificationData.Zip(AnnouncementManager.NotificationSaveData).Where(pair => pair.Second.displayNotification).Select(pair => pair.First);
        dashboardContentPanel.Fill(dashboardRow, shown.Take(MostNews), (row, news) =>
        {
            row.Get<Label>()!.text = news.notificationText;
            row.Find("Picture")!.Get<Image>()!.art = news.notificationIcon;
            row.Get<Toggle>()!.Changed += isChosen => Show(news, isChosen);
        });

        var rows = dashboardContentPanel.Children;
        quiet.Shown = rows is [];
        if (rows is [var first, ..])
            first.Get<Toggle>()!.IsOn = true;
    }

    protected override void OnDisabled() => dashboardContentPanel.Clear();

    private void Show(NotificationData news, bool isChosen)
    {
        if (!isChosen)
            return;

        (title.text, message.text, picture.art) = (news.notificationText, news.notificationMessage, news.notificationIcon);
        letter.Shown = true;
        Run.Sound.Play(Run.Content.Find<Clip>(news.audioClip));
    }
}
