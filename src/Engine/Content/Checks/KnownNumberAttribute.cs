namespace Lumenwise.Engine.Content.Checks;

/// <summary>A number that something of this kind must have, or a list of such numbers. 0 and less are none.</summary>
public sealed class KnownNumberAttribute(string kind) : CheckAttribute
{
    protected internal override string? FindMistake(Authored field)
    {
        IEnumerable<int> numbers = field.Value is int one ? [one] : field.Value as List<int> ?? [];
        return numbers.FirstOrDefault(number => number > 0 && !field.Numbers.Knows(kind, number)) is > 0 and var missing ? $"there is no {kind} {missing}" : null;
    }
}
