using Lumenwise.Game.Interface.Book;
using Lumenwise.Game.Interface.Tribes;
using Lumenwise.Game.WorldState;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Hud;

public enum InGameUINotifications { Map, News, Leaderboard }

// What is new: a button for it comes and pulses. When that is over, the menu's own button does.
public sealed partial class InGameUI
{
    // In game seconds.
    private const double PulseTime = 0.5;
    private const int PulseWays = 6;
    private const float PulseScale = 0.8f;
    private const double ChartTime = 20;

    private static readonly PerRun<bool> isMapUnlocked = new();
    private static readonly PerRun<bool> isNotificationAdded = new();
    private static readonly PerRun<bool> isKnightChartDataAdded = new();
    private static readonly PerRun<bool> isNotifyPanelClosed = new();

    /// <summary>By their numbers in <see cref="InGameUINotifications"/>.</summary>
    public required List<Button> notificationPanelButtons;

    public required Button mainMenuButton;

    /// <summary>On the menu's button, while something new was not yet looked at.</summary>
    public required GameObject newsMark;

    /// <summary>The book behind that button, and its pages that can have something new.</summary>
    public required Pages book;

    public int newsPage;
    public int mapsPage = 1;
    public int chartPage = 2;

    /// <summary>Activities that the knight's chart tells of.</summary>
    public List<string> activityList = [];

    /// <summary>Pops up for a while when it tells something new, but only here.</summary>
    public required Button knightChartAnimButton;

    [SceneName] public required string chartPlace;

    public Clip? cardPopupSound;

    public double scaleAnimDuration = PulseTime;

    /// <summary>A new map waits to be looked at.</summary>
    public static ref bool IsMapUnlocked => ref isMapUnlocked.Value;

    /// <summary>News wait to be read.</summary>
    public static ref bool IsNotificationAdded => ref isNotificationAdded.Value;

    /// <summary>The knight's chart has changed, and nobody has looked at it yet.</summary>
    public static ref bool IsKnightChartDataAdded => ref isKnightChartDataAdded.Value;

    /// <summary>No button tells of anything new now.</summary>
    public static ref bool IsNotifyPanelClosed => ref isNotifyPanelClosed.Value;

    public static void TurnOnNotificationPanel(InGameUINotifications notification)
    {
        IsNotifyPanelClosed = false;
        if (Run.Current.Newest<InGameUI>() is { } hud)
            hud.Start(hud.Pulse(notification));
    }

    /// <summary>Tells that there are news on the notice board, if there are.</summary>
    public static void CheckForNotification()
    {
        if (!AnnouncementManager.NotificationSaveData.Exists(news => news.displayNotification))
            return;

        IsNotificationAdded = true;
        TurnOnNotificationPanel(InGameUINotifications.News);
    }

    /// <summary>Something was measured: at home the chart offers itself.</summary>
    public IEnumerator<Wait> AnimateKnightChartIcon(string activityName, string activityID)
    {
        if (Run.Scenes.Current.Name != chartPlace || !activityList.Exists(name => name == activityName || name == activityID))
            yield break;

        IsKnightChartDataAdded = true;
        yield return Wait.Until(() => screen.IsOpen);
        if (Run.Scenes.Current.Name != chartPlace)
            yield break;

        Run.Sound.Play(cardPopupSound);
        Pop(knightChartAnimButton.Object, 1);
        var end = Run.Clock.GameTime + ChartTime;
        yield return Wait.Until(() => Run.Clock.GameTime >= end || Run.Scenes.Current.Name != chartPlace);
        Pop(knightChartAnimButton.Object, 0);
    }

    [Callable]
    public void OpenChart()
    {
        Stop(nameof(AnimateKnightChartIcon));
        knightChartAnimButton.Object.Shown = false;
        book.OpenAt(chartPage);
    }

    /// <summary>Opens the book: at the page with something new, if there is one.</summary>
    [Callable]
    public void OpenBook()
    {
        if (IsMapUnlocked)
            book.OpenAt(mapsPage);
        else if (IsNotificationAdded)
            book.OpenAt(newsPage);
        else
            book.panel.Open();
    }

    /// <summary>It was tapped, and has opened the menu.</summary>
    [Callable]
    public void OnNotificationButtonClicked(int notification)
    {
        IsNotifyPanelClosed = true;
        notificationPanelButtons[notification].Object.Shown = false;
    }

    protected override void OnFrame()
    {
        if (goalAvailable && goalText.text != AnnouncementManager.CurrentGoal)
            IsGoalAvailable = true; // its deed is done: now a stone waits
        newsMark.Shown = IsMapUnlocked || IsNotificationAdded || AdventuresManager.Instance.HasGifts;
        for (var i = 0; i < notificationPanelButtons.Count; i++)
            if (notificationPanelButtons[i].Object.Shown && !IsNew((InGameUINotifications)i))
                notificationPanelButtons[i].Object.Shown = false; // the child has found its own way there
        cameraResetButton.Object.Shown = Run.Newest<DefaultCamera>() is { resetButtonEnabled: true };
    }

    // What was new to one child is none of the next one's.
    private void ForgetNews(int profile)
    {
        IsMapUnlocked = IsNotificationAdded = IsKnightChartDataAdded = IsKnightSleepy = false;
        IsNotifyPanelClosed = true;
        Stop(nameof(Pulse));
        Stop(nameof(AnimateKnightChartIcon));
        foreach (var button in notificationPanelButtons.Append(knightChartAnimButton))
        {
            button.Object.StopTweens();
            button.Object.Shown = false;
        }
    }

    private static void NotifyMapUnlocked()
    {
        IsMapUnlocked = true;
        TurnOnNotificationPanel(InGameUINotifications.Map);
    }

    private void CueKnightChart(string activityName, string activityID) => Start(AnimateKnightChartIcon(activityName, activityID), anew: true);

    private static bool IsNew(InGameUINotifications notification) => notification switch
    {
        InGameUINotifications.Map => IsMapUnlocked,
        InGameUINotifications.News => IsNotificationAdded,
        _ => LeaderboardManager.InviteInfoList.Count > 0,
    };

    // Letters come while their page is open, too: who has answered them there isn't called back to it.
    private IEnumerator<Wait> Pulse(InGameUINotifications notification)
    {
        yield return Wait.Until(() => screen.IsOpen);
        if (!IsNew(notification))
        {
            IsNotifyPanelClosed = true;
            yield break;
        }

        var button = notificationPanelButtons[(int)notification];
        button.Object.Shown = true;
        Pulse(button.Object, PulseTime).Then(() =>
        {
            notificationPanelButtons.ForEach(other => other.Object.Shown = false);
            IsNotifyPanelClosed = true;
            if (IsNew(notification))
                Pulse(mainMenuButton.Object, scaleAnimDuration);
        });
    }

    private static Tween Pulse(GameObject button, double seconds)
    {
        button.StopTweens();
        button.Scale = Vector3.One;
        return button.TweenScale(PulseScale, seconds).Yoyo(PulseWays);
    }
}
