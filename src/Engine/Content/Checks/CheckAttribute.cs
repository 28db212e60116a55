namespace Lumenwise.Engine.Content.Checks;

/// <summary>Marks a field whose value must fit more than its type, as a name does that stands for something. The content check asks; the game never does.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class CheckAttribute : Attribute
{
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
    /// <summary>Another field of the same holder.</summary>
    public object? Get(string field) => Holder.GetType().GetField(field)!.GetValue(Holder);
}

/// <summary>Rules that concern several fields of a component, record or asset. The content check asks when all of them are read without a mistake.</summary>
public interface IChecked
{
    IEnumerable<string> FindMistakes();
}
