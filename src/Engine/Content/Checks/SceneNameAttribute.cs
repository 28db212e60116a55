namespace Lumenwise.Engine.Content.Checks;

/// <summary>A text that names a scene, or nothing.</summary>
public sealed class SceneNameAttribute : CheckAttribute
{
    protected internal override string? FindMistake(Authored field) =>
        field.Value is not string { Length: > 0 } name || field.Content.HasScene(name) ? null : $"there is no scene \"{name}\"";
}
