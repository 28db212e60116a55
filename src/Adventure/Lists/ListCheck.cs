namespace Lumenwise.Adventure.Lists;

/// <summary>Finds what an author has mixed up in a list's parameters.</summary>
internal static class ListCheck
{
    public static IEnumerable<string> FindMistakes(ActionList list) =>
        from action in AllOf(list.actions)
        from field in ParameterField.Of(action.GetType())
        let number = (int)field.Number.GetValue(action)!
        where number >= 0
        let parameter = list.parameters.ElementAtOrDefault(number)
        where parameter is null || !field.Takes(parameter)
        select $"{action.GetType().Name}: parameter {number} {(parameter is null ? "is missing" : $"is no {field.Target.Name}")}";

    /// <summary>With those in both exits of each question.</summary>
    public static IEnumerable<AdventureAction> AllOf(List<AdventureAction> actions) =>
        actions.SelectMany(action => action is AdventureCheck check ? [check, .. AllOf(check.yes), .. AllOf(check.no)] : (IEnumerable<AdventureAction>)[action]);
}
