using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Interface.Tribes;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>Signs on the marks of pages that have something new. They go when the page is seen.</summary>
public sealed class NewsSigns : Component
{
    public required GameObject news;
    public required GameObject maps;
    public required GameObject chart;

    /// <summary>Stays until all gifts are taken.</summary>
    public required GameObject badges;

    /// <summary>Stays until all letters are answered.</summary>
    public required GameObject tribes;

    /// <summary>Heard when the book opens and something is new in it.</summary>
    public Clip? notificationSFX;

    protected override void OnEnabled()
    {
        if (InGameUI.IsNotificationAdded
            || InGameUI.IsMapUnlocked
            || InGameUI.IsKnightChartDataAdded
            || AdventuresManager.Instance.HasGifts
            || LeaderboardManager.InviteInfoList.Count > 0)
            Run.Sound.Play(notificationSFX);
    }

    protected override void OnFrame()
    {
        news.Shown = InGameUI.IsNotificationAdded;
        maps.Shown = InGameUI.IsMapUnlocked;
        chart.Shown = InGameUI.IsKnightChartDataAdded;
        badges.Shown = AdventuresManager.Instance.HasGifts;
        tribes.Shown = LeaderboardManager.InviteInfoList.Count > 0;
    }
}
