/*
 * Answers from the stored number GameRestarted: only 1 counts as restarted, and asking logs the
 * answer without resetting the number.
 */
namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Has the game been started anew?</summary>
[Title("Check For Game Restart")]
public sealed class ActionCheckGameRestarted : AdventureCheck
{
    protected override bool Check()
    {
        var isRestarted = Run.Preferences.GetInt("GameRestarted") == 1;
        Run.Log.Write(isRestarted ? "Game Restarted" : "Game Not Restarted");
        return isRestarted;
    }
}
