namespace Lumenwise.Minigames.BallThrowing.Levels;

/// <summary>Leads from level to level. Each visit begins with the first one.</summary>
public sealed class PitshotSceneManager : Component
{
    private readonly LevelOrder order = new("CurrentPitshotScene", "Level");

    public int maxSceneCount = 37;

    public string currentSceneName => order.Current;

    /// <summary>Comes when it is first asked for, and stays until the visit ends.</summary>
    public static PitshotSceneManager Instance =>
        Run.Current.Newest<PitshotSceneManager>() ?? new GameObject(nameof(PitshotSceneManager), Run.Current.Scenes.Current) { Lives = Lives.Visit }.Add(new PitshotSceneManager());

    public void LoadNextScene() => order.LoadNext(maxSceneCount);
    public void LoadScene(string sceneName) => order.Load(sceneName);
    public void RestartCurrentScene() => order.Load(currentSceneName);
    public void SetCurrentSceneName(string sceneName) => order.Set(sceneName);

    protected override void OnCreated() => order.Begin();
}
