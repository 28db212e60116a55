namespace Lumenwise.Engine.Content.Checks;

/// <summary>A text that names a scene, or nothing; or a list of such texts.</summary>
public sealed class SceneNameAttribute : CheckAttribute
{
    protected internal override string? FindMistake(Authored field)
    {
        IEnumerable<string> names = field.Value is string one ? [one] : field.Value as List<string> ?? [];
        return names.FirstOrDefault(name => name != "" && !field.Content.HasScene(name)) is { } missing ? $"there is no scene \"{missing}\"" : null;
    }
}
