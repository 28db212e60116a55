namespace Lumenwise.Game.WorldState.Goals;

/// <summary>News for the notice board.</summary>
public sealed class NotificationData
{
    public bool displayNotification;
    public required string notificationText;
    public string notificationMessage = "";
    public Art? notificationIcon;

    /// <summary>Heard when it is opened.</summary>
    public string audioClip = "";

    public Color imageColor = Color.White;
}

/// <summary>What is stored of the news: whether it hangs on the board.</summary>
public sealed class NotificationSaveData
{
    public bool displayNotification;

    /// <summary>Which news it is. Older saves don't say.</summary>
    public string notificationText = "";
}

/// <summary>Another wording of news, to try it out.</summary>
public sealed class DashboardNotificationData
{
    public bool displayNotification;
    public string notificationText = "";
    public string notificationMessage = "";
    public Art? notificationIcon;
}
