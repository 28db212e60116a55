/*
 * Shows the player's lives in each frame, or 0 without such a player.
 */
namespace Corvane.Kindling.Prototyping;

public sealed class LivesUI : NumberUI
{
    public int playerIndex;

    protected override void OnFrame() => Show(PlayerData.Get(playerIndex)?.lives ?? 0);
}
