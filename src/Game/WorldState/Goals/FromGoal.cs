namespace Lumenwise.Game.WorldState.Goals;

/// <summary>What hangs below its object is there from a certain goal on.</summary>
public sealed class FromGoal : Component
{
    private const double LookTime = 0.25; // game seconds

    public required int goal;

    private double nextLook;

    protected override void OnFrame()
    {
        if (Run.Clock.GameTime < nextLook)
            return;

        nextLook = Run.Clock.GameTime + LookTime;
        foreach (var thing in Object.Children)
            thing.Shown = Run.Story.CurrentGoal >= goal;
    }
}
