namespace Lumenwise.Adventure.Actions;

/// <summary>Takes the value of one of the story's variables into one of this list's parameters.</summary>
[Title("Set parameter", "List")]
public sealed class ActionSetParameter : AdventureAction
{
    public required int parameter;
    [StoryVariable] public required int variable;

    protected override void Act() => List.parameters[parameter].Value = Run.Variables[variable].Value;
}
