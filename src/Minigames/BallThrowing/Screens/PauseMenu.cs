namespace Lumenwise.Minigames.BallThrowing.Screens;

/// <summary>The game rests, and everything in it stands still.</summary>
public sealed class PauseMenu : Component
{
    public required DropPanel panel;

    public static bool gameIsPaused => Run.Current.Newest<PauseMenu>() is { panel.IsOpen: true };

    [Callable]
    public void pause() => panel.Open();

    [Callable]
    public void resume() => panel.Close();

    [Callable]
    public void LoadMenu()
    {
        Run.Log.Write("Its Loading...");
        Curtain.Instance.LeadTo("Menu");
    }

    /// <summary>Home to the village, if the child says so.</summary>
    [Callable]
    public void Quit() => Run.Newest<MinigamesUIManager>()!.DisplayExitPanel();
}
