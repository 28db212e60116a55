namespace Lumenwise.Minigames.Cubes.Screens;

/// <summary>What lies over the board, and the ways on.</summary>
public sealed class UI : Component
{
    public required DropPanel levelcompleted;

    /// <summary>For boards that can be lost. There is none yet.</summary>
    public required DropPanel levelfailed;

    public required GameObject gamepanel;

    /// <summary>The last cube, on the card of a board that is won.</summary>
    public required SmallCube wonCube;

    public static UI instance => Run.Current.Newest<UI>()!;

    [Callable]
    public void nextlevel() => BHSceneManager.Instance.LoadNextScene();

    [Callable]
    public void restartlevel() => BHSceneManager.Instance.RestartCurrentScene();

    internal void ShowWon()
    {
        gamepanel.Shown = false;
        wonCube.Show(Merging.Instance.Cubes.First().NumberName);
        levelcompleted.Open();
    }

    protected override void OnFirstFrame()
    {
        gamepanel.Shown = true;
        GameSounds.Instance.PlayMusic(0);
    }
}
