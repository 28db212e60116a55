/*
 * Resolves a path against the object tree by narrowing a list of candidates step by step. TryFind
 * lets the first step match at any depth and each later one only among the direct children of what
 * is left, while Pick filters by name and bracket. The first survivor wins; Find turns none into a
 * ScriptException.
 */
namespace Lumenwise.Engine.Scripts;

/// <summary>Finds objects as scripts name them: "Shelf/Book", "Row[2]" for the second of equal ones, "Card[type=HP,isFaceUp=true]" for one that has these values. Shown ones come before hidden ones.</summary>
internal static class Names
{
    public static GameObject Find(Run run, string name) => TryFind(run, name) ?? throw new ScriptException($"there is no object {name}");

    public static GameObject? TryFind(Run run, string name)
    {
        // Quotes can hold a single name or a whole path.
        if (Words.IsQuoted(name))
            return Pick(run.Root.Branch(), name).FirstOrDefault() ?? TryFind(run, Words.Unquoted(name));

        List<GameObject> found = run.Root.Branch();
        var isFirst = true;
        foreach (var step in Words.Split(name, '/'))
        {
            found = [.. Pick(isFirst ? found : [.. found.SelectMany(parent => parent.Children)], step).Select(thing => thing.Come())];
            isFirst = false;
        }

        // A name without steps, such as "/", finds nothing rather than the first object of the
        // tree.
        return isFirst ? null : found.FirstOrDefault();
    }

    private static List<GameObject> Pick(List<GameObject> among, string step)
    {
        var bracket = step.EndsWith(']') ? step.LastIndexOf('[') : step.Length;
        var name = Words.Unquoted(step[..bracket]);
        // The sort is stable: shown ones keep their order among themselves, and so do the hidden
        // ones after them.
        List<GameObject> named = [.. among.Where(thing => thing.Name == name).OrderByDescending(thing => thing.IsActive)];
        if (bracket == step.Length)
            return named;

        var choice = step[(bracket + 1)..^1];
        // "Row[2]" skips 1 and takes 1; a number past the end leaves the list empty.
        if (int.TryParse(choice, out var number))
            return [.. named.Skip(number - 1).Take(1)];

        foreach (var condition in Words.Split(choice, ','))
        {
            if (condition.Split('=', 2) is not [var member, var value])
                throw new ScriptException($"expected a number or name=value, found [{choice}]");
            // Each condition needs just one component that meets it, so two conditions may be met
            // by different components.
            named.RemoveAll(thing => !thing.Components.Any(component =>
                Members.Find(component, member) is { } field && Members.AreEqual(field.Read(), Words.Unquoted(value))));
        }

        return named;
    }
}
