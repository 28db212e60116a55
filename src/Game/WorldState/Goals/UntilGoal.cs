namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Its object is gone for good from a certain goal on: by then somebody else has found it.</summary>
public sealed class UntilGoal : Component
{
    [GoalNumber] public required int goal;

    protected override void OnFrame()
    {
        if (Run.Story.CurrentGoal >= goal)
            Object.Shown = false;
    }
}
