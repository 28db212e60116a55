namespace Lumenwise.Engine.Content.Checks;

/// <summary>A number that saves know something by: unique in its kind, and never given to something else. 0 is none.</summary>
/// <param name="name">The field that says what it is called; otherwise it is called like its object.</param>
/// <param name="keepsName">Saves know it by its name, too: that stays.</param>
public sealed class NumberAttribute(string kind, string? name = null, bool keepsName = false) : CheckAttribute
{
    protected internal override string? FindMistake(Authored field) =>
        field.Value is int number and not 0 ? field.Numbers.Take(kind, number, NameOf(field), keepsName) : null;

    private string NameOf(Authored field) =>
        name is not null ? $"{field.Get(name)}" : field.Holder is AuthoredObject thing ? thing.name ?? $"{thing.template}" : field.Owner?.Name ?? "";
}
