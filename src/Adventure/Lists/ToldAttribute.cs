namespace Lumenwise.Adventure.Lists;

/// <summary>What a list is told when it is played: values for its first parameters. Things are told by their names.</summary>
/// <param name="list">The field with the list.</param>
public sealed class ToldAttribute(string list) : CheckAttribute
{
    protected override string? FindMistake(Authored field)
    {
        // A list of the same scene may still be without its parameters.
        if (field.Get(list) is not ActionList played || field.Content.Template(played.Object.Name)?.Get<ActionList>() != played)
            return null;

        var told = (List<object>)field.Value!;
        for (var i = 0; i < told.Count; i++)
            if (i >= played.parameters.Count)
                return $"{played.Object.Name} has only {played.parameters.Count} parameters";
            else if (!played.parameters[i].CanHold(played.parameters[i] is ObjectVariable && told[i] is string ? typeof(GameObject) : told[i].GetType()))
                return $"{played.Object.Name} can't take {told[i]} as parameter {i}";
        return null;
    }
}
