namespace Lumenwise.Engine.Content.Checks;

/// <summary>A number that something of this kind must have. 0 and less are none.</summary>
public sealed class KnownNumberAttribute(string kind) : CheckAttribute
{
    protected internal override string? FindMistake(Authored field) =>
        field.Value is int number and > 0 && !field.Numbers.Knows(kind, number) ? $"there is no {kind} {number}" : null;
}
