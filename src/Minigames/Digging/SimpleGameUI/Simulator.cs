/*
 * Triggers a level-up, a game over, a lost life or ten points on call, by way of the shell or the
 * player's data.
 */
namespace Corvane.SimpleGameUI;

/// <summary>For makers: lets happen what else takes long to play.</summary>
public sealed class Simulator : Component
{
    public int playerIndex;

    private static SimpleGameUI? Shell => SimpleGameUI.instance;

    [Callable]
    public void LevelUp() => Shell?.LevelUp();

    [Callable]
    public void GameOver() => Shell?.GameOver();

    [Callable]
    public void LifeLoss()
    {
        // The test itself takes the life: 2 becomes 1 and play goes on, 1 becomes 0 and the game
        // is over.
        if (PlayerData.Get(playerIndex) is { } player && --player.lives <= 0)
            GameOver();
    }

    [Callable]
    public void Score() => PlayerData.Get(playerIndex)?.scoreboard += 10;

    protected override void OnCreated()
    {
        if (Shell is { isLastLevel: true })
            Run.Log.Write("Player just entered last level");
    }
}
