namespace Lumenwise.Engine.Content.Checks;

/// <summary>A text that names a marked method of some object: of the one in another field of the same record, or of the record's own.</summary>
/// <param name="on">The field with that object. Where it is empty only the running game knows who answers.</param>
/// <param name="with">The field with what the method is told: one value, or a list.</param>
public sealed class MethodNameAttribute(string? on = null, string? with = null) : CheckAttribute
{
    /// <summary>An empty field stands for the record's own object, and the game itself may have something to tell.</summary>
    public bool IsOwnByDefault { get; init; }

    protected internal override string? FindMistake(Authored field)
    {
        var target = (on is null ? null : field.Get(on) as GameObject) ?? (on is null || IsOwnByDefault ? field.Owner : null);
        if (field.Value is not string method || target is null)
            return null;

        var told = with is null ? null : field.Get(with);
        object[] arguments = told switch
        {
            null => [],
            List<object> several => [.. several],
            _ => [told],
        };
        return target.Components.Any(component => component.CanCall(method, arguments) || told is null && IsOwnByDefault && component.HasCall(method))
            ? field.FindMistake(target, method, arguments)
            : $"{target.Name} has no method {method}({string.Join(", ", arguments)}) that may be called by its name";
    }
}
