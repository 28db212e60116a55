namespace Lumenwise.Minigames.Cubes.Levels;

/// <summary>Leads from level to level. Each visit begins with the first one.</summary>
public sealed class BHSceneManager : Component
{
    private readonly LevelOrder order = new("CurrentBlockhopScene", "Level ");

    public int maxSceneCount = 30;

    public string currentSceneName => order.Current;

    /// <summary>Comes when it is first asked for, and stays until the visit ends.</summary>
    public static BHSceneManager Instance =>
        Run.Current.Newest<BHSceneManager>() ?? new GameObject(nameof(BHSceneManager), Run.Current.Scenes.Current) { Lives = Lives.Visit }.Add(new BHSceneManager());

    public void LoadNextScene() => order.LoadNext(maxSceneCount);
    public void LoadScene(string sceneName) => order.Load(sceneName);
    public void RestartCurrentScene() => order.Load(currentSceneName);
    public void SetCurrentSceneName(string sceneName) => order.Set(sceneName);

    protected override void OnCreated() => order.Begin();
}
