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
        if (told.Count > played.parameters.Count)
            return $"{played.Object.Name} has only {played.parameters.Count} parameters";

        for (var i = 0; i < told.Count; i++)
        {
            var name = played.parameters[i] is ObjectVariable ? told[i] as string : null;
            if (!played.parameters[i].CanHold(name is null ? told[i].GetType() : typeof(GameObject)))
                return $"{played.Object.Name} can't take {told[i]} as parameter {i}";
            if (!string.IsNullOrEmpty(name) && PlaceOf(field.Owner) is { } place && place.Find(name) is null)
                return $"there is no \"{name}\" in {place.Name}";
        }

        return null;
    }

    // Elsewhere, in a shared list for instance, only the running game knows who is there.
    private static GameObject? PlaceOf(GameObject? thing)
    {
        while (thing?.Parent is { } parent)
            thing = parent;
        return thing?.Get<SceneSettings>() is null ? null : thing;
    }
}
