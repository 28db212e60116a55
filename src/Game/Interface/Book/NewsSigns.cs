using Lumenwise.Game.Interface.Hud;

namespace Lumenwise.Game.Interface.Book;

/// <summary>Signs on the marks of pages that have something new. They go when the page is seen.</summary>
public sealed class NewsSigns : Component
{
    public required GameObject news;
    public required GameObject maps;
    public required GameObject chart;

    protected override void OnFrame()
    {
        Show(news, InGameUI.IsNotificationAdded);
        Show(maps, InGameUI.IsMapUnlocked);
        Show(chart, InGameUI.IsKnightChartDataAdded);
    }

    private static void Show(GameObject sign, bool isNew)
    {
        if (sign.Shown != isNew)
            sign.Shown = isNew;
    }
}
