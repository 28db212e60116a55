namespace Corvane.Kindling.ParticleSystem;

/// <summary>A text that is read as a number, or as two with room for chance between them. Empty, it stands for what is usual.</summary>
internal sealed class NumberTextAttribute : CheckAttribute
{
    public bool IsWhole { get; init; }

    /// <summary>There is no room for chance, and nothing that is usual.</summary>
    public bool IsAlone { get; init; }

    protected override string? FindMistake(Authored field) =>
        field.Value is string text && !IsRead(text) ? $"\"{text}\" must be {(IsAlone ? "one number" : IsWhole ? "a whole number, or two" : "a number, or two")}" : null;

    private bool IsRead(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return !IsAlone;

        var numbers = text.Split(',');
        return numbers.Length <= (IsAlone ? 1 : 2) && numbers.All(number => IsWhole ? NumberRange.IsWhole(number) : NumberRange.IsNumber(number));
    }
}
