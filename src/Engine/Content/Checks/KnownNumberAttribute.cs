namespace Lumenwise.Engine.Content.Checks;

/// <summary>A number that something of this kind must have, or a list of such numbers. 0 and less are none.</summary>
public sealed class KnownNumberAttribute(string kind) : CheckAttribute
{
    protected internal override bool IsLast => true;

    protected internal override string? FindMistake(Authored field) =>
        field.All<int>().FirstOrDefault(number => number > 0 && !field.Numbers.Knows(kind, number)) is > 0 and var missing ? $"there is no {kind} {missing}" : null;
}
