namespace Lumenwise.Minigames.BallThrowing.Levels;

/// <summary>Builds the level that bears the scene's name.</summary>
public sealed class LevelField : Component
{
    public required LevelMaps maps;

    protected override void OnCreated() => maps.Build(Math.Max(maps.levels.FindIndex(map => map.name == Run.Scenes.Current.Name), 0), Object);
}
