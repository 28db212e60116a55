namespace Lumenwise.Minigames.BallThrowing.Levels;

/// <summary>Leads from level to level. It comes with a visit, which begins with the first one, and stays until that ends.</summary>
public sealed class PitshotSceneManager : Component
{
    private readonly LevelOrder order = new("CurrentPitshotScene", "Level");

    public int maxSceneCount = 37;

    public string currentSceneName => order.Current;

    public void LoadNextScene() => order.LoadNext(maxSceneCount);
    public void LoadScene(string sceneName) => order.Load(sceneName);
    public void RestartCurrentScene() => order.Load(currentSceneName);
    public void SetCurrentSceneName(string sceneName) => order.Set(sceneName);

    protected override void OnCreated() => order.Begin();
}
