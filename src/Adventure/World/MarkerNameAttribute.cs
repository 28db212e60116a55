namespace Lumenwise.Adventure.World;

/// <summary>A text that names a marker of another place, or nothing.</summary>
/// <param name="scene">The field with that place.</param>
public sealed class MarkerNameAttribute(string scene) : CheckAttribute
{
    protected override string? FindMistake(Authored field) =>
        field.Value is string { Length: > 0 } name && field.Get(scene) is string { Length: > 0 } place && field.Content.HasScene(place)
        && field.Content.Outline(place).Find(name)?.Get<Marker>() is null
            ? $"{place} has no marker \"{name}\""
            : null;
}
