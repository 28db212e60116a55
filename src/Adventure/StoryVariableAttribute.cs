namespace Lumenwise.Adventure;

/// <summary>The number of one of the story's variables.</summary>
/// <param name="value">The field with a value that it must be able to take.</param>
public sealed class StoryVariableAttribute(string? value = null) : CheckAttribute
{
    protected override string? FindMistake(Authored field)
    {
        if (field.Value is not int number || field.Content.Template("adventure")?.Get<GlobalVariables>() is not { } story)
            return null;
        if (story.list.ElementAtOrDefault(number) is not { } variable)
            return $"there is no variable {number}";

        return value is not null && field.Get(value) is { } given && !variable.CanHold(given.GetType()) ? $"variable {number} can't be {given}" : null;
    }
}
