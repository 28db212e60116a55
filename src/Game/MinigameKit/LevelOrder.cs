using System.Globalization;

namespace Lumenwise.Game.MinigameKit;

/// <summary>Leads through levels that are scenes of one name with a number behind it. It comes with a visit, which begins with the first one, and stays until that ends.</summary>
/// <param name="key">The device's preference that tells which one is played.</param>
/// <param name="name">What all of them are called, before the number.</param>
/// <param name="count">How many there are.</param>
public abstract class LevelOrder(string key, string name, int count) : Component
{
    public int maxSceneCount = count;

    public string currentSceneName { get; private set; } = "";

    /// <summary>After the last one any of the others can come.</summary>
    public void LoadNextScene()
    {
        var level = int.Parse(currentSceneName.AsSpan(name.Length), CultureInfo.InvariantCulture);
        LoadScene($"{name}{(level == maxSceneCount ? Run.Random.Next(1, maxSceneCount) : level + 1)}");
    }

    /// <summary>Does nothing while the curtain leads to another one already: a second tap skips no level.</summary>
    public void LoadScene(string sceneName)
    {
        if (Curtain.Instance.IsLeading)
            return;

        currentSceneName = sceneName;
        Run.Scenes.Leaving += Arrive; // a reward for it is shown there, not on the way
        Curtain.Instance.LeadTo(sceneName);
    }

    public void RestartCurrentScene() => LoadScene(currentSceneName);

    public void SetCurrentSceneName(string sceneName)
    {
        currentSceneName = sceneName;
        Run.Log.Write($"Current Scene Name being set in prefs: {sceneName}");
        Run.Preferences.Set(key, sceneName);
    }

    // Whatever was played on another day doesn't count.
    protected override void OnCreated()
    {
        Run.Preferences.Delete(key);
        currentSceneName = Run.Preferences.GetText(key, $"{name}1");
        Run.Log.Write($"Current Scene Name being loaded from prefs: {currentSceneName}");
    }

    protected override void OnDisabled() => Run.Scenes.Leaving -= Arrive;

    private void Arrive()
    {
        Run.Scenes.Leaving -= Arrive;
        SetCurrentSceneName(currentSceneName);
    }
}
