namespace Lumenwise.Engine.Content.Checks;

/// <summary>A text that names an object, or nothing. Where it will be is up to the game: somewhere in the content there must be one.</summary>
public sealed class ObjectNameAttribute : CheckAttribute
{
    protected internal override string? FindMistake(Authored field) =>
        field.Value is not string { Length: > 0 } name || field.Content.Check!.KnowsObject(name) ? null : $"no object is called \"{name}\"";
}
