namespace Lumenwise.Game.WorldState.Goals;

/// <summary>The number of a goal that there is.</summary>
public sealed class GoalNumberAttribute : CheckAttribute
{
    protected override string? FindMistake(Authored field) =>
        field.Value is int goal and (< 0 or >= Whereabouts.AfterTheTale) ? $"there is no goal {goal}: the tale ends with {Whereabouts.AfterTheTale - 1}" : null;
}
