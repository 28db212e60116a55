/*
 * Shows the score when enabled, and in each frame while update is set. If there is no player at
 * playerIndex, nothing new is shown.
 */
namespace Corvane.Kindling.Prototyping;

/// <summary>Shows a player's score.</summary>
public sealed class ScoreboardUI : NumberUI
{
    public int playerIndex;

    /// <summary>Also while it is shown.</summary>
    public bool update = true;

    public ScoreboardUI() => format = 8;

    protected override void OnEnabled() => Refresh();

    protected override void OnFrame()
    {
        if (update)
            Refresh();
    }

    private void Refresh()
    {
        if (PlayerData.Get(playerIndex) is { } player)
            Show(player.scoreboard);
    }
}
