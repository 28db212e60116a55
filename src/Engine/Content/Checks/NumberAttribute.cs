namespace Lumenwise.Engine.Content.Checks;

/// <summary>A number that saves know something by: unique in its kind, and never given to something else. 0 is none.</summary>
public sealed class NumberAttribute(string kind) : CheckAttribute
{
    protected internal override string? FindMistake(Authored field) => field.Value is int number and not 0
        ? field.Numbers.Take(kind, number, field.Holder is AuthoredObject thing ? thing.name ?? $"{thing.template}" : field.Owner?.Name ?? "")
        : null;
}
