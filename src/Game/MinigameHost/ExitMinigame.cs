namespace Lumenwise.Game.MinigameHost;

/// <summary>Stands on a button that leads out of a game by a list of its own.</summary>
public sealed class ExitMinigame : Component
{
    public ActionList? actionList;

    [Callable]
    public void ExitMinigamefunc() => actionList?.Play();
}
