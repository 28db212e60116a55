namespace Lumenwise.Engine.Content.Checks;

/// <summary>A text that names a scene, or nothing; or a list of such texts.</summary>
public sealed class SceneNameAttribute : CheckAttribute
{
    protected internal override string? FindMistake(Authored field) =>
        field.All<string>().FirstOrDefault(name => name != "" && !field.Content.HasScene(name)) is { } missing ? $"there is no scene \"{missing}\"" : null;
}
