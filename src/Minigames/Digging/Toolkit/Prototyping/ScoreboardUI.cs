/*
 * Reads the player's score afresh for each display and hands it to NumberUI's Show, with 0
 * standing in when there is no player data.
 */
namespace Corvane.Kindling.Prototyping;

public sealed class ScoreboardUI : NumberUI
{
    public int playerIndex;

    /// <summary>In every frame, not only when it appears.</summary>
    public bool update = true;

    public ScoreboardUI() => format = 8;

    protected override void OnEnabled() => ShowScore();

    protected override void OnFrame()
    {
        if (update)
            ShowScore();
    }

    private void ShowScore() => Show(PlayerData.Get(playerIndex)?.scoreboard ?? 0);
}
