namespace Lumenwise.Engine.Content.Checks;

/// <summary>A text that names a component by its class.</summary>
/// <param name="on">The field with the object that has it. Where it is empty only the running game knows whose it is.</param>
public sealed class ComponentNameAttribute(string on) : CheckAttribute
{
    protected internal override string? FindMistake(Authored field) => (field.Value, field.Get(on)) switch
    {
        (string name, GameObject target) => target.Components.Any(known => known.GetType().Name == name) ? null : $"{target.Name} has no {name}",
        (string name, _) => field.Content.FindClass(name, typeof(Component)) is not null ? null : $"there is no component \"{name}\"",
        _ => null,
    };
}
