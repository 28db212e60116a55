namespace Lumenwise.Minigames.Cubes.Levels;

/// <summary>Leads on to the level that the device has noted, as its place among all of them.</summary>
public sealed class levelloder : Component
{
    /// <summary>All there are, in their order.</summary>
    [SceneName] public List<string> scenes = [];

    protected override void OnFirstFrame() => Run.Scenes.Open(scenes[
        Run.Preferences.GetInt("level") < scenes.Count ? Run.Preferences.GetInt("level", 1) : Run.Preferences.GetInt("THISLEVEL")]);
}
