/*
 * Sets the state to MENU on its first frame; Play leads on to the map.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

public sealed class MenuControl : Component
{
    [Callable]
    public void Play() => LoadSceneFading.LoadScene(LoadSceneFading.Levels);

    protected override void OnFirstFrame() => gameState = GameState.MENU;
}
