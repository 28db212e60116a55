namespace Lumenwise.Game.WorldState.Goals;

/// <summary>What hangs below its object is there from a certain goal on, and perhaps only until another.</summary>
public sealed class FromGoal : Component
{
    private const double LookTime = 0.25; // game seconds

    [GoalNumber] public required int goal;
    [GoalNumber] public int until = int.MaxValue;

    private double nextLook;
    private bool? wasThere;

    protected override void OnFrame()
    {
        if (Run.Clock.GameTime < nextLook)
            return;

        nextLook = Run.Clock.GameTime + LookTime;
        var isThere = Run.Story.CurrentGoal >= goal && Run.Story.CurrentGoal < until;
        if (isThere == wasThere)
            return; // a list may show something earlier

        wasThere = isThere;
        foreach (var thing in Object.Children)
            thing.Shown = isThere;
    }
}
