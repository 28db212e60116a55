namespace Lumenwise.Game.WorldState.Goals;

/// <summary>The number of a goal that there is.</summary>
public sealed class GoalNumberAttribute : CheckAttribute
{
    protected override string? FindMistake(Authored field) =>
        field.Value is >= Whereabouts.AfterTheTale and var goal ? $"there is no goal {goal}: the tale ends with {Whereabouts.AfterTheTale - 1}" : null;
}
