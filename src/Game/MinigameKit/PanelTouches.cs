namespace Lumenwise.Game.MinigameKit;

/// <summary>For panels that come and go: whoever taps while one moves doesn't mean the button that comes under his finger.</summary>
public static class PanelTouches
{
    /// <summary>Without it, touches go through to what lies behind.</summary>
    public static void TakeTouches(this GameObject panel, bool isSo) => (panel.Get<Group>() ?? panel.Add(new Group())).takesTouches = isSo;
}
