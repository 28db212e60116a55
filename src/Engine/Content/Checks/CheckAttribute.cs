namespace Lumenwise.Engine.Content.Checks;

/// <summary>
/// Marks a field whose value must fit more than its type, as a name does that stands for something; or what a method is told that files can call.
/// The content check asks; the game never does.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Parameter)]
public abstract class CheckAttribute : Attribute
{
    /// <summary>It asks for what may stand in any other file: so it waits until all are read.</summary>
    protected internal virtual bool IsLast => false;

    /// <summary>What is wrong, for the author; none if nothing is.</summary>
    protected internal abstract string? FindMistake(Authored field);
}

/// <summary>A field as it was read.</summary>
/// <param name="Value">What the author wrote.</param>
/// <param name="Holder">The component or record that has the field, with all its other fields.</param>
/// <param name="Owner">The object that it belongs to; none in an asset.</param>
/// <param name="Content">What can be named here.</param>
/// <param name="Numbers">The numbers that saves know, over all content.</param>
public sealed record Authored(object? Value, object Holder, GameObject? Owner, Bundle Content, Numbers Numbers)
{
    /// <summary>What the author wrote, if that is one value of this type, or all values of a list of them.</summary>
    public IEnumerable<T> All<T>() => Value is T one ? [one] : Value as List<T> ?? [];

    /// <summary>Another field of the same holder.</summary>
    public object? Get(string field) => Holder.GetType().GetField(field)!.GetValue(Holder);

    /// <summary>What the methods that answer to such a call don't want to be told; none if they take it.</summary>
    public string? FindMistake(GameObject target, string method, params object[] arguments) => (
        from component in target.Components
        where component.CanCall(method, arguments)
        from told in Calls.FindMethod(component, method)!.GetParameters().Zip(arguments)
        from CheckAttribute rule in told.First.GetCustomAttributes(typeof(CheckAttribute), inherit: false)
        select rule.FindMistake(this with { Value = told.Second })).FirstOrDefault(mistake => mistake is not null);
}

/// <summary>Rules that concern several fields of a component, record or asset. The content check asks when all of them are read without a mistake; components when their whole file is.</summary>
public interface IChecked
{
    IEnumerable<string> FindMistakes();
}
