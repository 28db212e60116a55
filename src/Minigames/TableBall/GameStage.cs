/*
 * Counts from MENU as 0, because SetGameStage casts plain numbers to it.
 */
namespace com.driftwing.minigames.pingpongball;

public enum GameStage
{
    ERROR = -1,
    MENU,
    SETTING,
    PLAY,
    PAUSE,
    RESUME,
    RESTART,
    GAMEOVER,
}
