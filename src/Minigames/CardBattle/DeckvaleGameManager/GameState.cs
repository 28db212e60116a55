/*
 * What the game is doing now, shared by all scenes through gameState.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleGameManager;

public enum GameState { PLAYING, PAUSING, WIN, LOSE, SELECT_LEVEL, SHOPPING, MENU, CHANGING_ENEMY }
